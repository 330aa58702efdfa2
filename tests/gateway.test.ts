/*
 * Runs the app's server in front of other servers, as it forwards to a gateway and to servers for
 * content, maps and sockets. The tests start small servers that answer well, badly or late, point
 * a forwarder at them through host or forwarder, and look at what gets through in both directions.
 * Some go through a browser, others by bare calls, where a client would tidy the path or the
 * answer. What a test starts is closed by onTestFinished, so the helpers must be called within a
 * running test.
 */
import dns from 'node:dns'
import { createServer, get, type IncomingMessage, type ServerResponse } from 'node:http'
import { connect, createServer as createPlainServer, type AddressInfo, type Server } from 'node:net'
import { text } from 'node:stream/consumers'
import sharp from 'sharp'
import { WebSocket } from 'ws'
import { expect, onTestFinished, test, vi } from 'vitest'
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
/**
 * Names under .invalid never resolve, so the browser can reach this address only through a route.
 */
const reader = { READER_LOGIN: 'https://books.invalid/api/oauth', READER_ACCOUNT: '7', READER_SALT: 'pepper' }

const { app, phone } = useApp()

/** The app's server as it runs before the federation's own. */
async function host(upstreams: Upstreams, env = {}) {
  // The forwarder runs in this very process, which lets tests below replace fetch, dns.lookup and
  // console.error under it.
  const hosted = await hostApp(forwardTo(upstreams, env))
  onTestFinished(hosted.close)
  return hosted
}
const forwarder = async (upstreams: Upstreams, env = {}) => (await host(upstreams, env)).url

async function listen(server: Server) {
  // Port 0 lets the system pick a free one. The address can be read only once the server listens,
  // hence the wait.
  await new Promise<void>(resolve => server.listen(0, 'localhost', resolve))
  onTestFinished(() => void server.close())
  return `http://localhost:${(server.address() as AddressInfo).port}`
}

/** A server that answers everything with a page that tries to read the token, and tells what it was asked. */
function otherServer(name: string) {
  const server = createServer((request, response) => {
    response.setHeader('content-type', request.url!.endsWith('.js') ? 'text/javascript' : 'text/html')
    // This header tells the caller which server was asked, by what path, and whether the token
    // came along. An answer without it came from none of these servers.
    response.setHeader('x-asked', `${name} ${request.url}${request.headers.token ? ' with the token' : ''}`)
    // These two headers forbid showing the page in a frame. A test below frames it all the same,
    // so they must not reach the browser as they are.
    response.setHeader('x-frame-options', 'DENY')
    response.setHeader('content-security-policy', "frame-ancestors 'none'")
    // The text is valid both as a script and as a page. To JavaScript the tags are comments, and
    // to HTML they enclose the script. Where localStorage can't be read, the title becomes "shut
    // out".
    response.end(
      `//<script>\ntry { document.title = localStorage.token } catch { document.title = 'shut out' }//</script>`,
    )
  })
  return listen(server)
}

