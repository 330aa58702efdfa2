// @vitest-environment node
import { afterEach, expect, test, vi } from 'vitest'
import { openBackend } from './testing'
import { md5 } from './town'

const sms = '/passLaborweb/api/laborun/api/sms'
/**
 * No account belongs to this number at first: the first test gets '2' for it at the code login and
 * opens the account afterwards.
 */
const free = '13800002099'
const newPassword = 'Brand!New#Pass77'
/**
 * The server is given the digest of the password and not the password itself, as `ac` beside the
 * phone in `ab`.
 */
const logIn = (post: ReturnType<typeof openBackend>['post'], phone: string, password: string) =>
  post('/sso/ssoUser/login/phone', { ab: phone, ac: md5(password) })

// Puts the real clock back even when a test has failed halfway, so that a stopped `Date` can't
// leak into the next one.
afterEach(() => {
  vi.useRealTimers()
})

test('one code logs in, opens the new account, and is spent', async () => {
  const { post, lastCode } = openBackend()
  expect(await post(`${sms}/send`, { phone: free, smsType: 5 })).toMatchObject({ code: '0' })
  const code = lastCode()
  // The answer '2' must leave the code usable, because the same code opens the account two lines
  // further down.
  expect(await post('/sso/ssoUser/loginByCode', { phone: free, code })).toMatchObject({ code: '2' })
  const account = { phone: free, password: md5(newPassword), code }
  expect(await post('/sso/ssoUser/add/addUserWithPhoneEncryption', account)).toMatchObject({ code: '0' })
  // By now the account exists, so a code that still counted would log in here. The '1' shows that
  // opening the account has used it up.
  expect(await post('/sso/ssoUser/loginByCode', { phone: free, code })).toMatchObject({ code: '1' })
  expect(await logIn(post, free, newPassword)).toMatchObject({ code: 0, data: { user: { phone: free } } })
})

test('a password set as typed logs in by its digest, and ends the logins made with the old one', async () => {
  const { post, as, lastCode } = openBackend()
  // `speak` carries a login made before the password changes, while `post` carries none. The 401
  // below depends on that order.
  const { phone, post: speak } = await as('13800002046')
  await post(`${sms}/send`, { phone, smsType: 2 })
  const proof = { phone, smsType: 2, code: lastCode() }
  expect(await post(`${sms}/checkSmsCode`, proof)).toMatchObject({ code: 0 })
  // Checking the code hasn't spent it: the same proof still works here, once. The repeated call
  // after this one gets 1.
  expect(await post('/sso/ssoUser/updateUserPassByPhone', { ...proof, password: newPassword })).toMatchObject({
    code: 0,
  })
  expect(await post('/sso/ssoUser/updateUserPassByPhone', { ...proof, password: newPassword })).toMatchObject({
    code: 1,
  })
  expect(await speak('/sso/ssoUser/query')).toMatchObject({ code: 401 })
  expect(await logIn(post, phone, newPassword)).toMatchObject({ code: 0 })
})

test('a code is good for its phone and purpose, for five minutes and five wrong tries', async () => {
  // Only `Date` is faked. The clock stands still between the calls, while real timers go on
  // serving the requests.
  vi.useFakeTimers({ toFake: ['Date'] })
  const { post, lastCode } = openBackend()
  // `lastCode()` is read anew at each check, so after a second sending the newer code is tried.
  // `fields` comes last and can replace the phone, the purpose or the code.
  const check = async (fields: object) =>
    (await post(`${sms}/checkSmsCode`, { phone: free, smsType: 3, code: lastCode(), ...fields })).code
  const send = async () => (await post(`${sms}/send`, { phone: free, smsType: 3 })).code

  expect(await send()).toBe('0')
  // No time has passed since the first sending, and a second one so soon is refused.
  expect(await send()).toBe('1')
  expect([await check({ smsType: 2 }), await check({ phone: '13800002046' }), await check({})]).toEqual([1, 1, 0])
  // 301 seconds is one second more than the five minutes. It also ends the wait for a new code, so
  // the next sending succeeds.
  vi.advanceTimersByTime(301_000)
  expect(await check({})).toBe(1)

  expect(await send()).toBe('0')
  // The clock doesn't move here, so it's the five wrong tries that make the right code fail
  // afterwards.
  for (let tries = 0; tries < 5; tries++) await check({ code: 'wrong' })
  expect(await check({})).toBe(1)
})

test('nobody acts for somebody else, nor without a login', async () => {
  const { post, as } = openBackend()
  const { id } = await as('13800002046')
  const other = await as('13800002011')
  // Each address names the user in a field of its own. The id is the first person's, so another
  // login gets 403 and no login gets 401.
  const calls = {
    '/passLaborweb/api/laborun/tbCloudMbCard/query': { userId: id },
    '/api/law/lawyer/app/checkLawyer': { operator: id },
    '/api/integralAPI/myIntegral/api/addIntegral': { nUserId: id, strItemCode: 'DLCF00001' },
  }
  for (const [path, fields] of Object.entries(calls)) {
    expect(await other.post(path, fields)).toMatchObject({ code: 403, data: null })
    expect(await post(path, fields)).toMatchObject({ code: 401, data: null })
  }
})

test('an uploaded avatar is served back; a page in disguise is refused', async () => {
  const { app, town } = openBackend()
  const person = town.people[0]
  // No content type is set by hand: the request derives it from the form, together with the
  // boundary that the server needs to split the parts.
  const upload = async (file: File) => {
    const body = new FormData()
    body.append('file', file)
    return (
      await app.request('/sso/ssoUser/updateUserAvatar', {
        method: 'POST',
        headers: { token: town.logIn(person) },
        body,
      })
    ).json()
  }
  const { data } = await upload(new File(['pixels'], 'me.png', { type: 'image/png' }))
  // The answer's `data` is the very address kept on the person, and the next line fetches the
  // picture from it.
  expect(person.avatar).toBe(data)
  expect(await (await app.request(data)).text()).toBe('pixels')
  // An SVG can carry scripts although its type begins with `image/`, so a check of that beginning
  // alone would let it in.
  expect(await upload(new File(['<script>'], 'me.svg', { type: 'image/svg+xml' }))).toMatchObject({ code: 1 })
})
