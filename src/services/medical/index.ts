import { asJson, clientsFor, getTokenStorage, quietly, whateverCode } from '@/common/http'
import { smallClient } from '@/common/http/small'
import { serverConfig } from '@/common/servers'
import { storage } from '@/kit'
import type {
  BillReview,
  ChronicClaim,
  ChronicRecord,
  Compensation,
  CompensationRow,
  HospitalClaim,
  RelationType,
} from './records'

export type * from './records'

const { $http, $http2, direct, judge } = clientsFor(0)

const medical = '/passLaborweb/api/medical'
const header = () => ({ ...asJson.header, token: getTokenStorage() })
const post = <Data>(path: string, data: object = {}) =>
  direct<Data>({ url: serverConfig.serverUrl2 + medical + path, method: 'POST', header: header(), data })

/** The periods on offer, joined by ",". */
export const queryPeriods = (loading?: string) =>
  $http2.post<string | null>(`${medical}/tCompensatePut/queryBcqcByNeweTime`, undefined, { custom: { loading } })

const queryRecordPage = <Count>(page: Count, size: Count, settings: object) =>
  whateverCode(
    $http2.post<{ content: CompensationRow[] } | null>(
      '/api/medical/tCompensatePutApp/queryPageByApply',
      { page, size, idCard: storage.get('idCard') ?? '' },
      settings,
    ),
  )
export const queryFirstRecords = () => queryRecordPage(1, 10, { custom: { loading: '请稍后' } })
export const queryRecords = (page: number) => queryRecordPage(String(page), '10', quietly)
export const queryCompensation = (id: string) =>
  whateverCode(
    $http2.post<{ tCompensatePut?: Compensation } | null>('/api/medical/tCompensatePut/queryById/', { id }, quietly),
  )

/** Answers the address of the document. */
export const makeReport = (id: string) => post<string>('/CompensatePutReport/btnPutReportAppPDF', { id })
export const deleteReport = (fileName: string) => post('/CompensatePutReport/btnDelReportAppPDF', { fileName })

export const uploadClaimPicture = (file: Blob, relationType: RelationType, onProgress?: (share: number) => void) =>
  $http.upload<{ fileId: string }[] | null>(`${serverConfig.serverUrl2}${medical}/tFilesRecord/bacthFileUpload`, {
    ...quietly,
    file,
    name: 'file',
    formData: { relationType },
    onProgress,
  })

/** Refused when the member may not claim; otherwise the claim as far as the service knows it. */
export const queryHospitalClaim = (SFZH: string, bcqc: string | null, loading?: string) =>
  $http2.post<Partial<HospitalClaim> | null>(
    `${medical}/tYbCompensatePut/IsMemberOrInsuredUser`,
    { SFZH, bcqc },
    { custom: { loading } },
  )

const postSmall = <Data>(operation: string, body: object) =>
  judge<Data>(smallClient.post(`${medical}/tYbCompensatePut/${operation}`, { type: 'dabing', header: header() }, body))

/** The serious-illness operations that go through the small client. */
export const dabing = {
  getForm: (SFZH: string) => postSmall<HospitalClaim>('IsMemberOrInsuredUser', { SFZH }),
  submit: (claim: HospitalClaim) => postSmall('addCompensate', claim),
  getRecord: (SFZH: string) => postSmall<CompensationRow[]>('getCompentPutRecords', { SFZH }),
  getRecord2: (id: string) => postSmall<CompensationRow[]>('getCompentPutRecords', { id }),
}

export const queryChronicRecord = (SFZH: string, bcqc: string | null) =>
  post<ChronicRecord | null>('/tChronic/queryByIdCard', { SFZH, bcqc })
export const submitChronicClaim = (claim: ChronicClaim) => post('/tChronic/add', claim)
export const queryDiseases = () => whateverCode(post<{ name: string }[]>('/cSelection/getSelectionForMX'))
export const queryInstitutions = () =>
  whateverCode(post<{ jgmc: string }[]>('/cMedicalInstitution/getInstitutionForSel'))
export const queryBillReviews = (compensatePutId: string) =>
  post<BillReview[]>('/tCompensateBill/queryBillRecords', { compensatePutId })
