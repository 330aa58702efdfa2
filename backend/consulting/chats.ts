import { LineKind } from '../../src/services/messages/codes'
import { centreOf, contentOf, type SentFrame } from '../services/messages'
import type { Person } from '../town'
import { isOpen } from './cases'
import type { Consultation, Desk } from './desk'
import { chatIdOf } from './records'

export const peopleOf = ({ member, experts }: Consultation) => [member.id, ...experts.map(({ person }) => person.id)]

/** Whether somebody has written in a case's chat. */
export const hasWritten = (desk: Desk, { id }: Consultation, person: Person) =>
  centreOf(desk.town)
    .history.lines({ sid: id })
    .some(({ fid }) => fid === person.id)

/** What a stand-in says: one text after the other, and something else to a picture or a voice note. */
interface Script {
  texts: string[]
  toMedia: string
}

/** The rules of a service's chats: only a case's own people write in it, and only while it is open. */
export function chatRules(desk: Desk, script: Script) {
  const caseOf = ({ sid }: Pick<SentFrame, 'sid'>) => desk.consultations.find(({ id }) => id === sid)
  return {
    maskIn(sid?: string) {
      const consultation = caseOf({ sid })
      return consultation?.isAnonymous ? { personId: consultation.member.id, alias: chatIdOf(consultation) } : undefined
    },
    refusal(line: SentFrame) {
      const consultation = caseOf(line)
      const speakers = line.gid ? [line.fid] : [line.fid, line.tid ?? '']
      if (!consultation || !speakers.every(id => peopleOf(consultation).includes(id))) return '没有找到这次咨询'
      return isOpen(consultation) ? undefined : '咨询已结束'
    },
    answer(line: SentFrame, absent: Person) {
      const consultation = caseOf(line)
      // An expert who has only lost the network for a moment answers in person.
      if (consultation?.member.id !== line.fid || consultation.experts.some(({ isAtWork }) => isAtWork)) return
      if (contentOf(line).type !== LineKind.text) return script.toMedia
      const said = centreOf(desk.town).history.lines({ sid: line.sid })
      const turn = said.filter(({ fid }) => fid === absent.id).length
      return script.texts[Math.min(turn, script.texts.length - 1)]
    },
  }
}
