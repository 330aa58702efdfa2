/** What the browser can't keep, as it is full or told to keep nothing, lasts until the app is closed. */
const unkept = new Map<string, string>()

/**
 * What is kept under each key. Whoever owns a key adds it where its record is declared:
 * `declare module '@/kit/storage' { interface Stored { lawyerId: string } }`.
 */
export interface Stored {
  /** Names the present login in the browser's history, and means nothing. */
  pagesSince: string
  fingerprintKey: string
}

/** The phone's key-value store. Each value is kept as JSON text under its key as it stands. */
export const storage = {
  get<Key extends keyof Stored>(key: Key): Stored[Key] | undefined {
    try {
      const text = unkept.get(key) ?? localStorage.getItem(key)
      return text === null ? undefined : (JSON.parse(text) as Stored[Key])
    } catch {
      return undefined
    }
  },
  /** False when the next start won't find the value. */
  set<Key extends keyof Stored>(key: Key, value: Stored[Key] | undefined): boolean {
    if (value === undefined) return storage.remove(key)
    const text = JSON.stringify(value)
    try {
      localStorage.setItem(key, text)
      unkept.delete(key)
      return true
    } catch {
      unkept.set(key, text)
      return false
    }
  },
  remove(key: keyof Stored): boolean {
    unkept.delete(key)
    try {
      localStorage.removeItem(key)
      return true
    } catch {
      return false
    }
  },
  /** Removes everything but what `stays`. */
  clear(stays: (key: string) => boolean = () => false) {
    const keys = [...unkept.keys()]
    try {
      keys.push(...Object.keys(localStorage))
    } catch {
      // The browser keeps nothing anyway.
    }
    for (const key of keys) if (!stays(key)) storage.remove(key as keyof Stored)
  },
}
