import { askedHere, during, storage, toast } from '@/kit'
import { remark } from '@/kit/feedback'
import { followsDeed } from '@/kit/page'
import { networkText } from './answers'
import { bodyOf, directFor, failureOf, getTokenStorage, isRecord, taking } from './direct'
import { isDeed, Request, type CallAnswer, type CallSettings, type UploadSettings } from './request'

declare module '@/kit/storage' {
  interface Stored {
    am_token: string
  }
}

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

const isQuiet = (settings: CallSettings) => !!settings.custom?.hidloading && !isDeed(settings)

/** Says why a call got no usable answer; an answer with a JSON body is the caller's to tell. */
function explain(answer: CallAnswer, abortText: string) {
  const token = answer.config.header?.token
  if (isRecord(answer.data) || answer.statusCode === 401) return failureOf(answer, false, token)
  const texts: Record<string, string> = {
    'request:fail abort': abortText,
    'request:fail timeout': '请求超时，请检查您的网络是否异常！',
  }
  const text = texts[answer.errMsg] ?? '网络开小差了，请检查您的网络状态！！'
  // What goes ahead of a deed is told by that, wherever the user is by then.
  if (isQuiet(answer.config)) return failureOf(answer, remark(text) || !followsDeed())
  toast(text)
  return failureOf(answer, true)
}

/** Sends form bodies, or the type that the call names, under an overlay of its own. */
export const $http = new Request()
$http.loading = '加载中...'
$http.requestBeforeFun = configHandle
$http.requestComFun = ({ data, config }) => bodyOf(data, config.header?.token)
$http.requestComFail = answer => explain(answer, '请求失败，请检查您的网络是否异常！')

/** Sends JSON, whatever type the call names. */
export const $http2 = new Request()
$http2.requestBeforeFun = settings => configHandle({ ...settings, header: { ...settings.header, ...asJson.header } })
$http2.requestComFun = ({ data, config }) => bodyOf(data, config.header?.token)
$http2.requestComFail = answer => explain(answer, networkText)

/** What is being done. Whoever taps again, or opens the page anew and taps there, waits for the same answer. */
const deeds = new Map<string, Promise<unknown>>()
function once<Answer>(
  deed: unknown[],
  { loading, hidloading }: CallSettings['custom'] = {},
  run: () => Promise<Answer>,
) {
  const key = JSON.stringify([getTokenStorage(), ...deed])
  const running = deeds.get(key) as Promise<Answer> | undefined
  if (running) return hidloading ? askedHere(running, { isDeed: true }) : during(loading, running, { isDeed: true })
  const started = run().finally(() => deeds.delete(key))
  deeds.set(key, started)
  return started
}

/**
 * The clients for one service, which states its success code here, once; `any` where no code is tested.
 * Each call gives a `Reply`, or throws a `CallError` when no usable answer came.
 */
export function clientsFor(success: number | 'any') {
  const { direct, judge } = directFor(success)
  const judging = (client: Request) => ({
    post<Data = unknown>(url: string, data?: unknown, settings?: CallSettings) {
      const run = () => judge<Data>(client.post(url, data, settings))
      return isDeed(settings) ? taking(once([url, data], settings?.custom, run)) : run()
    },
    get: <Data = unknown>(url: string, settings?: CallSettings) => judge<Data>(client.get(url, settings)),
    upload<Data = unknown>(url: string, settings: UploadSettings) {
      const reply = judge<Data>(client.upload(url, settings))
      return isDeed(settings) ? taking(reply) : reply
    },
  })
  return {
    $http: judging($http),
    $http2: judging($http2),
    direct,
    judge,
  }
}

/**
 * The three verbs for a service, with JSON bodies. `read` leaves the waiting to the page's skeleton, or is for what nobody
 * waits for. `find` and `send` cover the page until the answer is there: `find` asks what a tap needs to know to go on,
 * and who has left hears nothing of it; `send` changes something, once, and its end is told anywhere.
 */
export function callsTo(base: string, success: number | 'any', client: '$http' | '$http2' = '$http2') {
  const { post } = clientsFor(success)[client]
  return {
    read: <Data = unknown>(path: string, body?: object) => post<Data>(base + path, body, { ...asJson, ...quietly }),
    find: <Data = unknown>(path: string, body?: object, loading?: string) =>
      post<Data>(base + path, body, { ...asJson, custom: { loading, isDeed: false } }),
    send: <Data = unknown>(path: string, body?: object, loading?: string) =>
      post<Data>(base + path, body, { ...asJson, custom: { loading } }),
  }
}
