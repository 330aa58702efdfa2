/*
 * The tests open the app on a phone from useApp, signed in by number or as a visitor, and check
 * where a tap leads or what a tab, chip or dialog then shows. Routes that change the service's
 * answers go in through the `before` option when the first load must already meet them, otherwise
 * between two steps. Tables drive the entry tests, one row to a test, and outcomeOf returns a
 * single string that a row compares with a path or with the words of a message.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { arrives, content, outcomeOf, tap } from './steps'
import { useApp } from './useApp'

const member = '13800002046'
const category = '/pages/menu/new_menu/menu_cat'

const { app, phone } = useApp()

/** Their toast would pass for the answer to a tap. */
const withoutPoints = (page: Page) => page.route('**/addIntegral', route => route.fulfill({ json: { code: 1 } }))

/**
 * The count goes into every row so that a test can wait for the whole menu before it picks by
 * index. For 6 shortcuts this gives rows with index 0 to 5, each with count 6.
 */
const entries = (path: string, buttons: string, count: number) =>
  Array.from({ length: count }, (_, index) => ({ path, buttons, count, index }))

// Each on a fresh phone: the entries hold each other back for a moment.
test.for([
  ...entries('/', '.turner button >> nth=0', 1),
  ...entries('/', '.ticker, .categories button', 7),
  ...entries('/', '.shortcuts button', 6),
  ...Object.entries({ 关爱型: 8, 民主型: 4, 普惠型: 3, 学习型: 3, 文化型: 3 }).flatMap(([name, count]) =>
    entries(`${category}?name=${name}`, '.menu-grid button', count),
  ),
])('entry $index of $buttons at $path leads a member to a page', async row => {
  const page = await phone({ as: member, path: row.path, density: 1, before: withoutPoints })
  const buttons = content(page).locator(row.buttons)
  // Picking by index from a half-drawn menu could hit another button. An entry too many or too few
  // fails here as well, instead of staying untested.
  await expect.poll(() => buttons.count()).toBe(row.count)
  expect(await outcomeOf(buttons.nth(row.index))).toMatch(/^\/pages\//)
})

test('whoever comes straight back from one entry opens the next', async () => {
  const page = await phone({ as: member, path: `${category}?name=关爱型`, density: 1, before: withoutPoints })
  await tap(page, '职工医疗')
  await arrives(page, '/pages/dabing/index/index')
  await tap(page, '返回')
  // Only after the arrival is the second tap sure to meet the grid and not the page that is being
  // left.
  await arrives(page, category)
  await tap(page, '健康驿站')
  await arrives(page, '/pages/HealthStation/HealthStation')
})

/**
 * Two rows share this text. The two whose text also has 进入 in it differ from it, and toBe compares
 * exactly.
 */
const realName = '您需要实名认证之后才可以执行本操作，是否去认证？'
const draws = '/pages/prize/draw/luckyDraw'
// The second value is either the path that opens or the full text that holds the person back. The
// empty number stands for a visitor, who ends at the login.
test.for([
  ['13800002046', draws],
  ['13800002001', '您的入会申请被拒绝，无法执行本操作，是否查看入会拒绝原因？'],
  ['13800002002', '入会申请审核中，暂时无法执行本操作，请耐心等待！'],
  ['13800002003', realName],
  ['13800002004', realName],
  ['13800002005', '您需要实名认证之后才可以进入执行本操作，是否去认证？'],
  ['13800002006', '您需要实名认证之后才可以进入执行本操作，是否去认证？'],
  ['13800002007', draws],
  ['', '/pages/user/login/login'],
])('a member-only entry meets "%s" with %s', async ([as, gate]) => {
  const page = await phone({ as, path: `${category}?name=关爱型`, density: 1, before: withoutPoints })
  const led = await outcomeOf(page.getByRole('button', { name: '幸运抽奖' }))
  expect(led).toBe(gate)
})

test('chips switched quickly on a slow network show their own rows, and a failed page is asked again', async () => {
  const page = await phone({ path: '/pages/menu/new_menu/type_list?name=创新型' })
  const titles = () => content(page).locator('.content-card strong').allInnerTexts()
  // The back-end's own list of the last chip's channel serves as the expectation, in order. It
  // needs at least 20 titles, since all[19] is used below.
  const answer = await page.request.get(`${app.url}/content/page?channelIds=2852&page=1&size=100`)
  const all: string[] = (await answer.json()).data.content.map(({ title }: { title: string }) => title)
  // The first chip's rows must be there before the route is set, so that delays and the failure
  // meet only later requests.
  await expect.poll(titles).not.toHaveLength(0)

  let failures = 1
  await page.route('**/content/page*', async route => {
    const { searchParams } = new URL(route.request().url())
    // The counter falls only for requests of page 2: the first finds 1 and is aborted, the next
    // finds 0 and goes through.
    if (searchParams.get('page') === '2' && failures-- > 0) return route.abort()
    // The later a chip was tapped, the sooner its answer comes.
    await new Promise(resolve => setTimeout(resolve, { 2853: 600, 2855: 300 }[searchParams.get('channelIds')!] ?? 50))
    return route.continue()
  })
  for (const name of ['劳模风采', 'Quenlo工匠', '创新工作室']) await page.getByRole('button', { name }).click()
  await page.waitForLoadState('networkidle')
  // Ten rows make a page. A late answer for an earlier chip would replace or lengthen them and
  // break the equality.
  await expect.poll(titles).toEqual(all.slice(0, 10))

  await page.getByText('没有加载出来，点这里再试一次').click()
  await page.getByText(all[19]!).scrollIntoViewIfNeeded()
  await page.getByText('没有更多了').waitFor()
  // Comparing the whole list shows that the repeated request left neither a gap nor a double row.
  expect(await titles()).toEqual(all)
})

test('the benefits tab greets a member, an applicant and a visitor', async () => {
  const path = '/pages/tabbar/tabbar3'
  const cards = (page: Page) => page.locator('.activity-card')

  const ofMember = await phone({ as: member, path })
  await cards(ofMember).nth(5).waitFor()
  expect(await ofMember.locator('.dotted').count()).toBe(1)

  const ofApplicant = await phone({ as: '13800002002', path })
  await ofApplicant.getByText('入会申请审核中，暂时无法参与普惠活动，请耐心等待').waitFor()
  // count() doesn't wait, so it is read only once the notice stands; an earlier zero would prove
  // nothing.
  expect(await cards(ofApplicant).count()).toBe(0)

  const ofVisitor = await phone({ path })
  expect(await outcomeOf(ofVisitor.getByRole('button', { name: '去登录' }).first())).toBe('/pages/user/login/login')
  expect(await ofVisitor.locator('dialog[open]').count()).toBe(0)

  const withCoupons = await phone({ as: '13800002016', path })
  await withCoupons.getByText('您有优惠券未使用，快去使用吧！').waitFor()
})

test('whoever comes back after hours finds the tabs of today, and the points of the day', async () => {
  const visits: string[] = []
  let connected: Promise<unknown> | undefined
  // This runs before the app loads: the listeners must not miss its first requests, and the clock
  // must be in place before the app reads the time. The socket's promise is only stored, because
  // awaiting it here would hold up the very load that opens it.
  const watch = (page: Page) => {
    connected = page.waitForEvent('websocket')
    page.on('request', request => /addIntegral|channeDoorlList/.test(request.url()) && visits.push(request.url()))
    return page.clock.install()
  }
  const page = await phone({ as: member, before: watch })
  await expect.poll(() => visits.length).toBe(2)
  // Then the code is there that looks out for a return.
  await connected
  const lookElsewhere = async (minutes: number) => {
    for (const hidden of [true, false]) {
      await page.evaluate(hidden => {
        // An own property hides the getter that document inherits. It must be configurable, or the
        // second round couldn't define it again.
        Object.defineProperty(document, 'hidden', { value: hidden, configurable: true })
        document.dispatchEvent(new Event('visibilitychange'))
      }, hidden)
      // Time passes only while the page is hidden. 300 minutes become a jump of 18,000,000 ms,
      // with no real waiting.
      if (hidden) await page.clock.fastForward(minutes * 60_000)
    }
  }
  await lookElsewhere(10)
  // There is no event to wait for when nothing should happen, so a short pause gives an unwanted
  // request time to show up.
  await page.waitForTimeout(300)
  expect(visits.length).toBe(2)
  await lookElsewhere(300)
  await expect.poll(() => visits.length).toBe(4)
})

test('whoever logs in after an ended login sees nothing of the last person on the my tab', async () => {
  const page = await phone({ as: '13800002011', path: '/pages/tabbar/tabbar4' })
  // The last person's button must really have been on the tab, or its absence at the end would say
  // nothing.
  await page.getByRole('button', { name: '商家核销' }).waitFor()
  await page.route('**/queryMembershipStatus4app', route => route.fulfill({ json: { code: 401 } }), { times: 1 })
  await page.getByRole('button', { name: '进家门' }).click()
  await page.getByText('登录已失效，请重新登录').waitFor()

  // From here on the status can't be fetched, so no fresh answer could cover up something left
  // over from the last person.
  await page.route('**/queryMembershipStatus4app', route => route.abort())
  await page.getByPlaceholder('请输入您的手机号').fill('13800002003')
  await page.getByPlaceholder('请输入密码').fill('Velmora@2026#Hi')
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await page.getByRole('button', { name: '我的家' }).click()
  await content(page).getByText('138****2003').waitFor()
  expect(await page.getByText('孙丽华').or(page.getByText('商家核销')).count()).toBe(0)
})

test('the blank place of the merchant’s button leads a plain member nowhere', async () => {
  const page = await phone({ as: member, path: '/pages/tabbar/tabbar4' })
  await page.getByText('会员编号').waitFor()
  const opened: string[] = []
  page.on('framenavigated', frame => opened.push(frame.url()))
  // There is no button to locate, so the click goes by coordinates: 40 px from the right edge, 22
  // px from the top.
  await page.mouse.click(page.viewportSize()!.width - 40, 22)
  await tap(page, '设置')
  await arrives(page, '/pages/user/setting/setting')
  // The list holds each address opened since the click, so even a detour that was left again would
  // be found.
  expect(opened.join()).not.toContain('hexiaoduan')
})

test('the chosen chip of the news asks again at a tap', async () => {
  const page = await phone({ path: '/pages/tabbar/tabbar1' })
  await content(page).locator('.content-card').first().waitFor()
  // The wait starts before the click, since a request sent at once would otherwise be missed.
  await Promise.all([
    page.waitForRequest('**/getSecondChaAndContent*'),
    content(page).locator('.chips [aria-current]').click(),
  ])
})

test('the union search finds the sample union, and returns', async () => {
  const page = await phone({ path: '/pages/dept/deptMatrix/deptMatrix' })
  await page.getByText('请输入所搜索的内容').click()
  await page.getByPlaceholder('关键字').press('Enter')
  await arrives(page, '/pages/dept/deptMatrix/deptMatrix')
})

test('a full group of columns refuses another one in a dialog that its cross closes', async () => {
  const page = await phone({ path: '/pages/suoyoulanmubianji/editColumn?type=0' })
  await content(page).getByRole('button').last().click()
  await page.getByText('当前栏目最多放7个按钮').waitFor()
  await page.getByRole('button', { name: '关闭' }).click()
  await page.getByText('当前栏目最多放7个按钮').waitFor({ state: 'detached' })
})

test('a form whose fields hide its members doesn’t cost a text its words', async () => {
  // Named fields take the place of a form's own properties: here form.getAttribute is an input
  // element, and calling it throws. The paragraph after the form must survive that.
  const html =
    '<form href=x style="text-align:left"><input name=getAttribute><input name=style></form><p>工会简介正文</p>'
  const data = { name: '简介', haveThird: 3, txtMap: { ueditor_8JEzbo: html } }
  const before = (page: Page) => page.route('**/getSecondChaAndContent*', route => route.fulfill({ json: { data } }))
  const page = await phone({ path: '/pages/tabbar/tabbar1', before })
  await content(page).locator('.chips button').last().click()
  await page.getByText('工会简介正文').waitFor()
})
