/*
 * Lays an archive record out as the rows of one table: the worker first, then the family, the
 * causes of hardship, the bank account, the attachments, the decision and the signatures. Fields
 * are built as label and value pairs, which beside sets in one row and above in two. Coded values
 * pass through wordFor on the way. Widths must add up to twelve in each row, or to eleven inside a
 * block, whose label takes the first column.
 */
import type { ArchivesRecord, FamilyMember } from '@/services/hardship'
import { isSet, wordFor } from '../wording'
import { above, beside, block, label, value, type Field, type Row } from './cells'

/**
 * The text is split at its spaces, so no cause may contain one. The sheet joins them again with a
 * wider space.
 */
const causes =
  '1.无劳动能力 2.有劳动能力而未就业 3.下岗就业 4.未参加社会保险 5.社会保险落实不到位 6.会重特大疾病 7.遭受自然灾害 8.遭受意外事故 9.子女上学 10.其他'.split(
    ' ',
  )

/**
 * These become lines of one cell. A line that begins with 6、 carries on the list above it.
 */
const legends = [
  '对解困脱困对象确定以下类别中的选项',
  '*五类重点群体（1、低保范围内有劳动能力而未充分就业。2、收入或生活水平低于低保而未纳入低保。3、支出性生活困难。4、城市困难农民工。5、供给侧结构性改革中的困难职工。',
  '6、其它。）',
  '*四个一批措施（1、就业创业发展。2、纳入社保制度覆盖。3、纳入大病保险和医疗互助保险保障。4、社会救助兜底。5、其它。）',
  '*七个行动计划（1、技能培训促就业计划。2、创业援助计划。3、阳光就业计划。4、职工医疗互助计划。5、春雨助学计划。',
  '6、一帮一结对计划。7、送温暖精准化计划。8、其它。）',
]

/**
 * With isCancel 0 the statement ends after 否. With '1' it goes on with the time, left blank if
 * there is none, and the legends on lines of their own.
 */
function decisionOf({ isCancel, isCancelTime }: ArchivesRecord) {
  const statement = `建档人或审核人确定困难职工是否为解困脱困对象（ ${wordFor.yesOrNo(isCancel)} ）`
  return isSet(isCancel) ? [`${statement}（确定时间： ${isCancelTime ?? ''}）`, ...legends].join('\n') : statement
}

/**
 * Eleven fields of one column each, beside the block's label. The same list gives the heading and
 * the values, so a field added here appears in both, but its width must be taken from another.
 */
const memberFields = (member: FamilyMember): Field[] => [
  ['姓名', member.familyName],
  ['关系', wordFor.relation(member.relation)],
  ['性别', wordFor.gender(member.familyGender)],
  ['政治面貌', wordFor.politics(member.politics)],
  ['身份证号', member.idCard],
  ['出生日期', member.birthDate],
  ['健康情况', wordFor.health(member.health)],
  ['月收入', member.monthIncome],
  ['身份', member.identityJob],
  ['医保状况', wordFor.insurance(member.medicalInsurance)],
  ['单位或学校', member.company],
]

