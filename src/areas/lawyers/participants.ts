import { rowsOf } from '@/common/http'
import type { ChatLine } from '@/components/chat'
import { speakerIn } from '@/components/consulting/speakers'
import { hideLoading, showLoading, storage } from '@/kit'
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
  showLoading()
  const { rows } = await rowsOf(queryParticipants(caseId)).finally(hideLoading)
  storage.set('lawsList', rows)
}

/** Who has said each line. In an anonymous case the lawyer sees nobody's picture but their own. */
export function keptSpeakers() {
  const participants = storage.get('lawsList') ?? []
  return (line: ChatLine) => {
    const speaker = speakerIn(participants, line)
    const showsPicture = line.type === 1 || Number(line.mtype) === FrameKind.law
    return showsPicture ? speaker : speaker && { name: speaker.name }
  }
}
