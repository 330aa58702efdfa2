import { accepted, answered } from '@/common/http'
import { ask, openPage, toast, usePage } from '@/kit'
import { receiveCoupon, type OfferedCoupon } from '@/services/benefits'
import { checkAuth, showToast } from '@/session/access'
import { claimWord, isCashCard, isForgone, isWrittenOff, type ActivityCoupon } from './offered'

/** Taps that follow each other faster than this are one grab. */
const burst = 2000
const grabFailed = '抢券失败，稍后再试'

/** What a tap on a coupon of an activity does. */
export function useClaims(activityId: string, reload: () => unknown) {
  const query = { id: activityId, froms: 'article' }
  const openCoupons = () => openPage('/pages/puhui/my_youhuijuan/my_youhuijuan', query)
  const page = usePage()

  /** Whatever comes of the try, the coupon may be held by now, or gone: the activity knows. */
  const receive = (claim: () => Promise<unknown>) => checkAuth(() => claim().finally(reload))
  const congratulate = async (text: string) => (page.isOpen() ? ask({ text, cancelText: '' }) : toast(text))

  function use(item: ActivityCoupon) {
    if (item.isReceive === 1) {
      if (isCashCard(item)) return openPage('/pages/puhui/my_kabao_list/my_kabao_list', query)
      return isWrittenOff(item) ? toast('本优惠券已经被核销了!') : openCoupons()
    }
    if (isForgone(item)) return toast('您已经领取过优惠券了哦!无法再次领取。')
    return receive(async () => {
      await accepted(receiveCoupon(item.id))
      await congratulate(`恭喜您，${claimWord(item)}成功!`)
    })
  }

  let lastTap = 0
  function grabVirtual({ couponId, isReceive }: OfferedCoupon) {
    if (Number(isReceive) === 1) return openCoupons()
    const isRepeat = Date.now() - lastTap < burst
    lastTap = Date.now()
    if (isRepeat || Number(isReceive) !== 0) return undefined
    return receive(async () => {
      const reply = await answered(receiveCoupon(couponId, '抢券中...'), { failure: grabFailed })
      if (reply.isOk) await congratulate(reply.msg || '恭喜您，抢券成功!')
      else if (reply.code === '1') showToast(reply.msg)
      else toast(grabFailed)
    })
  }

  return { use, grabVirtual }
}
