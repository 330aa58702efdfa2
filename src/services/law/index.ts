import { callsTo } from '@/common/http'
import { ownId } from '../whoIsHere'

const { read, find } = callsTo('/api/law', 0)

/** The other side of a consultation, as the chats show them. */
export interface CaseUser {
  userName: string
  avatar: string | null
}
export type CaseUserOf = CaseUser & { caseId: string }

/** Comes before the legal pages. Code 0 done; 1 or 10000: not logged in. */
export const registerLawUser = () => find('/userServer/app/registerUser', { operator: ownId() })
/** Code 1 for whoever is no lawyer of the legal service. */
export const checkLawyer = () => find<{ lawyerId?: string } | null>('/lawyer/app/checkLawyer', { operator: ownId() })

/** Tells that the member is still in the consultation. */
export const sendCaseHeartbeat = (caseId: string) => read('/consultingServiceCase/v2/app/heartbeat', { caseId })
export const queryLawCaseUser = (caseId: string) =>
  read<CaseUser>('/consultingServiceCase/v2/queryUserInfoByCaseId', { caseId })
export const queryLawCaseUsers = (caseIds: string[]) =>
  read<CaseUserOf[]>('/consultingServiceCase/v2/queryUserInfoByCaseIds', { caseIds: caseIds.join(',') })
