/*
 * Builds the entries with which a town's register starts, one for each row of a small table. It
 * first adds the residents who exist only for these samples, then joins each row by phone number
 * to its person and household. The stage of a row decides how much of its history is filled in.
 * The households and some surveys are module constants shared by every call, so they must be
 * replaced rather than changed.
 */
import { AidKind } from '../../../src/services/hardship/codes'
import { MemberStatus } from '../../../src/services/membership/codes'
import { inventIdNumber } from '../../idNumbers'
import { addResident } from '../../people'
import { dayText } from '../../time'
import type { Town } from '../../town'
import { documentKinds, type Entry, type Household, type Relative, type Stage, type Survey } from './register'

/**
 * One picture stands in for the signatures on surveys and documents alike.
 */
const signature = '/u/cms/assistance/signature.webp'

/**
 * Carries a signature, so the surveyor's form is refused for entries that have it. The failed
 * variant comes with a finding and with the text that `progressOf` quotes as the reason.
 */
const finishedSurvey = (passes = true): Survey => ({
  houseType: '2',
  houseArea: '2',
  result: passes ? '入户核实，家庭收入和支出与申报一致。' : '申请人名下另有一套商品住房，不符合建档条件。',
  found: passes ? [] : ['stateHouse'],
  passes,
  signature,
  time: dayText(-1),
})

/**
 * `as const` keeps the rows as tuples, so that the loop below can take them apart by position with
 * exact types.
 */
const newcomers = [
  ['13800002301', '田桂兰', '1977-03-09', 24, '环卫工会', '滨河环卫所'],
  ['13800002302', '吴长顺', '1974-10-02', 31, '港口装卸工会', '北港集装箱码头'],
  ['13800002303', '冯秀英', '1978-12-21', 46, '商贸服务行业工会', '便民菜市场'],
] as const

/**
 * Counts back from the current year, so the relatives keep their ages however late the program
 * runs: 18 years in 2030 gives 2012-03-15.
 */
const bornAgo = (years: number, order: number) => inventIdNumber(`${new Date().getFullYear() - years}-03-15`, order)
/**
 * The relation can be overridden for a student who is not the applicant's child, such as the
 * younger brother in the first household.
 */
const student = (name: string, order: number, relation = '5'): Relative => ({
  name,
  relation,
  idCard: bornAgo(18, order),
  place: '云屏理工大学',
  schoolFee: 560,
})
/**
 * Has no wage, so she adds a head and expenses but no income. The order is fixed at 52, so two
 * mothers of one age would be given identical arguments for their id number; the samples use
 * different ages.
 */
const mother = (name: string, age: number, treatment: number): Relative => ({
  name,
  relation: '4',
  idCard: bornAgo(age, 52),
  place: '无',
  treatment,
})
/**
 * `rest` is spread last, so a household states only what differs from these defaults. The defaults
 * pass both checks of `review` when there is no second wage and some medical cost.
 */
const household = (address: string, reason: string, relatives: Relative[], rest: Partial<Household> = {}) => ({
  address,
  reason,
  relatives,
  wage: 3600,
  allowance: 420,
  deposit: 8600,
  ...rest,
})

/** The county returns those with a second wage, the city those with large savings. */
const households: Record<string, Household> = {
  13800002046: household(
    '城东区柳林路36号2栋402',
    '母亲患尿毒症，每周透析三次；弟弟今年考上大学，全家靠本人一份工资生活。',
    [mother('王素芬', 58, 1800), student('林小川', 11, '7')],
  ),
  13800002015: household(
    '城东区青石桥巷9号',
    '母亲中风后长期卧床，女儿今年考上大学，学费难以负担。',
    [mother('刘玉珍', 70, 1300), student('马欣悦', 12)],
    { wage: 2900 },
  ),
  13800002007: household(
    '城北区机械厂家属院7栋101',
    '母亲做了心脏手术，术后需要长期服药。',
    [
      mother('孙桂香', 73, 900),
      { name: '李红梅', relation: '1', idCard: bornAgo(45, 14), place: '滨河百货', wage: 4200 },
    ],
    { wage: 5200, allowance: 0 },
  ),
  13800002016: household('滨河区望江路120号5栋803', '母亲患恶性肿瘤，化疗费用较高。', [mother('周惠兰', 57, 3200)]),
  13800002301: household('滨河区渡口街52号', '独自赡养患糖尿病的母亲，每月药费较多。', [mother('何月娥', 75, 1900)], {
    wage: 2700,
    deposit: 186_000,
  }),
  13800002302: household(
    '临湖区码头新村14栋302',
    '儿子今年考上大学，家中还有房贷未还清。',
    [student('吴昊', 13), { name: '张春燕', relation: '1', idCard: bornAgo(49, 16), place: '老街面馆', wage: 3800 }],
    { wage: 5600, allowance: 0 },
  ),
  13800002303: household(
    '古城区鼓楼后街3号',
    '丈夫去世后独自抚养女儿，女儿今年考上大学。',
    [student('陆晓雯', 20), mother('郭秀珍', 72, 800)],
    { wage: 2800, deposit: 152_000 },
  ),
}

/** What a surveyor noted on paper at an earlier visit, and has not signed yet. */
const begun: Survey = {
  houseType: '3',
  houseArea: '3',
  result: '邻居反映家里经营一间小卖部，待核实。',
  found: ['stateShop'],
}

const { hardship, study } = AidKind
/**
 * The phone number is the key to both the resident and the household, so two rows with one number
 * share them across the programmes. A number used here needs an entry in `households` and a
 * resident in the town. The optional survey overrides the one that the stage would give.
 */
const applications: [registerId: string, phone: string, actType: AidKind, stage: Stage, survey?: Survey][] = [
  ['6001', '13800002046', hardship, 'signing'],
  ['6002', '13800002046', study, 'approved'],
  ['6003', '13800002015', hardship, 'approved'],
  ['6004', '13800002015', study, 'signing'],
  ['6005', '13800002007', hardship, 'survey'],
  ['6006', '13800002016', hardship, 'refused', finishedSurvey(false)],
  ['6007', '13800002301', hardship, 'survey'],
  ['6008', '13800002302', hardship, 'returnedByCounty'],
  ['6009', '13800002302', study, 'survey'],
  ['6010', '13800002303', hardship, 'returnedByCity'],
  ['6011', '13800002303', study, 'survey', begun],
]

export function sampleEntries(town: Town): Entry[] {
  // Must run before the rows are mapped, since three of the phone numbers can be looked up only
  // after these residents are added.
  for (const [phone, name, birthDay, order, union, unit] of newcomers)
    addResident(town, {
      phone,
      name,
      status: MemberStatus.found,
      idNumber: inventIdNumber(birthDay, order),
      union,
      unit,
    })

  return applications.map(([registerId, phone, actType, stage, survey]) => {
    // New entries have an assigned surveyor and nothing signed yet; older ones have all documents
    // signed and no surveyor. A row in 'signing' still gets a finished survey, as it could not
    // have come that far without one. A row in 'survey' gets an empty survey unless it brings its
    // own.
    const isNew = stage === 'survey' || stage === 'signing'
    return {
      registerId,
      actType,
      stage,
      person: town.byPhone(phone)!,
      household: households[phone],
      applyTime: dayText(isNew ? -3 : -20),
      signatures: isNew ? {} : Object.fromEntries(documentKinds.map(kind => [kind, signature])),
      // The older ones were visited by a colleague.
      surveyor: isNew ? town.people.find(person => person.isSurveyor) : undefined,
      survey: survey ?? (stage === 'survey' ? { found: [] } : finishedSurvey()),
    }
  })
}
