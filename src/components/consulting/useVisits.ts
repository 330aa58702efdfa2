import { reactive, ref, watch } from 'vue'

/** The chosen one of some tabs, and how often each was chosen: as a `reload-key`, that asks again at every visit. */
export function useVisits() {
  const chosen = ref(0)
  const visits = reactive<Record<number, number>>({})
  watch(chosen, index => (visits[index] = (visits[index] ?? 0) + 1))
  return { chosen, visits }
}
