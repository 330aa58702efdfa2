import { isSame } from '@/common/texts'
import type { Connection } from '@/kit/socket'
import { FrameKind } from '@/services/messages'
import type { SendState } from './records'

export interface OutgoingFrame {
  id: string
  mtype: string | number
  tid?: string
  [field: string]: unknown
}

/** The centre's answer to a frame. Not every centre names the frame. */
interface Receipt {
  code: string
  id?: string
  tid?: string
  msg?: string
}

export interface Posting {
  /** Told whenever the line's state changes, with the centre's words if it refused. */
  report: (state: SendState, refusal?: string) => void
  /** Without a connection the line waits for the next one. */
  waits?: boolean
}

/** What went out, and of which nothing is known yet. */
interface Parcel {
  frame: Partial<OutgoingFrame>
  /** The frame's `mtype`, "mark" or "ping": a centre answers some kinds and not others. */
  kind: string
  report?: Posting['report']
  state?: SendState
  timeouts: number
  deadline?: ReturnType<typeof setTimeout>
}

const answerTime = 20_000
/** How long a line shows as being sent while a connection is sought. */
const connectTime = 3000
/** After so many connections in a row without an answer, none is expected any more: the app never reconnects in a loop. */
const patience = 3

/** Every centre confirms the lines of the local-services and dating chats. */
const isPromised = (kind: string) => [FrameKind.local, FrameKind.dating].map(String).includes(kind)

/**
 * Finds out what became of each line. A connection may die without a word, so a line counts as sent when the centre has
 * confirmed it or has answered a ping behind it; only from a centre that has shown neither is nothing expected.
 * Lines in doubt go again on the next connection, before all others and with their ids.
 */
export class Courier {
  private connection?: Connection
  private parcels: Parcel[] = []
  /** The kinds that the centre has answered, each with the patience that is left. */
  private readonly answered = new Map<string, number>()
  private readonly ownIds = new Set<string>()

  constructor(private readonly onDead: () => void) {}

  answers = (kind: string) => !!this.answered.get(kind)
  holds = (id: string) => this.parcels.some(({ frame }) => isSame(frame.id, id))

  attach(connection: Connection) {
    this.connection = connection
    const inDoubt = this.parcels.splice(0)
    this.ping()
    for (const parcel of inDoubt) this.dispatch(parcel)
  }

  detach() {
    this.connection = undefined
    this.ownIds.clear()
    for (const { deadline } of this.parcels) clearTimeout(deadline)
    this.parcels = this.parcels.filter(({ report, state }) => report && state !== 1)
    for (const parcel of this.parcels) this.tell(parcel, 0)
  }

  /** The lines of a user who has left never go in the next one's name. */
  forget() {
    this.detach()
    this.parcels = []
  }

  /** For a frame that nobody answers. False when it could not go out. */
  write(frame: Partial<OutgoingFrame>) {
    if (frame.id) this.ownIds.add(frame.id)
    return this.connection?.send(JSON.stringify(frame)) ?? false
  }

  ping(limit = answerTime) {
    this.dispatch({ frame: { type: 'ping' }, kind: 'ping', timeouts: 0 }, limit)
  }

  /** Nobody waits for a read mark, but its confirmation must not be taken for a line's. */
  mark(frame: OutgoingFrame) {
    this.dispatch({ frame, kind: 'mark', timeouts: 0 })
  }

  /** False when the line could not go out now. */
  post(frame: OutgoingFrame, { report, waits }: Posting) {
    const held = this.parcels.find(parcel => isSame(parcel.frame.id, frame.id))
    if (held && this.connection) return true
    const parcel = held ?? { frame, kind: String(frame.mtype), report, timeouts: 0 }
    if (!held && this.dispatch(parcel)) return true
    this.tell(parcel, waits ? 2 : 0)
    if (!waits) return false
    if (!held) this.parcels.push(parcel)
    clearTimeout(parcel.deadline)
    parcel.deadline = setTimeout(() => this.tell(parcel, 0), connectTime)
    return false
  }

  hearReceipt({ code, id, tid, msg }: Receipt) {
    const isConfirmed = code === '200' || code === '902'
    const isNamed = !!id && this.ownIds.has(id)
    if (!isNamed && !isConfirmed && !tid) return
    const parcel = isNamed ? this.parcels.find(({ frame }) => isSame(frame.id, id)) : this.oldestTo(tid)
    if (!parcel) return
    this.answered.set(parcel.kind, patience)
    this.settle(parcel, isConfirmed ? 1 : 0, isConfirmed ? undefined : msg)
  }

  hearPong() {
    const isFirst = !this.answers('ping')
    this.answered.set('ping', patience)
    const at = this.parcels.findIndex(({ kind }) => kind === 'ping')
    // A connection keeps its order: what went before the ping has arrived.
    for (const parcel of this.parcels.slice(0, at + 1))
      if (parcel.kind !== 'mark' && !this.needsReceipt(parcel)) this.settle(parcel, 1)
    const trusted = this.parcels.filter(({ report }) => report)
    if (!isFirst || !trusted.length) return
    for (const parcel of trusted) this.tell(parcel, 2)
    this.ping()
  }

  private needsReceipt = ({ kind, report }: Parcel) => !!report && (this.answers(kind) || isPromised(kind))

  /** Receipts without an id come in the order of their frames. */
  private oldestTo(tid?: string) {
    const possible = this.parcels.filter(({ kind, frame }) => kind !== 'ping' && (!tid || isSame(frame.tid, tid)))
    return possible.find(({ kind }) => this.answers(kind) || isPromised(kind)) ?? possible[0]
  }

  private dispatch(parcel: Parcel, limit = answerTime) {
    if (!this.write(parcel.frame)) return false
    this.parcels.push(parcel)
    clearTimeout(parcel.deadline)
    parcel.deadline = setTimeout(() => this.onOverdue(parcel), limit)
    if (!parcel.report) return true
    this.tell(parcel, this.needsReceipt(parcel) || this.answers('ping') ? 2 : 1)
    if (!this.answers(parcel.kind) && this.answers('ping')) this.ping()
    return true
  }

  private onOverdue(parcel: Parcel) {
    const { kind } = parcel
    if (kind !== 'mark' && this.answers(kind)) {
      this.answered.set(kind, this.answered.get(kind)! - 1)
      if (++parcel.timeouts === patience) this.settle(parcel, 0)
      this.onDead()
    } else if (parcel.state !== 2) this.settle(parcel, 1)
    // Otherwise the ping behind the line decides.
    else if (isPromised(kind)) this.settle(parcel, 0)
  }

  private settle(parcel: Parcel, state: SendState, refusal?: string) {
    clearTimeout(parcel.deadline)
    this.parcels = this.parcels.filter(other => other !== parcel)
    this.tell(parcel, state, refusal)
  }

  private tell(parcel: Parcel, state: SendState, refusal?: string) {
    if (parcel.state === state) return
    parcel.state = state
    parcel.report?.(state, refusal)
  }
}
