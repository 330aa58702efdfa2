import { reactive, shallowReactive } from 'vue'
import { ask, onBack, toast } from '@/kit'

/** What must hold of a field before the form is sent, and what is said when it doesn't. */
export type Check<Values> = [field: keyof Values & string, passes: (values: Values) => unknown, text: string]

export interface Form<Values> {
  values: Values
  /** The field that the last try found wrong. */
  wrong: string
  busy: boolean
  /** Checks the fields in order, and sends once: what was typed stays, whatever comes of it. */
  submit: (send: () => unknown) => Promise<void>
}

export function useForm<Values extends object>(start: Values, checks: Check<Values>[] = [], { rest = 0 } = {}): Form<Values> {
  const form: Form<Values> = shallowReactive({
    values: reactive(start) as Values,
    wrong: '',
    busy: false,
    async submit(send) {
      if (form.busy) return
      const failure = checks.find(([, passes]) => !passes(form.values))
      form.wrong = failure?.[0] ?? ''
      if (failure) return toast(failure[2])
      form.busy = true
      try {
        await send()
      } catch (reason) {
        // The clients have told the user already why a call failed.
        console.info(reason)
      } finally {
        setTimeout(() => (form.busy = false), rest)
      }
    },
  })
  return form
}

/** Asks before typed text is lost by leaving. */
export function useLeaveGuard(form: Form<object>, text = '您填写的内容还没有提交，确定要离开吗？') {
  const before = JSON.stringify(form.values)
  onBack(() => form.busy || JSON.stringify(form.values) === before || ask({ text, confirmText: '离开', cancelText: '继续填写' }))
}
