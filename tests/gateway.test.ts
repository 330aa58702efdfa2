import { createServer, get } from 'node:http'
import type { AddressInfo } from 'node:net'
import sharp from 'sharp'
import { expect, onTestFinished, test } from 'vitest'
import { forwardTo } from '../backend/forward'
import type { Upstreams } from '../backend/forward/upstreams'
import { hostApp } from '../backend/host'
import { samplePassword } from '../backend/people'
import { readerSign } from '../backend/readerLink'
import { serve } from '../backend/serve'
import { md5 } from '../backend/town'
import { openPhone } from './app'
import { shown, shows, stored, tap, type } from './steps'
import { useApp } from './useApp'

const member = '13800002046'
const reader = { READER_LOGIN: 'https://books.invalid/api/oauth', READER_ACCOUNT: '7', READER_SALT: 'pepper' }

const { app, phone } = useApp()

/** The app's server as it runs before the federation's own. */
async function forwarder(upstreams: Upstreams, env = {}) {
  const { url, close } = await hostApp(forwardTo(upstreams, env))
  onTestFinished(close)
  return url
}

/** A server that answers everything with a page that tries to read the token, and tells what it was asked. */
async function otherServer(name: string) {
  const server = createServer((request, response) => {
    response.setHeader('content-type', request.url!.endsWith('.js') ? 'text/javascript' : 'text/html')
    response.setHeader('x-asked', `${name} ${request.url}`)
    response.end(
      `//<script>\ntry { document.title = localStorage.token } catch { document.title = 'shut out' }//</script>`,
    )
  })
  await new Promise<void>(resolve => server.listen(0, 'localhost', resolve))
  onTestFinished(() => void server.close())
  return `http://localhost:${(server.address() as AddressInfo).port}`
}

