/*
 * Fills a town with sample people, so that every membership status can be tried with an account of
 * its own. Each resident is a plain description; addResident turns it into an account in the town
 * and then, if there is an ID number, into an application or a member record in the town's
 * members. The status is not stored anywhere: it is brought about by those entries and by whether
 * the account is bound, and Members.statusOf works it out from them again. An account must
 * therefore exist before its standing is set up, and a card can be claimed only after that.
 */
import { MemberStatus } from '../src/services/membership/codes'
import { inventIdNumber } from './idNumbers'
import type { Member } from './members'
import { timeText } from './time'
import { md5, type Person, type Town } from './town'

/** Everybody's password. */
export const samplePassword = 'Velmora@2026#Hi'

/**
 * The fields of Person given here, such as clerk or lawyerId, go to the account as they are; the
 * others describe the membership.
 */
export interface Resident extends Partial<Person> {
  /**
   * Must be unique, and so must its last four digits, as they make the account's id: 13800002046
   * becomes u2046.
   */
  phone: string
  /** What the membership service says of them. */
  status: MemberStatus
  /**
   * The name in the union's records; it also serves as nickname where none is given.
   */
  name: string
  /**
   * Without it there is neither an application nor a record, so the person can only be a stranger.
   */
  idNumber?: string
  union?: string
  unit?: string
  isNeedyWorker?: boolean
  /**
   * Has an effect only for those who are joined or found, as a card needs a bound membership that
   * has not ended.
   */
  hasCard?: boolean
}

const { joined, refused, inReview, stranger, unbound, left, moved, found } = MemberStatus

/**
 * The tests look people up by phone and name and expect their exact status. The second argument of
 * inventIdNumber also decides the sex: odd for a man, even for a woman, as 18 for 林小满.
 */
const residents: Resident[] = [
  {
    phone: '13800002046',
    status: joined,
    name: '林小满',
    avatar: 'bear',
    hasCard: true,
    idNumber: inventIdNumber('1994-05-20', 18),
    union: '城东物流工会委员会',
    unit: '城东物流分拨中心',
  },
  {
    phone: '13800002001',
    status: refused,
    name: '周大川',
    nickName: '大川',
    avatar: 'tiger',
    idNumber: inventIdNumber('1988-03-11', 23),
    union: '城北餐饮行业工会',
    unit: '老街面馆',
  },
  {
    phone: '13800002002',
    status: inReview,
    name: '何佳怡',
    nickName: '佳怡',
    avatar: 'rabbit',
    idNumber: inventIdNumber('1999-09-02', 42),
    union: '高新区互联网行业工会',
    unit: '云帆软件',
  },
  { phone: '13800002003', status: stranger, name: '许一鸣', nickName: '' },
  {
    phone: '13800002004',
    status: unbound,
    name: '罗思远',
    nickName: '思远',
    avatar: 'panda',
    idNumber: inventIdNumber('1991-12-08', 57),
    union: '市轨道交通工会',
    unit: '地铁三号线车辆段',
  },
  {
    phone: '13800002005',
    status: left,
    name: '郑小舟',
    nickName: '小舟',
    avatar: 'penguin',
    idNumber: inventIdNumber('1985-06-30', 63),
    union: '港口装卸工会',
    unit: '南港码头',
  },
  {
    phone: '13800002006',
    status: moved,
    name: '宋雨桐',
    nickName: '雨桐',
    avatar: 'cat',
    idNumber: inventIdNumber('1996-01-17', 86),
    union: '教育工会',
    unit: '实验小学',
  },
  {
    phone: '13800002007',
    status: found,
    name: '赵铁军',
    nickName: '铁军',
    avatar: 'worker',
    idNumber: inventIdNumber('1979-08-01', 71),
    union: '重型机械厂工会',
    unit: '总装车间',
  },
  {
    phone: '13800002011',
    status: found,
    name: '孙丽华',
    nickName: '丽华',
    avatar: 'fox',
    hasCard: true,
    clerk: { id: 'm501', ext3: '家家超市 孙丽华' },
    idNumber: inventIdNumber('1990-10-25', 36),
    union: '商贸服务行业工会',
    unit: '家家超市',
  },
  {
    phone: '13800002012',
    status: found,
    name: '陈明远',
    nickName: '陈明远律师',
    avatar: 'lawyer',
    hasCard: true,
    lawyerId: 'l301',
    idNumber: inventIdNumber('1982-04-15', 95),
    union: '法律服务行业工会',
    unit: '明远律师事务所',
  },
  {
    phone: '13800002013',
    status: stranger,
    name: '苏静',
    nickName: '苏静老师',
    avatar: 'counsellor',
    doctorId: 'd401',
  },
  {
    phone: '13800002014',
    status: found,
    name: '高志强',
    nickName: '志强',
    avatar: 'mechanic',
    hasCard: true,
    isSurveyor: true,
    idNumber: inventIdNumber('1976-11-19', 13),
    union: '社区工会联合会',
    unit: '青石桥社区',
  },
  {
    phone: '13800002015',
    status: found,
    name: '马晓东',
    nickName: '晓东',
    hasCard: true,
    isNeedyWorker: true,
    idNumber: inventIdNumber('1983-02-27', 59),
    union: '环卫工会',
    unit: '城东环卫所',
  },
  {
    phone: '13800002016',
    status: found,
    name: '杨帆',
    avatar: 'doctor',
    hasCard: true,
    idNumber: inventIdNumber('1995-07-07', 78),
    union: '卫生健康工会',
    unit: '市第一医院',
  },
]

