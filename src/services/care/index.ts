import { callsTo } from '@/common/http'
import type { CaseUser, CaseUserOf } from '../law'
import { ownId } from '../whoIsHere'

const { read, find } = callsTo('/api/psy', 0)

/** Comes before the care pages. Code 0 done; 1 or 10000: not logged in. */
export const registerCareUser = () => find('/userServer/app/registerUser', { operator: ownId() })
/** The same for members, who don't wait for it. */
export const registerCareMember = () => read('/userServer/app/registerUser', { operator: ownId() })
/** Code 0 for a counsellor of the care service. */
export const checkDoctor = () => find<{ doctorId: string }>('/doctor/app/checkDoctor', { operator: ownId() })

export const queryCareUser = (id: string) => read<CaseUser[]>('/userServer/getUserInfo', { ids: id, operator: ownId() })
export const queryCareCaseUsers = (caseIds: string[]) =>
  read<CaseUserOf[]>('/consultingServiceCase/v2/queryUserInfoByCaseIds', { caseIds: caseIds.join(',') })
