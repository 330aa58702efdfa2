import { toRaw } from 'vue'
import { defaultAvatars } from '@/common/avatars'
import { dates, timeShow } from '@/common/chatTimes'
import { date } from '@/common/dates'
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

const books: Record<number, ServiceName | 'direct'> = {
  [FrameKind.directLaw]: 'direct',
  [FrameKind.law]: 'law',
  [FrameKind.anonymousLaw]: 'law',
  [FrameKind.care]: 'care',
  [FrameKind.anonymousCare]: 'care',
}

/** Where a frame is filed; nowhere when it is of another kind, or lacks what a line needs. */
export function bookOf({ id, fid, sid, mtype, msg }: ImFrame): ServiceName | 'direct' | undefined {
  const book = books[Number(mtype)]
  return id && fid && fid !== 'PUHUI' && msg && (sid || book === 'direct') ? book : undefined
}

export const isAnonymous = (name: ServiceName, { mtype }: Pick<ImFrame, 'mtype'>) =>
  Number(mtype) === consultations[name].anonymous

const line = (id: string, msg: ImLine['msg'], stamp: string) => ({
  id,
  msg,
  sndtime: timeShow(stamp),
  create_time: dates(stamp),
  isPlay: false,
})

export const ownLine = (id: string, msg: ImLine['msg']): ImLine => ({ ...line(id, msg, date()), type: 1, sendType: 0 })

/** A list stays the text that it was typed as. So does what is nested without end: it could never be written again. */
const contentIn = (msg: string) =>
  (/^\s*\{/.test(msg) && msg.split(/[[{]/).length < 100 && recordIn<ImContent>(msg)) || msg

/** A frame in the user's own name was written elsewhere. */
export function lineOf({ id, fid, sid, gid, mtype, msg, sndtime }: ImFrame): ImLine {
  const said = { ...line(id, contentIn(msg), sndtime), fid, sid, gid, mtype }
  return isMe(fid) ? { ...said, type: 1, sendType: 1 } : { ...said, type: 0 }
}

/** A group's pages know the people by their ids. Between two, only the other side's lines carry the other side's name. */
export function senderOf(name: ServiceName, chat: ImConversation, { fid }: ImLine) {
  if (name === 'law') return chat.msgList.length ? { name: '', headImg: '' } : { name: '群成员', headImg: '群成员头像' }
  return isSame(fid, chat.fid)
    ? { name: chat.name, headImg: chat.headImg }
    : { name: '', headImg: defaultAvatars.other }
}

export const listOf = (book: Conversations, name: ServiceName) => (book[consultations[name].list] ??= [])
export const findCase = (book: Conversations, name: ServiceName, sid?: string) =>
  listOf(book, name).find(chat => isSame(chat.sid, sid))
export const findDirect = (chats: DirectChat[], fid?: string) => chats.find(chat => isSame(chat.fid, fid))

const isKnown = (lines: ImLine[], said: ImLine) => toRaw(lines).some(({ id }) => isSame(id, said.id))

/** Begins a conversation, and gives it back as the pages see it. */
function begin(book: Conversations, name: ServiceName, chat: ImConversation) {
  listOf(book, name).push(chat)
  return listOf(book, name).at(-1)!
}

/** Files a received frame, unless it came before. */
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
  if (isKnown(chat.msgList, said)) return
  if (!said.type) chat.total++
  chat.create_time = said.create_time
  chat.msgList.push(said.type ? said : { ...said, ...senderOf(name, chat, said) })
}

type Start = Pick<ImConversation, 'sid' | 'mtype'> & Partial<ImConversation>

/** Files an own line; `start` begins the conversation where there is none. */
export function fileOwn(book: Conversations, name: ServiceName, said: ImLine, start: Start) {
  const known = findCase(book, name, start.sid)
  if (!listOf(book, name).length) book.anonymous = '匿名用户-0'
  const chat = known ?? begin(book, name, { id: said.id, sndtime: '', total: 0, msgList: [], ...start })
  chat.sndtime = date()
  // The greeting comes with the counsellor's name and picture, every later line with the user's own.
  chat.msgList.push({ ...said, ...(known && { name: start.name, headImg: start.headImg }), sid: start.sid })
}

/** Files a line of an older chat; false when it came before. */
export function fileDirect(chats: DirectChat[], said: ImLine, start: Pick<DirectChat, 'fid' | 'sid'>) {
  if (!findDirect(chats, start.fid)) chats.push({ ...start, msgList: [] })
  const chat = findDirect(chats, start.fid)!
  if (isKnown(chat.msgList, said)) return false
  if (!said.type && !chat.isReader) chat.msgTotal = (chat.msgTotal ?? 0) + 1
  chat.msgList.push(said)
  return true
}
