/*
 * Wraps the first-generation dating operations, whose replies carry the whole answer as `data`.
 * Calls go through `callLegacy`, files through `uploadLegacy`, and success is judged in different
 * ways: by `flag` being true, by a named field such as `list` being there, or, inside
 * `unlessRefused`, by the service not reporting a failure. Calls with `needs` or `isDeed: false`
 * merely ask; the others are deeds, whose reply passes through `taking`.
 */
import type { Numeric, Sent } from '@/common/records'
import { callLegacy, unlessRefused, uploadLegacy } from './calls'
import { HandAnswer, type Certification } from './codes'
import type { Notice } from './inbox'
import type { DatingMember, Someone } from './records'

declare module '@/kit/storage' {
  interface Stored {
    /** "4" once the partner requirements are saved. */
    liucheng: string
  }
}

/** Ranges are written as "25-100岁+". */
export interface SpouseStandard {
  age_scope: string | null
  height_scope: string | null
  weight_scope: string | null
  income_scope: string | null
  /** 0 and 3 mean "any". */
  sex: Numeric | null
  education: Numeric | null
  marital_status: Numeric | null
}

/**
 * Sent in camel case although the stored record comes back in snake case, so a `SpouseStandard`
 * must be mapped field by field, as from `age_scope` to `ageScope`.
 */
export interface SpouseBody {
  ageScope: string
  heightScope: string
  weightScope: string
  incomeScope: string
  sex: number
  education: number
  maritalStatus: number
}

export interface LegacyDetail {
  userDetailInfo: { authentication_status: Sent<Certification>; phone: string }
  spouseStandard: SpouseStandard | null
}

/** Ranges are written as "20-30", regions as three parts joined by "-", each perhaps "不限". */
export interface LegacyConditions {
  gender: Numeric
  age: string
  height: string
  weight: string
  education: Numeric
  marital_status: Numeric
  work_address: string
  live_address: string
  children: Numeric
  img_status: Numeric
  nature: Numeric
  love: string
}

interface LegacyMember extends DatingMember {
  has_fllow: Numeric
  live_area: string | null
}

export interface LegacyPartners {
  joinHandsObjectInfo: Someone | null
  marriedObjectInfo: (Someone & { married_pic: string | null }) | null
}

/**
 * The current service calls the second field `makingFriendsStatus`, so its bodies cannot be passed
 * here unchanged.
 */
interface LegacyStatusChange {
  dqmakeFriendStatus: Numeric
  makeFriendStatus: Numeric
  objectUserId?: string
  married_pic?: string
}

export const queryLegacyDetail = () => callLegacy<LegacyDetail>('/user/userDetail', {}, { needs: 'userDetailInfo' })

/**
 * Looks at `status` and ignores `isOk`, which would be false for an answer without `flag`. An
 * answer that lacks `status` counts as still logged in.
 */
export async function hasLoginExpired() {
  const { data } = await callLegacy('/user/userDetail', {}, { method: 'GET', isDeed: false })
  return data.status === 'false'
}

/**
 * The fixed address splits at "-" into three parts of one space each.
 */
export const saveSpouseStandard = (body: SpouseBody) => callLegacy('/user/addSpouse', { ...body, address: ' - - ' })
export const saveContactPhone = (phone: string) => callLegacy('/user/addContactWay', { type: 'phone', phone })
export const saveCover = (file: Blob) => uploadLegacy<{ cover_img: string }>('/user/saveCoverImg', { file })

/**
 * An empty `list` is still a success; only a null or absent one fails.
 */
export const searchLegacy = (conditions: LegacyConditions, current: number) =>
  callLegacy<{ list: LegacyMember[] }>('/recommend/searchUser', { current, size: 8, ...conditions }, { needs: 'list' })

export const followLegacy = (fllow_userId: string) => callLegacy('/user/fllow', { fllow_userId, action: 'fllow' })
export const unfollowLegacy = (fllow_userId: string) =>
  callLegacy('/user/fllow', { fllow_userId, action: 'cancleFllowUser' })
/**
 * Without a `flag`, code 200 or no code passes, while code 400 or status "false" fails. A `flag`
 * that is present decides alone.
 */
export const blockLegacy = (fllow_userId: string) =>
  unlessRefused(callLegacy('/user/blackUser', { operType: 'add', fllow_userId }))

/**
 * Being no deed does not loosen the check: with no `needs` given, `isOk` still requires `flag` to
 * be true.
 */
export const searchUnions = (str: string) =>
  callLegacy<{ list: { id: string; name: string }[] }>('/common/queryOrgLabor', { str }, { isDeed: false })

export const signUpLegacy = (id: string, union_id: string) =>
  callLegacy('/apply/addApply', { id, union_id, company_name: '' })

/** Either partner may be missing. */
export const queryLegacyPartners = () =>
  unlessRefused(callLegacy<LegacyPartners>('/user/getObjectInfo', {}, { isDeed: false }))

export const changeLegacyFriendship = (change: LegacyStatusChange) =>
  unlessRefused(callLegacy('/user/setUserMakeFriendStatus', change))

/**
 * The address alone decides: an empty one fails even if `flag` is true, and a filled one passes
 * without it.
 */
export async function uploadLegacyPicture(file: Blob) {
  const reply = await uploadLegacy<{ access_img_url: string }>('/common/uploadPictures', { file })
  return { ...reply, isOk: !!reply.data.access_img_url }
}

/**
 * Refusing sends 3 rather than leaving the field out. The notice supplies the asker and both ids,
 * so it must be the very one being answered.
 */
export const answerHandRequest = (notice: Notice, agrees: boolean) =>
  callLegacy('/user/consentUpdateMakeFriendStatus', {
    joinhand_status: agrees ? HandAnswer.agreed : HandAnswer.refused,
    objectUserId: notice.msg_from,
    msg_id: notice.id,
    join_hand_id: notice.business_id,
  })
