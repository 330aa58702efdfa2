import { ref, shallowRef } from 'vue'
import { answered, CallError, dataOf, isInDoubt, orNothing, tellFailure, type Reply } from '@/common/http'
import { $fd } from '@/common/oneTap'
import { words } from '@/components/benefits/activityCards'
import { keepDraft, onUnload, scanCode, toast, usePage } from '@/kit'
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

/** What a second look at the coupon tells of a write-off. The service may still be at it. */
async function findingOf({ realCode, coupon }: CouponLookup) {
  const reply = await orNothing(findTypedCoupon(realCode))
  const now = reply?.data?.coupon
  if (!now) return reply?.msg || '现在查不到这张券，请在网络恢复后重新查询'
  const [had, has] = [contentOf(coupon), contentOf(now)]
  return had === has ? `${has}，目前没有变化，请过一会儿再查询` : `核销前${had}，现在${has}`
}

interface Outcome {
  code: string
  title: string
  text?: string
  finding?: string
  picture?: 'done' | 'refused'
}

/** Nobody knows what became of it: the clerk decides by what the coupon holds now. */
const inDoubt = async (lookup: CouponLookup): Promise<Outcome> => ({
  code: lookup.realCode,
  title: '没有收到核销结果',
  text: '这次核销可能已经成功，请先核对，不要重复核销。',
  finding: await findingOf(lookup),
})

/** Writes a coupon off, and says how that has ended. What surely came to nothing is told, and thrown. */
async function spend(lookup: CouponLookup, amount: string | null): Promise<Outcome> {
  const code = lookup.realCode
  try {
    await dataOf(writeOffCoupon(code, amount))
    return { code, title: '核销成功', picture: 'done' }
  } catch (reason) {
    if (isInDoubt(reason)) return inDoubt(lookup)
    if (reason instanceof CallError && reason.outcome === 'refused')
      return { code, title: '核销失败', text: reason.msg || '核销失败', picture: 'refused' }
    tellFailure(reason, merchantTexts)
    throw reason
  }
}

/** The till's way: a code is typed or scanned, its coupon is confirmed, and the outcome is shown. */
export function useWriteOff() {
  const page = usePage()
  const quans = ref('')
  const found = shallowRef<CouponLookup>()
  const amount = ref('')
  const outcome = shallowRef<Outcome>()
  let reset: ReturnType<typeof setTimeout> | undefined

  function hidePopup() {
    found.value = undefined
    amount.value = ''
  }
  function hideOutcome() {
    clearTimeout(reset)
    outcome.value = undefined
  }
  onUnload(hideOutcome)

  function jiaoyan() {
    if (!/[^\w./]/.test(quans.value)) return
    toast('不允许输入中文或特殊字符以及空格,请重新输入正确券号!')
    setTimeout(() => (quans.value = ''), 200)
  }

  async function offer(lookup: Promise<Reply<CouponLookup>>) {
    const { isOk, code, msg, data } = await answered(lookup, merchantTexts)
    if (code === '1') return toast(msg || '暂无信息反馈!', { ms: 2500 })
    if (!isOk) return
    if (!data?.coupon) return toast(merchantTexts.failure)
    hidePopup()
    hideOutcome()
    found.value = data
  }

  function oks() {
    if (!quans.value) return toast('券码不能为空，请先输入券码!')
    if (quans.value.length !== 19) return toast('券号只能为19位，请仔细检查！')
    return offer(findTypedCoupon(quans.value))
  }

  async function saomafn() {
    const text = await scanCode()
    if (text) await offer(findScannedCoupon(text))
  }

  /** Whoever has left the till hears it wherever they are, or the coupon would be written off again. */
  function show(told: Outcome) {
    const { code, title, text = '', finding = '' } = told
    if (!page.isOpen()) return toast(`${title}，券码：${code}。${text}${finding}`, { ms: 10_000 })
    if (found.value?.realCode === code) hidePopup()
    hideOutcome()
    outcome.value = told
    if (told.picture === 'done') reset = setTimeout(hideOutcome, 3000)
    // To be looked up again.
    if (!told.picture) quans.value ||= code
  }

  async function queren_ok() {
    const lookup = found.value!
    const field = amountFieldOf(lookup.coupon)
    if (field && !(Number(amount.value) > 0)) return showToast(field.tooLow)
    if (field && /\..{3}/.test(amount.value)) return showToast('小数点后最大位数为2位，请检查修改后重新尝试!')
    // It may still run for a till that was left.
    const key = `writeOff ${lookup.realCode}`
    if ($fd.keyList[key]) return showToast('这张券正在核销，请等待结果')
    underWay.value = lookup
    const typed = quans.value
    await $fd.hold(key, async () => {
      const told = await spend(lookup, field ? amount.value : null).finally(() => (underWay.value = undefined))
      if (told.picture === 'done' && quans.value === typed) quans.value = ''
      show(told)
    })
  }

  const underWay = shallowRef<CouponLookup>()
  const cutOff = keepDraft(() => JSON.stringify(underWay.value ?? null))
  const unheard = JSON.parse(cutOff ?? 'null') as CouponLookup | null
  // A reload has cut off the answer.
  if (unheard) void inDoubt(unheard).then(show)

  return { quans, found, amount, outcome, jiaoyan, oks, saomafn, queren_ok, hidePopup, hideOutcome }
}
