import { watch } from 'vue'
import { onReturn } from '@/kit'

/** When a block asks again, beside the pull-down. What it shows stays until the new answer is there. */
export interface Reloads<Payload = unknown> {
  /** At each new value. */
  reloadKey?: unknown
  /** Each time its page comes back to the front. */
  reloadOnShow?: boolean
  /** At each message of a `defineEvent`. */
  reloadOn?: { on: (listener: (payload: Payload) => void) => void }
}

export function useReloads<Payload>(when: Reloads<Payload>, reload: (payload?: Payload) => unknown) {
  watch(
    () => when.reloadKey,
    () => reload(),
  )
  onReturn(() => when.reloadOnShow && reload())
  when.reloadOn?.on(reload)
}
