/** What the browser can't keep, as it is full or told to keep nothing, lasts until the app is closed. */
const unkept = new Map<string, string>()

/** The phone's key-value store. Each value is kept as JSON text under its key as it stands. */
export const storage = {
  get<T = string>(key: string): T | undefined {
    try {
      const text = unkept.get(key) ?? localStorage.getItem(key)
      return text === null ? undefined : (JSON.parse(text) as T)
    } catch {
      return undefined
    }
  },
  /** False when the next start won't find the value. */
  set(key: string, value: unknown): boolean {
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
  remove(key: string): boolean {
    unkept.delete(key)
    try {
      localStorage.removeItem(key)
      return true
    } catch {
      return false
    }
  },
  clear() {
    unkept.clear()
    localStorage.clear()
  },
}
