import { dates, timeShow } from '@/common/chatTimes'
import { date } from '@/common/filters'
import type { ResponseEnvelope } from '@/common/http'
import { recordIn } from '@/kit'
import { queryCareCaseUsers, queryCareUser } from '@/services/care'
import { queryLawCaseUser, queryLawCaseUsers, type CaseUserOf } from '@/services/law'
import type { ImContent, ImFrame } from '@/services/messages'
import type { Conversations, DirectChat, ImConversation, ImLine } from './records'

const defaultAvatar = '/static/hlimg/avatar_d.png'

const dataOf = <Data>({ code, data }: ResponseEnvelope<Data>) => (Number(code) === 0 ? data : undefined)

/** Legal consultations are groups, whose pages know the people by their ids; care is between two. */
export const consultations = {
  law: {
    list: 'lawList',
    state: 'lawGroupObj',
    named: 32,
    anonymous: 33,
    senderIn: ({ msgList }: ImConversation) =>
      msgList.length ? { name: '', headImg: '' } : { name: '群成员', headImg: '群成员头像' },
    findUser: async ({ sid }: ImFrame) => dataOf(await queryLawCaseUser(String(sid))),
    findUsers: queryLawCaseUsers,
  },
  care: {
    list: 'careList',
    state: 'careObj',
    named: 40,
    anonymous: 41,
    senderIn: ({ name, headImg }: ImConversation) => ({ name, headImg }),
    findUser: async ({ fid }: ImFrame) => dataOf(await queryCareUser(fid))?.[0],
    findUsers: queryCareCaseUsers,
  },
} as const
export type ServiceName = keyof typeof consultations

/** The consulting service that a frame belongs to; other kinds have none. */
export const serviceOf = ({ mtype }: ImFrame) =>
  (['law', 'care'] as const).find(name =>
    [consultations[name].named, consultations[name].anonymous].some(kind => kind === Number(mtype)),
  )

const isAnonymous = (name: ServiceName, { mtype }: Pick<ImFrame, 'mtype'>) =>
  Number(mtype) === consultations[name].anonymous

const line = (id: string, msg: ImLine['msg'], stamp: string) => ({
  id,
  msg,
  sndtime: timeShow(stamp),
  create_time: dates(stamp),
  isPlay: false,
})

export const ownLine = (id: string, msg: ImLine['msg'], isSent: boolean): ImLine => ({
  ...line(id, msg, date()),
  type: 1,
  sendType: isSent ? 1 : 0,
})

export const receivedLine = ({ id, fid, sid, gid, mtype, msg, sndtime }: ImFrame): ImLine => ({
  ...line(id, recordIn<ImContent>(msg) ?? msg, sndtime),
  fid,
  sid,
  gid,
  mtype,
  type: 0,
})

const listOf = (book: Conversations, name: ServiceName) => (book[consultations[name].list] ??= [])
const findCase = (book: Conversations, name: ServiceName, sid?: string) =>
  listOf(book, name).find(chat => String(chat.sid) === String(sid))

const nextLabel = (label?: string) => `匿名用户-${label ? Number(label.split('-')[1]) + 1 : 0}`

/** Files a received frame, unless it came before. */
export function fileReceived(book: Conversations, name: ServiceName, frame: ImFrame) {
  const said = receivedLine(frame)
  let chat = findCase(book, name, frame.sid)
  if (!chat) {
    const label = isAnonymous(name, frame) ? (book.anonymous = nextLabel(book.anonymous)) : ''
    chat = {
      ...said,
      sid: frame.sid ?? '',
      mtype: frame.mtype,
      name: label,
      headImg: defaultAvatar,
      total: 0,
      msgList: [],
    }
    listOf(book, name).push(chat)
  }
  if (chat.msgList.some(({ id }) => id === said.id)) return
  chat.total++
  chat.create_time = said.create_time
  chat.msgList.push({ ...said, ...consultations[name].senderIn(chat) })
}

type Start = Pick<ImConversation, 'sid' | 'mtype'> & Partial<ImConversation>

/** Files an own line; `start` begins the conversation where there is none. */
export function fileOwn(book: Conversations, name: ServiceName, said: ImLine, start: Start) {
  let chat = findCase(book, name, start.sid)
  // The greeting comes with the counsellor's name and picture, every later line with the user's own.
  const sender = chat && { name: start.name, headImg: start.headImg }
  if (!chat) {
    chat = { id: said.id, sndtime: '', total: 0, msgList: [], ...start }
    listOf(book, name).push(chat)
  }
  chat.sndtime = date()
  chat.msgList.push({ ...said, ...sender, sid: start.sid })
}

/** Files a line of an older chat; false when it came before. */
export function fileDirect(chats: DirectChat[], said: ImLine, start: Pick<DirectChat, 'fid'>) {
  let chat = chats.find(({ fid }) => String(fid) === String(start.fid))
  if (!chat) {
    chat = { ...start, msgList: [] }
    chats.push(chat)
  }
  if (chat.msgList.some(({ id }) => id === said.id)) return false
  if (!said.type && !chat.isReader) chat.msgTotal = (chat.msgTotal ?? 0) + 1
  chat.msgList.push(said)
  return true
}

/** Asks the service who the frames are from: a backlog in one go, a single one only while its conversation has no name. */
export async function findUsers(
  book: Conversations,
  name: ServiceName,
  frames: ImFrame[],
  isBacklog: boolean,
): Promise<CaseUserOf[]> {
  const named = frames.filter(frame => !isAnonymous(name, frame))
  if (isBacklog)
    return (
      (named.length &&
        dataOf(await consultations[name].findUsers([...new Set(named.map(({ sid }) => String(sid)))]))) ||
      []
    )
  const frame = named.find(({ sid }) => findCase(book, name, sid)?.name === '')
  const user = frame && (await consultations[name].findUser(frame))
  return user ? [{ ...user, caseId: String(frame.sid) }] : []
}

/** Anonymous members stay so, whatever the service tells. */
export function nameConversations(book: Conversations, name: ServiceName, users: CaseUserOf[]) {
  for (const { caseId, userName, avatar } of users) {
    const chat = findCase(book, name, caseId)
    if (!chat || isAnonymous(name, chat)) continue
    Object.assign(chat, { name: userName, headImg: avatar ?? defaultAvatar })
    for (const said of chat.msgList)
      if (!said.type && !said.name) Object.assign(said, consultations[name].senderIn(chat))
  }
}
