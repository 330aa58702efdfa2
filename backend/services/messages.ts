import { randomUUID } from 'node:crypto'
import type { IncomingMessage, Server } from 'node:http'
import dayjs from 'dayjs'
import { WebSocketServer } from 'ws'
import type { ImFrame } from '../../src/services/messages'
import type { Town } from '../town'

/** The people who talk about one legal case. */
export interface Group {
  id: string
  /** The case. */
  sid: string
  /** 33 when the member stays anonymous, else 32. */
  mtype: string
  name: string
  members: string[]
}

/** A chat line with the milliseconds of its time. */
export type SentFrame = ImFrame & { created: number }

interface Listener {
  token: string
  send: (message: object) => void
}

/** What people may send. Notices come from the town only. */
const chatKinds = [30, 32, 33, 40, 41, 60, 70]

const localTime = () => dayjs().format('YYYYMMDDHHmmss')

/** Acknowledgements join ids by "-", so no id may hold one. */
const plainId = (id: unknown) => String(id ?? randomUUID()).replace(/\W/g, '')

const asText = (value: unknown) => (typeof value === 'string' ? value : JSON.stringify(value ?? ''))

function readFrame(text: string): Record<string, unknown> {
  try {
    return Object(JSON.parse(text))
  } catch {
    return {}
  }
}

/** Brings messages to people, and keeps them until their arrival is acknowledged. */
export class MessageCentre {
  readonly groups = new Map<string, Group>()
  /** All chats, the oldest line first. */
  readonly history: SentFrame[] = []
  /** Told of every chat line, so that a service can answer in the name of a lawyer or counsellor. */
  readonly onChat = new Set<(frame: SentFrame) => void>()
  private readonly listeners = new Set<Listener>()
  private readonly waiting = new Map<string, ImFrame[]>()

  constructor(private readonly town: Town) {
    town.push = (personId, notice: Partial<ImFrame>) => {
      const frame = {
        fid: '',
        mtype: '14',
        ...notice,
        id: plainId(notice.id),
        tid: personId,
        msg: asText(notice.msg),
        sndtime: localTime(),
      }
      // The app acknowledges no notice that it shows at once: kept, it would ask for the same payment again.
      this.deliver(personId, frame, !this.listenersOf(personId).length)
    }
  }

  /** Joins one of a person's connections; what waits for them arrives as a list. Nobody joins with an unknown token. */
  connect(token: string, send: Listener['send']) {
    const person = this.town.personOf(token)
    if (!person) return undefined
    const listener = { token, send }
    this.listeners.add(listener)
    const backlog = this.waiting.get(person.id)
    if (backlog?.length) send(backlog)
    return {
      receive: (text: string) => this.receive(listener, readFrame(text)),
      leave: () => this.listeners.delete(listener),
    }
  }

  /** Passes a chat line on, from one person to another or to a group that they belong to. */
  say(fid: string, { id, tid, gid, sid, mtype, msg }: Record<string, unknown>) {
    const group = this.groups.get(String(gid))
    const people = gid ? (group?.members ?? []) : [fid, String(tid)]
    const others = people.filter(person => person !== fid && this.town.find(person))
    if (!people.includes(fid) || !others.length || !chatKinds.includes(Number(mtype))) return false
    const to = group
      ? { gid: group.id, sid: group.sid, mtype: group.mtype }
      : { tid: String(tid), sid: sid ? String(sid) : undefined, mtype: String(mtype) }
    const frame: ImFrame = { id: plainId(id), fid, ...to, msg: asText(msg), sndtime: localTime() }
    const sent = { ...frame, created: Date.now() }
    this.history.push(sent)
    for (const other of others) this.deliver(other, frame)
    for (const hear of this.onChat) hear(sent)
    return true
  }

  private receive({ token, send }: Listener, frame: Record<string, unknown>) {
    const person = this.town.personOf(token)
    if (!person) return
    if (frame.type === 'ping') return send({ type: 'pong' })
    if (Number(frame.mtype) === 900) {
      const arrived = asText(frame.msg).split('-')
      this.waiting.set(
        person.id,
        (this.waiting.get(person.id) ?? []).filter(({ id }) => !arrived.includes(id)),
      )
      return
    }
    // The sender is who the token names, whatever the frame claims.
    send({ code: this.say(person.id, frame) ? 200 : 403, id: frame.id, tid: frame.tid })
  }

  private deliver(personId: string, frame: ImFrame, isKept = true) {
    if (isKept) this.waiting.set(personId, [...(this.waiting.get(personId) ?? []), frame])
    for (const { send } of this.listenersOf(personId)) send(frame)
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

export function attachMessageCentre(server: Server, town: Town) {
  const centre = centreOf(town)
  const tokenOf = ({ url }: IncomingMessage) => new URLSearchParams(url?.split('?')[1]).get('token') ?? ''
  const sockets = new WebSocketServer({
    noServer: true,
    verifyClient: ({ req }: { req: IncomingMessage }) => !!town.personOf(tokenOf(req)),
  })
  server.on('upgrade', (request, stream, head) => {
    // The development server has a socket of its own on the same port.
    if (!request.url?.startsWith('/mc/ws?')) return
    sockets.handleUpgrade(request, stream, head, socket => {
      const connection = centre.connect(tokenOf(request), message => socket.send(JSON.stringify(message)))
      socket.on('message', data => connection?.receive(String(data)))
      socket.on('close', () => connection?.leave())
      // A broken frame closes its connection; unheard, it would end the server.
      socket.on('error', () => socket.terminate())
    })
  })
}
