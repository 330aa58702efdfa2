import { shallowRef, watch } from 'vue'
import { orNothing, rowsOf, wordless } from '@/common/http'
import { isSame } from '@/common/texts'
import { queryParticipants, type CaseParticipant } from '@/services/law/consultations'
import { FrameKind } from '@/services/messages'
import type { ChatLine, Speaker } from '../chat'
import type { Chat } from '../chat/chat'

/** Who has said a line of a legal group. A member is named to the others in a named case only. */
function speakerIn(participants: CaseParticipant[], line: ChatLine): Speaker | undefined {
  const speaker = participants.find(({ userId }) => isSame(userId, line.fid))
  if (!speaker) return undefined
  if (!speaker.userName) return { name: `${speaker.lawyerName ?? ''}律师`, avatar: speaker.headImg }
  const isNamed = line.type === 1 || Number(line.mtype) === FrameKind.law
  return isNamed ? { name: speaker.userName, avatar: speaker.headImg } : { name: '匿名用户' }
}

/** The people of a legal group, who name its lines. A lawyer may join late: at a stranger's first line they are asked for again. */
export function useSpeakers(chat: Pick<Chat, 'lines'>, caseId: string, known: CaseParticipant[] = []) {
  const participants = shallowRef(known)
  let arrival: Promise<void> | undefined
  async function ask() {
    const found = await orNothing(rowsOf(queryParticipants(caseId), wordless))
    arrival = undefined
    if (found) participants.value = found.rows
  }
  const fetchParticipants = () => (arrival ??= ask())

  const askedFor = new Set<string>()
  const isKnown = (fid: string) => askedFor.has(fid) || participants.value.some(({ userId }) => isSame(userId, fid))
  watch(
    () => chat.lines.length,
    (_, before) => {
      const strangers = chat.lines.slice(before).flatMap(({ type, fid }) => (type || !fid || isKnown(fid) ? [] : fid))
      for (const fid of strangers) askedFor.add(fid)
      if (strangers.length) void fetchParticipants()
    },
  )
  return { participants, fetchParticipants, speakerOf: (line: ChatLine) => speakerIn(participants.value, line) }
}
