/*
 * Measures how fast the app starts and answers taps on a browser slowed to a weak phone's pace.
 * slowPhone sets the limits, measurePhone attaches its listeners and only then loads the app, and
 * the start's figures are read before measureTaps leaves the home tab. The result is one flat
 * record under the same keys as phoneNames, so a kind of tap added to taps turns up in both.
 */
import type { Page } from 'playwright-core'
import type { startApp } from '../tests/app'

type App = Awaited<ReturnType<typeof startApp>>

const front = '.page:not(.hidden)'
const categories = `${front} .categories button`
const tab = (place: number) => `.tabs button:nth-child(${place})`
const backArrow = `${front} .bar-back`

/** From the home tab: what is tapped, and what leads back. */
const taps = {
  category: [categories, backArrow],
  'news tab': [tab(2), tab(1)],
  'benefits tab': [tab(3), tab(1)],
  'my tab': [tab(4), tab(1)],
  article: [`${front} .turner button:not([inert])`, backArrow],
}

export const phoneNames: Record<string, [text: string, unit: string, wanted: string]> = {
  transferred: ['transferred until the home tab is usable', 'kB', '65'],
  painted: ['first thing on the screen', 'ms', '400'],
  usable: ['home tab usable', 'ms', '950'],
  largest: ['largest picture', 'ms', '1300'],
  blocked: ['main thread blocked', 'ms', '120'],
  first: ['tap to a new page, first time', 'ms', '110'],
  ...Object.fromEntries(Object.keys(taps).map(name => [name, [`  ${name}`, 'ms', '']])),
  second: ['tap to a new page, second time', 'ms', '50'],
  back: ['back', 'ms', '40'],
}

/** Processor slowed 4 times, 1.6 Mbit/s, 150 ms, empty cache. */
export async function slowPhone(app: App, as?: string) {
  const { page, context } = await app.phone({ as, path: '/favicon.svg' })
  const session = await context.newCDPSession(page)
  await session.send('Network.enable')
  await session.send('Network.clearBrowserCache')
  // Throughput counts bytes per second: 200,000 × 8 is 1.6 Mbit/s down, 94,000 × 8 about 0.75
  // Mbit/s up.
  await session.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 150,
    downloadThroughput: 200_000,
    uploadThroughput: 94_000,
  })
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  return { page, context, session }
}

/**
 * From a tap to the end of the first frame in which the next page's own code has drawn: its skeleton, where records
 * are still on their way. Taps inside the page, so that the driver's own way there doesn't count.
 */
async function timeTap(page: Page, tapped: string) {
  // The function runs inside the page and can't see this module's constants, so both selectors are
  // handed over as arguments.
  const took = await page.evaluate(
    async ([tapped, front]) => {
      const left = document.querySelector(front)
      const from = performance.now()
      document.querySelector<HTMLElement>(tapped)!.click()
      // The old front page is remembered as an element: the loop ends only when another one has
      // taken its place and has something in its body.
      do await new Promise(requestAnimationFrame)
      while (document.querySelector(front) === left || !document.querySelector(`${front} .page-body > *`))
      // Frame callbacks run before the browser paints; a timer set from there lets that frame
      // finish before the clock is read.
      await new Promise(resolve => setTimeout(resolve))
      return performance.now() - from
    },
    [tapped, front],
  )
  // This pause stands outside the measured time and keeps one page change from running into the
  // next.
  await page.waitForTimeout(700)
  return took
}

const mean = (values: number[]) => values.reduce((sum, value) => sum + value) / values.length

async function measureTaps(page: Page) {
  const backs: number[] = []
  // Each tap is followed by its way back, as the next one starts from the home tab again. Both
  // rounds add to backs, so five kinds of tap give ten values.
  async function round() {
    const times: Record<string, number> = {}
    for (const [name, [there, back]] of Object.entries(taps)) {
      times[name] = await timeTap(page, there)
      backs.push(await timeTap(page, back))
    }
    return times
  }
  const first = await round()
  const second = await round()
  // The times by name come from the first round; the second round counts only through its mean.
  return { ...first, first: mean(Object.values(first)), second: mean(Object.values(second)), back: mean(backs) }
}

/** A stranger's first start on a slow phone, and five kinds of tap from there. */
export async function measurePhone(app: App) {
  const { page, context, session } = await slowPhone(app)
  let bytes = 0
  session.on('Network.dataReceived', ({ encodedDataLength }) => (bytes += encodedDataLength))
  session.on('Network.responseReceived', ({ response }) => (bytes += response.encodedDataLength))

  // Registered before the navigation, so it runs ahead of the page's own scripts.
  await page.addInitScript(() => {
    const seen = { blocked: 0, largest: 0 }
    Object.assign(globalThis, { seen })
    const observe = (type: string, note: (entry: PerformanceEntry) => unknown) =>
      new PerformanceObserver(list => list.getEntries().forEach(note)).observe({ type, buffered: true })
    // Only what exceeds 50 ms counts as blocking: a task of 180 ms adds 130.
    observe('longtask', ({ duration }) => (seen.blocked += Math.max(0, duration - 50)))
    // Later entries stand for larger content, so the last one to arrive is kept.
    observe('largest-contentful-paint', ({ startTime }) => (seen.largest = startTime))
  })
  // Returns once the navigation is committed, so that the polling below starts while the app is
  // still loading.
  await page.goto(app.url, { waitUntil: 'commit' })
  // The page's clock starts with the navigation, so its reading is the time since then, up to
  // about 10 ms late from polling. The length check matters because every is true for an empty
  // list.
  const usable = await page.evaluate(async categories => {
    const isReady = () => {
      const pictures = [...document.querySelectorAll<HTMLImageElement>(`${categories} img`)]
      return pictures.length > 0 && pictures.every(picture => picture.complete)
    }
    while (!isReady()) await new Promise(resolve => setTimeout(resolve, 10))
    return performance.now()
  }, categories)
  // Taken before the wait, so what loads afterwards isn't counted.
  const transferred = bytes / 1000
  await page.waitForTimeout(4000)
  const start = await page.evaluate(() => ({
    ...(globalThis as unknown as { seen: { blocked: number; largest: number } }).seen,
    painted: performance.getEntriesByName('first-contentful-paint')[0].startTime,
  }))
  const result = { transferred, usable, ...start, ...(await measureTaps(page)) }
  await context.close()
  return result
}
