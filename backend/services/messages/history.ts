import type { ContactRecord } from '../../../src/services/messages'
import { hasHistory, type SentFrame } from './lines'

/** Which lines are meant; whatever is left out doesn't matter. */
interface Topic {
  mtype?: string | number
  sid?: string
  between?: [string, string]
}

const isOf = (line: SentFrame, { mtype, sid, between }: Topic) =>
  (mtype === undefined || line.mtype === String(mtype)) &&
  (sid === undefined || (line.sid ?? '') === sid) &&
  (!between || (between.includes(line.fid) && between.includes(line.tid ?? '')))

/** Everything that was said, the oldest line first, and what of it is still unread. */
export class History {
  private readonly all: SentFrame[] = []
  private readonly senders = new Map<string, string>()
  private readonly unread = new Set<SentFrame>()

  add(line: SentFrame, isRead: boolean) {
    // Samples from the past come in any order.
    let at = this.all.length
    while (at && this.all[at - 1].created > line.created) at--
    this.all.splice(at, 0, line)
    this.senders.set(line.id, line.fid)
    if (hasHistory(line.mtype) && !isRead) this.unread.add(line)
  }

  senderOf = (id: string) => this.senders.get(id)

  lines = (topic: Topic) => this.all.filter(line => isOf(line, topic))

  unreadOf = (personId: string, topic: Topic) =>
    [...this.unread].filter(line => line.tid === personId && isOf(line, topic))

  markRead(personId: string, topic: Topic) {
    for (const line of this.unreadOf(personId, topic)) this.unread.delete(line)
  }

  /** A person's conversations of one kind, the latest first. */
  contactsOf(personId: string, mtype: string | number): ContactRecord[] {
    const latest = new Map<string, SentFrame>()
    for (const line of this.lines({ mtype }).reverse()) {
      const key = `${line.fid === personId ? line.tid : line.fid} ${line.sid}`
      if ([line.fid, line.tid].includes(personId) && !latest.has(key)) latest.set(key, line)
    }
    return [...latest.values()].map(({ fid, tid = '', sid = '', created, msg }) => {
      const readCountNot = this.unreadOf(personId, { mtype, sid, between: [fid, tid] }).length
      return { fid, tid, sid, created, readCountNot, lastMsg: msg }
    })
  }
}
