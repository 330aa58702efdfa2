import { toRaw } from 'vue'
import { defaultAvatars } from '@/common/avatars'
import { dates, timeShow } from '@/common/chatTimes'
import { date } from '@/common/dates'
import { entryFor } from '@/common/records'
import { isSame } from '@/common/texts'
import { recordIn } from '@/kit'
import { FrameKind, type ImContent, type ImFrame } from '@/services/messages'
import { isMe } from '@/services/whoIsHere'
import type { Conversations, DirectChat, ImConversation, ImLine } from './records'

/** Legal consultations are groups; care is between two. */
export const consultations = {
  law: { list: 'lawList', state: 'lawGroupObj', anonymous: FrameKind.anonymousLaw },
  care: { list: 'careList', state: 'careObj', anonymous: FrameKind.anonymousCare },
} as const
export type ServiceName = keyof typeof consultations

const books: Record<FrameKind, ServiceName | 'direct' | undefined> = {
  [FrameKind.directLaw]: 'direct',
  [FrameKind.law]: 'law',
  [FrameKind.anonymousLaw]: 'law',
  [FrameKind.care]: 'care',
  [FrameKind.anonymousCare]: 'care',
  // The centre keeps these two itself.
  [FrameKind.local]: undefined,
  [FrameKind.dating]: undefined,
  [FrameKind.charge]: undefined,
  [FrameKind.quietCharge]: undefined,
  [FrameKind.notice]: undefined,
  [FrameKind.acknowledgement]: undefined,
}

/** Where a frame is filed; nowhere when it is of another kind, or lacks what a line needs. */
export function bookOf({ id, fid, sid, mtype, msg }: ImFrame): ServiceName | 'direct' | undefined {
  const book = entryFor(books, mtype)
  return id && fid && fid !== 'PUHUI' && msg && (sid || book === 'direct') ? book : undefined
}

export const isAnonymous = (name: ServiceName, { mtype }: Pick<ImFrame, 'mtype'>) =>
  Number(mtype) === consultations[name].anonymous

let lastPlace = 0
/** Behind these lines and all that was filed before, also within one millisecond, or once the clock was put back. */
export const placeAfter = (lines: ImLine[]) =>
  (lastPlace = Math.max(lastPlace + 1, Date.now(), (lines.at(-1)?.filedAt ?? 0) + 1))

const line = (id: string, msg: ImLine['msg'], stamp: string) => ({
  id,
  msg,
  sndtime: timeShow(stamp),
  create_time: dates(stamp),
  isPlay: false,
})

/** A line that has no place yet. */
type NewLine = Omit<ImLine, 'filedAt'>

export const ownLine = (id: string, msg: ImLine['msg']): NewLine => ({
  ...line(id, msg, date()),
  type: 1,
  sendType: 2,
})

/** A list stays the text that it was typed as. So does what is nested without end: it could never be written again. */
const contentIn = (msg: string) =>
  (/^\s*\{/.test(msg) && msg.split(/[[{]/).length < 100 && recordIn<ImContent>(msg)) || msg

/** A frame in the user's own name was written elsewhere. */
export function lineOf({ id, fid, sid, gid, mtype, msg, sndtime }: ImFrame): NewLine {
  const said = { ...line(id, contentIn(msg), sndtime), fid, sid, gid, mtype }
  return isMe(fid) ? { ...said, type: 1, sendType: 1 } : { ...said, type: 0 }
}

/** A group's pages know the people by their ids. Between two, only the other side's lines carry the other side's name. */
export function senderOf(name: ServiceName, chat: ImConversation, { fid }: NewLine) {
  if (name === 'law') return chat.msgList.length ? { name: '', headImg: '' } : { name: '群成员', headImg: '群成员头像' }
  return isSame(fid, chat.fid)
    ? { name: chat.name, headImg: chat.headImg }
    : { name: '', headImg: defaultAvatars.other }
}

export const listOf = (book: Conversations, name: ServiceName) => (book[consultations[name].list] ??= [])
export const findCase = (book: Conversations, name: ServiceName, sid?: string) =>
  listOf(book, name).find(chat => isSame(chat.sid, sid))
export const findDirect = (chats: DirectChat[], fid?: string) => chats.find(chat => isSame(chat.fid, fid))

/** Begins a conversation, and gives it back as the pages see it. */
function begin(book: Conversations, name: ServiceName, chat: ImConversation) {
  listOf(book, name).push(chat)
  return listOf(book, name).at(-1)!
}

/** Adds a line, and gives it with its conversation as the pages see them. One that came before is not added again. */
function add<Chat extends ImConversation | DirectChat>(chat: Chat, said: NewLine) {
  if (toRaw(chat.msgList).some(({ id }) => isSame(id, said.id))) return { chat }
  chat.msgList.push({ ...said, filedAt: placeAfter(chat.msgList) })
  return { chat, line: chat.msgList.at(-1)! }
}

export function fileReceived(book: Conversations, name: ServiceName, frame: ImFrame, isBacklog: boolean) {
  const said = lineOf(frame)
  let chat = findCase(book, name, frame.sid)
  if (!chat) {
    const isFirst = !listOf(book, name).length
    if (isFirst) book.anonymous = isBacklog ? '匿名用户-01' : '匿名用户-0'
    const hidesSender = !said.type && isAnonymous(name, frame)
    if (hidesSender && (isBacklog || !isFirst))
      book.anonymous = `匿名用户-${Number(book.anonymous?.split('-')[1] ?? 0) + 1}`
    const { isPlay: _, sendType: __, ...first } = said
    chat = begin(book, name, {
      ...first,
      fid: said.type ? frame.tid : frame.fid,
      sid: frame.sid ?? '',
      mtype: frame.mtype,
      name: hidesSender ? book.anonymous : '',
      headImg: defaultAvatars.other,
      total: 0,
      msgList: [],
    })
  }
  const filed = add(chat, said.type ? said : { ...said, ...senderOf(name, chat, said) })
  if (!filed.line) return filed
  if (!said.type) chat.total++
  chat.create_time = said.create_time
  return filed
}

type Start = Pick<ImConversation, 'sid' | 'mtype'> & Partial<ImConversation>

/** Files an own line; `start` begins the conversation where there is none. */
export function fileOwn(book: Conversations, name: ServiceName, said: NewLine, start: Start) {
  const known = findCase(book, name, start.sid)
  if (!listOf(book, name).length) book.anonymous = '匿名用户-0'
  const chat = known ?? begin(book, name, { id: said.id, sndtime: '', total: 0, msgList: [], ...start })
  chat.sndtime = date()
  // The greeting comes with the counsellor's name and picture, every later line with the user's own.
  return add(chat, { ...said, ...(known && { name: start.name, headImg: start.headImg }), sid: start.sid })
}

/** Files a line of an older chat. */
export function fileDirect(chats: DirectChat[], said: NewLine, start: Pick<DirectChat, 'fid' | 'sid'>) {
  if (!findDirect(chats, start.fid)) chats.push({ ...start, msgList: [] })
  const chat = findDirect(chats, start.fid)!
  const filed = add(chat, said)
  if (filed.line && !said.type && !chat.isReader) chat.msgTotal = (chat.msgTotal ?? 0) + 1
  return filed
}
