import type { Book } from './archive'

/** The windows of this browser tell each other what they have written. One that is told to keep nothing lets none join. */
export function joinWindows(hear: (books: Book[]) => void) {
  try {
    const channel = new BroadcastChannel('conversations')
    channel.onmessage = ({ data }: MessageEvent<Book[]>) => hear(data)
    return (books: Book[]) => channel.postMessage(books)
  } catch {
    return () => undefined
  }
}
