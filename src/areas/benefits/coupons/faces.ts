import type { Numeric } from '@/common/records'
import { words } from '@/components/benefits/activityCards'
import { CouponRange, ExchangeTerm, VirtualWorth, type CouponKind, type CouponWorth } from '@/services/benefits'

/** The kinds that a merchant takes by what they are worth. A cash card and a virtual coupon are drawn in their own way. */
export type TicketKind = Exclude<CouponKind, typeof CouponKind.card | typeof CouponKind.virtual>

/** What a coupon is worth: a figure between its signs, or the name of a thing, with the conditions under it. */
export interface Value {
  before?: string
  figure?: Numeric | null
  after?: string
  name?: string
  under: string[]
}

/** Everything that `CouponFace` draws. */
export interface Face {
  /** Chooses the picture and the colour. */
  kind: CouponKind
  value: Value
  title: string
  lines: string[]
  button?: string
  /** Only the button takes a tap, not the whole coupon. */
  hasSmallTarget?: boolean
  isGrey?: boolean
  isDirect?: boolean
  stamp?: string
}

/** What the stub says, in one line. */
export const spokenWorth = ({ value: { before = '', figure = '', after = '', name, under } }: Face) =>
  [name ?? `${before}${figure}${after}`, ...under].join(' ')

export const money = (figure: Value['figure'], ...under: string[]): Value => ({ before: '￥', figure, under })

export const rangeText = (rangeType?: CouponRange, rangeInfoText?: string) =>
  Number(rangeType) === CouponRange.everything ? '全场可用' : words`${rangeInfoText}可用`
export const fromText = (fullNum?: number) => words`满${fullNum}元可用`
export const giftText = (fullNum?: number, giveNum?: number) => words`满${fullNum}赠${giveNum}`
export const exchangeText = (exchangeType?: ExchangeTerm, fullNum?: number) =>
  Number(exchangeType) === ExchangeTerm.nothing ? '全场可用' : fromText(fullNum)

export function virtualValue({ humbleCouponType, discount, couponsAmount, creditNum }: CouponWorth): Value {
  if (Number(humbleCouponType) === VirtualWorth.discount) return { figure: discount, after: '折', under: [] }
  return money(Number(humbleCouponType) === VirtualWorth.amount ? couponsAmount : creditNum)
}
