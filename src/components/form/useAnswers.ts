import { onMounted } from 'vue'
import { askPage, usePage, type PagePath } from '@/kit'
import type { QueryInput } from '@/kit/history'

/**
 * Gives the function that asks a page, such as a picker, and takes what it answers. If the phone was reloaded there
 * meanwhile, the answer comes as soon as this page stands anew, with its draft.
 */
export function useAnswers<Answer>(path: PagePath, take: (answer: Answer) => unknown) {
  const page = usePage()
  onMounted(() => {
    const { unheard } = page
    if (unheard?.from !== path) return
    page.unheard = undefined
    take(unheard.answer as Answer)
  })
  return async (query?: QueryInput) => {
    const answer = await askPage<Answer>(path, query)
    if (answer !== undefined) take(answer)
  }
}
