/**
 * A chat line goes out through `sending`, `filing` (into its conversation), `courier` (which learns what became of it) and
 * `link` (the connection), and `shelf` keeps it. One that comes in passes `link`, `frames`, `filing`, `naming` (who said
 * it) and `shelf`, and is then acknowledged by `link`.
 */
import { defineStore, getActivePinia } from 'pinia'
import { reactive, toRefs } from 'vue'
import { defaultAvatars } from '@/common/avatars'
import { isSame } from '@/common/texts'
import { callToTab, defineEvent, pastLock, recordIn, storage, toast } from '@/kit'
import type { CaseUser } from '@/services/law'
import { FrameKind } from '@/services/messages'
import { isMe, loginOwner } from '@/services/whoIsHere'
import { createCharges } from './charges'
import type { OutgoingFrame, Posting } from './courier'
import { bookOf, consultations, fileDirect, fileReceived, findCase, findDirect, lineOf } from './filing'
import type { ServiceName } from './filing'
import { readFrame, type HeardFrame } from './frames'
import { createLink } from './link'
import { findUsers, nameConversations } from './naming'
import { createSending } from './sending'
import { bookNames, createShelf, type BookName } from './shelf'
import { freshState, ofOneUser } from './state'
import { joinWindows } from './windows'

export type * from './records'
export type { Charge } from './charges'
export type { HeardFrame }
export { newId, textOf } from './frames'

/** Every frame that comes singly, receipts too, on whichever connection. Listening ends with the page. */
export const frameHeard = defineEvent<HeardFrame>()

