/*
 * Walks browser pages through the life of a login: registering, logging in by code or password,
 * changing and resetting credentials, locking with a fingerprint, binding a WeChat account,
 * updating the app and waiting for SMS codes. The `town` object plays the service, and its
 * outgoing texts land in `texts`, from which `proveNumber` picks the code that it types into the
 * page. `phone` opens a page, with `as` already logged in. Where a login must end, the tests check
 * both its socket and what `keptOf` still finds in local storage. Failures are staged by routing
 * single requests, so a route has to stand before the tap that sends its request.
 */
import type { Page, WebSocket } from 'playwright-core'
import { beforeAll, expect, test } from 'vitest'
import { samplePassword } from '../backend/people'
import type { PhoneOptions } from './app'
import { shown, tap, type } from './steps'
import { useApp } from './useApp'

const member = '13800002046'
/**
 * Logs in for the row whose target number has no account yet, and gives up this number in the
 * course of that test.
 */
const mover = '13800002016'
/**
 * Meets the three rules that the registration test spells out: 13 characters, all four kinds of
 * character, and no run such as 234 or 432, since 2026 neither climbs nor falls steadily.
 */
const strong = 'Harbour#2026!'

const { app, phone } = useApp()
/**
 * Holds the latest text per number. A second code for the same number replaces the first, so a
 * test reads the one that was sent last.
 */
const texts = new Map<string, string>()
beforeAll(() => {
  app.town.sendText = (number, text) => texts.set(number, text)
})

/** Which of a person's own texts are on the phone. Consultations stay, under their owner's id, for that person's next login. */
async function keptOf(page: Page, texts: string[]) {
  // Keys such as `u2046` are left out by the pattern. The rest, keys and values alike, becomes one
  // string, so a text is found however deep it sits in a stored object. Quotes inside values come
  // out escaped, which is why the texts to look for must be bare ones.
  const kept = await page.evaluate(() =>
    JSON.stringify(Object.entries(localStorage).filter(([key]) => !/^u\d+/.test(key))),
  )
  // Returns the texts found instead of a yes or no, so that a failing `toEqual([])` names what was
  // left behind. An empty text would count as kept, because every string includes it.
  return texts.filter(text => kept.includes(text))
}
async function connectedPhone(options: PhoneOptions) {
  let opened: Promise<WebSocket>
  // The listener is set in `before`, ahead of the page's loading, so a socket that opens early is
  // not missed. `void` keeps the promise from being returned: a caller that awaited it would wait
  // for a socket that needs the loaded page.
  const page = await phone({ ...options, before: page => void (opened = page.waitForEvent('websocket')) })
  return { page, socket: await opened! }
}
async function openLogin(page: Page) {
  await page.getByRole('button', { name: '我的家' }).click()
  await tap(page, '您好，请先登录')
}
/**
 * Expects a page that has the phone field and the code button on show. The label of the code field
 * is a parameter because the page for a forgotten password words it differently.
 */
async function proveNumber(page: Page, number: string, codeLabel = '请输入验证码') {
  await type(page, '请输入您的手机号', number)
  await tap(page, '获取验证码')
  // The code can be read once the service has handled the request. Without this wait the lookup
  // below could find no text, or an older one.
  await page.getByText('验证码发送成功，请注意查收').waitFor()
  // Takes the first six digits in a row out of the text. A number that got no text makes this
  // throw, which fails the test here and not at a later step.
  await type(page, codeLabel, /\d{6}/.exec(texts.get(number)!)![0])
}

test('a new number registers, is told what its password lacks, and lands logged in with its points', async () => {
  const page = await phone()
  await openLogin(page)
  await tap(page, '马上注册')
  await proveNumber(page, '13900000001')
  // Each password breaks one rule and keeps those checked before it: `Harbour#202` has 11
  // characters, `harbour#2026` has 12 but no capital, and `Harbour#2345` has all four kinds but
  // climbs from 2 to 5.
  for (const [password, text] of [
    ['Harbour#202', '密码长度不得小于12位!'],
    ['harbour#2026', '密码必须包含大写字母、小写字母、数字、特殊字符'],
    ['Harbour#2345', '密码不能是连续3位以上正序或倒序的数字与字母'],
  ] as const) {
    await type(page, '请设置登录密码', password)
    await page.getByText(text, { exact: true }).waitFor()
    expect(await shown(page).getByRole('button', { name: '注册', exact: true }).isDisabled()).toBe(true)
  }
  await type(page, '请设置登录密码', strong)
  // The code is spent with the registration: a login that fails after it must not ask for another.
  await page.route('**/login/phone', route => route.abort(), { times: 1 })
  await tap(page, '注册')
  await page.getByText('请求失败,请检查您的网络是否正常').waitFor()
  await tap(page, '注册')
  await shown(page).getByText('139****0001').first().waitFor()
  // Looks for one pair among all points given, so points of other people do not disturb the check.
  expect(app.town.points.map(({ person, itemCode }) => [person.phone, itemCode])).toContainEqual([
    '13900000001',
    'DLYC00001',
  ])
})

