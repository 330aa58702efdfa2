import { askPage, onShow, usePage, type OpenPage, type PagePath } from '@/kit'
import type { QueryInput } from '@/kit/history'

/** What takes the answer to the question that a page asked last. */
const lastTakers = new WeakMap<OpenPage, unknown>()

/**
 * Gives the function that asks a page, such as a picker, and takes what it answers. Where nobody waits for that any more,
 * as the phone was reloaded there, or the browser's forward led back to it, the answer comes as soon as this page shows.
 */
export function useAnswers<Answer>(path: PagePath, take: (answer: Answer) => unknown) {
  const page = usePage()
  onShow(() => {
    const { unheard } = page
    if (unheard?.from !== path || (lastTakers.get(page) ?? take) !== take) return
    page.unheard = undefined
    take(unheard.answer as Answer)
  })
  return async (query?: QueryInput) => {
    lastTakers.set(page, take)
    const answer = await askPage<Answer>(path, query)
    if (answer !== undefined) take(answer)
  }
}
