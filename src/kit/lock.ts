import { watch } from 'vue'
import { present } from './page'
import type { PagePath } from './routes'

/** A page that stands alone from the start of the app, for as long as it `holds`. */
export interface PageLock {
  path: PagePath
  holds: () => boolean
}

let lock: PageLock | undefined
export const setLock = (startLock?: PageLock) => void (lock = startLock)

/** The lock that holds. Once it has let go, it stays open until the next start. */
export function heldLock() {
  if (!lock?.holds()) lock = undefined
  return lock
}

/** Runs at once, or when the lock has been left: who stands before it reads nothing of the user's. */
export function pastLock(run: () => unknown) {
  if (heldLock()) watch(present, run, { once: true })
  else run()
}
