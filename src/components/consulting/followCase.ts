import { watch } from 'vue'
import { useIm } from '@/store/im'
import type { Chat } from '../chat/chat'

interface CaseOfChat {
  isKnown: () => unknown
  fetchCase: () => unknown
}

/** Asks for a chat's case again when a line is refused, for nothing else tells of its end, and after a dead spot. */
export function followCase(chat: Chat, { isKnown, fetchCase }: CaseOfChat) {
  const im = useIm()
  watch(
    () => chat.lines.findLast(({ type }) => type)?.sendType,
    state => state === 0 && im.IsOpen && fetchCase(),
  )
  watch(
    () => im.IsOpen,
    isOpen => isOpen && !isKnown() && fetchCase(),
  )
}
