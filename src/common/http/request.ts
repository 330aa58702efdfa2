import { download, request, upload, type Answer, type FileExchange } from '@/kit'
import { easeLoading, hideLoading, loadingEases, showLoading } from '@/kit/feedback'
import { serverConfig } from '../servers'

export interface CallSettings {
  url?: string
  data?: unknown
  /** Joins the address as its query. */
  params?: Record<string, unknown>
  header?: Record<string, string>
  method?: string
  /** The text of the overlay; `hidloading` for calls that nobody waits for, and for lists with a skeleton of their own. */
  custom?: { loading?: string; hidloading?: boolean }
}
export type UploadSettings = Omit<FileExchange, 'url'> & Pick<CallSettings, 'params' | 'custom'>
export type CallAnswer = Answer & { config: CallSettings }

/** One counter for all clients: overlapping calls show one overlay. */
let running = 0

/** Counts a call in, and gives the function that counts it out. */
function begin(text: string, custom: CallSettings['custom']) {
  if (custom?.hidloading) return () => {}
  if (!running++ || custom?.loading) showLoading(custom?.loading ?? text)
  return end
}

function end() {
  if (--running) return
  easeLoading()
  // By then a page may be showing an overlay of its own.
  setTimeout(() => !running && loadingEases.value && hideLoading(), 1000)
}

/** A client of the gateway: it prepares each call, builds the address and settles by the HTTP status. */
export class Request {
  config = {
    baseUrl: serverConfig.serverurlapi,
    header: { 'content-type': 'application/x-www-form-urlencoded' } as Record<string, string>,
    method: 'GET',
  }

  requestBeforeFun = (settings: CallSettings) => settings
  requestComFun = (answer: CallAnswer): unknown => answer
  requestComFail = (answer: CallAnswer): unknown => answer
  /** A refusal with 403 carries an envelope like any other answer. */
  validateStatus = (status?: number) => status === 200 || status === 403

  static posUrl = (address: string) => /^https?:\/\/[^/]/.test(address)
  static addQueryString = (query: Record<string, unknown>) =>
    Object.entries(query)
      .map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`)
      .join('&')
  static mergeUrl(address: string, base: string, query: Record<string, unknown> = {}) {
    const full = Request.posUrl(address) ? address : base + address
    return Object.keys(query).length ? `${full}${full.includes('?') ? '&' : '?'}${Request.addQueryString(query)}` : full
  }

  async request<Result = unknown>(given: CallSettings): Promise<Result> {
    const end = begin('加载中', given.custom)
    const settings = this.requestBeforeFun({ header: this.config.header, method: this.config.method, ...given })
    const url = Request.mergeUrl(settings.url ?? '', this.config.baseUrl, settings.params)
    return this.settle(
      await request({ url, method: settings.method, header: settings.header, data: settings.data ?? {} }).finally(end),
      settings,
    )
  }

  get = <Result = unknown>(url: string, settings?: CallSettings) =>
    this.request<Result>({ url, method: 'GET', ...settings })
  post = <Result = unknown>(url: string, data?: unknown, settings?: CallSettings) =>
    this.request<Result>({ url, data, method: 'POST', ...settings })

  async upload<Result = unknown>(address: string, given: UploadSettings): Promise<Result> {
    const end = begin('上传中', given.custom)
    const settings = this.requestBeforeFun({
      url: address,
      params: given.params,
      custom: given.custom,
      header: given.header ?? {},
      method: 'UPLOAD',
    })
    const { 'content-type': _, ...header } = settings.header ?? {}
    const url = Request.mergeUrl(address, this.config.baseUrl, given.params)
    return this.settle(await upload({ ...given, url, header }).finally(end), settings)
  }

  async download<Result = unknown>(address: string, given: CallSettings = {}): Promise<Result> {
    const settings = this.requestBeforeFun({ url: address, method: 'DOWNLOAD', header: this.config.header, ...given })
    return this.settle(
      await download({ url: Request.mergeUrl(address, this.config.baseUrl, given.params), header: settings.header }),
      settings,
    )
  }

  private settle<Result>(answer: Answer, config: CallSettings): Result {
    // Never the fields or the answer: they hold passwords, codes and ID numbers.
    console.debug(config.method, config.url, answer.statusCode ?? answer.errMsg)
    if (this.validateStatus(answer.statusCode)) return this.requestComFun({ ...answer, config }) as Result
    throw this.requestComFail({ ...answer, config })
  }
}
