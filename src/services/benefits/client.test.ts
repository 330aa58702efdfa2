/*
 * Runs `writeOffCoupon` against a stubbed `fetch` and checks that each listed answer ends in a
 * `CallError`, and that only a refusal with a code and a status under 500 leaves no doubt about
 * the coupon.
 */
import { expect, test, vi } from 'vitest'
import { dataOf, isInDoubt } from '@/common/http'
import { writeOffCoupon } from './merchant'

test.each<[string, object, number, boolean]>([
  ['fails without a word', { error: 'Internal Server Error' }, 500, true],
  ['answers nothing', {}, 200, true],
  ['says no', { code: 1, msg: '' }, 200, false],
  ['fails and names an error', { code: 500, msg: '系统异常' }, 500, true],
  ['says no by its status', { code: 400, msg: '卡内余额不足' }, 400, false],
])('a write-off at which the service %s: %j with %i leaves a doubt: %s', async (_, body, status, isDoubtful) => {
  vi.stubGlobal('fetch', async () => Response.json(body, { status }))
  // The rejection becomes the value under test; a write-off that resolved would fail the name
  // check below.
  const reason = await dataOf(writeOffCoupon('1', null)).catch((reason: unknown) => reason)
  expect([reason, isInDoubt(reason)]).toEqual([expect.objectContaining({ name: 'CallError' }), isDoubtful])
})
