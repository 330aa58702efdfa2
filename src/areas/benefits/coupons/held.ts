/*
 * Prepares the coupons that a member holds or has held. `toCouponCard` flattens a row of the
 * service into an item, with the codes made comparable and the texts ready; `youhuiJuan` and
 * `youhuiJuanNouse` then turn that item into a `Face`. Both draw a virtual coupon through
 * `virtualFace` and the others through `shopFace`, and add what belongs to their own state.
 */
import { codeOf, entryFor } from '@/common/records'
import { dayOf, words } from '@/components/benefits/activityCards'
import { CardStatus, CouponKind, type MemberCoupon } from '@/services/benefits'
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

/**
 * The dash belongs to the end: when `dayOf` gives nothing for it, the first day and the gap stand
 * alone.
 */
const periodOf = (begin: string, end: string, gap = '') => dayOf(begin) + gap + (dayOf(end) && `-${dayOf(end)}`)

/** `gap` stands after the first day of the write-off period. */
export const toCouponCard = (row: MemberCoupon, gap = '') => ({
  id: row.cardbagId,
  type: codeOf(row.couponType),
  cardStatus: codeOf(row.cardStatus),
  channel: row.channel,
  isDirect: Number(row.isDirect),
  quanhao: row.couponsCode,
  code: row.humbleCouponCode ?? '',
  title: row.activityName,
  shopName: row.verificationMerchantName,
  publishUnit: row.publishLaborun,
  businessAddress: row.businessAddress,
  phone: row.phone,
  zhe: row.discount,
  money: row.reliefNum,
  xjmoney: row.couponsAmount,
  mz: row.giveNum,
  fullNum: row.fullNum,
  fanwei: rangeText(row.rangeType, row.rangeInfoText),
  dhjnickname: words`${row.exchangeArticleName}兑换券`,
  exchangeArticleValue: row.exchangeArticleValue,
  exchangeType: row.exchangeType,
  info: virtualValue(row),
  rushTime: periodOf(row.fetchBegintime, row.fetchEndtime),
  writeOffTime: periodOf(row.useBegintime, row.useEndtime, gap),
  useEndtime: row.useEndtime,
})
export type CouponCardItem = ReturnType<typeof toCouponCard>

export const isVirtual = ({ type }: CouponCardItem) => type === CouponKind.virtual

/**
 * The caller brings the value of an exchange coupon, because it reads differently before and after
 * use. The first line can be replaced too; undefined brings back the issuing unit.
 */
function shopFace(
  item: CouponCardItem,
  exchange: Value,
  firstLine = words`发券单位：${item.publishUnit}`,
): Face | undefined {
  // The type demands an entry for each ticket kind, so a new one can't be forgotten here. In the
  // item `xjmoney` is the cash amount, `money` the reduction and `mz` the gift: 15 from 100 on
  // reads ￥15 满100赠15.
  const values: Record<TicketKind, Value> = {
    [CouponKind.cash]: money(item.xjmoney, item.fanwei),
    [CouponKind.discount]: { figure: item.zhe, after: '折券', under: [item.fanwei] },
    [CouponKind.exchange]: exchange,
    [CouponKind.gift]: money(item.mz, giftText(item.fullNum, item.mz)),
    [CouponKind.relief]: money(item.money, fromText(item.fullNum)),
  }
  const value = entryFor(values, item.type)
  const lines = [firstLine, words`核销地址：${item.businessAddress}`, words`商家电话：${item.phone}`]
  // A kind that is not in the table has no value and so no face.
  return value && { kind: item.type, value, title: item.shopName, lines }
}

/**
 * Needs no table of kinds, as `info` was worked out with the item. The lines of the caller come
 * above the write-off time.
 */
const virtualFace = (item: CouponCardItem, button: string, ...firstLines: string[]): Face => ({
  kind: item.type,
  value: item.info,
  title: item.title,
  lines: [...firstLines, `核销时间：${item.writeOffTime}`, words`负责人电话：${item.phone}`],
  button,
  hasSmallTarget: true,
})

/** A coupon that is still to be used. */
export function youhuiJuan(item: CouponCardItem): Face | undefined {
  if (isVirtual(item)) return virtualFace(item, '立即使用', `抢券时间：${item.rushTime}`)
  const isDirect = item.isDirect === 1
  // A thing worth 45 from 100 on shows ￥45, then 满100元可用 and its name. An `exchangeType` of
  // nothing says 全场可用 instead.
  const exchange = money(item.exchangeArticleValue, exchangeText(item.exchangeType, item.fullNum), item.dhjnickname)
  const face = shopFace(item, exchange, isDirect ? words`核销时间：${item.useEndtime}前` : undefined)
  // `early` changes only the words on the button; the face itself stays the same.
  return face && { ...face, isDirect, button: item.cardStatus === CardStatus.early ? '未到核销时间' : '立即使用' }
}

/** A coupon of the past. `state`: 1 used, 2 expired, 3 invalid. */
export function youhuiJuanNouse(item: CouponCardItem, state: number): Face | undefined {
  // The name takes the place of the figure here, with the worth under it: 大米兑换券, then 物品价值:45.
  const exchange = { name: item.dhjnickname, under: [words`物品价值:${item.exchangeArticleValue}`] }
  const face = isVirtual(item) ? virtualFace(item, '查看券码') : shopFace(item, exchange)
  // The state goes straight into the picture's name, 2 giving `s_2.png`, so a new state needs a
  // picture of that name.
  return face && { ...face, stamp: `/static/puhui/s_${state}.png` }
}
