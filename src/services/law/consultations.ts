import type { Paged } from '@/common/records'
import type { Asker, CaseStatus, ConsultingCase, LawyerRecord, Scores } from '../consulting'
import { ownId } from '../whoIsHere'
import { find, read, send, type ActionLevel, type LegalNotice } from './shared'

/** One of the people of a consultation: the member has a `userName`, a lawyer the other fields. */
export interface CaseParticipant {
  id: string | null
  userId: string
  userName: string | null
  lawyerId: string | null
  lawyerName: string | null
  officeId: string | null
  headImg: string | null
}

export interface LawyerEvaluation extends Scores {
  lawyerId: string
  context: string
}

/** The member's verdict on a consultation, lawyer by lawyer. */
export interface GroupEvaluation {
  caseStatus: CaseStatus
  eles: (LawyerEvaluation & { lawyerName: string; lawyerheadImg: string | null })[]
}

export interface Publicity {
  id: string
  banner: string
  title: string
  createTime: string
  /** Plain text. */
  context: string
}

/** What a member brings to the lawyers. `fileIds` are joined by commas. */
export interface Matter {
  caseLabelId: string
  context: string
  anonymous: Asker
  fileIds: string
}

export const queryPublicity = () =>
  read<Paged<Publicity>>('/publicityMap/queryByPage', { operator: ownId(''), size: 5 })
/** The notice centre asks for `type` 0, the tabbed message pages for none. */
export const queryMemberNotices = (current: number, type?: 0) =>
  read<Paged<LegalNotice>>('/news/app/getNewsList', { operator: ownId(''), current, size: 10, type })

/** Whether the member may consult at all now. */
export const checkModuleSetting = () => find('/moduleSetting/checkModuleSetting', { moduleType: 1 }, '查询中...')
/** The member's open consultation; null or empty without one. */
export const queryMyOpenCase = () =>
  find<ConsultingCase | null | ''>('/consultingServiceCase/v2/queryDoingCase', { operator: ownId('') }, '查询中...')
export const queryConsultingLevels = () =>
  read<ActionLevel[]>('/consultingServiceCase/v2/activiLevel', { operator: ownId('') })

/** The three who suit a question best. */
export const matchLawyers = (caseLabelId: string) =>
  find<LawyerRecord[]>(
    '/lawyer/v2/app/getlabelLawyers',
    { operator: ownId(''), caseLabelId, size: 3, caseType: 3 },
    '正在匹配律师...',
  )
export const queryLabelLawyers = (caseLabelId: string) =>
  read<LawyerRecord[]>('/lawyer/app/getlabelLawyers', { caseLabelId, operator: ownId('') })
/** The lawyer behind a user id, the caller's own unless told. */
export const queryLawyerByUser = (operator = ownId('')) =>
  read<LawyerRecord>('/lawyer/app/queryLawyerInfoByUserId', { operator })

/** `tids` are the user ids of the case's lawyers, as a list or joined by commas. */
export const addConsultation = (matter: Matter, actionLevel?: ActionLevel['value']) =>
  send<{ sid: string; tids: string | string[] }>(
    '/consultingServiceCase/v2/app/addInfo',
    { initiator: ownId(''), ...matter, actionLevel },
    '发起咨询案件...',
  )
export const addQuestion = (matter: Matter, lawyerIds: string) =>
  send<{ putQuestionCaseId: string }>(
    '/putQuestionCase/v2/app/addQuestion',
    { initiator: ownId(''), ...matter, lawyerIds },
    '正在发布案件...',
  )

/** With `replyStatus` 2 only those lawyers who have written. */
export const queryParticipants = (caseId?: string, replyStatus?: 2) =>
  read<CaseParticipant[]>('/consultingServiceObjectCollection/v2/queryLawyers', {
    operator: ownId(''),
    caseId,
    replyStatus,
  })
/** 1 once a lawyer has written. */
export const queryHasReply = (caseId: string) =>
  find<number>('/consultingServiceObjectCollection/v2/isReplay', { operator: ownId(''), caseId }, '查询中...')
export const finishCase = (caseId: string) =>
  send('/consultingServiceCase/v2/app/finishCase', { operator: ownId(''), caseId }, '正在结束案件...')

/** Also ends the consultation. */
export const evaluateLawyers = (consultingCaseId: string, status: CaseStatus, elems: LawyerEvaluation[]) =>
  send('/caseEvaluate/v2/app/evaluateCase', { consultingCaseId, status, reviewers: ownId(''), elems }, '提交中...')
export const queryIsGroupEvaluated = (caseId: string) =>
  find<{ result: number }>('/caseEvaluate/v2/app/isEvaluated', { caseId }, '查询中...')
/** A lawyer also names their own id. */
export const queryGroupEvaluation = (caseId: string, lawyerId?: string) =>
  read<GroupEvaluation>('/caseEvaluate/v2/queryDetail', { caseId, operator: ownId(''), lawyerId })
