/*
 * Checks the pages that show published content, namely maps, news lists and lessons. The expected
 * values come from fixed counts, from the service itself or from answers that a route makes up,
 * and they are compared with what stands on the page. Routes also delay or break single requests,
 * so that late, failed and empty answers come at a chosen moment. Where something must not appear,
 * the test first waits for a sign that the page had its chance to show it.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button, content, shown, shows, tap } from './steps'
import { useApp } from './useApp'

const { app, phone } = useApp()

// Markers and cards have counts of their own because they can differ: one category has 68 markers
// but 67 cards.
test.for([
  ['/pages/menus/gonghuiditu/gonghuiditu', '职工书屋', 120, 120],
  ['/pages/menus/gonghuiditu/gonghuiditu', '妈咪小屋', 68, 67],
  ['/pages/business/map/map', '母婴关怀室', 3, 3],
] as const)('%s shows the markers and cards of %s alone', async ([path, category, markers, cards]) => {
  const page = await phone({ path })
  await shown(page).locator('.kinds').getByRole('button', { name: category }).click()
  const count = (selector: string) => content(page).locator(selector).count()
  // The markers' icons and their labels are counted apart and must both reach the same number.
  // Polling bridges the time in which the old category is still being replaced.
  await expect
    .poll(() => Promise.all(['.leaflet-marker-icon', '.leaflet-tooltip', '.places button'].map(count)))
    .toEqual([markers, markers, cards])
})

test('a place goes to the phone’s map, but not without the phone’s position', async () => {
  const positionsSent: string[] = []
  const page = await phone({
    path: '/pages/menus/gonghuiditu/gonghuiditu',
    // Collects each request whose address mentions a latitude. The list must still be empty after
    // a place was opened, since the phone's position isn't needed for that.
    before: async page =>
      void page.on('request', call => /latitude/.test(call.url()) && positionsSent.push(call.url())),
  })
  await tap(page, /^滨河区总工会 地址/)
  // This phone has no map of its own.
  await page.locator('dialog[open]').getByText('滨河区总工会').waitFor()
  expect(positionsSent).toEqual([])
  await tap(page, '取消')
  // Refuses at once, as a phone does whose owner denies the position.
  await page.evaluate(() => void (navigator.geolocation.getCurrentPosition = (_, refuse) => refuse?.({} as never)))
  await tap(page, '查看更多>')
  await shows(page, '请开启位置信息')
})

/**
 * Asks the service directly for the first three titles, so the expectation follows its data
 * instead of repeating it here.
 */
const titlesIn = async (categoryId: number): Promise<string[]> => {
  const answer = await fetch(`${app.url}/content/list?categoryId=${categoryId}&num=1&pageSize=3`)
  return (await answer.json()).data.list.map(({ title }: { title: string }) => title)
}
/**
 * Leaves out cards inside an inert part of the page and keeps three, to match the `pageSize` of
 * `titlesIn`.
 */
const titlesOn = async (page: Page) =>
  (await content(page).locator('.content-card:not([inert] *) strong').allTextContents()).slice(0, 3)

test.for([
  ['weiguanwang/weiguanwang?parentId=290', /parentId=283/, 'button', 161],
  ['news-weiguanwang/news-weiguanwang', /categoryId=283/, 'tab', 284],
] as const)(
  'tabs of %s that are switched quickly on a slow network show their own rows',
  async ([path, slow, role, category]) => {
    const page = await phone({ path: `/pages/menus/${path}` })
    let release = () => {}
    // Every request of the slow tab waits for this one promise, so the second tab can be answered
    // long before the first.
    const held = new Promise<void>(resolve => (release = resolve))
    await page.route(slow, route => held.then(() => route.continue()))
    await Promise.all([page.waitForRequest(slow), page.getByRole(role, { name: '职工服务', exact: true }).click()])
    await page.getByRole(role, { name: '产业工会', exact: true }).click()
    const titles = await titlesIn(category)
    await expect.poll(() => titlesOn(page)).toEqual(titles)
    const late = page.waitForResponse(slow)
    release()
    await (await late).finished()
    // Two frames give the late answer time to be drawn. Without them the last check could pass
    // before a wrong row had appeared.
    await page.evaluate(() => new Promise(resolve => requestAnimationFrame(() => requestAnimationFrame(resolve))))
    expect(await titlesOn(page)).toEqual(titles)
  },
)