test('behind a gateway on another port a person logs in, uploads, hears a push, reads, and learns when it is down', async () => {
  const gateway = await serve()
  onTestFinished(gateway.close)
  const url = await forwarder({ gateway: gateway.url }, reader)
  const person = gateway.town.byPhone(member)!
  const { page, errors } = await openPhone(app.browser, { url, town: gateway.town }, { path: '/pages/tabbar/tabbar4' })
  const origins = new Set<string>()
  page.on('request', request => origins.add(new URL(request.url()).origin))
  const frames: string[] = []
  page.on('websocket', socket => socket.on('framereceived', ({ payload }) => frames.push(String(payload))))

  const logIn = async () => {
    await type(page, '请输入您的手机号', member)
    await type(page, '请输入密码', samplePassword)
    await tap(page, '登录')
  }

  await tap(page, '您好，请先登录')
  await logIn()
  await shown(page).getByRole('button', { name: '林小满' }).first().click()

  const photo = sharp({ create: { width: 800, height: 800, channels: 3, background: '#e00000' } })
  const buffer = await photo.jpeg().toBuffer()
  page.on('filechooser', chooser => chooser.setFiles({ name: 'photo.jpg', mimeType: 'image/jpeg', buffer }))
  await tap(page, /^头像/)
  await tap(page, '使用')
  await expect.poll(() => person.avatar).toMatch(/^\/u\/files\//)
  const avatar = shown(page).locator(`img[src$="${person.avatar}"]`)
  await expect.poll(() => avatar.evaluate((picture: HTMLImageElement) => picture.naturalWidth)).toBe(300)

  gateway.town.push(person.id, { id: 'notice7', msg: {} })
  await expect.poll(() => frames.join()).toContain('notice7')
  expect([...origins].filter(origin => origin !== url)).toEqual([])
  expect(errors).toEqual([])

  await page.route('https://books.invalid/**', route => route.fulfill({ body: '' }))
  await page.goto(`${url}/pages/webs/shuwu/shuwu?phone=${member}`)
  expect(await shown(page).locator('iframe').getAttribute('src')).toBe(
    `${reader.READER_LOGIN}?authType=1&serverType=2&id=7&userName=${member}&sign=${readerSign(member, 'pepper')}`,
  )

  gateway.close()
  await page.goto(`${url}/pages/user/login/login`)
  await logIn()
  await shows(page, '网络开小差了')
})

test('any of the servers signs an e-book link, but only for the number of a living login', async () => {
  const [first, second] = [await forwarder({ gateway: app.url }, reader), await forwarder({ gateway: app.url }, reader)]
  const logIn = async (ab: string) => {
    const body = new URLSearchParams({ ab, ac: md5(samplePassword) })
    const answer = await fetch(`${first}/sso/ssoUser/login/phone`, { method: 'POST', body })
    return { token: (await answer.json()).data.token, cookie: answer.headers.get('set-cookie')!.split(';')[0] }
  }
  const link = async (headers: Record<string, string>) =>
    (await fetch(`${second}/api/reader/link`, { method: 'POST', headers })).json()
  const [own, other] = [await logIn('13800002007'), await logIn('13800002011')]

  expect((await link(own)).data.url).toContain('userName=13800002007&')
  expect(await link({ token: own.token, cookie: other.cookie })).toMatchObject({ code: 1, data: null })
  expect(await link({ token: own.token })).toMatchObject({ code: 1, data: null })
  app.town.logOutEverywhere(app.town.byPhone('13800002007')!)
  expect(await link(own)).toMatchObject({ code: 401, data: null })
})

test('each address goes to its own server and to no other, and a missing setting is named', async () => {
  const [gateway, content, map] = await Promise.all(['gateway', 'content', 'map'].map(otherServer))
  const url = await forwarder({ gateway: `${gateway}/base`, content, map })
  // Not by fetch, which would tidy the paths.
  const asked = (path: string) =>
    new Promise(resolve => get(url, { path }, answer => resolve(answer.resume().headers['x-asked'])))
  const ways = {
    '/sso/ssoUser/login/phone': 'gateway /base/sso/ssoUser/login/phone',
    '/content/page?page=1': 'content /content/page?page=1',
    '/content-site/r/logo.png': 'content /r/logo.png',
    '/map/district?latitude=30': 'map /map/district?latitude=30',
    '/api/%2e%2e/../admin': 'gateway /base/admin',
    [`${content}/x`]: undefined,
    '/assets/gone.js': undefined,
  }
  for (const [path, way] of Object.entries(ways)) expect(await asked(path), path).toBe(way)

  const bare = await forwarder({ gateway })
  expect(await (await fetch(`${bare}/map/district`)).text()).toContain('VELMORA_MAP')
  expect(await (await fetch(`${bare}/api/reader/link`, { method: 'POST' })).text()).toContain('READER_SALT')
})

test("nothing forwarded runs under the app's origin", async () => {
  const url = await forwarder({ gateway: await otherServer('gateway') })
  const { page } = await openPhone(app.browser, { url, town: app.town }, { as: member })
  expect(await stored(page, 'token')).toBeTruthy()
  await expect(page.addScriptTag({ url: '/files/upload.js' })).rejects.toThrow()
  await page.goto(`${url}/files/upload.html`)
  expect(await page.title()).toBe('shut out')
})

test('the app runs no inline or foreign script, and stands in no frame of another site', async () => {
  const foreign = await otherServer('foreign')
  const page = await phone({ as: member })
  const refused = await page.evaluate(async foreign => {
    const breach = () =>
      new Promise<string>(resolve =>
        document.addEventListener('securitypolicyviolation', ({ blockedURI }) => resolve(blockedURI)),
      )
    document.body.insertAdjacentHTML('beforeend', '<img src="data:," onerror="document.title = localStorage.token">')
    const inline = await breach()
    document.body.append(Object.assign(document.createElement('script'), { src: `${foreign}/a.js` }))
    return [inline, await breach()]
  }, foreign)
  expect(refused).toEqual(['inline', `${foreign}/a.js`])

  await page.goto(foreign)
  const complaint = page.waitForEvent('console', message => message.text().includes('frame-ancestors'))
  await page.setContent(`<iframe src="${app.url}"></iframe>`)
  await complaint
})
