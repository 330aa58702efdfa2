import { setTimeout as pause } from 'node:timers/promises'
import type { Browser, Page, Request } from 'playwright-core'
import { serve } from '../../backend/serve'
import { openPhone, type Phone, type Site } from '../app'
import { samples, type Ground, type Sample } from '../samples'
import { look, type Look } from './look'
import { breakCalls, type Mishap } from './mishaps'

export interface Visit extends Phone {
  path: string
  sample: Sample
  /** The page once it has come to rest, or when the patience ended. */
  seen: Look
  /** What went wrong on the way there. */
  stumbles: string[]
  hasCalled: boolean
}

interface VisitOptions {
  /** Over what the page's own sample says. */
  sample?: Sample
  mishap?: Mishap
  width?: number
  density?: number
  /** Milliseconds for the page to come to rest. */
  patience?: number
}

export function groundOf({ town, url }: Site, as = ''): Ground {
  const person = town.byPhone(as)!
  const post = async (path: string, fields: object = {}) => {
    const headers = { 'content-type': 'application/json', token: person ? town.logIn(person) : '' }
    const answer = await fetch(url + path, { method: 'POST', headers, body: JSON.stringify(fields) })
    return (await answer.json()).data
  }
  return { town, url, person, post }
}

export async function prepare({ query = {}, stored }: Sample, ground: Ground) {
  const values = typeof query === 'function' ? await query(ground) : query
  const textOf = (value: unknown) => (typeof value === 'object' ? JSON.stringify(value) : String(value))
  return {
    query: Object.fromEntries(Object.entries(values).map(([name, value]) => [name, textOf(value)])),
    stored: typeof stored === 'function' ? await stored(ground) : stored,
  }
}

/** Leaves the browser's history as the app does when it opens a page over the home tab. */
const openInside = (page: Page, path: string, query: object) =>
  page.addInitScript(
    entry => {
      if (window !== top || history.state) return
      const home = '/pages/tabbar/tabbar0'
      history.replaceState({ key: home, depth: 0, path: home, query: {} }, '', home)
      history.pushState(entry, '', entry.path)
    },
    { key: 'sample', depth: 1, path, query },
  )

class Traffic {
  readonly running = new Set<Request>()
  hasCalled = false

  watch(page: Page) {
    page.on('request', request => {
      this.hasCalled ||= ['fetch', 'xhr'].includes(request.resourceType())
      // A film is fetched only as far as it is watched, and a frame's requests are not always seen to end.
      if (request.resourceType() !== 'media' && request.frame() === page.mainFrame()) this.running.add(request)
    })
    page.on('requestfinished', request => this.running.delete(request))
    page.on('requestfailed', request => this.running.delete(request))
  }
}

/** At rest: twice in a row something is shown, and nothing is on its way. */
async function comeToRest(page: Page, traffic: Traffic, words: string, patience: number) {
  const end = Date.now() + patience
  for (let calmLooks = 0; ; await pause(120)) {
    const seen = await page.evaluate(look)
    const isThere = (!seen.isBlank || seen.isAsking) && seen.text.includes(words)
    calmLooks = isThere && !seen.isLoading && !traffic.running.size ? calmLooks + 1 : 0
    if (calmLooks === 2 || Date.now() > end) return seen
  }
}

/** Opens one page with its sample, on a phone and a back-end of its own, and hands it over once it has come to rest. */
export async function visit<Result>(
  browser: Browser,
  path: string,
  { mishap, width = 320, density = 1, patience = 20_000, ...options }: VisitOptions,
  use: (visit: Visit) => Result | Promise<Result>,
) {
  const sample = { ...samples[path], ...options.sample }
  const server = await serve()
  let phone: Phone | undefined
  try {
    const { query, stored } = await prepare(sample, groundOf(server, sample.as))
    const start = sample.from ?? path
    const traffic = new Traffic()
    const before = async (page: Page) => {
      page.setDefaultTimeout(20_000)
      traffic.watch(page)
      if (sample.isOpenedInside) await openInside(page, start, query)
      if (mishap) await breakCalls(page, path, mishap)
    }
    const address = sample.isOpenedInside ? start : `${start}?${new URLSearchParams(query)}`
    phone = await openPhone(browser, server, { as: sample.as, stored, width, density, path: address, before })

    const stumbles: string[] = []
    // What the steps would tap on the page itself may never come from a broken server.
    if (!mishap || sample.from)
      await sample.steps?.(phone.page).catch(error => stumbles.push(`its steps failed: ${error}`))
    if (sample.from) await phone.page.waitForURL(`**${path}`).catch(() => stumbles.push('its steps do not lead to it'))
    const seen = await comeToRest(phone.page, traffic, (!mishap && sample.shows) || '', patience)
    return await use({ ...phone, path, sample, seen, stumbles, hasCalled: traffic.hasCalled })
  } finally {
    await phone?.context.close()
    server.close()
  }
}
