import { defineStore } from 'pinia'
import { markRaw } from 'vue'
import { serverConfig } from '@/common/servers'
import { recordIn, storage, switchTab, toast } from '@/kit'
import { connectSocket, type Connection } from '@/kit/socket'
import { sendCaseHeartbeat } from '@/services/law'
import type { ImFrame } from '@/services/messages'
import {
  consultations,
  fileDirect,
  fileOwn,
  fileReceived,
  findUsers,
  nameConversations,
  ownLine,
  receivedLine,
  serviceOf,
  type ServiceName,
} from './im/filing'
import type { CareMessage, Conversations, DirectChat, GroupMessage, ImLine } from './im/records'
import { ofOneUser } from './im/state'

export type * from './im/records'

/** 32 hexadecimal digits: what every frame is known by. */
export const newId = () =>
  Array.from(crypto.getRandomValues(new Uint16Array(8)), part => part.toString(16).padStart(4, '0')).join('')

const platform = () =>
  /Android/.test(navigator.userAgent) ? 'ANDROID' : /iPhone|iPad/.test(navigator.userAgent) ? 'IOS' : 'null'

declare module '@/kit/storage' {
  interface Stored {
    /** An acknowledgement that has not left yet. */
    timeMsgStr: string
    chatList: DirectChat[]
    [book: `${string}${ServiceName}`]: Conversations
  }
}

const keyOf = (name: ServiceName) => `${storage.get('userId')}${name}` as const

let nextTry: ReturnType<typeof setTimeout> | undefined

