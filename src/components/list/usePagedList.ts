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
  /** As the service gave them. */
  const arrived = ref([]) as Ref<Row[][]>
  const pages = computed(() => (paging.order ? inPages(arrived.value.flat().sort(paging.order)) : arrived.value))
  const rows = computed(() => pages.value.flat())
  const count = computed(() => countOf(arrived.value))
  const state = ref<'more' | 'loading' | 'noMore' | 'failed'>('more')
  const needsLogin = ref(false)
  const refusal = ref('')
  const size = () => paging.size ?? 10
  let question = 0
  /** How many of the service's rows lie behind us. After a removal that is in the middle of a page. */
  let passed = 0
  /** The old rows stand until the new pages have come as far as this. */
  let goal = 0

  const countOf = (some: Row[][]) => some.reduce((sum, page) => sum + page.length, 0)
  const inPages = (all: Row[]) =>
    Array.from({ length: Math.ceil(all.length / size()) }, (_, page) => all.slice(page * size(), (page + 1) * size()))

  function endsWith({ rows, total, isLast }: RowsPage<Row>, come: number) {
    if (paging.once || !rows.length) return true
    if (isLast !== undefined) return isLast
    if (paging.endsBy === 'emptyPage') return false
    return paging.endsBy === 'shortPage' || total === undefined ? rows.length < size() : come >= total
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
    refusal.value = result.refusal
    if (result.needsLogin) clear()
    if (!page || !Array.isArray(page.rows)) {
      state.value = 'failed'
      return
    }
    const known = passed % size()
    const begun = arrived.value[number - 1]?.slice(0, known) ?? []
    const fresh = [...arrived.value.slice(0, number - 1), [...begun, ...page.rows.slice(known)]]
    const come = countOf(fresh)
    const hasEnded = endsWith(page, come)
    const isBehind = !hasEnded && come < goal
    arrived.value = isBehind ? [...fresh, ...arrived.value.slice(number)] : fresh
    passed = number * size()
    state.value = hasEnded ? 'noMore' : 'more'
    if (isBehind) await loadMore()
  }

  function clear() {
    arrived.value = []
    passed = goal = 0
  }

  /**
   * Starts again from the first page. The old rows stay until that is there, unless they answer another question. Those up
   * to `upTo`, which the reader has before them, stay until the new pages have come as far.
   */
  function reload({ upTo = 0, ...options }: { clear?: boolean; upTo?: number } = {}) {
    question++
    passed = 0
    goal = upTo
    state.value = 'more'
    if (options.clear) clear()
    return loadMore()
  }

  /** Takes out a row that the service has removed. Its later rows have moved up by one, and none of them is skipped. */
  function remove(row: Row) {
    const left = arrived.value.flat().filter(other => toRaw(other) !== toRaw(row))
    if (left.length === count.value) return
    arrived.value = inPages(left)
    passed = Math.max(passed - 1, 0)
    if (state.value !== 'loading') return
    // Nobody knows whether the page on its way was cut before the removal or after it.
    question++
    state.value = 'more'
    void loadMore()
  }

  return { pages, rows, count, state, needsLogin, refusal, loadMore, reload, remove }
}
