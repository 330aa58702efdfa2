import { createHash } from 'node:crypto'
import { readdirSync, statSync } from 'node:fs'
import type { Plugin } from 'vite'

/** Runs in the browser, beside the app. `shell` and `version` are filled in by the build. */
const worker = (version: string, shell: string[]) => `
const cacheName = 'velmora-${version}'
const shell = ${JSON.stringify(shell)}

self.addEventListener('install', event => event.waitUntil(caches.open(cacheName).then(cache => cache.addAll(shell))))
self.addEventListener('activate', event =>
  event.waitUntil(caches.keys().then(names => Promise.all(names.filter(name => name !== cacheName).map(name => caches.delete(name))))),
)
self.addEventListener('fetch', event => {
  const { request } = event
  const url = new URL(request.url)
  if (request.method !== 'GET' || url.origin !== location.origin) return
  if (request.mode === 'navigate') {
    // The newest page where the network answers soon, else the one that is kept.
    const kept = () => caches.match('/')
    const late = new Promise(resolve => setTimeout(resolve, 1500)).then(kept)
    if (url.pathname === '/' || url.pathname.startsWith('/pages/'))
      event.respondWith(Promise.race([fetch(request), late.then(page => page || fetch(request))]).catch(kept))
  } else if (/^\\/(assets|static)\\//.test(url.pathname))
    event.respondWith(
      caches.match(request).then(
        kept =>
          kept ||
          fetch(request).then(answer => {
            if (answer.ok) {
              const copy = answer.clone()
              event.waitUntil(caches.open(cacheName).then(cache => cache.put(request, copy)))
            }
            return answer
          }),
      ),
    )
})
`
/** The tabs, the lock before them, the routes, what a tap on the home tab does, and the messages. */
const isKept = /(tabbar\d|zhiwen)\.vue|areas\/(index|home\/actions)\.ts|store\/im\.ts/

/** The pictures that the tabs show, also where something is missing. */
const onTabs = /^static\/((newtab|my|tabbar|tabimg\/tab4)\/.*|dept\/banner|img\/(nomsg|smavt)|loading\/nopic)\.png$/

/** Writes the service worker that keeps the start page, the first code and the tabs on the phone. */
export const writeWorker: Plugin = {
  name: 'write-worker',
  apply: 'build',
  generateBundle(_, bundle) {
    const chunks = Object.values(bundle).filter(file => file.type === 'chunk')
    const wanted = new Set<string>()
    const take = (fileName: string) => {
      const chunk = chunks.find(other => other.fileName === fileName)
      if (!chunk || wanted.has(fileName)) return
      wanted.add(fileName)
      for (const style of chunk.viteMetadata?.importedCss ?? []) wanted.add(style)
      chunk.imports.forEach(take)
    }
    for (const { fileName, isEntry, moduleIds } of chunks)
      if (isEntry || moduleIds.some(id => isKept.test(id))) take(fileName)
    const pictures = readdirSync('public', { recursive: true }).map(String).sort()
    const shell = ['', ...wanted, ...pictures.filter(file => onTabs.test(file))].map(file => `/${file}`)
    // Pictures keep their names when they change.
    const sizes = pictures.map(file => statSync(`public/${file}`).size)
    const version = createHash('md5')
      .update([...shell, ...sizes].join())
      .digest('hex')
      .slice(0, 8)
    this.emitFile({ type: 'asset', fileName: 'sw.js', source: worker(version, shell) })
  },
}