function workerRows(sheet: ArchivesRecord): Row[] {
  // Housing, address, income and work state come from the surveyor's visit. Without one the empty
  // object leaves their cells blank and the labels in place.
  const visit = sheet.archivesInquireDto ?? {}
  // In a field the value's width comes before the label's: 4, 2 gives six columns, and two such
  // fields fill the row. Under above one width serves both, as in 4 + 3 + 2 + 2 + 1 for the
  // address row.
  return [
    beside(['职工编号', sheet.empolyeeNo, 4, 2], ['困难类别', sheet.povertyTypeStr, 4, 2]),
    ...above(
      ['姓名', sheet.employeeName],
      ['民族', sheet.nation],
      ['性别', wordFor.gender(sheet.employeeGender)],
      ['政治面貌', sheet.politics],
      ['身份证号', sheet.idCard, 2],
      ['出生日期', sheet.birthday],
      ['健康情况', wordFor.health(sheet.health)],
      ['疾病类别', wordFor.disease(sheet.disease), 2],
      ['工作状态', wordFor.workState(visit.workState)],
      ['劳模类型', wordFor.modelWorker(sheet.modelWorker)],
    ),
    ...above(
      ['住房类型', visit.houseType],
      ['建筑面积', visit.houseArea],
      ['手机号码', sheet.employeePhone, 2],
      ['其他联系方式', sheet.otherPhone, 2],
      ['邮政编码', sheet.postCode],
      ['工作时间', sheet.workTime],
      ['所属行业', sheet.industry, 2],
      ['婚姻状况', wordFor.marriage(sheet.marriage)],
      ['户口类型', sheet.residenceType],
    ),
    ...above(
      ['家庭住址', visit.homeAddress, 4],
      ['工作单位', sheet.company, 3],
      ['单位性质', sheet.companyType, 2],
      ['企业状况', wordFor.companyStatus(sheet.companyStatus), 2],
      ['是否单亲', wordFor.yesOrNo(sheet.singleParent)],
    ),
    ...above(
      ['本人平均收入', visit.monthIncome, 2],
      ['家庭其他非薪资年收入', visit.otherIncome, 2],
      ['家庭年度总收入', visit.familyIncomeYear, 2],
      ['家庭人口', visit.familyCount],
      ['家庭月人均收入', visit.familyIncomeMonth, 2],
      ['户口所有地行政区划', sheet.administration, 2],
      ['医保状况', wordFor.insurance(sheet.medicalInsurance)],
    ),
    beside(
      ['是否有一定自救能力', wordFor.yesOrNo(sheet.saveOneself), 3, 3],
      ['是否为零就业家庭', sheet.isZeroJob, 3, 3],
    ),
  ]
}

/** Twelve columns. */
export function archivesRows(sheet: ArchivesRecord, isSmall: boolean): Row[] {
  // Only the second row of above is kept, the values. The labels are taken once, from an empty
  // member, so the heading stands even without a family.
  const members = (sheet.families ?? []).map(member => above(...memberFields(member))[1])
  const targetGroups = beside(
    ['五类重点群体', sheet.fiveGroupOther, 2, 2],
    ['四个一批措施', sheet.fourMeasure, 2, 2],
    ['七个行动计划', sheet.sevenPlan, 2, 2],
  )
  // isSmall reaches just the two long cells, the causes and the decision. The row of target groups
  // is left out entirely unless isCancel is set, in step with the legends in the decision.
  return [
    ...workerRows(sheet),
    ...block('家庭主要成员', [above(...memberFields({}))[0], ...members]),
    ...block('致困原因', [
      [{ text: causes.join('\u2003'), cols: 11, isLong: true, isSmall }],
      beside(
        ['主要致困原因(限选一项)', sheet.povertyReasonMain, 3, 2],
        ['次要致困原因(限选三项)', sheet.povertyReasonLess, 4, 2],
      ),
    ]),
    beside(['开户银行', '中国建设银行', 2, 2], ['支行名称', sheet.subbranch, 2, 2], ['银行卡号', sheet.bankCard, 3]),
    ...block('附件', above(['附件类型', '请选择', 3], ['附件名称', sheet.fileName, 4], ['备注', sheet.fileRemarks, 4])),
    [{ text: decisionOf(sheet), cols: 12, isLong: true, isSmall }],
    ...(isSet(sheet.isCancel) ? [targetGroups] : []),
    [label('备注'), value(sheet.remarks, 6), label('职工签字', 2), { image: sheet.employeeSign, cols: 3 }],
    beside(
      ['建档人', sheet.createrName],
      ['审核人', sheet.enterName],
      ['帮扶单位', sheet.helpCompany, 2],
      ['帮扶责任人', sheet.helpPerson, 1, 2],
      ['录入人', sheet.enterName],
    ),
  ]
}
