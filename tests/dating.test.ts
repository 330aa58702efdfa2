/*
 * Plays the dating area through browser pages of different members, from certification and its
 * review to recommendations, follows, conversations and activities. Requests go to the service
 * behind `useApp`, where applications wait until `app.town.settle()` decides them, so a test can
 * look at a page before and after the decision. `sentTo` records request bodies from the moment it
 * is called and therefore comes before the taps it watches. Routes passed as `before` catch what a
 * page asks while it loads; those set later hold back, refuse or lose a single step.
 */
import type { Page, Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { home, pick, picture, sentTo } from './datingSteps'
import { arrives, button, field, logInAs, pickFiles, row, shown, shows, stored, tap } from './steps'
import { useApp } from './useApp'

const { app, phone } = useApp()
/**
 * Locators are looked up at each use, so the same helper follows the list when it reloads or
 * another page is shown.
 */
const members = (page: Page) => shown(page).locator('.tuijian')
const member = (page: Page, name: string) => members(page).filter({ hasText: name })
/**
 * The first button of a card leads to the member's detail, or to the reason why it stays closed.
 */
const openOf = (page: Page, name: string) => member(page, name).getByRole('button').first()

/** Opens a row's wheels, turns each by these keys, and confirms. */
async function turn(page: Page, label: string, ...keys: string[]) {
  await row(page, label).click()
  // The place of a key is the number of its wheel: two keys turn the first and the second wheel,
  // one step each for ArrowDown. With no keys the dialog is confirmed as it opened.
  for (const [wheel, key] of keys.entries()) await page.getByRole('spinbutton').nth(wheel).press(key)
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /^确[定认]$/ })
    .click()
}

/**
 * For rows with a plain list, where tapping an option is enough and no button confirms it.
 */
async function choose(page: Page, label: string, option: string) {
  await row(page, label).click()
  await page.getByRole('dialog').getByText(option, { exact: true }).click()
}

test('a member is refused, certifies again, and is then recommended and found', async () => {
  const page = await phone({ as: '13800002007', path: home })
  const applications = sentTo(page, 'user/single')
  await openOf(page, '晚晴').click()
  await shows(page, '已单身认证会员才能操作！')
  await arrives(page, '/pages/hunlian/dsrz/dsrz')
  await tap(page, '提交保存')
  await shows(page, '头像不能为空')

  await pick(page, '上传头像')
  await tap(page, '使用')
  await shows(page, '上传成功')
  // The wait for the upload is set up before the files are picked, since a quick answer could
  // otherwise be over before anyone listens.
  await Promise.all([
    page.waitForResponse(/uploadMore$/),
    pick(page, /^添加图片/, [picture, 'public/static/loading.png']),
  ])
  await page.getByPlaceholder('请输入昵称').fill('铁军&哥')
  await tap(page, '昵称')
  await page.getByRole('textbox', { name: '身高' }).fill('176')
  await page.getByRole('textbox', { name: '体重' }).fill('72')
  await turn(page, '婚姻状况', 'ArrowDown', 'ArrowDown')
  await turn(page, '户籍')
  await choose(page, '文化程度', '大专')
  // The second choice depends on the first and is refused while that is empty. The loop below then
  // makes them in order.
  await tap(page, '2. 请选择')
  await shows(page, '请先选择第一个!')
  for (const name of ['1. 请选择', '感情', '2. 请选择', '快乐', '摄影']) await tap(page, name)
  // Mentions WeChat, and this is what gets the application refused below. The second attempt
  // replaces the text and passes.
  await page.getByPlaceholder('最多输入200字').fill('有意请加我微信')
  await tap(page, '提交保存')
  await arrives(page, home)
  // Arrays must match in length, so this also proves a single application with two photos. The
  // wheels, one step each, gave marriage 3 and children 2. 道义, the salary and the zodiac were not
  // entered by the test: the form supplied them.
  expect(applications).toMatchObject([
    { marriage: 3, children: 2, zqxt: '感情-快乐-道义', salary: '2000-10000', zodiac: '羊', fileUploadDS: [{}, {}] },
  ])

  app.town.settle()
  await tap(page, '我的')
  await tap(page, /单身认证被拒绝，请重试/)
  await shows(page, '原因：昵称和择偶标准中请勿填写电话、微信等联系方式')
  await tap(page, '重新认证')
  await page.getByPlaceholder('最多输入200字').fill('真诚踏实')
  await tap(page, '提交保存')
  await arrives(page, home)
  // The decision falls in the service while the page is open. Leaving the tab and coming back
  // brings the new state on show.
  app.town.settle()
  await tap(page, '活动')
  await tap(page, '我的')
  await shows(page, '已认证')

  const hers = await phone({ as: '13800002811', path: home })
  await expect.poll(() => members(hers).first().textContent()).toContain('铁军&哥')
  await tap(hers, '关注我')
  await tap(hers, '自选')
  await choose(hers, '性别', '男')
  // Home sends the first wheel to its start and leaves the other alone, which is stored as
  // beginAge 10 and endAge 100.
  await turn(hers, '理想配偶年龄差距为', 'Home')
  await choose(hers, '学历', '大专')
  await choose(hers, '婚姻状况', '离异')
  await tap(hers, '确定')
  // `and` asks for both on the same element: the button of this name must itself be the pressed
  // one.
  await button(hers, '自选').and(hers.locator('[aria-pressed=true]')).waitFor()
  await expect.poll(() => members(hers).locator('strong').allTextContents()).toEqual(['铁军&哥'])
  expect(await stored(hers, 'searchtiaojian')).toMatchObject({ sex: 1, beginAge: 10, endAge: 100, marriage: 3 })
})

