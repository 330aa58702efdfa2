/** One message of the message centre's socket, as it arrives. */
export interface ImFrame {
  id: string
  /** The sender's user id; "PUHUI" for a notice of the benefits service. */
  fid: string
  tid?: string
  /** The case of a consultation. */
  sid?: string
  gid?: string
  /** A text, or the JSON text of a record. */
  msg: string
  /** The kind, as a text or a number. */
  mtype: string | number
  /** yyyyMMddHHmmss, local time. */
  sndtime: string
}

/** A chat line that is no plain text. */
export interface ImContent {
  /** The address of an uploaded file. */
  content: string
  /** "2" picture, "3" voice. */
  type: string
  at: string
  ml: string | number
  /** Seconds of a voice line. */
  longth: string | number
}
