import { existsSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { getRequestListener } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { createBackend } from './app'
import { attachMessageCentre } from './services/messages'

const dist = process.env.DIST ?? 'dist'

/** Serves the app and its local back-end from one address: the built app, or the sources while working on it. */
export async function serve({ port = 0, host = 'localhost', dev = false } = {}) {
  const { app, town, isBackend } = createBackend()
  if (!dev) {
    if (!existsSync(`${dist}/index.html`)) throw new Error('Build the app first: npm run build')
    app.use(
      '/*',
      serveStatic({
        root: dist,
        precompressed: true,
        // A name with a digest never changes its content.
        onFound: (path, call) =>
          call.header('cache-control', path.includes('/assets/') ? 'public, max-age=31536000, immutable' : 'no-cache'),
      }),
    )
    app.get('/pages/*', serveStatic({ path: `${dist}/index.html`, precompressed: true }))
  }
  const server = createServer()
  const answer = getRequestListener(app.fetch)
  if (dev) {
    const { createServer: createVite } = await import('vite')
    const vite = await createVite({ server: { middlewareMode: true, hmr: { server } }, appType: 'spa' })
    server.on(
      'request',
      (request, response) =>
        void (isBackend(request.url ?? '') ? answer(request, response) : vite.middlewares(request, response)),
    )
  } else server.on('request', answer)
  attachMessageCentre(server, town)

  await new Promise<void>((resolve, reject) => server.once('error', reject).listen(port, host, resolve))
  const url = `http://${host}:${(server.address() as AddressInfo).port}`
  return { url, town, close: () => (server.closeAllConnections(), server.close()) }
}
