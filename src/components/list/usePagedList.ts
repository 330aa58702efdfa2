import { computed, ref, shallowRef } from 'vue'
import { orNothing } from '@/common/http'

export interface RowsPage<Row> {
  rows: Row[]
  /** How many rows there are in all, where the service tells. */
  total?: number
}
export type FetchPage<Row> = (page: number) => Promise<RowsPage<Row> | Row[] | undefined>

/**
 * A list that asks for one page at a time. A page counts only when it has arrived, the answer to an
 * earlier question is dropped, and a failed page can be asked for again.
 */
export function usePagedList<Row>(fetch: FetchPage<Row>, size = 10) {
  const pages = shallowRef<Row[][]>([])
  const state = ref<'more' | 'loading' | 'noMore' | 'failed'>('more')
  const count = computed(() => pages.value.reduce((sum, page) => sum + page.length, 0))
  let question = 0
  let arrived = 0

  async function loadMore() {
    if (state.value === 'loading' || state.value === 'noMore') return
    state.value = 'loading'
    const asked = question
    const answer = await orNothing(fetch(arrived + 1))
    if (asked !== question) return
    if (!answer) {
      state.value = 'failed'
      return
    }
    const { rows, total } = Array.isArray(answer) ? { rows: answer, total: undefined } : answer
    pages.value = arrived ? [...pages.value, rows] : [rows]
    arrived++
    const isLast = total === undefined ? rows.length < size : !rows.length || count.value >= total
    state.value = isLast ? 'noMore' : 'more'
  }

  /** Starts again from the first page. The old rows stay until the new ones are there, unless they answer another question. */
  function reload({ clear = false } = {}) {
    question++
    arrived = 0
    state.value = 'more'
    if (clear) pages.value = []
    return loadMore()
  }

  return { pages, count, state, loadMore, reload }
}
