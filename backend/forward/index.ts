import { Agent, type IncomingMessage, type ServerResponse } from 'node:http'
import { Agent as SecureAgent } from 'node:https'
import type { Socket } from 'node:net'
import { getRequestListener } from '@hono/node-server'
import { createProxyServer } from 'httpxy'
import type { Backend } from '../host'
import { dropSender, headersOf, tidyRequest } from './headers'
import { ReaderDesk, readerPath } from './reader'
import { destinationOf, redirectHere, type Upstreams } from './upstreams'

const patience = 60_000

/**
 * As many connections as there are calls, or a slow operation would hold up all others. Idle ones end before a server
 * closes them, since that would lose the call that is just on its way there.
 */
const connections = { keepAlive: true, timeout: 4_000 }
const agents = { 'http:': new Agent(connections), 'https:': new SecureAgent(connections) }

const isLogin = ({ method, url = '' }: IncomingMessage) =>
  method === 'POST' && /^\/sso\/ssoUser\/login|\/wxBind\//.test(url.split('?')[0])
/** In bytes, and far more than any. */
const longestLogin = 100_000

/** An answer's first bytes: all of it where it is short. The rest can be read after them. */
async function startOf(answer: IncomingMessage) {
  const parts: Buffer[] = []
  let length = 0
  for await (const part of answer.iterator({ destroyOnReturn: false })) {
    parts.push(part)
    length += part.length
    if (length > longestLogin) break
  }
  return Buffer.concat(parts)
}

/** The app's code all comes from the build. A sandboxed page that asks for its own counts as another site. */
const wantsCodeForApp = ({ headers }: IncomingMessage) =>
  !!headers['service-worker'] ||
  (headers['sec-fetch-site'] === 'same-origin' && /script|worker|worklet/.test(String(headers['sec-fetch-dest'])))

/**
 * An answer that breaks off is a failure of the network to every page. The head must go out first: a browser sends a
 * call again, also a payment, when its connection ends without a word.
 */
function fail(response: ServerResponse, target: string, reason: Error) {
  if (response.destroyed) return
  console.error(`${target} did not answer: ${reason.message}`)
  if (!response.headersSent) response.writeHead(502, { 'content-length': 1 }).flushHeaders()
  response.socket?.end()
}

/** The way to the message socket. Its phones try again for ever, so an outage leaves one line in the log: its address holds the token. */
function createSocketProxy(target: string) {
  const proxy = createProxyServer({ target, changeOrigin: true, xfwd: true, upgradeTimeout: patience })
  let isDown = false
  function tellOnce(reason: string) {
    if (!isDown) console.error(`${target} took no socket: ${reason}`)
    isDown = true
  }
  proxy.on('open', () => (isDown = false))
  proxy.on('proxyReqWs', call => call.once('response', ({ statusCode }) => tellOnce(`its status was ${statusCode}`)))
  proxy.on('error', ({ message }, _, phone) => {
    // A phone that has gone says nothing of the server.
    if (phone?.destroyed) return
    tellOnce(message)
    phone?.destroy()
  })
  return proxy
}

/** Passes the app's calls on to the federation's servers, which send no cross-origin headers. Keeps no state. */
export function forwardTo(upstreams: Upstreams, env: Record<string, string | undefined>) {
  const reader = new ReaderDesk(upstreams.gateway, env)
  const answerReader = getRequestListener(reader.api.fetch)
  const proxy = createProxyServer({
    changeOrigin: true,
    xfwd: true,
    proxyTimeout: patience,
    selfHandleResponse: true,
  })
  const isGateway = (target: string) => new URL(target).host === new URL(upstreams.gateway).host
  const running = new WeakMap<IncomingMessage, { target: string; isWatched: boolean }>()

  async function passOn(answer: IncomingMessage, request: IncomingMessage, response: ServerResponse) {
    const { target, isWatched } = running.get(request)!
    const status = answer.statusCode!
    if (status < 200) throw new Error(`its status was ${status}`)
    const headers = headersOf(answer.headers, isGateway(target))
    if (headers.location) headers.location = redirectHere(upstreams, target, request.url!, headers.location)
    const start = isWatched ? await startOf(answer) : undefined
    const cookie = start && reader.cookieFor(start.toString())
    if (cookie) headers['set-cookie'].push(cookie)
    if (status === 204) delete headers['content-length']
    // Sends the head at once. `flushHeaders` would write the bytes of a Chinese file name anew.
    response.writeHead(status, headers).write(start ?? Buffer.alloc(0))
    answer.pipe(response)
  }

  const sockets = createSocketProxy(upstreams.socket ?? `${upstreams.gateway}/mc`)

  proxy.on('proxyReq', (call, request, response) => {
    // While it is still connecting, it would have no longer than an idle connection.
    call.socket?.setTimeout(patience)
    // The proxy itself would end it without a reason.
    call.prependOnceListener('timeout', () => call.destroy(new Error(`it took over ${patience / 1000} s`)))
    call.once('upgrade', (_, socket) => {
      socket.destroy()
      fail(response, running.get(request)!.target, new Error('it changed the protocol'))
    })
  })
  proxy.on('proxyRes', (answer, request, response) => {
    const failed = (reason: Error) => fail(response, running.get(request)!.target, reason)
    answer.once('error', failed)
    passOn(answer, request, response).catch(failed)
  })

  function answer(request: IncomingMessage, response: ServerResponse) {
    if (wantsCodeForApp(request)) return response.writeHead(403).end()
    if (request.url === readerPath) return answerReader(request, response)
    if (request.url!.startsWith('/map/') && !upstreams.map) {
      response.writeHead(200, { 'content-type': 'application/json' })
      return response.end(JSON.stringify({ code: 1, msg: '无法确定所在区：服务器缺少设置 VELMORA_MAP', data: null }))
    }
    const { target, address } = destinationOf(upstreams, request.url!)
    const isForGateway = isGateway(target)
    const isWatched = isForGateway && !reader.missing.length && isLogin(request)
    running.set(request, { target, isWatched })
    request.url = address
    tidyRequest(request.headers, isForGateway)
    if (isWatched) request.headers['accept-encoding'] = 'identity'
    const agent = agents[new URL(target).protocol as keyof typeof agents]
    return proxy.web(request, response, { target, agent }).catch(reason => fail(response, target, reason))
  }

  const attach: Backend['attach'] = server =>
    server.on('upgrade', (request, socket: Socket, head) => {
      if (!request.url?.startsWith('/mc/ws?')) return
      request.url = request.url.slice('/mc'.length)
      dropSender(request.headers)
      void sockets.ws(request, socket, {}, head)
    })

  /** What won't work, for whoever starts the server. */
  const gaps = [
    ...(upstreams.map ? [] : ['VELMORA_MAP is not set: no position gets its district']),
    ...reader.missing.map(name => `${name} is not set: the e-book library stays closed`),
  ]
  return { answer, attach, gaps }
}
