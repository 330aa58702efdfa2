import { createCipheriv, createDecipheriv, createHash, randomBytes } from 'node:crypto'
import { Hono } from 'hono'
import { getCookie } from 'hono/cookie'
import { serialize } from 'hono/utils/cookie'
import { readerLink, readerSettings, type ReaderAccess } from '../readerLink'

export const readerPath = '/api/reader/link'
const cookieName = 'velmora-reader'

/**
 * Signs e-book links, so that the salt never reaches a phone. The gateway names a person's number only when they log
 * in, and this server remembers nothing: so the number is left on the phone, sealed with the salt and that login's token.
 */
export class ReaderDesk {
  private readonly access: ReaderAccess
  readonly missing: string[]

  constructor(
    private readonly gateway: string,
    env: Record<string, string | undefined>,
  ) {
    const { login, account, salt } = readerSettings
    this.access = { login: env[login] ?? '', account: env[account] ?? '', salt: env[salt] ?? '' }
    this.missing = [login, account, salt].filter(name => !env[name])
  }

  /** The cookie for an answer of the gateway that logs somebody in. */
  cookieFor(answer: string) {
    const { token, phone } = loginIn(answer)
    if (typeof token !== 'string' || !phone) return undefined
    const start = randomBytes(12)
    const cipher = createCipheriv('aes-256-gcm', this.keyOf(token), start)
    const text = Buffer.concat([cipher.update(String(phone)), cipher.final()])
    const sealed = Buffer.concat([start, cipher.getAuthTag(), text]).toString('base64url')
    return serialize(cookieName, sealed, { path: readerPath, httpOnly: true, sameSite: 'Strict', maxAge: 400 * 86_400 })
  }

  readonly api = new Hono().post(readerPath, async call => {
    const refuse = (msg: string, code = 1) => call.json({ code, msg, data: null })
    if (this.missing.length) return refuse(`职工书屋尚未开通：服务器缺少设置 ${this.missing.join('、')}`)
    const token = call.req.header('token') ?? ''
    const phone = this.unseal(getCookie(call, cookieName) ?? '', token)
    if (!phone) return refuse('请重新登录后再打开职工书屋')
    const code = await this.askAbout(token).catch(() => undefined)
    if (code === undefined) return call.body(null, 502)
    if (code !== 0) return refuse('请重新登录后再打开职工书屋', code || 1)
    return call.json({ code: 0, msg: '', data: { url: readerLink(this.access, phone) } })
  })

  private keyOf = (token: string) => createHash('sha256').update(`${this.access.salt} ${token}`).digest()

  private unseal(cookie: string, token: string) {
    try {
      const sealed = Buffer.from(cookie, 'base64url')
      const cipher = createDecipheriv('aes-256-gcm', this.keyOf(token), sealed.subarray(0, 12), { authTagLength: 16 })
      cipher.setAuthTag(sealed.subarray(12, 28))
      return Buffer.concat([cipher.update(sealed.subarray(28)), cipher.final()]).toString()
    } catch {
      return undefined
    }
  }

  /** The gateway's code for a question that only a living login may ask. */
  private async askAbout(token: string) {
    const call = {
      method: 'POST',
      headers: { token, 'content-type': 'application/x-www-form-urlencoded' },
      redirect: 'error' as const,
      signal: AbortSignal.timeout(60_000),
    }
    const ask = (): Promise<Response> =>
      fetch(`${this.gateway}/sso/ssoUser/query`, call).catch(reason => {
        // `fetch` gives up connecting after 10 s.
        if (reason.cause?.code === 'UND_ERR_CONNECT_TIMEOUT') return ask()
        throw reason
      })
    const answer = await ask()
    return Number((await answer.json()).code ?? 1)
  }
}

function loginIn(answer: string): { token?: unknown; phone?: unknown } {
  try {
    const { token, user } = JSON.parse(answer).data
    return { token, phone: user.phone }
  } catch {
    return {}
  }
}