test('a change request locks the form, and takes effect when it is accepted', async () => {
  const page = await phone({ as: '13800002802', path: home })
  await tap(page, '我的')
  await tap(page, /宁宁老师/)
  await tap(page, /^2\. /)
  await shows(page, '请先选择第一个!')
  // The photo is gone, though the answer is lost.
  await page.route('**/user/delUserPhoto', async route => {
    // The service does delete the photo, then the answer is thrown away. The page has to find out
    // that the deletion took place and report success, not a network error.
    await route.fetch()
    await route.abort()
  })
  await tap(page, '删除第2张图片')
  await shows(page, '删除成功!')
  await page.getByPlaceholder('请输入昵称').fill('宁宁')
  await tap(page, '提交保存')
  await arrives(page, home)

  await tap(page, /宁宁老师/)
  await shows(page, '资料变更申请审核中')
  // Locked means that no field is left at all, not even a disabled one. The submit button stays,
  // and tapping it explains why nothing can be sent.
  expect(await shown(page).locator('input, textarea, .picture-grid .add').count()).toBe(0)
  await tap(page, '提交保存')
  await shows(page, '资料变更审核中，暂时无法提交数据!')
  // Settled while the form is still open, so the page behind it has to show the accepted state on
  // return.
  app.town.settle()
  await page.goBack()
  await button(page, /宁宁 已认证/).waitFor()
})

test('an application is withdrawn, and an older one deleted', async () => {
  const page = await phone({ as: '13800002722', path: home })
  await openOf(page, '晚晴').click()
  await shows(page, '单身认证审核中，通过之后才能查看！')
  for (const name of ['我的', /认证审核中/, '撤销', '确定']) await tap(page, name)
  await button(page, '去认证').waitFor()
  for (const name of ['删除', '确定']) await tap(page, name)
  // Withdrawing keeps the application in the list and deleting removes one, which leaves two. The
  // count is polled because the list changes after the dialog has closed.
  await expect.poll(() => shown(page).locator('.person-row').count()).toBe(2)
})

// `test.for` hands over a row as one array, hence the destructuring in the parameter list. The two
// accounts are stopped for different reasons and must end on different pages: the refused
// application, or a new certification.
test.for([
  ['13800002721', '单身认证被拒绝，请查看原因并重试', '/pages/hunlian/shenghe2/shenghe2'],
  ['13800002723', '单身认证通过后才有权限查看,请先单身认证', '/pages/hunlian/dsrz/dsrz'],
])('%s is told why activities are closed, and shown the way', async ([as, text, path]) => {
  const page = await phone({ as, path: home })
  await tap(page, '活动')
  await tap(page, /缘来是你/)
  await shows(page, text)
  await arrives(page, path)
})

test('who has withdrawn may still look at members', async () => {
  const page = await phone({ as: '13800002723', path: home })
  // The same account is turned away from activities in the test above. Looking at members follows
  // a looser rule, and this guards the difference.
  await openOf(page, '晚晴').click()
  await arrives(page, '/pages/hunlian/xiangqinart/xiangqinart')
  await button(page, '聊天').waitFor()
})

test('who taps while the service still registers them is led by their detail all the same', async () => {
  let arrive = () => {}
  const arrival = new Promise<void>(done => (arrive = done))
  async function before(page: Page) {
    // Until registration is through, the service is made to know no detail for this person.
    await page.route('**/user/userDetail', route => route.fulfill({ json: { code: 200, data: null } }))
    await page.route('**/user/syncUser', async route => {
      await arrival
      // The false answer goes before registration continues. In the other order, a detail asked
      // for right after it could still come back empty.
      await page.unroute('**/user/userDetail')
      await route.continue()
    })
  }
  const page = await phone({ as: '13800002816', path: home, before })
  // The second tap needs the detail that is not there yet. It must be remembered and carried out
  // when `arrive()` lets the registration through, without another tap.
  for (const name of ['我的', '更改交友状态']) await tap(page, name)
  arrive()
  await arrives(page, '/pages/hunlian/status/status')
  expect(await field(page, '牵手成功').isDisabled()).toBe(true)
})

