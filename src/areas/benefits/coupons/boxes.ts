/*
 * Translates coupons in the older form into the `Face` that today's coupons are drawn from.
 * `indexFace` reads the plain fields, `boxFace` mostly those that begin with `xq`. Both pick the
 * worth by `couponsType` and then translate that number through `kinds`, since the two numberings
 * differ. A type outside 1 to 5 gives no face.
 */
import { words } from '@/components/benefits/activityCards'
import { fromText, giftText, money, rangeText, type Face } from './faces'

type Figures = 'discount' | 'reliefNum' | 'giveNum' | 'couponsAmount' | 'fullNum' | 'exchangeArticleValue'
type Texts = 'deductionsText' | 'exchangeArticleName'
type IndexTexts = 'ctiRangeTypeText' | 'duihuanleixing' | 'startTime' | 'endTime' | 'businessName'
type BoxTexts =
  'xqexchangeTypeText' | 'xqrangeInfoText' | 'fanwei' | 'huodongname' | 'couponsStartTime' | 'couponsEndTime'

/** A coupon in the older form, whose `couponsType` counts the kinds in an order of its own. */
export type CouponBoxRecord = { couponsType: number } & Partial<
  Record<Figures | `xq${Figures}` | 'xqrangeType' | 'isReceive', number> &
    Record<Texts | `xq${Texts}` | IndexTexts | BoxTexts, string>
>

/** Discount, full reduction, full gift, amount and exchange, as the service numbers them today. */
const kinds: Record<number, number> = { 1: 2, 2: 5, 3: 4, 4: 1, 5: 3 }

/**
 * All five values are built before one is picked, so each has to bear the missing fields of the
 * other kinds. Type 2 with `reliefNum` 40 and `fullNum` 100 becomes ￥40 with 满100元可用 under it, and
 * is drawn as kind 5.
 */
export function indexFace(item: CouponBoxRecord): Face | undefined {
  const value = {
    1: { figure: item.discount, after: '折', under: [] },
    2: money(item.reliefNum, fromText(item.fullNum)),
    3: money(item.giveNum, fromText(item.fullNum)),
    4: money(item.couponsAmount, item.deductionsText ?? ''),
    5: { name: item.exchangeArticleName, under: [words`兑换价值:${item.exchangeArticleValue}`] },
  }[item.couponsType]
  const range = item.couponsType === 5 ? item.duihuanleixing : item.ctiRangeTypeText
  const lines = [words`${item.startTime}至${item.endTime}`, item.businessName ?? '']
  return value && { kind: kinds[item.couponsType], value, title: range ?? '', lines }
}

/**
 * Here the activity's name is the title and the range moves down into the lines. A gift of 15 from
 * 100 on reads 满100赠15, where `indexFace` says 满100元可用.
 */
export function boxFace(item: CouponBoxRecord): Face | undefined {
  const value = {
    1: { figure: item.xqdiscount, after: '折券', under: [item.fanwei ?? ''] },
    2: money(item.xqreliefNum, fromText(item.xqfullNum)),
    3: money(item.xqgiveNum, giftText(item.xqfullNum, item.xqgiveNum)),
    4: money(item.xqcouponsAmount, item.xqdeductionsText ?? ''),
    5: { name: item.xqexchangeArticleName, under: [words`物品价值:${item.xqexchangeArticleValue}`] },
  }[item.couponsType]
  const range = item.couponsType === 5 ? item.xqexchangeTypeText : rangeText(item.xqrangeType, item.xqrangeInfoText)
  const lines = [words`${item.couponsStartTime}至${item.couponsEndTime}`, range ?? '']
  // Only the number 0 offers the coupon for collection; a record without `isReceive` is taken as
  // one to be used.
  const button = item.isReceive === 0 ? '立即领取' : '立即使用'
  return value && { kind: kinds[item.couponsType], value, title: item.huodongname ?? '', lines, button }
}
