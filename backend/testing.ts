import type { LoginResult } from '../src/services/sso'
import { createBackend } from './app'
import { samplePassword } from './people'
import { md5 } from './town'

interface Envelope<Data> {
  code: number | string
  msg: string
  data: Data
}

/** A back-end of a test's own, with someone to speak to it. Text messages are kept instead of printed. */
export function openBackend() {
  const { app, town } = createBackend()
  const texts: string[] = []
  town.sendText = (_, text) => texts.push(text)

  const post = async <Data>(path: string, fields: object = {}, token = ''): Promise<Envelope<Data>> =>
    (
      await app.request(path, {
        method: 'POST',
        headers: { 'content-type': 'application/json', token },
        body: JSON.stringify(fields),
      })
    ).json()

  /** Speaks with the token of a sample person. */
  const as = async (phone: string) => {
    const { data } = await post<LoginResult>('/sso/ssoUser/login/phone', { ab: phone, ac: md5(samplePassword) })
    return { ...data.user, post: <Data>(path: string, fields?: object) => post<Data>(path, fields, data.token) }
  }
  const lastCode = () => /\d{6}/.exec(texts.at(-1) ?? '')?.[0] ?? ''

  return { app, town, post, as, lastCode }
}