test('a registration without an end holds no tap', async () => {
  // Neither answers nor fails the request, so a page that waited for registration before it reacts
  // would hang here.
  const before = (page: Page) => page.route('**/user/syncUser', () => {})
  const page = await phone({ as: '13800002046', path: home, before })
  await tap(page, '我的')
  await button(page, /小满 已认证/).waitFor()
})

test('who logs in at the dating home is registered there', async () => {
  const page = await phone({ path: home })
  // Starts while nobody is logged in. The exact list below thus proves that the login causes one
  // registration and that it carries the right id.
  const registrations = sentTo(page, 'user/syncUser')
  for (const name of ['我的', /点击这里去登录/]) await tap(page, name)
  await logInAs(page, '13800002046')
  await button(page, /小满 已认证/).waitFor()
  expect(registrations).toEqual([{ userId: 'u2046' }])
})

test('who leaves a renewed certification while it is sent finds it in review, and is not asked for another', async () => {
  // Keeps the two requests open under their names, so the test decides in which order their
  // answers arrive.
  const held: Record<string, Route> = {}
  const before = async (page: Page) => {
    for (const operation of ['checkUserInfo', 'single'])
      await page.route(`**/user/${operation}`, route => void (held[operation] = route))
  }
  const page = await phone({ as: '13800002721', path: home, before })
  for (const name of ['我的', '单身认证', '重新认证', '提交保存']) await tap(page, name)
  // Both must be on their way before the form is left; releasing one that has not been held yet
  // would fail.
  await expect.poll(() => Object.keys(held).length).toBe(2)
  await page.goBack()
  await held.single!.continue()
  await shows(page, '单身认证审核中，请耐心等待')
  await page.goBack()
  // This answer was asked for before the application went in and arrives after it. Being outdated,
  // it must not override the review that is now running.
  await held.checkUserInfo!.fulfill({ json: { code: 501 } })
  // Waits until the page has received the whole outdated answer, otherwise the check below could
  // pass before it had any effect.
  await (await held.checkUserInfo!.request().response())!.finished()
  await button(page, /认证审核中/).waitFor()
  for (const name of ['消息', '我的']) await tap(page, name)
})

test('the frame over a narrow picture can be moved', async () => {
  const page = await phone({ as: '13800002046', path: '/pages/hunlian/wdzl/wdzl' })
  // Ten times as high as wide, so the frame has room to move down but hardly any to the side. The
  // picture is made in memory and needs no file.
  const narrow = Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="100" height="1000" />')
  await pickFiles(page, '上传头像', { name: 'narrow.svg', mimeType: 'image/svg+xml', buffer: narrow })
  const frame = page.getByRole('group', { name: /^选框/ })
  // Measures anew at each call, which lets the position before the drag be compared with the one
  // during it.
  const place = async () => (await frame.boundingBox())!
  await frame.waitFor()
  const { x, y, width, height } = await place()
  await page.mouse.move(x + width / 2, y + height / 2)
  await page.mouse.down()
  await page.mouse.move(x + width / 2, y + height / 2 + 90)
  // The pointer went down by 90 pixels from the middle of the frame, and the frame must follow by
  // the same amount.
  expect((await place()).y).toBeCloseTo(y + 90)
})

test('a profile that did not arrive is asked for again by a tap', async () => {
  const before = (page: Page) => page.route('**/user/userDetail', route => route.abort())
  const page = await phone({ as: '13800002046', path: home, before })
  await tap(page, '我的')
  await button(page, /资料没有加载出来/).waitFor()
  // The detail is let through before the tap, so the retry is the first request that can succeed.
  await page.unroute('**/user/userDetail')
  await tap(page, /再试一次/)
  await button(page, /小满 已认证/).waitFor()
})

test('who was certified under the first generation is asked to do it again', async () => {
  const page = await phone({ as: '13800002724', path: home })
  await shows(page, '交友功能已升级更新')
  await tap(page, '确定')
  await arrives(page, '/pages/hunlian/dsrz/dsrz')
})

