import { storage, toast } from '@/kit'
import { hideLoading, showLoading } from '@/kit/feedback'
import { Request, type CallAnswer, type CallSettings, type UploadSettings } from './request'

export { accepted, orNothing } from './answers'

/** The JSON answer body of every gateway service. Each service has its own success code. */
export interface ResponseEnvelope<Data = unknown> {
  code: number | string
  msg: string
  data: Data
}

export const getTokenStorage = () => storage.get('token') ?? ''

/** Says why a call got no usable answer; an answer with a JSON body is the caller's to tell. */
function explain({ errMsg, data, ...answer }: CallAnswer, abortText: string) {
  hideLoading()
  if (data && typeof data === 'object') return { errMsg, data, ...answer }
  toast(
    errMsg === 'request:fail abort'
      ? abortText
      : errMsg === 'request:fail timeout'
        ? '请求超时，请检查您的网络是否异常！'
        : '网络开小差了，请检查您的网络状态！！',
  )
  return false
}

/** Settings of a call that nobody waits for: it runs without an overlay. */
export const quietly = { custom: { hidloading: true } }
/** Settings that make `$http` send JSON. */
export const asJson = { header: { 'content-type': 'application/json' } }

/** Called when a service no longer knows the login that a call carried. Start-up says what happens then. */
export const loginGuard = { onExpired: () => {} }

function bodyOf({ data, config }: CallAnswer) {
  const token = config.header?.token
  // What belongs to a login that has ended meanwhile is no longer anybody's: the caller hears of it as of a failure already told.
  if (token && token !== getTokenStorage()) throw false
  if (token && Number((data as ResponseEnvelope | undefined)?.code) === 401) loginGuard.onExpired()
  return data
}

interface Client {
  post: <Data = unknown>(url: string, data?: unknown, settings?: CallSettings) => Promise<ResponseEnvelope<Data>>
  get: <Data = unknown>(url: string, settings?: CallSettings) => Promise<ResponseEnvelope<Data>>
  upload: <Data = unknown>(url: string, settings: UploadSettings) => Promise<ResponseEnvelope<Data>>
}

const form = new Request()
form.requestBeforeFun = settings => {
  if (!settings.custom?.hidloading) showLoading(settings.custom?.loading)
  return { ...settings, header: { ...settings.header, token: getTokenStorage() } }
}
form.requestComFun = answer => {
  if (!answer.config.custom?.hidloading) hideLoading()
  return bodyOf(answer)
}
form.requestComFail = answer => explain(answer, '请求失败，请检查您的网络是否异常！')

const json = new Request()
json.requestBeforeFun = settings => ({
  ...settings,
  header: { 'content-type': 'application/json', token: getTokenStorage() },
})
json.requestComFun = bodyOf
json.requestComFail = answer => explain(answer, '网络开小差了，请检查您的网络状态！')

/** Sends form bodies, or the type that the call names, under an overlay of its own. */
export const $http = form as unknown as Client
/** Sends JSON. */
export const $http2 = json as unknown as Client
