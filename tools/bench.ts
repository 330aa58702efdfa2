import type { Page } from 'playwright-core'
import { startApp } from '../tests/app'
import { chatNames, measureChat } from './benchChat'

/** Measures the built app on a slow phone: processor slowed 4 times, 1.6 Mbit/s, 150 ms, empty cache. Prints the median of several runs. */
const runs = Number(process.argv[2] ?? 5)
const app = await startApp()

/** From a tap to the end of the first frame that shows what was wanted. Taps inside the page, so that the driver's own way there doesn't count. */
const tapUntil = (page: Page, tapped: string, wanted: string) =>
  page.evaluate(
    async ([tapped, wanted]) => {
      const from = performance.now()
      document.querySelector<HTMLElement>(tapped!)!.click()
      do await new Promise(resolve => requestAnimationFrame(resolve))
      while (!document.querySelector(wanted!))
      await new Promise(resolve => setTimeout(resolve))
      return performance.now() - from
    },
    [tapped, wanted],
  )

const categories = '.page:not(.hidden) .categories button'
const onMenu = '.page:not(.hidden) .menu-grid button'
const back = '.page:not(.hidden) .bar-back'

async function measure() {
  const { page, context } = await app.phone({ path: '/favicon.svg' })
  const session = await context.newCDPSession(page)
  await session.send('Network.enable')
  await session.send('Network.clearBrowserCache')
  await session.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 150,
    downloadThroughput: 200_000,
    uploadThroughput: 94_000,
  })
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  let bytes = 0
  session.on('Network.dataReceived', ({ encodedDataLength }) => (bytes += encodedDataLength))
  session.on('Network.responseReceived', ({ response }) => (bytes += response.encodedDataLength))

  await page.addInitScript(() => {
    Object.assign(globalThis, { blocked: 0 })
    new PerformanceObserver(list => {
      for (const { duration } of list.getEntries())
        (globalThis as unknown as { blocked: number }).blocked += Math.max(0, duration - 50)
    }).observe({ type: 'longtask', buffered: true })
  })
  await page.goto(app.url, { waitUntil: 'commit' })
  const usable = await page.evaluate(async categories => {
    const isReady = () => {
      const pictures = [...document.querySelectorAll<HTMLImageElement>(`${categories} img`)]
      return pictures.length > 0 && pictures.every(picture => picture.complete)
    }
    while (!isReady()) await new Promise(resolve => setTimeout(resolve, 10))
    return performance.now()
  }, categories)
  const transferred = bytes / 1000
  const painted = await page.evaluate(() => performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? 0)
  await page.waitForTimeout(4000)
  const blocked = await page.evaluate(() => (globalThis as unknown as { blocked: number }).blocked)

  const first = await tapUntil(page, categories, onMenu)
  await page.waitForTimeout(600)
  const return1 = await tapUntil(page, back, categories)
  await page.waitForTimeout(600)
  const second = await tapUntil(page, categories, onMenu)
  await page.waitForTimeout(600)
  await tapUntil(page, back, categories)

  const heap = async () => {
    await session.send('HeapProfiler.collectGarbage')
    return page.evaluate(
      () => (performance as unknown as { memory: { usedJSHeapSize: number } }).memory.usedJSHeapSize / 1e6,
    )
  }
  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 })
  const openAndLeave = async (times: number) => {
    for (let time = 0; time < times; time++) {
      await page.waitForTimeout(450)
      await tapUntil(page, categories, onMenu)
      await tapUntil(page, back, categories)
    }
  }
  await openAndLeave(3)
  const before = await heap()
  await openAndLeave(20)
  const growth = (await heap()) - before
  await context.close()
  return { transferred, painted, usable, blocked, first, second, back: return1, growth, ...(await measureChat(app)) }
}

const names: Record<string, [text: string, unit: string, wanted: string]> = {
  transferred: ['transferred until the home tab is usable', 'kB', '90'],
  painted: ['first thing on the screen', 'ms', '500'],
  usable: ['home tab usable', 'ms', '1200'],
  blocked: ['main thread blocked', 'ms', '120'],
  first: ['tap to a new page, first time', 'ms', '150'],
  second: ['tap to a new page, second time', 'ms', '70'],
  back: ['back', 'ms', '40'],
  growth: ['memory after opening and leaving 20 pages', 'MB more', 'flat'],
  ...chatNames,
}
const results: Awaited<ReturnType<typeof measure>>[] = []
for (let run = 0; run < runs; run++) results.push(await measure())
for (const [key, [text, unit, wanted]] of Object.entries(names)) {
  const values = results.map(result => result[key as keyof (typeof results)[0]]).sort((a, b) => a - b)
  console.log(
    `${text.padEnd(44)} ${values[Math.floor(values.length / 2)]!.toFixed(key === 'growth' ? 2 : 0).padStart(6)} ${unit.padEnd(8)} (wanted: ${wanted})`,
  )
}
await app.close()
process.exit()
