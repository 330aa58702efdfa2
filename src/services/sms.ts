import { $http2, orNothing, type ResponseEnvelope } from '@/common/http'
import { serverConfig } from '@/common/servers'
import { request } from '@/kit'

/** What a code is for; it proves the number for nothing else. */
export const smsTypes = { register: 1, resetPassword: 2, legalPerson: 3, unitSetup: 4, login: 5 } as const
export type SmsType = (typeof smsTypes)[keyof typeof smsTypes]

const url = (call: string) => `${serverConfig.serverUrl3}/api/sms/${call}`

/** Nothing is answered when the call failed, or when something else than the service answered. */
const ask = async (call: string, fields: object) => {
  const { data } = await request<ResponseEnvelope>({ url: url(call), method: 'POST', data: fields })
  return data?.code === undefined ? undefined : data
}

/** Only the login's code goes through the shared client; the others need no token. */
export const sendSmsCode = (phone: string, smsType: SmsType) =>
  smsType === smsTypes.login ? orNothing($http2.post(url('send'), { phone, smsType })) : ask('send', { phone, smsType })

export const checkSmsCode = (phone: string, code: string, smsType: SmsType) =>
  ask('checkSmsCode', { code, phone, smsType })
