import { ref, shallowRef } from 'vue'
import { answered, type Reply } from '@/common/http'
import { $fd } from '@/common/oneTap'
import { keepDraft, onUnload, scanCode, toast, usePage } from '@/kit'
import { findScannedCoupon, findTypedCoupon, type CouponLookup } from '@/services/benefits'
import { showToast } from '@/session/access'
import { merchantTexts } from './lists'
import { amountFieldOf, inDoubt, spend, type Outcome } from './writeOff'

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
    if (!page.isOpen()) return toast(`${title}，券码：${code}。${text}${finding}`, { ms: 10_000, anywhere: true })
    if (found.value?.realCode === code) hidePopup()
    hideOutcome()
    outcome.value = told
    if (told.picture === 'done') reset = setTimeout(hideOutcome, 3000)
    // To be looked up again.
    if (!told.picture) quans.value ||= code
  }

  const underWay = shallowRef<CouponLookup>()
  const cutOff = JSON.parse(keepDraft(() => JSON.stringify(underWay.value ?? null)) ?? 'null') as CouponLookup | null
  // A reload came before the answer. Once that is told, a further one has nothing to tell.
  if (cutOff) {
    underWay.value = cutOff
    void inDoubt(cutOff).then(told => {
      if (underWay.value === cutOff) underWay.value = undefined
      show(told)
    })
  }

  async function queren_ok() {
    const lookup = found.value!
    const field = amountFieldOf(lookup.coupon)
    if (field && !(Number(amount.value) > 0)) return showToast(field.tooLow)
    if (field && /\..{3}/.test(amount.value)) return showToast('小数点后最大位数为2位，请检查修改后重新尝试!')
    // It may still run for a till that was left.
    const key = `writeOff ${lookup.realCode}`
    if ($fd.keyList[key]) {
      // What the confirmation shows will be old by then.
      hidePopup()
      return showToast('这张券正在核销，请等待结果')
    }
    underWay.value = lookup
    const typed = quans.value
    await $fd.hold(key, async () => {
      const told = await spend(lookup, field ? amount.value : null).finally(() => (underWay.value = undefined))
      if (told.picture === 'done' && quans.value === typed) quans.value = ''
      show(told)
    })
  }

  return { quans, found, amount, outcome, jiaoyan, oks, saomafn, queren_ok, hidePopup, hideOutcome }
}
