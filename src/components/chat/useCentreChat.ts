import { onScopeDispose, ref, shallowReactive, computed, watch } from 'vue'
import { dataOf, orNothing } from '@/common/http'
import { isSame } from '@/common/texts'
import { recordIn, toast } from '@/kit'
import {
  FrameKind,
  LineKind,
  recordDetail,
  type ChatMessageBody,
  type HistoryCursor,
  type HistoryRecord,
} from '@/services/messages'
import { isMe, loginOwner } from '@/services/whoIsHere'
import { frameHeard, newId, useIm } from '@/store/im'
import { isConnected, saidIn, uploaded, type Chat, type ChatLine, type Said } from './chat'
import { readWhileSeen } from './reading'
import { createTimeline } from './timeline'

const services = {
  dating: { mtype: `${FrameKind.dating}`, heartbeat: 10_000 },
  local: { mtype: `${FrameKind.local}`, heartbeat: 60_000 },
} as const

interface CentreChat {
  style: keyof typeof services
  /** The other person. */
  tid: string
  /** The conversation, in the local services. */
  sid?: string
  /** Asked before a text or a picture; it tells the user why not. */
  mayWrite?: () => Promise<boolean>
  /** Which lines of other kinds than text and picture the page draws. */
  shows?: (said: Said, line: ChatLine) => boolean
  /** Told once of all that the other person sends while the page is open, also of what a cut connection had missed. */
  onHeard?: (said: Said) => void
  /** Told after each read mark. */
  onRead?: () => void
}

const newest: HistoryCursor = { lastId1: '', lastId2: '' }

/** What is known of a conversation, on however many pages it is open. */
const createTalk = (fid: string) => ({
  timeline: createTimeline(fid),
  state: ref<NonNullable<Chat['history']>['state']>('more'),
  cursor: undefined as HistoryCursor | undefined,
  unread: ref(0),
  pages: 0,
})
type Talk = ReturnType<typeof createTalk>

/** The open ones, and those that were left before a line had arrived: whoever comes back finds it there. */
const talks = new Map<string, Talk>()
const isOver = ({ pages, timeline }: Talk) => !pages && timeline.lines.value.every(({ sendType = 1 }) => sendType === 1)

function talkAt(key: string, fid: string) {
  const known = talks.get(key)
  const talk = known && !isOver(known) ? known : createTalk(fid)
  talks.set(key, talk)
  return talk
}

