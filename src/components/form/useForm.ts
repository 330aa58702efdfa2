import { isReadonly, isRef, nextTick, onScopeDispose, reactive, shallowReactive, toRaw, watch, type Ref } from 'vue'
import { CallError, tellFailure, type CallTexts } from '@/common/http'
import { unsentQuestion } from '@/common/texts'
import { ask, during, keepDraft, mention, onBack, toast, topPage, type PagePath, type Question } from '@/kit'
import { shownMention } from '@/kit/feedback'
import { beginDeed, isDeedTaken, type OpenPage } from '@/kit/page'
import { isMe, ownId } from '@/services/whoIsHere'
import { useLostAnswers } from './lostAnswers'
import { isLocalPicture, uploadsIn, type Picture } from './pictures'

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
  /** The field whose fault the last failed try has told. */
  toldFault: string
  failedTries: number
  busy: boolean
  /** It is on its way: whoever leaves now hears how it ends. */
  isSending: boolean
  /** It waits for pictures: whoever leaves now sends nothing. */
  isWaiting?: boolean
  /** It may have arrived, though nobody has heard so. */
  isInDoubt?: boolean
  /** Fields that no draft may hold, such as passwords. Their rows name them. */
  secrets: Set<string>
  /** Who leaves the page is asked by now, or on purpose not. */
  isGuarded: boolean
  /** Takes stored values that arrive later. They don't count as changes, and don't replace any. */
  fill: (stored: Partial<Values>) => void
  /** Says under a field what was wrong with it beyond the checks, until it changes. */
  blame: (field: keyof Values & string, why: string) => void
  /**
   * Waits for running uploads, checks the fields in order, and sends once: what was typed stays, whatever comes of it.
   * A page that sends several things says what this one is `about`: after a lost answer only that is in doubt.
   */
  submit: (send: () => unknown, texts?: CallTexts, about?: string) => Promise<void>
}

interface FormOptions {
  /** How long the form stays locked after it was sent. */
  rest?: number
  /** Which of the failing checks the toast tells. */
  speaks?: 'first' | 'last'
  /** How long it does. */
  ms?: number
  /** Of a form that creates a record: where the user finds it, and sees whether a try without an answer has arrived. */
  records?: PagePath | (() => unknown)
}

const onItsWay = '正在提交，完成后会告诉您'
/** From which page something is being sent, by its address and what it is about: that may be opened anew meanwhile. */
const deliveries = new Map<string, OpenPage | undefined>()
const unheard = '没有收到回复，您的内容可能已经提交成功。如果已在记录中看到，可以放心离开。'

let forms = 0
const asTexts = (values: object) =>
  Object.fromEntries(Object.entries(values).map(([key, value]) => [key, JSON.stringify(value)]))

