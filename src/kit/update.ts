import { version } from '../../package.json'
import { request } from './network'

export { version }
export const versionCode = 151

/** What a start page loads. A file's name changes with its content. */
const filesOf = (page: string): string[] => page.match(/\/assets\/[\w.-]+/g) ?? []

/** The files by which the server's version differs from the running one; nothing when the server can't be asked. */
export async function findUpdate(): Promise<string[] | undefined> {
  const { statusCode, data } = await request({ url: `${location.origin}/` })
  const own = filesOf(document.documentElement.outerHTML)
  const isPage = statusCode === 200 && typeof data === 'string'
  return isPage ? filesOf(data).filter(file => !own.includes(file)) : undefined
}

/** Fetches the new version and starts the app in it; false when it did not arrive whole. */
export async function takeUpdate(files: string[], onProgress: (share: number) => void, signal: AbortSignal) {
  for (const [index, file] of files.entries()) {
    const { statusCode } = await request({ url: location.origin + file, signal })
    if (statusCode !== 200) return false
    onProgress((index + 1) / files.length)
  }
  // The start page that the phone has kept belongs to the old version.
  for (const name of (await globalThis.caches?.keys()) ?? []) await caches.delete(name)
  location.replace('/')
  return true
}

/** Opens the place where the app can be had, in the phone's own browser. */
export const openDownload = () => window.open(import.meta.env.VELMORA_DOWNLOAD || location.origin, '_blank', 'noopener')
