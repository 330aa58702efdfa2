import { onScopeDispose } from 'vue'
import { askedHere } from '@/kit'

/** Waits that end with their component: what follows one doesn't happen once the page has been left. */
export function usePause() {
  let isGone = false
  onScopeDispose(() => (isGone = true))
  return (ms: number) => askedHere(new Promise<void>(resolve => setTimeout(() => isGone || resolve(), ms)))
}
