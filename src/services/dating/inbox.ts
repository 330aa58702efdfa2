import { getTokenStorage } from '@/common/http'
import { FrameKind } from '../messages'
import { callDirectly, read } from './calls'
import type { Code } from './records'

export interface Conversation {
  id: string
  /** The body of the last message as JSON text; empty when there is none. */
  lastMsg: string
  /** The other member's name, picture and, where the service tells it, sex. */
  showName: string | null
  headImg: string | null
  sex?: Code | null
  created: number | string
  /** Sender and receiver of the last message. */
  fid: string
  tid: string
  readCountNot: Code
}

export interface Notice {
  id: string
  createTimeS: number | string
  fromHeadImg: string | null
  fromName: string
  msgContent: string
  /** Type 8 with status 0 is a request to hold hands that waits for an answer. */
  msgType: Code
  msgStatus: Code
  msg_from: string
  business_id: string
}

export const queryConversations = () =>
  callDirectly<Conversation[]>('/msg/contactListBase', {
    token: getTokenStorage(),
    mtype: String(FrameKind.dating),
    current: 1,
    size: 100,
  })

export const queryNotices = () => read<{ records: Notice[] }>('/msg/queryPage', { current: 1, size: 100 })
