/*
 * Checks what belongs to the app's window and not to one page: pulling down to refresh, foreign
 * addresses, and the fingerprint lock when code fails to load. The gestures go through the
 * browser's own touch input, so that its scrolling takes part as it does under a finger. The lock
 * test works through localStorage, blocked files and a reload, in that order.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { useApp } from './useApp'

const member = '13800002046'
const { app, phone } = useApp()

/** Draws a finger through the points; says whether the pull-down indicator showed before it let go. */
async function pulls(page: Page, [first, ...others]: [number, number][]) {
  // Touches sent over the DevTools protocol can scroll the page, which events made by a script
  // would not.
  const screen = await page.context().newCDPSession(page)
  const at = ([x, y]: [number, number]) => [{ x, y }]
  await screen.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(first!) })
  for (const point of others)
    await screen.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(point) })
  // The first callback still runs before the picture is drawn. By the second, the last move has
  // been painted.
  await page.evaluate(() => new Promise(resolve => requestAnimationFrame(() => requestAnimationFrame(resolve))))
  // Asked while the finger is down, since letting go starts the refresh or takes the ring away.
  const isShown = await page.locator('.pull-ring').isVisible()
  await screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  return isShown
}

test('a drag down refreshes the page, but no swipe that drifts and no list that scrolls by itself', async () => {
  const page = await phone()
  await page.getByRole('button', { name: '创新型' }).waitFor()
  await page.locator('.page-body').evaluate(body => {
    body.insertAdjacentHTML(
      'afterbegin',
      '<div id="inner" style="height: 500px; overflow: auto"><p style="height: 3000px"></div>',
    )
  })
  const down = [100, 130, 200, 300].map((y): [number, number] => [200, y])
  // Gives (350,100), (260,130), (170,200) and (80,300): 270 to the side against 200 down.
  const sideways = down.map(([, y], step): [number, number] => [350 - step * 90, y])

  expect(await pulls(page, sideways)).toBe(false)
  const refreshed = page.waitForRequest(request => request.resourceType() === 'fetch')
  expect(await pulls(page, down)).toBe(true)
  await refreshed
  // The ring must be gone before the next drag, which would otherwise see the old one.
  await page.locator('.pull-ring').waitFor({ state: 'detached' })

  // The inner list is now away from its top, so the same drag has to scroll it back and not
  // refresh the page.
  await page.locator('#inner').evaluate(inner => (inner.scrollTop = 2000))
  expect(await pulls(page, down)).toBe(false)
  expect(await page.locator('#inner').evaluate(inner => inner.scrollTop)).toBeLessThan(2000)
})

test('a plain link shows no foreign site under the name of the app, also after a reload', async () => {
  const page = await phone({ path: '/pages/webs/b/b?url=https://example.org/' })
  await page.getByText('这个地址打不开').waitFor()
  await page.reload()
  await page.getByText('这个地址打不开').waitFor()
  expect(await page.locator('iframe').count()).toBe(0)
})

test.each([
  ['its own code', /\/assets\/zhiwen-[^/]*\.js/],
  ['any code but the first', /\/assets\/(?!index-|rolldown-)[^/]*\.js/],
])('the fingerprint lock holds while %s does not arrive', async (_, code) => {
  const page = await phone({ as: member, path: '/pages/user/edit/edit' })
  await page.getByText('林小满').first().waitFor()
  // Set once the page has loaded, so the lock takes hold at the reload below, when the code is
  // already blocked.
  await page.evaluate(() => localStorage.setItem('switchs', 'true'))
  await page.route(code, route => route.abort())
  await page.reload()
  await page.getByText('页面没有打开').waitFor()

  await page.getByRole('button', { name: '返回' }).click()
  // Tries the browser's way back after the button's. Both must end at the lock, with no other page
  // left beneath it.
  await page.goBack()
  await page.waitForURL(`${app.url}/pages/user/zhiwen/zhiwen`)
  expect(await page.locator('.page').count()).toBe(1)

  await page.unroute(code)
  await page.getByRole('button', { name: '再试一次' }).click()
  await page.getByText('点击进行指纹识别').waitFor()
  // Getting the lock's code at last must show the lock, not the member's data behind it.
  expect(await page.getByText('林小满').count()).toBe(0)
})
