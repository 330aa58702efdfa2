/*
 * Drives forms without mounting a page: a test builds one, submits or leaves it, and reads the
 * toasts, questions and faults that follow. The mocked page hooks put the form's leave handler and
 * its draft into `phone`, so calling `phone.leave` plays the user going back, and building the
 * same form again plays a reload. Most of the rest turns on which page is on top and whether it is
 * still open or done, which the tests change through `openPages` and `present`. Those two and the
 * toast are shared by the module, so a test that expects silence clears the toast first.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { nextTick, ref, watch } from 'vue'
import { beforehand, CallError, directBody, taking, type Reply } from '@/common/http'
import { pause } from '@/common/pause'
import { storage, type PagePath } from '@/kit'
import { questions, shownMention, shownToast } from '@/kit/feedback'
import { askedHere, createPage, openPages, present, speakFor } from '@/kit/page'
import type { Picture } from './pictures'
import { useDraft, useForm, useLeaveGuard } from './useForm'

// No page stands around these forms: the phone's store of drafts is one text.
const phone = vi.hoisted(() => ({ draft: undefined as string | undefined, leave: () => {} }))
// Spreads the real module first, so that only these two hooks are replaced.
vi.mock('@/kit/moments', async original => ({
  ...(await original()),
  // Keeps the latest handler only: opening a second form takes the first one's place.
  onBack: (mayLeave: () => void) => (phone.leave = mayLeave),
  keepDraft(read: () => string) {
    // Not immediate, so a newly opened form leaves the stored text alone until it changes, and a
    // change is written only at the next flush.
    watch(read, text => (phone.draft = text))
    return phone.draft
  },
}))
beforeEach(() => (phone.draft = undefined))

/**
 * Each call gives a new page object at the same address. A delivery is known by address, so forms
 * on two such pages count as the same sending until the older page is done.
 */
function openSomePage() {
  present.value = createPage({ key: 'some', depth: 1, path: '/', query: {} }, { path: '/' })
  openPages.push(present.value)
  speakFor()
}

test.each([
  ['first', '没有标题'],
  ['last', '没有内容'],
] as const)('the %s failing check speaks, and every wrong field has its reason', async (speaks, said) => {
  // Both fields are empty, so both checks fail. `speaks` only turns the order in which the toast
  // is picked; the faults come out alike.
  const form = useForm(
    { title: '', text: '' },
    [
      ['title', ({ title }) => title, '没有标题'],
      ['text', ({ text }) => text, '没有内容'],
    ],
    { speaks },
  )
  await form.submit(() => expect.unreachable())
  expect(shownToast.value?.text).toBe(said)
  expect(form.faults).toEqual({ title: '没有标题', text: '没有内容' })
})

test('what was wrong with an emptied field stands under it until something is typed, over what a check says', async () => {
  const form = useForm({ number: '', name: '' }, [['number', ({ number }) => number, '没有号码']])
  form.blame('number', '号码有误')
  // The empty number fails its check too, but `refuse` lays the blamed words over the check's, so
  // 号码有误 wins over 没有号码.
  await form.submit(() => expect.unreachable())
  // Another field's change must not clear the fault: the watcher drops only faults whose own field
  // reads differently than before.
  form.values.name = '林小满'
  await nextTick()
  expect(form.faults).toEqual({ number: '号码有误' })
  form.values.number = '1'
  await nextTick()
  expect(form.faults).toEqual({})
})

test('a failed call is told in the words of the page', async () => {
  await useForm({}).submit(() => Promise.reject(new CallError('timeout')), { timeout: '请求超时' })
  expect(shownToast.value?.text).toBe('请求超时')
})

test.each([
  ['sent when they arrive', true, false, 1],
  ['not sent when one is lost', false, false, 0],
  ['not sent when the user has left meanwhile', true, true, 0],
])('a form waits for its pictures, and is %s', async (_, arrives, leaves, times) => {
  let end!: (hasArrived: boolean) => void
  const pictures: Picture[] = [{ url: '', upload: { progress: 0, arrival: new Promise(resolve => (end = resolve)) } }]
  const send = vi.fn()
  const form = useForm({ pictures })
  // The first call sets `busy` before it waits for anything, so the second returns at once. Hence
  // one sending, not two.
  const tries = Promise.all([form.submit(send), form.submit(send)])
  await nextTick()
  expect(send).not.toHaveBeenCalled()
  // Another page on top is how the form notices, once the uploads end, that its user has gone.
  if (leaves) openSomePage()
  end(arrives)
  await tries
  expect(send).toHaveBeenCalledTimes(times)
})

function failure(outcome: 'failed' | 'refused' | 'timeout', status?: number) {
  return Object.assign(new CallError(outcome), { status })
}

test.each([
  ['no answer in time', () => Promise.reject(failure('timeout')), true],
  ['a lost connection', () => Promise.reject(failure('failed')), true],
  ['a gateway that has waited in vain', () => Promise.reject(failure('failed', 504)), true],
  ['a service that failed', () => Promise.reject(failure('failed', 500)), false],
  ['a refusal', () => Promise.reject(failure('refused')), false],
  ['a picture that was lost ahead of the record', () => beforehand(Promise.reject(failure('failed'))), false],
  ['no network', () => directBody({ url: '/' }), false],
])(
  'after %s, what creates a record is sent again only when the user has seen the records',
  async (name, end, leads) => {
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(name !== 'no network')
    vi.stubGlobal('fetch', () => Promise.reject(new TypeError('lost')))
    openSomePage()
    const looks = [false, true]
    // Answers each question as it comes up: first not to look, then to look. A third finds the
    // list empty, which counts as a no. The watcher's stop function ends it with the test.
    onTestFinished(watch(questions, ([question]) => question?.answer(looks.shift()!)))
    const [send, records] = [vi.fn(end), vi.fn()]
    const form = useForm({}, [], { records })
    for (let tries = 1; tries <= 3; tries++) {
      await form.submit(send)
      // `busy` is released by a timer even with no rest, so without this pause the next try would
      // return unheard.
      await pause(0)
    }
    // The second try has led to the records, so the third is sent.
    expect([send.mock.calls.length, records.mock.calls.length]).toEqual(leads ? [2, 1] : [3, 0])
  },
)

