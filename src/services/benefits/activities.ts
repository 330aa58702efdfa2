import { whateverCode } from '@/common/http'
import type { Paged } from '@/common/records'
import { ownId } from '../whoIsHere'
import { read, readData, send } from './client'
import type { CouponKind, CouponRange, ExchangeTerm, VirtualWorth, Zone } from './codes'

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
  /** 1: it has coupons. */
  hxFlag: number
  unitType: Zone
}

/** What a coupon is worth. Which of the figures it has follows from its kind. */
export interface CouponWorth {
  couponType: CouponKind
  couponsAmount?: number
  /** Tenths of the price that are left to pay. */
  discount?: number
  /** The least purchase. */
  fullNum?: number
  giveNum?: number
  reliefNum?: number
  exchangeArticleName?: string
  exchangeArticleValue?: number
  exchangeType?: ExchangeTerm
  /** Everything, or only `rangeInfoText`. */
  rangeType?: CouponRange
  rangeInfoText?: string
  /** `discount`, `couponsAmount` or `creditNum`. */
  humbleCouponType?: VirtualWorth
  creditNum?: number
}

/** Where and when a coupon is had and used. */
export interface CouponTerms extends CouponWorth {
  businessAddress: string
  phone: string
  fetchBegintime: string
  fetchEndtime: string
  useBegintime: string
  useEndtime: string
  /** A cash card's picture. */
  wapLogoAddr?: string
}

export interface OfferedCoupon extends CouponTerms {
  couponId: string
  couponName: string
  /** 10: there is one for every member; 11 to 13: they are grabbed while they last. */
  couponsRules: number
  availableAmount?: number
  /** 1: the member holds it. */
  isReceive: number
  /** 2: the member's coupon has been written off. */
  activeStatus?: number
  verificationBusinessDtos?: { merchantName: string }[]
}

export interface ActivityDetail extends BenefitActivity {
  /** HTML, its markup escaped as entities. */
  activityDesc: string
  /** 1: the member holds one of its coupons. */
  isReceive: number
  couponDtos?: OfferedCoupon[]
}

export interface FavouriteRecord {
  /** Null once the activity is gone. */
  activityDto: BenefitActivity | null
}

const zonePaths = { xqph: '/activity', sjph: '/merchantActivity', zgzq: '/grassrootsActivity' }
export type ZoneCode = keyof typeof zonePaths

export const queryZone = (zone: ZoneCode, page: number, size = 10) =>
  read<Paged<BenefitActivity>>(`${zonePaths[zone]}/app/queryPage`, { userId: ownId(), page, size })
/** The first of them, for the home: there the code means nothing. */
export const previewZone = (zone: ZoneCode) => whateverCode(queryZone(zone, 1, 3))
export const searchActivities = (wanted: { activityName: string } | { isFeatured: 1 }, page: number) =>
  readData<Paged<BenefitActivity>>('/activity/app/searchQueryPage', { ...wanted, page, size: 10, userId: ownId() })

export const queryActivity = (activityId: string) =>
  read<ActivityDetail>('/activity/app/query', { activityId, userId: ownId() })
export const countActivityVisit = (activityId: string) =>
  read('/activity/app/visitCountAdd', { activityId, userId: ownId() })

export const queryFavourites = (collectType: number, size: number) =>
  readData<Paged<FavouriteRecord>>('/app/collect/queryPage', { page: 1, size, userId: ownId(), collectType })
export const queryIsFavourite = (typeId: string) => read<boolean>('/app/collect/query', { userId: ownId(), typeId })
export const addFavourite = (typeId: string, collectType: string) =>
  send('/app/collect/add', { userId: ownId(), collectType, typeId })
export const removeFavourite = (typeId: string) => send('/app/collect/delete', { userId: ownId(), typeId })

/** Code 1 is a refusal that says why. */
export const receiveCoupon = (couponId: string, loading = '加载中') =>
  send('/cardbag/app/receiveCoupon', { userId: ownId(), couponId }, loading)