test('a code login without an account leads to a first password, and home', async () => {
  const page = await phone()
  await openLogin(page)
  await page.getByRole('tab', { name: '验证码登录' }).click()
  await proveNumber(page, '13900000002')
  await tap(page, '登录')
  await type(page, '请设置登录密码', 'harbour')
  await tap(page, '确 认')
  // The message may be on the page more than once, and a locator with several matches would be
  // refused, hence `last()`.
  await page.getByRole('status').getByText('密码长度不得小于12位!').last().waitFor()
  await type(page, '请设置登录密码', strong)
  const expired = { code: '1', msg: '验证码已过期' }
  // Refuses one attempt with a made-up answer. The next tap reaches the service with the same code
  // and password, which shows that a refusal leaves the form usable.
  await page.route('**/addUserWithPhoneEncryption', route => route.fulfill({ json: expired }), { times: 1 })
  await tap(page, '确 认')
  await page.getByRole('status').getByText(expired.msg).waitFor()
  await tap(page, '确 认')
  await shown(page).getByRole('button', { name: '关爱型' }).waitFor()
  await page.getByRole('button', { name: '我的家' }).click()
  await shown(page).getByText('139****0002').first().waitFor()
})

// The last two values of a row are the number and password that must work afterwards. One of them
// is new in each row, the other is what the person had before.
test.each([
  [
    'password',
    '修改密码',
    { 当前密码: samplePassword, 新密码: strong, 确认密码: strong },
    '保存',
    '13800002007',
    strong,
  ],
  [
    'phone number',
    '修改注册绑定的手机号',
    { 当前密码: samplePassword, 新手机号码: '13900000003' },
    '确定',
    '13900000003',
    samplePassword,
  ],
])(
  'a changed %s ends the login on the phone, and opens the next one',
  async (_, entry, fields, button, number, password) => {
    // 13800002007 has an account and logs in as itself. 13900000003 is nobody's yet, so there the
    // mover logs in and takes that number over.
    const as = app.town.byPhone(number) ? number : mover
    // Read before the change, so `before` is the old number even when the account has a new one by
    // the time of the checks.
    const { id, idCard, nickName, phone: before } = { ...app.town.byPhone(as)! }
    const { page, socket } = await connectedPhone({ as })
    // Stored as JSON, so it is parsed to lose its quotes. With them, `keptOf` would look for a
    // form that its escaped string does not contain, and the check would pass whatever was stored.
    const token = await page.evaluate(() => JSON.parse(localStorage.token))

    await page.getByRole('button', { name: '我的家' }).click()
    await tap(page, '设置')
    await tap(page, entry)
    for (const [label, text] of Object.entries(fields)) await type(page, label, text)
    await tap(page, button)
    await shown(page).getByText('您好，请先登录').waitFor()
    // This is the socket opened under the old login. Clearing the storage alone would leave it
    // delivering that person's messages.
    expect(socket.isClosed()).toBe(true)
    expect(await keptOf(page, [id, idCard, nickName, before, token])).toEqual([])

    await openLogin(page)
    await type(page, '请输入您的手机号', number)
    await type(page, '请输入密码', password)
    await tap(page, '登录')
    await shown(page).getByText(nickName).first().waitFor()
  },
)

test('whoever logs in over another login meets nothing of it', async () => {
  const { id, idCard, nickName } = app.town.byPhone(member)!
  // Opens the login page while the member is still logged in, so the second login has to clear up
  // after the first without any logout in between.
  const { page, socket } = await connectedPhone({ as: member, path: '/pages/user/login/login' })
  await type(page, '请输入您的手机号', '13800002003')
  await type(page, '请输入密码', samplePassword)
  await tap(page, '登录')
  await shown(page).getByRole('button', { name: '关爱型' }).waitFor()
  expect(socket.isClosed()).toBe(true)
  expect(await keptOf(page, [id, idCard, nickName, member])).toEqual([])
})

