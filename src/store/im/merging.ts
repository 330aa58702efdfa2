import { toRaw } from 'vue'
import { findCase, findDirect, listOf, type ServiceName } from './filing'
import type { Conversations, DirectChat, ImLine } from './records'

/*
 * Windows of one login write the same keys, each from what it knows. So each takes over what another has written, and
 * writes again if that lacked something, which is what the merges give back.
 */

const receivedIn = (lines: ImLine[]) => lines.filter(({ type }) => !type).length

/** What has arrived stays so. Otherwise the later try counts, and of the same try its end. */
function mergeSending(line: ImLine, { sendType, sndtime, create_time }: ImLine) {
  const isLater = create_time > line.create_time
  const hasEnded = create_time === line.create_time && sendType === 0
  if (line.sendType !== 1 && (sendType === 1 || isLater || hasEnded)) line.sendType = sendType
  if (isLater) Object.assign(line, { sndtime, create_time })
}

/** Their order holds, and what they lack follows it. Own lines stay the same objects: receipts are still due to them. */
function mergeLines(lines: ImLine[], theirs: ImLine[], unread: { here: number; there: number }) {
  const onlyHere = new Map(toRaw(lines).map((line, at) => [line.id, at]))
  const merged: ImLine[] = []
  const learnt: ImLine[] = []
  let knowsArrival = false
  for (const their of theirs) {
    const at = onlyHere.get(their.id)
    if (at === undefined) {
      learnt.push(their)
      merged.push(their)
      continue
    }
    const line = toRaw(lines)[at]
    if (line.type && (line.sendType !== their.sendType || line.create_time !== their.create_time)) {
      mergeSending(lines[at], their)
      knowsArrival ||= line.sendType === 1 && their.sendType !== 1
      // It was sent again from here, and has moved to the end.
      if (line.create_time > their.create_time) continue
    }
    onlyHere.delete(line.id)
    merged.push(line)
  }
  const lacking = [...onlyHere.values()].map(at => toRaw(lines)[at])
  for (const [at, line] of [...merged, ...lacking].entries()) if (toRaw(lines)[at] !== line) lines[at] = line
  // What was read in either window is read.
  const total = Math.min(unread.here + receivedIn(learnt), unread.there + receivedIn(lacking))
  return { total, knowsMore: lacking.length > 0 || knowsArrival || total < unread.there }
}

const numberOf = (label = '') => Number(label.split('-')[1] ?? 0)

export function mergeConversations(book: Conversations, name: ServiceName, theirs: Conversations) {
  if (!listOf(book, name).length || numberOf(theirs.anonymous) > numberOf(book.anonymous))
    book.anonymous = theirs.anonymous
  let knowsMore = false
  for (const their of listOf(theirs, name)) {
    const chat = findCase(book, name, their.sid)
    if (!chat) {
      listOf(book, name).push(their)
      continue
    }
    const merged = mergeLines(chat.msgList, their.msgList, { here: chat.total, there: their.total })
    knowsMore ||= merged.knowsMore
    chat.total = merged.total
    if (!chat.name && their.name) Object.assign(chat, { name: their.name, headImg: their.headImg })
    if ((their.create_time ?? 0) > (chat.create_time ?? 0)) chat.create_time = their.create_time
  }
  return knowsMore || listOf(book, name).length > listOf(theirs, name).length
}

export function mergeDirectChats(chats: DirectChat[], theirs: DirectChat[]) {
  let knowsMore = false
  for (const their of theirs) {
    const chat = findDirect(chats, their.fid)
    if (!chat) {
      chats.push({ ...their, isReader: false })
      continue
    }
    const merged = mergeLines(chat.msgList, their.msgList, { here: chat.msgTotal ?? 0, there: their.msgTotal ?? 0 })
    knowsMore ||= merged.knowsMore
    chat.msgTotal = merged.total
  }
  return knowsMore || chats.length > theirs.length
}
