import { existsSync } from 'node:fs'
import { createServer } from 'node:http'
import { getRequestListener } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { createBackend } from './app'
import { attachMessageCentre } from './services/messages'

const port = Number(process.env.PORT ?? 5180)
const host = process.env.HOST ?? 'localhost'
const isDev = process.argv.includes('--dev')

const { app, town } = createBackend()

if (!isDev) {
  if (!existsSync('dist/index.html')) throw new Error('Build the app first: npm run build')
  app.use(
    '/*',
    serveStatic({
      root: 'dist',
      precompressed: true,
      onFound: (path, call) => {
        // A name with a digest never changes its content.
        call.header('cache-control', path.includes('/assets/') ? 'public, max-age=31536000, immutable' : 'no-cache')
      },
    }),
  )
  app.get('/pages/*', serveStatic({ path: 'dist/index.html', precompressed: true }))
}

const answer = getRequestListener(app.fetch)
const server = createServer(answer)
attachMessageCentre(server, town)

if (isDev) {
  const { createServer: createVite } = await import('vite')
  const vite = await createVite({ server: { middlewareMode: true, hmr: { server } }, appType: 'spa' })
  // The back-end answers first; what it doesn't know belongs to the app.
  server.removeAllListeners('request')
  const isBackend = /^\/(api|passLaborweb|sso|mc|app|apps|content|category|demo|u|cms|zhigonghunlian|map|reader)\//
  server.on('request', (request, response) => (isBackend.test(request.url ?? '') ? answer(request, response) : vite.middlewares(request, response)))
}

server.listen(port, host, () => console.log(`Velmora: http://${host}:${port}`))
