import { askedHere } from './page'

export const isOnline = () => navigator.onLine

/** No exchange with the back-end waits longer. */
export const timeLimit = 60_000

export interface Answer<Body = unknown> {
  /** Missing when the transport failed. */
  statusCode?: number
  data?: Body
  header?: Record<string, string>
  errMsg: string
  /** There was no network: surely nobody has got it. */
  isUnsent?: boolean
}

export interface Exchange {
  url: string
  method?: string
  header?: Record<string, string>
  data?: unknown
  /** Anything but "json" leaves the answer's body a text. */
  dataType?: string
  /** Ends the exchange from outside. */
  signal?: AbortSignal
  /** It doesn't only ask: whoever has left the page meanwhile hears how it ended. */
  isDeed?: boolean
}

export const failed = (reason: unknown, isUnsent = false): Answer => {
  const name = reason instanceof Error ? reason.name : ''
  return {
    isUnsent,
    errMsg:
      name === 'TimeoutError' ? 'request:fail timeout' : name === 'AbortError' ? 'request:fail abort' : 'request:fail',
  }
}

export function limited(signal?: AbortSignal) {
  const limit = AbortSignal.timeout(timeLimit)
  // Many phones' browsers can't join two signals yet: there the caller's own must do.
  return signal ? (AbortSignal.any?.([signal, limit]) ?? signal) : limit
}

export const parsed = (text: string): unknown => {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

const asForm = (data: unknown) =>
  new URLSearchParams(
    Object.entries(data ?? {})
      .filter(([, value]) => value !== undefined)
      .map(([name, value]) => [name, String(value)]),
  ).toString()

/** The milliseconds by which the services' clock is ahead of the phone's, as far as their answers prove it. */
let lead = 0
/** What the services' clock shows at a moment of the phone's. */
export const serviceTime = (moment = Date.now()) => moment + lead

/** From there on the clock isn't to blame, but a wrong time zone, by which the phone reads all other times, too, or a proxy. */
const mostLead = 30 * 60_000

/** Its date, in whole seconds, was written between the question and now: a slow answer proves little. */
function compareClocks(response: Response, askedAt: number) {
  const date = Date.parse(response.headers.get('date') ?? '')
  if (Math.abs(date - Date.now()) < mostLead) lead = Math.min(Math.max(lead, date - Date.now()), date + 1000 - askedAt)
}

/**
 * One exchange with a server. It never rejects: a failed transport answers without a status, with the reason in `errMsg`.
 * A record goes out as JSON, or as a form where the headers say so; with GET it joins the address.
 */
export const request = <Body = unknown>(exchange: Exchange) => askedHere(send<Body>(exchange), exchange)

async function send<Body>({
  url,
  method = 'GET',
  header = {},
  data,
  dataType = 'json',
  signal,
}: Exchange): Promise<Answer<Body>> {
  const bodyless = method === 'GET' || method === 'HEAD'
  const type = Object.entries(header).find(([name]) => name.toLowerCase() === 'content-type')?.[1] ?? 'application/json'
  const query = bodyless && data ? asForm(data) : ''
  const isUnsent = !isOnline()
  const askedAt = Date.now()
  try {
    const response = await fetch(query ? `${url}${url.includes('?') ? '&' : '?'}${query}` : url, {
      method,
      headers: bodyless ? header : { 'content-type': type, ...header },
      body: bodyless
        ? undefined
        : typeof data === 'string'
          ? data
          : type.includes('form')
            ? asForm(data)
            : JSON.stringify(data ?? {}),
      signal: limited(signal),
    })
    // What a GET brings may have lain in the browser's cache for days.
    if (!bodyless) compareClocks(response, askedAt)
    const text = await response.text()
    return {
      statusCode: response.status,
      data: (dataType === 'json' ? parsed(text) : text) as Body,
      header: Object.fromEntries(response.headers),
      errMsg: 'request:ok',
    }
  } catch (reason) {
    return failed(reason, isUnsent) as Answer<Body>
  }
}

/** Gives the function that ends the watch. */
export function watchNetwork(change: (online: boolean) => void) {
  const [found, lost] = [() => change(true), () => change(false)]
  addEventListener('online', found)
  addEventListener('offline', lost)
  return () => {
    removeEventListener('online', found)
    removeEventListener('offline', lost)
  }
}