export const useIm = defineStore('im', {
  state: () => ({
    ...ofOneUser(),
    IsOpen: false,
    SocketTask: false as false | Connection,
    isOnline: true,
    /** The background music of the care pages. */
    innerAudioContext: '' as '' | { play: () => unknown; pause: () => void },
    musicTF: undefined as boolean | undefined,
  }),
  actions: {
    openSocket({ token = storage.get('token') ?? '' }: { token?: string } = {}) {
      if (this.SocketTask) return
      const device = storage.get('cid')
      const uuid = device || newId()
      storage.set('uuid', uuid)
      const query = {
        token,
        term: platform(),
        type: '1',
        ver: '1',
        ...(device && { oid: device }),
        clientuuid: uuid,
        ack: '1',
      }
      const connection = connectSocket(`${serverConfig.socket_url}/ws?${new URLSearchParams(query)}`, {
        opened: () => (this.IsOpen = true),
        closed: () => {
          this.IsOpen = false
          this.SocketTask = false
          // One try at a time, however many asked; spread out, so that a restarted server doesn't meet everybody at once.
          clearTimeout(nextTry)
          nextTry = setTimeout(
            () => storage.get('token') && this.openSocket(),
            (5 + Math.floor(Math.random() * 56)) * 1000,
          )
        },
      })
      connection.onMessage(this.receive)
      this.SocketTask = markRaw(connection)
    },

    /** Ends the connection, or the attempt at one, and all that belongs to its user. */
    closeSocket() {
      if (this.SocketTask) this.SocketTask.close()
      storage.remove('timeMsgStr')
      Object.assign(this, ofOneUser())
    },

    /** False when the frame could not go out. */
    sendFrame(frame: object): boolean {
      return this.SocketTask && this.SocketTask.send(JSON.stringify(frame))
    },

    /** Takes one frame, or the list of those that nobody has acknowledged. */
    receive(text: string) {
      const received = recordIn<ImFrame | ImFrame[]>(text)
      if (!received) return
      const isBacklog = Array.isArray(received)
      const frames = isBacklog ? received : [received]
      if (isBacklog) this.chatList = storage.get('chatList') ?? []
      for (const frame of frames) this.notice(frame, isBacklog)
      const file = (name: ServiceName) =>
        this.file(
          name,
          frames.filter(frame => serviceOf(frame) === name),
          isBacklog,
        )
      const isKept = { law: file('law'), care: file('care') }
      // What the phone has no room for must come again.
      const done = frames.filter(frame => (serviceOf(frame) ? isKept[serviceOf(frame)!] : isBacklog))
      if (done.length) this.acknowledge(done.map(({ id }) => id))
    },

    notice(frame: ImFrame, isBacklog: boolean) {
      const kind = Number(frame.mtype)
      if (kind === 14 && !isBacklog) {
        toast(frame.msg)
        setTimeout(() => void switchTab('/pages/tabbar/tabbar0'), 1500)
      }
      if (frame.fid === 'PUHUI') {
        const field = kind === 11 && !isBacklog ? 'xj_hx_msg2' : 'xj_hx_msg'
        this[field] = recordIn(frame.msg) ?? this[field]
      } else if (kind === 30) {
        // What nobody has acknowledged comes with every new connection.
        if (this.changeDirect(receivedLine(frame), frame)) this.newMsg = frame
      }
    },

    file(name: ServiceName, frames: ImFrame[], isBacklog: boolean) {
      if (!frames.length) return true
      const isKept = this.changeConversations(name, book => {
        if (isBacklog) book.anonymous ??= '匿名用户-01'
        for (const frame of frames) fileReceived(book, name, frame)
      })
      const key = keyOf(name)
      findUsers(this[consultations[name].state], name, frames, isBacklog).then(
        users =>
          users.length &&
          key === keyOf(name) &&
          this.changeConversations(name, book => nameConversations(book, name, users)),
        () => undefined,
      )
      return isKept
    },

    /** Changes the consultations as the phone keeps them; the pages see it at once. False when there is no room for them. */
    changeConversations(name: ServiceName, change: (book: Conversations) => void) {
      const book = recordIn<Conversations>(storage.get(keyOf(name))) ?? {}
      change(book)
      book.anonymous ??= '匿名用户-0'
      const isKept = storage.set(keyOf(name), book)
      // A copy: a page may go on with the record that it has just sent.
      this[consultations[name].state] = storage.get(keyOf(name))!
      return isKept
    },

    changeDirect(line: ImLine, start: Pick<DirectChat, 'fid'>) {
      const chats = storage.get('chatList') ?? []
      const isNew = fileDirect(chats, line, start)
      storage.set('chatList', chats)
      this.chatList = chats
      return isNew
    },

    acknowledge(ids: string[]) {
      this.timeMsgList = [...new Set([...this.timeMsgList, ...ids])]
      const msg = this.timeMsgList.join('-')
      storage.set('timeMsgStr', msg)
      this.sendAck({ msg })
    },

    sendAck({ msg }: { msg: string }) {
      if (!this.sendFrame({ id: newId(), mtype: '900', msg })) return
      const told = msg.split('-')
      this.timeMsgList = this.timeMsgList.filter(id => !told.includes(id))
      storage.set('timeMsgStr', this.timeMsgList.join('-') || undefined)
    },

    /** Called once at the start: what could not be acknowledged is tried again. */
    keepAcknowledging() {
      setInterval(() => {
        const msg = storage.get('timeMsgStr')
        if (!msg || !storage.get('token')) return
        this.openSocket()
        this.sendAck({ msg })
      }, 10_000)
    },

    clearxj_hx_msg() {
      this.xj_hx_msg = null
    },
    clearxj_hx_msg2() {
      this.xj_hx_msg2 = null
    },

    /** A line that doesn't go out stands in the conversation as not sent, and can be sent again. */
    groupChatSend({ fid, gid, sid, mtype, msg, isRefresh }: GroupMessage) {
      const id = newId()
      const isSent = this.sendFrame({ id, msg, ftype: '2', ttype: '2', fid, gid, sid, mtype })
      if (!isRefresh)
        this.changeConversations('law', book =>
          fileOwn(book, 'law', { ...ownLine(id, msg, isSent), fid }, { sid, gid, mtype }),
        )
      if (isSent) {
        this.sendType = true
        sendCaseHeartbeat(this.lawCaseId).catch(() => undefined)
      }
      return isSent
    },

    /** While the connection is closed nothing is filed: the page keeps what was typed. */
    sendCareMsg({ phone, sid, mtype, msg, name, headImg, isRefresh }: CareMessage) {
      if (!this.IsOpen) return false
      const id = newId()
      const isSent = this.sendFrame({ id, ttype: '1', tid: phone, mtype, msg, sid })
      const start = { fid: phone, sid, mtype, name, headImg }
      if (!isRefresh) this.changeConversations('care', book => fileOwn(book, 'care', ownLine(id, msg, isSent), start))
      return isSent
    },

    /** The older chats between a member and a lawyer. */
    sendMsg({ phone, msg, sid }: { phone: string; msg: string; sid: string }) {
      this.openSocket()
      const frame = { id: newId(), ttype: '1', tid: phone, mtype: '30', msg, sid }
      const isSent = this.sendFrame(frame)
      this.changeDirect(ownLine(frame.id, msg, isSent), { ...frame, fid: phone })
      return isSent
    },
  },
})
