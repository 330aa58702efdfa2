import { download, request, upload, type Answer, type FileExchange } from '@/kit'
import { cover } from '@/kit/feedback'
import { clientConfig } from '../servers'

export interface CallSettings {
  url?: string
  data?: unknown
  /** Joins the address as its query. */
  params?: Record<string, unknown>
  header?: Record<string, string>
  method?: string
  /** Anything but "json" leaves the answer's body a text. */
  dataType?: string
  /** Is handed the running exchange, to end it early. */
  getTask?: (task: { abort: () => void }, settings: CallSettings) => void
  /** The text of the overlay; `hidloading` for calls that nobody waits for, and for lists with a skeleton of their own. */
  custom?: {
    loading?: string
    hidloading?: boolean
    /** Whether it changes something, and its end concerns the user wherever they are by then. All do but quiet ones, unless told. */
    isDeed?: boolean
  }
}
export const isDeed = ({ custom }: Pick<CallSettings, 'custom'> = {}) => custom?.isDeed ?? !custom?.hidloading
export type UploadSettings = Omit<FileExchange, 'url'> & Pick<CallSettings, 'params' | 'custom' | 'getTask'>
export type CallAnswer = Answer & { config: CallSettings }

type Config = CallSettings & { baseUrl: string }
type BeforeHook = (settings: CallSettings, cancel: (errMsg?: string, config?: CallSettings) => void) => CallSettings
type AnswerHook = (answer: CallAnswer) => unknown

/** A client of the gateway: it prepares each call, builds the address and settles by the HTTP status. */
export class Request {
  config: Config = {
    baseUrl: clientConfig.baseurl,
    header: { 'content-type': 'application/x-www-form-urlencoded' },
    method: 'GET',
    dataType: 'json',
  }
  /** What the overlay says in place of the call's kind. */
  loading?: string
  setConfig = (change: (config: Config) => Config) => void (this.config = change(this.config))

  /** Sets the hooks; one that isn't given stays as it is. */
  interceptor = {
    request: (before?: BeforeHook) => void (this.requestBeforeFun = before ?? this.requestBeforeFun),
    response: (success?: AnswerHook, failure?: AnswerHook) => {
      this.requestComFun = success ?? this.requestComFun
      this.requestComFail = failure ?? this.requestComFail
    },
  }
  requestBeforeFun: BeforeHook = settings => settings
  requestComFun: AnswerHook = answer => answer
  requestComFail: AnswerHook = answer => answer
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

  request<Result = unknown>(given: CallSettings) {
    return this.run<Result>(given, '加载中', (url, { method, header, dataType, data }, signal) =>
      request({ url, method, header, dataType, data: data ?? {}, signal, isDeed: method !== 'GET' && isDeed(given) }),
    )
  }

  get = <Result = unknown>(url: string, settings?: CallSettings) =>
    this.request<Result>({ url, method: 'GET', ...settings })
  post = this.sending('POST')
  put = this.sending('PUT')
  delete = this.sending('DELETE')
  connect = this.sending('CONNECT')
  head = this.sending('HEAD')
  options = this.sending('OPTIONS')
  trace = this.sending('TRACE')

  upload<Result = unknown>(address: string, given: UploadSettings) {
    return this.run<Result>({ ...given, url: address, method: 'UPLOAD' }, '上传中', (url, settings, signal) => {
      // The browser names the type, with the boundary between the parts.
      const { 'content-type': _, 'Content-Type': __, ...header } = settings.header ?? {}
      return upload({ ...given, url, header, signal, isDeed: isDeed(given) })
    })
  }

  download<Result = unknown>(address: string, given: CallSettings = {}) {
    return this.run<Result>({ ...given, url: address, method: 'DOWNLOAD' }, '', (url, { header }, signal) =>
      download({ url, header, signal }),
    )
  }

  private sending(method: string) {
    return <Result = unknown>(url: string, data?: unknown, settings?: CallSettings) =>
      this.request<Result>({ url, data, method, ...settings })
  }

  /** The way of every call: overlay, before-hook, exchange, and the hook for its outcome. */
  private async run<Result>(
    given: CallSettings,
    overlay: string,
    exchange: (url: string, settings: CallSettings, signal?: AbortSignal) => Promise<Answer>,
  ): Promise<Result> {
    const { baseUrl, ...defaults } = this.config
    const asked = { ...defaults, ...given, custom: { ...defaults.custom, ...given.custom } }
    const { loading, hidloading } = asked.custom
    const end = overlay && !hidloading ? cover(loading ?? this.loading ?? overlay, { isNamed: !!loading }) : () => {}
    let cancelled: CallAnswer | undefined
    const settings = this.requestBeforeFun(asked, (errMsg = 'handle cancel', config = asked) => {
      cancelled = { errMsg, config }
    })
    if (cancelled) {
      end()
      throw cancelled
    }
    const task = settings.getTask && new AbortController()
    const answer = exchange(Request.mergeUrl(settings.url ?? '', baseUrl, settings.params), settings, task?.signal)
    if (task) settings.getTask?.(task, settings)
    return this.settle(await answer.finally(end), settings)
  }

  private settle<Result>(answer: Answer, config: CallSettings): Result {
    // Never the fields or the answer: they hold passwords, codes and ID numbers.
    console.debug(config.method, config.url, answer.statusCode ?? answer.errMsg)
    if (this.validateStatus(answer.statusCode)) return this.requestComFun({ ...answer, config }) as Result
    throw this.requestComFail({ ...answer, config })
  }
}
