import { callsTo } from '@/common/http'
import { storage } from '@/kit'
import type { Attendance, CheckUpStatus } from './codes'

export * from './codes'

const { read, send } = callsTo('/api/health', 0)

/** A check-up of the health station, as the lists give it. */
export interface HealthEvent {
  id: string
  name: string
  status: CheckUpStatus
  timingStart: string
  /** How many have signed up, and how many places there are. */
  enterCount: number
  answerCount: number
}

export interface HealthEventDetail extends HealthEvent {
  isCom: Attendance
  /** JSON text of the invited units, each `{ unitName }`. */
  answerStr: string
  answerAddr: string
  remark: string
}

const member = () => ({ idCard: storage.get('idCard') ?? '' })

export const queryHealthEvents = () => read<HealthEvent[]>('/tbHealth/qryTbHealthAllByIdCard', member())
export const querySignUps = () => read<HealthEvent[]>('/tbHealth/qryTbHealthUserByIdCard', member())
export const queryHealthEvent = (id: string) => read<HealthEventDetail>('/tbHealth/selectOneByApp', { ...member(), id })

/** Signs up, cancels that, or reports the arrival at a check-up of the health station. */
export const editTbHealthPer = (healthId: string, attendance: Attendance, loading?: string) =>
  send('/tbHealthPer/editTbHealthPer', { ...member(), healthId, status: Number(attendance) }, loading)
