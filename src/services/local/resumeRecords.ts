import type { Numeric, Sent } from '@/common/records'
import type { Flag, MarkKind, ResumeStatus } from './codes'
import type { PostRecord } from './records'

interface WorkAreaItem {
  areaName: string
  areaCode: string
  cityName: string
}

/** An edited entry goes back with every field that it came with: the service knows it by them. */
export interface WorkExperienceItem {
  id?: string
  resumeId?: string
  companyName: string
  jobName: string
  /** Start and end joined by "~"; the end is "至今" while the job goes on. */
  jobTime: string
  jobContent: string
}

export interface EducationItem {
  id?: string
  resumeId?: string
  schoolName: string
  professionalName: string
  enterTime: string
  graduationTime: string
  schoolExperience?: string
}

/** Every field is missing while the user has no resume. */
export interface ResumeRecord {
  resumeId?: string
  userId?: string
  realName?: string
  /** The full name, or the surname with a title. */
  realNameShow?: Sent<Flag>
  /** 1 male, 2 female. */
  sex?: Numeric
  phone?: string
  headPicUrl?: string
  birthday?: string
  ageStr?: string
  highestSchooling?: Numeric
  highestSchoolingStr?: string
  workingTime?: string
  workYearStr?: string
  positionType?: string
  positionStr?: string
  expectationSalary?: Numeric
  expectationSalaryStr?: string
  workAreaList?: WorkAreaItem[]
  selfIntroduction?: string
  /** Shown to employers. */
  isShow?: Sent<Flag>
  /** Among the reader's favourites. */
  isCollection?: Sent<Flag>
  workExperienceList?: WorkExperienceItem[]
  educationalList?: EducationItem[]
}

export interface PersonalData {
  realName: string
  phone: string
  birthday: string
  sex: Numeric
  realNameShow: Numeric
  highestSchooling: Numeric
  workingTime: string
  /** The file id of a picture that was just uploaded. */
  headPic?: string
}

interface JobIntention {
  positionType: string
  categoryStr: string
  expectationSalary: Numeric
  salary: Numeric
  salaryStr: string
  area: string
  workAreas: string
  /** The city's code. */
  city?: string
}

/** One section at a time: the service keeps the others. */
export type ResumeChange = { resumeId: string } & (
  | PersonalData
  | JobIntention
  | { selfIntroduction: string }
  | { resumeStatus: ResumeStatus }
  | { isShow: Flag }
  | { realNameShow: Flag }
)

/** A resume in a list. Each list names the years and the positions in its own way. */
export interface ResumeRow {
  resumeId: string
  /** Taken off. */
  isShelf?: Sent<Flag>
  headPicUrl?: string
  unread?: boolean
  realName?: string
  realNameShow?: Sent<Flag>
  sex?: Numeric
  createTime?: string
  age?: number
  highestSchoolingStr?: string
  workYearStr?: string
  resumeWorkYearStr?: string
  browseWorkYearStr?: string
  positionStr?: string
  resumePositionStr?: string
  browsePositionStr?: string
  expectationSalaryStr?: string
  /** The jobs that it was sent to, joined by ",". */
  jobName?: string
  salaryStr?: string
}

export interface ResumeShieldingItem {
  id: string
  companyName: string
}

export interface MerchantItem {
  merchantId: string
  merchantName: string
}

export type CollectRecord = (PostRecord | ResumeRow) & { collectId: string; collectType: Sent<MarkKind> }

/** `updateTime` tells of a later visit. */
export type BrowseRecord = (PostRecord | ResumeRow) & {
  browseId: string
  browseType: Sent<MarkKind>
  createTime: string
  updateTime?: string
}
