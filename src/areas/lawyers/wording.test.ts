/*
 * Checks the wording of notice times and adopted answers row by row.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { adoptionOf, noticeTime } from './wording'

// The fixed `now` keeps the results independent of the day on which the test runs.
test.for([
  ['2026-03-20 09:05:33', '09:05'],
  ['2026-03-07 09:05:33', '03月07日'],
  ['2026-02-20 09:05:33', '2026-02-20 09:05:33'],
  ['2025-03-20 09:05:33', '2025-03-20'],
  ['', ''],
])('on 20 March 2026 a notice of "%s" reads "%s"', ([time, label]) =>
  expect(noticeTime(time!, dayjs('2026-03-20 18:00'))).toBe(label),
)

// A missing lawyer id outweighs status 1, and the unknown status 4 comes back as text.
test.for([
  [1, 'l301', '已采纳'],
  [2, 'l302', '已采纳他人'],
  [1, null, '未采纳'],
  [3, 'l301', '未采纳'],
  [4, 'l301', '4'],
] as const)('to l301 a question of status %s, adopted from %s, reads %s', ([status, lawyerId, word]) =>
  expect(adoptionOf({ status, lawyerId }, 'l301').status).toBe(word),
)
