import { getTokenStorage, quietly, whateverCode } from '@/common/http'
import type { Numeric } from '@/common/records'
import { serverConfig } from '@/common/servers'
import { $http, direct, laborun, read, send } from './client'

/** The code of a dictionary's entry. It goes back as it was served, as a text or as a number. */
export type DictionaryCode = Numeric

/** One entry of a dictionary of the membership service: the text shown and the code sent. */
export interface MemberDictionaryItem {
  name: string
  value: DictionaryCode
}

/** A join application as it is sent. */
export interface JoinSheet {
  /** The ID number as typed; `cardNo` has its last letter in upper case. */
  memNumber: string
  cardType: 1
  cardNo: string
  personalIdentity: DictionaryCode
  memName: string
  /** Year and month. */
  birthDate: string
  contactPhone: string
  nation: DictionaryCode
  regionalisation: DictionaryCode
  /** 1 male, 2 female. */
  sex: number
  politicsStatus: DictionaryCode
  cardFrontPic: ''
  cardReversePic: ''
  standaedCulture: DictionaryCode
  proTech: DictionaryCode
  socialSecurity: DictionaryCode[]
  censusType: DictionaryCode
  jobStatus: DictionaryCode
  tecGradeCode: DictionaryCode
  isLaborDispatch: DictionaryCode
  /** Year and month. */
  joinWorkTime: string
  /** 400 stands for a temporary union. */
  unitId: string | 400
  temLaborunCode: string
}

/** A join application as the service gives it back: the codes have become texts. */
export interface JoinApplication {
  memName: string
  sex: number
  nationText: string
  cardNo: string
  birthDate: string
  standaedCultureText: string
  politicsStatusText: string
  censusTypeText: string
  jobStatusText: string
  contactPhone: string
  regionalisationText: string
  unitName: string
  laborunName: string
  personalIdentityText: string
  joinWorkTime: string
  proTechText: string
  tecGradeName: string
  isLaborDispatchText: string
  socialSecurity: string
  submitTime: string
  /** The picture of the signature. */
  applyPdfPath: string | null
}

export interface UnionListItem {
  laborun_name: string
  laborun_code: string
}
export interface TemporaryUnionItem {
  laborunName: string
  laborunCode: string
}
export interface UnitListItem {
  name: string
  value: string
}
export interface UnionUnitItem {
  unitName: string
}

/** Several dictionaries at once, their names joined by commas. */
export const queryDictionaries = (sn: string) =>
  read<Record<string, MemberDictionaryItem[]>[]>('/systemDictionary/query', { sn })

export const sendJoinApplication = (sheet: JoinSheet) =>
  send('/a10BaseInfo/appMembershipNew', { ...sheet, token: getTokenStorage() })
export const queryJoinApplication = (id: string) => read<JoinApplication>('/a10ApplyInfo/queryApply', { id })

/** The address of the member's signature; any code but 0 when there is none. */
export const checkSign = () => $http.post<string>(`${laborun}/realnameRecord/checkSign`, undefined, quietly)
export const uploadSignature = (file: Blob) =>
  $http.upload<{ newFileName: string }>(`${laborun}/file/uploadSign4App`, {
    file,
    name: 'file',
    custom: { loading: '签名上传中...' },
  })

export const findUnits = (unitName: string) => read<UnitListItem[]>('/enterprisesUnit/getUnitList', { unitName })
/** For an application to join: there the code means nothing. */
export const findUnitsToJoin = (unitName: string) => whateverCode(findUnits(unitName))
export const queryUnitsOf = (labCode: string) => read<UnitListItem[]>('/enterprisesUnit/getUnitList', { labCode })
export const queryTemporaryUnions = () => read<TemporaryUnionItem[]>('/union/queryTemLaborun', {})
export const queryUnion = (laborunCode: string) => read<{ unitList: UnionUnitItem[] }>('/union/query', { laborunCode })

/** Most forms ask by address; only the one for legal persons sends a body. */
export async function findUnions(laborunName: string, method: 'GET' | 'POST' = 'GET') {
  const url = `${serverConfig.serverUrl3}/union/getLaborunList`
  return direct<UnionListItem[]>({
    url,
    method,
    header: { token: getTokenStorage() },
    data: { laborunName },
  })
}
