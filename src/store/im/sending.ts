import { isSame } from '@/common/texts'
import { toast } from '@/kit'
import { sendCaseHeartbeat } from '@/services/law'
import { FrameKind } from '@/services/messages'
import type { OutgoingFrame } from './courier'
import { fileDirect, fileOwn, findCase, findDirect, ownLine } from './filing'
import { newId } from './frames'
import type { createLink } from './link'
import type { CareMessage, DirectMessage, GroupMessage, ImLine, Sending } from './records'
import type { BookName, createShelf } from './shelf'
import type { ImState } from './state'

/** The three ways in which a line of a consultation leaves. Each gives whether it went out at once. */
export function createSending(
  state: ImState,
  link: ReturnType<typeof createLink>,
  shelf: ReturnType<typeof createShelf>,
) {
  /** Sends a line that stands in `lines`, and keeps its state true. */
  function post(book: BookName, lines: ImLine[] = [], frame: OutgoingFrame, how: Sending, onSent?: () => void) {
    const { isRefresh, waits = isRefresh } = how
    const line = lines.findLast(({ id }) => isSame(id, frame.id))
    if (line && isRefresh && !link.courier.holds(line.id)) {
      // The other side gets it behind all that was said meanwhile.
      lines.push(...lines.splice(lines.lastIndexOf(line), 1))
      const { sndtime, create_time } = ownLine(line.id, line.msg)
      Object.assign(line, { sndtime, create_time })
    }
    link.open()
    return link.courier.post(frame, {
      waits,
      report(sendType, refusal) {
        if (line) line.sendType = sendType
        shelf.changed(book)
        if (refusal) toast(refusal)
        if (sendType === 1) onSent?.()
      },
    })
  }

  function groupChatSend({ fid, gid, sid, mtype, msg, id = newId(), ...how }: GroupMessage) {
    shelf.open()
    if (!how.isRefresh) fileOwn(state.lawGroupObj, 'law', { ...ownLine(id, msg), fid }, { sid, gid, mtype })
    const frame = { id, msg, ftype: '2', ttype: '2', fid, gid, sid, mtype }
    const caseId = state.lawCaseId
    return post('law', findCase(state.lawGroupObj, 'law', sid)?.msgList, frame, how, () => {
      state.sendType = true
      sendCaseHeartbeat(caseId).catch(() => undefined)
    })
  }

  /** While the connection is closed nothing is filed, unless the line is to wait: the page keeps what was typed. */
  function sendCareMsg({ phone, sid, mtype, msg, name, headImg, id = newId(), ...how }: CareMessage) {
    shelf.open()
    if (!state.IsOpen && !how.waits && !how.isRefresh) return false
    if (!how.isRefresh) fileOwn(state.careObj, 'care', ownLine(id, msg), { fid: phone, sid, mtype, name, headImg })
    const frame = { id, ttype: '1', tid: phone, mtype, msg, sid }
    return post('care', findCase(state.careObj, 'care', sid)?.msgList, frame, how)
  }

  /** The older chats between a member and a lawyer. */
  function sendMsg({ phone, msg, sid, id = newId(), isRefresh }: DirectMessage) {
    shelf.open()
    const frame = { id, ttype: '1', tid: phone, mtype: String(FrameKind.directLaw), msg, sid }
    if (!isRefresh) fileDirect(state.chatList, ownLine(id, msg), { ...frame, fid: phone })
    return post('direct', findDirect(state.chatList, phone)?.msgList, frame, { isRefresh, waits: true })
  }

  return { groupChatSend, sendCareMsg, sendMsg }
}
