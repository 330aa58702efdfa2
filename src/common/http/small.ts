import { during, request, toast, type Exchange } from '@/kit'
import { clientConfig } from '../servers'
import type { ResponseEnvelope } from './answers'
import { asJson } from './clients'
import { bodyOf, failureOf } from './direct'

interface SmallSettings extends Exchange {
  /** The text of the overlay. */
  loading?: string
  /** "dabing" sends this one call to the serious-illness service. */
  type?: string
}

async function send({ url, type, loading, isDeed, method = 'GET', data = {}, header = asJson.header }: SmallSettings) {
  const base = type === 'dabing' ? clientConfig.dabingUrl : clientConfig.baseurl
  const asked = request<Partial<ResponseEnvelope>>({ url: base + url, method, data, header, isDeed })
  const answer = await during(loading, asked, { masks: false })
  if (answer.statusCode === 200) return bodyOf(answer.data, header.token)

  const failure = failureOf(answer, true, header.token)
  // Who is not logged in is told so where the call ends.
  if (answer.statusCode !== 401)
    toast(answer.statusCode ? failure.msg || '网络开小差了，请检查您的网络状态' : '请求失败,请检查网络')
  throw failure
}

/** The small JSON client. Only status 200 gives a body, for a service's `judge`; it tells every failure itself. */
export const smallClient = {
  request: send,
  get: (url: string, type?: string) => send({ url, type }),
  post: (url: string, settings: Omit<SmallSettings, 'url'>, data?: unknown) =>
    send({ ...settings, url, method: 'POST', data }),
}
