import { callsTo, clientsFor, dataOf, getTokenStorage, quietly, whateverCode } from '@/common/http'
import { serverConfig } from '@/common/servers'
import { storage } from '@/kit'
import { AidKind } from './codes'
import type {
  AccountingRecord,
  ArchivesRecord,
  DictionaryEntry,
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

export * from './codes'
export type * from './records'

const register = serverConfig.serverurlTkz
const { $http } = clientsFor(0)
const { read, send } = callsTo(register, 0)
/** Its page has a word of its own for the waiting. */
const quietDeed = { custom: { hidloading: true, isDeed: true } }
const member = () => ({ idCard: storage.get('idCard') ?? '' })

const codes = [
  'stateBase',
  'stateCounty',
  'stateCity',
  'archivesLevel',
  'registerStep',
  'isCancel',
  'cancelLevel',
  'isStudentType',
] as const
/** All that is said of a progress hangs on its codes, which may arrive as texts. */
const withNumbers = (progress: RegisterProgress) => ({
  ...progress,
  ...Object.fromEntries(codes.filter(code => progress[code] != null).map(code => [code, Number(progress[code])])),
})

export async function queryProgress(actType: AidKind) {
  const path = actType === AidKind.hardship ? '/povertyregister/queryAdvance' : '/povertyRegisterStudent/queryAdvance'
  const reply = await $http.post<RegisterProgress>(register + path, member(), { custom: { isDeed: false } })
  return { ...reply, data: reply.data && withNumbers(reply.data) }
}
export const queryGrant = () => read<Grant>('/povertyRegisterStudent/queryone', member())

export const querySignatures = (registerId: string) => read<SignatureState>('/povertyregister/signList', { registerId })
export const submitSignatures = (registerId: string, actType: AidKind) =>
  send('/povertyregister/signSub', { registerId, actType })
export const uploadSignature = (kind: DocumentKind, file: Blob, registerId: string, actType?: AidKind) =>
  $http.upload(`${register}/povertyregister/${kind}File`, {
    ...quietDeed,
    file,
    name: `${kind}File`,
    formData: { registerId, ...(actType && { actType: String(actType) }) },
  })

const documents = callsTo('/api/poverty', 0)
/** A prepared document counts whatever code it comes with. */
const queryDocument = <Data>(path: string, body: object) => whateverCode(documents.read<Data>(path, body))

export const queryPromise = (registerId: string) =>
  queryDocument<PromiseRecord>('/povertyregisterpromise/queryone', { registerId })
export const queryAccounting = (registerId: string) =>
  queryDocument<AccountingRecord>('/povertyregistercal/queryoneforupdate', { registerId, actType: 'app' })
export const queryArchives = (registerId: string) =>
  queryDocument<ArchivesRecord>('/povertyRegisterArchives/queryone', { registerId })
export const queryVisit = (registerId: string) =>
  queryDocument<InquireRecord>('/povertyregisterinquire/queryone', { registerId })

/** One without a name can't be chosen. */
const named = (entries?: DictionaryEntry[] | null) =>
  (entries ?? []).filter(({ name, value }) => name != null && value != null)

/** The service answers one record for each name, in the order in which they were asked for. */
export async function fetchVisitDictionaries(): Promise<VisitDictionaries> {
  const body = { sn: 'relation,houseType,houseArea' }
  const lists = await dataOf(read<Partial<VisitDictionaries>[] | null>('/povertyregisterinquire/query', body))
  return {
    relation: named(lists?.[0]?.relation),
    houseType: named(lists?.[1]?.houseType),
    houseArea: named(lists?.[2]?.houseArea),
  }
}

export const querySurveyorRole = () =>
  callsTo('/sso/ssoUser', 0).find<{ isInvestigate: number } | null>('/queryBackUserInvestigativeRole', {
    token: getTokenStorage(),
  })
export const queryAssignments = () =>
  $http.post<SurveyAssignment[]>(`${register}/povertyRegisterInvestigate/selectByUser`, member(), quietly)
export const querySurvey = (registerId: string) =>
  read<InquireRecord>('/povertyregisterinquire/queryone', { registerId })
export const submitSurvey = (file: Blob, formData: SurveyAnswers) =>
  $http.upload(`${register}/povertyregisterinquire/investigatortosubmit`, {
    ...quietDeed,
    file,
    name: 'file',
    formData,
  })
