import { existsSync, readdirSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http'
import { Server as Listener, type AddressInfo, type Socket } from 'node:net'
import { join } from 'node:path'
import { setImmediate as nextTurn, setTimeout as pause } from 'node:timers/promises'
import { getRequestListener } from '@hono/node-server'
import { Hono } from 'hono'
import { serveStatic } from 'hono/serve-static'

/** What stands behind the app: the local back-end, or the way to the federation's servers. */
export interface Backend {
  /** Whether it answers an address. Without this it gets all that is not the app's. */
  owns?: (address: string) => boolean
  answer: (request: IncomingMessage, response: ServerResponse) => unknown
  /** Takes the connections of the message socket. */
  attach: (server: Server) => unknown
}

export interface HostOptions {
  port?: number
  host?: string
  /** Serves the sources in place of the build. */
  dev?: boolean
}

const dist = process.env.DIST || 'dist'

/** The build carries the rest of the policy; a page can't say these of itself. */
const guardHeaders = {
  'content-security-policy': "frame-ancestors 'self'",
  'x-content-type-options': 'nosniff',
  'referrer-policy': 'strict-origin',
}

/** The build's own code, styles and pictures are never a page, and each line of their headers delays the start. */
const isPlainFile = (path: string) => /^\/(assets|static)\/[\w/.-]+\.(js|css|png|jpg|gif|webp)$/.test(path)

/** In one go, as a new build may put another file in its place. One without content is still being copied by someone. */
async function readWhole(path: string) {
  const file = await readFile(path).catch(() => undefined)
  return file?.length ? new Uint8Array(file) : null
}

function serveBuild() {
  if (!existsSync(`${dist}/index.html`)) throw new Error('Build the app first: npm run build')
  // A new build may take the folder over at any time.
  const firstCode = async () =>
    /<script type="module"[^>]* src="([^"]+)"/.exec(await readFile(`${dist}/index.html`, 'utf8'))?.[1]
  const files = new Hono()
  files.use(async (call, next) => {
    await next()
    // A name with a digest never changes its content.
    const isForEver = call.res.ok && call.req.path.startsWith('/assets/')
    call.header('cache-control', isForEver ? 'public, max-age=31536000, immutable' : 'no-cache')
    // The browser asks for it before it has read the page.
    if (call.req.path === '/') call.header('link', `<${await firstCode()}>; rel=modulepreload`)
  })
  const options = { join, getContent: readWhole, precompressed: true }
  files.on('GET', ['/', '/pages/*'], serveStatic({ ...options, root: dist, path: 'index.html' }))
  files.use(serveStatic({ ...options, root: dist }))
  return getRequestListener(files.fetch)
}

async function serveSources(server: Server) {
  const { createServer: createVite } = await import('vite')
  return (await createVite({ server: { middlewareMode: true, hmr: { server } }, appType: 'spa' })).middlewares
}

/** Tells the app's addresses by their first part. */
function appAddresses(dev: boolean) {
  const files = dev ? [...readdirSync('public'), 'src', 'node_modules', 'package.json'] : readdirSync(dist)
  const firstParts = new Set(['', 'pages', ...files])
  return (address: string) => firstParts.has(address.split(/[/?]/)[1]) || (dev && address.startsWith('/@'))
}

/** Dots that only a server further on would resolve: encoded, or with a parameter behind them. */
const hiddenDots = /(\/|%2f|%5c)(\.|%2e){2}(;|%3b|%2f|%5c|\/|$)/i

/** Load balancers keep idle connections for a minute: the call that is sent on one as it is closed here would be lost. */
const keepAliveTimeout = 75_000
/** How long a call may be on its way on a connection that seems idle, once the server is to end. */
const grace = 5_000

/** Serves the app and what stands behind it from one address. */
export async function hostApp(backend: Backend, { port = 0, host = 'localhost', dev = false }: HostOptions = {}) {
  const server = createServer({ keepAliveTimeout })
  const answerApp = dev ? await serveSources(server) : serveBuild()
  const isApp = appAddresses(dev)
  const { owns = address => !isApp(address) } = backend

  const running = new Set<ServerResponse>()
  server.on('request', (request, response) => {
    running.add(response.once('close', () => running.delete(response)))
    if (!server.listening) response.shouldKeepAlive = false
    if (!request.url?.startsWith('/')) return void response.writeHead(400).end()
    // Dots are resolved here, so that no server further on can be led out of its base path by them.
    const { pathname, search } = new URL(`http://app${request.url}`)
    if (hiddenDots.test(pathname)) return void response.writeHead(400).end()
    request.url = pathname + search
    if (!isPlainFile(pathname))
      for (const [name, value] of Object.entries(guardHeaders)) response.setHeader(name, value)
    void (owns(request.url) ? backend.answer(request, response) : answerApp(request, response))
  })
  const sockets = new Set<Socket>()
  server.on('upgrade', (request, socket: Socket) => {
    // The development server has a socket of its own; any other would stay open for ever.
    if (!dev && !request.url?.startsWith('/mc/ws?')) return void socket.destroy()
    sockets.add(socket.once('close', () => sockets.delete(socket)))
  })
  backend.attach(server)

  await new Promise<void>((resolve, reject) => server.once('error', reject).listen(port, host, resolve))
  return {
    url: `http://${host}:${(server.address() as AddressInfo).port}`,
    /** Takes no new connections, and is done when all calls have been answered. */
    async drain() {
      // First takes in whoever has knocked already.
      await nextTurn()
      // The server's own way would cut idle connections at once.
      const closed = new Promise<void>(resolve => Listener.prototype.close.call(server, () => resolve()))
      for (const response of running) response.shouldKeepAlive = false
      // The phones look for another server.
      for (const socket of sockets) socket.destroySoon()
      const answered = async () => {
        await pause(grace)
        while (running.size) await pause(100)
      }
      await Promise.race([closed, answered()])
    },
    close() {
      for (const socket of sockets) socket.destroy()
      server.closeAllConnections()
      server.close()
    },
  }
}
