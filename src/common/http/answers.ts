import { toast } from '@/kit'

export const networkText = '网络开小差了，请检查您的网络状态！'
export const maintenanceText = '服务器维护中,请耐心等待...'

/** The JSON answer body of every gateway service. Each service has its own success code. */
export interface ResponseEnvelope<Data = unknown> {
  code: number | string
  msg: string
  data: Data
}

/** What a service answered, judged by its own success code. The code is a text, however it was sent. */
export interface Reply<Data = unknown> extends ResponseEnvelope<Data> {
  code: string
  isOk: boolean
}

/**
 * `refused`: the service said no. `failed`, `timeout`: no usable answer came.
 * `outdated`: the login that the call carried has ended, and nothing more is said of it.
 */
type CallOutcome = 'refused' | 'failed' | 'timeout' | 'outdated'

/** The one way in which a call fails. Whatever else is thrown is a mistake of our own. */
export class CallError extends Error {
  override name = 'CallError'
  readonly outcome: CallOutcome
  /** The service's code and words; empty where it gave none. */
  readonly code: string
  readonly msg: string
  /** Of the HTTP answer that failed; missing when none came. */
  status?: number
  /** The user knows why already. */
  isTold: boolean
  /** Surely nothing has been stored by it. */
  isHarmless = false

  constructor(outcome: CallOutcome, body?: Partial<ResponseEnvelope>, isTold = outcome === 'outdated') {
    super(`The call ended as ${outcome}`)
    this.outcome = outcome
    this.code = String(body?.code ?? '')
    this.msg = typeof body?.msg === 'string' ? body.msg : ''
    this.isTold = isTold
  }
}

/** What a gateway says when it has waited for the service in vain. */
export const gatewayGaveUp = [502, 504]

/** A page's own words for a call that ends badly. An empty text says nothing more. */
export interface CallTexts {
  /** In place of the service's `msg`. */
  refusal?: string | ((reason: CallError) => string)
  /** In place of the client's sentence, when no usable answer came. */
  failure?: string | ((reason: CallError) => string)
  /** In place of `failure`, when the time ran out. */
  timeout?: CallTexts['failure']
  /** How long the toast stays. */
  ms?: number
}

/** For what shows its failure on the page, or not at all. */
export const wordless: CallTexts = { refusal: '', failure: '' }

function textFor(reason: CallError, { refusal, failure, timeout = failure }: CallTexts) {
  if (reason.outcome === 'outdated') return ''
  const given = { refused: refusal, failed: failure, timeout }[reason.outcome]
  const own = typeof given === 'function' ? given(reason) : given
  if (own !== undefined || reason.isTold) return own
  return reason.msg || (reason.outcome === 'refused' ? maintenanceText : networkText)
}

/** Tells the user why a call failed, unless that is done. Anything that is no failed call is thrown on. */
export function tellFailure(reason: unknown, texts: CallTexts = {}) {
  if (!(reason instanceof CallError)) throw reason
  const text = textFor(reason, texts)
  if (text) toast(text, { ms: texts.ms })
  reason.isTold = true
}

/** The reply, whatever its code: for pages that do something else for each. A failure is told, and thrown. */
export async function answered<Result>(call: Promise<Result>, texts?: CallTexts): Promise<Result> {
  try {
    return await call
  } catch (reason) {
    tellFailure(reason, texts)
    throw reason
  }
}

/** For an operation whose code means nothing: it has succeeded whenever it brings data. */
export async function whateverCode<Data>(call: Promise<Reply<Data>>): Promise<Reply<Data>> {
  const reply = await call
  return { ...reply, isOk: reply.isOk || reply.data != null }
}

/** The data of a call that succeeded. Anything else is thrown without a word. */
export async function dataOf<Data>(call: Promise<Reply<Data>>): Promise<Data> {
  const reply = await call
  if (!reply.isOk) throw new CallError('refused', reply)
  return reply.data
}

/** The data of a call that succeeded. Anything else is told to the user, and thrown: it ends what was being done. */
export const accepted = <Data>(call: Promise<Reply<Data>>, texts?: CallTexts) => answered(dataOf(call), texts)

/** A hollow answer. Unless the page has words for it, it is told where it ends: on the page, or by a toast if nobody catches it. */
const refuseHollow = (texts?: CallTexts) => {
  const call = Promise.reject(new CallError('failed'))
  return texts?.failure === undefined ? call : answered(call, texts)
}

/** As `accepted`, for a record: one that is missing or empty is a failure. */
export async function recordOf<Data>(call: Promise<Reply<Data>>, texts?: CallTexts): Promise<NonNullable<Data>> {
  const data = await accepted(call, texts)
  if (data && typeof data === 'object' && Object.keys(data).length) return data
  return refuseHollow(texts)
}

/** Rows as the services give them: bare, or one page of them with the number of all. */
export type RowsData<Row> =
  | Row[]
  | { content: Row[]; total?: number; totalElements?: number }
  | { records: Row[]; total?: number }
  | { list: Row[]; total?: number; count?: number; totalCount?: number }

/** As `accepted`, for a list. No data means no rows; data without a list in it is a failure. */
export async function rowsOf<Row>(
  call: Promise<Reply<RowsData<Row> | null | undefined>>,
  texts?: CallTexts,
): Promise<{ rows: Row[]; total?: number }> {
  const data = (await accepted(call, texts)) ?? []
  const page: Record<string, unknown> = Array.isArray(data) ? { content: data } : data
  const rows = page.content ?? page.records ?? page.list
  const total = Number(page.total ?? page.totalElements ?? page.totalCount ?? page.count ?? NaN)
  if (Array.isArray(rows)) return { rows: rows.filter(row => row != null), total: isNaN(total) ? undefined : total }
  if (total === 0) return { rows: [], total }
  return refuseHollow(texts)
}

/** For what may fail without a word: nothing comes back then. A mistake of our own is no failed call, and is reported. */
export const orNothing = <Result>(call: Promise<Result>): Promise<Result | undefined> =>
  call.catch((reason: unknown) => {
    if (!(reason instanceof CallError)) console.error(reason)
    return undefined
  })
