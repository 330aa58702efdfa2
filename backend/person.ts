/** What the app itself reads of a person, and what only the services know. */
export interface Person {
  id: string
  phone: string
  /** The MD5 digest of the password: what most calls send. */
  password: string
  nickName: string
  avatar: string
  idCard: string
  /** Known once the person has passed the real-name check. */
  realName: string
  /** For merchant staff: their account in the merchants' back office, and the name shown at write-offs. */
  clerk?: { id: string; ext3: string }
  lawyerId?: string
  doctorId?: string
  isSurveyor?: boolean
}
