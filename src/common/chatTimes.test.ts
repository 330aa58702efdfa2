/*
 * Pins the clock one minute past midnight, so that counting calendar days and counting elapsed
 * hours give different answers, and checks the chat labels against it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { dates, getBeforeDate, getChatTime, insertStr, timeShow } from './chatTimes'
import { date, formatDate } from './dates'

// Just after midnight on a Sunday, the first of March.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 2, 1, 0, 1) }))
afterEach(() => vi.useRealTimers())

// The edges of `timeShow`: 0 days gives the clock, 1 to 7 the words, so the 22nd, 7 days back, is
// still a weekday. The 21st, 8 days back, and tomorrow, at -1, get the full date.
test.each([
  ['20260301000005', '00:00'],
  ['20260228235900', '昨天'],
  ['20260227120000', '星期五'],
  ['20260222000000', '星期日'],
  ['20260221235959', '2026年02月21日'],
  ['20260302000000', '2026年03月02日'],
])('%s reads %s', (time, text) => expect(timeShow(time)).toBe(text))

test('a time of fourteen digits is local, and comes back as it went', () => {
  expect(date()).toBe('20260301000100')
  expect(dates(date())).toBe(Date.now())
  expect([Date.now(), String(Date.now()), '2026-03-01 08:00:00', null].map(formatDate)).toEqual([
    '2026-03-01',
    '2026-03-01',
    '2026-03-01',
    '',
  ])
})

// 60 days back are 28 of February, 31 of January and one more.
test('the day before the first of March is written with its zeros', () => {
  expect(getBeforeDate(1)).toBe('2026/02/28')
  expect(getBeforeDate(60)).toBe(insertStr('202512/31', 4, '/'))
})

// The pause must exceed 300 000 ms: exactly five minutes gives no label.
test('a line is labelled when it is the first, or follows a pause', () => {
  const time = dates('20260228235900')
  const labels = [0, time - 301_000, time - 300_000].map(pretime => getChatTime(time, pretime))
  expect(labels).toEqual(['昨天 23:59', '昨天 23:59', ''])
})
