import { onMounted, onScopeDispose, watch } from 'vue'
import { runFor, usePage, whose, type OpenPage, type Showing } from './page'

/** What can happen around a page: handlers live as long as the component that registers them. */
interface Moments {
  button: (index: number) => void
  searchTap: () => void
  searchInput: (text: string) => void
  searchConfirm: (text: string) => void
  pullDown: () => unknown
}

const handlers = new WeakMap<OpenPage, { [Name in keyof Moments]?: Set<Moments[Name]> }>()

function on<Name extends keyof Moments>(name: Name, handler: Moments[Name]) {
  const page = usePage()
  const all = handlers.get(page) ?? {}
  handlers.set(page, all)
  const set = (all[name] ??= new Set() as never) as Set<Moments[Name]>
  set.add(handler)
  onScopeDispose(() => set.delete(handler))
}

/** Tells a page of a moment; resolves when all that it set off has ended. */
export function tell<Name extends keyof Moments>(page: OpenPage, name: Name, ...details: Parameters<Moments[Name]>) {
  const set = (handlers.get(page)?.[name] ?? []) as Iterable<(...details: Parameters<Moments[Name]>) => unknown>
  const runs = [...set].map(async handler => handler(...details))
  // A failure is passed on as one that nobody caught, so that it is told like any other.
  return Promise.all(runs.map(run => run.catch(reason => void Promise.reject(reason))))
}

/** A tap on a button of the title bar, by its index. */
export const onButton = (handler: Moments['button']) => on('button', handler)
export const onSearchTap = (handler: Moments['searchTap']) => on('searchTap', handler)
export const onSearchInput = (handler: Moments['searchInput']) => on('searchInput', handler)
export const onSearchConfirm = (handler: Moments['searchConfirm']) => on('searchConfirm', handler)
/** The indicator turns until what the handler returns has ended. */
export const onPullDown = (handler: Moments['pullDown']) => on('pullDown', handler)

/** Has a page ask by itself as it shows. What it asked the last time is withdrawn, and leads nowhere any more. */
function asking(handler: () => void) {
  const page = usePage()
  let last: Showing = {}
  return () => {
    const before = last
    before.isOver = true
    last = {}
    for (const question of page.questions.filter(({ showing }) => showing === before)) question.answer(false)
    runFor(page, handler, last)
  }
}

const showAgain = (page: OpenPage, show: () => void) =>
  watch([page.isOnTop, page.news], ([isShown]) => isShown && show(), { flush: 'post' })

/** Each time the page comes back to the front, or what was sent from a page over it has ended after that one was left. */
export const onReturn = (handler: () => void) => void showAgain(usePage(), asking(handler))

/** As `onReturn`, and the first time, too. */
export function onShow(handler: () => void) {
  const page = usePage()
  const show = asking(handler)
  onMounted(() => page.isOnTop() && show())
  showAgain(page, show)
}

export function onHide(handler: () => void) {
  const page = usePage()
  watch(page.isOnTop, shown => !shown && handler(), { flush: 'post' })
}

function listenTo(target: EventTarget, name: string, listener: (event: Event) => void) {
  target.addEventListener(name, listener)
  onScopeDispose(() => target.removeEventListener(name, listener))
}

/** The app comes back to the screen, whichever page is in front. */
export const onForeground = (handler: () => unknown) =>
  listenTo(document, 'visibilitychange', () => !document.hidden && handler())

/** Has the browser ask before the app is closed or reloaded, for as long as something would be lost. */
export const warnBeforeClosing = (wouldLose: () => boolean) =>
  listenTo(window, 'beforeunload', event => wouldLose() && event.preventDefault())

/** Asked before the page is left, also by the browser's back: `false` holds it. */
export function onBack(mayLeave: () => boolean | Promise<boolean>) {
  const { guards } = usePage()
  guards.add(mayLeave)
  onScopeDispose(() => guards.delete(mayLeave))
}

export { onUnmounted as onUnload } from 'vue'

const draftMark = 'draft '

/**
 * Keeps a text with the page until it is left, and gives the one that a reload cut off: phones end apps in the background.
 * A page that keeps several gives them names.
 */
export function keepDraft(read: () => string, name = ''): string | undefined {
  const key = draftMark + usePage().key + name
  try {
    const kept = sessionStorage.getItem(key) ?? undefined
    watch(read, text => sessionStorage.setItem(key, text))
    onScopeDispose(() => sessionStorage.removeItem(key))
    return kept
  } catch {
    // The browser is told to keep nothing.
    return undefined
  }
}

/** The drafts that are left, also of pages that a reload has not brought back yet. */
function draftKeys() {
  try {
    return Object.keys(sessionStorage).filter(key => key.startsWith(draftMark))
  } catch {
    // The browser keeps nothing anyway.
    return []
  }
}
export const dropDrafts = () => draftKeys().forEach(key => sessionStorage.removeItem(key))
export const hasDrafts = () => draftKeys().some(key => !['', '[]', '{}', 'null'].includes(sessionStorage.getItem(key)!))

/** A message from one page to another. The subscription ends with the component that made it. */
export function defineEvent<Payload = void>() {
  const listeners = new Set<(payload: Payload) => void>()
  return {
    emit: (payload: Payload) => listeners.forEach(listener => listener(payload)),
    on: (listener: (payload: Payload) => void) => {
      const page = whose()
      const listen = (payload: Payload) => (page ? runFor(page, () => listener(payload)) : listener(payload))
      listeners.add(listen)
      onScopeDispose(() => listeners.delete(listen))
    },
  }
}
