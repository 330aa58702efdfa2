import { onScopeDispose, watch } from 'vue'
import { watchNetwork } from '@/kit/network'
import { useIm } from '@/store/im'
import type { Chat } from '../chat/chat'

interface CaseOfChat {
  isKnown: () => unknown
  fetchCase: () => unknown
}

/** After a dead spot. A short one cuts no connection, so that only the network's return tells of it. */
export function onNetworkBack(back: () => unknown) {
  const im = useIm()
  watch(
    () => im.IsOpen,
    isOpen => isOpen && back(),
  )
  onScopeDispose(watchNetwork(isOnline => isOnline && im.IsOpen && back()))
}

/** Asks for a chat's case again when a line is refused, for nothing else tells of its end, and after a dead spot. */
export function followCase(chat: Chat, { isKnown, fetchCase }: CaseOfChat) {
  const im = useIm()
  watch(
    () => chat.lines.findLast(({ type }) => type)?.sendType,
    state => state === 0 && im.IsOpen && fetchCase(),
  )
  onNetworkBack(() => isKnown() || fetchCase())
}
