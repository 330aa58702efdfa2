import { callsTo, clientsFor, getTokenStorage } from '@/common/http'
import { serverConfig } from '@/common/servers'

const base = `${serverConfig.serverUrl3}/api/sms`
const { direct } = clientsFor(0)
const { send } = callsTo(base, 0)

/** What a code is for; it proves the number for nothing else. */
export const smsTypes = { register: 1, resetPassword: 2, legalPerson: 3, unitSetup: 4, login: 5 } as const
export type SmsType = (typeof smsTypes)[keyof typeof smsTypes]

const post = (call: string, data: object, header?: Record<string, string>) =>
  direct({ url: `${base}/${call}`, method: 'POST', data, header })

/** Only the login's code goes through the shared client; the others carry no token unless told. */
export function sendSmsCode(phone: string, smsType: SmsType, withToken = false) {
  if (smsType === smsTypes.login) return send('/send', { phone, smsType })
  return post('send', { phone, smsType }, withToken ? { token: getTokenStorage() } : {})
}

export const checkSmsCode = (phone: string, code: string, smsType: SmsType) =>
  post('checkSmsCode', { code, phone, smsType })
