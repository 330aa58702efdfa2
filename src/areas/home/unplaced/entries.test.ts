/*
 * Runs the home entries against an in-process backend that stands behind a stubbed `fetch`. The
 * table logs in one person per row, opens one entry and looks for the page, toast or question that
 * must follow. The last test counts requests to show when a channel's news is loaded.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { nextTick, ref } from 'vue'
import { openBackend } from '../../../../backend/testing'
import { storage, topPage } from '@/kit'
import { questions, shownToast } from '@/kit/feedback'
import { startPages } from '@/kit/pages'
import { declarePages } from '@/kit/sources'
import { queryHomeChannels, type HomeChannel } from '@/services/content'
import { areas } from '../..'
import { useUser } from '@/store/user'
import { flfw, heartCare, lawyerItem, menun1, my_youhui, useHomeEntries } from './entries'

/**
 * Wrapped so that the table can call it without arguments, like the other entries.
 */
const letter = () => menun1({ url: '/pages/form/woyaoxiexin/woyaoxiexin1' })
const page = { default: { render: () => null } }
const sources = Object.values(areas).flatMap(routes => routes.map(route => ({ route, load: async () => page })))

// Navigation needs started pages: the entry tab is given at once, the others through a loader, and
// all of them render nothing.
beforeAll(async () => {
  declarePages([sources.find(({ route }) => route.path === '/pages/tabbar/tabbar0')!], async () => sources)
  await startPages()
})
// Login, member flag and store would otherwise leak from one row into the next.
beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
})

const [member, refused, lawyer, counsellor] = ['13800002046', '13800002001', '13800002012', '13800002013']

test.each([
  ['a lawyer comes into the lawyer home', lawyer, lawyerItem, '/pages/lawyerItem/index/index'],
  ['a member is no lawyer', member, lawyerItem, '您还不是律师'],
  ['a counsellor comes into the counsellor home', counsellor, heartCare, '/pages/heartCareExpert/index'],
  ['a member is no counsellor', member, heartCare, '您还不是心理咨询专家!'],
  ['a member writes a letter', member, letter, '/pages/form/woyaoxiexin/woyaoxiexin1'],
  [
    'a refused applicant is offered the reason',
    refused,
    letter,
    '您的入会申请被拒绝，无法执行本操作，是否查看入会拒绝原因？',
  ],
  ['a member sees the featured coupons', member, my_youhui, '/pages/puhui/my_youhuijuan/my_youhuijuan'],
  ['the legal service waits for the member flag', member, flfw, '请先入会!'],
])('%s', async (_, phone, open, outcome) => {
  const { app, town } = openBackend()
  vi.stubGlobal('fetch', (url: string, init: RequestInit) => app.request(url, init))
  const person = town.byPhone(phone!)!
  const token = town.logIn(person)
  storage.set('token', token)
  storage.set('user', person)
  storage.set('userId', person.id)
  useUser().token = token
  await open()
  // An outcome may turn up as the top page's path, the toast's text or the latest question, so one
  // expected string serves all three.
  await vi.waitFor(() =>
    expect([topPage.value?.path, shownToast.value?.text, questions.value.at(-1)?.text]).toContain(outcome),
  )
  // Only a counsellor who comes in by `heartCare` leaves an id behind.
  expect(storage.get('doctorId')).toBe(open === heartCare && phone === counsellor ? 'd401' : undefined)
})

test('a channel’s news is asked for when it becomes current, once, and again after a failure', async () => {
  const { app } = openBackend()
  const answer = vi.fn(async (url: string, init: RequestInit) => app.request(url, init))
  vi.stubGlobal('fetch', answer)
  const channels = ref<HomeChannel[]>([])
  const entries = useHomeEntries({ setButton: () => {} }, channels)
  const [first] = (await queryHomeChannels()).data
  // The same channel twice gives two tabs that load separately.
  channels.value = [first!, first!]
  // Lets the watcher rebuild the entries' own channels.
  await nextTick()
  // Forgets the request for the home channels, so that only news is counted.
  answer.mockClear()

  await entries.changeTab(0)
  expect(answer).not.toHaveBeenCalled()
  answer.mockRejectedValueOnce(new TypeError('offline'))
  // Tab 1 fails, tab 0 loads, tab 1 loads on its second visit, and the last two visits ask
  // nothing: three requests.
  for (const current of [1, 0, 1, 0, 1]) await entries.onChangeTab({ detail: { current } })
  expect(answer).toHaveBeenCalledTimes(3)
  expect(entries.channels.value[1]!.list[0]).toMatchObject({ id: expect.any(String), title: expect.any(String) })
})
