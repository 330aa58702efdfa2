/*
 * Compares the wording of coupons across the places that show them: offered, held, past and in the
 * older boxes. Most cases reduce a face to the single line of `spokenWorth`, so that one text
 * stands for sign, figure and conditions. The last test covers the lines of activity cards
 * instead.
 */
import { expect, test } from 'vitest'
import { activityList, aList, unionCard } from '@/components/benefits/activityCards'
import type { ActivityDetail, CouponKind, MemberCoupon, OfferedCoupon } from '@/services/benefits'
import { boxFace, indexFace } from '../unplaced/boxes'
import { spokenWorth, type Face } from './faces'
import { toCouponCard, youhuiJuan, youhuiJuanNouse } from './held'
import { offeredFace, toActivityCoupon } from './offered'

/**
 * One set of terms serves all kinds. The figures differ from each other, so a face that reads the
 * wrong field shows a wrong number.
 */
const terms = {
  couponsAmount: 20,
  discount: 8.5,
  fullNum: 100,
  giveNum: 15,
  reliefNum: 40,
  exchangeArticleName: '大米',
  exchangeArticleValue: 45,
  rangeInfoText: '生鲜',
  couponsRules: 10,
  isReceive: 0,
  availableAmount: 0,
  fetchBegintime: '开始',
  fetchEndtime: '结束',
}
/**
 * The row comes last and overrides both the terms and the kind 1 set before them.
 */
const offered = (row: Partial<OfferedCoupon>, isReceive = 0) =>
  offeredFace(toActivityCoupon({ couponType: 1, ...terms, ...row } as OfferedCoupon, { isReceive } as ActivityDetail))
const held = (row: Partial<MemberCoupon>) => toCouponCard({ ...terms, ...row } as MemberCoupon)
const stub = (face?: Face) => face && spokenWorth(face)

// The three texts are the coupon as offered, held and past. There is no `rangeType` in the terms,
// which is not the range of everything, so 生鲜 is named. Kind 3 changes most: held it shows ￥45,
// past it shows the name of the thing. Kind 7 has no face anywhere.
test.for([
  [1, '￥20 生鲜可用', '￥20 生鲜可用', '￥20 生鲜可用'],
  [2, '8.5折 生鲜可用', '8.5折券 生鲜可用', '8.5折券 生鲜可用'],
  [3, '￥45 满100元可用 大米', '￥45 满100元可用 大米兑换券', '大米兑换券 物品价值:45'],
  [4, '￥15 满100赠15 生鲜可用', '￥15 满100赠15', '￥15 满100赠15'],
  [5, '￥40 满100元可用 生鲜可用', '￥40 满100元可用', '￥40 满100元可用'],
  [7, undefined, undefined, undefined],
] as const)('kind %i tells its worth when offered, held and past', ([kind, ...expected]) => {
  const couponType = kind as CouponKind
  const item = held({ couponType })
  // The 1 only chooses the stamp, which `stub` leaves out.
  expect([offered({ couponType }), youhuiJuan(item), youhuiJuanNouse(item, 1)].map(stub)).toEqual(expected)
})

// The count of 0 has to appear as 0张 and not vanish as an empty value.
test.for([
  [10, '立即领取', ['领券时间：开始']],
  [11, '立即抢券', ['抢券时间：开始至结束', '剩余张数：0张']],
  [12, '立即抢券', ['领券时间：开始', '剩余张数：0张']],
] as const)('rule %i names the button, the time and the count', ([couponsRules, button, lines]) => {
  const face = offered({ couponsRules })!
  expect([face.button, face.lines.filter(line => /券时间|剩余/.test(line))]).toEqual([button, lines])
})

// The day is not repeated at the end, and the seconds are dropped.
test('a use period within one day names its hours', () => {
  const face = offered({ useBegintime: '2024-05-01 09:00:00', useEndtime: '2024-05-01 18:00:00' })
  expect(face!.lines).toContain('核销时间：2024-05-01 09:00至18:00')
})

// Type 2 is a reduction here, while kind 2 in the table above is a discount.
test('the older coupon boxes count the kinds in their own order', () => {
  expect(stub(indexFace({ couponsType: 2, reliefNum: 40, fullNum: 100 }))).toBe('￥40 满100元可用')
  expect(stub(boxFace({ couponsType: 1, xqdiscount: 9, fanwei: '图书' }))).toBe('9折券 图书')
  expect([indexFace({ couponsType: 6 }), boxFace({ couponsType: 6 })]).toEqual([undefined, undefined])
})

// Only the label before the colon is compared, as the card has no values to fill in. The title
// counts the cases because the first column is a function.
test.for([
  [activityList, 10, 1, '发券单位 活动时间'],
  [aList, 10, 1, '发券单位 核销商家 活动时间'],
  [aList, 20, 1, '活动名称 活动时间'],
  [aList, 11, 0, '发布工会 活动时间'],
  [aList, 12, 1, ''],
] as const)(
  'a card without a merchant has the lines of its list and zone (%#)',
  ([lines, unitType, hxFlag, labels]) => {
    const item = unionCard({ unitType, hxFlag } as ActivityDetail)
    expect(
      lines(item)
        .map(line => line.split('：')[0])
        .join(' '),
    ).toBe(labels)
  },
)
