import { $http, $http2, type ResponseEnvelope } from '@/common/http'
import { serverConfig } from '@/common/servers'
import { request } from '@/kit'
import { md5 } from 'js-md5'

/** The logged-in user as the single sign-on service knows them. */
export interface UserRecord {
  id: string
  phone: string
  idCard: string
  nickName: string
  avatar: string
}

export interface LoginResult {
  token: string
  user: UserRecord
}

/** The password login speaks to the service directly, without token and overlay. */
export const loginByPassword = (phone: string, password: string) =>
  request<ResponseEnvelope<LoginResult>>({
    url: `${serverConfig.serverUrl2}/sso/ssoUser/login/phone`,
    method: 'POST',
    header: { 'content-type': 'application/x-www-form-urlencoded' },
    data: { ab: phone, ac: md5(password), systemCode: 'S1003' },
  })

/** "0" logged in, "1" refused, "2" no account yet. */
export const loginByCode = (phone: string, code: string) => $http2.post<LoginResult>('/sso/ssoUser/loginByCode', { phone, code })

export const queryNickname = () => $http.post<{ nickName: string }>('/sso/ssoUser/query', undefined, { custom: { hidloading: true } })
