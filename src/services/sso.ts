import { digest } from '@/common/digest'
import { callsTo, clientsFor, getTokenStorage, quietly } from '@/common/http'
import { serverConfig } from '@/common/servers'
import { SmsKind } from './sms/codes'
import { ownId } from './whoIsHere'

const { $http, direct } = clientsFor(0)
const { read, send } = callsTo('/sso/ssoUser', 0)

/** The logged-in user as the single sign-on service knows them. */
export interface UserRecord {
  id: string
  phone: string
  idCard: string
  realName?: string
  nickName: string
  avatar: string
  /** 1 once the identity has been proved. */
  identityAuth?: number
}

export interface LoginResult {
  token: string
  user: UserRecord
}

/** The back-office account of a merchant's staff; `ext3` is the name shown at write-offs. */
export interface MerchantClerk {
  id: string
  ext3: string
}

const systemCode = 'S1003'
const credentials = async (phone: string, password: string) => ({ ab: phone, ac: await digest(password), systemCode })

/** The password login speaks to the service directly, without token and overlay. */
export const loginByPassword = async (phone: string, password: string) =>
  direct<LoginResult>({
    url: `${serverConfig.serverUrl2}/sso/ssoUser/login/phone`,
    method: 'POST',
    header: { 'content-type': 'application/x-www-form-urlencoded' },
    data: await credentials(phone, password),
    isDeed: true,
  })

/** "0" logged in, "1" refused, "2" no account yet. */
export const loginByCode = (phone: string, code: string) => send<LoginResult>('/loginByCode', { phone, code })

/** Follows a code login that found no account, with the code typed there. */
export const createAccount = async (phone: string, password: string, code: string) =>
  send(
    '/add/addUserWithPhoneEncryption',
    { phone, password: await digest(password), code, systemCode, source: 2 },
    '注册中...',
  )
export const loginToNewAccount = async (phone: string, password: string) =>
  $http.post<LoginResult>('/sso/ssoUser/login/phone', await credentials(phone, password), {
    custom: { loading: '登录中...' },
  })

export const changePassword = async (old: string, next: string) =>
  $http.post('/sso/ssoUser/updateAc', { ab: await digest(old), ac: await digest(next) })
export const changePhone = (phone: string, password: string, newphone: string) =>
  send('/updateUserPhone', { phone, password, newphone, systemCode }, '执行中...')
export const resetPassword = (phone: string, password: string, code: string) =>
  direct({
    url: `${serverConfig.serverUrl2}/sso/ssoUser/updateUserPassByPhone`,
    method: 'POST',
    data: { phone, password, smsType: SmsKind.resetPassword, code },
    isDeed: true,
  })

export const queryNickname = () => $http.post<{ nickName: string | null }>('/sso/ssoUser/query', undefined, quietly)
/** Where the login has ended, the answer brings the login page. Of a bad network it says nothing. */
export const checkLogin = () =>
  direct({
    url: `${serverConfig.serverUrl2}/sso/ssoUser/query`,
    method: 'POST',
    header: { token: getTokenStorage() },
  })
export const changeNickname = (nickName: string) =>
  $http.post('/sso/ssoUser/updateUserInfo', { nickName }, { custom: { loading: '提交中...' } })
/** Answers the path of the new picture. */
export const changeAvatar = (file: Blob) =>
  $http.upload<string>('/sso/ssoUser/updateUserAvatar', { file, name: 'file' })

/** Code 0 for the staff of a partner merchant. */
export const getIsShopjia = () => read<MerchantClerk>('/queryBackstageUserByFrontEndUser', { userId: ownId() })
