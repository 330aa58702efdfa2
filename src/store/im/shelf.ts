import { isSame } from '@/common/texts'
import { readings, toast } from '@/kit'
import { loginOwner } from '@/services/whoIsHere'
import {
  isReadable,
  readBook,
  readLatest,
  readLines,
  removeBook,
  writeBooks,
  type Book,
  type KeptChat,
} from './archive'
import { earlierBook } from './earlier'
import { consultations, listOf, type ServiceName } from './filing'
import { laterLabel, mergeKept, mergeLines, mergeNews } from './merging'
import type { ImLine } from './records'
import { emptyBooks, type ImState } from './state'
import { joinWindows } from './windows'

/** The consultations of a service, or the older chats. */
export type BookName = ServiceName | 'direct'
export const bookNames = ['law', 'care', 'direct'] as const

/** What was on its way when the app ended may never have arrived. */
const withDoubt = (line: ImLine): ImLine => (line.sendType === 2 ? { ...line, sendType: 0 } : line)

/** As it can be kept, whatever the pages have made of it. */
const plain = <Content>(content: Content): Content => JSON.parse(JSON.stringify(content))

const warnings = {
  full: '手机存储空间不足，新的聊天记录未能保存',
  closed: '手机现在无法保存数据，聊天记录关闭后会丢失',
}

type Fault = keyof typeof warnings

const pause = 300
const longestWait = 2000
/** So long a store that doesn't answer holds up pages and lines. */
const patience = 3000

/**
 * Keeps the conversations on the phone. At the start it reads only how each of them ends, and the rest of one when that
 * is needed. `onKept` gets the ids of received lines once they are safe, `onOpened` hears that somebody else is here.
 */
