import type { CodeOf } from '@/common/records'

/** `couponType`. */
export const CouponKind = { cash: 1, discount: 2, exchange: 3, gift: 4, relief: 5, card: 6, virtual: 8 } as const
export type CouponKind = CodeOf<typeof CouponKind>

/** `rangeType`: what a coupon is good for. */
export const CouponRange = { everything: 1, named: 2 } as const
export type CouponRange = CodeOf<typeof CouponRange>

/** `exchangeType`: what has to be bought for an exchange. */
export const ExchangeTerm = { leastPurchase: 1, nothing: 2 } as const
export type ExchangeTerm = CodeOf<typeof ExchangeTerm>

/** `humbleCouponType`: which figure is a virtual coupon's worth. */
export const VirtualWorth = { discount: 1, amount: 2, credit: 3 } as const
export type VirtualWorth = CodeOf<typeof VirtualWorth>

/** `cardStatus`. Early: its time has not come yet. */
export const CardStatus = { usable: 1, used: 2, expired: 3, invalid: 4, early: 5 } as const
export type CardStatus = CodeOf<typeof CardStatus>

/** `unitType`: where an activity is listed. */
export const Zone = { union: 10, merchant: 20, staff: 11 } as const
export type Zone = CodeOf<typeof Zone>
