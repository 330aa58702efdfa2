/*
 * Requests a text-message code for a phone and checks the code typed in; both calls must name the
 * same kind.
 */
import { callsTo, clientsFor, getTokenStorage } from '@/common/http'
import { serverConfig } from '@/common/servers'
import { SmsKind } from './codes'

export * from './codes'

const base = `${serverConfig.serverUrl3}/api/sms`
const { direct } = clientsFor(0)
const { send } = callsTo(base, 0)

/**
 * `call` has no leading slash, as one is added here; the paths given to `send` bring their own.
 */
const post = (call: string, data: object, header?: Record<string, string>) =>
  direct({ url: `${base}/${call}`, method: 'POST', data, header })

/** Only the login's code goes through the shared client; the others carry no token unless told. */
export function sendSmsCode(phone: string, smsType: SmsKind, withToken = false) {
  // Returns before `withToken` is read, so the flag changes nothing for a login code.
  if (smsType === SmsKind.login) return send('/send', { phone, smsType })
  return post('send', { phone, smsType }, withToken ? { token: getTokenStorage() } : {})
}

export const checkSmsCode = (phone: string, code: string, smsType: SmsKind) =>
  post('checkSmsCode', { code, phone, smsType })
