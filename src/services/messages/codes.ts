import type { CodeOf } from '@/common/records'

/** `mtype`, what a frame is. It comes and goes as a number or a text. */
export const FrameKind = {
  charge: 10,
  /** Tells of a charge without asking the member to confirm it. */
  quietCharge: 11,
  notice: 14,
  /** The older chat of one member and one lawyer. */
  directLaw: 30,
  law: 32,
  anonymousLaw: 33,
  care: 40,
  anonymousCare: 41,
  local: 60,
  dating: 70,
  acknowledgement: 900,
} as const
export type FrameKind = CodeOf<typeof FrameKind>

/** `type` of a chat line. Each chat has further kinds of its own. */
export const LineKind = { text: 1, picture: 2, voice: 3, readMark: 105 } as const
export type LineKind = CodeOf<typeof LineKind>
/** Those whose content is the address of a file. */
export type FileKind = Exclude<LineKind, typeof LineKind.text | typeof LineKind.readMark>

/** `type` of a line that shows a post of the local services. */
export const CardKind = { job: 201, service: 202, house: 203 } as const
export type CardKind = CodeOf<typeof CardKind>
