/*
 * Lays one home-visit record out as the rows of a printed table. Most rows join three pairs of
 * label and value into six cells; the family members follow as a block under their own headings,
 * and the signatures close the sheet as images. Codes become words on the way, either through the
 * fixed tables of `wordFor` or through the dictionaries handed in.
 */
import type { InquireRecord, VisitDictionaries } from '@/services/hardship'
import { entryFor, wordFor } from '../wording'
import { beside, block, label, value, type Row } from './cells'

/** Six columns. The cells that need the dictionaries stay empty until those have arrived. */
export function visitRows(sheet: InquireRecord, dictionaries?: VisitDictionaries): Row[] {
  // The five cells stand in the order of the five headings in the block below, so a change here
  // needs the same change there. A record without `families` gives the headings alone. The small
  // arrow around `value` keeps the index that `map` passes from reaching it as a second argument.
  const members = (sheet.families ?? []).map(({ familyName, relation, company, monthIncome, familyPhone }) =>
    [familyName, entryFor(dictionaries?.relation, relation)?.name, company, monthIncome, familyPhone].map(text =>
      value(text),
    ),
  )
  // The widths have to add up to six: the cause is a label and a cell of five columns, the last
  // row one pair and two labels with their images.
  return [
    beside(
      ['困难职工姓名', sheet.employeeName],
      ['性别', wordFor.gender(sheet.employeeGender)],
      ['年龄', wordFor.age(sheet.age)],
    ),
    beside(['身份证号码', sheet.idCard], ['联系电话', sheet.employeePhone], ['工作单位', sheet.company]),
    beside(
      ['住房类型', entryFor(dictionaries?.houseType, sheet.houseType)?.name],
      ['住房面积', entryFor(dictionaries?.houseArea, sheet.houseArea)?.name],
      ['家庭住址', sheet.homeAddress],
    ),
    beside(
      ['工作状态', sheet.workState],
      ['是否零就业家庭', wordFor.yesOrNo(sheet.isZeroJob)],
      ['家庭年度致困支出', sheet.expensesFamily],
    ),
    beside(
      ['本人月均收入', sheet.monthIncome],
      ['家庭年度低保收入', sheet.dbIncome],
      ['家庭其他收入', sheet.otherIncome],
    ),
    beside(
      ['家庭年度总收入', sheet.familyIncomeYear],
      ['家庭月人均收入', sheet.familyIncomeMonth],
      ['家庭人口', sheet.familyCount],
    ),
    ...block('家庭成员基本情况', [
      ['姓名', '关系', '工作单位(学校名称)', '月均收入', '联系电话'].map(name => label(name)),
      ...members,
    ]),
    [label('致困原因'), { text: sheet.povertyReason, cols: 5, isLong: true }],
    [
      ...beside(['入户时间', sheet.inquireTime]),
      label('所在单位调查员签字'),
      { image: sheet.filePath },
      label('困难职工本人签字'),
      { image: sheet.employeeSign },
    ],
  ]
}
