import { dropStrayTaps } from './doubleTap'
import { newEntry, presentEntry, target, type HistoryEntry } from './history'
import { setLock, type PageLock } from './lock'
import { present } from './page'
import { entryPath, fetchCode, findOrStandIn, findSource } from './sources'
import { arrive, followBrowser } from './ways'

/** Fetches the code of pages that are likely to be opened next, when the phone has nothing else to do. */
export function fetchAhead(paths: readonly string[]) {
  const fetchAll = async () => {
    for (const path of paths) {
      const source = await findSource(target(path, {}, present.value?.path).path).catch(() => undefined)
      if (source) await fetchCode(source).catch(() => undefined)
    }
  }
  const whenIdle = () => (window.requestIdleCallback ?? setTimeout)(fetchAll)
  // At the start the first page's own pictures go first.
  if (document.readyState === 'complete') whenIdle()
  else addEventListener('load', whenIdle, { once: true })
}

/** Shows the page of the browser's address: after a reload the one that was there, else the address over the entry tab. */
export async function startPages(startLock?: PageLock) {
  setLock(startLock)
  history.scrollRestoration = 'manual'
  followBrowser()
  dropStrayTaps()
  if (presentEntry()?.key) return arrive()
  const { path, query } = target(location.pathname + location.search)
  const source = path === '/' ? undefined : await findOrStandIn(path)
  const tab = source?.route.tab ? path : entryPath
  history.replaceState({ key: tab, depth: 0, path: tab, query: {} } satisfies HistoryEntry, '', tab)
  if (source && !source.route.tab) history.pushState({ ...newEntry(path, query, 1), isFromLink: true }, '', path)
  return arrive()
}
