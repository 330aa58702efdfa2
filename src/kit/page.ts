import {
  computed,
  hasInjectionContext,
  inject,
  shallowReactive,
  shallowRef,
  watch,
  type Component,
  type InjectionKey,
  type ShallowRef,
} from 'vue'
import type { HistoryEntry, QueryInput } from './history'
import type { BarButton, PagePath, PageRoute } from './routes'

export interface Question {
  title?: string
  text: string
  confirmText?: string
  /** An empty text leaves only the confirming button. */
  cancelText?: string
  /** Where confirming loses something: the cancelling button is the stressed one, and has the focus. */
  prefersCancel?: boolean
}
interface AskedQuestion extends Question {
  showing?: Showing
  answer: (confirmed: boolean) => void
}

interface RunningCall {
  text: string
  /** Nothing can be tapped while it runs. */
  masks: boolean
  /** Its text goes before that of a call which only says that something is loading. */
  isNamed: boolean
}

/** What waits on a page. Another page covers it, and it goes with its own. */
interface Waiting {
  questions: AskedQuestion[]
  calls: RunningCall[]
  /** What lies over the page, questions included, the topmost last: going back closes that first. */
  layers: (() => void)[]
}
const nothingWaits = (): Waiting => ({
  questions: shallowReactive([]),
  calls: shallowReactive([]),
  layers: shallowReactive([]),
})

export interface News {
  /** It was done from this very page, before that was opened anew. */
  isOwn?: boolean
}

/** Where a page leads once its work is done. */
export interface Leaving {
  /** How many pages end with it, itself included. */
  pages?: number
  tab?: PagePath
}

/** One opened page. What a page asks of it after it has been left does nothing. */
export interface OpenPage extends HistoryEntry, Waiting {
  route: PageRoute
  view: ShallowRef<Component | undefined>
  /** The network failed while the page's code was fetched. */
  failed: ShallowRef<boolean>
  title: ShallowRef<string>
  buttons: BarButton[]
  /** What stands in the title bar's search field. */
  searchText: ShallowRef<string>
  /** The area that scrolls, once it is drawn. */
  body: ShallowRef<HTMLElement | null>
  /** The pull-down indicator turns. */
  isRefreshing: ShallowRef<boolean>
  /** The last that was done from a page which wasn't in front any more: what this one shows may be old. */
  news: ShallowRef<News>
  /** Asked in turn before the page is left; `false` holds it. */
  guards: Set<() => boolean | Promise<boolean>>
  /** The page that it was opened from, unless that one is gone since a reload. */
  under?: OpenPage
  /** Its work is done: it holds nobody, and ends as soon as it may. */
  done?: Leaving
  result?: unknown
  settle?: (result: unknown) => void
  /** What a page above has answered when nobody waited for it any more, as a reload came between. */
  unheard?: { from: string; answer: unknown }
  isOnTop: () => boolean
  /** Whether it is still there, if only under others. */
  isOpen: () => boolean
  back: (pages?: number) => void
  /** Says that something is done, waits so that it can be read, and goes back, or to a tab. Whatever happens meanwhile, nobody comes back to the page. */
  leave: (text?: string, options?: Leaving & { wait?: number }) => Promise<void>
  /**
   * Ends for the page that shows what has come of its work. `false` where that didn't open: another page lies over this one
   * by now, which ends all the same.
   */
  leaveFor: (path: PagePath, query?: QueryInput) => Promise<boolean>
  /** Goes back with a result for the page that asked for it. */
  answer: (result: unknown) => void
  setButton: (index: number, change: BarButton) => void
}

export const pageKey: InjectionKey<OpenPage> = Symbol('page')

/** The page that a component belongs to. */
export function usePage(): OpenPage {
  const page = inject(pageKey)
  if (!page) throw new Error('usePage works inside a page only')
  return page
}

/** Every page that is mounted: the open ones from the bottom up, and the tabs that were opened once. */
export const openPages = shallowReactive<OpenPage[]>([])
/** Only the page stack changes it; everybody else reads `topPage`. */
export const present = shallowRef<OpenPage>()
export const topPage = computed(() => present.value)
/** How many pages lie over those that are covered, the cover among them. */
export const pagesOfCover = ({ depth, cover }: OpenPage) => (cover ? depth - cover + 1 : 0)
export const isShown = (page: OpenPage) => present.value === page

export function createPage(entry: HistoryEntry, route: PageRoute, view?: Component): OpenPage {
  const page: OpenPage = {
    ...entry,
    ...nothingWaits(),
    route,
    view: shallowRef(view),
    failed: shallowRef(false),
    title: shallowRef(route.title ?? 'Velmora'),
    buttons: shallowReactive((route.buttons ?? []).map(button => shallowReactive({ ...button }))),
    searchText: shallowRef(''),
    body: shallowRef(null),
    isRefreshing: shallowRef(false),
    news: shallowRef({}),
    guards: new Set(),
    isOnTop: () => present.value === page,
    isOpen: () => openPages.includes(page),
    setButton: (index, change) => {
      if (page.buttons[index]) Object.assign(page.buttons[index], change)
    },
  } as OpenPage
  return page
}

