import { reactive } from 'vue'
import { orNothing } from '@/common/http'
import { serverConfig } from '@/common/servers'
import { recordIn, storage, toast } from '@/kit'
import { LineKind, uploadChatFile } from '@/services/messages'
import { loginOwner } from '@/services/whoIsHere'
import { textOf, useIm, type ImLine } from '@/store/im'

export type ChatLine = Pick<ImLine, 'id' | 'type' | 'fid' | 'mtype' | 'headImg' | 'create_time' | 'sendType'> & {
  /** A text, or a record with `type` and `content`. */
  msg: string | object
}

/** Who is shown beside a line. */
export interface Speaker {
  name?: string | null
  avatar?: string | null
  onTap?: () => unknown
}

/** What a chat offers its writer, and how it looks. */
export const styles = {
  consultation: { placeholder: '请输入', blank: '发送内容不能为空!', voice: true, panel: ['相册'] },
  text: { placeholder: '请输入', blank: '发送内容不能为空!' },
  dating: { placeholder: '请输入消息', blank: '输入消息不能为空', camera: true, showsPictureAlone: true },
  local: { placeholder: '请输入消息', blank: '输入消息不能为空', panel: ['拍摄', '相册'], showsPictureAlone: true },
} satisfies Record<string, ChatStyle>

export interface ChatStyle {
  placeholder: string
  /** The toast for a text without words. */
  blank: string
  voice?: boolean
  camera?: boolean
  panel?: ('拍摄' | '相册')[]
  showsPictureAlone?: boolean
}

/** One conversation, as `ChatView` needs it. */
export interface Chat {
  style: keyof typeof styles
  /** The oldest first. */
  readonly lines: ChatLine[]
  /** Between two: nobody else's line is shown as the other side's. */
  peerId?: string
  /** Its first line is still on the way. */
  isNew?: boolean
  /** Its lines are still being read from the phone. */
  readonly isOpening?: boolean
  /** Asked before anything is sent or uploaded; it tells the user why not. */
  mayWrite: () => boolean | Promise<boolean>
  sendText: (text: string) => void
  /** Uploads a picture, or a recording of so many seconds, and sends it. */
  sendFile?: (file: Blob, seconds?: number) => Promise<void>
  resend: (line: ChatLine) => void
  /** Where older lines come from the centre. */
  history?: { readonly state: 'more' | 'loading' | 'failed' | 'ended'; loadOlder: () => Promise<void> }
}

/** What a line says, whatever a sender has put into it. `text` is a text or an address, `record` that of a card. */
export function saidIn({ msg }: Pick<ChatLine, 'msg'>) {
  const body: Record<string, unknown> = typeof msg === 'string' ? {} : Object(msg)
  const isPlain = body.type === undefined
  return {
    kind: isPlain ? LineKind.text : Number(textOf(body.type)),
    text: !isPlain ? textOf(body.content) : typeof msg === 'string' ? msg : JSON.stringify(msg),
    record: recordIn<object>(body.content),
    seconds: Math.max(0, parseInt(textOf(body.longth)) || 0),
  }
}
export type Said = ReturnType<typeof saidIn>

/** The foreign pictures that the user has asked for. */
const wanted = reactive(new Set<string>())
export const fetchPicture = (address: string) => wanted.add(address)

/**
 * Whoever sends a picture names its address, and a foreign host would learn from it where the other person is and when she
 * reads. So only what lies at the app's services, or where they keep the user's own portrait, is drawn by itself.
 */
export function mayDraw(address: string) {
  const hostOf = (href: string) => Object.assign(document.createElement('a'), { href }).host
  return (
    wanted.has(address) ||
    [hostOf(serverConfig.serverUrl2), hostOf(storage.get('avatar') ?? '')].includes(hostOf(address))
  )
}

/** For the chats that take no line while the connection is closed. */
export function isConnected() {
  const im = useIm()
  if (!im.IsOpen) toast('网络连接断开')
  im.openSocket()
  return im.IsOpen
}

/** The address of a file at the centre. Nothing when it did not get there, or when its sender has logged out meanwhile. */
export async function uploaded(file: Blob, how: { namesPhone: boolean }) {
  const sender = loginOwner()
  const url = (await orNothing(uploadChatFile(file, how)))?.data?.url
  if (!url) toast('上传失败，请重试')
  return sender === loginOwner() ? url : undefined
}
