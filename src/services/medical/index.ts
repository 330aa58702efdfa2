import { asJson, callsTo, clientsFor, getTokenStorage, quietly, taking, whateverCode } from '@/common/http'
import { smallClient } from '@/common/http/small'
import { serverConfig } from '@/common/servers'
import { storage } from '@/kit'
import type { ClaimPicture } from './codes'
import type { BillReview, ChronicClaim, ChronicRecord, Compensation, CompensationRow, HospitalClaim } from './records'

export * from './codes'
export type * from './records'

const medical = '/passLaborweb/api/medical'
const { $http, direct, judge } = clientsFor(0)
const { find } = callsTo(medical, 0)
/** The member's records have another address. */
const records = callsTo('/api/medical', 0)

const header = () => ({ ...asJson.header, token: getTokenStorage() })
const post = <Data>(path: string, data: object = {}, isDeed = false) =>
  direct<Data>({ url: serverConfig.serverUrl2 + medical + path, method: 'POST', header: header(), data, isDeed })

/** The periods on offer, joined by ",". */
export const queryPeriods = (loading?: string) =>
  find<string | null>('/tCompensatePut/queryBcqcByNeweTime', undefined, loading)

const recordPage = '/tCompensatePutApp/queryPageByApply'
const ownIdCard = () => ({ idCard: storage.get('idCard') ?? '' })
type RecordPage = { content: CompensationRow[] } | null
export const queryFirstRecords = () =>
  whateverCode(records.find<RecordPage>(recordPage, { page: 1, size: 10, ...ownIdCard() }, '请稍后'))
export const queryRecords = (page: number) =>
  whateverCode(records.read<RecordPage>(recordPage, { page: String(page), size: '10', ...ownIdCard() }))
export const queryCompensation = (id: string) =>
  whateverCode(records.read<{ tCompensatePut?: Compensation } | null>('/tCompensatePut/queryById/', { id }))

/** Answers the address of the document. */
export const makeReport = (id: string) => post<string>('/CompensatePutReport/btnPutReportAppPDF', { id })
export const deleteReport = (fileName: string) => post('/CompensatePutReport/btnDelReportAppPDF', { fileName }, true)

export const uploadClaimPicture = (file: Blob, relationType: ClaimPicture, onProgress?: (share: number) => void) =>
  $http.upload<{ fileId: string }[] | null>(`${serverConfig.serverUrl2}${medical}/tFilesRecord/bacthFileUpload`, {
    ...quietly,
    file,
    name: 'file',
    formData: { relationType },
    onProgress,
  })

/** Refused when the member may not claim; otherwise the claim as far as the service knows it. */
export const queryHospitalClaim = (SFZH: string, bcqc: string | null, loading?: string) =>
  find<Partial<HospitalClaim> | null>('/tYbCompensatePut/IsMemberOrInsuredUser', { SFZH, bcqc }, loading)

const postSmall = <Data>(operation: string, body: object, isDeed = false) =>
  judge<Data>(
    smallClient.post(`${medical}/tYbCompensatePut/${operation}`, { type: 'dabing', header: header(), isDeed }, body),
  )

/** The serious-illness operations that go through the small client. */
export const dabing = {
  getForm: (SFZH: string) => postSmall<HospitalClaim>('IsMemberOrInsuredUser', { SFZH }),
  submit: (claim: HospitalClaim) => taking(postSmall('addCompensate', claim, true)),
  getRecord: (SFZH: string) => postSmall<CompensationRow[]>('getCompentPutRecords', { SFZH }),
  getRecord2: (id: string) => postSmall<CompensationRow[]>('getCompentPutRecords', { id }),
}

export const queryChronicRecord = (SFZH: string, bcqc: string | null) =>
  post<ChronicRecord | null>('/tChronic/queryByIdCard', { SFZH, bcqc })
export const submitChronicClaim = (claim: ChronicClaim) => post('/tChronic/add', claim, true)
export const queryDiseases = () => whateverCode(post<{ name: string }[]>('/cSelection/getSelectionForMX'))
export const queryInstitutions = () =>
  whateverCode(post<{ jgmc: string }[]>('/cMedicalInstitution/getInstitutionForSel'))
export const queryBillReviews = (compensatePutId: string) =>
  post<BillReview[]>('/tCompensateBill/queryBillRecords', { compensatePutId })
