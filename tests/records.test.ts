/*
 * Browser tests of how signed-in records, membership progress, content lists and the home page's
 * moving parts behave. Each test gets its own page from `phone`, whose `before` hook puts in fixed
 * answers or a controllable clock before the path opens. The page is then driven by navigation or
 * by time, and the checks wait for visible text.
 */
import { expect, test } from 'vitest'
import { arrives, content, logInAs, shows } from './steps'
import { useApp } from './useApp'

const { phone } = useApp()
const member = '13800002046'

test('a record whose login has ended leads to the login, and comes by itself after it', async () => {
  const page = await phone({ as: member, stored: { token: 'ended' }, path: '/pages/user/fk/fk' })
  await logInAs(page, member)
  await shows(page, '会员卡号')
})

test('the join progress is asked again on return, and a refusal opens its reason once', async () => {
  // The route handler reads `status` at each request, so assigning it later changes the next
  // answer without a new route.
  let status = '1'
  const progress = '/pages/form/rhjdcx/rhjdcx'
  const page = await phone({
    as: member,
    path: progress,
    before: page =>
      page.route('**/queryMembershipStatus4app', route => route.fulfill({ json: { code: 0, data: { status } } })),
  })
  await shows(page, '重新申请')
  // The response wait starts before going back, so a quick answer can't be missed. With status
  // still 1, the progress must now stay in view instead of leading to the reason again.
  await Promise.all([page.waitForResponse('**/queryMembershipStatus4app'), page.goBack()])
  await shows(page, '总体进度')

  await page.goForward()
  await shows(page, '重新申请')
  status = '2'
  await page.goBack()
  await arrives(page, progress)
  await shows(page, '审批中')
})

test.for([
  ['/pages/care/index?cateid=2744&title=news', '.content-card'],
  ['/pages/tabbar/tabbar0', '.slides'],
  ['/pages/menu/new_menu/type_list', '.empty .action'],
])("with good rows under the content site's code 0, %s shows %s", async ([path, sign]) => {
  const rows = [{ id: '1', contentExt: { id: '1' }, title: '送清凉', releaseTime: '2026-07-01 09:00:00' }]
  const page = await phone({
    path,
    before: page =>
      page.route('**/content/page?*', route => route.fulfill({ json: { code: 0, data: { content: rows } } })),
  })
  await content(page).locator(sign!).first().waitFor()
})

test('banners and headlines rest for people who have asked for less motion', async () => {
  const page = await phone({
    before: page => Promise.all([page.clock.install(), page.emulateMedia({ reducedMotion: 'reduce' })]),
  })
  const banner = page.locator('.slides')
  const headline = page.locator('.headlines > :last-child')
  await banner.waitFor()
  // Waits until the headline has moved off 通知公告, so the values noted below are not that first
  // text.
  await expect.poll(() => headline.innerText()).not.toBe('通知公告')
  const places = () => Promise.all([banner.getAttribute('style'), headline.innerText()])
  const [firstBanner, firstHeadline] = await places()
  await page.clock.runFor(3500)
  expect(await places()).toEqual([firstBanner, firstHeadline])

  // The preference changes on the open page, with no reload, so the page has to pick it up live
  // and move both parts within 3000 ms of its own clock.
  await page.emulateMedia({ reducedMotion: 'no-preference' })
  await page.clock.runFor(3000)
  expect(await banner.getAttribute('style')).not.toBe(firstBanner)
  expect(await headline.innerText()).not.toBe(firstHeadline)
})
