import { randomUUID } from 'node:crypto'
import dayjs from 'dayjs'
import type { ImFrame } from '../../../src/services/messages'
import { FrameKind, LineKind } from '../../../src/services/messages/codes'
import type { Town } from '../../town'
import { History } from './history'
import { body, contentOf, hasHistory, isReadMark, recordIn, textOf } from './lines'
import type { ChatRules, Draft, Group, SentFrame } from './lines'

interface Listener {
  token: string
  send: (message: object) => void
}

/** What people may send. Notices come from the town only. */
const { directLaw, care, anonymousCare, local, dating } = FrameKind
const directKinds = [directLaw, care, anonymousCare, local, dating].map(String)
const files: number[] = [LineKind.picture, LineKind.voice]
/** Characters of one line: the receiver's phone has to keep it. */
const longestLine = 8000
const answerSeconds = 2

const stamp = (time: number) => dayjs(time).format('YYYYMMDDHHmmss')

/** Acknowledgements join ids by "-", so no id may hold one. */
const plainId = (id?: string) => (id || randomUUID()).replace(/\W/g, '').slice(0, 64)

const asText = (value: unknown) => (typeof value === 'string' ? value : JSON.stringify(value ?? ''))

/** Brings messages to people, and keeps them until their arrival is acknowledged. */
class MessageCentre {
  readonly groups = new Map<string, Group>()
  readonly history = new History()
  private readonly rules = new Map<string, ChatRules>()
  private readonly listeners = new Set<Listener>()
  private readonly waiting = new Map<string, Map<string, ImFrame>>()

  constructor(private readonly town: Town) {
    town.push = (personId, notice: Partial<ImFrame>) => {
      const own = { id: plainId(notice.id), tid: personId, msg: asText(notice.msg), sndtime: stamp(Date.now()) }
      this.deliver(personId, { fid: '', mtype: `${FrameKind.notice}`, ...notice, ...own })
    }
  }

  /** A service takes charge of the chats of these kinds. */
  govern(kinds: number[], rules: ChatRules) {
    for (const kind of kinds) this.rules.set(String(kind), rules)
  }

  rulesOf = (mtype: string | number) => this.rules.get(String(mtype)) ?? {}

  groupOf = (sid: string) => [...this.groups.values()].find(group => group.sid === sid)

  /** Asked twice, it makes two groups of a case, and its people are told everything again. */
  openGroup(wanted: Omit<Group, 'id'> & { id?: string }) {
    const group = { id: plainId(), ...wanted }
    this.groups.set(group.id, group)
    return group
  }

  isConnected = (personId: string) => this.listenersOf(personId).length > 0

  /** Joins one of a person's connections; what waits for them arrives as a list. Nobody joins with an unknown token. */
  connect(token: string, send: Listener['send']) {
    const person = this.town.personOf(token)
    if (!person) return undefined
    const listener = { token, send }
    this.listeners.add(listener)
    const backlog = this.waiting.get(person.id)
    if (backlog?.size) send([...backlog.values()].map(frame => this.seenBy(person.id, frame)))
    return {
      receive: (text: string) => this.receive(listener, recordIn(text)),
      leave: () => this.listeners.delete(listener),
    }
  }

  /**
   * A service speaks in somebody's name, past all rules. With `minutesAgo` it is a sample from the past, of which nobody
   * is told. The speaker's own phone gets the line too, since it has never seen it.
   */
  speak(fid: string, draft: Draft, { minutesAgo = 0, isRead = false } = {}) {
    const isBare = hasHistory(String(draft.mtype)) && typeof draft.msg === 'string'
    const line = this.lineOf(fid, isBare ? { ...draft, msg: body(draft.msg) } : draft, minutesAgo)
    this.history.add(line, isRead)
    if (!hasHistory(line.mtype)) this.deliver(fid, line)
    if (!hasHistory(line.mtype) || !minutesAgo) for (const other of this.receiversOf(line)) this.deliver(other, line)
    if (!minutesAgo) this.rulesOf(line.mtype).heard?.(line)
    return line
  }

  private receive({ token, send }: Listener, frame: Record<string, unknown>) {
    const person = this.town.personOf(token)
    if (!person) return
    if (frame.type === 'ping') return send({ type: 'pong' })
    const [id, tid, gid, sid, mtype] = ['id', 'tid', 'gid', 'sid', 'mtype'].map(name => textOf(frame[name]))
    const msg = asText(frame.msg)
    if (mtype === String(FrameKind.acknowledgement)) {
      for (const arrived of msg.split('-')) this.waiting.get(person.id)?.delete(arrived)
      return
    }
    // Only the alias reaches an anonymous member: else trying ids would tell which one is theirs.
    const mask = this.rulesOf(mtype).maskIn?.(sid)
    const receiver = !mask || mask.personId === person.id ? tid : tid === mask.alias ? mask.personId : ''
    // The sender is who the token names, whatever the frame claims.
    const refusal = this.pass(this.lineOf(person.id, { id, tid: receiver, gid, sid, mtype, msg }))
    send({ code: refusal ? 403 : 200, id, tid: tid || undefined, msg: refusal })
  }

