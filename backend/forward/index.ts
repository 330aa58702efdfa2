import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Socket } from 'node:net'
import { buffer } from 'node:stream/consumers'
import { getRequestListener } from '@hono/node-server'
import { createProxyServer } from 'httpxy'
import type { Backend } from '../host'
import { ReaderDesk, readerPath } from './reader'
import { destinationOf, type Upstreams } from './upstreams'

const patience = 60_000
const isLogin = ({ method, url = '' }: IncomingMessage) =>
  method === 'POST' && /^\/sso\/ssoUser\/login|\/wxBind\//.test(url)

/** What another server says in these would hold for the app's whole address. */
const notPassedOn = ['service-worker-allowed', 'clear-site-data', 'strict-transport-security', 'alt-svc']

/** A forwarded page gets an origin of its own, away from the token. Browsers show no PDF in a sandbox. */
function disarm({ headers }: IncomingMessage) {
  for (const name of notPassedOn) delete headers[name]
  headers['x-content-type-options'] = 'nosniff'
  if (headers['content-type'] !== 'application/pdf')
    headers['content-security-policy'] = 'sandbox allow-scripts allow-forms allow-popups allow-downloads'
}

/** The app's code all comes from the build. A sandboxed page that asks for its own counts as another site. */
const wantsCodeForApp = ({ headers }: IncomingMessage) =>
  !!headers['service-worker'] ||
  (headers['sec-fetch-site'] === 'same-origin' && /script|worker|worklet/.test(String(headers['sec-fetch-dest'])))

/** The servers were made for an installed app, and may refuse what names a web page as its sender. */
function dropSender({ headers }: IncomingMessage) {
  delete headers.origin
  delete headers.referer
}

/**
 * An answer that breaks off is a failure of the network to every page. The head must go out first: a browser sends a
 * call again, also a payment, when its connection ends without a word.
 */
function fail(response: ServerResponse, target: string, reason: Error) {
  console.error(`${target} did not answer: ${reason.message}`)
  if (!response.headersSent) response.writeHead(502, { 'content-length': 1 }).flushHeaders()
  response.socket?.end()
}

/** Passes the app's calls on to the federation's servers, which send no cross-origin headers. Keeps no state. */
export function forwardTo(upstreams: Upstreams, env: Record<string, string | undefined>) {
  const reader = new ReaderDesk(upstreams.gateway, env)
  const answerReader = getRequestListener(reader.api.fetch)
  const proxy = createProxyServer({
    changeOrigin: true,
    xfwd: true,
    cookieDomainRewrite: '',
    proxyTimeout: patience,
    upgradeTimeout: patience,
  })
  const watchedLogins = new WeakSet<IncomingMessage>()

  async function passLoginOn(answer: IncomingMessage, response: ServerResponse) {
    const body = await buffer(answer)
    const cookie = reader.cookieFor(body.toString())
    if (cookie) answer.headers['set-cookie'] = [...(answer.headers['set-cookie'] ?? []), cookie]
    response.writeHead(answer.statusCode!, answer.headers).end(body)
  }

  proxy.on('proxyRes', (answer, request, response) => {
    disarm(answer)
    if (watchedLogins.has(request)) passLoginOn(answer, response).catch(() => response.destroy())
  })

  function answer(request: IncomingMessage, response: ServerResponse) {
    if (wantsCodeForApp(request)) return response.writeHead(403).end()
    if (request.url === readerPath) return answerReader(request, response)
    if (request.url!.startsWith('/map/') && !upstreams.map) {
      response.writeHead(200, { 'content-type': 'application/json' })
      return response.end(JSON.stringify({ code: 1, msg: '无法确定所在区：服务器缺少设置 VELMORA_MAP', data: null }))
    }
    const { target, address } = destinationOf(upstreams, request.url!)
    const isWatched = !reader.missing.length && isLogin(request)
    if (isWatched) {
      watchedLogins.add(request)
      request.headers['accept-encoding'] = 'identity'
    }
    request.url = address
    // The browser takes all the servers for one, but the gateway's cookies are for the gateway.
    if (target !== upstreams.gateway) delete request.headers.cookie
    dropSender(request)
    return proxy
      .web(request, response, { target, selfHandleResponse: isWatched })
      .catch(reason => fail(response, target, reason))
  }

  const attach: Backend['attach'] = server =>
    server.on('upgrade', (request, socket: Socket, head) => {
      if (!request.url?.startsWith('/mc/ws?')) return
      request.url = request.url.slice('/mc'.length)
      dropSender(request)
      const target = upstreams.socket ?? `${upstreams.gateway}/mc`
      proxy.ws(request, socket, { target }, head).catch(() => socket.destroy())
    })

  /** What won't work, for whoever starts the server. */
  const gaps = [
    ...(upstreams.map ? [] : ['VELMORA_MAP is not set: no position gets its district']),
    ...reader.missing.map(name => `${name} is not set: the e-book library stays closed`),
  ]
  return { answer, attach, gaps }
}
