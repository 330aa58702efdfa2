import { ref } from 'vue'
import { queryPoints, type PointsSummary } from '@/services/points'

/** The user's points: zeros where the service doesn't tell. */
export function usePoints() {
  const points = ref<PointsSummary>({ nTotalNumber: 0, nTodayNumber: 0, nSoonExpireIntegral: 0 })
  queryPoints().then(
    ({ data }) => Object.assign(points.value, data),
    () => {},
  )
  return points
}
