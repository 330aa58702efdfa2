import { nextTick, shallowReactive, shallowRef, watch } from 'vue'
import { ask, endLastingToast, hideLoading, questions, shownMention, toast, withdrawQuestions } from './feedback'
import { beginEra, isTravelling, land, newEntry, presentEntry, presentEra, target, travel, way } from './history'
import type { HistoryEntry, Query, QueryInput } from './history'
import { layers, openPages, present, speakFor, type OpenPage } from './page'
import type { PagePath } from './routes'
import {
  dropNotices,
  entryPath,
  fetchCode,
  findOrSay,
  findOrStandIn,
  findSource,
  isServed,
  type PageSource,
} from './sources'

/** A page that stands alone from the start of the app, for as long as it `holds`. */
export interface PageLock {
  path: PagePath
  holds: () => boolean
}
let lock: PageLock | undefined
/** Once it has let go, it stays open until the next start. */
function isLocked() {
  if (!lock?.holds()) lock = undefined
  return !!lock
}

/** Runs at once, or when the lock has been left: who stands before it reads nothing of the user's. */
export function pastLock(run: () => unknown) {
  if (isLocked()) watch(present, run, { once: true })
  else run()
}

function createPage(entry: HistoryEntry, source: PageSource): OpenPage {
  const { route } = source
  const view = shallowRef(source.view)
  const failed = shallowRef(false)
  const page: OpenPage = {
    ...entry,
    route,
    view,
    failed,
    title: shallowRef(route.title ?? 'Velmora'),
    buttons: shallowReactive((route.buttons ?? []).map(button => shallowReactive({ ...button }))),
    searchText: shallowRef(''),
    body: shallowRef(null),
    isRefreshing: shallowRef(false),
    guards: new Set(),
    isOnTop: () => present.value === page,
    open: async (path, query) => {
      if (page.isOnTop()) await openPage(path, query)
    },
    openAddress: async (address, query) => {
      if (page.isOnTop()) await openAddress(address, query)
    },
    replace: async (path, query) => {
      if (page.isOnTop()) await replacePage(path, query)
    },
    ask: async question => page.isOnTop() && ask(question),
    back: (pages = 1) => {
      if (page.isOnTop()) void back(pages)
    },
    leave: async (text, { wait = 1000, pages = 1, tab } = {}) => {
      if (text) toast(text)
      page.guards.clear()
      await new Promise(resolve => setTimeout(resolve, wait))
      if (page.isOnTop()) endPage(pages, tab)
    },
    answer: result => {
      page.result = result
      page.guards.clear()
      if (page.isOnTop()) endPage(1)
    },
    setButton: (index, change) => {
      if (page.buttons[index]) Object.assign(page.buttons[index], change)
    },
  }
  if (!source.view) void fetchView(page, source)
  return page
}

async function fetchView(page: OpenPage, source: PageSource) {
  page.failed.value = false
  page.view.value = await fetchCode(source).catch(() => undefined)
  page.failed.value = !page.view.value
}

/** After an update the old version's code may be gone for good: then the page starts anew in the new version. */
export async function fetchViewAgain(page: OpenPage) {
  await fetchView(page, (await findOrStandIn(page.path))!)
  if (!page.failed.value || !(await isServed())) return
  await dropNotices()
  location.reload()
}

function drop(page: OpenPage) {
  openPages.splice(openPages.indexOf(page), 1)
  page.settle?.(page.result)
}

function bringToFront(page: OpenPage) {
  for (const other of openPages.filter(other => !other.route.tab && other.depth >= page.depth && other !== page))
    drop(other)
  present.value = page
  // From here on the page in front speaks for itself.
  speakFor()
  hideLoading()
}

/** Shows the page of an entry: the mounted one where there is one, else a fresh one. */
function show(entry: HistoryEntry, source: PageSource) {
  let page = openPages.find(page => (source.route.tab ? page.path === entry.path : page.key === entry.key))
  if (!page) {
    page = createPage(entry, source)
    openPages.push(page)
  }
  bringToFront(page)
  return page
}

function closeLayers() {
  for (const close of [...layers]) close()
}