/** A chat between two whose lines the message centre keeps, and the phone doesn't. */
export function useCentreChat({ style, tid, sid, mayWrite, shows, onHeard, onRead }: CentreChat) {
  const im = useIm()
  const fid = loginOwner() ?? ''
  const { mtype, heartbeat } = services[style]
  const conversation = style === 'local' ? { sid: sid ?? '' } : {}
  const key = JSON.stringify([fid, style, tid, sid])
  const talk = talkAt(key, fid)
  talk.pages++
  const { timeline, state, unread } = talk

  const frameOf = (id: string, body: object) =>
    ({ id, ftype: '1', ttype: '1', ...conversation, fid, tid, mtype, msg: JSON.stringify(body) }) as const
  const bodyOf = (type: number, content: ChatMessageBody['content']) => ({ content, type, at: '', ml: '', longth: '' })

  function post(line: ChatLine) {
    im.openSocket()
    im.postLine(frameOf(line.id, line.msg as object), {
      waits: true,
      report(sendType, refusal) {
        line.sendType = sendType
        if (refusal) toast(refusal, { ms: 3000, anywhere: true })
      },
    })
  }

  /** Sends a line of any kind, past `mayWrite`: once, if it has an id of its own. */
  function send(kind: number, content: ChatMessageBody['content'], id = newId()) {
    const line = shallowReactive<ChatLine>({
      id,
      fid,
      type: 1,
      msg: bodyOf(kind, content),
      create_time: Date.now(),
    })
    // Whoever has left while a picture was uploaded may have come back since.
    if (talkAt(key, fid).timeline.addLive(line)) post(line)
  }

  function markRead() {
    unread.value = 0
    im.sendReadMark(frameOf(newId(), bodyOf(LineKind.readMark, '')))
    onRead?.()
  }

  async function fetchPage(from: HistoryCursor) {
    const page = await orNothing(dataOf(recordDetail({ tid, ...conversation, mtype }, from)))
    // Null stands for no records. An answer that doesn't name them is a failure.
    if (page === undefined || (page && page.records !== null && !Array.isArray(page.records))) return undefined
    const records = page?.records?.filter(Boolean) ?? []
    const next = { lastId1: page?.lastId1 ?? '', lastId2: page?.lastId2 ?? '' }
    // The centre alone knows how long its pages are: the last is followed by one that is empty, or by none.
    const leadsOn = (next.lastId1 || next.lastId2) && (next.lastId1 !== from.lastId1 || next.lastId2 !== from.lastId2)
    return { records, next, isLast: !leadsOn || records.every(timeline.knows) }
  }

  async function loadOlder() {
    if (state.value === 'loading' || state.value === 'ended') return
    state.value = 'loading'
    const page = await fetchPage(talk.cursor ?? newest)
    if (!page) return void (state.value = 'failed')
    if (talk.cursor) timeline.addOlder(page.records)
    else timeline.addNewer(page.records)
    talk.cursor = page.next
    state.value = page.isLast ? 'ended' : 'more'
  }

  /** Asks for what was said without the page or a connection: page by page, back to a record that is known. */
  async function catchUp() {
    if (!talk.cursor) await loadOlder()
    if (!talk.cursor) return
    const records: HistoryRecord[] = []
    for (let from = newest; ;) {
      const page = await fetchPage(from)
      if (isLeft) return
      if (!page) return void setTimeout(() => im.IsOpen && !isLeft && inTurn(catchUp), 5000)
      records.push(...page.records)
      if (page.isLast || page.records.some(timeline.knows)) break
      from = page.next
    }
    for (const line of timeline.addNewer(records)) if (!line.type) onHeard?.(saidIn(line))
  }

  let isLeft = false
  let asking: Promise<void> = talk.cursor ? catchUp() : loadOlder()
  const inTurn = (ask: () => Promise<void>) => (asking = asking.then(ask))

  frameHeard.on(frame => {
    const isElsewhere = !!sid && !!frame.sid && !isSame(frame.sid, sid)
    const msg = recordIn(frame.msg)
    if (isElsewhere || !msg) return
    const line = { id: frame.id || newId(), msg, create_time: Date.now() }
    // Written in another window.
    if (isSame(frame.fid, fid) && isSame(frame.tid, tid)) timeline.addLive({ ...line, fid, type: 1, sendType: 1 })
    if (!isSame(frame.fid, tid) || !isSame(frame.tid, fid)) return
    const said = saidIn(line)
    if (said.kind !== LineKind.readMark) {
      if (!timeline.addLive({ ...line, fid: tid, type: 0 })) return
      unread.value++
    }
    onHeard?.(said)
  })
  readWhileSeen(() => unread.value, markRead)

  im.openSocket()
  if (im.IsOpen) markRead()
  watch(
    () => im.IsOpen && im.SocketTask,
    connection => {
      if (!connection) return
      markRead()
      void inTurn(catchUp)
    },
  )
  const beating = setInterval(im.sendHeart, heartbeat)
  onScopeDispose(() => {
    isLeft = true
    talk.pages--
    if (isOver(talk)) talks.delete(key)
    clearInterval(beating)
    if (isMe(fid)) markRead()
  })

  const shown = computed(() =>
    timeline.lines.value.filter(line => {
      const said = saidIn(line)
      return said.kind === LineKind.text || said.kind === LineKind.picture || shows?.(said, line)
    }),
  )

  const chat: Chat = {
    style,
    get lines() {
      return shown.value
    },
    history: {
      get state() {
        return state.value
      },
      loadOlder,
    },
    mayWrite: () => isConnected() && (mayWrite?.() ?? true),
    sendText: text => send(LineKind.text, text),
    async sendFile(file) {
      const url = await uploaded(file, { namesPhone: false })
      if (url) send(LineKind.picture, url)
    },
    resend(line) {
      if (!im.isOnItsWay(line.id)) timeline.moveToEnd(line)
      post(line)
    },
  }
  /** `allLines` holds also the lines that are not drawn. */
  return Object.assign(chat, { send, allLines: timeline.lines })
}
