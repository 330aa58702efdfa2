import { clientsFor, asJson, quietly } from '@/common/http'
import { storedUser } from './sso'

const { $http, $http2 } = clientsFor(0)

export interface Rows<Row> {
  content: Row[]
  total: number
}

export interface BannerAd {
  id: string
  advertisingName: string
  advertisingPicPath: string
  publishTime: string
  /** HTML. */
  advertisingDetails: string
}

export interface BroadcastNotice {
  id: string
  broadcastName: string
  publishTime: string
  /** HTML. */
  broadcastDetails: string
}

export interface BenefitActivity {
  activityId: string
  activityName: string
  /** The union that gives the coupons. */
  publishLaborun: string
  /** The merchant that takes them. */
  verificationMerchantName: string
  beginTime: string
  endTime: string
  wapPicAddr: string
}

const inclusive = '/api/inclusive'
const asQuietJson = { ...asJson, ...quietly }
const userId = () => storedUser()?.id

export const countVisit = () => $http.post(`${inclusive}/userVisit/app/addOrUpdate`, { userId: userId() }, asQuietJson)
/** `isRead` 0: no message waits to be read. */
export const queryUnread = () =>
  $http.post<{ isRead: number }>(`${inclusive}/notices/queryIsRead`, { userId: userId() }, asQuietJson)
/** Code 0 when the member holds coupons that are still to be used. */
export const hasUnusedCoupons = () =>
  $http2.post(`${inclusive}/cardbag/app/directCoupon`, { userId: userId() }, asQuietJson)

export const queryBanners = (page = 1, size = 6) =>
  $http.post<Rows<BannerAd>>(`${inclusive}/advertisinginfo/app/queryPage`, { page, size }, asQuietJson)
export const queryBanner = (id: string) =>
  $http.post<BannerAd>(`${inclusive}/advertisinginfo/app/query`, { id }, asJson)
export const queryBroadcasts = (page = 1, size = 6) =>
  $http.post<Rows<BroadcastNotice>>(`${inclusive}/broadcastinfo/app/queryPage`, { page, size }, asQuietJson)

export const queryUnionActivities = (page = 1, size = 3) =>
  $http.post<Rows<BenefitActivity>>(
    `${inclusive}/activity/app/queryPage`,
    { userId: userId(), page, size },
    asQuietJson,
  )
export const queryMerchantActivities = (page = 1, size = 3) =>
  $http.post<Rows<BenefitActivity>>(
    `${inclusive}/merchantActivity/app/queryPage`,
    { userId: userId(), page, size },
    asQuietJson,
  )
