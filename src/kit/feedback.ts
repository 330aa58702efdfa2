import { computed, ref, shallowRef } from 'vue'
import {
  askedHere,
  followsDeed,
  holdBack,
  isDeedTaken,
  isAwaited,
  isLeft,
  nobodys,
  present,
  presentShowing,
  runFor,
  whose,
  type OpenPage,
  type Question,
  type Showing,
} from './page'

export type { Question }

interface Toast {
  text: string
  success?: boolean
  /** It stands until the user goes on. */
  lasts?: boolean
  /** Nobody has tapped for it. */
  isRemark?: boolean
}

interface Look {
  ms?: number
  success?: boolean
}

export const shownToast = shallowRef<Toast>()
const longestOverPages = 4000
let toastEnd: ReturnType<typeof setTimeout> | undefined

function show(text: string, { ms = 2000, success = false }: Look = {}, isRemark = false) {
  clearTimeout(toastEnd)
  shownToast.value = { text, success, isRemark, lasts: ms > longestOverPages }
  toastEnd = setTimeout(() => (shownToast.value = undefined), ms)
}

const unasked: Showing = {}
/** Runs what nobody has tapped for, though it may follow a deed: what a block loads, first or anew. */
export function aside<Result>(run: () => Result) {
  const page = whose()
  return page && !presentShowing() ? runFor(page, run, unasked) : run()
}
function isAside() {
  const showing = presentShowing()
  return showing === unasked || (!!showing && !followsDeed())
}

/** A short text. What came of a mere question is no news once its page isn't in front, unless it is said `anywhere`. */
export function toast(text: string, { anywhere = false, ...look }: Look & { anywhere?: boolean } = {}) {
  if (!anywhere && isAside()) remark(text, look)
  else if (anywhere || isAwaited() || followsDeed()) show(text, look)
}

/** For what nobody has tapped for: it takes no toast's place, and follows nobody. Tells whether it can be read. */
export function remark(text: string, look?: Look) {
  if (!isAwaited()) return false
  const standing = shownToast.value
  if (!standing || standing.isRemark) show(text, look, true)
  // Whoever reads a failure in place of a success does it again.
  else if (standing.text !== text) mention(text)
  return true
}

/** Called when another page opens. What was only just said can still be read there. */
export function endLastingToast() {
  if (shownToast.value?.lasts) shownToast.value = undefined
}

export const shownMention = ref<string>()
let mentionEnd: ReturnType<typeof setTimeout> | undefined

/** News that nobody waits for. It stands in the title bar, and leaves the page and a toast as they are. */
export function mention(text: string, ms = 4000) {
  clearTimeout(mentionEnd)
  shownMention.value = text
  mentionEnd = setTimeout(() => (shownMention.value = undefined), ms)
}

/** The questions to the page in front, the next one first. */
export const questions = computed(() => [...nobodys.questions, ...(present.value?.questions ?? [])])

/** What the page in front waits for. */
export const shownCall = computed(() => {
  const calls = [...nobodys.calls, ...(present.value?.calls ?? [])]
  const shown = calls.findLast(call => call.isNamed) ?? calls[0]
  return shown && { text: shown.text, masks: calls.some(call => call.masks) }
})
export const shownLoading = computed(() => shownCall.value?.text)

/** Begins to cover the page, and gives the function that ends it. */
export function cover(text = '加载中...', { masks = true, isNamed = true } = {}) {
  const { calls } = whose() ?? nobodys
  const call = { text, masks, isNamed }
  calls.push(call)
  return () => {
    const index = calls.indexOf(call)
    if (index >= 0) calls.splice(index, 1)
  }
}

/**
 * Covers the page while something runs, so that nothing can be tapped. Without its mask it only tells. Whoever has left
 * the page sees nothing of it, and whoever comes back finds it covered still.
 */
export async function during<Result>(
  text: string | undefined,
  work: Promise<Result> | (() => Promise<Result>),
  { isDeed, ...options }: { masks?: boolean; isDeed?: boolean } = {},
): Promise<Result> {
  const uncover = cover(text, options)
  return askedHere(typeof work === 'function' ? work() : work, { isDeed }).finally(uncover)
}

/** Asks in a dialog; resolves with whether it was confirmed. Going back means no, and so does a page that has been left. */
export function ask(question: Question): Promise<boolean> {
  const [page, showing] = [whose(), presentShowing()]
  const isUnheard = followsDeed() ? page && !page.isOpen() : showing?.isOver || (page && isLeft(page))
  if (isUnheard) {
    // Whoever has left was promised to hear how it ends.
    if (followsDeed() && !isDeedTaken()) toast(question.text, { ms: 4000 })
    return Promise.resolve(false)
  }
  const { questions } = page ?? nobodys
  return askedHere(
    new Promise(resolve => {
      const release = holdBack(() => questions[0]!.answer(false), page)
      const asked = {
        ...question,
        showing,
        answer(confirmed: boolean) {
          const index = questions.indexOf(asked)
          if (index < 0) return
          questions.splice(index, 1)
          release()
          resolve(confirmed)
        },
      }
      questions.push(asked)
    }),
  )
}

/** Closes the dialogs that events have overtaken on a page, as if they were cancelled. */
export const withdrawQuestions = ({ questions }: Pick<OpenPage, 'questions'> = whose() ?? nobodys) =>
  [...questions].forEach(question => question.answer(false))

/** Tells something in a dialog with one button. */
export const tellUser = (text: string, title = '温馨提示', confirmText = '确定') =>
  ask({ title, text, confirmText, cancelText: '' })