test('a mode pages on through the first generation, and a refused follow gives the heart back', async () => {
  const page = await phone({ as: '13800002046', path: home, stored: { agexj: '不限' } })
  const further = sentTo(page, 'recommend/searchQQGG')
  await tap(page, '年龄相近')
  // Each round scrolls the foot of the list into view, which makes the next page load, until the
  // end is announced. `evaluateAll` accepts that there is no foot for a moment, where `evaluate`
  // would wait for one.
  await expect
    .poll(async () => {
      await shown(page)
        .locator('.list-foot')
        .evaluateAll(feet => feet[0]?.scrollIntoView())
      return shown(page).getByText('没有更多数据了').count()
    })
    .toBe(1)
  // The first call to this operation already asks for page 2, though it was watched from before
  // the tap. The first page therefore comes from elsewhere, and paging must not start over at 1.
  expect(further[0]).toMatchObject({ searchType: '2', beginAge: '10', current: '2' })
  await member(page, '少华').waitFor()

  const heart = button(page, /关注一川烟草$/)
  // Refuses a single follow. The heart has to fall back to not pressed, and the next click on it
  // reaches the service.
  await page.route('**/user/attentio', route => route.fulfill({ json: { code: 400, msg: '稍后再试' } }), { times: 1 })
  await heart.click()
  await shows(page, '稍后再试')
  expect(await heart.getAttribute('aria-pressed')).toBe('false')
  await heart.click()
  await shows(page, '关注会员，积分+1')
  await tap(page, '我关注')
  await expect.poll(() => members(page).first().textContent()).toContain('一川烟草')
  await openOf(page, '一川烟草').click()
  await tap(page, '已关注')
  await shows(page, '取消关注成功')
  await page.goBack()
  // He was unfollowed on his detail page, so the list of followed members must have dropped him by
  // the time it is shown again.
  await expect.poll(() => member(page, '一川烟草').count()).toBe(0)
})

test('conversations show what is unread, and a swipe blocks', async () => {
  const page = await phone({ as: '13800002046', path: home })
  // The recommendations must have loaded before the tab is left, as the check after blocking looks
  // for a card among them.
  await members(page).first().waitFor()
  await tap(page, '消息 有新消息')
  await field(page, '2条未读').waitFor()
  const talk = shown(page).locator('.conversation', { hasText: '[图片]' })
  await talk.getByRole('button').first().waitFor()
  const { x, y, width } = (await talk.boundingBox())!
  // A swipe needs a finger that moves while it is down, so the touches are sent over the DevTools
  // protocol.
  const finger = await page.context().newCDPSession(page)
  // Moves left in steps from 90 to 30 percent of the row's width, at one height. On a row 400 wide
  // that is from 360 to 120.
  for (const share of [0.9, 0.7, 0.5, 0.3])
    await finger.send('Input.dispatchTouchEvent', {
      type: share === 0.9 ? 'touchStart' : 'touchMove',
      touchPoints: [{ x: x + width * share, y: y + 30 }],
    })
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  // Searches the whole page and not `shown(page)`, because the card lies on a tab that is now
  // hidden. The name is read here, while the conversation still exists.
  const recommended = page.locator('.tuijian', { hasText: (await talk.locator('strong').textContent())! })
  // Makes sure that the card is there to begin with. Waiting for its removal would otherwise
  // succeed at once and prove nothing.
  expect(await recommended.count()).toBe(1)
  await talk.getByRole('button', { name: '拉黑' }).click()
  await talk.waitFor({ state: 'detached' })
  await recommended.waitFor({ state: 'detached' })
  await tap(page, '通知')
  await shows(page, '您的单身认证已通过')
  await expect.poll(() => shown(page).getByText('关注了你').count()).toBe(1)
})

test('partner requirements are kept, also when one thumb has passed the other', async () => {
  const page = await phone({ as: '13800002046', path: '/pages/hunlian/zoyq/zoyq' })
  await field(page, '年龄上限').fill('30')
  // The lower thumb goes to 45 while the upper one stands at 30. The page must put the two in
  // order and not show or store 45-30.
  await field(page, '年龄下限').fill('45')
  await shows(page, '年龄：30-45岁')
  await tap(page, '提交保存')
  await shows(page, '提交成功!')
  // A second phone of the same member reads the range back, so it cannot come from the state of
  // the first page.
  await shows(await phone({ as: '13800002046', path: '/pages/hunlian/zoyq/zoyq' }), '年龄：30-45岁')
})

test('a tap on the open tab loads it anew', async () => {
  const page = await phone({ as: '13800002046', path: home })
  for (const [tab, operation] of [
    ['消息', 'msg/contactListBase'],
    ['活动', 'activity/queryPage'],
  ]) {
    const item = page.getByRole('navigation', { name: '职工婚恋' }).getByRole('button', { name: tab })
    const calls = sentTo(page, operation)
    // The first tap opens the tab and its answer is awaited, so the second tap falls on a tab that
    // is open and loaded. Two calls in all mean that it loaded again.
    await Promise.all([page.waitForResponse(`**/${operation}`), item.click()])
    await item.click()
    await expect.poll(() => calls.length).toBe(2)
  }
})
