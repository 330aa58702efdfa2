import type { CDPSession, Page } from 'playwright-core'
import { keptLogin, type Site, type startApp } from '../tests/app'
import { builtPages } from '../tests/pages/built'
import { groundOf, prepare } from '../tests/pages/visit'
import { samples } from '../tests/samples'

export const memoryNames: Record<string, [text: string, unit: string, wanted: string]> = {
  memoryHeap: ['objects after 100 pages of all areas', 'kB more', 'flat'],
  memoryNodes: ['nodes left of them', 'more', '0'],
  memoryListeners: ['listeners left of them', 'more', '0'],
  memoryTimers: ['timers left of them', 'more', '0'],
}

const member = '13800002046'
/** Nothing turns or ticks on it. */
const myTab = '/pages/tabbar/tabbar4'
/** Longer than any toast or short wait of a page. */
const lastWords = 5500

/** The same share of each area, spread over its pages. Tabs are never left, and some pages need their opener. */
function choosePaths(count: number) {
  const usable = builtPages.filter(({ path }) => !path.includes('/tabbar/') && !samples[path]?.from)
  const areas = [...new Set(usable.map(({ area }) => area))]
  const share = Math.ceil(count / areas.length)
  const ofAreas = areas.map(name => usable.filter(({ area }) => area === name))
  const turns = Array.from({ length: share }, (_, turn) =>
    ofAreas.map(pages => pages[Math.floor((turn * pages.length) / share)]!.path),
  )
  return turns.flat().slice(0, count)
}

/** A page's query, and what the phone must have kept for it: each is opened as the person of its sample. */
async function stopAt(path: string, site: Site) {
  const sample = { as: member, ...samples[path] }
  const { query, stored } = await prepare(sample, groundOf(site, sample.as))
  return { path, query, kept: { ...keptLogin(site.town, sample.as), ...stored } }
}

interface Running {
  timers: Set<number>
  calls: number
}
declare const running: Running

/** Runs in the browser before the app, and counts its timers and calls. */
function countRunning() {
  const running: Running = { timers: new Set(), calls: 0 }
  const { setTimeout, setInterval, clearTimeout, fetch } = window
  const counted = (timer: number) => {
    running.timers.add(timer)
    return timer
  }
  const end = (timer: number) => {
    running.timers.delete(timer)
    clearTimeout(timer)
  }
  Object.assign(window, {
    running,
    setTimeout(run: () => void, ms?: number) {
      const timer = counted(Number(setTimeout(ring, ms)))
      function ring() {
        end(timer)
        run()
      }
      return timer
    },
    setInterval: (run: () => void, ms?: number) => counted(Number(setInterval(run, ms))),
    clearTimeout: end,
    clearInterval: end,
    fetch(...call: Parameters<typeof fetch>) {
      running.calls++
      return fetch(...call).finally(() => running.calls--)
    },
  })
}

/** Shows a page in place of the one that is open, which is not asked, and waits until its calls have ended. */
const turnTo = (page: Page, path: string, query = {}, kept = {}) =>
  page.evaluate(
    async ({ path, query, kept }) => {
      for (const [key, value] of Object.entries(kept)) localStorage.setItem(key, JSON.stringify(value))
      const entry = { key: String(Math.random()), depth: 1, path, query }
      history[history.state.depth ? 'replaceState' : 'pushState'](entry, '', path)
      dispatchEvent(new PopStateEvent('popstate'))
      const patience = performance.now() + 5000
      for (let calmFrames = 0; calmFrames < 4; await new Promise(requestAnimationFrame)) {
        const isDrawn = document.querySelector('.page:not(.hidden) .page-body > *, dialog[open]')
        calmFrames = (isDrawn && !running.calls) || performance.now() > patience ? calmFrames + 1 : 0
      }
      document.querySelector('dialog[open]')?.dispatchEvent(new Event('cancel'))
    },
    { path, query, kept },
  )

/** Bytes of the script's heap without compiled code, which grows for as long as the engine finds something to speed up. */
async function weighObjects(session: CDPSession) {
  let text = ''
  const collect = ({ chunk }: { chunk: string }) => (text += chunk)
  session.on('HeapProfiler.addHeapSnapshotChunk', collect)
  await session.send('HeapProfiler.takeHeapSnapshot')
  session.off('HeapProfiler.addHeapSnapshotChunk', collect)

  const { snapshot, nodes } = JSON.parse(text)
  const fields: string[] = snapshot.meta.node_fields
  const [types]: [string[]] = snapshot.meta.node_types
  const [typeAt, sizeAt] = [fields.indexOf('type'), fields.indexOf('self_size')]
  let bytes = 0
  // What is native is the browser's own, such as its record of all calls for the inspector.
  for (let at = 0; at < nodes.length; at += fields.length)
    if (!['code', 'native'].includes(types[nodes[at + typeAt]]!)) bytes += nodes[at + sizeAt]
  return bytes
}

/** Opens and leaves 100 pages in one session, twice: the first round only fetches and warms their code. */
export async function measureMemory(app: Awaited<ReturnType<typeof startApp>>) {
  const stops: Awaited<ReturnType<typeof stopAt>>[] = []
  for (const path of choosePaths(100)) stops.push(await stopAt(path, app))
  const { page, context } = await app.phone({
    as: member,
    density: 1,
    path: myTab,
    before: page => page.addInitScript(countRunning),
  })
  await page.waitForEvent('websocket')
  const ownLogin = keptLogin(app.town, member)
  const session = await context.newCDPSession(page)

  async function round() {
    for (const { path, query, kept } of stops) await turnTo(page, path, query, kept)
    await turnTo(page, myTab, {}, ownLogin)
    // The person has changed under the socket, which now hears nothing and waits. This makes it connect anew.
    await page.evaluate(() => dispatchEvent(new Event('online')))
    await page.waitForTimeout(lastWords)
    // What the first collection frees may hold more.
    for (let time = 0; time < 3; time++) await session.send('HeapProfiler.collectGarbage')
    const { nodes, jsEventListeners } = await session.send('Memory.getDOMCounters')
    const timers = await page.evaluate(() => running.timers.size)
    return { nodes, jsEventListeners, timers, bytes: await weighObjects(session) }
  }
  const before = await round()
  const after = await round()
  await context.close()
  return {
    memoryHeap: (after.bytes - before.bytes) / 1000,
    memoryNodes: after.nodes - before.nodes,
    memoryListeners: after.jsEventListeners - before.jsEventListeners,
    memoryTimers: after.timers - before.timers,
  }
}
