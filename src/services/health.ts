import { clientsFor, quietly } from '@/common/http'
import { storage } from '@/kit'

const { $http2 } = clientsFor(0)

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

const events = '/api/health/tbHealth'
const member = () => ({ idCard: storage.get('idCard') ?? '' })

export const queryHealthEvents = () => $http2.post<HealthEvent[]>(`${events}/qryTbHealthAllByIdCard`, member(), quietly)
export const querySignUps = () => $http2.post<HealthEvent[]>(`${events}/qryTbHealthUserByIdCard`, member(), quietly)
export const queryHealthEvent = (id: string) =>
  $http2.post<HealthEventDetail>(`${events}/selectOneByApp`, { ...member(), id }, quietly)

/** 0 cancels, 1 signs up, 2 reports the arrival at a check-up of the health station. */
export const editTbHealthPer = (healthId: string, status: 0 | 1 | 2, loading?: string) =>
  $http2.post('/api/health/tbHealthPer/editTbHealthPer', { ...member(), healthId, status }, { custom: { loading } })
