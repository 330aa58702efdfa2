import { clientsFor, dataOf, getTokenStorage, quietly, whateverCode } from '@/common/http'
import { serverConfig } from '@/common/servers'
import { storage } from '@/kit'
import type {
  AccountingRecord,
  ActType,
  ArchivesRecord,
  DocumentKind,
  Grant,
  InquireRecord,
  PromiseRecord,
  RegisterProgress,
  SignatureState,
  SurveyAnswers,
  SurveyAssignment,
  VisitDictionaries,
} from './records'

export type * from './records'

const { $http, $http2 } = clientsFor(0)

const register = serverConfig.serverurlTkz
const member = () => ({ idCard: storage.get('idCard') ?? '' })

export const queryProgress = (actType: ActType) =>
  $http.post<RegisterProgress>(
    register + (actType === 1 ? '/povertyregister/queryAdvance' : '/povertyRegisterStudent/queryAdvance'),
    member(),
  )
export const queryGrant = () => $http2.post<Grant>(`${register}/povertyRegisterStudent/queryone`, member(), quietly)

export const querySignatures = (registerId: string) =>
  $http2.post<SignatureState>(`${register}/povertyregister/signList`, { registerId })
export const submitSignatures = (registerId: string, actType: ActType) =>
  $http2.post(`${register}/povertyregister/signSub`, { registerId, actType })
export const uploadSignature = (kind: DocumentKind, file: Blob, registerId: string, actType?: ActType) =>
  $http.upload(`${register}/povertyregister/${kind}File`, {
    ...quietly,
    file,
    name: `${kind}File`,
    formData: { registerId, ...(actType && { actType: String(actType) }) },
  })

/** A prepared document counts whatever code it comes with. */
const queryDocument = <Data>(path: string, body: object) => whateverCode($http2.post<Data>(path, body, quietly))

export const queryPromise = (registerId: string) =>
  queryDocument<PromiseRecord>('/api/poverty/povertyregisterpromise/queryone', { registerId })
export const queryAccounting = (registerId: string) =>
  queryDocument<AccountingRecord>('/api/poverty/povertyregistercal/queryoneforupdate', { registerId, actType: 'app' })
export const queryArchives = (registerId: string) =>
  queryDocument<ArchivesRecord>('/api/poverty/povertyRegisterArchives/queryone', { registerId })
export const queryVisit = (registerId: string) =>
  queryDocument<InquireRecord>('/api/poverty/povertyregisterinquire/queryone', { registerId })

/** The service answers one record for each name, in the order in which they were asked for. */
export async function fetchVisitDictionaries(): Promise<VisitDictionaries> {
  const body = { sn: 'relation,houseType,houseArea' }
  const lists = await dataOf(
    $http2.post<Partial<VisitDictionaries>[] | null>(`${register}/povertyregisterinquire/query`, body, quietly),
  )
  return {
    relation: lists?.[0]?.relation ?? [],
    houseType: lists?.[1]?.houseType ?? [],
    houseArea: lists?.[2]?.houseArea ?? [],
  }
}

export const querySurveyorRole = () =>
  $http2.post<{ isInvestigate: number } | null>('/sso/ssoUser/queryBackUserInvestigativeRole', {
    token: getTokenStorage(),
  })
export const queryAssignments = () =>
  $http.post<SurveyAssignment[]>(`${register}/povertyRegisterInvestigate/selectByUser`, member(), quietly)
export const querySurvey = (registerId: string) =>
  $http2.post<InquireRecord>(`${register}/povertyregisterinquire/queryone`, { registerId }, quietly)
export const submitSurvey = (file: Blob, formData: SurveyAnswers) =>
  $http.upload(`${register}/povertyregisterinquire/investigatortosubmit`, { ...quietly, file, name: 'file', formData })
