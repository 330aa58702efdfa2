import { userId, type LawyerRecord, type Paged } from '../consulting'
import { read, write, type ActionLevel } from './shared'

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
  /** 1 under review, 2 refused, 3 waits for a lawyer, 4 going on, 5 finished, 6 revoked. */
  status: number
}

/** One step of an application. */
export interface AssistanceCaseRecord {
  /** Who took it. */
  laborunName: string
  /** 1 reviews, 2 passed, 3 refused, 4 looks for a lawyer, 5 has assigned one, 6 assigns none. */
  status: number
  createTime: string
  updatetime: string | null
  remark: string | null
  /** The application's status after the step. */
  caseStatus: number
}

export const queryAidLevels = () => read<ActionLevel[]>('/assistanceCase/v2/activiLevel', { operator: userId() })
export const applyForAid = (application: AidApplication) =>
  write('/assistanceCase/v2/app/addInfo', { initiator: userId(), operator: userId(), ...application }, '发布中...')
export const revokeAid = (assistanceCaseId: string) =>
  write('/assistanceCase/app/revoke', { operator: userId(), assistanceCaseId }, '撤销中...')

/** Status 0 for all. */
export const queryMyAid = (status: number, current: number) =>
  read<Paged<AssistanceCase>>('/assistanceCase/app/queryListByPage', { operator: userId(), status, current, size: 10 })
/** The oldest first. */
export const queryAidSteps = (caseId: string) =>
  read<Paged<AssistanceCaseRecord>>('/assistanceCaseRecord/app/queryListByCaseId', {
    operator: userId(),
    caseId,
    status: 0,
  })
/** Refused while no lawyer is assigned. */
export const queryAidLawyer = (caseId: string) =>
  read<LawyerRecord>('/assistanceCase/queryExecutorLawyerInfo', { operator: userId(), caseId })