test.each([
  { left: 'by its user', isTaken: true, says: '提交成功' },
  { left: 'by its user before anything was sent', says: undefined },
  { left: 'by its user, and the answer is lost', end: new CallError('timeout'), says: '没有收到回复' },
  { left: 'by its user, and a photo ahead of it fails', end: new CallError('refused', { msg: '太大' }), says: '太大' },
  { left: 'by itself', done: {}, says: undefined },
])('a form that is sent while its page is left $left says $says', async ({ done, end, isTaken, says }) => {
  // Leaving happens inside the sending: the page is taken from the open ones and another is put on
  // top before the step ends. `records` makes the form one whose outcome is still told then.
  openSomePage()
  const page = present.value!
  shownToast.value = undefined
  await useForm({}, [], { records: '/' as PagePath }).submit(async () => {
    const step = askedHere(pause(0))
    page.done = done
    openPages.splice(openPages.indexOf(page), 1)
    openSomePage()
    await step
    if (end) throw end
    if (isTaken) await taking(askedHere(Promise.resolve({ isOk: true } as Reply), { isDeed: true }))
  })
  // Without `says` this expects `undefined`, so no toast at all.
  expect(shownToast.value).toEqual(says && expect.objectContaining({ text: expect.stringContaining(says) }))
})

test.each([
  ['their login has ended', new CallError('outdated', { code: 401 }), '没有提交'],
  ['they have logged out, and nobody knows', new CallError('outdated'), undefined],
])('who has left a form hears that nothing was sent if %s', async (_, end, says) => {
  // The notice comes 2000 ms after the failure, so the clock is moved by hand.
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  storage.set('userId', '5')
  openSomePage()
  shownToast.value = undefined
  await useForm({}, [], { records: '/' as PagePath }).submit(async () => {
    openPages.splice(openPages.indexOf(present.value!), 1)
    // Both rows fail as `outdated`; only the code tells a refused login from an answer that came
    // after logging out, which may be a success.
    throw end
  })
  vi.advanceTimersByTime(2000)
  expect(shownToast.value).toEqual(says && expect.objectContaining({ text: expect.stringContaining(says) }))
})

test('a form that is left while it is sent says so, and goes out once though it was opened anew', async () => {
  openSomePage()
  const send = vi.fn(() => pause(10))
  const open = () => {
    const form = useForm({ text: '' })
    useDraft(form)
    return form
  }
  // Not awaited: `submit` runs straight through to `send`, so the form is already sending when the
  // page is left in the next line.
  const first = open().submit(send)
  phone.leave()
  expect(shownMention.value).toContain('正在提交')
  await open().submit(send)
  expect(shownToast.value?.text).toContain('还在发送')
  expect(send).toHaveBeenCalledOnce()
  // Where the first page has said that it is done, this is another letter.
  present.value!.done = {}
  // A form whose top page is done refuses to submit, so the next letter needs a fresh page.
  openSomePage()
  await open().submit(send)
  expect(send).toHaveBeenCalledTimes(2)
  await first
  // The first sending must not remove the entry that the newer page has put in its place; once
  // both have ended, the address is free again.
  await open().submit(send)
  expect(send).toHaveBeenCalledTimes(3)
})

test('who leaves after a lost answer is not told that nothing was sent, whether or not they have seen the records', async () => {
  openSomePage()
  const form = useForm({ text: '' }, [], { records: () => {} })
  useLeaveGuard(form)
  form.values.text = '你好'
  // In the second round nothing is sent: the open doubt leads straight to the question. Having
  // looked turns the doubt to seen but doesn't remove it, so the warning stays.
  for (const looks of [false, true]) {
    const sent = form.submit(() => Promise.reject(failure('timeout')))
    await vi.waitFor(() => questions.value[0]!.answer(looks))
    await sent
    await pause(0)
    phone.leave()
    expect(questions.value[0]).toMatchObject({ text: expect.stringContaining('可能已经提交成功'), confirmText: '离开' })
    questions.value[0]!.answer(false)
  }
})

test('a reload brings back every change but secrets, and none over the newer answer of a picker', async () => {
  function open(unit: string) {
    const photos: Picture[] = []
    const form = useForm({ name: '林', isPublic: true, motto: '', city: '', code: '', unit: ref(unit), photos })
    form.secrets.add('code')
    useLeaveGuard(form)
    // Runs after the draft is back, as stored values arrive late. The emptied motto counts as
    // changed and stays empty, while the untouched city is filled.
    form.fill({ motto: '你好', city: '东市' })
    return form.values
  }
  const changes = { name: '苏', isPublic: false, motto: '' }
  Object.assign(open(''), changes, { code: '123456', unit: '甲厂', photos: [{ url: '/a.jpg' }, { url: 'blob:b' }] })
  // Lets the watcher write the draft before the form is opened again.
  await nextTick()
  // The unit is a ref that now starts as 乙厂 where the draft remembers an empty start, so it counts
  // as newer and 甲厂 is dropped. The `blob:` picture is left out when the draft is written.
  expect(open('乙厂')).toEqual({ ...changes, city: '东市', code: '', unit: '乙厂', photos: [{ url: '/a.jpg' }] })
})
