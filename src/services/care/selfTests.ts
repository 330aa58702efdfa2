import type { Paged } from '@/common/records'
import { ownId } from '../whoIsHere'
import type { SelfTest } from './codes'
import { read, send } from './consultations'

export interface SelfTestQuestion {
  id: string
  title: string
  /** `sort` is the place of a choice, from "1". */
  options: { id: string; content: string; sort: string }[]
}

export interface SelfTestAnswer {
  questionId: string
  optionId: string
}

export interface SelfTestScore {
  type: SelfTest
  roughScore: number
  /** The standard score. */
  sumScore: number
  /** The `sequence` of the level in the scale's dictionary. */
  result: number
}

export type SelfTestRecord = SelfTestScore & { id: string; createTime: string }

export const querySelfTest = (type: SelfTest) =>
  read<Paged<SelfTestQuestion>>('/question/queryByPage', { operator: ownId(''), type, page: 1, size: 1000 })

/** The service does the scoring. */
export const submitSelfTest = (type: SelfTest, answers: SelfTestAnswer[]) =>
  send<SelfTestScore>('/userQuestionScore/addInfo', { operator: ownId(''), type, answers }, '正在提交...')

/** Those of both scales. */
export const querySelfTestRecords = (current: number) =>
  read<Paged<SelfTestRecord>>('/userQuestionScore/queryByPage', { operator: ownId(''), type: 0, current, size: 10 })
