import { afterAll, afterEach, beforeAll } from 'vitest'
import { startApp, type Phone } from './app'

type App = Awaited<ReturnType<typeof startApp>>

/** The running app of one file of tests. What a test opens on a phone is put away after it. */
export function useApp(prepare?: () => Promise<Parameters<typeof startApp>[0]>) {
  const app = {} as App
  const phones: Phone[] = []
  beforeAll(async () => void Object.assign(app, await startApp(await prepare?.())))
  afterEach(() => Promise.all(phones.splice(0).map(({ context }) => context.close())))
  afterAll(() => app.close())

  const phone = async (options?: Parameters<App['phone']>[0]) => {
    const opened = await app.phone(options)
    phones.push(opened)
    return opened.page
  }
  return { app, phone }
}
