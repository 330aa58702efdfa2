import { CallError, dataOf, isInDoubt, orNothing, tellFailure } from '@/common/http'
import { entryFor } from '@/common/records'
import { words } from '@/components/benefits/activityCards'
import { CouponKind, findTypedCoupon, writeOffCoupon, type CouponLookup } from '@/services/benefits'
import { merchantTexts } from './lists'

type Coupon = CouponLookup['coupon']

export function contentOf(coupon: Coupon) {
  const contents: Record<Exclude<CouponKind, typeof CouponKind.virtual>, string> = {
    [CouponKind.cash]: words`${coupon.couponsAmount}元`,
    [CouponKind.discount]: words`${coupon.discount}折`,
    [CouponKind.exchange]: words`${coupon.exchangeArticleValue}元${coupon.exchangeArticleName}兑换券`,
    [CouponKind.gift]: words`满${coupon.fullNum}赠${coupon.giveNum}`,
    [CouponKind.relief]: words`满${coupon.fullNum}减${coupon.reliefNum}`,
    [CouponKind.card]: words`卡内余额${coupon.cbAvailableAmount}元`,
  }
  return entryFor(contents, coupon.couponType) ?? ''
}

/** The kinds that are written off with an amount. */
const amountFields = {
  [CouponKind.discount]: {
    label: '消费金额：',
    placeholder: '请输入原价',
    tooLow: '消费金额原价必须大于0，请检查后提交',
  },
  [CouponKind.card]: {
    label: '本次消费金额：',
    placeholder: '请输入金额',
    tooLow: '本次消费金额必须大于0，请检查后提交',
  },
}
export const amountFieldOf = ({ couponType }: Coupon) => entryFor(amountFields, couponType)

/** What a second look at the coupon tells of a write-off. The service may still be at it. */
async function findingOf({ realCode, coupon }: CouponLookup) {
  const reply = await orNothing(findTypedCoupon(realCode))
  const now = reply?.isOk && reply.data?.coupon
  if (!now) return (!reply?.isOk && reply?.msg) || '现在查不到这张券，请在网络恢复后重新查询'
  const [had, has] = [contentOf(coupon), contentOf(now)]
  return had === has ? `${has}，目前没有变化，请过一会儿再查询` : `核销前${had}，现在${has}`
}

export interface Outcome {
  code: string
  title: string
  text?: string
  finding?: string
  picture?: 'done' | 'refused'
}

/** Nobody knows what became of it: the clerk decides by what the coupon holds now. */
export const inDoubt = async (lookup: CouponLookup, said = ''): Promise<Outcome> => ({
  code: lookup.realCode,
  title: '没有收到核销结果',
  text: `${said && `${said}。`}这次核销可能已经成功，请先核对，不要重复核销。`,
  finding: await findingOf(lookup),
})

/** Writes a coupon off, and says how that has ended. What surely came to nothing is told, and thrown. */
export async function spend(lookup: CouponLookup, amount: string | null): Promise<Outcome> {
  const code = lookup.realCode
  try {
    await dataOf(writeOffCoupon(code, amount))
    return { code, title: '核销成功', picture: 'done' }
  } catch (reason) {
    const said = reason instanceof CallError ? reason.msg : ''
    if (isInDoubt(reason)) return inDoubt(lookup, said)
    if (reason instanceof CallError && reason.outcome === 'refused')
      return { code, title: '核销失败', text: said || '核销失败', picture: 'refused' }
    tellFailure(reason, merchantTexts)
    throw reason
  }
}
