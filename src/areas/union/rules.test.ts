/*
 * Checks the union rules that are easy to break: which characters a letter refuses, fixed-line
 * numbers, the union's ending, and how three kinds of application read states and answers. The
 * last test replaces fetch, so it runs the loading code without a network.
 */
import { expect, test, vi } from 'vitest'
import { legalPersons, transfers, unitSetups } from './applications'
import { hasPictograph, isFixedLine } from './rules'
import { unionNameOf } from './setup'

test.for([
  ['您好，Velmora 2026！（“建议”）', false],
  ['*\u20E3', false],
  ['好\u{1F600}', true],
  ['\u2460', true],
  ['\u00AE', true],
  ['\u3297\uFE0F', true],
  ['1\u20E3', true],
  ['*\uFE0F\u20E3', true],
] as const)('a letter with %j is refused: %s', ([text, isRefused]) => expect(hasPictograph(text)).toBe(isRefused))

test('a fixed line needs its area code, with or without a dash', () => {
  expect(['0940-8861200', '09408861200', '940-8861200', '8861200'].map(isFixedLine)).toEqual([true, true, false, false])
})

test('a union of more than 15 staff is a committee', () => {
  // 15 is the last number without a committee; '16' is a text, since the form keeps texts.
  const names = [15, '16'].map(staffNumber => unionNameOf({ planLaborunName: '青禾', staffNumber }))
  expect(names).toEqual(['青禾工会', '青禾工会委员会'])
})

test.for([
  [1, [50, 100, 100]],
  ['2', [100, 50, 50]],
  [5, [0, undefined, undefined]],
] as const)('state %s means something else for a transfer than for the others', ([status, percents]) => {
  // One row carries the state under both names, so it can go to all three kinds.
  const row = { status, applyStatus: status } as never
  expect([transfers, legalPersons, unitSetups].map(kind => kind.progress(row)?.percent)).toEqual(percents)
})

test('a busy service is not "no records"', async () => {
  const answersOf = (body: object) => {
    // Builds a new Response per call, because a body can be read only once and three loads share
    // this stub.
    vi.stubGlobal('fetch', () => Promise.resolve(Response.json(body)))
    return Promise.all([transfers, legalPersons, unitSetups].map(kind => kind.load().catch(({ msg }) => msg)))
  }
  const none = [[], [], []]
  expect(await answersOf({ code: 30000, msg: '请先入会', data: null })).toEqual(none)
  expect(await answersOf({ code: 0, data: '0' })).toEqual(none)
  expect(await answersOf({ code: 500, msg: '系统繁忙', data: null })).toEqual(['系统繁忙', '系统繁忙', '系统繁忙'])
  vi.unstubAllGlobals()
})
