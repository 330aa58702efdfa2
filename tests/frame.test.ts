/*
 * Checks what the app keeps up around its pages when things go wrong: history over a reload, code
 * that doesn't load, a server that fails or stays silent, and a very narrow screen. Most tests
 * spoil the network by routes first, then act, and look for a clear text and a way on.
 */
import { expect, test } from 'vitest'
import { useApp } from './useApp'

const member = '13800002046'
const login = '/pages/user/login/login'

const { app, phone } = useApp()

test('after a reload the page, its query and the way back are the same', async () => {
  const page = await phone()
  // Pages further back stay in the document as hidden, so a heading is looked for in the visible
  // page alone.
  const title = (text: string) =>
    page.locator('.page:not(.hidden)').getByRole('heading', { name: text, exact: true }).waitFor()
  await page.getByRole('button', { name: '创新型' }).click()
  await page
    .getByRole('button', { name: /职工技能大赛/ })
    .first()
    .click()
  await title('详情')
  const article = page.url()
  // The address has no query, so after the reload the page has to get it from somewhere else.
  expect(article).not.toContain('?')

  await page.reload()
  await page.getByText('职工技能大赛').first().waitFor()
  await page.goBack()
  await title('创新型')
  await page.goBack()
  await page.getByRole('button', { name: '进家门' }).waitFor()
  await page.goForward()
  await title('创新型')
})

test.each([
  [login, '登录'],
  ['/pages/form/grrhsq/grrhsq', '签名'],
  ['/pages/tabbar/tabbar4', '进家门'],
])('%s, opened on a broken network, comes with a second try, and with its button %s', async (path, name) => {
  // The icon belongs to the app's origin but runs none of its code. The login can be stored and
  // the route set before the app loads for the first time.
  const page = await phone({ as: member, path: '/favicon.svg' })
  const isRoutes = /assets\/areas.*js/
  await page.route(isRoutes, route => route.abort())
  await page.goto(app.url + path)
  const again = page.getByRole('button', { name: '再试一次' })
  await again.waitFor()
  // Only now can the code come through, so the second try has to ask for it anew instead of
  // keeping the failure.
  await page.unroute(isRoutes)
  await again.click()
  await page.getByRole('button', { name, exact: true }).waitFor()
})

test('a page with a bar of its own can be left although its code has not come', async () => {
  const page = await phone({ path: '/favicon.svg' })
  // This route is never lifted: the way back has to work without the page's code. Nothing was
  // opened before the page, so it leads to the home.
  await page.route(/assets\/vote-.*js/, route => route.abort())
  await page.goto(`${app.url}/pages/answerNotes/vote/vote`)
  await page.getByRole('button', { name: '再试一次' }).waitFor()
  await page.getByRole('button', { name: '返回' }).click()
  await page.getByRole('button', { name: '进家门' }).waitFor()
})

test.each([
  ['gone', 'abort', '网络开小差了，请检查您的网络状态！'],
  ['answering HTML', '<html>502</html>', '服务器维护中,请耐心等待...'],
  ['refusing', '{"code":1,"msg":"账号已停用"}', '账号已停用'],
])('a server that is %s leaves a clear text, all that was typed and no overlay', async (_, body, text) => {
  const page = await phone({ path: login })
  // The third case answers with status 200 and code 1, so the refusal is told by the body alone.
  await page.route('**/login/phone', route =>
    body === 'abort' ? route.abort() : route.fulfill({ body, status: body.startsWith('<') ? 502 : 200 }),
  )
  await page.getByLabel('请输入您的手机号').fill(member)
  await page.getByLabel('请输入密码').fill('anything')
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await page.getByText(text).first().waitFor()
  expect(await page.locator('.loading').count()).toBe(0)
  expect(await page.getByLabel('请输入密码').inputValue()).toBe('anything')
})

test('a server that stays silent is given up after a minute', async () => {
  const page = await phone({ path: login })
  await page.clock.install()
  // From here on the page's time stands still and moves by runFor only.
  await page.clock.pauseAt(Date.now() + 1000)
  // A handler that does nothing leaves the request open for good.
  await page.route('**/login/phone', () => {})
  await page.getByLabel('请输入您的手机号').fill(member)
  await page.getByLabel('请输入密码').fill('anything')
  // The request must be on its way before time runs, or the minute would be counted from too
  // early.
  await Promise.all([
    page.waitForRequest('**/login/phone'),
    page.getByRole('button', { name: '登录', exact: true }).click(),
  ])
  // After 59 seconds the call is still waited for, and after 61 it is given up.
  await page.clock.runFor(59_000)
  await page.getByText('登录中...').waitFor()
  await page.clock.runFor(2_000)
  await page.getByText('网络开小差了，请检查您的网络状态！').waitFor()
  expect(await page.locator('.loading').count()).toBe(0)
})

test.each([
  ['/pages/tabbar/tabbar4', '我的卡包'],
  ['/pages/convenience/job/jobDetails?id=job1', '投递简历'],
])('on a page enlarged to twice its size, %s keeps %s on the screen', async (path, name) => {
  // Enlarging to twice the size halves the room, so 180 stands for a screen 360 wide.
  const page = await phone({ as: member, path, width: 180 })
  const { x, width } = (await page.getByRole('button', { name, exact: true }).boundingBox())!
  expect(x).toBeGreaterThanOrEqual(0)
  expect(x + width).toBeLessThanOrEqual(180)
})
