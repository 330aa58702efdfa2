import { createBackend } from './app'
import { samplePassword } from './people'
import { md5 } from './town'

interface Envelope {
  code: number | string
  msg: string
  data: any
}

/** A back-end of a test's own, with someone to speak to it. Text messages are kept instead of printed. */
export function openBackend() {
  const { app, town } = createBackend()
  const texts: string[] = []
  town.sendText = (_, text) => texts.push(text)

  const post = async (path: string, fields: object = {}, token = ''): Promise<Envelope> =>
    (await app.request(path, { method: 'POST', headers: { 'content-type': 'application/json', token }, body: JSON.stringify(fields) })).json()

  /** Speaks with the token of a sample person. */
  const as = async (phone: string) => {
    const { data } = await post('/sso/ssoUser/login/phone', { ab: phone, ac: md5(samplePassword) })
    return { ...data.user, post: (path: string, fields?: object) => post(path, fields, data.token) }
  }
  const lastCode = () => /\d{6}/.exec(texts.at(-1) ?? '')?.[0] ?? ''

  return { app, town, post, as, lastCode }
}
