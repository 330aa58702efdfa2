import { nextTick, reactive, shallowReactive, watch, type Ref } from 'vue'
import { tellFailure } from '@/common/http'
import { ask, keepDraft, onBack, toast } from '@/kit'

/** What must hold of a field before the form is sent, what is said when it doesn't, and what then puts it right. */
export type Check<Values> = [
  field: keyof Values & string,
  passes: (values: Values) => unknown,
  text: string,
  mend?: () => void,
]

export interface Form<Values> {
  values: Values
  /** The field that the last try is about. */
  wrong: string
  /** What the last try found wrong with each field, until it changes. */
  faults: Partial<Record<string, string>>
  busy: boolean
  /** Checks the fields in order, and sends once: what was typed stays, whatever comes of it. */
  submit: (send: () => unknown) => Promise<void>
}

/** A value may be a ref, for what is kept elsewhere, such as a store's field that another page fills. */
export function useForm<Values extends object>(
  start: { [Key in keyof Values]: Values[Key] | Ref<Values[Key]> },
  checks: Check<NoInfer<Values>>[] = [],
  { rest = 0 } = {},
): Form<Values> {
  const form: Form<Values> = shallowReactive({
    values: reactive(start) as Values,
    wrong: '',
    faults: {},
    busy: false,
    async submit(send) {
      if (form.busy) return
      const failures = checks.filter(([, passes]) => !passes(form.values))
      form.wrong = ''
      // The first fault of each field counts.
      form.faults = Object.fromEntries(failures.map(([field, , text]) => [field, text]).reverse())
      if (failures.length) {
        const [field, , text, mend] = failures[0]!
        mend?.()
        // A field that was wrong before is shown anew.
        await nextTick()
        form.wrong = field
        return toast(text)
      }
      form.busy = true
      try {
        await send()
      } catch (reason) {
        tellFailure(reason)
      } finally {
        setTimeout(() => (form.busy = false), rest)
      }
    },
  })
  watch(
    () => ({ ...form.values }),
    (now, before) =>
      (form.faults = Object.fromEntries(
        Object.entries(form.faults).filter(([field]) => now[field as keyof Values] === before[field as keyof Values]),
      )),
  )
  return form
}

/**
 * Asks before typed text is lost by leaving, and brings it back after a reload: not for passwords, as the phone keeps it meanwhile.
 * Who has sent the form leaves with `page.leave`, which doesn't ask.
 */
export function useLeaveGuard(form: Form<object>, text = '您填写的内容还没有提交，确定要离开吗？') {
  const values = form.values as Record<string, unknown>
  const typed = () => JSON.stringify(values)
  const before = typed()
  // What is there already may be newer, such as the answer of a picker page.
  for (const [key, value] of Object.entries(JSON.parse(keepDraft(typed) ?? '{}')))
    if (!String(values[key] ?? '')) values[key] = value
  onBack(() => typed() === before || ask({ text, confirmText: '离开', cancelText: '继续填写' }))
}
