import { isSame } from '@/common/texts'
import { toast } from '@/kit'
import { sendCaseHeartbeat } from '@/services/law'
import { FrameKind } from '@/services/messages'
import { loginOwner } from '@/services/whoIsHere'
import type { OutgoingFrame } from './courier'
import { fileDirect, fileOwn, findCase, findDirect, ownLine, placeAfter } from './filing'
import type { KeptChat } from './archive'
import { newId } from './frames'
import type { createLink } from './link'
import type { CareMessage, DirectMessage, GroupMessage, ImLine, Sending } from './records'
import type { BookName, createShelf } from './shelf'
import type { ImState } from './state'

const known = (chat: KeptChat | undefined, id: string) => ({
  chat,
  line: chat?.msgList.find(line => isSame(line.id, id)),
})

/**
 * The three ways in which a line of a consultation leaves. Each gives whether it went out at once. What a full
 * phone can't keep isn't sent: after the next start its writer would not know of it.
 */
export function createSending(
  state: ImState,
  link: ReturnType<typeof createLink>,
  shelf: ReturnType<typeof createShelf>,
) {
  /** Sends a filed line, and keeps its state true. */
  async function post(
    book: BookName,
    { chat, line }: { chat?: KeptChat; line?: ImLine },
    frame: OutgoingFrame,
    // The connection may die while the line is being kept.
    { isRefresh, waits = isRefresh || state.IsOpen }: Sending,
    onSent?: () => void,
  ) {
    if (!chat || !line) return false
    if (isRefresh && !link.courier.holds(line.id)) {
      // The other side gets it behind all that was said meanwhile.
      const { sndtime, create_time } = ownLine(line.id, line.msg)
      Object.assign(line, { sndtime, create_time, filedAt: placeAfter(chat.msgList), sendType: 2 })
      chat.msgList.push(...chat.msgList.splice(chat.msgList.indexOf(line), 1))
    }
    link.open()
    const sender = loginOwner()
    const fault = await shelf.keep(book, chat, [line])
    if (sender !== loginOwner()) return false
    if (fault === 'full') {
      line.sendType = 0
      toast('手机存储空间不足，消息没有发出', { ms: 4000, anywhere: true })
      return false
    }
    return link.courier.post(frame, {
      waits,
      report(sendType, refusal) {
        const isNews = line.sendType !== sendType
        line.sendType = sendType
        // At once: an iPhone keeps nothing of what a page writes as it goes.
        if (isNews) void shelf.keep(book, chat, [line])
        if (refusal) toast(refusal, { anywhere: true })
        if (sendType === 1) onSent?.()
      },
    })
  }

  async function groupChatSend({ fid, gid, sid, mtype, msg, id = newId(), ...how }: GroupMessage) {
    const filed = how.isRefresh
      ? known(findCase(state.lawGroupObj, 'law', sid), id)
      : fileOwn(state.lawGroupObj, 'law', { ...ownLine(id, msg), fid }, { sid, gid, mtype })
    const frame = { id, msg, ftype: '2', ttype: '2', fid, gid, sid, mtype }
    const caseId = state.lawCaseId
    return post('law', filed, frame, how, () => {
      state.sendType = true
      sendCaseHeartbeat(caseId).catch(() => undefined)
    })
  }

  /** While the connection is closed nothing is filed, unless the line is to wait: the page keeps what was typed. */
  async function sendCareMsg({ phone, sid, mtype, msg, name, headImg, id = newId(), ...how }: CareMessage) {
    if (!state.IsOpen && !how.waits && !how.isRefresh) return false
    const filed = how.isRefresh
      ? known(findCase(state.careObj, 'care', sid), id)
      : fileOwn(state.careObj, 'care', ownLine(id, msg), { fid: phone, sid, mtype, name, headImg })
    return post('care', filed, { id, ttype: '1', tid: phone, mtype, msg, sid }, how)
  }

  /** The older chats between a member and a lawyer. */
  async function sendMsg({ phone, msg, sid, id = newId(), isRefresh }: DirectMessage) {
    const frame = { id, ttype: '1', tid: phone, mtype: String(FrameKind.directLaw), msg, sid }
    const filed = isRefresh
      ? known(findDirect(state.chatList, phone), id)
      : fileDirect(state.chatList, ownLine(id, msg), { ...frame, fid: phone })
    return post('direct', filed, frame, { isRefresh, waits: true })
  }

  return { groupChatSend, sendCareMsg, sendMsg }
}
