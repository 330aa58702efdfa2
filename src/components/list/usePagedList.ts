import { computed, ref, toRaw, type Ref } from 'vue'
import { attempt } from '../state/attempt'

export interface RowsPage<Row> {
  rows: Row[]
  /** How many rows there are in all, where the service tells. */
  total?: number
  /** Where the service tells the end in a way of its own. */
  isLast?: boolean
}
export type PageAnswer<Row> = Promise<RowsPage<Row> | Row[] | null | undefined>
export type FetchPage<Row> = (page: number) => PageAnswer<Row>

export interface Paging {
  /** The rows of a full page: 10 unless told. */
  size?: number
  /** Unless told: the total where the service gives one, else a short page. An empty page ends every list. */
  endsBy?: 'shortPage' | 'emptyPage'
  /** The first answer is the whole list. */
  once?: boolean
}

/**
 * A list that asks for one page at a time. A page counts only when it has arrived, the answer to an
 * earlier question is dropped, and a failed page can be asked for again. Its rows are reactive.
 */
export function usePagedList<Row>(
  fetch: FetchPage<Row>,
  paging: Paging & { order?: (one: Row, other: Row) => number } = {},
) {
  const pages = ref([]) as Ref<Row[][]>
  const rows = computed(() => pages.value.flat())
  const count = computed(() => pages.value.reduce((sum, page) => sum + page.length, 0))
  const state = ref<'more' | 'loading' | 'noMore' | 'failed'>('more')
  const needsLogin = ref(false)
  const size = () => paging.size ?? 10
  let question = 0
  /** How many of the service's rows lie behind us. After a removal that is in the middle of a page. */
  let passed = 0

  const inPages = (all: Row[]) =>
    Array.from({ length: Math.ceil(all.length / size()) }, (_, page) => all.slice(page * size(), (page + 1) * size()))

  function endsWith({ rows, total, isLast }: RowsPage<Row>) {
    if (paging.once || !rows.length) return true
    if (isLast !== undefined) return isLast
    if (paging.endsBy === 'emptyPage') return false
    return paging.endsBy === 'shortPage' || total === undefined ? rows.length < size() : count.value >= total
  }

  async function loadMore() {
    if (state.value === 'loading' || state.value === 'noMore') return
    state.value = 'loading'
    const asked = question
    const number = Math.floor(passed / size()) + 1
    const result = await attempt(() => fetch(number))
    if (asked !== question) return
    const page = Array.isArray(result.answer) ? { rows: result.answer } : result.answer
    needsLogin.value = result.needsLogin
    if (result.needsLogin) clear()
    if (!page || !Array.isArray(page.rows)) {
      state.value = 'failed'
      return
    }
    const known = passed % size()
    const before = passed ? [...pages.value] : []
    const begun = known ? (before.pop() ?? []) : []
    pages.value = [...before, [...begun, ...page.rows.slice(known)]]
    if (paging.order) pages.value = inPages([...rows.value].sort(paging.order))
    passed = number * size()
    state.value = endsWith(page) ? 'noMore' : 'more'
  }

  function clear() {
    pages.value = []
    passed = 0
  }

  /** Starts again from the first page. The old rows stay until the new ones are there, unless they answer another question. */
  function reload(options: { clear?: boolean } = {}) {
    question++
    passed = 0
    state.value = 'more'
    if (options.clear) clear()
    return loadMore()
  }

  /** Takes out a row that the service has removed. Its later rows have moved up by one, and none of them is skipped. */
  function remove(row: Row) {
    const left = rows.value.filter(other => toRaw(other) !== toRaw(row))
    if (left.length === count.value) return
    pages.value = inPages(left)
    passed = Math.max(passed - 1, 0)
    if (state.value !== 'loading') return
    // Nobody knows whether the page on its way was cut before the removal or after it.
    question++
    state.value = 'more'
    void loadMore()
  }

  return { pages, rows, count, state, needsLogin, loadMore, reload, remove }
}
