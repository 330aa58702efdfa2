/*
 * Playwright drives the app while its network is cut, its server is replaced by notices, or its
 * code arrives broken, and checks what the service worker and the browser's cache then give back.
 * Tests that only need to be offline use startApp directly. The others go through startBehind,
 * whose callback sees each request first and reads variables that the test flips between steps.
 * Where the worker matters, a test waits for it to be activated before it changes anything.
 */
import { createServer, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { createProxyServer } from 'httpxy'
import { expect, test } from 'vitest'
import { openPhone, startApp, type PhoneOptions } from './app'
import { shows, tap } from './steps'

/** The app behind another server, which may answer itself and then says so. */
async function startBehind(answers: (address: string, response: ServerResponse) => boolean) {
  const app = await startApp()
  const proxy = createProxyServer({ target: app.url })
  const front = createServer((request, response) => {
    // A callback that returns true has taken over the response, even if it ends it later; false
    // passes the request on to the app. The catch keeps a broken connection from becoming an
    // unhandled rejection.
    if (!answers(request.url!, response)) void proxy.web(request, response).catch(() => undefined)
  })
  // Port 0 lets the system pick a free one, so the address can be read only after listening has
  // begun.
  await new Promise<void>(resolve => front.listen(0, 'localhost', resolve))
  const url = `http://localhost:${(front.address() as AddressInfo).port}`
  return {
    url,
    // The phone shares the app's browser and data, but loads everything from the front server's
    // address.
    phone: async (options: PhoneOptions) => (await openPhone(app.browser, { url, town: app.town }, options)).page,
    async close() {
      await app.close()
      front.close()
    },
  }
}

test('without a network the app starts from what the phone has kept', async () => {
  const app = await startApp()
  const { page, context } = await app.phone({ keepsApp: true })
  // `ready` can resolve while the worker is still activating, so its state is checked too.
  await page.waitForFunction(() => navigator.serviceWorker.ready.then(({ active }) => active?.state === 'activated'))
  await context.setOffline(true)
  await page.reload()
  await page.getByRole('button', { name: '创新型' }).waitFor()
  // An image that is complete but has no natural width has failed to load.
  await expect
    .poll(() =>
      page.evaluate(
        () => [...document.images].filter(({ complete, naturalWidth }) => complete && !naturalWidth).length,
      ),
    )
    .toBe(0)
  await page.getByRole('button', { name: '我的家' }).click()
  await page.getByText('您好，请先登录').waitFor()

  // The lock holds there too.
  await page.evaluate(() => localStorage.setItem('switchs', 'true'))
  await page.reload()
  await page.getByRole('button', { name: '点击进行指纹识别' }).waitFor()
  await app.close()
})

test('a member shows the card and its code without a network', async () => {
  const app = await startApp()
  const { page, context } = await app.phone({ as: '13800002046', path: '/pages/tabbar/tabbar4', keepsApp: true })
  const code = page.getByAltText('会员卡的二维码')
  const showCode = page.getByRole('button', { name: '出示会员码' })
  // The code has to be shown once with a network, so that there is something to keep.
  await showCode.click()
  await code.waitFor()
  await page.waitForFunction(() => navigator.serviceWorker.ready.then(({ active }) => active?.state === 'activated'))
  await page.goBack()
  await context.setOffline(true)
  await page.reload()
  await showCode.click()
  await code.waitFor()

  // A success that brings no code doesn't take the kept one away.
  await context.setOffline(false)
  await context.route('**/generateQRcode', route => route.fulfill({ json: { code: 0, data: null } }))
  // The wait is set up before the reload and awaited after it. Only once the empty answer is in
  // does a visible code prove that the kept one stayed.
  const answer = page.waitForResponse('**/generateQRcode')
  await page.reload()
  await answer
  await code.waitFor()
  await app.close()
})

test('a second try leads from an old version into the new one, however slow the line is', async () => {
  // Empty means that the old version is still served. Once it is filled, the front server answers
  // start pages with it and the old code of the collection page with 404.
  let newPage = ''
  const app = await startBehind((address, response) => {
    const isGone = address.startsWith('/assets/myCollection')
    const isStartPage = address === '/' || address.startsWith('/pages/')
    if (!newPage || !(isGone || isStartPage)) return false
    if (isGone) response.writeHead(404).end()
    else setTimeout(() => response.writeHead(200, { 'content-type': 'text/html' }).end(newPage), 2000)
    return true
  })
  const page = await app.phone({ as: '13800002046', path: '/pages/tabbar/tabbar4', keepsApp: true })
  await page.waitForFunction(() => navigator.serviceWorker.ready.then(({ active }) => active?.state === 'activated'))
  await page.reload()
  // The page is fetched from the app itself, past the front server. The added meta element is the
  // only mark that tells the new version from the old.
  newPage = (await (await fetch(app.url)).text()).replace('<title>', '<meta name="next" /><title>')
  await tap(page, '我的收藏')
  await tap(page, '再试一次')
  // A meta element is never visible, so waiting for the default state would time out.
  await page.locator('meta[name=next]').waitFor({ state: 'attached' })
  await app.close()
})

test('a notice that comes in place of code is not kept, and one in place of the app not shown', async () => {
  let [isClosed, isDown] = [false, false]
  const app = await startBehind((address, response) => {
    // `isDown` covers every address, `isClosed` only the assets. The closing notice comes with
    // status 200 and may be cached for 600 seconds, so neither its status nor its age gives it
    // away.
    const isAnswered = isDown || (isClosed && address.startsWith('/assets/'))
    if (isDown) response.writeHead(502, { 'content-type': 'text/html' }).end('Bad Gateway')
    else if (isAnswered)
      response.writeHead(200, { 'content-type': 'text/html', 'cache-control': 'max-age=600' }).end('closed for today')
    return isAnswered
  })
  // Not on a page of the app, which would install the worker by itself.
  const page = await app.phone({ keepsApp: true, path: '/favicon.svg' })

  /** How the worker's installation ends. */
  const install = () =>
    page.evaluate(async () => {
      const { installing } = await navigator.serviceWorker.register('/sw.js')
      return new Promise(resolve =>
        installing!.addEventListener('statechange', () => {
          // Installation ends in one of these two states: redundant when it failed, activated when
          // it succeeded. The states between are passed over.
          if (/redundant|activated/.test(installing!.state)) resolve(installing!.state)
        }),
      )
    })
  isClosed = true
  expect(await install()).toBe('redundant')
  isClosed = false
  expect(await install()).toBe('activated')

  await page.reload()
  const [code] = /\/assets\/[^"]+\.js/.exec(await (await fetch(app.url)).text())!
  // The added query makes an address that nothing has cached yet. The second call uses the same
  // address, so it gets script only if the notice from the first was not kept.
  const typeOfCode = () =>
    page.evaluate(async path => (await fetch(path)).headers.get('content-type'), `${code}?not-kept-yet`)
  isClosed = true
  expect(await typeOfCode()).toContain('html')
  isClosed = false
  expect(await typeOfCode()).toContain('javascript')

  // The start page now gets a 502 as well, so what is shown must come from what the worker kept.
  isDown = true
  await page.goto(app.url)
  await shows(page, '关爱型')
  isDown = false

  // Where no worker stands between, the browser's own cache holds the notice.
  const other = await app.phone({ as: '13800002046', path: '/pages/tabbar/tabbar4' })
  await other.waitForLoadState('networkidle')
  isClosed = true
  await tap(other, '我的收藏')
  await shows(other, '页面没有打开')
  isClosed = false
  // The notice for this code may still lie in the browser's cache, so the second try must get past
  // it to the server.
  await tap(other, '再试一次')
  await shows(other, '工会专区')
  await app.close()
})

test('code that has come empty or cut off is asked for anew, though it may be kept for ever', async () => {
  // Says which addresses get which text instead of their code. With `isOnce` the rule drops itself
  // after one answer, so a repeated request reaches the real file.
  let broken: { code: RegExp; text: string; isOnce?: boolean } | undefined
  const asked: string[] = []
  const app = await startBehind((address, response) => {
    asked.push(address)
    const isAnswered = !!broken?.code.test(address)
    // Set before the branch, so that broken answers carry it too: the browser would reuse an empty
    // file without asking again.
    response.setHeader('cache-control', 'max-age=31536000, immutable')
    if (isAnswered) response.setHeader('content-type', 'text/javascript').end(broken!.text)
    if (isAnswered && broken!.isOnce) broken = undefined
    return isAnswered
  })
  const startCode = /^\/assets\/index-.*js/
  broken = { code: startCode, text: '' }
  const page = await app.phone({ as: '13800002046', path: '/pages/tabbar/tabbar4' })
  await page.waitForLoadState('networkidle')
  broken = undefined
  await page.reload()
  await shows(page, '我的收藏')

  // This text isn't empty but breaks off in the middle of a statement, so it can't be parsed.
  broken = { code: /^\/assets\/myCollection/, text: 'import {' }
  await tap(page, '我的收藏')
  await shows(page, '页面没有打开')
  broken = undefined
  await tap(page, '再试一次')
  await shows(page, '工会专区')

  // Emptied so that the count below concerns this phone alone.
  asked.length = 0
  const other = await app.phone({ path: '/pages/tabbar/tabbar4', keepsApp: true })
  await other.waitForFunction(() => navigator.serviceWorker.ready.then(({ active }) => active?.state === 'activated'))
  // Sound code is fetched once, by the page; the worker takes it from there.
  expect(asked.filter(address => startCode.test(address))).toHaveLength(1)
  await other.reload()
  const lengthOfCode = () => other.evaluate(async () => (await (await fetch('/assets/x.js')).text()).length)
  // The same address first yields nothing and then five characters. Length 5 on the second call
  // shows that the empty answer was not kept.
  broken = { code: /x\.js/, text: '' }
  expect(await lengthOfCode()).toBe(0)
  broken.text = 'sound'
  expect(await lengthOfCode()).toBe(5)

  // No page waits for what follows the first one, so nobody could ask for it.
  for (const text of ['', 'import {']) {
    broken = { code: /settleIn.*js/, text, isOnce: true }
    const late = await app.phone({ path: '/pages/tabbar/tabbar4' })
    const code = (await late.waitForResponse(/settleIn.*js/)).url()
    // `force-cache` takes a stored answer whatever its age. The broken texts are 0 and 8
    // characters long, so more than 100 means that sound code has replaced them.
    const kept = () =>
      late.evaluate(async url => (await (await fetch(url, { cache: 'force-cache' })).text()).length, code)
    await expect.poll(kept).toBeGreaterThan(100)
  }
  await app.close()
})