/** What a page sets off as it shows. Once it shows again and asks anew, nobody wants to hear of the last time. */
export interface Showing {
  isOver?: boolean
}

/** For whom something runs. */
interface Voice {
  page?: OpenPage
  /** How many taps there had been: what a later one has begun goes before it. */
  tap: number
  showing?: Showing
  /** It follows a deed, and not only a question: whether the service has taken what was sent. */
  isTaken?: boolean
  /** Whoever has left its page for good wants to hear no more of it. */
  endsWithPage?: boolean
}

/** For whom runs what runs now: it has just got an answer, or its component is being set up. */
let speaker: Voice | undefined
let taps = 0
export const speakFor = (page?: OpenPage) => void (speaker = page && { page, tap: taps })

function voice(): Voice {
  const page = hasInjectionContext() && inject(pageKey, undefined)
  return page && page !== speaker?.page ? { page, tap: taps } : (speaker ?? { page: present.value, tap: taps })
}

/** Whose is this? That of the page for which it runs; a tap is always that of the page in front. */
export const whose = () => voice().page
export const presentShowing = () => voice().showing
export const presentTap = () => voice().tap

/** Whether its page is still in front, and waits for it. */
export function isAwaited() {
  const { page, showing } = voice()
  return !showing?.isOver && (page?.isOnTop() ?? true)
}

/** Whether this follows something that was sent: its end is told wherever the user is by then. */
export function followsDeed() {
  const { isTaken, endsWithPage, page } = voice()
  return isTaken !== undefined && !(endsWithPage && page?.isOpen() === false)
}
export const isDeedTaken = () => !!voice().isTaken
/** Says so of what was sent just now. */
export const takeDeed = () => void (speaker && followsDeed() && (speaker.isTaken = true))

/** The tab in front, or under all that is. */
let tab: OpenPage | undefined
watch(present, page => page?.route.tab && (tab = page), { flush: 'sync' })
/** Whoever is on another tab has left this one, though it stays as it is. */
export const isLeft = (page: OpenPage) => !page.isOpen() || (!!page.route.tab && page !== tab)

/** Whoever is nobody's speaks over all pages, such as a notice before the first one stands. */
export const nobodys = nothingWaits()

/** Runs something for another page than the one in front, such as what it wants to hear of. */
export function runFor<Result>(page: OpenPage, run: () => Result, showing?: Showing) {
  const before = speaker
  speaker = { tap: taps, ...(speaker?.page === page && speaker), page, showing }
  try {
    return run()
  } finally {
    speaker = before
  }
}

/** How many deeds have had their answer on the page in front: what stands there may have changed by it. */
let deeds = 0
export const deedsSoFar = () => deeds

/** What follows in this moment runs for that page, and for no other. */
function speakAs(own: Voice) {
  speaker = own
  setTimeout(() => speaker === own && speakFor())
}

/** From here on all belongs to a deed, also what goes ahead of the record itself: its end is told wherever the user is by then. */
export const beginDeed = ({ endsWithPage }: Pick<Voice, 'endsWithPage'> = {}) =>
  speakAs({ ...voice(), isTaken: false, endsWithPage })

const isSameVoice = (one: Voice, other: Voice) =>
  one.page === other.page &&
  one.showing === other.showing &&
  one.isTaken === other.isTaken &&
  one.endsWithPage === other.endsWithPage

/** Wraps all that lasts, such as an exchange with a server: what follows its end runs for the page that has waited for it. */
export async function askedHere<Answer>(exchange: Promise<Answer>, { isDeed = false } = {}) {
  const asking = voice()
  async function restore() {
    if (isDeed && asking.page?.isOnTop() !== false) deeds++
    // What was done within it counts for what follows it, too.
    const within = speaker?.page === asking.page ? speaker?.isTaken : undefined
    const own = { ...asking, isTaken: isDeed ? false : (within ?? asking.isTaken) }
    // When two answers come in one moment, one goes on after the other.
    while (speaker && !isSameVoice(speaker, own)) await new Promise(resolve => setTimeout(resolve))
    // Before the first page stands, nobody waits for another.
    if (!own.page) return
    speakAs(own)
    // Who has opened the page anew meanwhile sees what was before.
    const again = present.value
    if (isDeed && asking.page?.isOpen() === false && again?.path === asking.page.path)
      again.news.value = { isOwn: true }
  }
  return exchange.finally(restore)
}

// What the user does belongs to the page in front, also in the very moment of an answer to another.
for (const deed of ['pointerdown', 'click', 'keydown', 'submit', 'popstate'])
  addEventListener(deed, () => speakFor(void taps++), { capture: true })

/** What a tap meets first: the topmost of what lies over the page, or the page itself. */
export const inFront = () => nobodys.layers.at(-1) ?? present.value?.layers.at(-1) ?? present.value

/** Pop-ups and dialogs that lie over the page: going back closes the topmost first. */
export function holdBack(close: () => void, { layers } = whose() ?? nobodys) {
  layers.push(close)
  return () => {
    const index = layers.lastIndexOf(close)
    if (index >= 0) layers.splice(index, 1)
  }
}
