/*
 * Lets a seeded random user and a random service act on a real page stack. Each walk draws twelve
 * steps from those possible at that moment, stores whatever still waits for an answer, expects
 * `faults` to find nothing and then goes home. A form's send leaves a record in `sent` and its
 * answering function in `answers`, which the steps take from the front. `sent` is kept through all
 * walks, and the stack is shared too, so each walk must end at the bottom page for the next to
 * start there.
 */
import { createApp, defineComponent, h } from 'vue'
import { beforeAll, expect, test, vi } from 'vitest'
import { CallError } from '@/common/http'
import { openPage, usePage, type PagePath } from '@/kit'
import { questions, shownLoading } from '@/kit/feedback'
import { isTravelling } from '@/kit/history'
import { openPages, present } from '@/kit/page'
import { startPages } from '@/kit/pages'
import PageStack from '@/kit/PageStack.vue'
import { declarePages, type PageSource } from '@/kit/sources'
import { useForm, useLeaveGuard } from './useForm'

const [tab, formPage, recordsPage] = ['/pages/tab', '/pages/form', '/pages/records'] as string[] as PagePath[]

/** What each form has sent, by its page: the walker answers when it likes. */
const sent: { page: string; state: 'open' | 'stored' | 'lost' | 'refused'; isWarned: boolean }[] = []
const answers: ((state: 'stored' | 'lost' | 'refused') => void)[] = []
/**
 * Pages that have led their user to the records. The next send takes the mark away, so one look at
 * the records excuses one repetition only.
 */
const warned = new Set<string>()
const submits = new Map<string, () => void>()

const Form = defineComponent(() => {
  const page = usePage()
  const form = useForm({ text: '' }, [], { records: () => (warned.add(page.key), openPage(recordsPage)) })
  // The question carries the page's key, by which `faults` can tell whether it belongs to the page
  // in front.
  useLeaveGuard(form, `leave ${page.key}`)
  form.values.text = 'typed'
  async function send() {
    // `delete` tells whether the mark was there and removes it in the same step.
    const record: (typeof sent)[number] = { page: page.key, state: 'open', isWarned: warned.delete(page.key) }
    sent.push(record)
    // Stays pending until a step or the end of the walk calls the function. Anything but 'stored'
    // throws here, so the page is not left.
    await new Promise<void>((store, fail) =>
      answers.push(state => {
        record.state = state
        if (state === 'stored') store()
        else fail(new CallError(state === 'lost' ? 'timeout' : 'refused'))
      }),
    )
    await page.leave('提交成功', { wait: 4 })
  }
  // Keyed by page, because several forms may lie in the stack and the walker must reach the one in
  // front.
  submits.set(page.key, () => void form.submit(send))
  return () => h('input')
})
const Empty = defineComponent(() => () => h('p'))
const source = (path: string, view = Empty, tab?: true): PageSource => ({
  route: { path, tab },
  load: async () => ({ default: view }),
})

beforeAll(async () => {
  vi.spyOn(console, 'info').mockReturnValue()
  document.body.innerHTML = '<div id="app"></div>'
  // The pages are declared before the start, and the stack is mounted only after it. The tab is
  // given at once, the form and the records through a function.
  declarePages([source(tab, Empty, true)], async () => [source(formPage, Form), source(recordsPage)])
  await startPages()
  createApp(PageStack, { tabs: [] }).mount('#app')
})

const soon = (check: () => void) => vi.waitFor(check, { interval: 1 })
const rest = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))
/** The same numbers at each run. */
function numbersFrom(seed: number) {
  // `imul` and `>>> 0` keep the seed a whole number below 2 ** 32, so the result runs from 0 to
  // `below - 1`. Seed 1 becomes 1015568748, about 0.236 of the range: a draw below 11 gives 2.
  return (below: number) => {
    seed = (Math.imul(seed, 1664525) + 1013904223) >>> 0
    return Math.floor((seed / 2 ** 32) * below)
  }
}

