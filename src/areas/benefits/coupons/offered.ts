/*
 * Turns coupon rows from the benefits service into what a coupon's face shows. An activity's row
 * first goes through `toActivityCoupon`, which flattens row and activity into one item and turns
 * its status codes into numbers; the predicates, the wording and `offeredFace` read only that
 * item. `virtualPanel` skips this step and builds its face straight from the row.
 */
import { codeOf, entryFor } from '@/common/records'
import { dayOf, words } from '@/components/benefits/activityCards'
import { CouponKind, type ActivityDetail, type OfferedCoupon } from '@/services/benefits'
import {
  exchangeText,
  fromText,
  giftText,
  money,
  rangeText,
  virtualValue,
  type Face,
  type TicketKind,
  type Value,
} from './faces'

function usePeriod({ useBegintime, useEndtime }: OfferedCoupon) {
  const [begin, end] = [useBegintime ?? '', useEndtime ?? '']
  // Compares only the date part. From 2024-05-01 09:00:00 to 2024-05-01 17:30:00 the days are
  // equal, so the next line gives the day once with 09:00至17:30. With both ends missing the result
  // is empty.
  if (begin.slice(0, 10) !== end.slice(0, 10)) return `${dayOf(begin)}至${dayOf(end)}`
  return begin && `${dayOf(begin)} ${begin.slice(11, 16)}至${end.slice(11, 16)}`
}

/**
 * `isReceive` is the state of this coupon and `isReceive_my` that of the whole activity;
 * `isForgone` needs both. The codes are converted here because later checks compare with `===`,
 * where a string '1' would fail.
 */
export const toActivityCoupon = (row: OfferedCoupon, activity: ActivityDetail) => ({
  id: row.couponId,
  couponsType: codeOf(row.couponType),
  /** The rule by which it is had. */
  isActive: Number(row.couponsRules),
  isReceive: Number(row.isReceive),
  isReceive_my: Number(activity.isReceive),
  xqactiveStatus: Number(row.activeStatus),
  shopName: row.verificationBusinessDtos?.[0]?.merchantName ?? '',
  businessAddress: row.businessAddress,
  sjphone: row.phone,
  kqtimes: row.fetchBegintime,
  jstimes: row.fetchEndtime,
  hdtimes: usePeriod(row),
  syzhang: row.availableAmount,
  xqdiscount: row.discount,
  xqrangeType: row.rangeType,
  xqrangeInfoText: row.rangeInfoText,
  xqreliefNum: row.reliefNum,
  xqfullNum: row.fullNum,
  xqgiveNum: row.giveNum,
  xqcouponsAmount: row.couponsAmount,
  xqexchangeArticleValue: row.exchangeArticleValue,
  xqexchangeArticleName: row.exchangeArticleName,
  xqexchangeType: row.exchangeType,
  activityName: activity.activityName,
  wapLogoAddr: row.wapLogoAddr,
})
export type ActivityCoupon = ReturnType<typeof toActivityCoupon>

export const isCashCard = ({ couponsType }: ActivityCoupon) => couponsType === CouponKind.card
export const isWrittenOff = ({ xqactiveStatus }: ActivityCoupon) => xqactiveStatus === 2
/** The member holds another coupon of the activity. */
export const isForgone = ({ isReceive_my, isReceive }: ActivityCoupon) => isReceive_my === 1 && isReceive === 0

/** The word for getting it. */
export function claimWord(item: ActivityCoupon) {
  if (item.isActive === 10) return '领取'
  return isCashCard(item) ? '抢卡' : '抢券'
}

export function buttonText(item: ActivityCoupon) {
  // Tested before `isReceive`, since a written-off coupon that is also held would otherwise read
  // 立即使用.
  if (isWrittenOff(item)) return '已核销'
  return item.isReceive === 1 ? '立即使用' : `立即${claimWord(item)}`
}

function valueOf(item: ActivityCoupon): Value | undefined {
  const range = rangeText(item.xqrangeType, item.xqrangeInfoText)
  // All five values are built before one is picked, so each expression also runs for rows of the
  // other kinds, whose figures may be absent.
  const values: Record<TicketKind, Value> = {
    [CouponKind.cash]: money(item.xqcouponsAmount, range),
    [CouponKind.discount]: { figure: item.xqdiscount, after: '折', under: [range] },
    [CouponKind.exchange]: money(
      item.xqexchangeArticleValue,
      exchangeText(item.xqexchangeType, item.xqfullNum),
      item.xqexchangeArticleName ?? '',
    ),
    [CouponKind.gift]: money(item.xqgiveNum, giftText(item.xqfullNum, item.xqgiveNum), range),
    [CouponKind.relief]: money(item.xqreliefNum, fromText(item.xqfullNum), range),
  }
  return entryFor(values, item.couponsType)
}

function claimTime({ isActive, kqtimes, jstimes }: ActivityCoupon) {
  // Rules 10 and 12 show only the start, 11 and 13 start and end. Anything else gives an empty
  // line, which `offeredFace` drops.
  if (kqtimes && [10, 12].includes(isActive)) return `领券时间：${kqtimes}`
  return kqtimes && [11, 13].includes(isActive) ? words`抢券时间：${kqtimes}至${jstimes}` : ''
}

export function offeredFace(item: ActivityCoupon): Face | undefined {
  const value = valueOf(item)
  if (!value) return undefined
  // The fallback to -1 matters because `null >= 0` is true in JavaScript: an absent amount shows
  // no count, while a real 0 shows 0张.
  const isCounted = item.isActive !== 10 && (item.syzhang ?? -1) >= 0
  return {
    kind: item.couponsType,
    value,
    title: item.shopName,
    lines: [
      words`核销地址：${item.businessAddress}`,
      claimTime(item),
      `核销时间：${item.hdtimes}`,
      words`商家电话：${item.sjphone}`,
      isCounted ? `剩余张数：${item.syzhang}张` : '',
    ].filter(Boolean),
    button: buttonText(item),
    isGrey: isWrittenOff(item) || isForgone(item),
  }
}

export function virtualPanel(row: OfferedCoupon): Face {
  // Kept apart so that an empty end day also leaves out the dash before it.
  const lastDay = dayOf(row.fetchEndtime)
  return {
    kind: CouponKind.virtual,
    value: virtualValue(row),
    title: row.couponName,
    lines: [
      `抢券时间：${dayOf(row.fetchBegintime)} ${lastDay && `-${lastDay}`}`,
      `核销时间：${dayOf(row.useBegintime)} - ${dayOf(row.useEndtime)}`,
      words`负责人电话：${row.phone}`,
      words`剩余张数：${row.availableAmount}`,
    ],
    button: Number(row.isReceive) === 1 ? '立即使用' : '立即抢券',
    hasSmallTarget: true,
  }
}
