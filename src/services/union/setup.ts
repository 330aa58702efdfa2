import { clientsFor, quietly } from '@/common/http'
import { $http2, laborun } from './client'
import type { DictionaryCode } from './joining'

/** What the applicant of the set-up wizard fills in. */
export interface SetupSheet {
  id?: string
  unitName: string
  /** The unit's superior authority. */
  parentDept: string
  street: string
  staffNumber: string | number
  linkman: string
  phone: string
  /** Without the ending that the number of staff gives it. */
  planLaborunName: string
  unitType: DictionaryCode
  provinceCode: string
  cityCode: string
  districtCode: string
}

export interface UnionSetupApplication extends SetupSheet {
  id: string
  /** One of `SetupStatus`. */
  status: number | string
  unitTypeText?: string
  provinceCodeName?: string
  cityCodeName?: string
  districtCodeName?: string
  createTime?: string
  auditTime?: string
  auditor?: string
  parentLaborunName?: string
  /** The organisation's account on the federation's platform, with its password: issued at the approval. */
  acount?: string
  password?: string
  /** Why it was refused. */
  description?: string
}

export interface KnownUnit {
  tbCloudEnterprises?: { unitType: DictionaryCode; unitPhone?: string } | null
}

const setup = `${laborun}/tbCloudPrimaryApply`
/** Some of this service's operations succeed with 200, the others with 0. */
const with200 = clientsFor(200).$http2

/** The user's current application; code 400 with the data "无数据!" when there is none. */
export const checkPlan = () => with200.post<Pick<UnionSetupApplication, 'id' | 'status'> | string>(`${setup}/checkPlan`)
export const selectOne = (id: string) => with200.post<UnionSetupApplication>(`${setup}/selectOne`, { id }, quietly)
export const queryByUnitName = (unitName: string) =>
  with200.post<KnownUnit | null>(`${setup}/queryByUnitName`, { unitName }, quietly)
/** `status` "4" only saves it. */
export const submitApple = (sheet: SetupSheet, status?: '1' | '4') =>
  with200.post(`${setup}/submitApple`, { ...sheet, status })

export const selectAppleList = (page: number, size: number) =>
  $http2.post<{ content: UnionSetupApplication[] }>(`${setup}/selectAppleList`, { page, size }, quietly)
export const queryByApplicantId = () => $http2.post<UnionSetupApplication>(`${setup}/queryByApplicantId`, {})

/** Either of the service's success codes counts. */
export async function revocation(id: string) {
  const reply = await $http2.post(`${setup}/revocation`, { id })
  return { ...reply, isOk: reply.isOk || reply.code === '200' }
}
