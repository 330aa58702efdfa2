/*
 * Checks the three sheets as plain rows, without rendering them. endsOf measures whether the
 * columns line up whatever the number of relatives, and textsOf gathers the cell texts for the
 * checks on wording. Records are cast from the few fields that a test needs, so missing data is
 * tried as well.
 */
import { expect, test } from 'vitest'
import type { Numeric } from '@/common/records'
import type { AccountingRecord, ArchivesRecord, InquireRecord } from '@/services/hardship'
import { wordFor } from '../wording'
import { accountingHeading, accountingRows } from './accounting'
import { archivesRows } from './archives'
import type { Row } from './cells'
import { visitRows } from './visit'

/** The column in which each row ends, counting what reaches down into it from above. */
function endsOf(rows: Row[]) {
  // One count for each row. An aligned sheet leaves a single width in the set.
  const taken = rows.map(() => 0)
  // A cell adds its width to each row it spans; the inner rows is that span, not the table. A span
  // beyond the last row makes the filter below throw.
  for (const [index, row] of rows.entries())
    for (const { cols = 1, rows = 1 } of row) for (let down = 0; down < rows; down++) taken[index + down] += cols
  // A row of labels alone only begins a block.
  return new Set(taken.filter((_, index) => rows[index].some(cell => !cell.isLabel)))
}
/**
 * One shape serves as both a monthly row and a family member.
 */
const people = (count: number) => Array.from({ length: count }, () => ({ familyName: '甲', total: 1, relation: 5 }))
const textsOf = (rows: Row[]) => rows.flat().map(({ text }) => text)

test.for([0, 1, 3])('the columns of every sheet stay aligned with %i relatives', count => {
  // zcYl is missing and zcXf keeps one person, so groups of different lengths meet in one sheet.
  const accounting = { srFamilies: people(count), zcSbf: people(count), zcXf: people(1), zcYw: people(count) }
  const families = people(count)
  expect(endsOf(accountingRows(accounting as unknown as AccountingRecord))).toEqual(new Set([17]))
  // isCancel is set so that the row of target groups is measured, too.
  expect(endsOf(archivesRows({ families, isCancel: 1 } as unknown as ArchivesRecord, false))).toEqual(new Set([12]))
  expect(endsOf(visitRows({ families } as unknown as InquireRecord))).toEqual(new Set([6]))
})

test('a code reads the same as a number and as a text, and an unknown one stays as it came', () => {
  expect([5, '5', '36', '37', null].map(wordFor.disease)).toEqual([
    '严重阿尔茨海默症',
    '严重阿尔茨海默症',
    '其他一般性疾病',
    '37',
    null,
  ])
  // A missing gender reads like 1.
  expect([0, '0', 1, null].map(wordFor.gender)).toEqual(['男', '男', '女', '女'])
})

test('the accounting sheet bears the year in which it was drawn up', () => {
  expect(accountingHeading({ checkTime: '2023-12-30' } as AccountingRecord)).toMatch(/^2023年度/)
})

test('the archive sheet shows target groups only where the decision is yes', () => {
  const sheet = (isCancel: Numeric) => textsOf(archivesRows({ isCancel, isCancelTime: null } as ArchivesRecord, false))
  expect(sheet(0)).toContain('建档人或审核人确定困难职工是否为解困脱困对象（ 否 ）')
  expect(sheet(0)).not.toContain('五类重点群体')
  // toContain would compare by identity; a matcher for part of a text needs toContainEqual.
  expect(sheet('1')).toContainEqual(expect.stringContaining('（ 是 ）（确定时间： ）\n'))
  expect(sheet('1')).toContain('五类重点群体')
})
