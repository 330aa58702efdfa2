import type { Sent } from '@/common/records'
import { postDirectly, find, read } from './client'
import type { TransferStatus } from './codes'

export interface TransferRecord {
  exLaborunName: string
  exUnitName: string
  laborName: string
  unitName: string
  submitTime: string
  applyStatus: Sent<TransferStatus>
  dealTime?: string
  /** Why it was refused. */
  applyResultInfo?: string
}

/** The code is the state of the last transfer: "0" and "5" free to apply, "1" and "3" under review, "2" and "4" refused for the reason in `data`. */
export const queryTransferState = (cardNo?: string) =>
  find<string | null>('/a10ApplyInfo/queryTransferTypePersonal', { cardNo }, '执行中...')

/** Where the member belongs now. */
export const queryMembership = () =>
  postDirectly<{ laborunName: string; unitName: string } | null>('/a10BaseInfo/queryMembershipStatus')

export const sendTransfer = (laborCode: string, unitId: string) =>
  postDirectly('/a10BaseInfo/transfer4Front', { laborCode, unitId }, true)

/** Code 30000 and no data for somebody who is no member. */
export const queryTransfers = () =>
  read<{ content?: TransferRecord[] } | null>('/a10ApplyInfo/queryTransferHisPersonal', { page: 1, size: 1000 })
