import { timeLimit } from './network'
import { askedHere } from './page'

/** What a browser shows without running anything. A fetched file has the app's own origin, so all else is only saved. */
const harmlessTypes = /^(application\/pdf|image\/(png|jpeg|gif|webp))$/

async function fetchFile(source: string | Blob) {
  if (source instanceof Blob) return source
  if (!source) return undefined
  try {
    const response = await askedHere(fetch(source, { signal: AbortSignal.timeout(timeLimit) }))
    return response.ok ? await askedHere(response.blob()) : undefined
  } catch {
    return undefined
  }
}

function addressOf(file: Blob) {
  const address = URL.createObjectURL(file)
  // The browser reads it some time after it was handed over.
  setTimeout(() => URL.revokeObjectURL(address), 5 * timeLimit)
  return address
}

/** Without a name the browser makes one up, with the ending of the file's type. */
const nameIn = (source: string | Blob) =>
  typeof source === 'string' && !/^(data|blob):/.test(source) ? source.split(/[?#]/)[0]!.split('/').at(-1)! : ''

/** Saves a picture or any other file among the phone's downloads: a browser can't reach the album. False when it did not arrive. */
export async function saveFile(source: string | Blob, name = nameIn(source)): Promise<boolean> {
  const file = await fetchFile(source)
  if (file) Object.assign(document.createElement('a'), { href: addressOf(file), download: name }).click()
  return !!file
}

/** Only an ending that belongs to no such type tells before the file is there. */
const mayBeShown = (name: string) => /(^|\.(pdf|png|jpe?g|gif|webp)|^[^.]*)$/i.test(name)

/**
 * Fetches a document and shows it; what the browser can't show is saved, and the phone offers its viewer. Call it in the
 * tap itself, with a promise where the address is still to be asked for: later on, an iPhone opens no window. False when
 * the document did not arrive.
 */
export async function openFile(source: string | Blob | Promise<string | undefined>, name?: string): Promise<boolean> {
  const isKnown = !(source instanceof Promise)
  const shown = mayBeShown(name ?? (isKnown ? nameIn(source) : '')) ? window.open('', '_blank') : null
  const found = await source
  const file = found && (await fetchFile(found))
  if (file && shown && harmlessTypes.test(file.type)) {
    shown.opener = null
    shown.location.replace(addressOf(file))
    return true
  }
  shown?.close()
  return !!file && saveFile(file, name ?? nameIn(found))
}
