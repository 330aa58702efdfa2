/*
 * Follows the ways between pages: by menus, a scanned code, dots, notices and a login. Several
 * tests hold back an answer with a route, move on in the app, and then let the answer through to
 * see that it changes nothing. Others speak from the server's side through `centreOf(app.town)` or
 * `town.push`, for which the person's phone must be connected first. All of them share one running
 * app and its town.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { qrCode } from '../backend/idCards'
import { samplePassword } from '../backend/people'
import { centreOf } from '../backend/services/messages'
import { arrives, button, content, pickFiles, shown, shows, tap } from './steps'
import { useApp } from './useApp'

const { app, phone } = useApp()

const member = '13800002046'
const home = '/pages/tabbar/tabbar0'
const myTab = '/pages/tabbar/tabbar4'
/**
 * Works only inside a test, once the town exists. A number that nobody has throws here.
 */
const idOf = (number: string) => app.town.byPhone(number)!.id
/**
 * Wait for this before the server speaks, so that the line finds an open connection to travel on.
 */
const connected = (number: string) => expect.poll(() => centreOf(app.town).isConnected(idOf(number))).toBe(true)

async function walk(page: Page, ...names: (string | RegExp)[]) {
  for (const name of names) await tap(page, name)
}

test.for([
  ['13800002901', ['普惠型', '便民服务', '发布', '发职位找人'], '/pages/convenience/publish/fullTimeJob'],
  ['13800002013', ['关爱型', '心理关怀'], '/pages/heartCareExpert/index'],
] as const)('%s gets from the home tab by %s to their work', async ([as, names, path]) => {
  const page = await phone({ as, density: 1 })
  await walk(page, ...names)
  await arrives(page, path)
})

// The last entry of each row is the call whose answer is held back, and the names before it are
// the taps that cause it.
test.for([
  ['a talk', '/pages/convenience/home/lifeDetails?id=offer1', ['微聊'], 'mcBusiness'],
  ['a wheel', '/pages/convenience/publish/fullTimeJob', [/^月/], 'queryBySn'],
  ['a list of choices', '/pages/convenience/publish/fullTimeJob', [/^学历要求/], 'queryBySn'],
  ["the counsellor's side", '/pages/heartCare_client/index/index', ['菜单', '切换身份'], 'checkDoctor'],
] as const)('%s that comes late brings up nothing over another page', async ([, path, names, call]) => {
  // The promise runs its function at once, so `letThrough` is set before anything can call it.
  let letThrough!: () => void
  const leaving = new Promise<void>(resolve => (letThrough = resolve))
  const hold = (page: Page) => page.route(`**/${call}`, route => leaving.then(() => route.continue()))
  const page = await phone({ as: '13800002501', path, density: 1, before: hold })
  // Set up before the taps, as a request sent during them would otherwise be missed.
  const asked = page.waitForRequest(`**/${call}`)
  await walk(page, ...names)
  // Leaving earlier could mean that the call was never made, and the test would pass without
  // trying anything.
  await asked
  await page.goBack()
  await arrives(page, home)
  const answer = page.waitForResponse(`**/${call}`)
  letThrough()
  await answer
  // That nothing happens can't be waited for, so the page gets half a second to do wrong.
  await page.waitForTimeout(500)
  expect(new URL(page.url()).pathname).toBe(home)
  expect(await page.locator('dialog[open]').count()).toBe(0)
})

test('the scanner opens the card that another member shows, and says what it cannot read', async () => {
  // Two phones with separate logins, opened side by side: one shows the code, the other reads it.
  const [owner, reader] = await Promise.all([member, '13800002007'].map(as => phone({ as, path: myTab })))
  async function scan(buffer: Buffer, mimeType: string) {
    await tap(reader, '扫一扫')
    await pickFiles(reader, '相册', { name: 'code', mimeType, buffer })
  }

  await tap(owner, /出示会员码/)
  // The code is taken from the owner's screen as drawn, so its size and contrast are tested along
  // with its content.
  await scan(await shown(owner).getByAltText('会员卡的二维码').screenshot(), 'image/png')
  await arrives(reader, '/pages/user/fk_msg/fk_msg')
  await shows(reader, '林小满')
  await tap(reader, '返回')

  const foreign = qrCode('https://shop.example/pay').createDataURL(8, 32)
  // A data URL has its base64 text after the comma.
  await scan(Buffer.from(foreign.split(',')[1], 'base64'), 'image/gif')
  await shows(reader, '无法识别的二维码')
})

