import type { Numeric } from '@/common/records'
import type { Asker, CaseStatus, QuestionStatus } from './codes'

/** What the legal service and the care service keep alike. One calls its experts `lawyer`, the other `doctor`. */

/** A kind of legal matter, or a topic of care. */
export interface CaseType {
  id: string
  caseName: string
}
export type CareTopic = CaseType

export interface CaseFile {
  fileAddr: string
}

export interface DictionaryItem {
  title: string
  sequence: number
}

export interface ExpertFields {
  id: string
  /** The expert's account: the address of chat lines. */
  userId: string
  headImg: string | null
  /** 1 male, 2 female. */
  gender: Numeric | null
  phone: string
  officeId: string
  offiName: string | null
  address: string
  /** 1 to 10 years; 11 under one year, 12 over ten. */
  workYear: Numeric | null
  /** The text "null" stands for none. */
  intro: string | null
  consultingCount: number
  caseLabels?: CaseType[]
}

export interface LawyerRecord extends ExpertFields {
  lawyerName: string
  /** Told to nobody but the lawyer. */
  idCard?: string
  /** From 0 to 1. */
  sumFavorableRate: number
  /** In a case's details: the lawyer's union and kinds of matters. */
  lawyerLaborunName?: string
  lawCaseType?: CaseType[]
}

export interface CounsellorRecord extends ExpertFields {
  doctorName: string
  sumFavorableRateText: string | null
}

export type Expert = LawyerRecord | CounsellorRecord

/** What an expert may change of their record. `headImg` is the id of an upload, `caseLabelIds` ids joined by commas. */
export type ExpertChange = Partial<Expert> & { operator?: string; caseLabelIds?: string }

export interface ConsultingCase {
  /** Also the `sid` of its chat. */
  id: string
  caseName: string
  context: string
  anonymous: Asker
  status: CaseStatus
  createTime: string
  /** The member's user id, under both names, or what this one case's experts know an anonymous member by. */
  createUser: string | null
  initiator: string | null
  initiatorName: string
  avatar: string | null
  /** The same pictures: the details name them in one way, the open case in the other. */
  fileInfoList?: CaseFile[]
  files?: string[]
  lawyer?: LawyerRecord
  doctor?: CounsellorRecord
  doctorName?: string
  /** In the lists of a member's cases: whom the case was put to, and their picture. */
  lawyerName?: string
  lawyerUserId?: string
  headImg?: string | null
}
export type CareConsultingCase = ConsultingCase

export interface QuestionCase {
  id: string
  caseName: string | null
  context: string
  anonymous: Asker
  status: QuestionStatus
  createTime: string
  updateTime: string | null
  initiatorName: string
  initiatorAvatar: string | null
  files?: CaseFile[]
  /** The lawyer whose answer was adopted. */
  lawyerId?: string | null
  /** The counsellor to whom it is addressed. */
  doctorId?: string | null
  doctorName?: string | null
}
export type CareQuestionCase = QuestionCase

export interface ReplyFields {
  id: string
  /** The question. */
  caseId: string
  context: string | null
  createTime: string
  updateTime: string | null
  /** 4 adopted. */
  status: number
}

export interface LawyerReply extends ReplyFields {
  lawyerId: string
  lawyerUserId: string
  lawyerName: string
  lawyerHeadImg: string | null
}

export interface CareQuestionReply extends ReplyFields {
  doctorId: string
  doctorUserId: string
  doctorName: string
  doctorHeadImg: string | null
}

export type QuestionReply = LawyerReply | CareQuestionReply

/** Stars from 1 to 5; 0 where none were given. */
export interface Scores {
  attitudeScore: number
  qualityScore: number
  reactionScore: number
}

export interface CaseEvaluation extends Scores {
  context: string
  /** The verdict. */
  status: CaseStatus
  createTime?: string
}

/** An evaluation on an expert's public page. */
export interface Review {
  reviewersName: string
  reviewersAvatar: string | null
  context: string
  createTime: string
}

/** One day of a chart; each chart has some of the counts. */
export interface DayCounts {
  /** YYYY-MM-DD */
  date: string
  countOfCase?: number
  countOfFinished?: number
  countOfEvaluate?: number
  countOfReply?: number
  countOfAdopt?: number
}
