import dayjs from 'dayjs'
import { isSame } from '@/common/texts'
import type { StatusWord } from '@/components/consulting/wording'
import { QuestionStatus, type QuestionCase } from '@/services/consulting'
import { AidStatus } from '@/services/law/codes'

/** The time of a notice, as short as today allows. */
export function noticeTime(createTime: string, now = dayjs()) {
  const at = dayjs(createTime || null)
  if (!at.isValid()) return ''
  if (at.isSame(now, 'day')) return at.format('HH:mm')
  if (at.isSame(now, 'month')) return at.format('MM月DD日')
  return at.isSame(now, 'year') ? createTime : at.format('YYYY-MM-DD')
}

/** Whose answer the member has adopted, as this lawyer reads it. */
export function adoptionOf({ status, lawyerId }: Pick<QuestionCase, 'status' | 'lawyerId'>, ownId: string): StatusWord {
  if (!Object.values<number>(QuestionStatus).includes(Number(status))) return { status: String(status ?? '') }
  if (Number(status) === QuestionStatus.unansweredInLaw || !lawyerId) return { status: '未采纳' }
  return isSame(lawyerId, ownId) ? { status: '已采纳', tone: 'active' } : { status: '已采纳他人' }
}

const aidStatuses: Record<number, StatusWord> = {
  [AidStatus.inReview]: { status: '审核中' },
  [AidStatus.refused]: { status: '未通过' },
  [AidStatus.awaitsLawyer]: { status: '待指派' },
  [AidStatus.goingOn]: { status: '援助中', tone: 'active' },
  [AidStatus.finished]: { status: '已完结' },
  [AidStatus.revoked]: { status: '撤销' },
}
export const aidStatusOf = (status: number) => aidStatuses[status] ?? { status: String(status ?? '') }
