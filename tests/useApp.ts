import type { BrowserContext, Page } from 'playwright-core'
import { afterAll, afterEach, beforeAll } from 'vitest'
import { startApp, type PhoneOptions } from './app'

type App = Awaited<ReturnType<typeof startApp>>

/** A call that a route is still fetching would end as an error of the whole run. */
async function putAway(context: BrowserContext) {
  await context.unrouteAll({ behavior: 'ignoreErrors' })
  // A download's window may close by itself meanwhile.
  const unroute = (page: Page) =>
    page.unrouteAll({ behavior: 'ignoreErrors' }).catch(reason => page.isClosed() || Promise.reject(reason))
  await Promise.all(context.pages().map(unroute))
  await context.close()
}

/** The running app of one file of tests. What a test opens on a phone is put away after it. */
export function useApp(prepare?: () => Promise<Parameters<typeof startApp>[0]>) {
  const app = {} as App
  beforeAll(async () => {
    Object.assign(app, await startApp(await prepare?.()))
    const { town } = app
    const later = town.later.bind(town)
    // An office decides when a test lets it, however slow the machine is. Only chats are answered by themselves.
    town.later = (seconds, run) => later(seconds > 2 ? 3600 : seconds, run)
  })
  afterEach(() => Promise.all(app.browser.contexts().map(putAway)))
  afterAll(() => app.close())

  const phone = async (options?: PhoneOptions) => (await app.phone(options)).page
  return { app, phone }
}