/** A value may be a ref, for what is kept elsewhere, such as a store's field that another page fills. */
export function useForm<Values extends object>(
  start: { [Key in keyof Values]: Values[Key] | Ref<Values[Key]> },
  checks: Check<NoInfer<Values>>[] = [],
  { rest = 0, speaks = 'first', ms, records }: FormOptions = {},
): Form<Values> {
  const values = reactive(start) as Values
  let blamed: Form<Values>['faults'] = {}
  const lostAnswers = records && useLostAnswers(records)

  async function havePicturesArrived() {
    const page = topPage.value
    const arrivals = await during('图片上传中...', Promise.all(uploadsIn(values)))
    // Whoever has left meanwhile, or is just being asked about it, no longer wants to send.
    return arrivals.every(Boolean) && page === topPage.value && !page?.questions.length
  }

  async function deliver(send: () => unknown, about?: string) {
    const page = topPage.value
    const sender = ownId()
    const delivery = JSON.stringify([sender, page?.path, page?.query, about])
    // A search or a login may be sent as often as somebody likes.
    const isKept = form.isGuarded || !!records
    // Once its page is done, it has arrived, and this is another one.
    const isOnItsWay = deliveries.has(delivery) && !deliveries.get(delivery)?.done
    if (isKept && isOnItsWay) return toast('上次提交的内容还在发送，请等待结果')
    if (isKept) deliveries.set(delivery, page)
    // A page that has ended by itself has said so.
    const isHeard = () => !isKept || !page || page.isOpen() || page.done
    form.isSending = true
    beginDeed()
    try {
      const isDone = lostAnswers ? await lostAnswers.sendOnce(send, about) : (await send(), true)
      if (isDone && isDeedTaken() && !isHeard()) toast('提交成功')
    } catch (reason) {
      // After the login page's own words. An answer to somebody who has logged out meanwhile has no code: it may be a success.
      const isShutOut = reason instanceof CallError && reason.outcome === 'outdated' && reason.code
      if (isShutOut && !isHeard() && isMe(sender))
        setTimeout(() => toast('登录已失效，您刚才的内容没有提交', { ms: 4000, anywhere: true }), 2000)
      throw reason
    } finally {
      if (isKept && deliveries.get(delivery) === page) deliveries.delete(delivery)
      form.isSending = false
      if (shownMention.value === onItsWay) shownMention.value = undefined
    }
  }

  async function refuse(failures: Check<Values>[]) {
    const inTurn = speaks === 'first' ? failures : [...failures].reverse()
    const [told, , text, more] = inTurn[0]!
    toast(text, { ms: more?.ms ?? ms })
    more?.mend?.()
    // Mending is a change, and a change takes its field's fault away.
    await nextTick()
    form.faults = { ...Object.fromEntries(inTurn.map(([field, , why]) => [field, why]).reverse()), ...blamed }
    form.toldFault = told
    form.failedTries++
  }

  const form: Form<Values> = shallowReactive({
    id: ++forms,
    values,
    untouched: reactive(asTexts(values)),
    faults: {},
    toldFault: '',
    failedTries: 0,
    busy: false,
    isSending: false,
    get isInDoubt() {
      return lostAnswers?.isInDoubt()
    },
    secrets: new Set(),
    isGuarded: false,
    fill(stored) {
      const changed = changedKeys(form)
      for (const [key, value] of Object.entries(stored)) {
        if (!(key in values) || value == null) continue
        form.untouched[key] = JSON.stringify(value)
        if (!changed.includes(key)) Object.assign(values, { [key]: value })
      }
    },
    blame(field, why) {
      blamed = { ...blamed, [field]: why }
      form.faults = { ...form.faults, ...blamed }
    },
    async submit(send, texts, about) {
      if (form.busy || topPage.value?.done) return
      if (uploadsIn(values).length) {
        form.busy = form.isWaiting = true
        if (!(await havePicturesArrived().finally(() => (form.busy = form.isWaiting = false)))) return
      }
      const failures = checks.filter(([, passes]) => !passes(values))
      if (failures.length) return refuse(failures)
      form.faults = blamed = {}
      form.busy = true
      try {
        await deliver(send, about)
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
      const standing = (faults: typeof blamed) =>
        Object.fromEntries(Object.entries(faults).filter(([field]) => now[field] === before[field]))
      blamed = standing(blamed)
      form.faults = standing(form.faults)
    },
  )
  return form
}

type Leaving = Pick<Form<object>, 'isSending' | 'isWaiting' | 'isInDoubt'>
type Guarded = Leaving & Pick<Form<object>, 'values' | 'untouched' | 'secrets' | 'isGuarded'>

export function changedKeys({ values, untouched }: Pick<Form<object>, 'values' | 'untouched'>) {
  const now = asTexts(values)
  return Object.keys(now).filter(key => now[key] !== untouched[key])
}

/** A file would come back as an empty record, and its address means nothing after a reload. */
function withoutFiles(_key: string, value: unknown) {
  if (Array.isArray(value)) return value.filter(item => !isLocalPicture(item))
  return value instanceof Blob || isLocalPicture(value as Partial<Picture>) ? undefined : value
}

type Draft = [key: string, untouched: string | null, value: unknown][]

/**
 * Brings back what the user had changed when a reload cut it off, and asks nothing when the page is left. Pictures that
 * were not uploaded can't be kept.
 */
export function useDraft(form: Guarded) {
  keepChanges(form)
  askBeforeLeaving(() => false, {}, form)
}

function keepChanges(form: Guarded) {
  form.isGuarded = true
  onScopeDispose(() => (form.isGuarded = false))

  const values = form.values as Record<string, unknown>
  const draft = (): Draft =>
    changedKeys(form)
      .filter(key => !form.secrets.has(key))
      .map(key => [key, form.untouched[key] ?? null, values[key]])
  const kept = keepDraft(() => JSON.stringify(draft(), withoutFiles))

  for (const [key, untouched, value] of JSON.parse(kept ?? '[]') as Draft) {
    const source = toRaw(values)[key]
    // What is kept elsewhere may be newer, such as the answer of a picker page.
    const isNewer = isRef(source) && String(values[key] ?? '') && form.untouched[key] !== untouched
    form.untouched[key] = untouched ?? undefined
    if (!isNewer && !isReadonly(source)) values[key] = value
  }
}

/**
 * Asks before changes are lost by leaving, and brings them back after a reload. `FormPage` does so by itself: this is for
 * forms without one, and for those that ask in their own words. Who has sent the form leaves with `page.leave`, which
 * doesn't ask.
 */
export function useLeaveGuard(
  form: Guarded,
  question: string | Partial<Question> = {},
  isAtStake = () => changedKeys(form).length > 0,
) {
  keepChanges(form)
  askBeforeLeaving(isAtStake, question, form)
}

/** The question alone, for what must not stay on the phone. What is on its way is no longer lost by leaving. */
export function askBeforeLeaving(isAtStake: () => boolean, question: string | Partial<Question> = {}, form?: Leaving) {
  const own = typeof question === 'string' ? { text: question } : question
  onBack(() => {
    if (form?.isSending) {
      mention(onItsWay)
      return true
    }
    const truth = form?.isInDoubt && { text: unheard }
    if (isAtStake()) return ask({ ...unsentQuestion, ...own, ...truth })
    if (form?.isWaiting) toast('图片还没有传完，您的内容没有提交')
    return true
  })
}
