/*
 * Holds what evaluation forms share: the verdict, whose options carry case statuses as strings,
 * and the limits of the words.
 */
import { CaseStatus } from '@/services/consulting'
import type { FormRow } from '../form/rows'

/** The rows that every evaluation form has. */
export const verdictRow = {
  key: 'status' as const,
  label: '是否解决',
  kind: 'chips',
  options: [
    { text: '已解决', value: String(CaseStatus.solved) },
    { text: '未解决', value: String(CaseStatus.unsolved) },
  ],
} satisfies FormRow

export const wordsField = { max: 200, placeholder: '请输入您对此次服务的评价' }