test('a forgotten password is replaced with a code', async () => {
  const number = '13800002011'
  const page = await phone({ path: '/pages/user/login/login' })
  await tap(page, '忘记密码')
  await proveNumber(page, number, '请输入短信验证码')
  await type(page, '请设置您的新密码', strong)
  await tap(page, '确定')
  // This greeting belongs to the login page: a reset does not log anyone in, and the new password
  // is proved by the login that follows.
  await shown(page).getByText('欢迎回家').waitFor()
  await type(page, '请输入您的手机号', number)
  await type(page, '请输入密码', strong)
  await tap(page, '登录')
  await page.getByText('登录成功!').waitFor()
})

test('the fingerprint lock holds the app until the finger or the password opens it', async () => {
  const page = await phone({ as: '13800002012', path: '/pages/user/setting/setting' })
  // WebAuthn has no finger to ask in a test browser. Over the DevTools protocol an authenticator
  // built into the device is simulated, and `isUserVerified` decides whether the finger is
  // recognised.
  const browser = await page.context().newCDPSession(page)
  await browser.send('WebAuthn.enable')
  const { authenticatorId } = await browser.send('WebAuthn.addVirtualAuthenticator', {
    options: {
      protocol: 'ctap2',
      transport: 'internal',
      hasResidentKey: true,
      hasUserVerification: true,
      isUserVerified: true,
    },
  })
  await shown(page).getByRole('switch').click()
  await page.getByRole('button', { name: '确定' }).click()
  // The lock must be on before the page is left, or the next start would find nothing to lock
  // with.
  await shown(page).locator('.switch:checked').waitFor()

  await page.goto(app.url)
  await shown(page).getByText('点击进行指纹识别').waitFor()
  // Going back must not slip past the lock: it asks whether to leave the app, and cancelling stays
  // on the lock page.
  await page.goBack()
  await page.getByText('您确定要退出app吗？').waitFor()
  await page.getByRole('button', { name: '取消' }).click()
  // An unrecognised finger makes the browser reject with `NotAllowedError`, the name that the
  // message below carries.
  await browser.send('WebAuthn.setUserVerified', { authenticatorId, isUserVerified: false })
  await tap(page, '点击进行指纹识别')
  await page.getByText('指纹识别失败(NotAllowedError)，请重试').waitFor()
  await page.getByRole('button', { name: '确定' }).click()
  await browser.send('WebAuthn.setUserVerified', { authenticatorId, isUserVerified: true })
  await tap(page, '点击进行指纹识别')
  await shown(page).getByRole('button', { name: '关爱型' }).waitFor()

  await page.reload()
  await tap(page, '使用其它方式登录')
  await page.getByRole('button', { name: '确定' }).click()
  await shown(page).getByText('欢迎回家').waitFor()
  await page.goBack()
  await shown(page).getByRole('button', { name: '关爱型' }).waitFor()
  // Choosing another way in ends the login and drops the lock with it. Had the key stayed, the
  // next start would ask for a finger for a login that is gone. Local storage holds strings, hence
  // 'false'.
  expect(await page.evaluate(() => [localStorage.token, localStorage.fingerprintKey, localStorage.switchs])).toEqual([
    undefined,
    undefined,
    'false',
  ])
})

test('a WeChat account that is bound to a new number logs in with all that later pages need', async () => {
  const page = await phone({ path: '/pages/user/bangding/bangding?uid=wx-7' })
  // The link itself binds nobody's: only the app's own login does.
  await page.getByText('微信账号只能在登录时绑定').waitFor()
  // History state survives a reload, so clearing the mark and loading again gives the page the
  // state it has when it is reached from the app's own login. The address with its uid stays the
  // same.
  await page.evaluate(() => history.replaceState({ ...history.state, isFromLink: undefined }, ''))
  await page.reload()
  await proveNumber(page, '13900000005')
  await type(page, '请设置登录密码', 'harbour26')
  await tap(page, '绑定')
  await shown(page).getByText('139****0005').first().waitFor()
  expect(await page.evaluate(() => JSON.parse(localStorage.userId))).toBe(app.town.byPhone('13900000005')!.id)
})

