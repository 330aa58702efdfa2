/*
 * Logs people in by password or SMS code, creates accounts, and changes passwords, phone numbers
 * and profiles. Handlers finish their checks before they write to the Person. A code is checked
 * with isRight and used up by a separate spend, so a call refused for another reason leaves it
 * unspent. A changed password or phone number is followed by logOutEverywhere, so that older
 * logins don't outlive the change.
 */
import { SmsKind } from '../../src/services/sms/codes'
import type { LoginResult, MerchantClerk, UserRecord } from '../../src/services/sso'
import { caller, isPassword, ok, refuse, service } from '../service'
import { wrongCode } from '../smsCodes'
import { isMobile, md5, type Person, type Town } from '../town'

const userRecord = ({ id, phone, idCard, realName, nickName, avatar }: Person): UserRecord => ({
  id,
  phone,
  idCard,
  realName,
  nickName,
  avatar,
})
export const loginResult = (town: Town, person: Person): LoginResult => ({
  token: town.logIn(person),
  user: userRecord(person),
})

/**
 * Matches 32 lower-case hex digits, the usual way to write an MD5 digest; the same digest in
 * capitals is turned down.
 */
const isDigest = (text: string) => /^[0-9a-f]{32}$/.test(text)
/** At least 12 characters of four kinds. A digest can't be judged: there the app's own check has to do. */
const isStrong = (password: string) => /^(?=.*[a-z])(?=.*[A-Z])(?=.*\d)(?=.*[^\w[\\\]^`]).{12,}$/.test(password)

/** An account made from a phone number that an SMS code has proved; gives the reason when there can be none. */
export function register(
  town: Town,
  { phone = '', code = '', password = '' }: Record<string, string>,
  smsType: SmsKind,
) {
  // The code comes first, so only somebody who holds a right code learns whether the number has an
  // account. It is spent last, so a badly formed password can be corrected with the same code.
  // Callers tell a refusal from a new person by typeof, as the reason is a string.
  if (!town.codes.isRight(phone, smsType, code)) return wrongCode
  if (town.byPhone(phone)) return '该手机号已注册，请直接登录'
  if (!isDigest(password)) return '密码格式有误，请重新设置'
  town.codes.spend(phone, smsType)
  return town.addPerson(phone, password)
}

export function sso(town: Town) {
  const api = service()

  api.post('/sso/ssoUser/login/phone', call => {
    const { ab = '', ac } = call.get('fields')
    const person = town.byPhone(ab)
    // An unknown number and a wrong password get the same answer, so the reply doesn't tell which
    // numbers have accounts.
    return isPassword(call, ab, ac) && person ? ok(call, loginResult(town, person)) : refuse(call, '手机号或密码不正确')
  })

  api.post('/sso/ssoUser/loginByCode', call => {
    const { phone = '', code = '' } = call.get('fields')
    if (!town.codes.isRight(phone, SmsKind.login, code)) return refuse(call, wrongCode, '1')
    const person = town.byPhone(phone)
    // The first password is set with the same code.
    if (!person) return refuse(call, '该手机号还没有账号，请先设置登录密码', '2')
    // Spent only once a person is found: without an account the code must stay usable, because
    // addUserWithPhoneEncryption asks for a code of the same kind, SmsKind.login.
    town.codes.spend(phone, SmsKind.login)
    return ok(call, loginResult(town, person), '0')
  })

  api.post('/sso/ssoUser/add/addUserWithPhoneEncryption', call => {
    const person = register(town, call.get('fields'), SmsKind.login)
    return typeof person === 'string' ? refuse(call, person, '1') : ok(call, null, '0')
  })

  api.post('/sso/ssoUser/updateAc', call => {
    const person = caller(call)
    const { ab, ac = '' } = call.get('fields')
    if (!isPassword(call, person.phone, ab)) return refuse(call, '当前密码不正确')
    if (!isDigest(ac)) return refuse(call, '密码格式有误，请重新设置')
    // Both values are in digest form, so the same password shows as equal text.
    if (ab === ac) return refuse(call, '新密码不应与旧密码重复')
    person.password = ac
    town.logOutEverywhere(person)
    return ok(call)
  })

  api.post('/sso/ssoUser/updateUserPhone', call => {
    const person = caller(call)
    const { phone, password = '', newphone = '' } = call.get('fields')
    // The password arrives here as plain text and is hashed before the comparison, while updateAc
    // receives the digest itself.
    if (phone !== person.phone || !isPassword(call, phone, md5(password))) return refuse(call, '当前密码不正确')
    if (!isMobile(newphone)) return refuse(call, '新手机号码有误，请检查后重试')
    // This also refuses the caller's present number, since the lookup then finds the caller.
    if (town.byPhone(newphone)) return refuse(call, '该手机号已绑定账号，请换一个号码')
    person.phone = newphone
    town.logOutEverywhere(person)
    return ok(call)
  })

  api.post('/sso/ssoUser/updateUserPassByPhone', call => {
    const { phone = '', password = '', code = '' } = call.get('fields')
    if (!town.codes.isRight(phone, SmsKind.resetPassword, code)) return refuse(call, wrongCode)
    const person = town.byPhone(phone)
    if (!person) return refuse(call, '该手机号还没有注册')
    // The password is plain text here, so its strength can be judged: 'Abcdefgh123!' has exactly
    // 12 characters of four kinds and passes. An underscore doesn't count as the special
    // character, because \w covers it.
    if (!isStrong(password)) return refuse(call, '密码必须包含大写字母、小写字母、数字、特殊字符；长度为12位及以上')
    town.codes.spend(phone, SmsKind.resetPassword)
    person.password = md5(password)
    town.guesses.forget(phone)
    town.logOutEverywhere(person)
    return ok(call)
  })

  api.post('/sso/ssoUser/query', call => ok(call, { nickName: caller(call).nickName }))

  api.post('/sso/ssoUser/updateUserInfo', call => {
    const person = caller(call)
    const nickName = (call.get('fields').nickName ?? '').trim()
    // The length is taken after trimming and counts UTF-16 units, so an emoji uses up at least one
    // and often two of the 20.
    if (!nickName || nickName.length > 20) return refuse(call, '昵称须为1到20个字')
    person.nickName = nickName
    return ok(call)
  })

  api.post('/sso/ssoUser/updateUserAvatar', call => {
    const person = caller(call)
    const { file } = call.get('files')
    // A missing file, a file of another type and an upload that gives no address all leave this
    // falsy and meet the same refusal.
    const address = file?.type.startsWith('image/') && town.keepUpload(file)
    if (!address) return refuse(call, '请选择一张图片')
    person.avatar = address
    return ok(call, address)
  })

  api.post('/sso/ssoUser/queryBackstageUserByFrontEndUser', call => {
    const { clerk } = caller(call, 'userId')
    return clerk ? ok(call, clerk satisfies MerchantClerk) : refuse(call, '您不是商家工作人员')
  })

  api.post('/sso/ssoUser/queryBackUserInvestigativeRole', call =>
    ok(call, { isInvestigate: caller(call).isSurveyor ? 1 : 0 }),
  )

  return api
}
