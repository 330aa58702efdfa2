import { computed, inject, shallowReactive, shallowRef, type Component, type InjectionKey, type ShallowRef } from 'vue'
import type { Question } from './feedback'
import type { HistoryEntry, QueryInput } from './history'
import type { BarButton, PagePath, PageRoute } from './routes'

/** One opened page. What a page asks of it after it has been left does nothing. */
export interface OpenPage extends HistoryEntry {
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
  /** Asked in turn before the page is left; `false` holds it. */
  guards: Set<() => boolean | Promise<boolean>>
  /** The page that it was opened from, unless that one is gone since a reload. */
  under?: OpenPage
  result?: unknown
  settle?: (result: unknown) => void
  isOnTop: () => boolean
  /** As `openPage`, `openAddress`, `replacePage` and `ask`, for what follows an `await`: the user may have left meanwhile. */
  open: (path: PagePath, query?: QueryInput) => Promise<void>
  openAddress: (address: string, query?: QueryInput) => Promise<void>
  replace: (path: PagePath, query?: QueryInput) => Promise<void>
  ask: (question: Question) => Promise<boolean>
  back: (pages?: number) => void
  /** Says that something is done, waits so that it can be read, and goes back, or to a tab, if the page is still there. No guard is asked. */
  leave: (text?: string, options?: { wait?: number; pages?: number; tab?: PagePath }) => Promise<void>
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
/** Only `pages.ts` changes it; everybody else reads `topPage`. */
export const present = shallowRef<OpenPage>()
export const topPage = computed(() => present.value)
/** How many pages lie over those that are covered, the cover among them. */
export const pagesOfCover = ({ depth, cover }: OpenPage) => (cover ? depth - cover + 1 : 0)
export const isShown = (page: OpenPage) => present.value === page

/** Whose answer has just come. What follows it runs at once, before anything else does. */
let asker: OpenPage | undefined
export const speakFor = (page?: OpenPage) => void (asker = page)
/** Whether what runs now follows an answer to a page that the user has left meanwhile. */
export const isLeftBehind = () => !!asker && asker !== present.value

/** Wraps every exchange with a server, so that the page that waits for it is known when its answer comes. */
export async function askedHere<Answer>(exchange: Promise<Answer>) {
  const page = asker ?? present.value
  const answer = await exchange
  speakFor(page)
  setTimeout(() => asker === page && speakFor())
  return answer
}

/** Pop-ups and dialogs that lie over the page: going back closes the topmost first. */
export const layers: (() => void)[] = []
export function holdBack(close: () => void) {
  layers.push(close)
  return () => {
    const index = layers.lastIndexOf(close)
    if (index >= 0) layers.splice(index, 1)
  }
}
