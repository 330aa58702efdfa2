import { callsTo } from '@/common/http'
import { storage } from '@/kit'

const { read, send } = callsTo('/api/health', 0)

/** A check-up of the health station, as the lists give it. */
export interface HealthEvent {
  id: string
  name: string
  /** "2" open for sign-up, "4" ended. */
  status: string
  timingStart: string
  /** How many have signed up, and how many places there are. */
  enterCount: number
  answerCount: number
}

export interface HealthEventDetail extends HealthEvent {
  /** The member: "0" not signed up, "1" signed up, "2" arrived. */
  isCom: string
  /** JSON text of the invited units, each `{ unitName }`. */
  answerStr: string
  answerAddr: string
  remark: string
}

const member = () => ({ idCard: storage.get('idCard') ?? '' })

export const queryHealthEvents = () => read<HealthEvent[]>('/tbHealth/qryTbHealthAllByIdCard', member())
export const querySignUps = () => read<HealthEvent[]>('/tbHealth/qryTbHealthUserByIdCard', member())
export const queryHealthEvent = (id: string) => read<HealthEventDetail>('/tbHealth/selectOneByApp', { ...member(), id })

/** 0 cancels, 1 signs up, 2 reports the arrival at a check-up of the health station. */
export const editTbHealthPer = (healthId: string, status: 0 | 1 | 2, loading?: string) =>
  send('/tbHealthPer/editTbHealthPer', { ...member(), healthId, status }, loading)