/** A pop-up that is still open belongs to what has ended here, and must not hold the page. */
function endPage(pages: number, tab?: PagePath) {
  closeLayers()
  void (tab ? switchTab(tab) : leaveOnce(pages))
}

async function back(pages: number) {
  const close = layers.at(-1)
  if (close) return close()
  return leaveOnce(pages)
}

let isLeaving = false
async function leaveOnce(pages: number) {
  // Two taps in one moment go back once.
  if (isLeaving) return
  isLeaving = true
  await leave(present.value!, pages).finally(() => (isLeaving = false))
}

async function leave(page: OpenPage, pages: number) {
  for (const mayLeave of page.guards) if (!(await mayLeave())) return
  if (present.value !== page || !page.depth || isLocked()) return
  opening = ''
  const steps = Math.min(pages, page.depth)
  let under: OpenPage | undefined = page
  for (let step = 0; step < steps; step++) under = under?.under
  // The page below shows at once; the browser's history follows.
  if (under) bringToFront(under)
  await travel(-steps)
  if (!under) await arrive()
}

/** Lays the lock over the place where the browser is. What lies there is not even mounted before the lock is left. */
function coverByLock({ path }: PageLock) {
  const entry = presentEntry()
  if (entry?.path === path) return
  history.pushState({ ...newEntry(path, {}, (entry?.depth ?? 0) + 1), cover: entry?.cover }, '', path)
}

async function arrive() {
  if (isLocked()) coverByLock(lock!)
  let entry = presentEntry()
  if (entry?.depth && entry.era !== presentEra()) {
    entry = newEntry(entry.path, {}, entry.depth)
    history.replaceState(entry, '', entry.path)
  }
  if (!entry) return
  const source = await findOrStandIn(entry.path)
  if (source) show(entry, source)
}

async function onPopState() {
  if (isTravelling()) return land()
  const page = present.value
  const steps = page ? page.depth - (presentEntry()?.depth ?? 0) : 0
  if (page && steps > 0 && (layers.length || page.guards.size || isLocked())) {
    await travel(steps)
    return back(steps)
  }
  // Opening the same page again after the browser's own back is no second tap.
  opening = ''
  return arrive()
}

/** Opens a page on top of the present one. */
export async function openPage(path: PagePath, query?: QueryInput): Promise<void> {
  await open(path, query)
}

/** Opens an address that a server or a stored menu names: it may be relative, carry a query, or be no page at all. */
export async function openAddress(address: string, query?: QueryInput): Promise<void> {
  await open(address, query)
}

/** Opens a page that answers: resolves with its answer, or with nothing when it was left without one. */
export async function askPage<Answer>(path: PagePath, query?: QueryInput): Promise<Answer | undefined> {
  const page = await open(path, query)
  return page && new Promise(settle => (page.settle = settle as (answer: unknown) => void))
}

let opening = ''
async function open(path: string, query?: QueryInput) {
  const { path: address, query: texts } = target(path, query, present.value?.path)
  // Two taps in one moment mean one page.
  const request = address + JSON.stringify(texts)
  if (opening === request) return undefined
  opening = request
  setTimeout(() => (opening = ''), 400)
  return enter(address, texts, false)
}

async function enter(path: string, query: Query, replace: boolean) {
  if (isLocked()) return undefined
  const from = present.value
  const source = await findOrSay(path)
  if (isTravelling()) await way
  if (!source || source.route.tab) {
    console.info(source ? `${path} is a tab: switch to it` : `${path} is no page`)
    return undefined
  }
  if (present.value !== from) return undefined
  endLastingToast()
  const entry = { ...newEntry(path, query, from!.depth + (replace ? 0 : 1)), cover: from!.cover }
  if (!replace) return putOnTop(entry, source)
  history.replaceState(entry, '', path)
  const page = show(entry, source)
  page.under = from!.under
  return page
}

function putOnTop(entry: HistoryEntry, source: PageSource) {
  const from = present.value
  history.pushState(entry, '', entry.path)
  // It would stand over the new page's title.
  shownMention.value = undefined
  const page = show(entry, source)
  page.under = from
  return page
}

/**
 * Lays a page over all that is open, pop-ups too, and says whether it lies there. What opens from it bears its mark,
 * `cover`, also after a reload: whoever comes to a page without it has left the cover.
 */
