/*
 * Serves the lists, details, favourites and coupon claims of activities, working on the one ledger
 * passed in. Lists show running activities, while a lookup by id also finds those that have ended
 * or not yet begun. Handlers first settle who is asking, through caller or visitor, and then
 * search the ledger by person and id. A claim lowers the stock, gives the coupon to the person and
 * tells them so.
 */
import type { ActivityDetail, FavouriteRecord, OfferedCoupon } from '../../../src/services/benefits'
import { CardStatus, Zone } from '../../../src/services/benefits/codes'
import { answerPage, caller, ok, refusal, refuse, service, type Call } from '../../service'
import { escapeHtml, type Ledger } from './ledger'
import { activityRow, isRunning, kindText, statusOf, termsOf, type Coupon, type Holding } from './records'

/**
 * The keys are path segments: each gets its own queryPage route that lists one zone.
 */
const zones = { activity: Zone.union, merchantActivity: Zone.merchant, grassrootsActivity: Zone.staff }

/** Anybody may look; who is logged in also sees what is theirs. */
const visitor = (call: Call) => (call.req.header('token') ? caller(call, 'userId') : undefined)

/**
 * held is the person's holding in the activity, perhaps of another coupon. If the second coupon of
 * a103 was taken, only that one gets isReceive 1, although the activity as a whole reports 1 too.
 */
const offerOf = (coupon: Coupon, held?: Holding): OfferedCoupon => ({
  ...termsOf(coupon),
  couponId: coupon.id,
  couponName: coupon.activity.name,
  couponsRules: coupon.rule,
  availableAmount: coupon.left,
  isReceive: Number(held?.coupon === coupon),
  activeStatus: held?.coupon === coupon && statusOf(held) === CardStatus.used ? 2 : 1,
  verificationBusinessDtos: coupon.activity.merchant?.name ? [{ merchantName: coupon.activity.merchant.name }] : [],
})

/** Finding activities, keeping them as favourites, and claiming their coupons. */
export function activities(ledger: Ledger) {
  const api = service()
  const running = () => ledger.activities.filter(isRunning)

  function named(call: Call, field: string) {
    const activity = ledger.activities.find(({ id }) => id === call.get('fields')[field])
    // Throwing ends the request, so handlers can use the returned activity without a check.
    if (!activity) throw refusal(call, '活动不存在或已下架')
    return activity
  }

  for (const [path, unitType] of Object.entries(zones)) {
    api.post(`/${path}/app/queryPage`, call => {
      caller(call, 'userId')
      const found = running().filter(activity => activity.unitType === unitType)
      return answerPage(call, found.map(activityRow))
    })
  }
  api.post('/activity/app/searchQueryPage', call => {
    // The result is not used, but a request that carries a token still goes through caller.
    visitor(call)
    const { activityName = '', isFeatured } = call.get('fields')
    // A missing or blank activityName matches each name. isFeatured narrows the list only when it
    // is the text '1'.
    const found = running().filter(
      one => one.name.includes(activityName.trim()) && (isFeatured !== '1' || one.isFeatured),
    )
    return answerPage(call, found.map(activityRow))
  })

  api.post('/activity/app/query', call => {
    const activity = named(call, 'activityId')
    const held = ledger.heldIn(activity, visitor(call))
    return ok(call, {
      ...activityRow(activity),
      activityDesc: escapeHtml(activity.html),
      isReceive: Number(!!held),
      couponDtos: activity.coupons.map(coupon => offerOf(coupon, held)),
    } satisfies ActivityDetail)
  })
  api.post('/activity/app/visitCountAdd', call => {
    visitor(call)
    named(call, 'activityId')
    return ok(call)
  })

  function favouritesOf(call: Call) {
    const person = caller(call, 'userId')
    return ledger.favourites.filter(favourite => favourite.person === person)
  }
  const favouriteIn = (call: Call) =>
    favouritesOf(call).find(({ activity }) => activity.id === call.get('fields').typeId)

  api.post('/app/collect/query', call => ok(call, !!favouriteIn(call)))
  api.post('/app/collect/add', call => {
    const activity = named(call, 'typeId')
    const collectType = call.get('fields').collectType || String(activity.unitType)
    // Adding twice changes nothing, not even the collectType. New favourites go to the front, so
    // the latest comes first.
    if (!favouriteIn(call)) ledger.favourites.unshift({ person: caller(call), activity, collectType })
    return ok(call)
  })
  api.post('/app/collect/delete', call => {
    // If there is no such favourite, unwanted is undefined, nothing is filtered out and the answer
    // is still ok.
    const unwanted = favouriteIn(call)
    ledger.favourites = ledger.favourites.filter(favourite => favourite !== unwanted)
    return ok(call)
  })
  api.post('/app/collect/queryPage', call => {
    const found = favouritesOf(call).filter(({ collectType }) => collectType === call.get('fields').collectType)
    return answerPage(
      call,
      found.map(({ activity }): FavouriteRecord => ({ activityDto: activityRow(activity) })),
    )
  })

  // Nothing is awaited between the count and the gift, so the last coupon can't go twice.
  api.post('/cardbag/app/receiveCoupon', call => {
    const person = caller(call, 'userId')
    const coupon = ledger.couponBy(call.get('fields').couponId)
    if (!coupon) return refuse(call, '优惠券不存在或已下架')
    if (!call.get('town').members.membershipOf(person)) return refuse(call, '工会会员才能领取，请先入会')
    if (!isRunning(coupon.activity)) return refuse(call, '现在不在领取时间内')
    if (ledger.heldIn(coupon.activity, person)) return refuse(call, '每人限领一张，您已经领取过了')
    // An undefined left means no limit and passes both lines untouched. A stock of 1 drops to 0
    // for the first claimant, and the next one is refused here.
    if (coupon.left === 0) return refuse(call, '来晚一步，已经被抢完了')
    if (coupon.left) coupon.left--
    ledger.give(person, coupon)
    ledger.tell(
      person,
      '领取成功',
      `“${coupon.activity.name}”的${kindText(coupon)}已到账，请在${coupon.activity.lastDay}前使用。`,
    )
    return ok(call, null, 0, '抢券成功，已放入我的优惠券')
  })

  return api
}
