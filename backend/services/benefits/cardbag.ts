/*
 * Lets members list their coupons and cash cards, show them as a QR code, use certain coupons by
 * themselves and sign for card charges. Lookups start from bag, which holds only what the caller
 * owns, so somebody else's code or charge is simply not found. A card charge stays unsigned on its
 * holding until cardSignature stores a signature, and the spending lists leave it out until then.
 */
import type { CardSpending, CardTransaction, MemberCoupon } from '../../../src/services/benefits'
import { CardStatus } from '../../../src/services/benefits/codes'
import { qrCode } from '../../idCards'
import { answerPage, caller, ok, refusal, refuse, service, type Call } from '../../service'
import { demandUsable, type Ledger } from './ledger'
import { centsOf, figuresOf, isCard, isVirtual, kindText, signedCharges, statusOf, termsOf, yuan } from './records'
import type { Coupon, Holding, Use } from './records'

/** A charge that the member left unsigned is brought up again when the card is next shown, but not at every tap. */
const reminderPause = 60_000

const rowOf = (holding: Holding): MemberCoupon => ({
  ...termsOf(holding.coupon),
  cardbagId: holding.id,
  couponsCode: holding.code,
  couponTypeText: kindText(holding.coupon),
  cardStatus: statusOf(holding),
  channel: holding.coupon.channel,
  isDirect: Number(!!holding.isDirect),
  activityName: holding.coupon.activity.name,
  publishLaborun: holding.coupon.activity.union,
  verificationMerchantName: holding.coupon.activity.merchant?.name ?? '',
  humbleCouponCode: holding.virtualCode,
})

function transactionOf(charge: Use): CardTransaction {
  const { transAmount, cardBalance } = figuresOf(charge)
  return { activityName: charge.holding.coupon.activity.name, transTime: charge.time, transAmount, cardBalance }
}

/** What a member does with their own coupons and cash cards. */
export function cardbag(ledger: Ledger) {
  const api = service().basePath('/cardbag/app')

  function bag(call: Call) {
    const { activityId } = call.get('fields')
    return ledger.bagOf(caller(call, 'userId')).filter(({ coupon }) => !activityId || coupon.activity.id === activityId)
  }
  const coupons = (call: Call) => bag(call).filter(({ coupon }) => !isCard(coupon))
  const cards = (call: Call) => bag(call).filter(({ coupon }) => isCard(coupon))

  function own(call: Call) {
    const { cardbagId, couponsCode } = call.get('fields')
    // Either the id or the code is enough, so a request may carry just one of them.
    const holding = bag(call).find(({ id, code }) => id === cardbagId || code === couponsCode)
    if (!holding) throw refusal(call, '您的卡包里没有这张券')
    return holding
  }

  api.post('/directCoupon', call =>
    coupons(call).some(holding => statusOf(holding) === CardStatus.usable)
      ? ok(call)
      : refuse(call, '没有待使用的优惠券'),
  )
  api.post('/queryPage', call => {
    const asked = Number(call.get('fields').cardStatus)
    // Asking for usable coupons also brings those whose first day is still ahead; otherwise a
    // coupon claimed early would be missing from the list. A missing cardStatus becomes NaN, which
    // matches no status, so the page is empty.
    const wanted = asked === CardStatus.usable ? [asked, CardStatus.early] : [asked]
    const found = coupons(call).filter(holding => wanted.includes(statusOf(holding)))
    return answerPage(call, found.map(rowOf))
  })
  api.post('/cardQueryPage', call => answerPage(call, cards(call).map(rowOf)))

  api.post('/generateQRcode', call => {
    const holding = own(call)
    // Comes before the reminders, so a holding that is refused here sends none.
    demandUsable(call, holding)
    // A charge without askedAt counts from 0 and is due at once. One asked about 120 seconds ago
    // is due again, one asked about 30 seconds ago is not.
    for (const charge of holding.uses)
      if (!charge.signature && Date.now() - (charge.askedAt ?? 0) > reminderPause) ledger.askToSign(charge)
    return ok(call, qrCode(holding.key).createDataURL(8, 32))
  })

  // Builds the handler for both routes, which differ only in the coupons they allow. Nothing is
  // awaited between the checks and the write-off, so no other request can come between them.
  const writeOffOwn = (isAllowed: (coupon: Coupon) => boolean) => (call: Call) => {
    const holding = own(call)
    if (!isAllowed(holding.coupon)) return refuse(call, '该券不能这样使用')
    demandUsable(call, holding)
    ledger.writeOff(holding)
    return ok(call)
  }
  api.post(
    '/writeOffCouponSelf',
    writeOffOwn(({ channel }) => channel === 'SELF'),
  )
  api.post('/writeOffCouponHumble', writeOffOwn(isVirtual))

  // The phone sends the amounts back too; only the charge that waits here counts.
  api.post('/cardSignature', call => {
    const { transId, signatureAddr } = call.get('fields')
    // Searches the caller's cards alone, so another member's transId gets the same answer as an
    // invented one.
    const charge = cards(call)
      .flatMap(({ uses }) => uses)
      .find(({ id }) => id === transId)
    if (!charge) return refuse(call, '没有找到这笔消费')
    if (charge.signature) return refuse(call, '这笔消费已经确认过了')
    if (!call.get('town').uploads.has(signatureAddr)) return refuse(call, '签名无效，请重新签名')
    charge.signature = signatureAddr
    return ok(call)
  })

  api.post('/queryTotalTransDetail', call => {
    const held = cards(call)
    return ok(call, ledger.uses.filter(use => use.signature && held.includes(use.holding)).map(transactionOf))
  })
  api.post('/queryTransDetail', call => {
    // This must be a fresh array, because reverse below turns it round in place. Charges of 0.1,
    // 0.2 and 299.7 on a card of 300 give a total of 300 and balances of 0, 299.7 and 299.9.
    const charges = signedCharges(own(call))
    return ok(call, {
      total: { transSumAmount: yuan(centsOf(charges)), num: charges.length },
      detail: charges.reverse().map(transactionOf),
    } satisfies CardSpending)
  })

  return api
}
