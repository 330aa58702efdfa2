/*
 * Builds the service worker that lets the app start from the phone's own copy. The build collects
 * the files needed for a start, derives a version from them and writes both into the worker's
 * text. In the browser, installing fetches those files first and the start page last, activating
 * deletes the caches of other versions, and from then on the fetch listener chooses between
 * network and cache. If one file fails to arrive, the installation fails as a whole and the worker
 * before it stays in charge.
 */
import { createHash } from 'node:crypto'
import { readdirSync, statSync } from 'node:fs'
import type { Plugin } from 'vite'

/**
 * Runs in the browser, beside the app. `version`, `shell` and `firstCode`, which only this version's start page names,
 * are filled in by the build.
 */
const worker = (version: string, shell: string[], firstCode: string) => `
const cacheName = 'velmora-${version}'
const shell = ${JSON.stringify(shell)}

// A page in place of a file is the notice of a closed or broken server, even where it comes as a success. A file without
// content was still being written there.
const isNoFile = ({ headers }) => /html/i.test(headers.get('content-type')) || headers.get('content-length') === '0'
// Either may also lie in the browser's own cache.
const fetchFile = request =>
  fetch(request).then(answer => (isNoFile(answer) ? fetch(request, { cache: 'reload' }) : answer))
const keep = (request, answer) => caches.open(cacheName).then(cache => cache.put(request, answer))

async function keepFile(path) {
  const answer = await fetchFile(path)
  if (!answer.ok || answer.redirected || isNoFile(answer)) throw new Error(path + ' did not arrive')
  await keep(path, answer)
}
async function keepStartPage(answer, mark) {
  const page = await answer.clone().text()
  if (!answer.ok || answer.redirected || !page.includes(mark)) throw new Error('the start page did not arrive')
  // Without the code that it names it would start nothing.
  const files = page.match(/\\/assets\\/[\\w.-]+/g)
  await Promise.all(files.map(async file => (await caches.match(file)) || keepFile(file)))
  await keep('/', answer)
}

self.addEventListener('install', event =>
  event.waitUntil(
    Promise.all(shell.map(keepFile))
      .then(() => fetch('/', { cache: 'no-cache' }))
      .then(answer => keepStartPage(answer, '${firstCode}')),
  ),
)
self.addEventListener('activate', event =>
  event.waitUntil(caches.keys().then(names => Promise.all(names.filter(name => name !== cacheName).map(name => caches.delete(name))))),
)
self.addEventListener('fetch', event => {
  const { request } = event
  const url = new URL(request.url)
  if (request.method !== 'GET' || url.origin !== location.origin) return
  if (request.mode === 'navigate') {
    // The newest page where the network answers soon, else the one that is kept. From the notice of a server that is
    // down, an app on the home screen would have no way back.
    const kept = () => caches.match('/')
    const newest = () => fetch(request).then(async answer => (answer.status >= 500 && (await kept())) || answer)
    const late = new Promise(resolve => setTimeout(resolve, 1500)).then(kept)
    if (url.pathname === '/' || url.pathname.startsWith('/pages/'))
      event.respondWith(Promise.race([newest(), late.then(page => page || newest())]).catch(kept))
  } else if (url.pathname === '/' && request.cache === 'no-cache')
    // The app asks so before it leaves for the newest version. That one then starts from here, however slow the line is.
    event.respondWith(
      fetch(request).then(async answer => {
        await keepStartPage(answer.clone(), 'id="app"').catch(() => {})
        return answer
      }),
    )
  else if (/^\\/(assets|static)\\//.test(url.pathname))
    event.respondWith(
      caches.match(request).then(kept =>
        // The app asks so for code that it can't read.
        kept && request.cache !== 'reload'
          ? kept
          : fetchFile(request).then(answer => {
              if (answer.ok && !isNoFile(answer)) event.waitUntil(keep(request, answer.clone()))
              return answer
            }),
      ),
    )
})
`
/** Beside the first code: the other tabs, the lock before them, the member's code, the routes, and what follows the first page. */
const keptCode = [
  'tabbar/tabbar1.vue',
  'tabbar/tabbar3.vue',
  'tabbar/tabbar4.vue',
  'zhiwen/zhiwen.vue',
  'codeCard/codeCard.vue',
  'areas/index.ts',
  'home/actions.ts',
  'src/settleIn.ts',
]

/** The pictures that the tabs show, also where something is missing. */
const onTabs = /^static\/((newtab|my|tabbar|tabimg\/tab4)\/.*|dept\/banner|img\/(nomsg|smavt)|loading\/nopic)\.png$/

/** Writes the service worker that keeps the start page, the first code and the tabs on the phone. */
export const writeWorker: Plugin = {
  name: 'write-worker',
  apply: 'build',
  // Runs when the chunks have their final names, which the worker has to list exactly.
  generateBundle(_, bundle) {
    const chunks = Object.values(bundle).filter(file => file.type === 'chunk')
    const wanted = new Set<string>()
    // Adds a chunk, its styles and, through itself, whatever it imports. Only static imports are
    // followed; code that is loaded on demand comes in through keptCode.
    const take = (fileName: string) => {
      const chunk = chunks.find(other => other.fileName === fileName)
      // An import may lie outside the bundle, and chunks may import each other: the second test
      // ends such a circle.
      if (!chunk || wanted.has(fileName)) return
      wanted.add(fileName)
      for (const style of chunk.viteMetadata?.importedCss ?? []) wanted.add(style)
      chunk.imports.forEach(take)
    }
    // The worker also looks for this name in the start page, to tell that the page belongs to the
    // same build as the files it has just kept.
    const firstCode = chunks.find(({ isEntry }) => isEntry)!.fileName
    take(firstCode)
    for (const name of keptCode) {
      // A module id can carry a query, as the parts of a Vue file do, so only what stands before
      // the question mark counts. The slash in front makes the folder match as a whole name.
      const chunk = chunks.find(({ moduleIds }) => moduleIds.some(id => id.split('?')[0].endsWith(`/${name}`)))
      // Stops the build, so that a moved or renamed file can't drop out of the kept ones
      // unnoticed.
      if (!chunk) this.error(`The phone is to keep ${name}, but there is no such code any more`)
      take(chunk.fileName)
    }
    // Sorted, because the order in which a folder is read may differ between machines and would
    // change the version.
    const pictures = readdirSync('public', { recursive: true }).map(String).sort()
    // The contents of public are served from the root, so a leading slash turns a file name into
    // its address: static/img/nomsg.png becomes /static/img/nomsg.png.
    const shell = [...wanted, ...pictures.filter(file => onTabs.test(file))].map(file => `/${file}`)
    // Pictures keep their names when they change, and a mended worker starts with nothing that an earlier one has kept.
    const sizes = pictures.map(file => statSync(`public/${file}`).size)
    // The worker's text is hashed with an empty version, since the version can't be part of its
    // own hash. The hash thus changes with the worker's code, the list of files and the size of
    // any picture, and its first eight digits name the cache.
    const version = createHash('md5')
      .update([worker('', shell, firstCode), ...sizes].join())
      .digest('hex')
      .slice(0, 8)
    // The name stays the same in every build, so the browser finds the new worker at the old
    // address and notices it by its changed text.
    this.emitFile({ type: 'asset', fileName: 'sw.js', source: worker(version, shell, firstCode) })
  },
}
