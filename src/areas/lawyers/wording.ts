/*
 * Turns times and status codes into the words that lawyers read, with a fallback for unknown
 * codes.
 */
import dayjs from 'dayjs'
import { entryFor } from '@/common/records'
import { isSame } from '@/common/texts'
import { aidWords, type StatusWord } from '@/components/consulting/wording'
import { QuestionStatus } from '@/services/consulting'
import { AidStatus } from '@/services/law/codes'

/** The time of a notice, as short as today allows. */
export function noticeTime(createTime: string, now = dayjs()) {
  // dayjs reads undefined as the present moment, so a missing time is turned into null, which is
  // invalid and gives an empty label.
  const at = dayjs(createTime || null)
  if (!at.isValid()) return ''
  // The checks go from narrow to wide, since a time of today also lies in this month and year.
  if (at.isSame(now, 'day')) return at.format('HH:mm')
  if (at.isSame(now, 'month')) return at.format('MM月DD日')
  return at.isSame(now, 'year') ? createTime : at.format('YYYY-MM-DD')
}

/** Whose answer the member has adopted, as this lawyer reads it. */
export function adoptionOf(
  { status, lawyerId }: { status: number; lawyerId?: string | null },
  ownId: string,
): StatusWord {
  if (!Object.values<number>(QuestionStatus).includes(Number(status))) return { status: String(status ?? '') }
  // Without a lawyer's id nothing counts as adopted, whatever the status says.
  if (Number(status) === QuestionStatus.unansweredInLaw || !lawyerId) return { status: '未采纳' }
  return isSame(lawyerId, ownId) ? { status: '已采纳', tone: 'active' } : { status: '已采纳他人' }
}

/**
 * Replaces one word and leaves the shared `aidWords` untouched.
 */
const ownWords: typeof aidWords = { ...aidWords, [AidStatus.revoked]: '撤销' }
export const aidStatusOf = (status: AidStatus): StatusWord => ({
  status: entryFor(ownWords, status) ?? String(status ?? ''),
  tone: Number(status) === AidStatus.goingOn ? 'active' : undefined,
})