test('a new version is taken when it has arrived whole, and offered again when the restart was stopped', async () => {
  const page = await phone({ path: '/pages/user/login/login' })
  // The served start page with another script name is all it takes to look like a new version.
  const next = (await (await fetch(app.url)).text()).replace(/index-[\w-]+\.js/, 'index-next.js')
  let arrives = false
  let restarts = 0
  // Two kinds of request share this address. The page's own look at the start page gets the new
  // version, while navigations are restarts: the first is counted and aborted, later ones go
  // through.
  await page.route(`${app.url}/`, route => {
    if (!route.request().isNavigationRequest()) return route.fulfill({ body: next })
    return restarts++ ? route.continue() : route.abort('aborted')
  })
  // The new script fails until `arrives` is set, so the first attempt must end in the download
  // message and without a restart. An empty body is enough for it to count as arrived.
  await page.route('**/index-next.js', route => (arrives ? route.fulfill({ body: '' }) : route.abort()))
  await page.goto(`${app.url}/pages/hunlian/update/update`)
  await tap(page, '开始更新')
  await page.getByText('下载失败，请重试，或使用浏览器下载').waitFor()
  arrives = true
  await tap(page, '开始更新')
  // Waits for the restart that is aborted. Tapping earlier would not test the state after a
  // stopped restart.
  await expect.poll(() => restarts).toBe(1)
  await tap(page, '开始更新')
  await page.getByText('更新尚未完成').waitFor()
  await tap(page, '确定')
  await shown(page).getByRole('button', { name: '关爱型' }).waitFor()
})

test('the countdown of the SMS button survives a slow answer and ends with its page', async () => {
  const page = await phone()
  await openLogin(page)
  await tap(page, '马上注册')
  await type(page, '请输入您的手机号', '13900000004')
  // Replaced by the route with a function that answers the request then being held. The test
  // thereby chooses the moment of the answer, and after a second click `answer` belongs to the
  // second request.
  let answer = () => {}
  await page.route(
    '**/sms/send',
    route => void (answer = () => void route.fulfill({ json: { code: '1', msg: '短信通道繁忙' } })),
  )
  await page.clock.install()
  // The clock can only be paused at a time still to come, so a second is added. From here time
  // moves by `runFor` alone.
  await page.clock.pauseAt(Date.now() + 1000)
  const button = shown(page).locator('.sms')
  await button.click()
  // The countdown runs from 60, so 20 seconds leave 40s although no answer has come. Another 40
  // reach 0s, and one more second brings the label back.
  await page.clock.runFor(20_000)
  expect(await button.innerText()).toBe('40s')
  answer()
  await page.getByText('短信通道繁忙').waitFor()
  await page.clock.runFor(40_000)
  expect(await button.innerText()).toBe('0s')
  await page.clock.runFor(1000)
  expect(await button.innerText()).toBe('获取验证码')

  await button.click()
  await page.clock.runFor(1000)
  await page.goBack()
  await tap(page, '马上注册')
  // One second into a new countdown the page is left. The locator is looked up afresh, so this is
  // the button of the reopened page, and it must not inherit the 59 seconds that remained.
  expect(await button.isEnabled()).toBe(true)
  // Set up before the answer is released. `count()` does not wait, so the check for the message
  // makes sense only once the response is in.
  const answered = page.waitForResponse('**/sms/send')
  answer()
  await answered
  expect(await page.getByText('短信通道繁忙').count()).toBe(0)
})

test.each([
  ['an error', { status: 500, json: { status: 500, error: 'Internal Server Error' } }],
  ['HTML', { body: '<html>维护</html>' }],
  ['nothing', undefined],
])(
  'a server that answers a password change with %s leaves one clear text and all that was typed',
  async (_, answer) => {
    const page = await phone({ as: member, path: '/pages/user/xiugaimima/xiugaimima' })
    // Without an answer the handler does nothing, and the request hangs until the app gives up on
    // it by itself.
    await page.route('**/updateAc', route => answer && route.fulfill(answer))
    const fields = { 当前密码: samplePassword, 新密码: strong, 确认密码: strong }
    for (const [label, value] of Object.entries(fields)) await type(page, label, value)
    // Installed before the tap, so that the app's time limit is set on the simulated clock and 61
    // seconds pass at once.
    await page.clock.install()
    // The clock may move on only when the request is out. Otherwise the minute could pass before
    // its time limit has started.
    await Promise.all([page.waitForRequest('**/updateAc'), tap(page, '保存')])
    if (!answer) await page.clock.runFor(61_000)
    await page.locator('.toast').getByText('网络开小差了，请检查您的网络状态！', { exact: true }).waitFor()
    expect(await page.locator('.loading').count()).toBe(0)
    for (const [label, value] of Object.entries(fields))
      expect(await shown(page).getByLabel(label, { exact: true }).inputValue()).toBe(value)
    // A server in trouble is no reason to end the login.
    expect(await page.evaluate(() => localStorage.token)).toBeTruthy()
  },
)
