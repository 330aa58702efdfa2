import { computed, shallowRef } from 'vue'
import { orNothing } from '@/common/http'
import { queryPoints, type PointsSummary } from '@/services/points'

const unknown = '--'

/** The user's points, with a dash for what the service hasn't told: a 0 would be a wrong balance. */
export function usePoints() {
  const told = shallowRef<Partial<PointsSummary>>()
  let question: Promise<unknown> | undefined
  /** Goes with whatever else the page asks for, and so is tried again with it; once told, they stay. */
  const ask = () =>
    (question ??= orNothing(queryPoints()).then(reply => {
      told.value = reply?.data
      if (!reply?.data) question = undefined
    }))
  const points = computed(() => ({
    nTotalNumber: told.value?.nTotalNumber ?? unknown,
    nTodayNumber: told.value?.nTodayNumber ?? unknown,
    nSoonExpireIntegral: told.value?.nSoonExpireIntegral ?? unknown,
  }))
  return { points, ask }
}
