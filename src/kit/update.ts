import { version } from '../../package.json'
import { request } from './network'
import { isServed } from './sources'
import { storage } from './storage'

declare module './storage' {
  interface Stored {
    /** The version whose install was begun last, by its first file. */
    updated: { completed: true; packgePath: string }
  }
}

export { version }
/** The version as app stores count it. Nothing in a browser asks for it. */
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

/** Fetches the new version into the browser's cache; false when it did not arrive whole. */
export async function downloadUpdate(files: string[], onProgress: (share: number) => void, signal: AbortSignal) {
  for (const [index, file] of files.entries()) {
    const { statusCode } = await request({ url: location.origin + file, signal })
    if (statusCode !== 200) return false
    onProgress((index + 1) / files.length)
  }
  return true
}

/** Starts the app in the version that has been fetched. */
export async function installUpdate(files: string[]) {
  storage.set('updated', { completed: true, packgePath: files[0]! })
  // The phone keeps the start page that it is asked for so: the last one belongs to the old version.
  await isServed()
  location.replace('/')
}

/** Opens the place where the app can be had, in the phone's own browser. */
export const openDownload = () => window.open(import.meta.env.VELMORA_DOWNLOAD || location.origin, '_blank', 'noopener')
