import { openDB, type DBSchema, type IDBPDatabase } from 'idb'
import type { DirectChat, ImConversation, ImLine } from './records'

export type KeptChat = ImConversation | DirectChat

/** All conversations of one kind of one user, or what has changed in them. */
export interface Book {
  key: string
  /** The latest name given to an anonymous member. */
  label?: string
  /** Each conversation with its latest line, and those of its lines that are meant. */
  changes: { id: string; chat: KeptChat; lines: ImLine[] }[]
}

type ChatKey = [book: string, chat: string]

interface Archive extends DBSchema {
  labels: { key: string; value: string }
  chats: { key: ChatKey; value: KeptChat }
  lines: {
    key: [chat: ChatKey, line: string]
    value: ImLine & { chat: ChatKey }
    indexes: { inOrder: [chat: ChatKey, filedAt: number] }
  }
}

const screenful = 20

type Connection = IDBPDatabase<Archive>
let connection: Promise<Connection> | undefined

const ask = () =>
  openDB<Archive>('conversations', 1, {
    upgrade(archive) {
      archive.createObjectStore('labels')
      archive.createObjectStore('chats')
      archive.createObjectStore('lines', { keyPath: ['chat', 'id'] }).createIndex('inOrder', ['chat', 'filedAt'])
    },
    blocking: disconnect,
  })

/** An iPhone may leave the request without any answer, and give one to the next. */
async function open() {
  const answers: Promise<Connection>[] = []
  for (let patience = 3000; ; patience *= 2) {
    answers.push(ask())
    const first = await Promise.race([...answers, new Promise<void>(resolve => setTimeout(resolve, patience))])
    if (first) return first
  }
}

/** The next use opens it anew. */
function disconnect() {
  connection?.then(
    archive => archive.close(),
    () => undefined,
  )
  connection = undefined
}

async function withArchive<Result>(run: (archive: Connection) => Promise<Result>) {
  connection ??= open()
  const archive = await connection.catch(reason => {
    disconnect()
    throw reason
  })
  try {
    return await run(archive)
  } catch {
    // A phone cuts the connection of an app that rests, and tells so only at its next use.
    disconnect()
    return run(await (connection ??= open()))
  }
}

/** Whether there is anything to read from. It may take long to know. */
export const isReadable = () => withArchive(async () => true).catch(() => false)

const allBelow = <Part>(part: Part) => IDBKeyRange.bound([part], [part, []])

export const readBook = (key: string) =>
  withArchive(async archive => {
    const reading = archive.transaction(['labels', 'chats'])
    const chats = reading.objectStore('chats')
    const [label, ids, heads] = await Promise.all([
      reading.objectStore('labels').get(key),
      chats.getAllKeys(allBelow(key)),
      chats.getAll(allBelow(key)),
    ])
    return { key, label, changes: heads.map((chat, at) => ({ id: ids[at][1], chat, lines: chat.msgList })) }
  })

export const readLines = (...chat: ChatKey): Promise<ImLine[]> =>
  withArchive(archive => archive.getAll('lines', allBelow(chat)))

/** As many of the last lines as a screen can show. */
export const readLatest = (...chat: ChatKey) =>
  withArchive(async archive => {
    const latest: ImLine[] = []
    let found = await archive.transaction('lines').store.index('inOrder').openCursor(allBelow(chat), 'prev')
    for (; found && latest.length < screenful; found = await found.continue()) latest.push(found.value)
    return latest
  })

/** Keeps all of it, or nothing. */
export const writeBooks = (books: Book[]) =>
  withArchive(async archive => {
    const writing = archive.transaction(['labels', 'chats', 'lines'], 'readwrite')
    const [labels, chats, lines] = [
      writing.objectStore('labels'),
      writing.objectStore('chats'),
      writing.objectStore('lines'),
    ]
    const all: Promise<unknown>[] = [writing.done]
    for (const { key, label, changes } of books) {
      if (label) all.push(labels.put(label, key))
      for (const { id, chat, lines: changed } of changes) {
        all.push(chats.put(chat, [key, id]))
        for (const line of changed) all.push(lines.put({ ...line, chat: [key, id] }))
      }
    }
    // Otherwise a page that goes takes along what it has only just written.
    writing.commit()
    await Promise.all(all)
  })

export const removeBook = (key: string) =>
  withArchive(async archive => {
    const writing = archive.transaction(['chats', 'lines'], 'readwrite')
    await Promise.all([
      writing.objectStore('chats').delete(allBelow(key)),
      writing.objectStore('lines').delete(IDBKeyRange.bound([[key]], [[key, []]])),
      writing.done,
    ])
  })
