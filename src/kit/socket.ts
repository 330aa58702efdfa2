import { timeLimit } from './network'

/** One connection on which several pages may listen and send. */
export interface Connection {
  /** False when the text could not go out. */
  send: (text: string) => boolean
  /** Gives back what ends the listening. */
  onMessage: (listener: (text: string) => void) => () => void
  close: () => void
}

/** `closed` comes once, whether the connection was closed here, dropped, or never stood. */
export function connectSocket(url: string, { opened, closed }: { opened: () => void; closed: () => void }): Connection {
  const socket = new WebSocket(url)
  let isOver = false
  const close = () => {
    if (isOver) return
    isOver = true
    clearTimeout(limit)
    socket.close()
    closed()
  }
  const limit = setTimeout(close, timeLimit)
  socket.onopen = () => {
    clearTimeout(limit)
    opened()
  }
  socket.onclose = socket.onerror = close
  return {
    close,
    send: text => {
      if (socket.readyState !== WebSocket.OPEN) return false
      socket.send(text)
      return true
    },
    onMessage: listener => {
      const hear = ({ data }: MessageEvent<string>) => listener(data)
      socket.addEventListener('message', hear)
      return () => socket.removeEventListener('message', hear)
    },
  }
}

/** Tells when the network or the app comes back: a connection may have died meanwhile, and nothing says so. */
export function watchReturn(returned: (wasLongAway: boolean) => void) {
  let leftAt = Date.now()
  addEventListener('online', () => returned(true))
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) leftAt = Date.now()
    else returned(Date.now() - leftAt > 10_000)
  })
}
