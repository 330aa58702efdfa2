import { $http2, type ResponseEnvelope } from '@/common/http'
import { serverConfig } from '@/common/servers'
import { request } from '@/kit'

/** What a code is for; it proves the number for nothing else. */
export const smsTypes = { register: 1, resetPassword: 2, legalPerson: 3, unitSetup: 4, login: 5 } as const
export type SmsType = (typeof smsTypes)[keyof typeof smsTypes]

const url = (call: string) => `${serverConfig.serverUrl3}/api/sms/${call}`

/** Only the login's code goes through the shared client; the others need no token. Nothing is answered when the call failed. */
export const sendSmsCode = (phone: string, smsType: SmsType): Promise<ResponseEnvelope | undefined> =>
  smsType === smsTypes.login
    ? $http2.post(url('send'), { phone, smsType }).catch(() => undefined)
    : request<ResponseEnvelope>({ url: url('send'), method: 'POST', data: { phone, smsType } }).then(({ data }) => data)

export const checkSmsCode = (phone: string, code: string, smsType: SmsType): Promise<ResponseEnvelope | undefined> =>
  request<ResponseEnvelope>({ url: url('checkSmsCode'), method: 'POST', data: { code, phone, smsType } }).then(({ data }) => data)
