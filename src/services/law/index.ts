import { clientsFor, quietly } from '@/common/http'
import { storage } from '@/kit'

const { $http2 } = clientsFor(0)

/** The other side of a consultation, as the chats show them. */
export interface CaseUser {
  userName: string
  avatar: string | null
}
export type CaseUserOf = CaseUser & { caseId: string }

const operator = () => storage.get('userId')

/** Comes before the legal pages. Code 0 done; 1 or 10000: not logged in. */
export const registerLawUser = () => $http2.post('/api/law/userServer/app/registerUser', { operator: operator() })
/** Code 1 for whoever is no lawyer of the legal service. */
export const checkLawyer = () =>
  $http2.post<{ lawyerId?: string } | null>('/api/law/lawyer/app/checkLawyer', { operator: operator() })

/** Tells that the member is still in the consultation. */
export const sendCaseHeartbeat = (caseId: string) =>
  $http2.post('/api/law/consultingServiceCase/v2/app/heartbeat', { caseId }, quietly)
export const queryLawCaseUser = (caseId: string) =>
  $http2.post<CaseUser>('/api/law/consultingServiceCase/v2/queryUserInfoByCaseId', { caseId }, quietly)
export const queryLawCaseUsers = (caseIds: string[]) =>
  $http2.post<CaseUserOf[]>(
    '/api/law/consultingServiceCase/v2/queryUserInfoByCaseIds',
    { caseIds: caseIds.join(',') },
    quietly,
  )
