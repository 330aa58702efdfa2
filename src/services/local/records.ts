import type { Numeric, Sent } from '@/common/records'
import type { Flag, negotiable, PostKind, Publisher, Review, Scope } from './codes'

export type DictionaryName =
  | 'service_live_category'
  | 'valuation_type'
  | 'server_date'
  | 'user_defined_date'
  | 'service_label'
  | 'position_label'
  | 'salary'
  | 'education'
  | 'work_year'

export interface DictionaryItem {
  /** What forms send back. */
  sequence: Numeric
  title: string
}

/** A province, a city or a district. Only the tree carries children. */
export interface RegionItem {
  areaCode: string
  areaName: string
  areaCodeConfDtoList?: RegionItem[]
}

export interface RecentRegion {
  provinceCode: Numeric
  cityCode: Numeric
  areaCode: Numeric
  areaName: string
}

/** A position category. Only those of the second level are chosen. */
export interface CategoryItem {
  id: Numeric
  categoryName: string
  firstId?: Numeric
  secondDtoList?: CategoryItem[]
}

interface StoredPicture {
  fileAddr: string
}

export interface UploadResult {
  /** The picture's address. */
  newFileName: string
  /** What forms send. */
  fileId: string
}

export interface Banner {
  id: string
  advertisingPicPath: string
  advertisingName: string
  advertisingDetails: string
}

export interface Notice {
  id: string
  broadcastName: string
  publishTime: string
  broadcastDetails: string
}

export interface AreaMessageRecord {
  id: string
  title: string
  content: string
  createTime: string
}

/** A life service, a request for one, or a job. */
export interface PostRecord {
  /** Rows of the favourites and the history may carry `serviceId` in its place. */
  id?: string
  serviceId?: string
  serviceType: Sent<PostKind>
  categoryType: Sent<Scope>
  /** 1 cleaning, 2 appliance repair, 3 moving. */
  category?: Numeric
  positionTypeStr?: string
  title: string
  description?: string
  /** 1 by the hour, 2 by the square metre, 3 by the time, 4 negotiable. */
  pricingMethod?: Numeric
  price?: string
  /** Salary or price in the service's words; "面议" when negotiable. */
  salaryStr?: string
  degreeRequiredStr?: string
  workYearStr?: string
  serviceDate?: string
  servicesLabelList?: { labelTitle: string }[]
  fileInfoList?: StoredPicture[]
  address?: string
  merchantAreaName?: string
  merchantAddress?: string
  contactPerson?: string
  contactPersonName?: string
  contactPhone?: string
  publishUserId?: string
  publishUserName?: string
  publishUserAvatar?: string
  userType?: Sent<Publisher>
  qualificationName?: string
  merchantName?: string
  merchantShortName?: string
  wapLogo?: string
  unitIndustry?: string
  countServices?: number
  serviceStatus?: Sent<Review>
  /** Off the shelf. */
  isShelf?: Sent<Flag>
  /** Among the asking user's favourites. */
  isCollection?: Sent<Flag>
  browseNum?: number
  sendNum?: number
}

/** What all three publishing forms send. Lists are texts joined by ",". */
interface PostDraft {
  /** The city's name. */
  city: string
  area: string
  areaCodeStrs: string
  address: string
  title: string
  description: string
  contactPhone: string
  categoryStr: string
  servicesLabelStrs: string
  latitudeNum?: number
  longtitudeNum?: number
  categoryType: Scope
  serviceType: PostKind
}

export interface RequestDraft extends PostDraft {
  price: string
  pricingMethod: Numeric
  category: Numeric
  contactPerson: string
  contactPersonName: string
}

export interface OfferDraft extends RequestDraft {
  tagInfo: string
  serviceDate: string
  fileStr: string
}

export interface JobDraft extends PostDraft {
  tagInfo: string
  /** Empty where `pricingMethod` says that it is negotiable. */
  salary: Numeric
  pricingMethod?: typeof negotiable
  positionType: string
  degreeRequired: Numeric
  workYear: Numeric
}

export interface PostQuery {
  title?: string
  category?: Numeric
  /** The search for both passes it on from its address. */
  categoryType?: Scope | string
  serviceType?: PostKind
  /** The code of one district. */
  servicesAreaStr?: string
  current?: number
}

export interface JobConditions {
  salary?: Numeric
  workYear?: Numeric
  degreeRequired?: Numeric
  servicesAreaStr?: string
  /** Titles, where the forms' `servicesLabelStrs` holds sequences. */
  servicesLabelStr?: string
}

export interface JobQuery extends JobConditions {
  categoryType: typeof Scope.work
  positionType?: Numeric
  title?: string
  current?: number
}

export interface AuthenticationDraft {
  /** The life-service category that is certified. */
  industry: Numeric
  categoryStr: string
  qualificationName: string
  /** File ids, as are the two sides of the ID card. */
  industryQualification: string
  idCardFront: string
  idCardBack: string
}

export interface AuthenticationRow {
  id: string
  industry: Numeric
  createTime: string
}

export interface AuthenticationRecord extends AuthenticationRow {
  industryStr: string
  qualificationName: string
  qualificationList: StoredPicture[]
  idCardFrontUrl: string
  idCardBackUrl: string
}

export interface ComplaintRecord {
  id: string
  complatintsTitle: string
  categoryAppTypeStr: string
  createTime: string
  complatintsInfo: string
  fileInfoList: StoredPicture[]
  complatintsStatus: Sent<Review>
  refuseInfo: string
}

export interface UserCard {
  avatar: string
  realName: string
  laborUnionName: string
}

export interface ChatUser {
  userId: string
  realName: string
  avatar: string
}

export interface Conversation {
  /** The `sid` of its frames. */
  id: string
  /** Whether the post's card has been sent into it. */
  isSend: Sent<Flag>
}

declare module '@/kit/storage' {
  interface Stored {
    /** The tabs of the job list, "全部" first. They are the phone's, as are those of the talent search. */
    convenienceJobCat: CategoryItem[]
    convenienceResumeCat: CategoryItem[]
  }
}
