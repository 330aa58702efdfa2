import { getTokenStorage, type Reply } from '@/common/http'
import type { Numeric, Sent } from '@/common/records'
import { ownId } from '../whoIsHere'
import { numbered, read, send, service, uploadTo } from './calls'
import type { Certification } from './codes'
import type { DatingPhoto, UploadedFile, UserDetail } from './records'

declare module '@/kit/storage' {
  interface Stored {
    /** The WeChat id that the dating chat hands over. */
    wx: string
    userid: string
  }
}

/** What a certification and a change request send. */
export interface DatingProfileBody {
  headImg: string
  nickname: string
  showNameFlag: string
  coverImg: string
  zodiac: string
  constellation: string
  height: string
  weight: string
  marriage: number
  marriageText: string
  age: number | ''
  children: number
  laborunCode: string
  laborunName: string
  unitName: string
  census: string
  liveProvince: string
  liveCity: string
  liveArea: string
  workProvince: string
  workCity: string
  workArea: string
  education: string
  educationText: string
  salary: string
  zqxt: string
  userLoves: { love: string; loveText: string }[]
  title: string
  /** New photos first. */
  fileUploadDS: DatingPhoto[]
}

export interface CertificationRecord {
  headImg: string | null
  nickname: string
  createTimeS: Numeric
  approval_msg: string | null
  authenticationStatus: Sent<Certification>
}

export const syncUser = () => read('/user/syncUser')

/** Numeric 501: the member must certify again. */
export const checkUserInfo = () => read('/user/checkUserInfo')

export const queryOwnDetail = () => read<UserDetail>('/user/userDetail')
export const queryMemberDetail = (userId: string) =>
  read<UserDetail>('/user/userDetail', { userId, fllowUserId: ownId('') })

export const certify = (body: DatingProfileBody) => send('/user/single', body, '提交数据中...')
export const requestChange = (body: DatingProfileBody) => send('/user/information', body, '提交数据中...')
export const updateWxNo = (wxNo: string) => send('/user/updateWxNo', { wxNo }, '修改中......')

/** Alone in the current service, this one names no user. */
export const removePhoto = (userPhotoId: string) => service.send('/user/delUserPhoto', { userPhotoId }, '删除图片中...')

/** Without an address nothing has been stored, whatever the code says. */
export async function uploadPicture(file: Blob): Promise<Reply<UploadedFile | null>> {
  const reply = await uploadTo<UploadedFile | null>('/upload', { file })
  return { ...reply, data: reply.data?.fileAddr ? reply.data : null }
}

/** One photo and several go different ways. */
export async function uploadPhotos(files: Blob[]): Promise<Reply<DatingPhoto[]>> {
  if (files.length > 1) return uploadTo<DatingPhoto[]>('/uploadMore', { files: numbered(files) })
  const reply = await uploadPicture(files[0])
  return { ...reply, data: reply.data ? [{ ...reply.data, relationType: null }] : [] }
}

const withToken = () => ({ token: getTokenStorage() })

/** The current application comes first. */
export const queryCertifications = () => read<CertificationRecord[]>('/user/queryAppUserAuthSingRecord', withToken())

/** Alone in the current service, this one is judged by its `flag`. */
export async function withdrawCertification(): Promise<Reply> {
  const reply: Reply & { flag?: boolean } = await send('/user/repealAppUserAuthSing', withToken())
  return { ...reply, isOk: reply.flag === true }
}

export const removeCertification = (createTime: string) => send('/user/delAppUserAuthSingRecord', { createTime })
export const queryRefusal = () => read<{ approvalMsg: string | null }>('/user/getApprovalInfo', withToken())

export const queryHobbies = () =>
  read<{ HOBBIES_INTERESTS: { id: Numeric; dictValue: string }[] }>('/common/dictItemList', {
    typeCode: 'HOBBIES_INTERESTS',
  })
