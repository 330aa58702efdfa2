import { onScopeDispose } from 'vue'
import { askedHere } from '@/kit'

/** Gives a wait that never ends once its component has gone: what would follow doesn't happen on a page that was left. */
export function useWaitUnlessLeft() {
  let isLeft = false
  onScopeDispose(() => (isLeft = true))
  return (ms: number) => askedHere(new Promise<void>(resolve => setTimeout(() => isLeft || resolve(), ms)))
}
