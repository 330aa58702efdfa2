import type { HistoryEntry } from './history'
import { createPage, openPages, present, speakFor, type OpenPage } from './page'
import { fetchCode, findSource, isServed, renewCode, type PageSource } from './sources'

async function fetchView(page: OpenPage, source: PageSource) {
  page.view.value = await fetchCode(source).catch(() => undefined)
  page.failed.value = !page.view.value
}

/** After an update the old version's code may be gone for good: then the page starts anew in the new version. */
export async function fetchViewAgain(page: OpenPage) {
  page.failed.value = false
  try {
    const source = await findSource(page.path)
    // Its route had not come either.
    if (source?.route !== page.route) return (await import('./allPages')).renewPages([page])
    page.view.value = await fetchCode(source)
  } catch {
    page.failed.value = true
    if (!(await isServed())) return
    await renewCode()
    location.reload()
  }
}

/** The mounted page of an entry where there is one, else a fresh one. */
export function mount(entry: HistoryEntry, source: PageSource, waysOf: (page: OpenPage) => Partial<OpenPage>) {
  const { route, view } = source
  const mounted = openPages.find(page => (route.tab ? page.path === entry.path : page.key === entry.key))
  if (mounted) return mounted
  const page = createPage(entry, route, view)
  Object.assign(page, waysOf(page))
  if (!view) void fetchView(page, source)
  openPages.push(page)
  return page
}

export function drop(page: OpenPage) {
  const index = openPages.indexOf(page)
  if (index < 0) return
  openPages.splice(index, 1)
  for (const close of [...page.layers]) close()
  page.settle?.(page.result)
}

export function bringToFront(page: OpenPage) {
  for (const other of openPages.filter(other => !other.route.tab && other.depth >= page.depth && other !== page)) {
    if (!other.settle && other.result !== undefined) page.unheard = { from: other.path, answer: other.result }
    drop(other)
  }
  present.value = page
  // From here on the page in front speaks for itself.
  speakFor()
}

/** The pages that end with one whose work is done, from the top down, and the one that they uncover. */
export function endingWith(page: OpenPage) {
  const { pages = 1, tab } = page.done ?? {}
  const ending: OpenPage[] = []
  let under: OpenPage | undefined = page
  for (; under?.depth && (tab || ending.length < pages); under = under.under) ending.push(under)
  return { ending, under }
}

/** Takes what is done out from under the pages that lie over it. */
export function endCovered(page: OpenPage) {
  const { ending, under } = endingWith(page)
  for (const above of openPages) if (above.under === page) above.under = under
  ending.forEach(drop)
}
