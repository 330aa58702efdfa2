/*
 * Builds faces for coupon records in the older form. Both builders translate the record's own kind
 * number through `kindOf`, then pick the matching value; they differ in the fields they read.
 * `indexFace` takes the unprefixed figures, `boxFace` the ones with `xq`, and only the latter adds
 * a button.
 */
import { words } from '@/components/benefits/activityCards'
import { CouponKind, type CouponRange } from '@/services/benefits'
import { fromText, giftText, money, rangeText, type Face } from '../coupons/faces'

type Figures = 'discount' | 'reliefNum' | 'giveNum' | 'couponsAmount' | 'fullNum' | 'exchangeArticleValue'
type Texts = 'deductionsText' | 'exchangeArticleName'
type IndexTexts = 'ctiRangeTypeText' | 'duihuanleixing' | 'startTime' | 'endTime' | 'businessName'
/**
 * These names are written out whole, `xq` included, because they have no unprefixed twin in the
 * record.
 */
type BoxTexts =
  'xqexchangeTypeText' | 'xqrangeInfoText' | 'fanwei' | 'huodongname' | 'couponsStartTime' | 'couponsEndTime'

/** A coupon in the older form, whose `couponsType` counts the kinds in an order of its own. */
export type CouponBoxRecord = { couponsType: number; xqrangeType?: CouponRange } & Partial<
  Record<Figures | `xq${Figures}` | 'isReceive', number> & Record<Texts | `xq${Texts}` | IndexTexts | BoxTexts, string>
>

const { cash, discount, exchange, gift, relief } = CouponKind
/** In the order in which `couponsType` counts them, from 1. */
const kinds = [discount, relief, gift, cash, exchange] as const
/**
 * The numbers start at 1, the array at 0: 2 gives `kinds[1]`, relief. For 0 or 6 there is no kind,
 * hence no value, and both builders return undefined.
 */
const kindOf = ({ couponsType }: CouponBoxRecord) => kinds[couponsType - 1]

export function indexFace(item: CouponBoxRecord): Face | undefined {
  const kind = kindOf(item)
  const value = {
    [discount]: { figure: item.discount, after: '折', under: [] },
    [relief]: money(item.reliefNum, fromText(item.fullNum)),
    [gift]: money(item.giveNum, fromText(item.fullNum)),
    [cash]: money(item.couponsAmount, item.deductionsText ?? ''),
    [exchange]: { name: item.exchangeArticleName, under: [words`兑换价值:${item.exchangeArticleValue}`] },
  }[kind]
  // An exchange coupon is titled by its exchange type, the other kinds by their range.
  const range = kind === exchange ? item.duihuanleixing : item.ctiRangeTypeText
  const lines = [words`${item.startTime}至${item.endTime}`, item.businessName ?? '']
  return value && { kind, value, title: range ?? '', lines }
}

export function boxFace(item: CouponBoxRecord): Face | undefined {
  const kind = kindOf(item)
  const value = {
    [discount]: { figure: item.xqdiscount, after: '折券', under: [item.fanwei ?? ''] },
    [relief]: money(item.xqreliefNum, fromText(item.xqfullNum)),
    [gift]: money(item.xqgiveNum, giftText(item.xqfullNum, item.xqgiveNum)),
    [cash]: money(item.xqcouponsAmount, item.xqdeductionsText ?? ''),
    [exchange]: { name: item.xqexchangeArticleName, under: [words`物品价值:${item.xqexchangeArticleValue}`] },
  }[kind]
  const range = kind === exchange ? item.xqexchangeTypeText : rangeText(item.xqrangeType, item.xqrangeInfoText)
  const lines = [words`${item.couponsStartTime}至${item.couponsEndTime}`, range ?? '']
  // Only an explicit 0 offers the claim; a record without `isReceive` reads 立即使用.
  const button = item.isReceive === 0 ? '立即领取' : '立即使用'
  return value && { kind, value, title: item.huodongname ?? '', lines, button }
}