export function createShelf(state: ImState, onKept: (ids: string[]) => void, onOpened: () => void) {
  let owner: string | undefined
  let opening: Promise<unknown> = Promise.resolve()
  /** Ends once the state holds what the store does. Until then nothing is written over that. */
  let reading = Promise.resolve()
  let isRead = false
  const arrivals = new Map<string, Promise<void>>()

  const unwritten = new Map<string, { name: BookName; chat: KeptChat; lines: Set<ImLine> }>()
  let writing: Promise<Fault | undefined> = Promise.resolve(undefined)
  let receivedIds: string[] = []
  let nextWrite: ReturnType<typeof setTimeout> | undefined
  let waitsSince = 0

  const keyOf = (name: BookName) => `${owner}${name === 'direct' ? 'chatList' : name}`
  const bookOf = (name: BookName) => (name === 'direct' ? undefined : state[consultations[name].state])
  const chatsOf = (name: BookName): KeptChat[] =>
    name === 'direct' ? state.chatList : listOf(state[consultations[name].state], name)
  const idOf = (name: BookName, chat: KeptChat) => String(name === 'direct' ? chat.fid : chat.sid)
  const find = (name: BookName, id: string) => chatsOf(name).find(chat => isSame(idOf(name, chat), id))

  /** The store fails, or leaves somebody waiting: until it answers, nobody else waits for it. */
  let isSilent = false
  const waiting = new Set<() => void>()
  function fallSilent() {
    isSilent = true
    for (const goOn of waiting) goOn()
    waiting.clear()
  }
  function inTime<Result>(work: Promise<Result>): Promise<Result | undefined> {
    if (isSilent) return Promise.resolve(undefined)
    return new Promise((resolve, reject) => {
      const goOn = () => resolve(undefined)
      const limit = setTimeout(fallSilent, patience)
      waiting.add(goOn)
      void work.then(resolve, reject).finally(() => {
        clearTimeout(limit)
        waiting.delete(goOn)
      })
    })
  }

  /** Makes sure that the state holds the conversations of whoever is logged in. */
  function open() {
    if (owner === loginOwner()) return opening
    close()
    owner = loginOwner()
    onOpened()
    if (!owner) return opening
    state.isReading = true
    reading = read()
    opening = begin().catch(console.error)
    readings.add(opening)
    return opening
  }

  async function begin() {
    const reader = owner
    await inTime(reading)
    for (const name of bookNames) if (reader === owner) await takeOver(name)
  }

  /** The store may open late, or at a later try. */
  async function read() {
    const reader = owner
    for (let wait = 1000; !(await isReadable()); wait *= 2) {
      if (reader !== owner) return
      state.isReading = false
      fallSilent()
      await new Promise(resolve => setTimeout(resolve, wait))
    }
    const books = await Promise.all(bookNames.map(name => readBook(keyOf(name)).catch(() => undefined)))
    if (reader !== owner) return
    isRead = true
    isSilent = state.isReading = false
    for (const [at, name] of bookNames.entries()) if (books[at]) takeIn(name, books[at], mergeKept)
  }

  function close() {
    const ended = owner && keyOf('direct')
    // The consultations outlive a login, the older chats end with it.
    void write().then(() => (ended ? removeBook(ended).catch(() => undefined) : undefined))
    owner = undefined
    isRead = isSilent = state.isReading = false
    toldFault = undefined
    opening = reading = Promise.resolve()
    writing = Promise.resolve(undefined)
    unwritten.clear()
    receivedIds = []
    arrivals.clear()
    Object.assign(state, emptyBooks())
  }

  /** Has all lines of a conversation here, or has them follow. */
  function fetchLines(name: BookName, id: string) {
    const key = `${name} ${id}`
    const forget = () => void arrivals.delete(key)
    const arrival =
      arrivals.get(key) ??
      open()
        .then(() => reading)
        .then(() => readInto(name, id))
    arrivals.set(key, arrival)
    // Another window may begin the conversation later.
    return inTime(arrival.then(() => (find(name, id) ? undefined : forget()), forget))
  }

  /** Has as many of the last lines here as a screen can show: all of a long conversation take their time. */
  async function fetchLatest(name: BookName, id: string) {
    await open()
    if (!arrivals.has(`${name} ${id}`)) await inTime(readInto(name, id, readLatest).catch(() => undefined))
  }

  async function readInto(name: BookName, id: string, read = readLines) {
    const reader = owner
    // A service may name its cases by numbers.
    const lines = await read(keyOf(name), String(id))
    isSilent = false
    const chat = find(name, id)
    if (chat && reader === owner) mergeLines(chat, lines.map(withDoubt))
  }

  function takeIn(name: BookName, { label, changes }: Omit<Book, 'key'>, merge?: typeof mergeNews) {
    const book = bookOf(name)
    if (book && label) book.anonymous = chatsOf(name).length ? laterLabel(book.anonymous, label) : label
    // There may be thousands: looking for each among all would hold up the start.
    const known = new Map(chatsOf(name).map(chat => [idOf(name, chat), chat]))
    const unknown: KeptChat[] = []
    for (const { id, chat: kept, lines: all } of changes) {
      const chat = known.get(id)
      // Of a line that is on its way from another window, that one tells more soon.
      const lines = merge === mergeNews ? all.filter(({ sendType }) => sendType !== 2) : all.map(withDoubt)
      if (!chat && lines.length) unknown.push({ ...kept, msgList: lines })
      if (!chat) continue
      if (merge) merge(chat, kept, lines)
      else mergeLines(chat, lines)
    }
    chatsOf(name).push(...unknown)
  }

  /** What an earlier version kept is there at once, and moves behind the scenes: there may be thousands of lines. */
  async function takeOver(name: BookName) {
    const earlier = earlierBook(name === 'direct' ? 'chatList' : (keyOf(name) as `${string}law`))
    if (!earlier) return
    const mover = owner
    const changes = earlier.chats.map(chat => ({ id: idOf(name, chat), chat, lines: chat.msgList }))
    for (const { id } of changes) if (find(name, id)) await readInto(name, id).catch(() => undefined)
    if (mover !== owner) return
    takeIn(name, { label: earlier.label, changes })
    for (const { id } of changes) arrivals.set(`${name} ${id}`, Promise.resolve())
    void move()

    async function move() {
      for (const { id } of changes) {
        const chat = find(name, id)
        if (chat) note(name, chat, chat.msgList)
        if (await write()) return
        if (mover !== owner) return
      }
      earlier!.forget()
    }
  }

  function entryOf(name: BookName, chat: KeptChat, lines: Iterable<ImLine>) {
    const head = { ...chat, msgList: chat.msgList.slice(-1) }
    // An older chat is open in this window, and for now.
    if (name === 'direct') delete head.isReader
    return plain({ id: idOf(name, chat), chat: head, lines: [...lines] })
  }

  /** Writes lines at once, with all that came before them, and tells why it could not: so far, if the store is silent. */
  async function keep(name: BookName, chat: KeptChat, lines: ImLine[]) {
    note(name, chat, lines)
    const fault = await inTime(write())
    if (isSilent) warn('closed')
    return fault
  }

  let toldFault: Fault | undefined
  function warn(fault?: Fault) {
    if (fault && fault !== toldFault) toast(warnings[fault], { ms: 4000, anywhere: true })
    toldFault = fault
    // Only who makes room can mend it.
    state.storageWarning = fault === 'full' ? warnings.full : ''
  }

  function note(name: BookName, chat: KeptChat, lines: Iterable<ImLine>) {
    const key = `${name} ${idOf(name, chat)}`
    unwritten.set(key, { name, chat, lines: new Set([...(unwritten.get(key)?.lines ?? []), ...lines]) })
  }

  /** Writes a change a moment later, since lines come in bursts. A received line is acknowledged only once it is safe. */
  function changed(name: BookName, chat: KeptChat, lines: ImLine[] = [], receivedId?: string) {
    note(name, chat, lines)
    if (receivedId) receivedIds.push(receivedId)
    waitsSince ||= Date.now()
    clearTimeout(nextWrite)
    nextWrite = setTimeout(write, Math.min(pause, waitsSince + longestWait - Date.now()))
  }

  function write(): Promise<Fault | undefined> {
    clearTimeout(nextWrite)
    waitsSince = 0
    // What was noted before is on its way already.
    if (owner && unwritten.size) writing = isRead ? writeAll() : reading.then(write)
    return writing
  }

  async function writeAll() {
    const [changes, ids, writer] = [[...unwritten.values()], receivedIds, owner]
    unwritten.clear()
    receivedIds = []
    const books = bookNames.map(name => ({
      key: keyOf(name),
      label: bookOf(name)?.anonymous,
      changes: changes.filter(change => change.name === name).map(({ chat, lines }) => entryOf(name, chat, lines)),
    }))
    const fault = await writeBooks(books).then(
      () => undefined,
      (reason?: DOMException): Fault => (reason?.name === 'QuotaExceededError' ? 'full' : 'closed'),
    )
    if (writer !== owner) return fault
    warn(fault)
    if (fault) {
      for (const { name, chat, lines } of changes) note(name, chat, lines)
      receivedIds.unshift(...ids)
    } else {
      isSilent = false
      onKept(ids)
      tellWindows(books)
    }
    return fault
  }

  const tellWindows = joinWindows<Book[]>('conversations', async books => {
    // What is still being read holds them too, and would count them twice.
    await reading
    for (const name of bookNames) {
      const book = books.find(({ key }) => owner && key === keyOf(name))
      if (book) takeIn(name, book, mergeNews)
    }
  })
  // A phone may end an app in the background at any time.
  document.addEventListener('visibilitychange', write)
  addEventListener('pagehide', write)

  return { open, close, changed, keep, fetchLatest, fetchLines }
}
