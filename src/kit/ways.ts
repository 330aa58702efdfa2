import { nextTick, watch } from 'vue'
import { endLastingToast, shownMention, toast } from './feedback'
import {
  inTurn,
  isDone,
  isTravelling,
  land,
  newEntry,
  passOver,
  presentEntry,
  presentEra,
  target,
  travelTo,
  type HistoryEntry,
  type Query,
  type QueryInput,
} from './history'
import { heldLock, type PageLock } from './lock'
import {
  askedHere,
  isAwaited,
  nobodys,
  openPages,
  present,
  presentTap,
  runFor,
  whose,
  type Leaving,
  type OpenPage,
} from './page'
import type { PagePath } from './routes'
import { entryPath, findOrSay, findOrStandIn, type PageSource } from './sources'
import { bringToFront, endCovered, endingWith, mount } from './stack'

export function show(entry: HistoryEntry, source: PageSource) {
  const page = mount(entry, source, waysOf)
  bringToFront(page)
  return page
}

const waysOf = (page: OpenPage): Partial<OpenPage> => ({
  back: (pages = 1) => void (page.isOnTop() && isAwaited() && back(pages)),
  leave: async (text, { wait = 1000, ...leaving } = {}) => {
    if (text) toast(text)
    finish(page, leaving)
    await askedHere(new Promise<void>(resolve => setTimeout(resolve, wait)))
    await end(page, leaving)
  },
  leaveFor: async (path, query) => {
    if (page.isOnTop()) await replacePage(path, query)
    const hasOpened = !!page.done
    if (!hasOpened) await page.leave('', { wait: 0 })
    return hasOpened
  },
  answer: result => {
    page.result = result
    finish(page)
    void end(page)
  },
})

/** From now on nobody is held on the page, or comes back to it. */
function finish(page: OpenPage, leaving: Leaving = {}) {
  if (!page.depth || heldLock()) return
  page.guards.clear()
  page.done = leaving
  endingWith(page).ending.forEach(passOver)
}

async function end(page: OpenPage, leaving?: Leaving) {
  if (page.isOnTop()) return goDown(page, leaving)
  if (page.isOpen()) endCovered(page)
  // Whatever is in front by now may show what has just been changed.
  if (present.value) present.value.news.value = {}
}

const asked = new WeakSet<OpenPage>()
async function mayLeave(page: OpenPage) {
  if (asked.has(page)) return false
  asked.add(page)
  try {
    // Another page may just have got an answer, for which all else runs.
    for (const guard of page.guards) if (!(await runFor(page, guard))) return false
    return true
  } finally {
    asked.delete(page)
  }
}

function closeTopmost() {
  const close = nobodys.layers.at(-1) ?? present.value?.layers.at(-1)
  close?.()
  return !!close
}

async function back(pages: number) {
  const page = present.value
  // Two taps in one moment go back once.
  if (!page || isTravelling() || closeTopmost()) return
  if (!page.done) endLastingToast()
  if (page.done || (await mayLeave(page))) await goDown(page, page.done ?? { pages })
}

async function goDown(page: OpenPage, { pages = 1, tab }: Leaving = {}) {
  await inTurn(() => {
    if (!page.isOnTop() || heldLock()) return
    if (tab) return showTab(tab)
    opening = ''
    let under: OpenPage | undefined = page
    for (let step = 0; step < pages; step++) under = under?.under
    while (under?.done) ({ under } = endingWith(under))
    // The page below shows at once; the browser's history follows.
    if (under) bringToFront(under)
    return travelTo(under?.depth ?? Math.max(0, page.depth - pages))
  })
  await arrive()
}

/** Lays the lock over the place where the browser is. What lies there is not even mounted before the lock is left. */
function coverByLock({ path }: PageLock) {
  const entry = presentEntry()
  if (entry?.path === path) return
  history.pushState({ ...newEntry(path, {}, (entry?.depth ?? 0) + 1), cover: entry?.cover }, '', path)
}

/** Where the browser has come to rest: on a page that can be shown. */
async function restingPlace(): Promise<HistoryEntry | null> {
  const lock = heldLock()
  if (lock) coverByLock(lock)
  const entry = presentEntry()
  if ((entry?.isLid && !needsLid()) || (entry?.depth && isDone(entry))) {
    await travelTo(entry.depth - 1)
    if (presentEntry()?.depth !== entry.depth) return restingPlace()
  }
  // What is still mounted is this window's own, whatever has begun in another.
  if (!entry?.depth || entry.era === presentEra() || openPages.some(({ key }) => key === entry.key)) return entry
  const blank = newEntry(entry.path, {}, entry.depth)
  history.replaceState(blank, '', entry.path)
  return blank
}

