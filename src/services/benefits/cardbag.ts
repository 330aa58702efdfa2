import { callsTo, clientsFor } from '@/common/http'
import type { Paged } from '@/common/records'
import { serverConfig } from '@/common/servers'
import { ownId } from '../whoIsHere'
import type { CouponTerms } from './activities'
import { CardStatus } from './codes'
import { find, inclusive, read, readData, send, spending } from './client'

/** A coupon or cash card that a member holds. */
export interface MemberCoupon extends CouponTerms {
  cardbagId: string
  couponsCode: string
  couponTypeText: string
  cardStatus: CardStatus
  /** "SELF": the member writes it off; "CYL": it is used in the bank's wallet app; otherwise the merchant scans it. */
  channel?: string
  /** 1: handed out without being claimed. */
  isDirect: number
  activityName: string
  publishLaborun: string
  verificationMerchantName: string
  /** What a virtual coupon is redeemed with in another app. */
  humbleCouponCode?: string
}

/** A charge that waits for the member's signature. It has further fields, which go back as they came. */
export interface ConsumptionRequest {
  transAmount: number
  transTotalAmount: number
  cardBalance: number
  couponsAmount: number
}

export interface CardTransaction {
  activityName: string
  transAmount: number
  transTime: string
  cardBalance?: number
}

export interface CardSpending {
  total?: { transSumAmount: number; num: number }
  detail?: CardTransaction[]
}

/** The bank's wallet app: the link to its coupons, and where it can be had. */
export const walletApp = {
  link: import.meta.env.VELMORA_WALLET_LINK || 'bankwallet://coupons',
  download: import.meta.env.VELMORA_WALLET_DOWNLOAD || `${serverConfig.serverUrl2}/app/wallet.html`,
}

const cardbag = '/cardbag/app'

/** Code 0 when the member holds coupons that are still to be used. */
export const hasUnusedCoupons = () => read(`${cardbag}/directCoupon`, { userId: ownId() })

export const queryUsableCoupons = (page: number, activityId?: string) =>
  readData<Paged<MemberCoupon>>(`${cardbag}/queryPage`, {
    page,
    size: 10,
    cardStatus: CardStatus.usable,
    userId: ownId(),
    activityId,
  })
/** All of them at once. */
export const queryCouponsBy = (cardStatus: CardStatus) =>
  readData<Paged<MemberCoupon>>(`${cardbag}/queryPage`, { page: 1, size: 1000, cardStatus, userId: ownId() })
export const queryCards = (page: number, activityId?: string) =>
  readData<Paged<MemberCoupon>>(`${cardbag}/cardQueryPage`, { page, size: 8, userId: ownId(), activityId })

/** Answers the source of the picture. */
export const drawCouponCode = (cardbagId: string) =>
  find<string>(`${cardbag}/generateQRcode`, { cardbagId, userId: ownId() })
export const writeOffOwnCoupon = (couponsCode: string) =>
  spending(
    clientsFor(0).$http.post(
      `${inclusive}${cardbag}/writeOffCouponSelf`,
      { userId: ownId(), couponsCode },
      { custom: { loading: '核销中...' } },
    ),
  )
export const writeOffVirtualCoupon = (couponsCode: string) =>
  spending(send(`${cardbag}/writeOffCouponHumble`, { userId: ownId(), couponsCode }))

/** The address of the signature that the membership service has on file; any code but 0 when there is none. */
export const checkSignApp = () =>
  callsTo('/passLaborweb/api/laborun', 0).read<string>('/realnameRecord/checkSignApp', {})
export const confirmCharge = (request: ConsumptionRequest, signatureAddr: string) =>
  send(`${cardbag}/cardSignature`, { ...request, signatureAddr, userId: ownId() })

export const queryAllSpending = () => read<CardTransaction[]>(`${cardbag}/queryTotalTransDetail`, { userId: ownId() })
export const queryCardSpending = (cardbagId: string) =>
  read<CardSpending>(`${cardbag}/queryTransDetail`, { cardbagId, userId: ownId() })
