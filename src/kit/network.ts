/** No exchange with the back-end waits longer. */
export const timeLimit = 60_000

export interface Answer<Body = unknown> {
  /** Missing when the transport failed. */
  statusCode?: number
  data?: Body
  header?: Record<string, string>
  errMsg: string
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
}

const failed = (reason: unknown): Answer => {
  const name = reason instanceof Error ? reason.name : ''
  return {
    errMsg:
      name === 'TimeoutError' ? 'request:fail timeout' : name === 'AbortError' ? 'request:fail abort' : 'request:fail',
  }
}

function limited(signal?: AbortSignal) {
  const limit = AbortSignal.timeout(timeLimit)
  // Many phones' browsers can't join two signals yet: there the caller's own must do.
  return signal ? (AbortSignal.any?.([signal, limit]) ?? signal) : limit
}

const asJson = (text: string): unknown => {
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

/**
 * One exchange with a server. It never rejects: a failed transport answers without a status, with the reason in `errMsg`.
 * A record goes out as JSON, or as a form where the headers say so; with GET it joins the address.
 */
export async function request<Body = unknown>({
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
    const text = await response.text()
    return {
      statusCode: response.status,
      data: (dataType === 'json' ? asJson(text) : text) as Body,
      header: Object.fromEntries(response.headers),
      errMsg: 'request:ok',
    }
  } catch (reason) {
    return failed(reason) as Answer<Body>
  }
}

export interface FileExchange {
  url: string
  header?: Record<string, string>
  /** One file under `name`, or several with their own names. */
  file?: Blob
  name?: string
  files?: { name: string; file: Blob }[]
  formData?: Record<string, string>
  onProgress?: (share: number) => void
  signal?: AbortSignal
}

/** `fetch` tells nothing of an upload's progress, so this one uses the older request. */
export function upload<Body = unknown>({
  url,
  header = {},
  file,
  name = 'file',
  files,
  formData = {},
  onProgress,
  signal,
}: FileExchange) {
  const form = new FormData()
  for (const [field, value] of Object.entries(formData)) form.append(field, value)
  for (const part of files ?? (file ? [{ name, file }] : [])) {
    form.append(
      part.name,
      part.file,
      part.file instanceof File ? part.file.name : `${part.name}.${part.file.type.split('/')[1] || 'bin'}`,
    )
  }
  return new Promise<Answer<Body>>(settle => {
    const exchange = new XMLHttpRequest()
    exchange.open('POST', url)
    exchange.timeout = timeLimit
    for (const [field, value] of Object.entries(header)) exchange.setRequestHeader(field, value)
    exchange.upload.onprogress = event => event.lengthComputable && onProgress?.(event.loaded / event.total)
    exchange.onload = () =>
      settle({ statusCode: exchange.status, data: asJson(exchange.responseText) as Body, errMsg: 'uploadFile:ok' })
    exchange.onerror = () => settle({ errMsg: 'request:fail' })
    exchange.onabort = () => settle({ errMsg: 'request:fail abort' })
    exchange.ontimeout = () => settle({ errMsg: 'request:fail timeout' })
    signal?.addEventListener('abort', () => exchange.abort())
    exchange.send(form)
  })
}

/** Fetches a file and gives an address under which the page can show or save it. */
export async function download({
  url,
  header,
  signal,
}: Pick<Exchange, 'url' | 'header' | 'signal'>): Promise<Answer<string>> {
  try {
    const response = await fetch(url, { headers: header, signal: limited(signal) })
    return { statusCode: response.status, data: URL.createObjectURL(await response.blob()), errMsg: 'downloadFile:ok' }
  } catch (reason) {
    return failed(reason) as Answer<string>
  }
}

export const isOnline = () => navigator.onLine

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
