import { isSame } from '@/common/texts'
import type { CaseParticipant } from '@/services/law/consultations'
import { FrameKind } from '@/services/messages'
import type { ChatLine, Speaker } from '../chat'

/** Who has said a line of a legal group. A member is named to the others in a named case only. */
export function speakerIn(participants: CaseParticipant[], line: ChatLine): Speaker | undefined {
  const speaker = participants.find(({ userId }) => isSame(userId, line.fid))
  if (!speaker) return undefined
  if (!speaker.userName) return { name: `${speaker.lawyerName ?? ''}律师`, avatar: speaker.headImg }
  const isNamed = line.type === 1 || Number(line.mtype) === FrameKind.law
  return isNamed ? { name: speaker.userName, avatar: speaker.headImg } : { name: '匿名用户' }
}
