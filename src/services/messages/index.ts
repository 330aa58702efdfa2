import { bodyOf, callsTo, clientsFor, getTokenStorage } from '@/common/http'
import type { Numeric, Sent } from '@/common/records'
import { serverConfig } from '@/common/servers'
import { storage, upload, type FileExchange } from '@/kit'
import { ownId } from '../whoIsHere'
import { FrameKind, type LineKind } from './codes'

export * from './codes'

/** One message of the message centre's socket, as it arrives. */
export interface ImFrame {
  id: string
  /** The sender's user id; "PUHUI" for a notice of the benefits service. */
  fid: string
  tid?: string
  /** The case of a consultation. */
  sid?: string
  gid?: string
  /** A text, or the JSON text of a record. */
  msg: string
  mtype: Sent<FrameKind>
  /** yyyyMMddHHmmss, local time. */
  sndtime: string
}

/** A chat line that is no plain text. */
export interface ImContent {
  /** The address of an uploaded file. */
  content: string
  type: `${LineKind}`
  at: string
  ml: Numeric
  /** Seconds of a voice line. */
  longth: Numeric
}

/** Every line of the dating and local-services chats, as JSON text in the frame's `msg`. */
export interface ChatMessageBody {
  /** A text, the address of a picture, or the record of a card. */
  content: string | object
  /** A `LineKind`, or one of the chat's own. */
  type: Numeric
  at: string
  ml: string
  longth: string
}

export interface ChatGroup {
  id: string
  sid: string
  mtype: ImFrame['mtype']
}

export interface HistoryCursor {
  lastId1: string
  lastId2: string
}

export interface HistoryRecord {
  /** The id of its frame, where the centre tells it. */
  id?: string
  fid: string
  tid: string
  /** A `ChatMessageBody` as JSON text. */
  msg: string
  /** Milliseconds. */
  created: number
}

export type HistoryPage = HistoryCursor & { records: HistoryRecord[] }

/** One conversation, by its latest line. */
export interface ContactRecord {
  fid: string
  tid: string
  sid: string
  created: number
  readCountNot: Numeric
  /** A `ChatMessageBody` as JSON text. */
  lastMsg: string
}

export interface UploadResult {
  url: string
}

const base = `${serverConfig.serverurlapiLaw}/openapi`
const { direct, judge } = clientsFor(200)
const { read, find, send } = callsTo(base, 200)

export const queryGroupIdBySid = (sid: string) =>
  find<ChatGroup>('/queryGroupIdBySid', { token: getTokenStorage(), sid })

/** `tids`: the user ids of the lawyers and, last, of the member, joined by ",". */
export const createGroup = ({
  name,
  sid,
  tids,
  mtype,
}: {
  name: string
  sid: string
  tids: string
  mtype: FrameKind
}) => send<ChatGroup>('/createGroup', { token: getTokenStorage(), name, sid, remark: '', tids, mtype })

export const recordDetail = (chat: { tid: string; sid?: string; mtype: `${FrameKind}` }, cursor: HistoryCursor) =>
  read<HistoryPage>('/recordDetail', { token: getTokenStorage(), ...chat, ...cursor })

export const contactList = (current: number) =>
  read<ContactRecord[]>('/v2/contactList', {
    token: getTokenStorage(),
    mtype: String(FrameKind.local),
    current,
    size: 10,
  })

export const queryUnreadLocalCount = () =>
  read<number>('/queryNotReadMsgCount', {
    uid: ownId(),
    mtype: String(FrameKind.local),
    token: getTokenStorage(),
  })

export const queryUnreadDatingCount = () =>
  direct<number>({
    url: `${base}/queryNotReadMsgCount`,
    method: 'POST',
    header: { token: getTokenStorage() },
    data: { token: getTokenStorage(), clientuuid: storage.get('cid'), mtype: String(FrameKind.dating) },
  })

/** The consultations name the phone with an upload; the other chats send the token alone. */
export function uploadChatFile(file: Blob, { namesPhone }: { namesPhone: boolean }) {
  const [token, uuid] = [getTokenStorage(), storage.get('uuid') ?? '']
  const fields: Pick<FileExchange, 'header' | 'formData'> = namesPhone
    ? { header: { 'Blade-Auth': token, 'Blade-UUID': uuid }, formData: { clientuuid: uuid, token } }
    : { formData: { token } }
  const answer = upload({ url: `${base}/fileInfo/fileUpload`, file, ...fields, isDeed: true })
  return judge<UploadResult>(
    answer.then(({ data, statusCode }) => bodyOf(statusCode === 401 ? { code: 401 } : data, token)),
  )
}
