/*
 * Pins down the edges of the wording helpers, with a fixed `now` for the times.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { getFirstName, timeAgo, wishOf } from './wording'

test.for([
  ['司马光', '司马', '光'],
  ['司马', '司', '马'],
  ['林小满', '林', '小满'],
  ['林', '林', ''],
  [undefined, '', ''],
] as const)('%s is split into %s and %s', ([name, ...parts]) => expect(getFirstName(name)).toEqual(parts))

// A time one minute ahead still counts as just now. 59 minutes and 59 seconds are cut to 59; one
// second more switches to the day's label.
test.for([
  ['2026-03-02 02:31:00', '刚刚'],
  ['2026-03-02 02:29:01', '刚刚'],
  ['2026-03-02 01:30:01', '59分钟前'],
  ['2026-03-02 01:30:00', '今天'],
  ['2026-03-01 23:59:00', '昨天'],
  ['2026-02-28 00:00:00', '2天前'],
  ['2026-02-27 23:59:00', '2026-02-27'],
  ['上周 某时', '上周'],
  [undefined, ''],
] as const)('at half past two on 2 March, %s was %s', ([time, label]) =>
  expect(timeAgo(time, dayjs('2026-03-02 02:30:00'))).toBe(label),
)

// The row's own salary counts only where no position field is filled.
test.for([
  [{ browsePositionStr: '电工,焊工', jobName: '保安', salaryStr: '1-2' }, '电工,焊工 ｜ 期望薪资：3-4元'],
  [{ jobName: '保安,门卫', salaryStr: '1-2' }, '保安 ｜ 期望薪资：1-2元'],
  [{}, '无 ｜ 期望薪资：3-4元'],
] as const)('a row with %j wishes for %s', ([fields, wish]) =>
  expect(wishOf({ resumeId: '1', expectationSalaryStr: '3-4', ...fields })).toBe(wish),
)
