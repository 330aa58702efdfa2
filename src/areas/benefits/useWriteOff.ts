import { ref, shallowRef } from 'vue'
import { answered, CallError, orNothing, tellFailure, type Reply } from '@/common/http'
import { $fd } from '@/common/oneTap'
import { words } from '@/components/benefits/activityCards'
import { isOnline, onUnload, scanCode, toast } from '@/kit'
import { CouponKind, findScannedCoupon, findTypedCoupon, writeOffCoupon, type CouponLookup } from '@/services/benefits'
import { showToast } from '@/session/access'
import { merchantTexts } from './lists'

type Coupon = CouponLookup['coupon']

export const contentOf = (coupon: Coupon) =>
  ({
    [CouponKind.cash]: words`${coupon.couponsAmount}元`,
    [CouponKind.discount]: words`${coupon.discount}折`,
    [CouponKind.exchange]: words`${coupon.exchangeArticleValue}元${coupon.exchangeArticleName}兑换券`,
    [CouponKind.gift]: words`满${coupon.fullNum}赠${coupon.giveNum}`,
    [CouponKind.relief]: words`满${coupon.fullNum}减${coupon.reliefNum}`,
    [CouponKind.card]: words`卡内余额${coupon.cbAvailableAmount}元`,
  })[coupon.couponType] ?? ''

/** The kinds that are written off with an amount. */
export const amountFieldOf = ({ couponType }: Coupon) =>
  ({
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
  })[couponType]

/**
 * The reply, or nothing where it was lost: the service may have done what it was asked. Only a call that the phone
 * couldn't send has surely reached nobody.
 */
async function replyOrDoubt<Result>(call: Promise<Result>): Promise<Result | undefined> {
  const wasOnline = isOnline()
  try {
    return await call
  } catch (reason) {
    if (wasOnline && reason instanceof CallError && ['failed', 'timeout'].includes(reason.outcome)) return undefined
    tellFailure(reason, merchantTexts)
    throw reason
  }
}

/** What a second look at the coupon tells of a write-off. The service may still be at it. */
function findingOf(before: Coupon, reply?: Reply<CouponLookup>) {
  const now = reply?.data?.coupon
  if (!now) return reply?.msg || '现在查不到这张券，请在网络恢复后重新查询'
  const [had, has] = [contentOf(before), contentOf(now)]
  return had === has ? `${has}，目前没有变化，请过一会儿再查询` : `核销前${had}，现在${has}`
}

/** The till's way: a code is typed or scanned, its coupon is confirmed, and the outcome is shown. */
export function useWriteOff() {
  const quans = ref('')
  const found = shallowRef<CouponLookup>()
  const amount = ref('')
  const outcome = shallowRef<{ title: string; text?: string; finding?: string; picture?: string }>()
  let reset: ReturnType<typeof setTimeout> | undefined

  function hidePopup() {
    clearTimeout(reset)
    found.value = outcome.value = undefined
    amount.value = ''
  }
  onUnload(hidePopup)

  function jiaoyan() {
    if (!/[^\w./]/.test(quans.value)) return
    toast('不允许输入中文或特殊字符以及空格,请重新输入正确券号!')
    setTimeout(() => (quans.value = ''), 200)
  }

  async function show(lookup: Promise<Reply<CouponLookup>>) {
    const { isOk, code, msg, data } = await answered(lookup, merchantTexts)
    if (code === '1') return toast(msg || '暂无信息反馈!', { ms: 2500 })
    if (!isOk) return
    if (!data?.coupon) return toast(merchantTexts.failure)
    hidePopup()
    found.value = data
  }

  function oks() {
    if (!quans.value) return toast('券码不能为空，请先输入券码!')
    if (quans.value.length !== 19) return toast('券号只能为19位，请仔细检查！')
    return show(findTypedCoupon(quans.value))
  }

  async function saomafn() {
    const text = await scanCode()
    if (text) await show(findScannedCoupon(text))
  }

  /** Nobody knows what became of the write-off: the clerk decides by what the coupon holds now. */
  async function checkAgain({ realCode, coupon }: CouponLookup) {
    const finding = findingOf(coupon, await orNothing(findTypedCoupon(realCode)))
    hidePopup()
    quans.value = realCode
    outcome.value = {
      title: '没有收到核销结果',
      text: '这次核销可能已经成功，请先核对，不要重复核销。',
      finding,
    }
  }

  async function writeOff(lookup: CouponLookup) {
    const { realCode, coupon } = lookup
    const field = amountFieldOf(coupon)
    if (field && !(Number(amount.value) > 0)) return showToast(field.tooLow)
    if (field && /\..{3}/.test(amount.value)) return showToast('小数点后最大位数为2位，请检查修改后重新尝试!')
    const reply = await replyOrDoubt(writeOffCoupon(realCode, field ? amount.value : null))
    if (!reply) return checkAgain(lookup)
    hidePopup()
    if (!reply.isOk) {
      outcome.value = { title: '核销失败', text: reply.msg || '核销失败', picture: 'refused' }
      return
    }
    outcome.value = { title: '核销成功', picture: 'done' }
    quans.value = ''
    reset = setTimeout(hidePopup, 3000)
  }
  // The pop-up lies above the loading overlay, and a second tap would charge a card twice.
  const queren_ok = () => $fd.hold('writeOffCoupon', () => writeOff(found.value!))

  return { quans, found, amount, outcome, jiaoyan, oks, saomafn, queren_ok, hidePopup }
}
