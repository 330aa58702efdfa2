import type { ImContent, ImFrame } from '@/services/messages'

/** 1 sent, 0 not sent, 2 on its way. */
export type SendState = 0 | 1 | 2

export interface ImLine {
  id: string
  sid?: string
  gid?: string
  fid?: string
  name?: string
  headImg?: string
  msg: string | ImContent
  /** 0 received, 1 own. */
  type: 0 | 1
  mtype?: ImFrame['mtype']
  /** The time as it was shown on its day. */
  sndtime: string
  create_time: number
  /** Its place among the others: when it was filed here, and never twice the same. */
  filedAt: number
  /** Of own lines. */
  sendType?: SendState
  isPlay: boolean
}

/** One consultation. Its case id `sid` is the key. */
export interface ImConversation {
  id: string
  /** The other person; missing in a legal group that the user has begun. */
  fid?: string
  sid: string
  gid?: string
  /** Empty until the service has told it. */
  name?: string
  headImg?: string
  msg?: string | ImContent
  mtype: ImFrame['mtype']
  sndtime: string
  create_time?: number
  /** Lines that arrived since the conversation was last opened. */
  total: number
  isReader?: boolean
  msgList: ImLine[]
}

/** All consultations of one user with one service, as the phone keeps them. */
export interface Conversations {
  lawList?: ImConversation[]
  careList?: ImConversation[]
  /** The latest name given to an anonymous member. */
  anonymous?: string
}

/** An older chat with one lawyer or member, outside any group. */
export interface DirectChat {
  fid: string
  sid?: string
  msgTotal?: number
  isReader?: boolean
  msgList: ImLine[]
}

export interface Sending {
  /** Sends the line with this `id` again, which stands in the conversation already. */
  isRefresh?: boolean
  id?: string
  /** Without a connection the line waits for the next one. */
  waits?: boolean
}

/** A line to the lawyers of a case, or from one of them to the group. */
export interface GroupMessage extends Sending {
  /** The own user id. */
  fid: string
  gid: string
  sid: string
  /** As the group was created. */
  mtype: ImFrame['mtype']
  msg: string | ImContent
}

export interface CareMessage extends Sending {
  /** The other person's user id. */
  phone: string
  sid: string
  mtype: ImFrame['mtype']
  msg: string | ImContent
  name?: string
  headImg?: string
}

export type DirectMessage = Sending & Pick<CareMessage, 'phone' | 'sid' | 'msg'>
