import { isReadonly, isRef, nextTick, reactive, shallowReactive, toRaw, watch, type Ref } from 'vue'
import { tellFailure, type CallTexts } from '@/common/http'
import { ask, hideLoading, keepDraft, onBack, showLoading, toast, type Question } from '@/kit'
import { isLocalPicture, uploadsIn } from './pictures'

/** What must hold of a field before the form is sent, and what is said when it doesn't. */
export type Check<Values> = [
  field: keyof Values & string,
  passes: (values: Values) => unknown,
  text: string,
  /** What puts it right once it has been said, and how long it is said. */
  more?: { mend?: () => void; ms?: number },
]

export interface Form<Values> {
  id: number
  values: Values
  /** Each value as JSON text, as it was before the user changed anything. */
  untouched: Record<string, string | undefined>
  /** What the last try found wrong with each field, until it changes. */
  faults: Partial<Record<string, string>>
  failedTries: number
  busy: boolean
  /** Takes stored values that arrive later. They don't count as changes, and don't replace any. */
  fill: (stored: Partial<Values>) => void
  /** Waits for running uploads, checks the fields in order, and sends once: what was typed stays, whatever comes of it. */
  submit: (send: () => unknown, texts?: CallTexts) => Promise<void>
}

interface FormOptions {
  /** How long the form stays locked after it was sent. */
  rest?: number
  /** Which of the failing checks the toast tells. */
  speaks?: 'first' | 'last'
  /** How long it does. */
  ms?: number
}

let forms = 0
const asTexts = (values: object) =>
  Object.fromEntries(Object.entries(values).map(([key, value]) => [key, JSON.stringify(value)]))

/** A value may be a ref, for what is kept elsewhere, such as a store's field that another page fills. */
export function useForm<Values extends object>(
  start: { [Key in keyof Values]: Values[Key] | Ref<Values[Key]> },
  checks: Check<NoInfer<Values>>[] = [],
  { rest = 0, speaks = 'first', ms }: FormOptions = {},
): Form<Values> {
  const values = reactive(start) as Values

  async function havePicturesArrived() {
    showLoading('图片上传中...')
    const arrivals = await Promise.all(uploadsIn(values)).finally(hideLoading)
    return arrivals.every(Boolean)
  }

  async function refuse(failures: Check<Values>[]) {
    const inTurn = speaks === 'first' ? failures : [...failures].reverse()
    const [, , text, more] = inTurn[0]!
    toast(text, { ms: more?.ms ?? ms })
    more?.mend?.()
    // Mending is a change, and a change takes its field's fault away.
    await nextTick()
    form.faults = Object.fromEntries(inTurn.map(([field, , why]) => [field, why]).reverse())
    form.failedTries++
  }

  const form: Form<Values> = shallowReactive({
    id: ++forms,
    values,
    untouched: reactive(asTexts(values)),
    faults: {},
    failedTries: 0,
    busy: false,
    fill(stored) {
      const changed = changedKeys(form)
      for (const [key, value] of Object.entries(stored)) {
        if (!(key in values) || value == null) continue
        form.untouched[key] = JSON.stringify(value)
        if (!changed.includes(key)) Object.assign(values, { [key]: value })
      }
    },
    async submit(send, texts) {
      if (form.busy) return
      if (uploadsIn(values).length) {
        form.busy = true
        if (!(await havePicturesArrived().finally(() => (form.busy = false)))) return
      }
      const failures = checks.filter(([, passes]) => !passes(values))
      if (failures.length) return refuse(failures)
      form.faults = {}
      form.busy = true
      try {
        await send()
      } catch (reason) {
        tellFailure(reason, texts)
      } finally {
        setTimeout(() => (form.busy = false), rest)
      }
    },
  })
  watch(
    () => asTexts(values),
    (now, before) => {
      const standing = Object.entries(form.faults).filter(([field]) => now[field] === before[field])
      form.faults = Object.fromEntries(standing)
    },
  )
  return form
}

function changedKeys({ values, untouched }: Pick<Form<object>, 'values' | 'untouched'>) {
  const now = asTexts(values)
  return Object.keys(now).filter(key => now[key] !== untouched[key])
}

type Draft = [key: string, untouched: string | null, value: unknown][]

/** Brings back what the user had changed when a reload cut it off. Pictures that were not uploaded can't be kept. */
function useDraft(form: Pick<Form<object>, 'values' | 'untouched'>) {
  const values = form.values as Record<string, unknown>
  const lasting = (value: unknown) => (Array.isArray(value) ? value.filter(item => !isLocalPicture(item)) : value)
  const draft = (): Draft => changedKeys(form).map(key => [key, form.untouched[key] ?? null, lasting(values[key])])
  // A file would come back as an empty record.
  const kept = keepDraft(() => JSON.stringify(draft(), (_, value) => (value instanceof Blob ? undefined : value)))

  for (const [key, untouched, value] of JSON.parse(kept ?? '[]') as Draft) {
    const source = toRaw(values)[key]
    // What is kept elsewhere may be newer, such as the answer of a picker page.
    const isNewer = isRef(source) && String(values[key] ?? '') && form.untouched[key] !== untouched
    form.untouched[key] = untouched ?? undefined
    if (!isNewer && !isReadonly(source)) values[key] = value
  }
}

/**
 * Asks before changes are lost by leaving, and brings them back after a reload: not for passwords, as the phone keeps the
 * draft meanwhile. Who has sent the form leaves with `page.leave`, which doesn't ask.
 */
export function useLeaveGuard(
  form: Pick<Form<object>, 'values' | 'untouched'>,
  question: string | Partial<Question> = {},
  isAtStake = () => changedKeys(form).length > 0,
) {
  useDraft(form)
  const usual = { text: '您填写的内容还没有提交，确定要离开吗？', confirmText: '离开', cancelText: '继续填写' }
  const own = typeof question === 'string' ? { text: question } : question
  onBack(() => !isAtStake() || ask({ ...usual, prefersCancel: true, ...own }))
}
