import type { Numeric } from '../../../src/common/records'
import type { ChatMessageBody, ImFrame } from '../../../src/services/messages'
import { FrameKind, LineKind } from '../../../src/services/messages/codes'
import type { Person } from '../../town'

/** The people who talk about one legal case. */
export interface Group {
  id: string
  /** The case. */
  sid: string
  mtype: `${FrameKind}`
  name: string
  members: string[]
}

/** A line before it is sent: to one person (`tid`), or to a group (`gid`), which knows its case and kind. */
export interface Draft {
  id?: string
  tid?: string
  gid?: string
  sid?: string
  mtype?: Numeric
  /** A text, or a record that travels as JSON text. */
  msg: string | object
}

/** A chat line with the milliseconds of its time. */
export type SentFrame = ImFrame & { mtype: `${FrameKind}`; created: number }

/** What a service tells the centre about the chats of its kinds. */
export interface ChatRules {
  /** Why this line may not go: no such case, a ban, a block. Nothing lets it pass. */
  refusal?: (line: SentFrame) => string | undefined
  /** Told of every line that went, but not of samples from the past. */
  heard?: (line: SentFrame) => void
  /** What a sample person replies while none of the line's receivers is connected. The first who has a reply gives it. */
  answer?: (line: SentFrame, absent: Person) => Draft['msg'] | Draft['msg'][] | undefined
  /** Who stays anonymous in a case. The others get the alias in place of the id, and answer to it. */
  maskIn?: (sid?: string) => { personId: string; alias: string } | undefined
  /** The group that this person may make for a case: the case says who is in it, never the request. */
  groupFor?: (sid: string, maker: Person) => Pick<Group, 'members' | 'mtype'> | undefined
}

/** The dating and local-services chats wrap every line in a body, and the centre keeps their history and unread counts. */
export const hasHistory = (mtype: unknown) => [FrameKind.local, FrameKind.dating].map(String).includes(mtype as string)

export const body = (content: ChatMessageBody['content'], type: number = LineKind.text): ChatMessageBody => ({
  content,
  type,
  at: '',
  ml: '',
  longth: '',
})

export function recordIn(text: string): Record<string, unknown> {
  try {
    return Object(JSON.parse(text))
  } catch {
    return {}
  }
}

/** Only texts and numbers count: turning a foreign record into a text would call whatever it names `toString`. */
export const textOf = (value: unknown) => (typeof value === 'string' || typeof value === 'number' ? String(value) : '')

/** The kind and content of any line. */
export function contentOf({ msg }: Pick<ImFrame, 'msg'>): { type: number; content: unknown } {
  const { type, content } = recordIn(msg)
  return type === undefined ? { type: LineKind.text, content: msg } : { type: Number(textOf(type)), content }
}

export const isReadMark = (line: SentFrame) => hasHistory(line.mtype) && contentOf(line).type === LineKind.readMark
