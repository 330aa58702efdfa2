// @vitest-environment node
import { afterEach, expect, test, vi } from 'vitest'
import { refuseTwins } from './app'
import { samplePassword } from './people'
import { ok, service } from './service'
import { openBackend } from './testing'
import { md5 } from './town'

const login = '/sso/ssoUser/login/phone'

afterEach(() => {
  vi.useRealTimers()
})

test('an upload is served as the type that was checked, and as no page', async () => {
  const { app, town } = openBackend()
  // The type has a second one hidden behind a parameter. Only `image/png` may come back in the
  // header, or a browser might take the content for HTML.
  const address = town.keepUpload(new File(['<script>'], 'me.png', { type: 'image/png;a=b,text/html' }))!
  const { headers } = await app.request(address)
  expect([headers.get('content-type'), headers.get('content-security-policy')]).toEqual(['image/png', 'sandbox'])
  // Browsers open XML types as documents, so `keepUpload` gives no address for one, whatever
  // stands before the `+xml`.
  expect(town.keepUpload(new File(['<script>'], 'me', { type: 'video/x+xml' }))).toBeUndefined()
})

// The third body is 51 MiB of blanks against a limit of 50 MiB. Parsing blanks would fail with
// 400, so the 413 shows that the size is checked before the body is parsed.
test.each([
  ['broken JSON', 'application/json', '{"ab":', 400],
  ['a broken form', 'multipart/form-data; boundary=x', '--x\r\nnonsense', 400],
  ['too much', 'application/json', ' '.repeat(51 * 2 ** 20), 413],
])('a body of %s is refused', async (_, type, body, code) => {
  const answer = await openBackend().app.request(login, { method: 'POST', headers: { 'content-type': type }, body })
  // A refusal travels in the body's `code`, while the HTTP status stays 200.
  expect([answer.status, (await answer.json()).code]).toEqual([200, code])
})

test('after five wrong passwords even the right one waits, longer each time, and nobody else does', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const { post } = openBackend()
  const attempt = async (password: string, ab = '13800002046') => (await post(login, { ab, ac: md5(password) })).msg
  // The fifth wrong password still gets the ordinary answer; the wait shows from the sixth attempt
  // on, even with the right password.
  for (let tries = 0; tries < 5; tries++) expect(await attempt('guess')).toBe('手机号或密码不正确')
  expect(await attempt(samplePassword)).toContain('1分钟后')
  // The wait belongs to the phone number: another one logs in at the same moment.
  expect(await attempt(samplePassword, '13800002007')).toBe('操作成功')
  // Sixty seconds end the first wait. A single further wrong guess then brings a wait of two
  // minutes, which the 120 seconds below let pass.
  vi.advanceTimersByTime(60_000)
  await attempt('guess')
  expect(await attempt(samplePassword)).toContain('2分钟后')
  vi.advanceTimersByTime(120_000)
  expect(await attempt(samplePassword)).toBe('操作成功')
})

test('after a restart sample people have their ids again, and no new person has an earlier one', () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const start = () => {
    // The faked clock moves only when told to. Without this second both starts would fall on the
    // same instant.
    vi.advanceTimersByTime(1000)
    const { town } = openBackend()
    const newcomers = ['13900000001', '13900000002'].map(phone => town.addPerson(phone, '').id)
    return { sample: town.byPhone('13800002046')!.id, newcomers }
  }
  const [before, after] = [start(), start()]
  expect(after.sample).toBe(before.sample)
  // Two newcomers in each of two starts make four ids; a repeated one would shrink the set.
  expect(new Set([...before.newcomers, ...after.newcomers]).size).toBe(4)
})

test('two services may not answer one address', () => {
  const answering = (path: string) => service().post(path, call => ok(call))
  // Both paths become `/api/case/` plus a parameter. `refuseTwins` ignores the parameter's name,
  // so `:id` and `:caseId` collide, and the error names the later route.
  const { routes } = service().route('/api', answering('/case/:id')).route('/', answering('/api/case/:caseId'))
  expect(() => refuseTwins(routes)).toThrow('POST /api/case/:caseId is registered twice')
})
