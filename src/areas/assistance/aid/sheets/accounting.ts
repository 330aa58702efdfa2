/*
 * Lays an accounting record out as rows of cells for one table. Monthly figures become thirteen
 * cells through amounts, which single, byPerson and group put behind their labels; block then sets
 * the section's label at the left. The widths must add up to the same total in each row, with the
 * cells that reach down from above counted in.
 */
import type { AccountingRecord, MonthlyRow } from '@/services/hardship'
import { wordFor } from '../wording'
import { beside, block, label, value, type Row } from './cells'

const months = Array.from({ length: 12 }, (_, index) => index + 1)

/**
 * Without a row it still gives thirteen empty cells, so the columns hold.
 */
const amounts = (row?: MonthlyRow): Row => [...months.map(month => value(row?.[`month${month}`])), value(row?.total)]
/**
 * Three label columns and thirteen cells make sixteen; the section's label adds the seventeenth.
 */
const single = (name: string, row?: MonthlyRow): Row => [label(name, 3), ...amounts(row)]
const byPerson = (rows?: MonthlyRow[]) =>
  block(
    '姓名',
    (rows ?? []).map(row => [value(row.familyName), ...amounts(row)]),
  )

/**
 * The group's label joins the row that byPerson begins with, and spans it and the entries: two
 * relatives make three rows. With no relatives that one row remains.
 */
function group(name: string, rows?: MonthlyRow[]): Row[] {
  const [names, ...entries] = byPerson(rows)
  return [[label(name, 1, entries.length + 1), ...names], ...entries]
}

/** The sheet is that of the year in which it was drawn up, whenever it is read. */
export const accountingHeading = ({ checkTime }: AccountingRecord) =>
  `${/^\d{4}(?!\d)/.exec(checkTime ?? '')?.[0] ?? new Date().getFullYear()}年度困难职工家庭收支情况核算表`

/** Seventeen columns: four of labels, twelve months and the total. */
export function accountingRows(sheet: AccountingRecord): Row[] {
  // A missing ratio counts as 0 and reads 0%, '1.5' reads 1.5%, and a text that is no number is
  // shown unchanged.
  const ratio = Number(sheet.comparisonDb ?? 0)
  // 全国统计 reaches down into the second row, which therefore fills only sixteen columns itself: four
  // for the company and twelve months.
  return [
    [
      ...beside(['困难职工姓名', sheet.employeeName], ['家庭人口数', sheet.familyCount]),
      label('月份', 12),
      label('全国统计', 1, 2),
    ],
    [...beside(['工作单位', sheet.company, 3]), ...months.map(month => label(`${month}月`))],
    ...block('家庭收入（元）', [
      single('本人月收入', sheet.srBr),
      ...group('家庭成员收入', sheet.srFamilies),
      single('低保收入', sheet.srDb),
      single('家庭其他非月薪收入', sheet.srQt),
    ]),
    ...block('家庭税费及社保支出（元）', byPerson(sheet.zcSbf), 2),
    ...block('家庭致困费用支出（元）', [
      ...group('医疗费自付金额', sheet.zcYl),
      ...group('子女学费', sheet.zcXf),
      ...group('残疾意外等自付费用', sheet.zcYw),
    ]),
    beside(
      ['家庭年度总收入', sheet.incomeFamily],
      ['家庭可支配收入(元)', sheet.incomeDisposable],
      ['家庭月人均收入(元)', sheet.incomePerMonth, 1, 2],
      ['家庭投资性资产年末总额(元)', sheet.amountInvest, 1, 3],
      ['家庭储蓄年末总额(元)', sheet.amountDeposit, 1, 2],
      ['家庭年度致困费用总支出(元)', sheet.expensesFamily, 1, 2],
    ),
    beside(
      ['家庭年度收支差', sheet.diffYear],
      ['家庭月人均收支差(元)', sheet.diffPeople, 1, 2],
      ['家庭月人均收支差与当地低保标准之比', Number.isNaN(ratio) ? sheet.comparisonDb : `${ratio}%`, 1, 3],
      ['困难类别', wordFor.povertyType(sheet.povertyType), 3, 2],
      ['帮扶类别', wordFor.helpType(sheet.helpType), 1, 2],
    ),
    [
      value(`填报人：${sheet.filledByName ?? ''}`, 2),
      value(`基层工会负责人：${sheet.leaderName ?? ''}`, 6),
      { text: '困难职工：', image: sheet.employeeSign, cols: 6 },
      value(`日期：${sheet.checkTime ?? ''}`, 3),
    ],
  ]
}
