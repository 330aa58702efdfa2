import { clientsFor, quietly } from '@/common/http'
import { storage } from '@/kit'
import type { CaseUser, CaseUserOf } from '../law'

const { $http2 } = clientsFor(0)

const operator = () => storage.get('userId')

/** Comes before the care pages. Code 0 done; 1 or 10000: not logged in. */
export const registerCareUser = () => $http2.post('/api/psy/userServer/app/registerUser', { operator: operator() })
/** Code 0 for a counsellor of the care service. */
export const checkDoctor = () =>
  $http2.post<{ doctorId: string }>('/api/psy/doctor/app/checkDoctor', { operator: operator() })

export const queryCareUser = (id: string) =>
  $http2.post<CaseUser[]>('/api/psy/userServer/getUserInfo', { ids: id, operator: operator() }, quietly)
export const queryCareCaseUsers = (caseIds: string[]) =>
  $http2.post<CaseUserOf[]>(
    '/api/psy/consultingServiceCase/v2/queryUserInfoByCaseIds',
    { caseIds: caseIds.join(',') },
    quietly,
  )
