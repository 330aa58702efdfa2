import { ref, shallowRef } from 'vue'
import { CallError, networkText, tellFailure, type CallTexts, type Reply } from '@/common/http'
import { toast, usePage } from '@/kit'

export interface Picker<Row> {
  /** Asks for the rows: with the text of the search, or at once where there is none. */
  load: (text: string) => Promise<Reply<Row[] | null | undefined> | Row[]>
  /** The page's own words for a call that ends badly. */
  texts?: CallTexts
  label: (keyof Row & string) | ((row: Row) => string)
  /** Keeps the choice where the page below looks for it. The page that asked gets the row as its answer, too. */
  choose?: (row: Row) => unknown
  /** Searches at every change of the text, or when the search is confirmed. */
  search?: 'typing' | 'confirm'
  /** Searches for the empty text as the page opens. */
  loadsAtOnce?: boolean
  placeholder?: string
  /** The keyboard comes up with the page. */
  autofocus?: boolean
  /** Said in place of searching for nothing. */
  emptyText?: string
  /** Stands in place of the rows when there are none. */
  noRowsText?: string
  /** Said when there are none. */
  noRowsToast?: string
}

/** The rows of a picker page, and what a tap on one of them does. */
export function usePicker<Row>(picker: Picker<Row>) {
  const { label, texts = { refusal: networkText, failure: networkText } } = picker
  const page = usePage()
  const text = ref('')
  const rows = shallowRef<Row[]>()
  const state = ref<'resting' | 'loading' | 'failed'>('resting')
  /** The words of a service that has refused. */
  const refusal = ref('')
  let question = 0

  function rowsIn(answer: Awaited<ReturnType<Picker<Row>['load']>>) {
    if (Array.isArray(answer)) return answer
    if (!answer.isOk) throw new CallError('refused', answer)
    const found = answer.data ?? []
    if (!Array.isArray(found)) throw new CallError('failed')
    return found
  }

  async function fetchRows() {
    const asked = ++question
    state.value = 'loading'
    try {
      const found = rowsIn(await picker.load(text.value))
      // The answer to an earlier text may arrive last.
      if (asked !== question) return
      rows.value = found
      state.value = 'resting'
      if (!found.length && picker.noRowsToast && page.isOnTop()) toast(picker.noRowsToast)
    } catch (reason) {
      if (asked !== question) return
      state.value = 'failed'
      refusal.value = reason instanceof CallError && reason.outcome === 'refused' ? reason.msg : ''
      tellFailure(reason, texts)
    }
  }

  const textOf = (row: Row) => (typeof label === 'function' ? label(row) : String(row[label] ?? ''))

  function tap(row: Row) {
    picker.choose?.(row)
    page.answer(row)
  }

  return { text, rows, state, refusal, fetchRows, textOf, tap }
}
