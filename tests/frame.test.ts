import { expect, test } from 'vitest'
import { samplePassword } from '../backend/people'
import { useApp } from './useApp'

const member = '13800002046'
const login = '/pages/user/login/login'

const { app, phone } = useApp()

test('a new user logs in, logs out, and the next one meets nothing of the first', async () => {
  const page = await phone()
  const sockets: string[] = []
  page.on('websocket', socket => {
    sockets.push(socket.url())
    socket.on('close', () => sockets.splice(sockets.indexOf(socket.url()), 1))
  })
  const logIn = async (number: string) => {
    await page.getByRole('button', { name: '我的家' }).click()
    await page.getByRole('button', { name: '您好，请先登录' }).click()
    await page.getByLabel('请输入您的手机号').fill(number)
    await page.getByLabel('请输入密码').fill(samplePassword)
    await page.getByRole('button', { name: '登录', exact: true }).click()
  }
  await logIn(member)
  await page.getByText('林小满').first().waitFor()
  await expect.poll(() => sockets.length).toBe(1)

  await page.getByRole('button', { name: '设置' }).click()
  await page.getByRole('button', { name: '退出登录' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByText('您好，请先登录').waitFor()
  await expect.poll(() => sockets.length).toBe(0)
  const kept = await page.evaluate(() => JSON.stringify(localStorage))
  expect(kept).not.toContain('林小满')
  expect(kept).not.toContain(member)

  await logIn('13800002007')
  await page.getByText('铁军').first().waitFor()
  await expect.poll(() => sockets.length).toBe(1)
  expect(await page.getByText('林小满').count()).toBe(0)
})

test('a logout in one window ends what the others show', async () => {
  const page = await phone({ as: member, path: '/pages/user/edit/edit' })
  await page.getByText('林小满').first().waitFor()
  const other = await page.context().newPage()
  await other.goto(`${app.url}/pages/user/setting/setting`)
  await other.getByRole('button', { name: '退出登录' }).click()
  await other.getByRole('button', { name: '确定' }).click()
  await page.getByRole('button', { name: '我的家' }).click()
  await page.getByText('您好，请先登录').waitFor()
  expect(await page.getByText('林小满').count()).toBe(0)
})

test('what was typed into a form does not outlive the login', async () => {
  const idNumber = '123400199505050111'
  const page = await phone({ as: '13800002003', path: '/pages/form/grrhsq-form/grrhsq-form' })
  const kept = () => page.evaluate(() => JSON.stringify({ ...sessionStorage }))
  await page.getByLabel('证件号码').fill(idNumber)
  await expect.poll(kept).toContain(idNumber)
  await page.goto(`${app.url}/pages/user/setting/setting`)
  await page.getByRole('button', { name: '退出登录' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect.poll(kept).not.toContain(idNumber)
})

test('after a reload the page, its query and the way back are the same', async () => {
  const page = await phone()
  const title = (text: string) =>
    page.locator('.page:not(.hidden)').getByRole('heading', { name: text, exact: true }).waitFor()
  await page.getByRole('button', { name: '创新型' }).click()
  await page
    .getByRole('button', { name: /职工技能大赛/ })
    .first()
    .click()
  await title('详情')
  const article = page.url()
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

test('a page whose address was opened on a broken network comes with a second try', async () => {
  const page = await phone({ path: '/favicon.svg' })
  const isRoutes = /assets\/areas.*js/
  await page.route(isRoutes, route => route.abort())
  await page.goto(app.url + login)
  const again = page.getByRole('button', { name: '再试一次' })
  await again.waitFor()
  await page.unroute(isRoutes)
  await again.click()
  await page.getByLabel('请输入密码').waitFor()
})

test.each([
  ['gone', 'abort', '网络开小差了，请检查您的网络状态！'],
  ['answering HTML', '<html>502</html>', '服务器维护中,请耐心等待...'],
  ['refusing', '{"code":1,"msg":"账号已停用"}', '账号已停用'],
])('a server that is %s leaves a clear text, all that was typed and no overlay', async (_, body, text) => {
  const page = await phone({ path: login })
  await page.route('**/login/phone', route =>
    body === 'abort' ? route.abort() : route.fulfill({ body, status: body.startsWith('<') ? 502 : 200 }),
  )
  await page.getByLabel('请输入您的手机号').fill(member)
  await page.getByLabel('请输入密码').fill('anything')
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await page.getByText(text).waitFor()
  expect(await page.locator('.loading').count()).toBe(0)
  expect(await page.getByLabel('请输入密码').inputValue()).toBe('anything')
})

test('a server that stays silent is given up after a minute', async () => {
  const page = await phone({ path: login })
  await page.clock.install()
  await page.route('**/login/phone', () => {})
  await page.getByLabel('请输入您的手机号').fill(member)
  await page.getByLabel('请输入密码').fill('anything')
  await Promise.all([
    page.waitForRequest('**/login/phone'),
    page.getByRole('button', { name: '登录', exact: true }).click(),
  ])
  await page.clock.runFor(59_000)
  await page.getByText('登录中...').waitFor()
  await page.clock.runFor(2_000)
  await page.getByText('网络开小差了，请检查您的网络状态！').waitFor()
  expect(await page.locator('.loading').count()).toBe(0)
})
