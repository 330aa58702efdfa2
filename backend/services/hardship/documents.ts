/*
 * Builds the four papers of an aid application, namely promise, accounts, archive and visit
 * record, from one register entry. documentsOf takes the sums from accountsOf once and shares
 * them, along with the identity fields, among the papers, so the figures agree wherever they
 * appear. The small helpers above it translate codes, identity numbers and relatives into the
 * shape that the records want. Nothing is stored: the papers are worked out anew at each call.
 */
import { AidKind } from '../../../src/services/hardship/codes'
import type {
  AccountingRecord,
  ArchivesRecord,
  FamilyMember,
  InquireRecord,
  MonthlyRow,
  PromiseRecord,
  VisitDictionaries,
} from '../../../src/services/hardship/records'
import { ageOf, sexOf } from '../../idNumbers'
import type { Town } from '../../town'
import { accountsOf, findings, insuranceOn, subsistence, type Entry, type Relative } from './register'

/**
 * Codes are positions counted from 1, so reordering or inserting a name changes what existing
 * codes mean: 子女 is '5' because it stands fifth.
 */
const numbered = (names: string) => names.split(' ').map((name, index) => ({ name, value: String(index + 1) }))
export const dictionaries: VisitDictionaries = {
  relation: numbered('妻子 丈夫 父亲 母亲 子女 哥哥 弟弟 妹妹 姐姐 媳妇 女婿'),
  houseType: numbered('承租单位公房 政府廉租房 自购房 租住私房 无房 其他'),
  houseArea: numbered('20平方米以下 20至50平方米 50至70平方米 70平方米以上'),
}
/**
 * An unknown or missing code gives an empty string.
 */
export const nameIn = (list: keyof VisitDictionaries, code?: string) =>
  dictionaries[list].find(({ value }) => value === code)?.name ?? ''

const genderOf = (idCard: string) => (sexOf(idCard) === '女' ? 1 : 0)
/**
 * Skips six characters and splits the next eight: 19900715 becomes 1990-07-15. A string too short
 * for the pattern comes back unchanged.
 */
const birthDayOf = (idCard: string) => idCard.replace(/^.{6}(....)(..)(..).*/, '$1-$2-$3')

/**
 * Spreads one monthly amount over month1 to month12: 500 fills each of them and makes a total of
 * 6000. A yearly sum must not be passed in.
 */
function monthly(amount: number, familyName?: string): MonthlyRow {
  const months = Array.from({ length: 12 }, (_, index) => [`month${index + 1}`, amount])
  return { ...Object.fromEntries(months), familyName, total: amount * 12 }
}

/**
 * A school fee outranks a wage, so a student who earns is still listed as 大学生. A wage of 0 or none
 * at all reads as 无业.
 */
const memberOf = ({ name, relation, idCard, place, wage = 0, treatment, schoolFee }: Relative): FamilyMember => ({
  familyId: idCard.slice(-6),
  familyName: name,
  relation,
  familyGender: genderOf(idCard),
  politics: schoolFee ? '2' : '4',
  idCard,
  birthDate: birthDayOf(idCard),
  health: treatment ? '2' : '1',
  monthIncome: wage,
  identityJob: (schoolFee && '大学生') || (wage ? '在岗' : '无业'),
  medicalInsurance: wage ? '2' : '3',
  company: place,
  familyPhone: '同户主',
})