export async function coverPages(path: PagePath) {
  const source = await findOrSay(path)
  if (isTravelling()) await way
  const page = present.value
  if (!source || !page || isLocked()) return false
  if (page.cover) return true
  if (page.path === path) {
    page.cover = page.depth
    history.replaceState({ ...history.state, cover: page.depth }, '')
    return true
  }
  withdrawQuestions()
  putOnTop({ ...newEntry(path, {}, page.depth + 1), cover: page.depth + 1 }, source)
  // The pop-ups that belong to a page wait with it. Any other would lie over this one.
  await nextTick()
  closeLayers()
  return true
}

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

/** Puts a page in the place of the present one. */
export async function replacePage(path: PagePath, query?: QueryInput) {
  const { path: address, query: texts } = target(path, query, present.value?.path)
  await enter(address, texts, true)
}

/** Closes all pages above the tabs and shows the tab. */
export async function switchTab(path: PagePath) {
  if (isLocked()) return
  const source = await findOrSay(path)
  if (!source?.route.tab) return console.info(`${path} is no tab`)
  endLastingToast()
  if (isTravelling()) await way
  const depth = presentEntry()?.depth
  if (depth) await travel(-depth)
  const entry: HistoryEntry = { key: path, depth: 0, path, query: {} }
  history.replaceState(entry, '', path)
  show(entry, source)
}

/** Pages that the user has chosen to stay on when something else called. */
const keptPages = new WeakSet<OpenPage>()

/** Switches to a tab that the user has not asked for: the pages that would end may hold it, and ask once at most. */
export async function callToTab(path: PagePath) {
  const page = present.value
  if (!page || page.path === path || page.cover || keptPages.has(page)) return
  const guards = openPages.flatMap(other => (other.route.tab ? [] : [...other.guards])).reverse()
  // Whoever is being asked something already stays where that is answered.
  if (guards.length && (isLeaving || questions.value.length)) return
  for (const mayLeave of guards) {
    if (await mayLeave()) continue
    if (page.isOnTop()) keptPages.add(page)
    return
  }
  if (page.isOnTop()) endPage(0, path)
}

/**
 * Ends all pages, the tabs too, and the browser's history leads nobody to what they were opened with: they hold what
 * is the last user's. The page in front `stays` if it leads on by itself.
 */
export async function forgetPages(stays?: OpenPage) {
  beginEra()
  shownMention.value = undefined
  if (stays?.isOnTop()) {
    for (const other of openPages.filter(other => other !== stays)) drop(other)
    stays.under = undefined
    return history.replaceState({ ...history.state, era: presentEra() }, '')
  }
  if (!present.value) return
  const entry = restartOf(present.value)
  const source = (await findOrStandIn(entry.path))!
  withdrawQuestions()
  closeLayers()
  for (const page of [...openPages]) drop(page)
  show(entry, source)
  if (!entry.isFromLink) return switchTab(entry.path as PagePath)
  if (isTravelling()) await way
  history.replaceState(entry, '', entry.path)
}

/** What a plain link has opened, it opens for a guest too. Any other way leads back to the tab on which it began. */
function restartOf(page: OpenPage): HistoryEntry {
  if (page.isFromLink) return { ...newEntry(page.path, page.query, page.depth), isFromLink: true }
  let bottom = page
  while (bottom.under) bottom = bottom.under
  return newEntry(bottom.route.tab ? bottom.path : entryPath, {}, 0)
}

/** Shows the page of the browser's address: after a reload the one that was there, else the address over the entry tab. */
export async function startPages(startLock?: PageLock) {
  lock = startLock
  history.scrollRestoration = 'manual'
  addEventListener('popstate', () => void onPopState())
  if (history.state?.key) return arrive()
  const { path, query } = target(location.pathname + location.search)
  const source = path === '/' ? undefined : await findOrStandIn(path)
  const tab = source?.route.tab ? path : entryPath
  history.replaceState({ key: tab, depth: 0, path: tab, query: {} } satisfies HistoryEntry, '', tab)
  if (source && !source.route.tab) history.pushState({ ...newEntry(path, query, 1), isFromLink: true }, '', path)
  return arrive()
}