  private lineOf(fid: string, { id, tid, gid, sid, mtype, msg }: Draft, minutesAgo = 0): SentFrame {
    const group = this.groups.get(gid ?? '')
    const to = group
      ? { gid: group.id, sid: group.sid, mtype: group.mtype }
      : { tid, sid: sid || undefined, mtype: String(mtype) as SentFrame['mtype'] }
    const created = Date.now() - minutesAgo * 60_000
    return { id: plainId(id), fid, ...to, msg: asText(msg), sndtime: stamp(created), created }
  }

  /** Passes a person's line on, or says why not. */
  private pass(line: SentFrame): string | undefined {
    // A phone that missed the confirmation sends its line again.
    const earlierSender = this.history.senderOf(line.id)
    if (earlierSender) return earlierSender === line.fid ? undefined : '消息无法发送'
    if (line.msg.length + (line.sid?.length ?? 0) > longestLine) return '消息太长了，请分开发送'
    const receivers = this.receiversOf(line)
    const isAddressed = line.gid
      ? this.groups.get(line.gid)?.members.includes(line.fid)
      : directKinds.includes(line.mtype)
    if (!isAddressed || !receivers.length) return '消息无法发送'

    const rules = this.rulesOf(line.mtype)
    const refusal = rules.refusal?.(line)
    if (isReadMark(line)) {
      this.history.markRead(line.fid, { mtype: line.mtype, sid: line.sid, between: [line.fid, receivers[0]] })
      if (!refusal) this.deliver(receivers[0], line, false)
      return undefined
    }
    if (refusal) return refusal
    // Whoever names a host of their own would learn from it who looks, and when.
    const { type, content } = contentOf(line)
    if (files.includes(type) && !this.town.uploads.has(textOf(content))) return '只能发送图片和语音'
    this.history.add(line, false)
    for (const other of receivers) this.deliver(other, line)
    rules.heard?.(line)
    if (rules.answer && !receivers.some(this.isConnected)) this.town.later(answerSeconds, () => this.answer(line))
    return undefined
  }

  private answer(line: SentFrame) {
    const { gid, sid, mtype, fid } = line
    const rules = this.rulesOf(mtype)
    const receivers = this.receiversOf(line)
    // Several lines in a row get one answer.
    const topic = gid ? { sid, mtype } : { sid: sid ?? '', mtype, between: [fid, receivers[0]] as [string, string] }
    if (this.history.lines(topic).at(-1) !== line || receivers.some(this.isConnected)) return
    for (const absent of receivers) {
      const drafts = [rules.answer?.(line, this.town.find(absent)!) ?? []]
        .flat()
        .map(msg => ({ gid, tid: fid, sid, mtype, msg }))
        .filter(draft => !rules.refusal?.(this.lineOf(absent, draft)))
      if (!drafts.length) continue
      this.history.markRead(absent, topic)
      for (const draft of drafts) this.speak(absent, draft)
      return
    }
  }

  private receiversOf({ fid, tid = '', gid }: SentFrame) {
    const people = gid ? (this.groups.get(gid)?.members ?? []) : [tid]
    return people.filter(person => person !== fid && this.town.find(person))
  }

  private deliver(personId: string, { created: _, ...frame }: ImFrame & { created?: number }, isKept = true) {
    if (isKept) this.waiting.set(personId, (this.waiting.get(personId) ?? new Map()).set(frame.id, frame))
    for (const { send } of this.listenersOf(personId)) send(this.seenBy(personId, frame))
  }

  private seenBy(personId: string, frame: ImFrame): ImFrame {
    const mask = this.rulesOf(frame.mtype).maskIn?.(frame.sid)
    if (!mask || mask.personId === personId) return frame
    if (frame.fid === mask.personId) return { ...frame, fid: mask.alias }
    return frame.tid === mask.personId ? { ...frame, tid: mask.alias } : frame
  }

  /** A login that has ended hears nothing more, though its connection may still stand. */
  private listenersOf = (personId: string) =>
    [...this.listeners].filter(({ token }) => this.town.personOf(token)?.id === personId)
}

const centres = new WeakMap<Town, MessageCentre>()

/** The message centre of a town: the same one for its socket and for its calls. */
export function centreOf(town: Town) {
  const centre = centres.get(town) ?? new MessageCentre(town)
  centres.set(town, centre)
  return centre
}
