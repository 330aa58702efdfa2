import { onScopeDispose, watch } from 'vue'
import { runFor, usePage } from '@/kit'
import { watchNetwork } from '@/kit/network'
import { useIm } from '@/store/im'
import type { Chat } from '../chat/chat'
import { reloadCases } from './events'

interface CaseOfChat {
  isKnown: () => unknown
  isGoingOn: () => boolean
  fetchCase: () => unknown
}

/** For what a chat asks by itself, also while another page lies over it: neither its cover nor its words belong there. */
function forThisPage(ask: () => unknown) {
  const page = usePage()
  return () => runFor(page, ask)
}

/** After a dead spot. A short one cuts no connection, so that only the network's return tells of it. */
export function onNetworkBack(back: () => unknown) {
  const im = useIm()
  const run = forThisPage(back)
  watch(
    () => im.IsOpen,
    isOpen => isOpen && run(),
  )
  onScopeDispose(watchNetwork(isOnline => isOnline && im.IsOpen && run()))
}

/** Asks for a chat's case again when a line is refused, for nothing else tells of its end, and after a dead spot. */
export function followCase(chat: Chat, { isKnown, isGoingOn, fetchCase }: CaseOfChat) {
  const im = useIm()
  const ask = forThisPage(fetchCase)
  watch(
    () => chat.lines.findLast(({ type }) => type)?.sendType,
    state => state === 0 && im.IsOpen && ask(),
  )
  onNetworkBack(() => isKnown() || fetchCase())
  // It was ended from the same chat, which was left and opened anew meanwhile.
  watch(usePage().news, ask)
  watch(isGoingOn, isOpen => isOpen || reloadCases())
}
