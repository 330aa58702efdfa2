import { recordIn, storage } from '@/kit'
import type { KeptChat } from './archive'
import { textOf } from './frames'
import type { DirectChat, ImConversation, ImLine } from './records'

type EarlierLine = Omit<ImLine, 'filedAt'>
type Earlier<Chat> = Omit<Chat, 'msgList'> & { msgList: EarlierLine[] }

interface EarlierBook {
  lawList?: Earlier<ImConversation>[]
  careList?: Earlier<ImConversation>[]
  anonymous?: string
}

declare module '@/kit/storage' {
  interface Stored {
    // Earlier versions kept each book as one text, and a phone has little room for those.
    chatList: Earlier<DirectChat>[]
    [book: `${string}${'law' | 'care'}`]: EarlierBook
  }
}

const lineOf = (line: EarlierLine, at: number): ImLine => ({
  ...line,
  // The older chats gave theirs none.
  id: textOf(line.id) || String(at),
  filedAt: at,
})

/** What an earlier version has left under a key. Whatever is damaged there counts as nothing. */
export function earlierBook(key: 'chatList' | `${string}law`) {
  const kept = recordIn<EarlierBook | Earlier<DirectChat>[]>(storage.get(key))
  if (!kept) return undefined
  const { lawList, careList = lawList, anonymous }: EarlierBook = Array.isArray(kept) ? {} : kept
  const chats: Earlier<KeptChat>[] | undefined = Array.isArray(kept) ? kept : careList
  return {
    label: anonymous,
    chats: (Array.isArray(chats) ? chats : [])
      .filter(chat => Array.isArray(chat?.msgList))
      .map(chat => ({ ...chat, msgList: chat.msgList.filter(Boolean).map(lineOf) }) as KeptChat),
    forget: () => storage.remove(key),
  }
}
