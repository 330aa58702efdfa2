import { request, storage, toast, type Answer, type Exchange } from '@/kit'
import { hideLoading, showLoading } from '@/kit/feedback'
import { CallError, networkText, type Reply, type ResponseEnvelope } from './answers'
import { Request, type CallAnswer, type CallSettings, type UploadSettings } from './request'

declare module '@/kit/storage' {
  interface Stored {
    am_token: string
  }
}

export const getTokenStorage = () => storage.get('token') ?? ''
/** Keeps a copy; the login writes the token that the calls carry. */
export const setTokenStorage = (token: string) => storage.set('am_token', token)
/** The same settings, with the token among their headers. */
export const configHandle = (settings: CallSettings): CallSettings => ({
  ...settings,
  header: { ...settings.header, token: getTokenStorage() },
})

/** Settings of a call that nobody waits for: it runs without an overlay. */
export const quietly = { custom: { hidloading: true } }
/** Settings that make `$http` send JSON. */
export const asJson = { header: { 'content-type': 'application/json' } }
/** Headers that make a direct call send a form. */
export const formType = { 'content-type': 'application/x-www-form-urlencoded' }

/** Called when a service no longer knows the login that a call carried. Start-up says what happens then. */
export const loginGuard = { onExpired: () => {} }

const isRecord = (body: unknown): body is Partial<ResponseEnvelope> => !!body && typeof body === 'object'

function failureOf({ errMsg, data, statusCode }: Answer, isTold: boolean) {
  const outcome = errMsg === 'request:fail timeout' ? 'timeout' : 'failed'
  const failure = new CallError(outcome, isRecord(data) ? data : undefined, isTold)
  failure.status = statusCode
  return failure
}

/** Says why a call got no usable answer; an answer with a JSON body is the caller's to tell. */
function explain(answer: CallAnswer, abortText: string) {
  hideLoading()
  if (isRecord(answer.data)) return failureOf(answer, false)
  const texts: Record<string, string> = {
    'request:fail abort': abortText,
    'request:fail timeout': '请求超时，请检查您的网络是否异常！',
  }
  toast(texts[answer.errMsg] ?? '网络开小差了，请检查您的网络状态！！')
  return failureOf(answer, true)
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

/** Sends form bodies, or the type that the call names, under an overlay of its own. */
export const $http = new Request()
$http.requestBeforeFun = settings => {
  if (!settings.custom?.hidloading) showLoading(settings.custom?.loading)
  return configHandle(settings)
}
$http.requestComFun = ({ data, config }) => {
  if (!config.custom?.hidloading) hideLoading()
  return bodyOf(data, config.header?.token)
}
$http.requestComFail = answer => explain(answer, '请求失败，请检查您的网络是否异常！')

/** Sends JSON, whatever type the call names. */
export const $http2 = new Request()
$http2.requestBeforeFun = settings => configHandle({ ...settings, header: { ...settings.header, ...asJson.header } })
$http2.requestComFun = ({ data, config }) => bodyOf(data, config.header?.token)
$http2.requestComFail = answer => explain(answer, networkText)

/** The JSON body of a call that is made without the clients: no overlay, no toast, and no token unless it names one. */
export async function directBody<Body>(exchange: Exchange): Promise<Body> {
  const answer = await request(exchange)
  if (answer.statusCode !== 200 || !isRecord(answer.data)) throw failureOf(answer, false)
  return bodyOf(answer.data, exchange.header?.token) as Body
}

/**
 * The clients for one service, which states its success code here, once; `any` where no code is tested.
 * Each call gives a `Reply`, or throws a `CallError` when no usable answer came.
 */
export function clientsFor(success: number | 'any') {
  async function judge<Data>(call: Promise<unknown>): Promise<Reply<Data>> {
    const body = await call
    if (!isRecord(body)) throw new CallError('failed')
    const code = String(body.code ?? '')
    const isOk = success === 'any' || code === String(success)
    return { ...body, code, msg: String(body.msg ?? ''), data: body.data as Data, isOk }
  }
  const judging = (client: Request) => ({
    post: <Data = unknown>(url: string, data?: unknown, settings?: CallSettings) =>
      judge<Data>(client.post(url, data, settings)),
    get: <Data = unknown>(url: string, settings?: CallSettings) => judge<Data>(client.get(url, settings)),
    upload: <Data = unknown>(url: string, settings: UploadSettings) => judge<Data>(client.upload(url, settings)),
  })
  return {
    $http: judging($http),
    $http2: judging($http2),
    direct: <Data = unknown>(exchange: Exchange) => judge<Data>(directBody(exchange)),
    /** Judges the body that a call of another kind gives. */
    judge,
  }
}
