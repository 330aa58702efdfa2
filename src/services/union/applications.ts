import { quietly } from '@/common/http'
import type { Sent } from '@/common/records'
import { $http, laborun, postDirectly, send } from './client'
import type { ReviewStatus } from './codes'

/** How far the federation is with an application for legal-person status or for a unit's union. */
export interface Review {
  submitTime: string
  /** The other way round than a transfer's. */
  status: Sent<ReviewStatus>
  dealTime?: string
}

interface LegalPersonRequest {
  laborunName: string
  applyName: string
  applyPhone: string
  remark: string
}
export interface LegalPersonRecord extends Review {
  laborunName: string
  memName: string
}

interface UnitSetupRequest {
  unitName: string
  socialCreditCode: string
  businessLicensePic: string
  /** The names of the region's levels, run together. */
  administratName: string
  principal: string
  principalPhone: string
  parentLaborunName: string
}
export type UnitSetupRecord = UnitSetupRequest & Review

/** Tells the office that an application comes from the app. */
const source = '2'

export const sendLegalPersonRequest = (request: LegalPersonRequest) =>
  send('/laborunLegal/addApp', { ...request, source })
/** Oldest first. */
export const queryLegalPersonRecords = () =>
  $http.post<{ data?: LegalPersonRecord[] } | null>(`${laborun}/laborunLegal/getLegalApplyList`, undefined, quietly)

export const uploadLicence = (file: Blob) =>
  $http.upload<{ newFileName: string }>(`${laborun}/file/upload`, {
    file,
    name: 'file',
    // Without its request it is of no use.
    custom: { loading: '上传中...', isDeed: false },
  })
export const sendUnitSetupRequest = (request: UnitSetupRequest) =>
  send('/union/appEstablish', { ...request, source }, '提交申请中...')
/** Oldest first; the text "0" where there are none. */
export const queryUnitSetupRecords = () => postDirectly<UnitSetupRecord[] | '0'>('/union/getLaborunApplyList')