/** Shows the page where the browser is. */
export async function arrive(): Promise<void> {
  const entry = await inTurn(restingPlace)
  if (!entry || entry.key === present.value?.key) return
  const source = await findOrStandIn(entry.path)
  const isThere = await inTurn(async () => {
    // The user may have gone on meanwhile.
    if (presentEntry()?.key !== entry.key) return false
    // A link of which nothing was known when it was opened may name a tab, or no page at all.
    if (!source || (source.route.tab && entry.isFromLink)) await showTab(source ? entry.path : entryPath)
    else show(entry, source)
    return true
  })
  if (!isThere) await arrive()
}

const hasLayers = () => nobodys.layers.length + (present.value?.layers.length ?? 0) > 0
const needsLid = () => !!present.value?.route.tab && hasLayers()
/** Under a tab the browser's way back leaves the app: an entry more makes it close what lies over the tab. */
function fitLid() {
  const entry = presentEntry()
  if (needsLid() && entry?.depth === 0) history.pushState({ ...entry, depth: 1, isLid: true }, '')
  if (!needsLid() && entry?.isLid) return travelTo(0)
}

export function followBrowser() {
  watch(needsLid, () => inTurn(fitLid))
  addEventListener('popstate', () => void onPopState())
}

async function onPopState() {
  if (isTravelling()) return land()
  // Opening the same page again after the browser's own back is no second tap.
  opening = ''
  const page = present.value
  const steps = page ? page.depth - (presentEntry()?.depth ?? 0) : 0
  if (page && steps > 0 && (hasLayers() || page.guards.size || page.done || heldLock())) {
    await inTurn(() => travelTo(page.depth))
    return back(steps)
  }
  if (!steps && needsLid()) {
    closeTopmost()
    await nextTick()
    return inTurn(fitLid)
  }
  endLastingToast()
  return arrive()
}

/** Opens a page on top of the one that asks for it. Whoever has left that one meanwhile stays where they are. */
export async function openPage(path: PagePath, query?: QueryInput): Promise<void> {
  await open(path, query)
}

/** Opens an address that a server or a stored menu names: it may be relative, carry a query, or be no page at all. */
export async function openAddress(address: string, query?: QueryInput): Promise<void> {
  await open(address, query)
}

/** Opens a page that answers: resolves with its answer, or with nothing when it was left without one. */
export async function askPage<Answer>(path: PagePath, query?: QueryInput): Promise<Answer | undefined> {
  const asking = whose()!
  const page = await open(path, query)
  if (!page) return undefined
  const answer = new Promise<unknown>(settle => (page.settle = settle))
  return runFor(asking, () => askedHere(answer)) as Promise<Answer | undefined>
}

/** The way that waits for the network. Of two, only that of the later tap is gone. */
let awaited: { tap: number } | undefined
async function findWanted(path: string) {
  const own = { tap: presentTap() }
  if (awaited && awaited.tap > own.tap) return undefined
  awaited = own
  const source = await findOrSay(path)
  if (awaited !== own) return undefined
  awaited = undefined
  if (!source) console.info(`${path} is no page`)
  return source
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

async function enter(path: string, query: Query, replaces: boolean) {
  const from = whose()
  if (!from || !isAwaited()) return undefined
  const source = await findWanted(path)
  return inTurn(() => {
    if (source?.route.tab) console.info(`${path} is a tab: switch to it`)
    else if (source && from.isOnTop() && !heldLock()) return put(path, query, source, replaces)
    return undefined
  })
}

function put(path: string, query: Query, source: PageSource, replaces: boolean) {
  const from = present.value!
  endLastingToast()
  const entry = { ...newEntry(path, query, from.depth + (replaces ? 0 : 1)), cover: from.cover }
  if (!replaces) return putOnTop(entry, source)
  history.replaceState(entry, '', path)
  from.done = {}
  const page = show(entry, source)
  page.under = from.under
  return page
}

export function putOnTop(entry: HistoryEntry, source: PageSource) {
  const from = present.value
  if (presentEntry()?.isLid) history.replaceState(entry, '', entry.path)
  else history.pushState(entry, '', entry.path)
  // It would stand over the new page's title.
  shownMention.value = undefined
  const page = show(entry, source)
  page.under = from
  return page
}

/** Puts a page in the place of the present one. */
export async function replacePage(path: PagePath, query?: QueryInput) {
  const { path: address, query: texts } = target(path, query, present.value?.path)
  await enter(address, texts, true)
}

/** Closes all pages above the tabs and shows the tab. */
export async function switchTab(path: PagePath) {
  const from = whose()
  if (!isAwaited()) return
  // No other way waits for the network.
  if (await findWanted(path)) await inTurn(() => ((from?.isOnTop() ?? true) ? showTab(path) : undefined))
}

export async function showTab(path: string) {
  const source = await findOrSay(path)
  if (!source?.route.tab) return console.info(`${path} is no tab`)
  if (heldLock()) return
  endLastingToast()
  await travelTo(0)
  const entry: HistoryEntry = { key: path, depth: 0, path, query: {} }
  history.replaceState(entry, '', path)
  show(entry, source)
}
