import { ref, shallowRef } from 'vue'
import { isLeftBehind } from './page'

interface Toast {
  text: string
  success?: boolean
  /** It stands until the user goes on. */
  lasts?: boolean
}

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
  answer: (confirmed: boolean) => void
}

export const shownToast = shallowRef<Toast>()
export const shownLoading = ref<string>()
/** The last call has ended: the overlay lets taps through, and stays in case the next one follows at once. */
export const loadingEases = ref(false)
export const loadingMasks = ref(true)
export const questions = ref<AskedQuestion[]>([])

const longestOverPages = 4000
let toastEnd: ReturnType<typeof setTimeout> | undefined

/** A short text over the page. It takes the place of a loading overlay. */
export function toast(text: string, { ms = 2000, success = false } = {}) {
  clearTimeout(toastEnd)
  hideLoading()
  shownToast.value = { text, success, lasts: ms > longestOverPages }
  toastEnd = setTimeout(() => (shownToast.value = undefined), ms)
}

/** Called when another page opens. What was only just said can still be read there. */
export function endLastingToast() {
  if (shownToast.value?.lasts) shownToast.value = undefined
}

export const shownMention = ref<string>()
let mentionEnd: ReturnType<typeof setTimeout> | undefined

/** News that nobody waits for. It stands in the title bar, and leaves the page, a toast and a loading overlay as they are. */
export function mention(text: string, ms = 4000) {
  clearTimeout(mentionEnd)
  shownMention.value = text
  mentionEnd = setTimeout(() => (shownMention.value = undefined), ms)
}

/**
 * Covers the page, so that nothing can be tapped, until `hideLoading`. Without its mask it only tells.
 * What follows an answer to a page that was left neither covers the next one nor uncovers it.
 */
export function showLoading(text = '加载中...', { mask = true } = {}) {
  if (isLeftBehind()) return
  loadingMasks.value = mask
  shownLoading.value = text
  loadingEases.value = false
}

export function hideLoading() {
  if (!isLeftBehind()) shownLoading.value = undefined
}

export function easeLoading() {
  if (!isLeftBehind()) loadingEases.value = true
}

/** Asks in a dialog; resolves with whether it was confirmed. Going back means no. */
export const ask = (question: Question) =>
  new Promise<boolean>(resolve => {
    hideLoading()
    const asked: AskedQuestion = {
      ...question,
      answer: confirmed => {
        questions.value = questions.value.filter(other => other.answer !== asked.answer)
        resolve(confirmed)
      },
    }
    questions.value = [...questions.value, asked]
  })

/** Closes the dialogs that events have overtaken, as if they were cancelled. */
export const withdrawQuestions = () => questions.value.forEach(question => question.answer(false))

/** Tells something in a dialog with one button. */
export const tellUser = (text: string, title = '温馨提示', confirmText = '确定') =>
  ask({ title, text, confirmText, cancelText: '' })