test('behind a gateway on another port a person logs in, uploads, hears a push, reads, and learns when it is down', async () => {
  // The test closes this gateway halfway, so it takes one of its own and leaves the shared app
  // alone.
  const gateway = await serve()
  onTestFinished(gateway.close)
  const url = await forwarder({ gateway: gateway.url }, reader)
  const person = gateway.town.byPhone(member)!
  const { page, errors } = await openPhone(app.browser, { url, town: gateway.town }, { path: '/pages/tabbar/tabbar4' })
  const origins = new Set<string>()
  // Collects the origins of the page's requests from here on. Later the forwarder's must be the
  // only one, for the browser isn't to call the gateway directly.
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

  // The picture is 800 pixels wide and comes back as 300, so it is made smaller on the way.
  const photo = sharp({ create: { width: 800, height: 800, channels: 3, background: '#e00000' } })
  const buffer = await photo.jpeg().toBuffer()
  page.on('filechooser', chooser => chooser.setFiles({ name: 'photo.jpg', mimeType: 'image/jpeg', buffer }))
  await tap(page, /^头像/)
  await tap(page, '使用')
  // The gateway's town lives in this process, so its record can be read directly. It changes only
  // when the upload is done, hence the poll.
  await expect.poll(() => person.avatar).toMatch(/^\/u\/files\//)
  const avatar = shown(page).locator(`img[src$="${person.avatar}"]`)
  await expect.poll(() => avatar.evaluate((picture: HTMLImageElement) => picture.naturalWidth)).toBe(300)

  // The push starts in the gateway's town and has to pass the forwarder's socket to show among the
  // frames.
  gateway.town.push(person.id, { id: 'notice7', msg: {} })
  await expect.poll(() => frames.join()).toContain('notice7')
  expect([...origins].filter(origin => origin !== url)).toEqual([])
  expect(errors).toEqual([])

  // The route is set on the context because the books open in a new page, which a route on this
  // page wouldn't cover.
  await page.context().route('https://books.invalid/**', route => route.fulfill({ body: '' }))
  await page.goto(`${url}/pages/webs/shuwu/shuwu?phone=${member}`)
  // The popup is waited for together with the tap, as it may open before the tap returns.
  const [books] = await Promise.all([page.waitForEvent('popup'), tap(page, '进入职工书屋')])
  await books.waitForURL(/books/)
  expect(books.url()).toBe(
    `${reader.READER_LOGIN}?authType=1&serverType=2&id=7&userName=${member}&sign=${readerSign(member, 'pepper')}`,
  )

  // Only the gateway goes. The forwarder still runs and serves the login page, so the page itself
  // has to tell that the network is down.
  gateway.close()
  await page.goto(`${url}/pages/user/login/login`)
  await logIn()
  await shows(page, '网络开小差了')
})

test('any of the servers signs an e-book link, but only for the number of a living login', async () => {
  // The login goes through the first server and the link is asked of the second, so the second
  // can't rely on anything the first has kept of the login.
  const [first, second] = [await forwarder({ gateway: app.url }, reader), await forwarder({ gateway: app.url }, reader)]
  const logIn = async (ab: string) => {
    const body = new URLSearchParams({ ab, ac: md5(samplePassword) })
    const answer = await fetch(`${first}/sso/ssoUser/login/phone`, { method: 'POST', body })
    // Of the cookie only the part before the first semicolon is kept, its name and value, as a
    // browser would send it back.
    return { token: (await answer.json()).data.token, cookie: answer.headers.get('set-cookie')!.split(';')[0] }
  }
  const link = async (headers: Record<string, string>) =>
    (await fetch(`${second}/api/reader/link`, { method: 'POST', headers })).json()
  const [own, other] = [await logIn('13800002007'), await logIn('13800002011')]

  // It may be that the gateway takes no connection for a moment.
  const { fetch: ask } = globalThis
  let isBusy = true
  // The forwarder's calls pass through this mock too. The real fetch was taken out beforehand, as
  // calling it by its global name in here would lead back into the mock.
  const late = vi.spyOn(globalThis, 'fetch').mockImplementation(async (address, call) => {
    // Only the first query for the login fails, with the cause of a connection that timed out.
    // Other calls, and the same query after that, go through.
    if (!isBusy || address !== `${app.url}/sso/ssoUser/query`) return ask(address, call)
    isBusy = false
    throw new TypeError('fetch failed', { cause: { code: 'UND_ERR_CONNECT_TIMEOUT' } })
  })
  expect((await link(own)).data.url).toContain('userName=13800002007&')
  late.mockRestore()
  // Shows that the failure did happen, and so that the link came from a second try.
  expect(isBusy).toBe(false)
  // The token of one person with the cookie of another gives no link, and neither does a token
  // without a cookie.
  expect(await link({ token: own.token, cookie: other.cookie })).toMatchObject({ code: 1, data: null })
  expect(await link({ token: own.token })).toMatchObject({ code: 1, data: null })
  // The same pair that worked above is refused with 401 once the login has ended, so a link needs
  // more than a token and a cookie that fit together.
  app.town.logOutEverywhere(app.town.byPhone('13800002007')!)
  expect(await link(own)).toMatchObject({ code: 401, data: null })
})

test('each address goes to its own server and to no other, and a missing setting is named', async () => {
  const [gateway, content, map] = await Promise.all(['gateway', 'content', 'map'].map(otherServer))
  // The gateway has a path of its own, /base, which must stay in front of whatever is forwarded to
  // it.
  const url = await forwarder({ gateway: `${gateway}/base`, content, map })
  // Not by fetch, which would tidy the paths.
  const asked = (path: string) =>
    new Promise(resolve =>
      get(url, { path, headers: { token: 't' } }, answer => resolve(answer.resume().headers['x-asked'])),
    )
  // Where undefined stands, none of the three servers may be asked. In /api/%2e%2e/../admin the
  // coded dots count as "..", so the path shrinks to /admin, still below /base. Paths with a coded
  // slash or a semicolon after the dots go nowhere, nor does a whole address in place of a path.
  // Only the gateway gets the token, and /content-site is cut off before its server is asked.
  const ways = {
    '/sso/ssoUser/login/phone': 'gateway /base/sso/ssoUser/login/phone with the token',
    '/content/page?page=1': 'content /content/page?page=1',
    '/content-site/r/logo.png': 'content /r/logo.png',
    '/map/district?latitude=30': 'map /map/district?latitude=30',
    '/api/%2e%2e/../admin': 'gateway /base/admin with the token',
    '/api/..%2f..%2fadmin': undefined,
    '/api/..;/..;/admin': undefined,
    '/api/..%3b/admin': undefined,
    [`${content}/x`]: undefined,
    '/assets/gone.js': undefined,
  }
  for (const [path, way] of Object.entries(ways)) expect(await asked(path), path).toBe(way)

  // Without the addresses and the reader's settings, the answer has to name the setting that is
  // lacking.
  const bare = await forwarder({ gateway })
  expect(await (await fetch(`${bare}/map/district`)).text()).toContain('VELMORA_MAP')
  expect(await (await fetch(`${bare}/api/reader/link`, { method: 'POST' })).text()).toContain('READER_SALT')
})

test('no odd call and no odd answer ends the server', async () => {
  // Each answer but the first is odd in one way: a trailer that is announced without chunks, a
  // control character in the reason, a status below 100, a change of protocol that nobody asked
  // for, and a body of two bytes that never comes.
  const answers: Record<string, string> = {
    usual: 'HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nhi',
    trailer: 'HTTP/1.1 200 OK\r\nTrailer: x\r\nContent-Length: 2\r\n\r\nhi',
    reason: 'HTTP/1.1 200 O\x01K\r\nContent-Length: 2\r\n\r\nhi',
    status: 'HTTP/1.1 099 Odd\r\nContent-Length: 2\r\n\r\nhi',
    protocol: 'HTTP/1.1 101 Other\r\nConnection: upgrade\r\nUpgrade: x\r\n\r\n',
    cut: 'HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\n',
  }
  // A plain socket server writes these answers byte by byte, and picks one by the word after /x/
  // in the path.
  const gateway = createPlainServer(socket =>
    socket.once('data', call => socket.end(answers[/^GET \/x\/(\w+)/.exec(String(call))![1]])),
  )
  const { port } = new URL(await forwarder({ gateway: await listen(gateway) }))
  const ask = async (path: string, header = 'Accept: */*') => {
    const socket = connect(Number(port), 'localhost')
    socket.write(`GET /x/${path} HTTP/1.1\r\nHost: app\r\nConnection: close\r\n${header}\r\n\r\n`)
    // Connection: close ends the stream, so the whole answer can be read. Characters 9 to 11 of it
    // are the status, as in "HTTP/1.1 200".
    return (await text(socket)).slice('HTTP/1.1 '.length, 'HTTP/1.1 200'.length)
  }
  // Node throws when a Trailer header is written to a message without chunks, so it can't simply
  // be passed on in a call or an answer.
  expect(await ask('usual', 'Trailer: x')).toBe('200')
  // What can't be passed on becomes a 502. The cut answer keeps its 200, as only its body is
  // missing. The usual one comes last, to show that the server still runs after the others.
  const statuses = { trailer: '200', reason: '200', status: '502', protocol: '502', cut: '200', usual: '200' }
  for (const [path, status] of Object.entries(statuses)) expect(await ask(path), path).toBe(status)
})

test('slow calls hold up no other, and have their answers before the server ends', async () => {
  const held: ServerResponse[] = []
  // Slow calls are only put aside, and stay open until the test answers them.
  const gateway = createServer((request, response) =>
    request.url === '/x/slow' ? void held.push(response) : response.end('quick'),
  )
  const { url, drain } = await host({ gateway: await listen(gateway) })
  const ask = (path: string) =>
    new Promise<string>((resolve, reject) =>
      get(url + path, { agent: false }, (answer: IncomingMessage) => resolve(text(answer))).on('error', reject),
    )
  // agent: false gives each call a connection of its own, so the test's side sets no limit to how
  // many are open.
  const slow = Array.from({ length: 300 }, () => ask('/x/slow'))
  // The quick call has to pass while the slow ones are open. A fixed number of connections to the
  // gateway would make it wait behind them.
  expect(await ask('/x/quick')).toBe('quick')
  // The closing may start only when the 300 calls have reached the gateway; one still on its way
  // could be turned down.
  await expect.poll(() => held.length).toBe(300)

  // The end isn't awaited here: it comes after the held answers, which are given further down, so
  // waiting now would last forever.
  const end = drain()
  // Who knocks in the very moment of the closing may still get in, or be reset.
  await expect.poll(() => ask('/x/quick').catch(({ code }) => code)).toBe('ECONNREFUSED')
  for (const response of held) response.end('late')
  // The set folds 300 equal answers into one, and a single lost call would reject the whole.
  expect(new Set(await Promise.all(slow))).toEqual(new Set(['late']))
  await end
})

test('a gateway that takes no connection for a moment is waited for', async () => {
  const gateway = new URL(await listen(createServer((_, response) => response.end('late'))))
  // Under this name the gateway can be found only through the lookup below, which takes 4.5
  // seconds for it.
  gateway.hostname = 'gateway.invalid'
  const url = await forwarder({ gateway: gateway.origin })
  // Takes the real lookup before it is replaced. The rest of the arguments, with the callback
  // among them, are handed on to it, so the caller gets its answer as usual, only later.
  const { lookup } = dns
  // A connection that waits for its address is as far as one that nobody takes.
  const slow = (name: string, ...rest: unknown[]) =>
    name === gateway.hostname
      ? void setTimeout(() => Reflect.apply(lookup, dns, ['localhost', ...rest]), 4500)
      : Reflect.apply(lookup, dns, [name, ...rest])
  vi.spyOn(dns, 'lookup').mockImplementation(slow as typeof lookup)
  onTestFinished(() => void vi.restoreAllMocks())
  expect(await (await fetch(`${url}/x`)).text()).toBe('late')
})

test('a socket server that is dead or refuses leaves one line in the log, and no token in it', async () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  onTestFinished(() => log.mockRestore())
  // A port that was open and is closed again has nobody listening, so a connection to it is
  // refused.
  const closed = createPlainServer()
  const dead = await listen(closed)
  closed.close()
  const refusing = await listen(createServer().on('upgrade', (_, socket) => socket.end('HTTP/1.1 403 No\r\n\r\n')))
  for (const socket of [dead, refusing]) {
    const url = await forwarder({ gateway: app.url, socket: socket.replace('http', 'ws') })
    const attempt = () =>
      new Promise(resolve => new WebSocket(`${url}/mc/ws?token=secret`).on('error', resolve).on('open', resolve))
    // An attempt also ends when the socket opens, so a wrong success fails here instead of
    // hanging. Each server is tried twice, one attempt after the other.
    for (const wasRefused of [await attempt(), await attempt()]) expect(wasRefused).toBeInstanceOf(Error)
  }
  // Four attempts leave two lines: the second failure of the same server isn't told again.
  expect(log.mock.calls.map(([line]) => line)).toEqual([
    expect.stringMatching(/^ws:\S+ took no socket: .*ECONNREFUSED/),
    expect.stringMatching(/^ws:\S+ took no socket: .*403/),
  ])
})

