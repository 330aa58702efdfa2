import { getTokenStorage } from '@/common/http'
import type { Numeric, Sent } from '@/common/records'
import { FrameKind } from '../messages'
import { callDirectly, read } from './calls'
import type { Sex } from './codes'

export interface Conversation {
  id: string
  /** The body of the last message as JSON text; empty when there is none. */
  lastMsg: string
  /** The other member's name, picture and, where the service tells it, sex. */
  showName: string | null
  headImg: string | null
  sex?: Sent<Sex> | null
  created: Numeric
  /** Sender and receiver of the last message. */
  fid: string
  tid: string
  readCountNot: Numeric
}

export interface Notice {
  id: string
  createTimeS: Numeric
  fromHeadImg: string | null
  fromName: string
  msgContent: string
  /** Type 8 with status 0 is a request to hold hands that waits for an answer. */
  msgType: Numeric
  msgStatus: Numeric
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
