import type { Paged } from '@/common/records'
import type { LawyerRecord } from '../consulting'
import { ownId } from '../whoIsHere'
import type { AidStatus, AidStep } from './codes'
import { read, send, type ActionLevel } from './shared'

interface AidApplication {
  /** Empty for a new application; else the one under review to which this adds. */
  id?: string
  actionLevel?: ActionLevel['value']
  caseLabelId: string
  context: string
  contactNumber: string
  contactAddr: string
  /** Joined by commas. */
  fileIds: string
}

export interface AssistanceCase extends Omit<AidApplication, 'fileIds'> {
  id: string
  caseName: string
  initiatorName: string
  createTime: string
  status: AidStatus
}

/** One step of an application. */
export interface AssistanceCaseRecord {
  /** Who took it. */
  laborunName: string
  status: AidStep
  createTime: string
  updatetime: string | null
  remark: string | null
  /** The application's status after the step. */
  caseStatus: AidStatus
}

export const queryAidLevels = () => read<ActionLevel[]>('/assistanceCase/v2/activiLevel', { operator: ownId('') })
export const applyForAid = (application: AidApplication) =>
  send('/assistanceCase/v2/app/addInfo', { initiator: ownId(''), operator: ownId(''), ...application }, '发布中...')
export const revokeAid = (assistanceCaseId: string) =>
  send('/assistanceCase/app/revoke', { operator: ownId(''), assistanceCaseId }, '撤销中...')

export const queryMyAid = (status: number, current: number) =>
  read<Paged<AssistanceCase>>('/assistanceCase/app/queryListByPage', { operator: ownId(''), status, current, size: 10 })
/** The oldest first. */
export const queryAidSteps = (caseId: string) =>
  read<Paged<AssistanceCaseRecord>>('/assistanceCaseRecord/app/queryListByCaseId', {
    operator: ownId(''),
    caseId,
    status: 0,
  })
/** Refused while no lawyer is assigned. */
export const queryAidLawyer = (caseId: string) =>
  read<LawyerRecord>('/assistanceCase/queryExecutorLawyerInfo', { operator: ownId(''), caseId })
