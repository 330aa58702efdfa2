import { callsTo, clientsFor, directBody, formType, getTokenStorage, taking, type Reply } from '@/common/http'
import type { Numeric } from '@/common/records'
import { serverConfig } from '@/common/servers'
import { storage } from '@/kit'
import { ownId } from '../whoIsHere'

const base = '/api/vexo-marriage/app'
const { $http, direct } = clientsFor(200)
export const service = callsTo(base, 200)

export const device = () => ({ clientuuid: storage.get('uuid') ?? '' })

/** The operations of the current service name the user, unless the body names another member. */
export const read = <Data = unknown>(path: string, body: object = {}) =>
  service.read<Data>(path, { userId: ownId(''), ...body })
export const send = <Data = unknown>(path: string, body: object = {}, loading?: string) =>
  service.send<Data>(path, { userId: ownId(''), ...body }, loading)

/** The same without overlay, and without a word when no answer comes. */
export const callDirectly = <Data = unknown>(path: string, body: object, header: Record<string, string> = {}) =>
  direct<Data>({
    url: serverConfig.serverUrl2 + base + path,
    method: 'POST',
    header: { ...header, token: getTokenStorage() },
    data: { userId: ownId(''), ...body },
  })

/** Both services take several files as "file0", "file1", … */
export const numbered = (files: Blob[]) => files.map((file, index) => ({ name: `file${index}`, file }))

export const uploadTo = <Data>(path: string, files: Parameters<typeof $http.upload>[1]) =>
  $http.upload<Data>(base + path, files)

/** The first generation has no envelope: `flag` says that it is done, and the data stand beside it. */
interface LegacyAnswer {
  flag?: boolean
  msg?: string
  code?: Numeric
  /** "false" when the login has expired. */
  status?: string
}

/** Makes a first-generation answer a reply like any other. Its data is the whole answer. */
function asReply<Body>(body: Body & LegacyAnswer, isOk = body.flag === true): Reply<Body & LegacyAnswer> {
  return { code: String(body.code ?? ''), msg: body.msg ?? '', data: body, isOk }
}

/**
 * An operation of the first generation, without overlay. One that answers no `flag` names the field that it must bring: it
 * only asks. So may others, which say so.
 */
export async function callLegacy<Body = object>(
  path: string,
  data: object = {},
  {
    needs,
    method = 'POST',
    isDeed = !needs,
  }: { needs?: keyof (Body & LegacyAnswer); method?: string; isDeed?: boolean } = {},
) {
  const header = { ...formType, token: getTokenStorage() }
  const body = await directBody<Body & LegacyAnswer>({
    url: serverConfig.serverUrlhunlian + path,
    method,
    header,
    data,
    isDeed,
  })
  const reply = asReply(body, needs ? body[needs] != null : undefined)
  return isDeed ? taking(Promise.resolve(reply)) : reply
}

/** For an operation that need not say that it is done: it has failed only where the service says so. */
export async function unlessRefused<Data extends LegacyAnswer>(call: Promise<Reply<Data>>): Promise<Reply<Data>> {
  const reply = await call
  const { flag, status } = reply.data
  return { ...reply, isOk: flag ?? !(status === 'false' || Number(reply.code) >= 400) }
}

export async function uploadLegacy<Body>(path: string, files: Parameters<typeof $http.upload>[1]) {
  const body: unknown = await $http.upload(serverConfig.serverUrlhunlian + path, files)
  return asReply(body as Body & LegacyAnswer)
}
