import { defaultAvatars } from '@/common/avatars'
import { dataOf, orNothing } from '@/common/http'
import { queryCareCaseUsers, queryCareUser } from '@/services/care'
import { queryLawCaseUser, queryLawCaseUsers, type CaseUserOf } from '@/services/law'
import type { ImFrame } from '@/services/messages'
import { ownId } from '@/services/whoIsHere'
import { findCase, isAnonymous, senderOf, type ServiceName } from './filing'
import type { Conversations, ImConversation, ImLine } from './records'

const lookups = {
  law: { one: (sid: string) => dataOf(queryLawCaseUser(sid)), many: queryLawCaseUsers },
  care: { one: async (_: string, fid: string) => (await dataOf(queryCareUser(fid)))?.[0], many: queryCareCaseUsers },
}

/** A conversation whose name may be asked for: one with an anonymous member has its label, and keeps it. */
function nameable(book: Conversations, name: ServiceName, sid?: string) {
  const chat = findCase(book, name, sid)
  return chat && !(isAnonymous(name, chat) && chat.name) ? chat : undefined
}

/** Asks the service who the frames are from: a backlog in one go, a single one only while its conversation has no name. */
export async function findUsers(book: Conversations, name: ServiceName, frames: ImFrame[], isBacklog: boolean) {
  const chats = [...new Set(frames.map(({ sid }) => sid))].flatMap(sid => nameable(book, name, sid) ?? [])
  if (!chats.length) return []
  if (isBacklog) {
    const users = await orNothing(dataOf(lookups[name].many(chats.map(({ sid }) => sid))))
    return Array.isArray(users) ? users.filter(Boolean) : []
  }
  const [{ sid, fid = ownId(''), name: known }] = chats
  const user = known === '' && (await orNothing(lookups[name].one(sid, fid)))
  return user ? [{ ...user, caseId: sid }] : []
}

/** Gives the conversations that have changed, with their changed lines. */
export function nameConversations(book: Conversations, name: ServiceName, users: CaseUserOf[]) {
  const changes: { chat: ImConversation; lines: ImLine[] }[] = []
  for (const { caseId, userName, avatar } of users) {
    const chat = nameable(book, name, caseId)
    const headImg = avatar || defaultAvatars.other
    if (!chat || !userName || (chat.name === userName && chat.headImg === headImg)) continue
    Object.assign(chat, { name: userName, headImg })
    const lines = name === 'care' ? chat.msgList.filter(line => !line.type && !line.name) : []
    for (const line of lines) Object.assign(line, senderOf(name, chat, line))
    changes.push({ chat, lines })
  }
  return changes
}
