import { randomInt } from 'node:crypto'

const lifetime = 5 * 60_000
const pause = 60_000
const mostWrongTries = 5

export const wrongCode = '验证码有误或已过期，请重新获取'

/** The codes on their way, each for one phone number and one purpose. */
export class SmsCodes {
  private readonly sent = new Map<string, { code: string; time: number; wrongTries: number; isProved?: boolean }>()

  constructor(private readonly deliver: (phone: string, text: string) => void) {}

  /** Gives the seconds to wait when the last code is too young for another. */
  send(phone: string, smsType: string | number) {
    const wait = (this.sent.get(phone + smsType)?.time ?? 0) + pause - Date.now()
    if (wait > 0) return Math.ceil(wait / 1000)
    const code = process.env.SMS_CODE || String(randomInt(1_000_000)).padStart(6, '0')
    this.sent.set(phone + smsType, { code, time: Date.now(), wrongTries: 0 })
    this.deliver(phone, `验证码 ${code}，5 分钟内有效`)
    return 0
  }

  /** A right code stays good until it is spent: some pages show it twice. */
  isRight(phone: string, smsType: string | number, code: string) {
    const sent = this.sent.get(phone + smsType)
    if (!sent?.code || Date.now() - sent.time > lifetime) return false
    if (sent.code === code) return (sent.isProved = true)
    if (++sent.wrongTries === mostWrongTries) sent.code = ''
    return false
  }

  /** For a call that carries no code itself: whether the right one has just been shown. It counts once. */
  takeProof(phone: string, smsType: string | number) {
    const sent = this.sent.get(phone + smsType)
    if (!sent?.isProved || !this.isRight(phone, smsType, sent.code)) return false
    this.spend(phone, smsType)
    return true
  }

  spend(phone: string, smsType: string | number) {
    const sent = this.sent.get(phone + smsType)
    if (sent) sent.code = ''
  }
}
