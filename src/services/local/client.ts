import { callsTo, CallError, clientsFor, quietly, whateverCode, type Reply } from '@/common/http'
import type { Numeric } from '@/common/records'
import { serverConfig } from '@/common/servers'
import { ownId } from '../whoIsHere'
import { convenientApiTable, type Operation } from './operations'
import type { UploadResult } from './records'

const base = `${serverConfig.serverUrl2}/api/convenient`
const { $http2 } = clientsFor(0)
const service = callsTo(base, 0)

/** The one province whose regions the area offers. */
export const convenientProvinceCode: string = import.meta.env.VELMORA_PROVINCE_CODE || '990000'
/** The federation's web system, where merchants are authorised. */
export const merchantSite: string =
  import.meta.env.VELMORA_MERCHANT_SITE || `${serverConfig.serverUrl2}/laborun/index.html?systemCode=S1003`

type Table = typeof convenientApiTable
type Client = {
  [Name in keyof Table]: Table[Name] extends Operation<infer Body, infer Data>
    ? (body: Body) => Promise<Reply<Data>>
    : never
}

/** The service also refuses under HTTP 400 to 500, in an envelope like any other. Beyond, a gateway speaks for it. */
function refusalIn(reason: unknown): Reply<undefined> {
  if (!(reason instanceof CallError)) throw reason
  const { status = 0, code, msg } = reason
  if (status < 400 || status > 500 || status === 401 || !Number(code)) throw reason
  return { code, msg, data: undefined, isOk: false }
}

function callerOf({ url, isOwn, verb, ignoresCode }: Operation<unknown, unknown>) {
  return (body?: object) => {
    const call = service[verb](url, { ...body, ...(isOwn && { userId: ownId() }) }).catch(refusalIn)
    return ignoresCode ? whateverCode(call) : call
  }
}

/** One function for each row of the table. */
export const convenientApi = Object.fromEntries(
  Object.entries(convenientApiTable).map(([name, operation]) => [name, callerOf(operation)]),
) as Client

/** The cities among which a recent region is found: there the code means nothing. */
export const queryCitiesOf = (parentAreaCode: Numeric) =>
  whateverCode(convenientApi.queryByParentCode({ parentAreaCode }))

export const uploadPicture = (file: Blob, onProgress?: (share: number) => void) =>
  $http2.upload<UploadResult>(`${base}/fileInfo/fileUpload`, { file, name: 'file', onProgress, ...quietly })

/** For the lists that leave the size to the service: their very first request names no page either. */
export function pageNumbers() {
  let hasAsked = false
  return (page: number): { current?: number } => {
    const fields = hasAsked ? { current: page } : {}
    hasAsked = true
    return fields
  }
}
