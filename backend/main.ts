import { forwardTo } from './forward'
import { readUpstreams } from './forward/upstreams'
import { hostApp } from './host'

const options = { port: Number(process.env.PORT ?? 5180), host: process.env.HOST, dev: process.argv.includes('--dev') }
const upstreams = readUpstreams(process.env)

if (upstreams) {
  const backend = forwardTo(upstreams, process.env)
  const { url } = await hostApp(backend, options)
  console.log(`Velmora: ${url}, forwarding to ${new URL(upstreams.gateway).host}`)
  for (const gap of backend.gaps) console.warn(gap)
} else {
  // Only here are the sample people and their services loaded at all.
  const { serve } = await import('./serve')
  console.log(`Velmora: ${(await serve(options)).url}`)
}
