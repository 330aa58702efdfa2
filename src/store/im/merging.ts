import { toRaw } from 'vue'
import type { KeptChat } from './archive'
import type { DirectChat, ImLine } from './records'

/** Takes over lines of the same conversation, each in its place. Gives those that were not known here. */
export function mergeLines(chat: KeptChat, lines: ImLine[]) {
  const known = new Set(toRaw(chat.msgList).map(({ id }) => id))
  const unknown = lines.filter(({ id }) => !known.has(id))
  const all = [...toRaw(chat.msgList), ...unknown]
  const isInOrder = all.every(({ filedAt }, at) => !at || all[at - 1].filedAt <= filedAt)
  if (unknown.length || !isInOrder) chat.msgList = all.sort((one, other) => one.filedAt - other.filedAt)
  return unknown
}

/** Takes over a conversation that was read late: what was said in it meanwhile comes on top. */
export function mergeKept(chat: KeptChat, { msgList: _, ...kept }: KeptChat, lines: ImLine[]) {
  mergeLines(chat, lines)
  // Once it was opened, nothing in it is unread.
  const unread = (here = 0, there = 0) => here && here + there
  if ('total' in chat && 'total' in kept) kept.total = unread(chat.total, kept.total)
  else if ('msgTotal' in kept) kept.msgTotal = unread((chat as DirectChat).msgTotal, kept.msgTotal)
  Object.assign(chat, kept)
}

/** Takes over what another window of this login has just written. */
export function mergeNews(chat: KeptChat, { msgList: _, ...news }: KeptChat, lines: ImLine[]) {
  const told = new Map(lines.map(line => [line.id, line]))
  // A known line stays the same object, as a receipt may be due to it. And what has arrived stays so.
  for (const line of chat.msgList) if (line.type && line.sendType !== 1) Object.assign(line, told.get(line.id))
  const learnt = mergeLines(chat, lines).filter(({ type }) => !type).length
  // What was read in either window is read.
  const unread = (here = 0, there = 0) => Math.min(here + learnt, there)
  if ('total' in chat && 'total' in news) news.total = unread(chat.total, news.total)
  else if ('msgTotal' in news) news.msgTotal = unread((chat as DirectChat).msgTotal, news.msgTotal)
  Object.assign(chat, news)
}

const numberOf = (label = '') => Number(label.split('-')[1] ?? 0)

/** Of two names for anonymous members, the one that was given later. */
export const laterLabel = (one: string | undefined, other: string) => (numberOf(other) > numberOf(one) ? other : one)
