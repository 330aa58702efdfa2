import type { CallTexts } from '@/common/http'
import { entryFor, type Numeric } from '@/common/records'
import { isGiven } from '@/common/texts'
import {
  Asker,
  CaseStatus,
  type ConsultingCase,
  type Expert,
  type QuestionCase,
  type QuestionReply,
  type Scores,
} from '@/services/consulting'
import { AidStatus } from '@/services/law/codes'
import type { Tone } from '../page/StateTag.vue'

/** What both services' lists and details say to a refusal. */
export const listTexts: CallTexts = { refusal: '网络错误,请重试' }

export const leaveQuestion = { title: '提示', text: '确定离开吗，离开不会保存已输入的内容' }

export const scoreLabels = { attitudeScore: '回复态度', qualityScore: '回复质量', reactionScore: '回复速度' }

export const isStarless = (scores: Partial<Scores>) =>
  [scores.attitudeScore, scores.qualityScore, scores.reactionScore].every(score => Number(score) === 0)

/** Only plain spaces count as nothing. */
export const isBlank = (text: string) => /^ *$/.test(text)

export const nameOf = (expert: Expert) => ('lawyerName' in expert ? expert.lawyerName : expert.doctorName)

/** Lawyers are addressed by their title, counsellors by name. */
export const authorOf = (reply: QuestionReply) =>
  'lawyerName' in reply
    ? { name: `${reply.lawyerName ?? ''}律师`, avatar: reply.lawyerHeadImg }
    : { name: reply.doctorName, avatar: reply.doctorHeadImg }

export const isAnonymous = (matter: { anonymous?: Asker }) => Number(matter.anonymous) === Asker.anonymous

/** A member as the experts see them, whatever the service has told of an anonymous one. */
export function askerOf(matter: QuestionCase | ConsultingCase) {
  if (isAnonymous(matter)) return { name: '匿名用户', avatar: null }
  return { name: matter.initiatorName, avatar: 'initiatorAvatar' in matter ? matter.initiatorAvatar : matter.avatar }
}

export function workYearText(workYear: Expert['workYear'] | undefined) {
  const code = Number.parseInt(String(workYear))
  if (code < 11) return `执业 ${code} 年`
  return { 11: '执业一年以下', 12: '执业十年以上' }[code] ?? ''
}

/** A share from 0 to 1, without the tail that multiplying leaves on it. */
export const percentText = (share: number | null | undefined, decimals = 2) =>
  `${Number((Number(share ?? 0) * 100).toFixed(decimals))}%`

export interface StatusWord {
  status?: string
  tone?: Tone
}

const caseStatuses: Record<CaseStatus, StatusWord> = {
  [CaseStatus.solved]: { status: '已解决' },
  [CaseStatus.unsolved]: { status: '未解决' },
  [CaseStatus.goingOn]: { status: '咨询中', tone: 'active' },
  [CaseStatus.ended]: { status: '已完结' },
}

/** For a `RecordRow` of an expert's list. */
export const caseStatusOf = (status: CaseStatus): StatusWord =>
  entryFor(caseStatuses, status) ?? { status: String(status ?? '') }
/** The member's lists name only the member's own verdict, and what is going on. */
export const ownCaseStatusOf = (status: CaseStatus): StatusWord =>
  (Number(status) !== CaseStatus.ended && entryFor(caseStatuses, status)) || {}

const verdicts: number[] = [CaseStatus.solved, CaseStatus.unsolved]
export const verdictText = (status?: Numeric) =>
  verdicts.includes(Number(status)) ? entryFor(caseStatuses, status)?.status : ''

/** What has become of an application for legal aid. */
export const aidWords: Record<AidStatus, string> = {
  [AidStatus.inReview]: '审核中',
  [AidStatus.refused]: '未通过',
  [AidStatus.awaitsLawyer]: '待指派',
  [AidStatus.goingOn]: '援助中',
  [AidStatus.finished]: '已完结',
  [AidStatus.revoked]: '已撤销',
}

export const introText = ({ intro }: Expert) => (isGiven(intro) ? intro : '暂无个人简介')
