/*
 * Offers check-up events and keeps who has signed up or arrived, in memory for each town. One edit
 * call handles signing up, checking in and cancelling, and the requested status says which is
 * meant. It writes to the event's `people` map, from which the lists and the detail page take
 * their counts and the caller's own state.
 */
import type { HealthEvent, HealthEventDetail } from '../../src/services/health'
import { Attendance, CheckUpStatus } from '../../src/services/health/codes'
import { caller, ok, refusal, refuse, service, type Call } from '../service'
import { dayText } from '../time'
import type { Person, Town } from '../town'

/**
 * The value for no attendance doubles as the request to cancel, hence the other name.
 */
const { none: cancelled, signedUp, arrived } = Attendance
const { open, ended } = CheckUpStatus

const station = '城东区工人路18号 职工服务中心二楼健康驿站'
const fasting = '体检前一天晚上十点后请勿进食，当天空腹前来，并带上身份证。到场后在“我的家”里扫一扫签到码。'
const easy = '无需空腹，请穿宽松的衣服，提前十分钟到场。到场后在“我的家”里扫一扫签到码。'

/** `others` have signed up at their unions' desks. */
const checkUps = [
  {
    id: '1001',
    name: '新春职工健康体检',
    days: 6,
    places: 120,
    others: 86,
    remark: fasting,
    units: ['城东物流工会委员会', '环卫工会', '港口装卸工会'],
  },
  {
    id: '1002',
    name: '一线职工颈肩腰腿专项筛查',
    days: 11,
    places: 30,
    others: 12,
    remark: easy,
    units: ['快递行业工会', '重型机械厂工会', '城东物流工会委员会'],
  },
  {
    id: '1003',
    name: '夜班职工睡眠与血压评估',
    days: 18,
    places: 40,
    others: 9,
    remark: easy,
    units: ['卫生健康工会', '市轨道交通工会'],
  },
  {
    id: '1004',
    name: '中医体质辨识与经络调理体验',
    days: 3,
    places: 20,
    others: 20,
    remark: easy,
    units: ['全市各级工会'],
  },
  {
    id: '1005',
    name: '户外劳动者心脑血管筛查',
    days: -24,
    places: 80,
    others: 77,
    remark: fasting,
    units: ['环卫工会', '城东物流工会委员会'],
  },
  { id: '1006', name: '教职工咽喉与视力专场', days: -52, places: 60, others: 60, remark: easy, units: ['教育工会'] },
]

export function health(town: Town) {
  const api = service()
  // The map is new for each town, while the rows themselves are shared constants. The status is
  // worked out once, here, from the sign of `days`, which counts from today.
  const events = checkUps.map(row => ({
    ...row,
    status: row.days < 0 ? ended : open,
    people: new Map<Person, Attendance>(),
  }))
  type CheckUp = (typeof events)[number]
  // These two use positions: the first event is an open one and the fifth has ended, so reordering
  // `checkUps` changes what the first resident starts with.
  events[0].people.set(town.people[0], signedUp)
  events[4].people.set(town.people[0], arrived)

  // `enterCount` joins the fixed number from the desks with the sign-ups made here: the first
  // event starts at 86 + 1 = 87. `answerCount` carries the number of places.
  const rowOf = ({ id, name, status, days, places, others, people }: CheckUp): HealthEvent => ({
    id,
    name,
    status,
    timingStart: `${dayText(days)} 08:30`,
    enterCount: others + people.size,
    answerCount: places,
  })

  function eventOf(call: Call, id: string) {
    const event = events.find(event => event.id === id)
    if (!event) throw refusal(call, '没有找到这场体检')
    return event
  }

  api.post('/api/health/tbHealth/qryTbHealthAllByIdCard', call => {
    caller(call, 'idCard')
    return ok(call, events.map(rowOf))
  })

  api.post('/api/health/tbHealth/qryTbHealthUserByIdCard', call => {
    const person = caller(call, 'idCard')
    // Someone who has arrived is still in the map, so attended events stay in this list next to
    // the coming ones.
    return ok(call, events.filter(({ people }) => people.has(person)).map(rowOf))
  })

  api.post('/api/health/tbHealth/selectOneByApp', call => {
    const person = caller(call, 'idCard')
    const event = eventOf(call, call.get('fields').id)
    // Someone absent from the map is reported with the cancelled value, so never having signed up
    // and having cancelled look the same. The units travel as JSON text inside the answer.
    return ok(call, {
      ...rowOf(event),
      isCom: event.people.get(person) ?? cancelled,
      answerStr: JSON.stringify(event.units.map(unitName => ({ unitName }))),
      answerAddr: station,
      remark: event.remark,
    } satisfies HealthEventDetail)
  })

  api.post('/api/health/tbHealthPer/editTbHealthPer', call => {
    const person = caller(call, 'idCard')
    const { healthId, status } = call.get('fields')
    if (!person.idCard) return refuse(call, '请先完成实名认证')
    const event = eventOf(call, healthId)
    const { people, places, others, name } = event
    // Stands before the three branches, so an ended event can be neither joined, checked in to nor
    // cancelled.
    if (event.status !== open) return refuse(call, '这场体检已经结束了')
    // Deleting gives the place back. Cancelling without a sign-up changes nothing and gets the
    // same answer.
    if (status === cancelled) {
      people.delete(person)
      return ok(call, null, 0, '已取消报名')
    }
    if (status === arrived) {
      if (!people.has(person)) return refuse(call, '您还没有报名这场体检')
      // Overwrites the sign-up, so the count does not grow, and checking in twice gives the same
      // result.
      people.set(person, arrived)
      return ok(call, null, 0, `签到成功，欢迎参加${name}`)
    }
    if (status !== signedUp) return refuse(call, '请求的内容有误')
    // Asked before the places are counted, so a member who is already in hears that and not that
    // the event is full.
    if (people.has(person)) return refuse(call, '您已经报过名了')
    // With 20 others and 20 places the event is full from the start; with 12 of 30, another 18 can
    // sign up. Nothing is awaited between this check and the write, so two requests cannot take
    // the same last place.
    if (others + people.size >= places) return refuse(call, '名额已满，请看看其他场次')
    people.set(person, signedUp)
    return ok(call, null, 0, '报名成功')
  })

  return api
}
