/** A small whole number that may arrive as a text: compare it through `Number`. */
export type Code = number | string

export interface Paged<Row> {
  content: Row[]
  total: number
}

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
  sequence: Code
  title: string
}

/** A province, a city or a district. Only the tree carries children. */
export interface RegionItem {
  areaCode: string
  areaName: string
  areaCodeConfDtoList?: RegionItem[]
}

export interface RecentRegion {
  provinceCode: Code
  cityCode: Code
  areaCode: Code
  areaName: string
}

/** A position category. Only those of the second level are chosen. */
export interface CategoryItem {
  id: Code
  categoryName: string
  firstId?: Code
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
  /** A `PostKind`. */
  serviceType: Code
  /** A `Scope`. */
  categoryType: Code
  /** 1 cleaning, 2 appliance repair, 3 moving. */
  category?: Code
  positionTypeStr?: string
  title: string
  description?: string
  /** 1 by the hour, 2 by the square metre, 3 by the time, 4 negotiable. */
  pricingMethod?: Code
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
  /** A `Publisher`. */
  userType?: Code
  qualificationName?: string
  merchantName?: string
  merchantShortName?: string
  wapLogo?: string
  unitIndustry?: string
  countServices?: number
  /** A `Review`; 4 is taken down, too. */
  serviceStatus?: Code
  /** A `Flag`: off the shelf. */
  isShelf?: Code
  /** A `Flag`: among the asking user's favourites. */
  isCollection?: Code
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
  categoryType: 1 | 2
  serviceType: 1 | 2 | 3
}

export interface RequestDraft extends PostDraft {
  price: string
  pricingMethod: Code
  category: Code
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
  salary: Code
  pricingMethod?: 4
  positionType: string
  degreeRequired: Code
  workYear: Code
}

export interface PostQuery {
  title?: string
  category?: Code
  categoryType?: Code
  serviceType?: Code
  /** The code of one district. */
  servicesAreaStr?: string
  current?: number
}

export interface JobConditions {
  salary?: Code
  workYear?: Code
  degreeRequired?: Code
  servicesAreaStr?: string
  /** Titles, where the forms' `servicesLabelStrs` holds sequences. */
  servicesLabelStr?: string
}

export interface JobQuery extends JobConditions {
  categoryType: 2
  positionType?: Code
  title?: string
  current?: number
}

export interface AuthenticationDraft {
  /** The life-service category that is certified. */
  industry: Code
  categoryStr: string
  qualificationName: string
  /** File ids, as are the two sides of the ID card. */
  industryQualification: string
  idCardFront: string
  idCardBack: string
}

export interface AuthenticationRow {
  id: string
  industry: Code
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
  /** A `Review`. */
  complatintsStatus: Code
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
  /** A `Flag`: whether the post's card has been sent into it. */
  isSend: Code
}

declare module '@/kit/storage' {
  interface Stored {
    /** The tabs of the job list, "全部" first. They are the phone's, as are those of the talent search. */
    convenienceJobCat: CategoryItem[]
    convenienceResumeCat: CategoryItem[]
  }
}
