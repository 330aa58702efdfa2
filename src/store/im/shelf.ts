import { toRaw } from 'vue'
import { recordIn, storage, toast } from '@/kit'
import { loginOwner } from '@/services/whoIsHere'
import { consultations, listOf, type ServiceName } from './filing'
import { mergeConversations, mergeDirectChats } from './merging'
import type { Conversations, DirectChat, ImLine } from './records'
import type { ImState } from './state'

declare module '@/kit/storage' {
  interface Stored {
    chatList: DirectChat[]
    [book: `${string}${ServiceName}`]: Conversations
  }
}

/** What is kept under one key: the consultations of a service, or the older chats. */
export type BookName = ServiceName | 'direct'

const services = ['law', 'care'] as const
const pause = 300
const longestWait = 2000
const longestScroll = 30_000

/** What was on its way when the app ended may never have arrived. False when nothing was. */
function doubtUnconfirmed(chats: { msgList: ImLine[] }[]) {
  const unconfirmed = chats.flatMap(({ msgList }) => msgList.filter(({ sendType }) => sendType === 2))
  for (const line of unconfirmed) line.sendType = 0
  return unconfirmed.length > 0
}

/** A damaged key must not keep the chats, and with them the socket, from starting. */
const chatsIn = <Chat extends { msgList: ImLine[] }>(list?: Chat[]) =>
  Array.isArray(list) ? list.filter(chat => Array.isArray(chat?.msgList)) : []

function bookIn(name: ServiceName, kept: unknown): Conversations {
  const { list } = consultations[name]
  const book = recordIn<Conversations>(kept)
  return { [list]: chatsIn(book?.[list]), anonymous: book?.anonymous ?? '匿名用户-1' }
}

/**
 * Keeps the conversations on the phone. The pages see a change at once; it is written a moment later, since a long
 * conversation takes its time and lines come in bursts. `onKept` gets the ids of received lines once they are safe.
 * `onOpened` hears that somebody else is here.
 */
export function createShelf(state: ImState, onKept: (ids: string[]) => void, onOpened: () => void) {
  let owner: string | undefined
  /** The books that have changed, each with the received lines that wait for its writing. */
  const unwritten = new Map<BookName, string[]>()
  let nextWrite: ReturnType<typeof setTimeout> | undefined
  let waitsSince = 0

  /** Makes sure that the state holds the conversations of whoever is logged in. */
  function open() {
    if (owner === loginOwner()) return
    close()
    owner = loginOwner()
    for (const name of services) {
      const book = bookIn(name, storage.get(`${owner}${name}`))
      doubtUnconfirmed(listOf(book, name))
      state[consultations[name].state] = book
    }
    // An app that was ended with a chat open has it open no more.
    const chats = chatsIn(storage.get('chatList')).map(chat => ({ ...chat, isReader: false }))
    doubtUnconfirmed(chats)
    state.chatList = chats
    onOpened()
  }

  function close() {
    write()
    unwritten.clear()
    owner = undefined
  }

  function changed(name: BookName, receivedIds: string[] = []) {
    unwritten.set(name, (unwritten.get(name) ?? []).concat(receivedIds))
    waitsSince ||= Date.now()
    clearTimeout(nextWrite)
    nextWrite = setTimeout(write, Math.min(pause, waitsSince + longestWait - Date.now()))
  }

  /** Writing thousands of lines would stop a scrolling finger, so it waits for the finger's rest, within limits. */
  function putOffWriting() {
    if (!waitsSince || Date.now() - waitsSince > longestScroll) return
    clearTimeout(nextWrite)
    nextWrite = setTimeout(write, 3 * pause)
  }

  function write() {
    clearTimeout(nextWrite)
    waitsSince = 0
    const isLoggedIn = owner === loginOwner()
    for (const [name, ids] of unwritten) {
      // The consultations outlive a login, the older chats end with it.
      const isKept =
        name === 'direct'
          ? isLoggedIn && storage.set('chatList', toRaw(state.chatList))
          : storage.set(`${owner}${name}`, toRaw(state[consultations[name].state]))
      if (!isKept) continue
      unwritten.delete(name)
      if (isLoggedIn) onKept(ids)
    }
    const isFull = isLoggedIn && unwritten.size > 0
    if (isFull && !state.isStorageFull) toast('手机存储空间不足，聊天记录未能保存', { ms: 4000 })
    state.isStorageFull = isFull
  }

  // A phone may end an app in the background at any time.
  document.addEventListener('visibilitychange', write)
  addEventListener('pagehide', () => {
    // Another window would wait for these lines' receipts for ever.
    for (const name of services) if (doubtUnconfirmed(listOf(state[consultations[name].state], name))) changed(name)
    if (doubtUnconfirmed(state.chatList)) changed('direct')
    write()
  })
  // The event's own value counts: this window may have written over it already.
  addEventListener('storage', ({ key, newValue }) => {
    if (!newValue || owner !== loginOwner()) return
    if (key === 'chatList' && mergeDirectChats(state.chatList, chatsIn(recordIn(newValue)))) changed('direct')
    const name = services.find(name => key === `${owner}${name}`)
    if (name && mergeConversations(state[consultations[name].state], name, bookIn(name, newValue))) changed(name)
  })

  return { open, close, changed, putOffWriting }
}
