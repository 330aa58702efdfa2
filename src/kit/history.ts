import { storage } from './storage'

/** Texts by name: what a page is opened with, and what arrives as its props. */
export type Query = Record<string, string>
export type QueryInput = Record<string, string | number | boolean | object | null | undefined>

/** What the browser keeps of one page, so that reloading and going back find it again. */
export interface HistoryEntry {
  key: string
  depth: number
  path: string
  query: Query
  /** The login under which it was opened, by a name that means nothing. */
  era?: string
  /** Opened by a plain link, whose query anybody may have written, and not by another page of the app. */
  isFromLink?: boolean
  /** On the page that covers all others, and on what opens from it: how deep that one lies. */
  cover?: number
}

const textOf = (value: unknown) => (typeof value === 'object' ? JSON.stringify(value) : String(value))

/** The path and the query that an address means, read from the page that is at `base`. */
export function target(path: string, query: QueryInput = {}, base = '/'): { path: string; query: Query } {
  const address = new URL(path, `http://app${base}`)
  const given = Object.entries(query).filter(([, value]) => value !== undefined && value !== null)
  return {
    path: address.pathname,
    query: {
      ...Object.fromEntries(address.searchParams),
      ...Object.fromEntries(given.map(([name, value]) => [name, textOf(value)])),
    },
  }
}

const newKey = () => Math.random().toString(36).slice(2)

const eraKey = 'pagesSince'
export const newEntry = (path: string, query: Query, depth: number): HistoryEntry => ({
  key: newKey(),
  depth,
  path,
  query,
  era: storage.get(eraKey),
})

export const presentEntry = () => history.state as HistoryEntry | null
export const presentEra = () => storage.get(eraKey)
/** From now on what the browser has kept of earlier pages is somebody else's. */
export const beginEra = () => storage.set(eraKey, newKey())

let landed: (() => void) | undefined
/** The last way that the app has sent the browser on, and whether it is still on it. */
export let way: Promise<void> | undefined
export const isTravelling = () => !!landed

/** Moves through the browser's history without showing the pages on the way. */
export const travel = (steps: number) =>
  (way = new Promise<void>(resolve => {
    landed = resolve
    history.go(steps)
    // A browser forgets the oldest pages of a long way: then nothing moves.
    setTimeout(() => landed === resolve && land(), 1000)
  }))

export function land() {
  landed?.()
  landed = undefined
}
