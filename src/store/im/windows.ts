/** The windows of this browser tell each other what they have done. One that is told to keep nothing lets none join. */
export function joinWindows<News>(subject: string, hear: (news: News) => void) {
  try {
    const channel = new BroadcastChannel(subject)
    channel.onmessage = ({ data }: MessageEvent<News>) => hear(data)
    return (news: News) => channel.postMessage(news)
  } catch {
    return () => undefined
  }
}
