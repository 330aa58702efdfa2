import type { BenefitActivity, CouponTerms, CouponWorth } from '../../../src/services/benefits'
import { CardStatus, CouponKind, type Zone } from '../../../src/services/benefits/codes'
import { dayText } from '../../time'
import type { Person } from '../../town'

export interface Merchant {
  name: string
  address: string
  phone: string
}

export interface Staff {
  person: Person
  merchant: Merchant
  isManager: boolean
}

export interface Activity {
  id: string
  /** One of `Zone`. */
  unitType: Zone
  name: string
  union: string
  merchant?: Merchant
  picture: string
  html: string
  firstDay: string
  lastDay: string
  isFeatured: boolean
  coupons: Coupon[]
}

export interface Coupon {
  id: string
  activity: Activity
  worth: CouponWorth
  channel?: 'SELF' | 'CYL'
  rule: number
  /** How many are still to be had, where they are counted. */
  left?: number
  usableFrom: string
}

/** A coupon or cash card in a member's bag. */
export interface Holding {
  id: string
  person: Person
  coupon: Coupon
  code: string
  /** What its QR picture says. */
  key: string
  virtualCode?: string
  isDirect?: boolean
  isRevoked?: boolean
  uses: Use[]
}

/** A write-off. Of a cash card it is one charge, whose money is held from then on and spent once it is signed. */
export interface Use {
  id: string
  holding: Holding
  /** Nobody, where the member wrote it off. */
  staff?: Staff
  time: string
  /** A charge's amount, or the price before a discount. */
  cents: number
  signature?: string
  /** When the member's phone was last asked to sign. */
  askedAt?: number
}

const kindTexts: Record<CouponKind, string> = {
  [CouponKind.cash]: '现金券',
  [CouponKind.discount]: '折扣券',
  [CouponKind.exchange]: '兑换券',
  [CouponKind.gift]: '满赠券',
  [CouponKind.relief]: '满减券',
  [CouponKind.card]: '实物兑换卡',
  [CouponKind.virtual]: '虚拟券',
}
export const kindText = ({ worth }: Coupon) => kindTexts[worth.couponType]
export const isCard = ({ worth }: Coupon) => worth.couponType === CouponKind.card
export const isVirtual = ({ worth }: Coupon) => worth.couponType === CouponKind.virtual
export const isRunning = ({ firstDay, lastDay }: Activity) => firstDay <= dayText() && dayText() <= lastDay

/** Money is added up in whole cents, and turns into yuan only on its way out. */
export const yuan = (cents: number) => cents / 100
export const centsOf = (uses: Use[]) => uses.reduce((sum, { cents }) => sum + cents, 0)
const faceCents = ({ coupon }: Holding) => Math.round((coupon.worth.couponsAmount ?? 0) * 100)
export const centsLeft = (card: Holding) => faceCents(card) - centsOf(card.uses)
export const signedCharges = (card: Holding) => card.uses.filter(({ signature }) => signature)

/** The card's figures as they stood right after this charge. */
export function figuresOf(charge: Use) {
  const { holding: card } = charge
  const spent = centsOf(card.uses.slice(0, card.uses.indexOf(charge) + 1))
  return {
    transAmount: yuan(charge.cents),
    transTotalAmount: yuan(spent),
    cardBalance: yuan(faceCents(card) - spent),
    couponsAmount: yuan(faceCents(card)),
  }
}

export function statusOf(holding: Holding) {
  const { coupon } = holding
  const isUsed = isCard(coupon) ? centsOf(signedCharges(holding)) === faceCents(holding) : holding.uses.length > 0
  if (isUsed) return CardStatus.used
  if (holding.isRevoked) return CardStatus.invalid
  if (dayText() > coupon.activity.lastDay) return CardStatus.expired
  return dayText() < coupon.usableFrom ? CardStatus.early : CardStatus.usable
}

export const activityRow = (activity: Activity): BenefitActivity => ({
  activityId: activity.id,
  activityName: activity.name,
  publishLaborun: activity.union,
  verificationMerchantName: activity.merchant?.name ?? '',
  beginTime: activity.firstDay,
  endTime: activity.lastDay,
  wapPicAddr: activity.picture,
  hxFlag: Number(activity.coupons.length > 0),
  unitType: activity.unitType,
})

export const termsOf = (coupon: Coupon): CouponTerms => ({
  ...coupon.worth,
  businessAddress: coupon.activity.merchant?.address ?? '',
  phone: coupon.activity.merchant?.phone ?? '',
  fetchBegintime: `${coupon.activity.firstDay} 00:00`,
  fetchEndtime: `${coupon.activity.lastDay} 23:59`,
  useBegintime: `${coupon.usableFrom} 00:00`,
  useEndtime: `${coupon.activity.lastDay} 23:59`,
  wapLogoAddr: isCard(coupon) ? '/u/cms/benefits/card.webp' : undefined,
})
