import { onScopeDispose, ref, toValue, watch, type MaybeRefOrGetter } from 'vue'
import { defaultAvatars } from '@/common/avatars'
import { storage, toast } from '@/kit'
import { LineKind, type ChatGroup, type ImContent } from '@/services/messages'
import { ownId } from '@/services/whoIsHere'
import { useIm, type CareMessage, type Sending } from '@/store/im'
import { isConnected, uploaded, type Chat } from './chat'
import { readWhileSeen } from './reading'

type Message = string | ImContent

/** A chat whose lines the phone keeps. Opening and leaving it both count as having read it. */
function useKeptChat(service: 'law' | 'care', sid: string, send: (msg: Message, how?: Sending) => unknown) {
  const im = useIm()
  im.openSocket()
  const isOpening = ref(true)
  void im.fetchLatest(service, sid).then(() => {
    isOpening.value = false
    void im.fetchLines(service, sid)
  })
  im.markRead(service, sid)
  readWhileSeen(
    () => im.conversation(service, sid)?.total ?? 0,
    () => im.markRead(service, sid),
  )
  onScopeDispose(() => im.markRead(service, sid))
  return {
    style: 'consultation',
    get lines() {
      return (!isOpening.value && im.conversation(service, sid)?.msgList) || []
    },
    get isOpening() {
      return isOpening.value
    },
    sendText: text => void send(text),
    resend: ({ id, msg }) => void send(msg as Message, { id, isRefresh: true }),
    async sendFile(file, seconds) {
      const content = await uploaded(file, { namesPhone: true })
      if (!content) return
      const said: ImContent = seconds
        ? { content, type: `${LineKind.voice}`, at: '', ml: seconds, longth: seconds }
        : { content, type: `${LineKind.picture}`, at: '', ml: '15', longth: '' }
      send(said, { waits: true })
    },
  } satisfies Omit<Chat, 'mayWrite'>
}

/** A legal case's group. Until `group` is known, the stored conversation names it. */
export function useGroupChat(sid: string, group?: MaybeRefOrGetter<Pick<ChatGroup, 'id' | 'mtype'> | undefined>) {
  const im = useIm()
  im.lawCaseId = sid

  function address() {
    const kept = im.conversation('law', sid)
    const { id: gid, mtype } = toValue(group) ?? { id: kept?.gid, mtype: kept?.mtype }
    if (gid && mtype) return { fid: ownId(''), gid, sid, mtype }
    toast('正在进入咨询，请稍后再试')
  }

  function send(msg: Message, how?: Sending) {
    const to = address()
    if (to) im.groupChatSend({ ...to, msg, ...how })
  }

  const chat = useKeptChat('law', sid, send)
  return Object.assign(chat, {
    mayWrite: () => !!address(),
    /** Sends the first line of a conversation: once, and as soon as there is a connection. */
    async greet(text: string) {
      await im.fetchLines('law', sid)
      if (!im.conversation('law', sid)?.msgList.some(({ type }) => type)) send(text, { waits: true })
    },
  }) satisfies Chat
}

type CareChat = Pick<CareMessage, 'sid' | 'mtype'> & Partial<Pick<CareMessage, 'name' | 'headImg'>> & { fid: string }

/** A member and a counsellor; `fid` is the other one, whose name and picture stand for a conversation that begins anew. */
export function useCareChat({ fid, sid, mtype, name = '', headImg }: CareChat) {
  const im = useIm()
  const send = (msg: Message, how?: Partial<CareMessage>) => {
    const looks = im.conversation('care', sid)
      ? { name: '', headImg: storage.get('avatar') }
      : // The first line gives the conversation the counsellor's name and picture.
        { name, headImg: headImg || defaultAvatars.other }
    return im.sendCareMsg({ phone: fid, sid, mtype, msg, ...looks, ...how })
  }
  const chat = useKeptChat('care', sid, send)
  return Object.assign(chat, { peerId: fid, mayWrite: isConnected }) satisfies Chat
}

/** The older chat of a member and a lawyer; `fid` is the other one. */
export function useDirectChat({ fid, sid = '' }: { fid: string; sid?: string }): Chat {
  const im = useIm()
  im.openSocket()
  void im.fetchLines('direct', fid)
  watch(
    () => im.directChat(fid),
    () => im.markDirectRead(fid, { isOpen: true }),
    { immediate: true },
  )
  onScopeDispose(() => im.markDirectRead(fid, { isOpen: false }))
  return {
    style: 'text',
    get lines() {
      return im.directChat(fid)?.msgList ?? []
    },
    mayWrite: () => true,
    sendText: msg => void im.sendMsg({ phone: fid, sid, msg }),
    resend: ({ id, msg }) => void im.sendMsg({ phone: fid, sid, msg: msg as Message, id, isRefresh: true }),
  }
}
