/*
 * Sends SMS codes and checks them, keeping their state in town.codes, where the other services
 * look up the same codes by phone and kind.
 */
import { SmsKind } from '../../src/services/sms/codes'
import { ok, refuse, service } from '../service'
import { wrongCode } from '../smsCodes'
import { isMobile, type Town } from '../town'

/**
 * Kinds are compared as text, the form in which the fields arrive, so a kind 3 is matched as '3'.
 */
const purposes = Object.values(SmsKind).map(String)

export function sms(town: Town) {
  const api = service()

  api.post('/passLaborweb/api/laborun/api/sms/send', call => {
    const { phone = '', smsType = '' } = call.get('fields')
    if (!isMobile(phone) || !purposes.includes(smsType)) return refuse(call, '手机号码有误，请检查后重试', '1')
    // A truthy result is the number of seconds still to wait, which the refusal quotes.
    const wait = town.codes.send(phone, smsType)
    return wait ? refuse(call, `验证码已发送，请${wait}秒后再获取`, '1') : ok(call, null, '0', '验证码发送成功')
  })

  api.post('/passLaborweb/api/laborun/api/sms/checkSmsCode', call => {
    const { phone = '', smsType = '', code = '' } = call.get('fields')
    return town.codes.isRight(phone, smsType, code) ? ok(call) : refuse(call, wrongCode)
  })

  return api
}