export const useIm = defineStore('im', () => {
  const state = reactive(freshState())
  const link = createLink(state, receive)
  const charges = createCharges(state)
  const shelf = createShelf(state, link.acknowledge, charges.open)
  const { courier } = link
  void shelf.open()
  /** Lines are filed in the order in which they came. */
  let filing = Promise.resolve()

  /** The centre brings a line to the one it is for, and not to its sender's other windows. */
  const tellWindows = joinWindows<OutgoingFrame>('sent lines', frame => {
    if (isMe(frame.fid)) frameHeard.emit(readFrame(frame))
  })

  /** Takes one frame, or the list of those that nobody has acknowledged. */
  function receive(text: string) {
    const received = recordIn(text)
    if (!received) return
    void shelf.open()
    if (Array.isArray(received)) return take(received.map(readFrame), true)
    const frame = readFrame(received)
    if (frame.type === 'pong') return courier.hearPong()
    if (frame.code) courier.hearReceipt(frame)
    else take([frame], false)
    frameHeard.emit(frame)
  }

  /** A chat line is acknowledged once it is written: what the phone has no room for must come again. */
  function take(frames: HeardFrame[], isBacklog: boolean) {
    const of = (book: ReturnType<typeof bookOf>) => frames.filter(frame => bookOf(frame) === book)
    const taken = of(undefined).filter(frame => notice(frame, isBacklog))
    const user = loginOwner()
    for (const name of bookNames) {
      const lines = of(name)
      if (lines.length) filing = filing.then(() => file(name, lines, isBacklog, user)).catch(console.error)
    }
    if (isBacklog) link.acknowledge(taken.flatMap(({ id }) => id || []))
  }

  /** False for a payment that must come again. */
  function notice({ id, mtype, fid, msg }: HeardFrame, isBacklog: boolean) {
    const kind = Number(mtype)
    if (kind === FrameKind.notice && !isBacklog) announce(msg)
    const record = fid === 'PUHUI' && recordIn(msg)
    if (!record) return true
    if (kind !== FrameKind.quietCharge || isBacklog) return charges.add(id, record)
    state.xj_hx_msg2 = record
    // The centre brings it again in a backlog, where it would ask for a signature.
    charges.settle(id || JSON.stringify(record))
    return true
  }

  function announce(text: string) {
    const token = storage.get('token')
    pastLock(() => {
      // The lock can be left by a logout too.
      if (token !== storage.get('token')) return
      toast(text, { anywhere: true })
      setTimeout(() => void callToTab('/pages/tabbar/tabbar0'), 1500)
    })
  }

  /** The other person of an older chat. */
  const peerIn = ({ fid, tid = '' }: HeardFrame) => (isMe(fid) ? tid : fid)

  /** Only among all lines of its conversation a line shows whether it came before. */
  async function file(name: BookName, frames: HeardFrame[], isBacklog: boolean, user?: string) {
    const chatIds = new Set(frames.map(frame => (name === 'direct' ? peerIn(frame) : frame.sid!)))
    await Promise.all([...chatIds].map(id => shelf.fetchLines(name, id)))
    if (user !== loginOwner()) return
    for (const frame of frames) {
      const { chat, line } =
        name === 'direct'
          ? fileDirect(state.chatList, lineOf(frame), { fid: peerIn(frame), sid: frame.sid })
          : fileReceived(state[consultations[name].state], name, frame, isBacklog)
      if (line && name === 'direct') state.newMsg = frame
      shelf.changed(name, chat, line && [line], frame.id)
    }
    if (name !== 'direct') void askNames(name, frames, isBacklog)
  }

  async function askNames(name: ServiceName, frames: HeardFrame[], isBacklog: boolean) {
    const user = loginOwner()
    const book = state[consultations[name].state]
    const users = await findUsers(book, name, frames, isBacklog)
    if (user !== loginOwner()) return
    for (const { chat, lines } of nameConversations(book, name, users)) shelf.changed(name, chat, lines)
  }

  return {
    ...toRefs(state),
    ...createSending(state, link, shelf),
    receive,
    sendAck: link.sendAck,
    keepAcknowledging: link.keepAlive,
    fetchLatest: shelf.fetchLatest,
    fetchLines: shelf.fetchLines,

    openSocket({ token }: { token?: string } = {}) {
      void shelf.open()
      link.open(token)
    },

    /** Ends the connection, or the attempt at one, and all that belongs to its user. */
    closeSocket() {
      link.close()
      shelf.close()
      storage.remove('timeMsgStr')
      Object.assign(state, ofOneUser())
    },

    /** For the chats whose lines the centre keeps. */
    postLine: (frame: OutgoingFrame, { report, waits }: Posting) =>
      courier.post(frame, {
        waits,
        report(sendType, refusal) {
          report(sendType, refusal)
          if (sendType === 1) tellWindows(frame)
        },
      }),
    sendReadMark: (frame: OutgoingFrame) => courier.mark(frame),
    sendHeart: () => courier.ping(),
    isOnItsWay: (id: string) => courier.holds(id),

    conversation: (name: ServiceName, sid?: string) => findCase(state[consultations[name].state], name, sid),
    directChat: (fid?: string) => findDirect(state.chatList, fid),

    /** Gives the named legal conversations their members' present names and pictures. */
    nameMembers(members: (CaseUser & { userId: string })[]) {
      const named = (state.lawGroupObj.lawList ?? []).filter(({ mtype }) => Number(mtype) === FrameKind.law)
      for (const chat of named) {
        const member = members.find(({ userId }) => isSame(userId, chat.fid))
        if (!member) continue
        Object.assign(chat, { name: member.userName, headImg: member.avatar || defaultAvatars.other })
        shelf.changed('law', chat)
      }
    },

    markRead(name: ServiceName, sid: string) {
      const chat = findCase(state[consultations[name].state], name, sid)
      if (!chat || (chat.isReader && !chat.total)) return
      Object.assign(chat, { total: 0, isReader: true })
      shelf.changed(name, chat)
    },

    /** While an older chat is open, what arrives in it counts as read. */
    markDirectRead(fid: string, { isOpen }: { isOpen: boolean }) {
      const chat = findDirect(state.chatList, fid)
      if (!chat) return
      Object.assign(chat, { msgTotal: 0, isReader: isOpen })
      shelf.changed('direct', chat)
    },

    settleCharge: charges.settle,
    clearxj_hx_msg: () => void (state.xj_hx_msg = null),
    clearxj_hx_msg2: () => void (state.xj_hx_msg2 = null),
  }
})

// A page that needs the conversations stands only once they have been read, so that begins with its code.
if (getActivePinia()) useIm()
