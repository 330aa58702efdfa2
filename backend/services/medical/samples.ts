/*
 * Supplies the made-up data of the medical service: the hospital stays that can be claimed, and a
 * ledger with three past claims and one chronic-illness claim for a single sample member. Dates
 * are counted in days from today or from the start of a period, so the samples don't age. The
 * money follows the same ratio as claims made while the service runs.
 */
import { BillState, CompensationState } from '../../../src/services/medical/codes'
import { dayText, timeText } from '../../time'
import type { Person, Town } from '../../town'
import { periods, ratio, type Bill, type Ledger, type Put } from './ledger'

const { passedByBase, approved } = CompensationState

/**
 * Split at spaces, so a name in this list or the next must not contain one.
 */
export const diseases =
  '高血压（三级） 糖尿病伴并发症 冠心病 慢性肾功能不全 慢性阻塞性肺疾病 支气管哮喘 类风湿性关节炎 系统性红斑狼疮 肝硬化 慢性乙型肝炎 甲状腺功能亢进 帕金森病 癫痫 脑卒中后遗症 恶性肿瘤门诊治疗 再生障碍性贫血'.split(
    ' ',
  )
export const institutions =
  '市第一医院 市第二医院 市中医院 市妇幼保健院 市肿瘤医院 云屏省人民医院 云屏医科大学附属医院 城东区人民医院 滨河区人民医院 城北区中心医院 青石桥社区卫生服务中心 柳林社区卫生服务中心'.split(
    ' ',
  )

/**
 * from and to are days after the start of the period, so the same row serves both periods. The two
 * amounts add up to the total cost: 5210 + 13430.5 = 18640.5.
 */
const stays: [bzxz: string, rzyy: string, from: number, to: number, zfbfje: number, ybtczf: number][] = [
  ['急性胆囊炎', '市第一医院', 240, 249, 5210, 13_430.5],
  ['腰椎间盘突出症', '市中医院', 205, 219, 3864, 8216],
  ['急性胰腺炎', '滨河区人民医院', 228, 241, 7935.5, 19_804],
]

/** What medical insurance has settled for a member in a period: everybody has had one stay, and neighbours another. */
export const stayOf = ({ phone }: Person, { start }: { start: string }) => {
  // The last digit of the phone number picks the row, so a member gets the same stay on each call.
  // A phone ending in 6 gives 6 % 3 = 0, the first row; one ending in 5 gives the third.
  const [bzxz, rzyy, from, to, zfbfje, ybtczf] = stays[Number(phone.at(-1)) % stays.length]
  // Date.parse reads a date without a time as UTC and toISOString writes UTC, so the local time
  // zone can't shift the day.
  const dayIn = (days: number) => new Date(Date.parse(start) + days * 86_400_000).toISOString().slice(0, 10)
  const times = { zysj: `${dayIn(from)} 09:20:00`, cysj: `${dayIn(to)} 15:00:00` }
  return { bzxz, rzyy, ...times, ylfze: zfbfje + ybtczf, zfbfje, ybtczf }
}

export function sampleLedger(town: Town): Ledger {
  // The town must already have this person when the ledger is built; the exclamation mark only
  // silences the type check.
  const person = town.byPhone('13800002046')!
  const cardNo = '6217000000000002046'
  const stays: [
    days: number,
    disease: string,
    institution: string,
    cost: number,
    paid: number,
    state: CompensationState,
  ][] = [
    [-8, '肺炎', '城东区人民医院', 7320.8, 2460, passedByBase],
    [-95, '左踝骨折', '市第二医院', 23_580, 6850, approved],
    [-210, '急性阑尾炎', '市第一医院', 9860, 3120, approved],
  ]
  // The ids run from 8001 to 8003, newest claim first. Only approved claims have a file number, a
  // count and money: the second row gets HZ08-02857, count 2 and 6850 * 80 / 100 = 5480. The stay
  // ends 7 days before the application and starts 9 days earlier.
  const puts = stays.map(([days, diseaseSelection, institution, therapyMoney, realTherapy, state], index): Put => ({
    id: String(8001 + index),
    person,
    state,
    fileNo: state === approved ? `HZ08-0${4172 - index * 1315}` : null,
    compensateNum: state === approved ? stays.length - index : null,
    compensateMoney: state === approved ? (realTherapy * ratio) / 100 : null,
    addUserTime: timeText(days),
    diseaseSelection,
    cardNo,
    cardholder: person.realName,
    institution,
    therapyStartTime: dayText(days - 16),
    therapyEndTime: dayText(days - 7),
    therapyMoney,
    realTherapy,
    compensateRatio: ratio,
  }))

  const bill = (days: number, billMoney: number, state: BillState, reason?: string): Bill => ({
    disease: '支气管哮喘',
    hospital: '市第一医院',
    billTime: dayText(days),
    billType: '门诊',
    billMoney,
    state,
    reason,
    fileIds: [],
    filelist: [{ fileAddr: '/u/cms/assistance/bill.webp' }],
  })
  const bills = [
    bill(-120, 486, BillState.passed),
    bill(-62, 352, BillState.refused, '票据照片看不清金额，请重新拍摄后提交'),
    bill(-15, 628, BillState.withCity),
  ]
  // Belongs to the present period, which began 300 days ago, so the bills of 120, 62 and 15 days
  // ago all fall within it.
  const chronic = {
    id: '8101',
    person,
    period: periods[1].name,
    phone: person.phone,
    yhkh: cardNo,
    attachments: [],
    bills,
  }
  return { puts, chronics: [chronic], files: [] }
}
