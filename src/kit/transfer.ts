/*
 * Uploads files as a form and downloads them into object URLs, both ending in an `Answer` handed
 * to `askedHere`. An upload that breaks off, times out or is aborted resolves with an `errMsg` and
 * no `statusCode` instead of rejecting, and a download turns what it catches into an answer
 * through `failed`.
 */
import { failed, isOnline, limited, parsed, timeLimit, type Answer, type Exchange } from './network'
import { askedHere } from './page'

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
  isDeed?: boolean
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
  isDeed,
}: FileExchange) {
  const form = new FormData()
  for (const [field, value] of Object.entries(formData)) form.append(field, value)
  // `files` wins over `file`; with neither, only the text fields go out.
  for (const part of files ?? (file ? [{ name, file }] : [])) {
    form.append(
      part.name,
      part.file,
      part.file instanceof File ? part.file.name : `${part.name}.${part.file.type.split('/')[1] || 'bin'}`,
    )
  }
  // Read before sending, so a line that drops midway is not reported as unsent.
  const isUnsent = !isOnline()
  const arrival = new Promise<Answer<Body>>(settle => {
    const exchange = new XMLHttpRequest()
    exchange.open('POST', url)
    exchange.timeout = timeLimit
    for (const [field, value] of Object.entries(header)) exchange.setRequestHeader(field, value)
    exchange.upload.onprogress = event => event.lengthComputable && onProgress?.(event.loaded / event.total)
    // Any HTTP status ends here, 404 too.
    exchange.onload = () =>
      settle({ statusCode: exchange.status, data: parsed(exchange.responseText) as Body, errMsg: 'uploadFile:ok' })
    exchange.onerror = () => settle({ errMsg: 'request:fail', isUnsent })
    exchange.onabort = () => settle({ errMsg: 'request:fail abort' })
    exchange.ontimeout = () => settle({ errMsg: 'request:fail timeout' })
    signal?.addEventListener('abort', () => exchange.abort())
    exchange.send(form)
  })
  return askedHere(arrival, { isDeed })
}

/** Fetches a file and gives an address under which the page can show or save it. */
export const download = (exchange: FileAddress) => askedHere(fetchFile(exchange))

type FileAddress = Pick<Exchange, 'url' | 'header' | 'signal'>
async function fetchFile({ url, header, signal }: FileAddress): Promise<Answer<string>> {
  try {
    const response = await fetch(url, { headers: header, signal: limited(signal) })
    // The body is read inside the `try`, so one that breaks off also becomes a failed answer.
    return { statusCode: response.status, data: URL.createObjectURL(await response.blob()), errMsg: 'downloadFile:ok' }
  } catch (reason) {
    return failed(reason) as Answer<string>
  }
}