/**
 * Any other status gives undefined here, which marks a membership that goes on.
 */
const endings: Record<string, Member['ended']> = { [left]: 'left', [moved]: 'moved' }

/** Gives a sample person an account and their standing in the union. A service adds those whom only it needs. */
export function addResident(town: Town, resident: Resident) {
  // Whatever is not picked out by name below ends up in `rest` and goes to the account unchanged,
  // the phone included.
  const { members } = town
  const {
    name,
    status,
    idNumber,
    union = '',
    unit = '',
    isNeedyWorker,
    hasCard,
    nickName = name,
    avatar,
    ...rest
  } = resident
  // Checked before anything is added, so a clash leaves the town as it was. It also means that
  // moveIn can run only once for a town.
  if (town.byPhone(rest.phone)) throw new Error(`Two sample people have the number ${rest.phone}`)
  const person = town.addPerson(rest.phone, md5(samplePassword), {
    // The same at every start, whichever service comes first.
    id: `u${rest.phone.slice(-4)}`,
    ...rest,
    nickName,
    avatar: avatar ? `/u/cms/people/${avatar}.webp` : '',
  })
  if (!idNumber) return person
  // These three come from an application; the others are records that the union has had all along.
  if (status === joined || status === refused || status === inReview) {
    // The offsets keep the order of events: applied at -433 and accepted at -430, or applied at -9
    // and refused at -6.
    const application = members.apply(
      person,
      { cardNo: idNumber, memName: name, laborunName: union, unitName: unit },
      timeText(status === joined ? -433 : -9),
    )
    // Accepting adds the record and binds the account, so neither is done here. For somebody in
    // review nothing follows, and the application stays open.
    if (status === joined) members.accept(application, timeText(-430))
    if (status === refused) members.refuse(application, '单位名称与营业执照不一致，请核对后重新申请', timeText(-6))
  } else {
    // The phone matters: statusOf finds unbound, left and moved people only by it, as their
    // accounts are not bound.
    members.records.push({
      idCard: idNumber,
      memName: name,
      phone: person.phone,
      laborunName: union,
      unitName: unit,
      memshipTime: timeText(-800),
      isNeedyWorker,
      ended: endings[status],
    })
    // Binding is all that sets found apart from unbound. Those who left or moved stay unbound too.
    if (status === found) members.bind(person, { idCard: idNumber, memName: name })
  }
  // Asked anew, because the record may have come from either branch. Card numbers are counted up
  // with each claim, so the order of the residents decides who gets which.
  const member = members.membershipOf(person)
  if (member && hasCard) members.claimCard(member)
  return person
}

/**
 * The order counts, as a test takes the first person of the town for 林小满. A new account with the
 * number of the record added last is unbound from its first moment, because statusOf matches the
 * phone.
 */
export function moveIn(town: Town) {
  for (const resident of residents) addResident(town, resident)
  // Has no account yet: whoever registers this number can pass the real-name check with this identity.
  town.members.records.push({
    idCard: inventIdNumber('1998-04-06', 29),
    memName: '丁一航',
    phone: '13800002099',
    laborunName: '快递行业工会',
    unitName: '顺路快递',
    memshipTime: timeText(-90),
  })
}
