import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button, content, shown, shows, tap } from './steps'
import { useApp } from './useApp'

const { app, phone } = useApp()

test.for([
  ['/pages/menus/gonghuiditu/gonghuiditu', '职工书屋', 120, 120],
  ['/pages/menus/gonghuiditu/gonghuiditu', '妈咪小屋', 68, 67],
  ['/pages/business/map/map', '母婴关怀室', 3, 3],
] as const)('%s shows the markers and cards of %s alone', async ([path, category, markers, cards]) => {
  const page = await phone({ path })
  await shown(page).locator('.kinds').getByRole('button', { name: category }).click()
  const count = (selector: string) => content(page).locator(selector).count()
  await expect
    .poll(() => Promise.all(['.leaflet-marker-icon', '.leaflet-tooltip', '.places button'].map(count)))
    .toEqual([markers, markers, cards])
})

test('a place goes to the phone’s map, but not without the phone’s position', async () => {
  const page = await phone({ path: '/pages/menus/gonghuiditu/gonghuiditu' })
  await tap(page, /^滨河区总工会 地址/)
  // This phone has no map of its own.
  await page.locator('dialog[open]').getByText('滨河区总工会').waitFor()
  await tap(page, '取消')
  await page.evaluate(() => void (navigator.geolocation.getCurrentPosition = (_, refuse) => refuse?.({} as never)))
  await tap(page, '查看更多>')
  await shows(page, '请开启位置信息')
})

const titlesIn = async (categoryId: number): Promise<string[]> => {
  const answer = await fetch(`${app.url}/content/list?categoryId=${categoryId}&num=1&pageSize=3`)
  return (await answer.json()).data.list.map(({ title }: { title: string }) => title)
}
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
    const held = new Promise<void>(resolve => (release = resolve))
    await page.route(slow, route => held.then(() => route.continue()))
    await Promise.all([page.waitForRequest(slow), page.getByRole(role, { name: '职工服务', exact: true }).click()])
    await page.getByRole(role, { name: '产业工会', exact: true }).click()
    const titles = await titlesIn(category)
    await expect.poll(() => titlesOn(page)).toEqual(titles)
    const late = page.waitForResponse(slow)
    release()
    await (await late).finished()
    await page.evaluate(() => new Promise(resolve => requestAnimationFrame(() => requestAnimationFrame(resolve))))
    expect(await titlesOn(page)).toEqual(titles)
  },
)

test('a lesson plays at a tap, and the next follows it', async () => {
  const page = await phone({ path: '/pages/minClassroom/classroomList/classroomList' })
  await tap(page, /桥牌/)
  await tap(page, /第1课/)
  await button(page, /第1课.*播放中/).waitFor()
  const video = content(page).locator('video')
  await expect.poll(() => video.evaluate((player: HTMLVideoElement) => player.currentTime)).toBeGreaterThan(0)
  await video.evaluate((player: HTMLVideoElement) => (player.currentTime = player.duration))
  await button(page, /第2课.*播放中/).waitFor()
  await button(page, /第1课.*未开始/).waitFor()
})