test('a claimed card outlasts an earlier answer that knows nothing of it', async () => {
  let letThrough!: () => void
  const shownAgain = new Promise<void>(resolve => (letThrough = resolve))
  const unclaimed = { json: { code: '10', msg: '未领取' } }
  // Holds the first query of the card and lets later ones pass. Coming back from the settings asks
  // again and shows the card, and then the old answer 未领取 arrives last.
  const hold = (page: Page) =>
    page.route('**/tbCloudMbCard/query', route => shownAgain.then(() => route.fulfill(unclaimed)), { times: 1 })
  const page = await phone({ as: member, path: myTab, before: hold })
  await tap(page, '设置')
  await tap(page, '返回')
  await shows(page, '出示会员码')
  const answer = page.waitForResponse('**/tbCloudMbCard/query')
  letThrough()
  await answer
  await page.waitForTimeout(500)
  // The card must still be there after the late answer, not just have been there before it.
  await button(page, /出示会员码/).waitFor()
})

test('the dot of the benefits tab leads to the messages, and is gone after them', async () => {
  const page = await phone({ as: '13800002012', path: '/pages/tabbar/tabbar3', density: 1 })
  await shown(page).locator('.dotted').click()
  await shows(page, '欢迎来到家普惠')
  await tap(page, '返回')
  await arrives(page, '/pages/tabbar/tabbar3')
  await shown(page).locator('.dotted').waitFor({ state: 'detached' })
})

test("a counsellor's line puts a dot on the care home, which leads to it and is gone after it", async () => {
  // Stands in for the outer `home` within this test: here it is the start of the care area.
  const home = '/pages/heartCare_client/index/index'
  const page = await phone({ as: member, path: home, density: 1 })
  await connected(member)
  // `tid` names the member who is to get the line, while the speaker is given to `speak`
  // separately.
  const line = { tid: idOf(member), mtype: 40, sid: 'care1001', msg: '昨晚睡得好些了吗？' }
  centreOf(app.town).speak(idOf('13800002013'), line)
  await shown(page).locator('.dotted').click()
  await tap(page, /苏静.*昨晚睡得好些了吗/)
  await arrives(page, '/pages/heartCare_client/chat/chat')
  await shows(page, '昨晚睡得好些了吗')
  // The way back has two steps, from the chat to the list of talks and from there to the care
  // home.
  await tap(page, '返回')
  await arrives(page, '/pages/heartCare_client/infor/infor')
  await tap(page, '返回')
  await arrives(page, home)
  await shown(page).locator('.dotted').waitFor({ state: 'detached' })
})

test("a server's notice is told, and leads home whoever is only reading", async () => {
  const as = '13800002016'
  const page = await phone({ as, path: myTab, density: 1 })
  await walk(page, '我的服务', /^我的转会/)
  await arrives(page, '/pages/form/zhjl/zhjl')
  await connected(as)
  app.town.push(idOf(as), { mtype: '14', msg: '系统将于今晚十点维护' })
  await shows(page, '系统将于今晚十点维护')
  // This button belongs to the home tab. It appears without a tap, so the notice itself has led
  // there.
  await button(page, '创新型').waitFor()
})

test('a section that only a login can fill offers it, and fills afterwards', async () => {
  // Nobody is logged in here. The route answers 401 as long as a request carries no token, and
  // passes it on to the server once it does.
  const page = await phone({
    path: '/pages/convenience/index',
    density: 1,
    before: page =>
      page.route('**/recommendList', route =>
        route.request().headers().token ? route.continue() : route.fulfill({ json: { code: 401 } }),
      ),
  })
  await tap(page, '登录后才能查看，点这里去登录')
  await page.getByPlaceholder('请输入您的手机号').fill(member)
  await page.getByPlaceholder('请输入密码').fill(samplePassword)
  await tap(page, '登录')
  // The section fills after the login without the test opening the page again.
  await content(page).getByText('家庭日常保洁').waitFor()
})
