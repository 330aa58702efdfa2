import { bodyOf, clientsFor, getTokenStorage, quietly } from '@/common/http'
import { serverConfig } from '@/common/servers'
import { storage, upload, type FileExchange } from '@/kit'
import { FrameKind } from './codes'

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
  /** A `FrameKind`, as a text or a number. */
  mtype: string | number
  /** yyyyMMddHHmmss, local time. */
  sndtime: string
}

/** A chat line that is no plain text. */
export interface ImContent {
  /** The address of an uploaded file. */
  content: string
  /** "2" picture, "3" voice. */
  type: string
  at: string
  ml: string | number
  /** Seconds of a voice line. */
  longth: string | number
}

/** Every line of the dating and local-services chats, as JSON text in the frame's `msg`. */
export interface ChatMessageBody {
  /** A text, the address of a picture, or the record of a card. */
  content: string | object
  /** 1 text, 2 picture, 105 read mark; each chat has further kinds of its own. */
  type: number | string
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
  readCountNot: number | string
  /** A `ChatMessageBody` as JSON text. */
  lastMsg: string
}

export interface UploadResult {
  url: string
}

const { $http2, direct, judge } = clientsFor(200)
const base = `${serverConfig.serverurlapiLaw}/openapi`

export const queryGroupIdBySid = (sid: string) =>
  $http2.post<ChatGroup>(`${base}/queryGroupIdBySid`, { token: getTokenStorage(), sid })

/** `tids`: the user ids of the lawyers and, last, of the member, joined by ",". */
export const createGroup = ({ name, sid, tids, mtype }: { name: string; sid: string; tids: string; mtype: number }) =>
  $http2.post<ChatGroup>(`${base}/createGroup`, { token: getTokenStorage(), name, sid, remark: '', tids, mtype })

export const recordDetail = (chat: { tid: string; sid?: string; mtype: string }, cursor: HistoryCursor) =>
  $http2.post<HistoryPage>(`${base}/recordDetail`, { token: getTokenStorage(), ...chat, ...cursor }, quietly)

export const contactList = (current: number) =>
  $http2.post<ContactRecord[]>(
    `${base}/v2/contactList`,
    { token: getTokenStorage(), mtype: String(FrameKind.local), current, size: 10 },
    quietly,
  )

export const queryUnreadLocalCount = () =>
  $http2.post<number>(
    `${base}/queryNotReadMsgCount`,
    { uid: storage.get('userId'), mtype: String(FrameKind.local), token: getTokenStorage() },
    quietly,
  )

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
  const answer = upload({ url: `${base}/fileInfo/fileUpload`, file, ...fields })
  return judge<UploadResult>(
    answer.then(({ data, statusCode }) => bodyOf(statusCode === 401 ? { code: 401 } : data, token)),
  )
}
