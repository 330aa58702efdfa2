import { clientsFor } from '@/common/http'
import { serverConfig } from '@/common/servers'

const { $http2, direct } = clientsFor(0)

/** What a code is for; it proves the number for nothing else. */
export const smsTypes = { register: 1, resetPassword: 2, legalPerson: 3, unitSetup: 4, login: 5 } as const
export type SmsType = (typeof smsTypes)[keyof typeof smsTypes]

const url = (call: string) => `${serverConfig.serverUrl3}/api/sms/${call}`

const post = (call: string, data: object) => direct({ url: url(call), method: 'POST', data })

/** Only the login's code goes through the shared client; the others need no token. */
export const sendSmsCode = (phone: string, smsType: SmsType) =>
  smsType === smsTypes.login ? $http2.post(url('send'), { phone, smsType }) : post('send', { phone, smsType })

export const checkSmsCode = (phone: string, code: string, smsType: SmsType) =>
  post('checkSmsCode', { code, phone, smsType })