const send = () => submits.get(present.value!.key)?.()
const isForm = () => present.value!.path === formPage
const isAsked = () => questions.value.length > 0
/**
 * Sending and opening need a page that is neither covered nor asking. The two ways back don't wait
 * for that, so they can cut into a send or a question.
 */
const isFree = () => !isAsked() && !shownLoading.value
const isAwaited = () => answers.length > 0

/** What the user or the service may do, and when. */
const steps: [name: string, mayBe: () => boolean, act: () => unknown][] = [
  ['opens a form', () => isFree() && !isForm(), () => openPage(formPage)],
  ['opens another page', isFree, () => openPage(recordsPage)],
  ['sends', () => isFree() && isForm(), send],
  ['sends twice', () => isFree() && isForm(), () => (send(), send())],
  ['goes back', () => present.value!.depth > 0, () => present.value!.back()],
  ['goes back in the browser', () => present.value!.depth > 0, () => history.back()],
  ['says yes', isAsked, () => questions.value[0]!.answer(true)],
  ['says no', isAsked, () => questions.value[0]!.answer(false)],
  ['is stored', isAwaited, () => answers.shift()!('stored')],
  ['is refused', isAwaited, () => answers.shift()!('refused')],
  ['is lost', isAwaited, () => answers.shift()!('lost')],
]

/** What must never be, whatever came at the same time. */
function faults() {
  const isStored = (page: string) => sent.some(record => record.page === page && record.state === 'stored')
  // A send is a fault if an earlier one of its page was stored, or was lost and this one came
  // without a warning. After a refusal, sending again is fine.
  const repeated = sent.filter(({ page, isWarned }, index) =>
    sent
      .slice(0, index)
      .some(other => other.page === page && (other.state === 'stored' || (other.state === 'lost' && !isWarned))),
  )
  const strange = questions.value.filter(({ text }) => text.startsWith('leave') && !text.endsWith(present.value!.key))
  return [
    ...openPages.filter(({ key }) => isStored(key)).map(() => 'a form that was sent is still open'),
    ...repeated.map(() => 'something was sent twice unseen'),
    ...strange.map(() => 'a question of one page lies over another'),
    ...(shownLoading.value ? ['the page stays covered'] : []),
    ...(history.state.path === present.value!.path ? [] : ['the browser stands elsewhere']),
  ]
}

/** Each way back ends one page. */
async function goHome() {
  // Open questions are declined first, so that the loop starts from a page that nobody is about to
  // leave.
  for (const question of questions.value) question.answer(false)
  await rest(0)
  while (present.value!.depth) {
    const { depth } = present.value!
    await soon(() => expect(isTravelling()).toBe(false))
    present.value!.back()
    // Going back may raise a leave question, perhaps a little later, so each try says yes to one
    // that has come up and then looks at the depth.
    await soon(() => {
      questions.value[0]?.answer(true)
      expect(present.value!.depth).toBeLessThan(depth)
    })
  }
}

const seeds = Array.from({ length: 25 }, (_, index) => index + 1)
test.each(seeds)('whatever comes at once, a record is stored once and every page can be left: walk %i', async seed => {
  const draw = numbersFrom(seed)
  const walk: string[] = []
  while (walk.length < 12) {
    const possible = steps.filter(([, mayBe]) => mayBe())
    const [step, , act] = possible[draw(possible.length)]!
    walk.push(step)
    // Not awaited: an act may last until a later step answers it.
    void act()
    // No pause in 9 of 16 cases, otherwise 1 to 7 ms, so steps fall both together and apart.
    await rest(draw(2) * draw(8))
  }
  await rest(8)
  while (answers.length) await Promise.all([answers.shift()!('stored'), rest(8)])
  // The walk is compared with itself only to have its steps printed when a fault is found.
  await soon(() => expect({ walk, faults: faults() }).toEqual({ walk, faults: [] }))
  await goHome()
})
