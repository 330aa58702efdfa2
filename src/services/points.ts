import { clientsFor, quietly, whateverCode } from '@/common/http'
import { storage } from '@/kit'
import { ownId } from './whoIsHere'

const { $http } = clientsFor(200)

export interface PointsSummary {
  nTotalNumber: number
  nTodayNumber: number
  nSoonExpireIntegral: number
}

export interface PointsTask {
  strItemName: string
  /** The area of the app. */
  strModelName: string
  /** Points for each time. */
  nPointsNumber: number
  /** Points gained today. */
  nAddNumber: number
  /** Most points a day. */
  nPointsNorm: number
}

/**
 * Reports an action that earns points. Only code 200 has something to tell. Where no item fits, the form says "null",
 * which none is called: a code that is left out might count as any.
 */
export const addIntegral = (strItemCode: string | null, strUserName = storage.get('memName') || undefined) =>
  $http.post(
    '/api/integralAPI/myIntegral/api/addIntegral',
    {
      nUserId: ownId(),
      strItemCode,
      // What isn't known is left out, not sent empty.
      strPhoneNumber: storage.get('phone') || undefined,
      strUserName,
    },
    quietly,
  )

export const queryPoints = () =>
  $http.post<PointsSummary>('/api/integralAPI/myIntegral/backapi/myIntegral', { nUserId: ownId() }, quietly)

export const queryPointsTasks = (nPageIndex: number, nPagesize = 10) =>
  whateverCode(
    $http.post<{ list: PointsTask[]; count: number }>(
      '/api/integralAPI/myIntegral/backapi/integralTaskList',
      { nPageIndex, nPagesize },
      quietly,
    ),
  )