test("nothing forwarded runs under the app's origin", async () => {
  const url = await forwarder({ gateway: await otherServer('gateway') })
  const { page } = await openPhone(app.browser, { url, town: app.town }, { as: member })
  // Without a token in the storage, the checks below would prove nothing.
  expect(await stored(page, 'token')).toBeTruthy()
  // The server sends this address as JavaScript, so it is the app's side that keeps it from
  // running as a script.
  await expect(page.addScriptTag({ url: '/files/upload.js' })).rejects.toThrow()
  // In the app's frames it is shown, whatever its server says of frames.
  await page.evaluate(() => document.body.insertAdjacentHTML('beforeend', '<iframe src="/files/upload.html"></iframe>'))
  // The title shows that the framed script did run, but was refused the storage.
  await expect.poll(() => page.frames().at(-1)!.title()).toBe('shut out')
  // The same must hold when the file is opened by itself, with no frame to restrict it.
  await page.goto(`${url}/files/upload.html`)
  expect(await page.title()).toBe('shut out')
})

test('the app runs no inline or foreign script, and stands in no frame of another site', async () => {
  const foreign = await otherServer('foreign')
  const page = await phone({ as: member })
  const refused = await page.evaluate(async foreign => {
    // Each call waits for the next violation. An earlier listener stays on, but its promise is
    // settled and takes no second value.
    const breach = () =>
      new Promise<string>(resolve =>
        document.addEventListener('securitypolicyviolation', ({ blockedURI }) => resolve(blockedURI)),
      )
    // The picture is broken on purpose: its error would run the inline handler, if the page
    // allowed one.
    document.body.insertAdjacentHTML('beforeend', '<img src="data:," onerror="document.title = localStorage.token">')
    const inline = await breach()
    document.body.append(Object.assign(document.createElement('script'), { src: `${foreign}/a.js` }))
    return [inline, await breach()]
  }, foreign)
  expect(refused).toEqual(['inline', `${foreign}/a.js`])

  // The page set below keeps the foreign origin, so the app would stand in a frame of another
  // site. The complaint is waited for from before the frame appears.
  await page.goto(foreign)
  const complaint = page.waitForEvent('console', message => message.text().includes('frame-ancestors'))
  await page.setContent(`<iframe src="${app.url}"></iframe>`)
  await complaint
})
