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
  /** No page of its own: it stands over a tab for as long as something lies there, so that the way back closes that. */
  isLid?: boolean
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

const doneKey = 'pagesDone'
function storedKeys(): string[] {
  try {
    return JSON.parse(sessionStorage.getItem(doneKey) ?? '[]')
  } catch {
    // The browser is told to keep nothing.
    return []
  }
}
const doneKeys = storedKeys()
/** The work of its page is done: every later way through the history passes it over, also after a reload. */
export const isDone = ({ key }: HistoryEntry) => doneKeys.includes(key)
export function passOver({ key }: HistoryEntry) {
  if (doneKeys.push(key) > 50) doneKeys.shift()
  try {
    sessionStorage.setItem(doneKey, JSON.stringify(doneKeys))
  } catch {
    // Then a reload finds it again.
  }
}

let landed: ((hasMoved: boolean) => void) | undefined
export const isTravelling = () => !!landed

export function land(hasMoved = true) {
  landed?.(hasMoved)
  landed = undefined
}

/** Moves through the browser's history without showing the pages on the way. */
const travel = (steps: number) =>
  new Promise<boolean>(resolve => {
    landed = resolve
    history.go(steps)
    // A browser forgets the oldest pages of a long way: then nothing moves.
    setTimeout(() => landed === resolve && land(false), 1000)
  })

/** Goes to the entry that lies this deep, also when the user goes back at the same time. */
export async function travelTo(depth: number) {
  const missing = () => depth - (presentEntry()?.depth ?? 0)
  for (let tries = 0; missing() && tries < 5; tries++) if (!(await travel(missing()))) return
}

let lastWay: Promise<unknown> = Promise.resolve()
/** Ways through the history are gone one after the other. Each looks anew whether it still leads anywhere. */
export function inTurn<Result>(way: () => Result | Promise<Result>): Promise<Result> {
  const gone = lastWay.then(way)
  lastWay = gone.catch(() => {})
  return gone
}
