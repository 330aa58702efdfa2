import type { BrowserContext, Page } from 'playwright-core'
import { serve } from '../backend/serve'
import { launchBrowser } from '../tools/browser'

export type Server = Awaited<ReturnType<typeof serve>>

/** What the app keeps of a login, as if the person had logged in by the password before. */
async function logIn(context: BrowserContext, { town, url }: Pick<Server, 'town' | 'url'>, phone: string) {
  const person = town.byPhone(phone)
  if (!person) throw new Error(`Nobody has the number ${phone}`)
  const { id, idCard, nickName, avatar } = person
  const record = { id, phone, idCard, nickName, avatar }
  const kept = {
    token: town.logIn(person),
    user: record,
    usermsg: record,
    userId: id,
    phone,
    idCard,
    avatar,
    nickname: nickName,
  }
  await context.addInitScript(
    ({ kept, origin }) => {
      if (window.origin !== origin || sessionStorage.getItem('seeded')) return
      sessionStorage.setItem('seeded', '1')
      for (const [key, value] of Object.entries(kept)) localStorage.setItem(key, JSON.stringify(value))
    },
    { kept, origin: url },
  )
}

export interface Phone {
  context: BrowserContext
  page: Page
  /** What the console and the page itself reported as errors. */
  errors: string[]
}

interface PhoneOptions {
  /** The number of the sample person who is logged in already. */
  as?: string
  width?: number
  height?: number
  path?: string
  /** Lets the app keep itself on the phone, for starts without a network. */
  keepsApp?: boolean
}

/** A running app with its own back-end, and phones to open it on. `args` go to the browser, for example to lend it a camera. */
export async function startApp({ args }: { args?: string[] } = {}) {
  const server = await serve()
  const browser = await launchBrowser(args)
  return {
    ...server,
    /** A fresh phone, on which a sample person may be logged in already. */
    async phone({ as, width = 390, height = 844, path = '/', keepsApp = false }: PhoneOptions = {}): Promise<Phone> {
      const context = await browser.newContext({
        viewport: { width, height },
        deviceScaleFactor: 2,
        isMobile: true,
        hasTouch: true,
        locale: 'zh-CN',
        timezoneId: 'Asia/Shanghai',
        geolocation: { latitude: 30.2, longitude: 110.1 },
        permissions: ['geolocation'],
        serviceWorkers: keepsApp ? 'allow' : 'block',
      })
      if (as) await logIn(context, server, as)
      const page = await context.newPage()
      const errors: string[] = []
      // No worker keeps anything between tests, and the browser remarks on it.
      const isRemark = (text: string) => text.includes('blocked by Playwright')
      page.on(
        'console',
        message =>
          ['error', 'warning'].includes(message.type()) &&
          !isRemark(message.text()) &&
          errors.push(`${message.text()} (${message.location().url})`),
      )
      page.on('pageerror', error => errors.push(String(error.stack ?? error)))
      await page.goto(server.url + path)
      return { context, page, errors }
    },
    async close() {
      await browser.close()
      server.close()
    },
  }
}
