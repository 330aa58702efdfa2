import dayjs from 'dayjs'
import { isSame } from '@/common/texts'
import type { StatusWord } from '@/components/consulting/wording'
import type { QuestionCase } from '@/services/consulting'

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
  if (![1, 2, 3].includes(Number(status))) return { status: String(status ?? '') }
  if (Number(status) === 3 || !lawyerId) return { status: '未采纳' }
  return isSame(lawyerId, ownId) ? { status: '已采纳', tone: 'active' } : { status: '已采纳他人' }
}

const aidStatuses: Record<number, StatusWord> = {
  1: { status: '审核中' },
  2: { status: '未通过' },
  3: { status: '待指派' },
  4: { status: '援助中', tone: 'active' },
  5: { status: '已完结' },
  6: { status: '撤销' },
}
export const aidStatusOf = (status: number) => aidStatuses[status] ?? { status: String(status ?? '') }
