/*
 * Answers the app of a merchant's staff: looking up a coupon, writing it off, and showing counts,
 * activities and past write-offs. A handler first passes through `staffIn`, which ties the caller
 * to one staff entry, and then sees the shared ledger narrowed to that entry's merchant. A
 * write-off goes through `typed`, `presented` and `demandUsable` before the ledger records it;
 * then a card's holder is asked to sign, and the holder of another coupon gets a notice. No state
 * is kept here but in the ledger.
 */
import type {
  ActivityOption,
  Clerk,
  CouponLookup,
  OngoingActivity,
  WriteOffRecord,
  WriteOffStatistics,
} from '../../../src/services/benefits'
import { CouponKind } from '../../../src/services/benefits/codes'
import { caller, ok, refusal, refuse, service, type Call } from '../../service'
import { dayText } from '../../time'
import { demandUsable, type Ledger } from './ledger'
import { centsLeft, isCard, isRunning, kindText, yuan, type Holding, type Staff, type Use } from './records'

const isToday = ({ time }: Use) => time.startsWith(dayText())

function typedCents(call: Call) {
  const text = call.get('fields').consumptionAmountD?.trim() ?? ''
  // At most seven digits and two decimals pass. "68.8" becomes 6880 cents, and rounding is needed
  // because 1.15 * 100 comes out just below 115. Empty text gives 0 and a lone dot gives NaN, so
  // both are refused below together with a plain zero.
  const cents = /^\d{0,7}(\.\d{0,2})?$/.test(text) ? Math.round(Number(text) * 100) : 0
  if (!cents) throw refusal(call, '消费金额有误')
  return cents
}

