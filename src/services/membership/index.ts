import { digest } from '@/common/digest'
import { callsTo, clientsFor, getTokenStorage, quietly } from '@/common/http'
import { serverConfig } from '@/common/servers'
import type { ProviderUser } from '@/kit/provider'
import type { LoginResult } from '../sso'
import { ownId } from '../whoIsHere'
import type { MemberStatus } from './codes'

export * from './codes'

const laborun = '/passLaborweb/api/laborun'
const { $http, direct } = clientsFor(0)
const { read, find, send } = callsTo(laborun, 0)

/** Whether the user is a union member. */
export interface MembershipStatus {
  status: MemberStatus
  /** Why an application was refused. */
  applyResultInfo?: string
  /** The ID number. */
  cardNo?: string
  memName?: string
  applyId?: string
  laborunName?: string
  applyTime?: string
  memshipTime?: string
}

/** The electronic member card. */
export interface MemberCard {
  memName: string
  sexText: string
  age: string
  /** The number of the card, not the ID number. */
  cardNo: string
  unitName: string
  laborunName: string
  isMemberText: string
  isNeedyWorkerText: string
  addTime: string
}

/** Somebody else's card, found by its QR code. */
export interface ScannedCard extends MemberCard {
  avatar: string
  idCard: string
  integration: string
}

export interface PersonalInfo {
  realName: string
  idCard: string
  sexTxt: string
  age: string
}

/** What the service read from a picture of an ID card: the front gives the identity, the back only `success` "1". */
export interface ReadIdCard {
  idCardInfo?: { cardNo: string; memName: string } | null
  success?: string
  fileId: string
}

const form = { 'content-type': 'application/x-www-form-urlencoded' }

export const registerByPhone = async (phone: string, password: string, code: string) =>
  direct({
    url: `${serverConfig.serverUrl2}${laborun}/api/user/registerByPhone`,
    method: 'POST',
    header: form,
    data: { phone, password: await digest(password), code, systemCode: 'S1003', source: 1 },
    isDeed: true,
  })

export const smcx = () => read<MembershipStatus>('/a10BaseInfo/queryMembershipStatus4app', { token: getTokenStorage() })

/** Claims the member card: code "0". */
export const lqfk = () => send('/tbCloudMbCard/add', { userId: ownId() })
/** Code "10" when no card has been claimed. */
export const getlq_fk = () => read<MemberCard>('/tbCloudMbCard/query', { userId: ownId() })
export const queryCardByCode = (couponsCode: string) =>
  find<ScannedCard>('/tbCloudMbCard/queryByQRCode', { couponsCode })
/** Answers the source of the picture. */
export const drawCardCode = () => read<string>('/tbCloudMbCard/generateQRcode', { userId: ownId() })

/**
 * Binds an identity of the member database to the account: 0 done, 1 unknown number, 2 bound to another account, 3 another name.
 * The real-name pages ask directly, the recovery through the shared client.
 */
export const checkIsMember = (realName: string, cardNo: string) =>
  direct({
    url: `${serverConfig.serverUrl2}${laborun}/realnameRecord/checkIsMember`,
    method: 'POST',
    header: { token: getTokenStorage() },
    data: { realName, cardNo: cardNo.toUpperCase(), token: getTokenStorage() },
    isDeed: true,
  })
export const bindReadIdentity = (realName: string, cardNo: string) =>
  send('/realnameRecord/checkIsMember', { cardNo, realName })

/** Code 1: no identity is bound to the account; 4: it is, and belongs to a member. */
export const queryBinding = () =>
  $http.post('/api/laborun/realnameRecord/checkIsMemberAndRealName4App', undefined, quietly)
export const queryPersonalInfo = () =>
  $http.post<PersonalInfo>('/api/laborun/a10ApplyInfo/queryPersonalInfo', undefined, quietly)
export const unbindIdentity = () =>
  $http.post('/api/laborun/a10ApplyInfo/unbindingMember', undefined, { custom: { loading: '解绑中...' } })

/** `type` 1 is the side with the portrait, 2 the one with the emblem; the picture goes as Base64 text. */
export const readIdCard = (type: 1 | 2, imageData: string) =>
  read<ReadIdCard>('/file/uploadIdCard4Identif', { type, imageData })
/** Takes an identity back from another account: "0" done, "3" no account holds it. */
export const recoverIdentity = (identity: {
  cardNo: string
  realName: string
  checkIdCard: string
  idCardFrontId: string
  idCardBackId: string
}) => send('/realnameRecord/findIdentity', identity)

/** Lets a WeChat account open the account of that number, which is made where there is none. */
export const bindWechat = (phone: string, password: string, code: string, unionid: string) =>
  direct<LoginResult>({
    url: `${serverConfig.serverUrl3}/api/wxBind/app/register`,
    method: 'POST',
    header: form,
    data: { phone, password, code, unionid },
    isDeed: true,
  })

/** `result` "true" comes with the login of the account that this WeChat account opens. */
export const checkWechatBinding = (unionid: string, proof: string) =>
  direct<({ result: 'true' } & LoginResult) | { result: 'false' } | null>({
    url: `${serverConfig.serverUrl3}/api/wxBind/app/isExitBind`,
    method: 'POST',
    header: { ...form, 'provider-proof': proof },
    data: { unionid },
  })

/** Lets a WeChat account open the account that is logged in. */
export const bindWechatToAccount = (userInfo: ProviderUser) =>
  direct({
    url: `${serverConfig.serverUrl3}/api/wxBind/app/member/wxBind`,
    method: 'POST',
    header: { token: getTokenStorage() },
    data: userInfo,
    isDeed: true,
  })
