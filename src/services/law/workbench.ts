import type { Numeric, Paged } from '@/common/records'
import type { ConsultingCase, DayCounts, LawyerReply } from '../consulting'
import { ownId } from '../whoIsHere'
import type { CaseUser } from '.'
import type { AssistanceCase } from './aid'
import type { AidStatus } from './codes'
import { lawService, read, send, type LegalNotice } from './shared'

/** A lawyer's work in one month or year. */
export interface WorkReport {
  consultingSum: number
  assistanceSum: number
  putQuestionReply: number
  /** From 0 to 1. */
  sumFavorableRate: number
  /** From 0 to 100. */
  adoptRate: number
}

const lawyerId = lawService.expertId

/** Code 1 while the profile is incomplete; `msg` says what is missing. */
export const checkLawyerInfo = () => read('/lawyer/app/checkLawyerInfo', { operator: ownId('') })

export const queryLawyerNotices = (current: number) =>
  read<Paged<LegalNotice>>('/news/app/getNewsList', { operator: lawyerId(), status: 0, current, size: 10 })
export const markNoticeRead = (newsIds?: string) => read('/news/app/read', { newsIds, operator: lawyerId() })

export const queryCaseMembers = (caseIds: string[]) =>
  read<(CaseUser & { userId: string })[]>('/userServer/v2/acquireCaseUserInfo', {
    caseIds: caseIds.join(','),
    operator: ownId(''),
  })
/** The member's open consultation with this lawyer; null or empty without one. */
export const queryOpenCaseOf = (memberId: string | undefined, caseId?: string) =>
  read<ConsultingCase | null | ''>('/consultingServiceCase/queryDoingCase', {
    operator: lawyerId(),
    userId: memberId,
    lawyerId: lawyerId(),
    caseId,
  })
/** Ends the consultation, with or without a ban of its member. */
export const endConsultation = ({ id, createUser }: ConsultingCase, cause: string, banned: boolean) =>
  send('/temporaryBlacklist/addInfo', {
    banned,
    userId: createUser,
    operatorId: ownId(''),
    cause,
    operator: ownId(''),
    realtionId: id,
  })

/** 1 the lawyer's own answers, 2 those of others. */
export const queryReplyRecord = (caseId: string, status: 1 | 2) =>
  read<LawyerReply[]>('/putQuestionCaseReply/app/replyRecord', { operator: lawyerId(), caseId, status })

export const queryLawyerAid = (status: AidStatus | 0, current: number) =>
  read<Paged<AssistanceCase>>('/assistanceCase/app/queryLawyerList', {
    operator: lawyerId(),
    status,
    current,
    size: 10,
  })
export const queryAidDetail = (id: string) =>
  read<AssistanceCase>('/assistanceCase/queryDetail', { operator: lawyerId(), id })

export const queryAidDays = () => read<DayCounts[]>('/statistics/app/daysForAssistanceCase', { operator: lawyerId() })
export const queryQuestionDays = () =>
  read<DayCounts[]>('/statistics/app/daysForPutQuestionCase', { operator: lawyerId() })
/** A month is one of this year. */
export const queryWorkReport = (period: { month: Numeric } | { year: Numeric }) =>
  read<WorkReport>('/statistics/app/gather', { operator: lawyerId(), ...period })
