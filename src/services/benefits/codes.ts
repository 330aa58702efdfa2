/** `couponType`. */
export const CouponKind = { cash: 1, discount: 2, exchange: 3, gift: 4, relief: 5, card: 6, virtual: 8 } as const
/** `rangeType`: what a coupon is good for. */
export const CouponRange = { everything: 1, named: 2 } as const
/** `exchangeType`: what has to be bought for an exchange. */
export const ExchangeTerm = { leastPurchase: 1, nothing: 2 } as const
/** `humbleCouponType`: which figure is a virtual coupon's worth. */
export const VirtualWorth = { discount: 1, amount: 2, credit: 3 } as const
/** `cardStatus`. Early: its time has not come yet. */
export const CardStatus = { usable: 1, used: 2, expired: 3, invalid: 4, early: 5 } as const
/** `unitType`: where an activity is listed. */
export const Zone = { union: 10, merchant: 20, staff: 11 } as const
