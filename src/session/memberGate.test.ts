/*
 * Runs `memberGate` against a stubbed `fetch` and real page navigation. One test checks who is let
 * in and which name stays on the phone, the other what happens when the user leaves before the
 * answer. The pages are started once for the file, while storage and store are fresh for each
 * case.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { openPage, storage, topPage } from '@/kit'
import { questions } from '@/kit/feedback'
import { startPages } from '@/kit/pages'
import { declarePages, type PageSource } from '@/kit/sources'
import { memberGate, type GateName } from './memberGate'

const source = (path: string, tab?: true): PageSource => ({
  route: { path, tab },
  load: async () => ({ default: { render: () => null } }),
})

beforeAll(async () => {
  const others = ['/pages/cs/cs', '/pages/user/setting/setting'].map(path => source(path))
  declarePages([source('/pages/tabbar/tabbar0', true)], async () => others)
  await startPages()
})
// A stored `ishuiyuan` of 1 would let the next case through without any request.
beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
})

// With '0' the menu gate keeps the name even without `cardNo`; with '7' it needs one. The number 0
// is no known status, but `puhui` turns 7 into '7' first and keeps only the flag.
test.each<[GateName, object, boolean, string | undefined]>([
  ['menu', { status: '0' }, true, '林小满'],
  ['menu', { status: '7' }, true, undefined],
  ['menu', { status: '7', cardNo: '1' }, true, '林小满'],
  ['letter', { status: '0' }, true, undefined],
  ['menu', { status: 0, cardNo: '1' }, false, undefined],
  ['puhui', { status: 7, cardNo: '1' }, true, undefined],
])('the %s gate, told %j, lets in: %s, and keeps the name %s', async (gate, answer, passes, name) => {
  vi.stubGlobal('fetch', async () => Response.json({ code: 0, data: { memName: '林小满', ...answer } }))
  expect([await memberGate(gate), storage.get('memName')]).toEqual([passes, name])
})

test.each([
  ['a member', '7'],
  ['a refused applicant', '1'],
])('%s who has left before the answer is let in nowhere, and asked nothing', async (_, status) => {
  // Holds the request open: `fetch` puts its `resolve` here, and the reply comes only once the
  // other page is open.
  let answer = (_: Response) => {}
  vi.stubGlobal('fetch', () => new Promise<Response>(resolve => (answer = resolve)))
  const enter = async () => void ((await memberGate('menu')) && (await openPage('/pages/user/setting/setting')))
  const entering = enter()
  await openPage('/pages/cs/cs', { status })
  answer(Response.json({ code: 0, data: { status } }))
  await entering
  expect([topPage.value!.path, questions.value]).toEqual(['/pages/cs/cs', []])
})
