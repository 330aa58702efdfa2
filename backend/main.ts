import { forwardTo } from './forward'
import { readUpstreams } from './forward/upstreams'
import { hostApp } from './host'

// Set to nothing they are as good as unset.
const options = {
  port: Number(process.env.PORT || 5180),
  host: process.env.HOST || undefined,
  dev: process.argv.includes('--dev'),
}
const upstreams = readUpstreams(process.env)

async function start() {
  // Only here are the sample people and their services loaded at all.
  if (!upstreams) return (await import('./serve')).serve(options)
  const backend = forwardTo(upstreams, process.env)
  const hosted = await hostApp(backend, options)
  for (const gap of backend.gaps) console.warn(gap)
  return hosted
}

const { url, drain } = await start()
console.log(`Velmora: ${url}${upstreams ? `, forwarding to ${new URL(upstreams.gateway).host}` : ''}`)

/** The gateway has 60 s for an answer, also to a call that comes in last. */
const longestEnd = 70_000
let endsSince = 0
process.on('SIGTERM', () => {
  if (!endsSince) {
    endsSince = Date.now()
    setTimeout(() => process.exit(), longestEnd)
    void drain().then(() => process.exit())
    // A second signal ends the server at once, but the first may come twice: npm and tsx pass on what they get.
  } else if (Date.now() - endsSince > 1000) process.exit(1)
})
