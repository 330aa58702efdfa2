import { watch } from 'vue'
import { rowsOf } from '@/common/http'
import type { ChatLine } from '@/components/chat'
import type { Chat } from '@/components/chat/chat'
import { useSpeakers } from '@/components/consulting/speakers'
import { during, storage } from '@/kit'
import { queryParticipants, type CaseParticipant } from '@/services/law/consultations'
import { FrameKind } from '@/services/messages'

declare module '@/kit/storage' {
  interface Stored {
    /** The people of the case whose chat was opened last. */
    lawsList: CaseParticipant[]
    /** The members of the workbench's conversations. */
    userInfoLaw: { userId: string; name: string; headImg: string | null }[]
  }
}

/** Comes before a case's chat or its replay, which name each line from this list. */
export async function keepParticipants(caseId: string) {
  const { rows } = await during(undefined, rowsOf(queryParticipants(caseId)))
  storage.set('lawsList', rows)
}

/** Who has said each line. In an anonymous case the lawyer sees nobody's picture but their own. */
export function useKeptSpeakers(chat: Chat, caseId: string) {
  const { participants, speakerOf } = useSpeakers(chat, caseId, storage.get('lawsList'))
  watch(participants, people => storage.set('lawsList', people))
  return (line: ChatLine) => {
    const speaker = speakerOf(line)
    const showsPicture = line.type === 1 || Number(line.mtype) === FrameKind.law
    return showsPicture ? speaker : speaker && { name: speaker.name }
  }
}
