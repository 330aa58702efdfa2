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

/** `type` of a chat line. Each chat has further kinds of its own. */
export const LineKind = { text: 1, picture: 2, voice: 3, readMark: 105 } as const
/** `type` of a line that shows a post of the local services. */
export const CardKind = { job: 201, service: 202, house: 203 } as const