test('the mini-site tells of its end each time the reader comes to it, and not before', async () => {
  const page = await phone({ path: '/pages/menus/weiguanwang/weiguanwang?parentId=290' })
  const titles = ['一', '二', '三', '四', '五', '六', '七']
  await page.route(/content\/list\?categoryId=139/, route => {
    // Page 1 has seven rows and each later page none, which tells the reader's page that the list
    // has ended. The '&' keeps 'num=1' from matching 'num=10'.
    const list = route.request().url().includes('num=1&') ? titles.map(title => ({ title, contentId: title })) : []
    return route.fulfill({ json: { data: { list } } })
  })
  const [lastPage] = await Promise.all([page.waitForResponse(/categoryId=139&num=2/), tap(page, '职工文化')])
  await lastPage.finished()
  const scrollTo = (top: number) =>
    content(page).evaluate(async (body, top) => {
      body.scrollTop = top
      await new Promise(resolve => requestAnimationFrame(() => requestAnimationFrame(resolve)))
    }, top)
  const end = page.getByText('已经加载全部')
  await scrollTo(0)
  // The empty second page has arrived by now, but the reader is at the top, so the end must not be
  // announced yet.
  expect(await end.count()).toBe(0)
  await scrollTo(9999)
  await end.waitFor()
  await scrollTo(0)
  await end.waitFor({ state: 'detached' })
  await scrollTo(9999)
  await end.waitFor()
})

test('a news tab raises a dialog when no answer comes, but not for a server’s error', async () => {
  const page = await phone({ path: '/pages/menus/news-weiguanwang/news-weiguanwang' })
  // Each fault strikes once. The error 500 is an answer and leads to a button only, whereas the
  // aborted request brings none and has to raise the dialog.
  await page.route(/categoryId=283/, route => route.fulfill({ status: 500 }), { times: 1 })
  await page.getByRole('tab', { name: '职工服务' }).click()
  await button(page, '再试一次').waitFor()
  expect(await page.locator('dialog[open]').count()).toBe(0)
  await page.route(/categoryId=283/, route => route.abort(), { times: 1 })
  await tap(page, '再试一次')
  await page.locator('dialog[open]').waitFor()
})

test('a lesson of the staff opens by its own id where it has no other', async () => {
  const page = await phone({
    path: '/pages/cms/zgdjt_list/zgdjt_list',
    before: page =>
      page.route('**/content/page?*', route =>
        route.fulfill({ json: { data: { content: [{ id: 29830001, contentExt: null, title: '安全课' }] } } }),
      ),
  })
  await tap(page, /安全课/)
  await content(page).locator('video').waitFor()
})

test('a lesson plays at a tap, and the next follows it', async () => {
  const page = await phone({ path: '/pages/minClassroom/classroomList/classroomList' })
  await tap(page, /桥牌/)
  await tap(page, /第1课/)
  await button(page, /第1课.*播放中/).waitFor()
  const video = content(page).locator('video')
  // The label alone could claim that the lesson plays; a time above 0 shows that the video really
  // runs.
  await expect.poll(() => video.evaluate((player: HTMLVideoElement) => player.currentTime)).toBeGreaterThan(0)
  // Jumping to the end lets the video finish at once, which is what has to start the second
  // lesson.
  await video.evaluate((player: HTMLVideoElement) => (player.currentTime = player.duration))
  await button(page, /第2课.*播放中/).waitFor()
  await button(page, /第1课.*未开始/).waitFor()
})
