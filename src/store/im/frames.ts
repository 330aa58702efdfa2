import { date } from '@/common/dates'
import type { ImFrame } from '@/services/messages'

/** 32 hexadecimal digits: what every frame is known by. */
export const newId = () =>
  Array.from(crypto.getRandomValues(new Uint16Array(8)), part => part.toString(16).padStart(4, '0')).join('')

/** Only texts and numbers count: turning a foreign record into a text would call whatever it names `toString`. */
export const textOf = (value: unknown) => (typeof value === 'string' || typeof value === 'number' ? String(value) : '')

/** A case or a group goes back by the id that its service gave, be that a text or a number. */
const idOf = (value: unknown) => (typeof value === 'number' ? value : textOf(value) || undefined) as string | undefined

/** A frame whose every field can be trusted to be a text, or a plain id. `code` is set on the centre's receipts. */
export type HeardFrame = ImFrame & { code: string; type: string }

/** A record may come nested in the frame, and too deep to become a text again. */
function messageOf(msg: unknown) {
  try {
    return msg && typeof msg === 'object' ? JSON.stringify(msg) : textOf(msg)
  } catch {
    return ''
  }
}

export function readFrame(given: unknown): HeardFrame {
  const frame: Record<string, unknown> = Object(given)
  const { msg, mtype } = frame
  const sndtime = textOf(frame.sndtime)
  return {
    id: textOf(frame.id),
    fid: textOf(frame.fid),
    tid: textOf(frame.tid) || undefined,
    sid: idOf(frame.sid),
    gid: idOf(frame.gid),
    msg: messageOf(msg),
    mtype: (typeof mtype === 'number' ? mtype : textOf(mtype)) as HeardFrame['mtype'],
    sndtime: /^\d{14}$/.test(sndtime) ? sndtime : date(),
    code: textOf(frame.code),
    type: textOf(frame.type),
  }
}
