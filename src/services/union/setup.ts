import { callsTo } from '@/common/http'
import type { Numeric, Sent } from '@/common/records'
import { laborun } from './client'
import type { SetupStatus } from './codes'
import type { DictionaryCode } from './joining'

/** What the applicant of the set-up wizard fills in. */
export interface SetupSheet {
  id?: string
  unitName: string
  /** The unit's superior authority. */
  parentDept: string
  street: string
  staffNumber: Numeric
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
  status: Sent<SetupStatus>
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
const with200 = callsTo(setup, 200)
const { read, find, send } = callsTo(setup, 0)

/** The user's current application; code 400 with the data "无数据!" when there is none. */
export const checkPlan = () => with200.find<Pick<UnionSetupApplication, 'id' | 'status'> | string>('/checkPlan')
export const selectOne = (id: string) => with200.read<UnionSetupApplication>('/selectOne', { id })
export const queryByUnitName = (unitName: string) => with200.read<KnownUnit | null>('/queryByUnitName', { unitName })
/** `status` "4" only saves it. */
export const submitApple = (sheet: SetupSheet, status?: '1' | '4') => with200.send('/submitApple', { ...sheet, status })

export const selectAppleList = (page: number, size: number) =>
  read<{ content: UnionSetupApplication[] }>('/selectAppleList', { page, size })
export const queryByApplicantId = () => find<UnionSetupApplication>('/queryByApplicantId', {})

/** Either of the service's success codes counts. */
export async function revocation(id: string) {
  const reply = await send('/revocation', { id })
  return { ...reply, isOk: reply.isOk || reply.code === '200' }
}
