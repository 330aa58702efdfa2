import { request, storage, type Answer, type Exchange } from '@/kit'
import { CallError, type Reply, type ResponseEnvelope } from './answers'

export const getTokenStorage = () => storage.get('token') ?? ''

/** Called when a service no longer knows the login that a call carried. Start-up says what happens then. */
export const loginGuard = { onExpired: () => {} }

export const isRecord = (body: unknown): body is Partial<ResponseEnvelope> => !!body && typeof body === 'object'

export function failureOf({ errMsg, data, statusCode }: Answer, isTold: boolean) {
  const outcome = errMsg === 'request:fail timeout' ? 'timeout' : 'failed'
  const failure = new CallError(outcome, isRecord(data) ? data : undefined, isTold)
  failure.status = statusCode
  return failure
}

/** The body of an answer, unless the login that the call carried is over. */
export function bodyOf(data: unknown, token?: string) {
  // What belongs to a login that has ended meanwhile is no longer anybody's.
  if (token && token !== getTokenStorage()) throw new CallError('outdated')
  if (token && isRecord(data) && Number(data.code) === 401) {
    loginGuard.onExpired()
    throw new CallError('outdated', data)
  }
  return data
}

/** The JSON body of a call that is made without the clients: no overlay, no toast, and no token unless it names one. */
export async function directBody<Body>(exchange: Exchange): Promise<Body> {
  const answer = await request(exchange)
  if (answer.statusCode !== 200 || !isRecord(answer.data)) throw failureOf(answer, false)
  return bodyOf(answer.data, exchange.header?.token) as Body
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
    direct: <Data = unknown>(exchange: Exchange) => judge<Data>(directBody(exchange)),
    /** Judges the body that a call of another kind gives. */
    judge,
  }
}
