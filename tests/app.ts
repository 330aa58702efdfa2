import type { Browser, BrowserContext, Page } from 'playwright-core'
import { serve } from '../backend/serve'
import type { Town } from '../backend/town'
import { launchBrowser } from '../tools/browser'

// Frames and records carry local time without a zone: the phones and their back-end live in one city.
process.env.TZ = 'Asia/Shanghai'

/** Where the app is served, and the town whose people log in there. */
export interface Site {
  url: string
  town: Town
}

export interface Phone {
  context: BrowserContext
  page: Page
  /** What the console and the page itself reported as errors. */
  errors: string[]
}

export interface PhoneOptions {
  /** The number of the sample person who is logged in already. */
  as?: string
  /** What the phone has kept from earlier, by storage key. */
  stored?: object
  width?: number
  height?: number
  /** Dots for each pixel. */
  density?: number
  path?: string
  /** Lets the app keep itself on the phone, for starts without a network. */
  keepsApp?: boolean
  /** Runs before the app is opened: for routes, clocks and listeners that must miss nothing. */
  before?: (page: Page) => unknown
}

/** What the app keeps of a login, as if the person had logged in by the password before. */
export function keptLogin(town: Town, phone: string) {
  const person = town.byPhone(phone)
  if (!person) throw new Error(`Nobody has the number ${phone}`)
  const { id, idCard, nickName, avatar } = person
  const user = { id, phone, idCard, nickName, avatar }
  return { token: town.logIn(person), user, usermsg: user, userId: id, phone, idCard, avatar, nickname: nickName }
}

/** Once only: a reload finds what the app itself has left. */
const keep = (context: BrowserContext, origin: string, kept: object) =>
  context.addInitScript(
    ({ kept, origin }) => {
      if (window.origin !== origin || sessionStorage.getItem('seeded')) return
      sessionStorage.setItem('seeded', '1')
      for (const [key, value] of Object.entries(kept)) localStorage.setItem(key, JSON.stringify(value))
    },
    { kept, origin },
  )

function collectErrors(page: Page) {
  const errors: string[] = []
  page.on('console', message => {
    // No worker keeps anything between tests, and the browser remarks on it.
    if (!['error', 'warning'].includes(message.type()) || message.text().includes('blocked by Playwright')) return
    errors.push(`${message.text()} (${message.location().url})`)
  })
  page.on('pageerror', error => errors.push(String(error.stack ?? error)))
  return errors
}

/** A fresh phone, on which a sample person may be logged in already. */
export async function openPhone(browser: Browser, { url, town }: Site, options: PhoneOptions = {}): Promise<Phone> {
  const { as, stored, width = 390, height = 844, density = 2, path = '/', keepsApp = false, before } = options
  const context = await browser.newContext({
    viewport: { width, height },
    deviceScaleFactor: density,
    isMobile: true,
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId: process.env.TZ,
    geolocation: { latitude: 30.2, longitude: 110.1 },
    permissions: ['geolocation'],
    serviceWorkers: keepsApp ? 'allow' : 'block',
  })
  // The runner of the tools gives functions names by a helper that the page doesn't have.
  await context.addInitScript('globalThis.__name = run => run')
  if (as || stored) await keep(context, url, { ...(as && keptLogin(town, as)), ...stored })
  const page = await context.newPage()
  const errors = collectErrors(page)
  await before?.(page)
  await page.goto(url + path)
  return { context, page, errors }
}

/** A running app with its own back-end, and phones to open it on. `args` go to the browser, for example to lend it a camera. */
export async function startApp({ args }: { args?: string[] } = {}) {
  const server = await serve()
  const browser = await launchBrowser(args)
  return {
    ...server,
    browser,
    phone: (options?: PhoneOptions) => openPhone(browser, server, options),
    async close() {
      await browser.close()
      server.close()
    },
  }
}
