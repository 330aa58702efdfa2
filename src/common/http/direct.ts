import { request, storage, type Answer, type Exchange } from '@/kit'
import { takeDeed } from '@/kit/page'
import { CallError, gatewayGaveUp, type Reply, type ResponseEnvelope } from './answers'

export const getTokenStorage = () => storage.get('token') ?? ''

export const loginGuard = {
  /** Called when a service no longer knows the login that a call carried. Start-up says what happens then. */
  onExpired: () => {},
  /** The last token of the person who is here, or whose pages wait for the next login: what it has asked for is still theirs. */
  earlierToken: '',
}

export const isRecord = (body: unknown): body is Partial<ResponseEnvelope> => !!body && typeof body === 'object'

/**
 * Why a call got no usable answer. A gateway may say by its status alone that nobody is logged in, and a service that
 * gives a reason has refused, whatever the status.
 */
export function failureOf({ errMsg, data, statusCode, isUnsent }: Answer, isTold: boolean, token?: string) {
  if (statusCode === 401 && token) endLogin(token)
  const body = isRecord(data) ? data : undefined
  const isRefused = !!body?.msg && !gatewayGaveUp.includes(statusCode!)
  const outcome = errMsg === 'request:fail timeout' ? 'timeout' : isRefused ? 'refused' : 'failed'
  const failure =
    statusCode === 401
      ? new CallError('refused', { code: 401, msg: body?.msg || '请先登录' })
      : new CallError(outcome, body, isTold)
  failure.status = statusCode
  failure.isHarmless = !!isUnsent
  return failure
}

/**
 * Ends the call without a word: if its token was still in use, the login page says why. The code tells that the service has
 * refused it, so that nothing was done.
 */
function endLogin(token: string): never {
  if (token === getTokenStorage()) loginGuard.onExpired()
  throw new CallError('outdated', { code: 401 })
}

/** The body of an answer, unless the login that the call carried is over. */
export function bodyOf(data: unknown, token?: string) {
  if (!token) return data
  if (isRecord(data) && Number(data.code) === 401) endLogin(token)
  // What belongs to somebody who has left meanwhile is no longer anybody's. It has no code, as it may be a success.
  if (token !== getTokenStorage() && token !== loginGuard.earlierToken) throw new CallError('outdated')
  return data
}

/** The JSON body of a call that is made without the clients: no overlay, no toast, and no token unless it names one. */
export async function directBody<Body>(exchange: Exchange): Promise<Body> {
  const answer = await request(exchange)
  const token = exchange.header?.token
  if (answer.statusCode !== 200 || !isRecord(answer.data)) throw failureOf(answer, false, token)
  return bodyOf(answer.data, token) as Body
}

/** For what changes something: from then on it counts as done, and not only as sent. */
export async function taking<Data>(call: Promise<Reply<Data>>): Promise<Reply<Data>> {
  const reply = await call
  if (reply.isOk) takeDeed()
  return reply
}

/** As `clientsFor`, for a service that is called without the clients only. */
export function directFor(success: number | 'any') {
  async function judge<Data>(call: Promise<unknown>): Promise<Reply<Data>> {
    const body = await call
    if (!isRecord(body)) throw new CallError('failed')
    const code = String(body.code ?? '')
    const isOk = success === 'any' || code === String(success)
    return { ...body, code, msg: String(body.msg ?? ''), data: body.data as Data, isOk }
  }
  return {
    direct<Data = unknown>(exchange: Exchange) {
      const reply = judge<Data>(directBody(exchange))
      return exchange.isDeed ? taking(reply) : reply
    },
    /** Judges the body that a call of another kind gives. */
    judge,
  }
}
