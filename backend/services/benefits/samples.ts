/*
 * Fills a new ledger with sample activities, merchant staff, held coupons, write-offs, favourites
 * and notices, and hands out prize coupons later on. `activityOf` turns a catalogue sample into an
 * activity with its coupons, and both the zones and the prizes are built through it. `addSamples`
 * relies on order: activities and staff must be in place before coupons are given, and events are
 * entered from the oldest to the latest because the ledger puts each new one in front.
 */
import { CouponRange, Zone } from '../../../src/services/benefits/codes'
import { MemberStatus } from '../../../src/services/membership/codes'
import { inventIdNumber } from '../../idNumbers'
import { addResident } from '../../people'
import { dayText, timeText } from '../../time'
import type { Person, Town } from '../../town'
import { cinema, market, merchantZone, prizeCoupons, staffZone, unionZone, type Sample } from './catalogue'
import type { Ledger } from './ledger'
import type { Activity, Staff } from './records'

function activityOf(id: string, unitType: Zone, sample: Sample): Activity {
  // `days` is unpacked before `usableFrom`, whose default reads it: unless the sample says
  // otherwise, a coupon can be used from the activity's first day.
  const {
    name,
    text,
    picture,
    days,
    union = '市总工会',
    at,
    offers = [],
    channel,
    rule = 10,
    left,
    usableFrom = days[0],
  } = sample
  // Starts without coupons because each coupon points back to its activity, which has to exist
  // first.
  const activity: Activity = {
    id,
    unitType,
    name,
    union,
    merchant: at,
    picture: `/u/cms/benefits/${picture}.webp`,
    html: `<p>${text}</p>${offers.length ? '<p>工会会员专享，<strong>每人限领一张</strong>，不兑换现金。</p>' : ''}`,
    firstDay: dayText(days[0]),
    lastDay: dayText(days[1]),
    isFeatured: !!sample.isFeatured,
    coupons: [],
  }
  // Ids count from 1 in the order of the offers: the second offer of `a103` is `a103-2`.
  // `addSamples` names coupons by these ids, so reordering a sample's offers changes what it
  // gives.
  activity.coupons = offers.map((worth, index) => ({
    id: `${id}-${index + 1}`,
    activity,
    worth: { rangeType: CouponRange.everything, ...worth },
    channel,
    rule,
    left,
    usableFrom: dayText(usableFrom),
  }))
  return activity
}

const zoneOf = (unitType: Zone, samples: Record<string, Sample>) =>
  Object.entries(samples).map(([id, sample]) => activityOf(id, unitType, sample))

const sampleActivities = () => [
  ...zoneOf(Zone.union, unionZone),
  ...zoneOf(Zone.merchant, merchantZone),
  ...zoneOf(Zone.staff, staffZone),
]

/** A prize's activity joins no list: nobody can find or claim it. */
export function givePrize(ledger: Ledger, person: Person, name: string) {
  // `name` must be a key of `prizeCoupons`. Only the sample's first offer is handed over, so a
  // prize needs at least one.
  const sample = prizeCoupons[name]
  ledger.give(person, activityOf(`prize-${sample.picture}`, Zone.union, sample).coupons[0]).isDirect = true
  ledger.tell(person, '奖品已到账', `您在幸运抽奖中抽中的${name}已放入“我的优惠券”。`)
}

function sampleStaff(town: Town): Staff[] {
  const hire = (phone: string, name: string, id: string, unit: string, idNumber: string) =>
    addResident(town, {
      phone,
      name,
      status: MemberStatus.found,
      union: '商贸服务行业工会',
      unit,
      idNumber,
      clerk: { id, ext3: `${unit} ${name}` },
    })
  const manager = hire('13800002201', '钱国栋', 'm502', market.name, inventIdNumber('1980-09-14', 21))
  const usher = hire('13800002202', '吴晓月', 'm503', cinema.name, inventIdNumber('1997-03-22', 44))
  // `addSamples` takes the first two entries by position as clerk and manager. The first person is
  // looked up rather than added, and so must already live in the town.
  return [
    { person: town.byPhone('13800002011')!, merchant: market, isManager: false },
    { person: manager, merchant: market, isManager: true },
    { person: usher, merchant: cinema, isManager: false },
  ]
}

export function addSamples(town: Town, ledger: Ledger) {
  // `couponBy` searches these activities, so any `give` before this line would find no coupon.
  ledger.activities = sampleActivities()
  ledger.staff = sampleStaff(town)
  const [clerk, manager] = ledger.staff
  const member = town.byPhone('13800002046')!
  const give = (couponId: string, phone = member.phone) => ledger.give(town.byPhone(phone)!, ledger.couponBy(couponId)!)
  const signature = '/u/cms/benefits/signature.webp'
  const at = (days: number, time: string) => `${dayText(days)} ${time}`

  const summerCard = give('a120-1')
  // Write-offs go from 120 days ago up to now. Each goes to the front of the ledger's list, so
  // this order leaves the latest on top.
  ledger.writeOff(summerCard, { staff: manager, time: at(-120, '18:42:10'), cents: 10_000, signature })
  give('b220-1')
  // No staff member is named: the holder wrote this one off, so it counts for the merchant but for
  // no clerk.
  ledger.writeOff(give('a121-1'), { time: at(-45, '21:05:33') })
  const birthdayCard = give('a109-1')
  ledger.writeOff(birthdayCard, { staff: clerk, time: at(-18, '19:12:45'), cents: 6880, signature })
  ledger.writeOff(give('b207-1'), { staff: clerk, time: at(-9, '10:26:08') })
  // The second signed charge on this card: 6880 and 2350 cents make 9230, so its figures show
  // 92.30 yuan spent.
  ledger.writeOff(birthdayCard, { staff: manager, time: at(-4, '17:58:21'), cents: 2350, signature })
  // A revoked coupon without uses reports itself as invalid, whatever its dates say.
  give('b203-1').isRevoked = true
  for (const couponId of ['a106-1', 'a111-1', 'b202-1', 'a101-1', 'b206-1']) give(couponId)
  give('c302-1').isDirect = true

  give('a101-1', '13800002016')
  ledger.writeOff(give('a103-2', '13800002015'), { staff: clerk, time: at(-1, '12:31:54') })
  // Without a time it happens now, which gives the merchant's count for today something to show.
  ledger.writeOff(give('a103-1', '13800002014'), { staff: clerk })

  const favourites = { a102: '10', a108: '10', b201: '20', b206: '20' }
  for (const [id, collectType] of Object.entries(favourites))
    ledger.favourites.push({ person: member, activity: ledger.activities.find(one => one.id === id)!, collectType })

  // The welcome is told first so that it ends up below the two newer notices. `tell` does not sort
  // by the time it is given.
  for (const person of town.people)
    ledger.tell(person, '欢迎来到家普惠', '工会会员可以在这里领取优惠券和兑换卡，新活动每周上线。', timeText(-30))
  ledger.tell(
    member,
    '电动车检修券已失效',
    '顺达车行调整了服务网点，您领取的检修券已作废，给您带来不便十分抱歉。',
    timeText(-5),
  )
  ledger.tell(
    member,
    '您收到一张夜班加餐券',
    '城东物流工会委员会送您一张12元加餐券，已放入“我的优惠券”。',
    timeText(-1),
  )
}
