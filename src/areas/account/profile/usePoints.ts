import { computed, shallowRef } from 'vue'
import { orNothing } from '@/common/http'
import { queryPoints, type PointsSummary } from '@/services/points'

const unknown = '--'

/** The user's points, with a dash for what the service hasn't told: a 0 would be a wrong balance. */
export function usePoints() {
  const told = shallowRef<Partial<PointsSummary>>()
  void orNothing(queryPoints()).then(reply => (told.value = reply?.data))
  return computed(() => ({
    nTotalNumber: told.value?.nTotalNumber ?? unknown,
    nTodayNumber: told.value?.nTodayNumber ?? unknown,
    nSoonExpireIntegral: told.value?.nSoonExpireIntegral ?? unknown,
  }))
}
