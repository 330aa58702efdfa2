/*
 * Serves a merchant's staff at the counter and in their statistics. A coupon is first looked up by
 * its typed or scanned code, and the `realCode` that comes back is what a write-off takes. The
 * other calls ask about clerks, activities and past write-offs. Apart from the two lookups,
 * requests name the account stored under `admi_id`, read afresh at each call, unless the caller
 * gives another `userId`.
 */
import type { Paged } from '@/common/records'
import { storage } from '@/kit'
import type { CouponWorth } from './activities'
import { find, read, readData, send, spending } from './client'

export interface CouponLookup {
  /** The code to write off, whatever was typed or scanned. */
  realCode: string
  coupon: CouponWorth & {
    couponTypeText: string
    /** What is left on a cash card. */
    cbAvailableAmount?: number
  }
}

export interface StaffFigure {
  id: string
  /** 1 manager, 0 clerk. */
  isManager: number
  memberName: string
  verCount: number
}

export interface WriteOffStatistics {
  underwayActiviteCount: number
  userCount: number
  verificationAllCount: number
  verificationDayCount: number
  verUserInfo?: StaffFigure[]
}

export interface OngoingActivity {
  activityName: string
  publishName: string
  beginTime: string
  endTime: string
}

export interface Clerk {
  memberName: string
  phone: string
}

export interface WriteOffRecord {
  activityName: string
  couponCode: string
  createTime: string
}

export interface ActivityOption {
  activityId: string
  activityName: string
}

/** Staff act under their account in the merchants' back office. */
const account = () => storage.get('admi_id')
/**
 * Used as a page size together with page 1, so that one request brings the whole list; rows past
 * 100,000 would not be asked for.
 */
const all = 100_000

export const findTypedCoupon = (couponsCode: string) =>
  find<CouponLookup>('/cardbag/app/queryByCouponCode', { couponsCode })
/**
 * A scanned text travels as `couponsCodeKey` to a path of its own, but the result has the same
 * shape as for a typed code, so the steps after it can be shared.
 */
export const findScannedCoupon = (couponsCodeKey: string) =>
  find<CouponLookup>('/cardbag/app/scanQRcode', { couponsCodeKey })
/**
 * `spending` keeps a refusal apart from an unclear failure: code 400 with status 400 is a plain
 * no, while status 500 leaves open whether the coupon was taken.
 */
export const writeOffCoupon = (couponsCode: string, consumptionAmountD: string | null) =>
  spending(send('/cardbag/app/writeOffCoupon', { userId: account(), couponsCode, consumptionAmountD }))

export const queryStatistics = () =>
  readData<WriteOffStatistics>('/couponConsumeRule/statisticalApp', { userId: account() })
export const queryOngoingActivities = () =>
  readData<Paged<OngoingActivity>>('/activity/underwayActiviteApp', { userId: account(), page: 1, size: all })
export const queryClerks = () => readData<Clerk[]>('/couponConsumeRule/statisticalAppUserList', { userId: account() })

/** One person's write-offs, or without a `userId` the whole account's. */
export const queryWriteOffs = (activityId?: string, userId = account(), size = all) =>
  read<Paged<WriteOffRecord>>('/couponConsumeRule/statisticalAppListByUserId', { page: 1, size, userId, activityId })
/**
 * Takes no `userId`, unlike `queryWriteOffs`: it asks for the stored account only.
 */
export const queryTodaysWriteOffs = (activityId?: string) =>
  read<Paged<WriteOffRecord>>('/couponConsumeRule/statisticalAppInfoList', {
    page: 1,
    size: all,
    userId: account(),
    queryType: 2,
    activityId,
  })
export const queryActivityOptions = (userId = account()) =>
  read<ActivityOption[]>('/activity/activiteAppSelect', { userId })