/** The papers that the union's office has prepared for an application. */
export function documentsOf(town: Town, entry: Entry) {
  const { person, household, signatures, survey, applyTime, actType } = entry
  const { idCard } = person
  const { relatives, wage, allowance } = household
  const { heads, income, disposable, expenses, perHead, left } = accountsOf(household)
  // The person may have no membership; the papers then carry an empty company, and industry and
  // helpCompany stay undefined.
  const member = town.members.membershipOf(person)
  const worker = { employeeName: person.realName, company: member?.unitName ?? '' }
  const identity = { ...worker, idCard, employeeGender: genderOf(idCard), employeePhone: person.phone }
  // Used in both the archive's visit section and the visit record, which keeps the two alike.
  const facts = {
    homeAddress: household.address,
    monthIncome: wage,
    otherIncome: 0,
    familyIncomeYear: income,
    familyIncomeMonth: perHead,
    familyCount: heads,
  }
  const families = relatives.map(memberOf)
  // Relatives whose amount is 0 or missing get no row, which is also why the amount can be taken
  // as present inside the map.
  const rowsOf = (amountOf: (relative: Relative) => number | undefined) =>
    relatives.filter(amountOf).map(relative => monthly(amountOf(relative)!, relative.name))

  // Unless both help and promise are signed, employeeSign stays empty.
  const promise: PromiseRecord = {
    ...identity,
    age: ageOf(idCard),
    familyCount: heads,
    perCapitaIncome: perHead,
    povertyReason: household.reason,
    applyTime,
    // Both letters read this one record: a signature on it must not stand under the one that is still to be signed.
    employeeSign: (signatures.help && signatures.promise) ?? '',
  }
  // Yearly and monthly figures stand side by side: the rows made by monthly carry both, diffYear
  // is for the year and turns negative when expenses exceed the disposable income. comparisonDb is
  // what is left as a percentage of the subsistence level with one decimal, so a ratio of 0.8456
  // becomes 84.6.
  const accounting: AccountingRecord = {
    ...worker,
    familyCount: heads,
    srBr: monthly(wage),
    srFamilies: rowsOf(relative => relative.wage),
    srDb: monthly(allowance),
    srQt: monthly(0),
    zcSbf: [monthly(insuranceOn(wage), person.realName), ...rowsOf(relative => insuranceOn(relative.wage))],
    zcYl: rowsOf(relative => relative.treatment),
    zcXf: rowsOf(relative => relative.schoolFee),
    zcYw: [],
    incomeFamily: income,
    incomeDisposable: disposable,
    incomePerMonth: perHead,
    amountInvest: 0,
    amountDeposit: household.deposit,
    expensesFamily: expenses,
    diffYear: disposable - expenses,
    diffPeople: left,
    comparisonDb: Math.round((left / subsistence) * 1000) / 10,
    povertyType: allowance ? 1 : 2,
    helpType: actType === AidKind.hardship ? '3' : '1',
    filledByName: '沈文静',
    leaderName: '韩建平',
    checkTime: applyTime,
    employeeSign: signatures.calculate ?? '',
  }
  // Several entries are derived: workTime is July of the year of the twentieth birthday, so a
  // birth in 1990 gives 2010-07, and industry is the union's name cut off before 行业工会 or 工会.
  // marriage is '1' as soon as a wife, husband or child is among the relatives. House type and
  // area appear here as names, whereas the visit record keeps their codes.
  const archives: ArchivesRecord = {
    ...identity,
    empolyeeNo: `KN${entry.registerId}`,
    povertyTypeStr: allowance ? '低保户' : '低保边缘户',
    nation: '汉族',
    politics: '群众',
    birthday: birthDayOf(idCard),
    health: '1',
    disease: null,
    modelWorker: '1',
    otherPhone: '无',
    postCode: '990000',
    workTime: `${Number(idCard.slice(6, 10)) + 20}-07`,
    industry: member?.laborunName.replace(/(行业)?工会.*/, ''),
    marriage: relatives.some(({ relation }) => ['1', '2', '5'].includes(relation)) ? '1' : '2',
    residenceType: '本市城镇',
    companyType: '国有企业',
    companyStatus: '4',
    singleParent: 0,
    administration: household.address.slice(0, 3),
    medicalInsurance: '2',
    saveOneself: '1',
    isZeroJob: '否',
    archivesInquireDto: {
      ...facts,
      workState: '1',
      houseType: nameIn('houseType', survey.houseType),
      houseArea: nameIn('houseArea', survey.houseArea),
    },
    families,
    povertyReasonMain: actType === AidKind.hardship ? '家属患重特大疾病' : '子女上学',
    povertyReasonLess: '收入低',
    subbranch: '工人路支行',
    bankCard: `621700000000${person.phone.slice(-7)}`,
    fileName: '收入证明、诊断证明',
    fileRemarks: '原件已核',
    isCancel: allowance ? 1 : 0,
    isCancelTime: applyTime,
    fiveGroupOther: '支出性生活困难',
    fourMeasure: '社会救助兜底',
    sevenPlan: actType === AidKind.hardship ? '送温暖精准化计划' : '春雨助学计划',
    remarks: '',
    employeeSign: signatures.archives ?? '',
    createrName: '沈文静',
    enterName: '韩建平',
    helpCompany: member?.laborunName,
    helpPerson: '沈文静',
  }
  // Before the visit is recorded, time and codes are empty and result and isPass are null. isPass
  // is reversed: 0 means passed and 1 not passed. Each known finding becomes a field of its own, 1
  // if the visit found it and 0 if not, so a finding must not share its name with an earlier
  // field, or it would replace that value.
  const inquire: InquireRecord = {
    ...identity,
    ...facts,
    age: ageOf(idCard),
    workState: '在岗',
    isZeroJob: 0,
    expensesFamily: expenses,
    dbIncome: allowance * 12,
    families,
    povertyReason: household.reason,
    houseType: survey.houseType ?? '',
    houseArea: survey.houseArea ?? '',
    inquireTime: survey.time ?? '',
    inquireResult: survey.result ?? null,
    isPass: survey.passes === undefined ? null : Number(!survey.passes),
    ...Object.fromEntries(findings.map(finding => [finding, Number(survey.found.includes(finding))])),
    filePath: survey.signature ?? '',
    employeeSign: signatures.inquire ?? '',
  }
  return { promise, accounting, archives, inquire }
}