/** What a merchant's staff do: each sees and writes off only what is their own merchant's. */
export function merchant(ledger: Ledger) {
  const api = service()

  const colleaguesOf = ({ merchant }: Staff) => ledger.staff.filter(other => other.merchant === merchant)
  const clerksOf = (staff: Staff) => colleaguesOf(staff).filter(({ isManager }) => !isManager)
  const activitiesOf = ({ merchant }: Staff) => ledger.activities.filter(activity => activity.merchant === merchant)
  const usesOf = ({ merchant }: Staff) => ledger.uses.filter(use => use.holding.coupon.activity.merchant === merchant)

  /** The caller. `userId` is their back-office account, or, where a list may be one person's, that colleague. */
  function staffIn(call: Call, { mayNameColleague = false } = {}) {
    const person = caller(call)
    const staff = ledger.staff.find(one => one.person === person)
    if (!staff || !person.clerk) throw refusal(call, '您的账号没有关联商家')
    const { userId } = call.get('fields')
    // The search stays among the caller's own colleagues, so naming somebody from another merchant
    // ends in the 403 below. An empty `userId` or the caller's own account leaves `colleague`
    // undefined, which the lists read as the whole merchant.
    const colleague = mayNameColleague ? colleaguesOf(staff).find(other => other.person.id === userId) : undefined
    if (userId && userId !== person.clerk.id && !colleague) throw refusal(call, '只能使用自己的账号', 403)
    return { staff, colleague }
  }

  function presented(call: Call, isIt: (holding: Holding) => boolean) {
    const { staff } = staffIn(call)
    // The coupon is sought among all holdings, so that one of another merchant gets its own
    // refusal rather than "not found". An activity without a merchant fails that comparison too.
    const holding = ledger.holdings.find(isIt)
    if (!holding) throw refusal(call, '没有找到这张券，请核对券码')
    if (holding.coupon.activity.merchant !== staff.merchant) throw refusal(call, '该券不能在本店核销')
    demandUsable(call, holding)
    return { staff, holding }
  }
  const typed = (call: Call) => presented(call, ({ code }) => code === call.get('fields').couponsCode)
  const scanned = (call: Call) => presented(call, ({ key }) => key === call.get('fields').couponsCodeKey)

  const lookupOf = ({ holding }: { holding: Holding }): CouponLookup => ({
    realCode: holding.code,
    coupon: {
      ...holding.coupon.worth,
      couponTypeText: kindText(holding.coupon),
      cbAvailableAmount: isCard(holding.coupon) ? yuan(centsLeft(holding)) : undefined,
    },
  })
  api.post('/cardbag/app/queryByCouponCode', call => ok(call, lookupOf(typed(call))))
  api.post('/cardbag/app/scanQRcode', call => ok(call, lookupOf(scanned(call))))

  api.post('/cardbag/app/writeOffCoupon', call => {
    const { staff, holding } = typed(call)
    const { coupon, person } = holding
    // Only cards and discount coupons need an amount typed in. The others are written off at 0
    // cents, and whatever amount was sent with them is ignored.
    const cents = isCard(coupon) || coupon.worth.couponType === CouponKind.discount ? typedCents(call) : 0
    // Charges still waiting for a signature count as spent here. With 200 yuan on a card and 150
    // unsigned, 50 are left and a charge of 60 is refused, so the same money cannot be promised
    // twice.
    if (isCard(coupon) && cents > centsLeft(holding))
      return refuse(call, `卡内余额不足，还剩${yuan(centsLeft(holding))}元`)
    const use = ledger.writeOff(holding, { staff, cents })
    // A card charge is not complete until it is signed, so its holder gets a request in place of
    // the notice of success.
    if (isCard(coupon)) ledger.askToSign(use)
    else
      ledger.tell(person, '核销成功', `“${coupon.activity.name}”的${kindText(coupon)}已在${staff.merchant.name}使用。`)
    return ok(call)
  })

  api.post('/couponConsumeRule/statisticalApp', call => {
    const { staff } = staffIn(call)
    const uses = usesOf(staff)
    // `userCount` leaves managers out, while `verUserInfo` lists them as well. The total also
    // includes write-offs without a staff member, so it can exceed the sum of the `verCount`
    // figures.
    return ok(call, {
      underwayActiviteCount: activitiesOf(staff).filter(isRunning).length,
      userCount: clerksOf(staff).length,
      verificationAllCount: uses.length,
      verificationDayCount: uses.filter(isToday).length,
      verUserInfo: colleaguesOf(staff).map(one => ({
        id: one.person.id,
        isManager: Number(one.isManager),
        memberName: one.person.realName,
        verCount: uses.filter(use => use.staff === one).length,
      })),
    } satisfies WriteOffStatistics)
  })
  api.post('/couponConsumeRule/statisticalAppUserList', call => {
    const people = clerksOf(staffIn(call).staff).map(({ person }) => person)
    return ok(
      call,
      people.map(({ realName, phone }): Clerk => ({ memberName: realName, phone })),
    )
  })
  api.post('/activity/underwayActiviteApp', call => {
    const content = activitiesOf(staffIn(call).staff)
      .filter(isRunning)
      .map((one): OngoingActivity => ({
        activityName: one.name,
        publishName: one.union,
        beginTime: one.firstDay,
        endTime: one.lastDay,
      }))
    return ok(call, { content, total: content.length })
  })
  // Offers ended and coming activities as well as running ones, since past write-offs can be
  // filtered by them.
  api.post('/activity/activiteAppSelect', call => {
    const found = activitiesOf(staffIn(call, { mayNameColleague: true }).staff)
    return ok(
      call,
      found.map(({ id, name }): ActivityOption => ({ activityId: id, activityName: name })),
    )
  })

  /** The app asks for the whole history at once. */
  function answerWriteOffs(call: Call) {
    const { staff, colleague } = staffIn(call, { mayNameColleague: true })
    const { activityId, queryType } = call.get('fields')
    // The filters narrow one after another, and each lets everything through when its field is
    // absent. The ledger's order is kept, so the latest come first.
    const content = usesOf(staff)
      .filter(use => !colleague || use.staff === colleague)
      .filter(use => !activityId || use.holding.coupon.activity.id === activityId)
      .filter(use => queryType !== '2' || isToday(use))
      .map(({ holding, time }): WriteOffRecord => ({
        activityName: holding.coupon.activity.name,
        couponCode: holding.code,
        createTime: time,
      }))
    return ok(call, { content, total: content.length })
  }
  api.post('/couponConsumeRule/statisticalAppListByUserId', answerWriteOffs)
  api.post('/couponConsumeRule/statisticalAppInfoList', answerWriteOffs)

  return api
}
