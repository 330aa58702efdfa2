/*
 * Runs `openReport` against the test backend, with the browser's window, fetch and object
 * addresses replaced. It follows one report from the request to the deletion of the service's
 * copy.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { storage } from '@/kit'
import { openBackend } from '../../../../backend/testing'
import { openReport } from './report'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('a report is fetched and shown, and its copy at the service is deleted a little later', async () => {
  const { app, town } = openBackend()
  storage.set('token', town.logIn(town.byPhone('13800002046')!))
  const asked: string[] = []
  vi.stubGlobal('fetch', (url: string, { signal: _, ...init }: RequestInit) => {
    asked.push(url)
    return app.request(url, init)
  })
  const replace = vi.fn()
  const open = vi.fn(() => ({ location: { replace } }))
  vi.stubGlobal('open', open)
  vi.spyOn(URL, 'createObjectURL').mockReturnValue('blob:report')
  // Only `setTimeout` is faked, and it moves on with real time, so that other waits still end.
  vi.useFakeTimers({ toFake: ['setTimeout'], shouldAdvanceTime: true })

  const opening = openReport('8002')
  // A moment later the browser would hold the window back.
  expect(open).toHaveBeenCalledOnce()
  await opening
  expect(replace).toHaveBeenCalledWith('blob:report')
  // The first request makes the report, the second fetches it. The checks below call the app
  // directly and so add nothing to `asked`.
  const address = asked[1]
  expect(await (await app.request(address)).text()).toMatch(/^%PDF/)
  await vi.advanceTimersByTimeAsync(5000)
  // The timer only starts the deletion, so its effect is polled for.
  await expect.poll(async () => (await app.request(address)).status).toBe(404)
})
