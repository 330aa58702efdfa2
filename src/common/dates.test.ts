/*
 * Checks the date, length, place and grouping helpers at the values where their rounding or unit
 * changes.
 */
import { expect, test } from 'vitest'
import { ages, formatLocation, formatTime, friendlyDate, groupBy } from './dates'

const day = 86_400_000

// 359 days are 11.97 months of 30 days, rounded down to 11; 360 make the year.
test.each([
  [0, '1 秒前'],
  [61_000, '1 分钟前'],
  [29.5 * day, '29 天前'],
  [359 * day, '11 月前'],
  [360 * day, '1 年前'],
])('%d ms ago is "%s"', (elapsed, text) => expect(friendlyDate(Date.now() - elapsed)).toBe(text))

// `ages` compares years alone, so 31 December counts too.
test('lengths, places, ages and groups', () => {
  expect([3725, 360_000, -1, '7'].map(formatTime)).toEqual(['01:02:05', '100:00:00', -1, '7'])
  expect(formatLocation('112.549', 37.8)).toEqual({ longitude: ['112', '55'], latitude: ['37', '80'] })
  expect([ages(`${new Date().getFullYear() - 30}-12-31`), ages('')]).toEqual([30, ''])
  expect(groupBy([3, 2, 5, 4], number => [number % 2])).toEqual([
    [3, 5],
    [2, 4],
  ])
})
