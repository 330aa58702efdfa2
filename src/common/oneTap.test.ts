/*
 * Counts callback runs to show when a key is free again: after `stop`, after its time, and after a
 * held run that failed. Fake timers let the second pass at once.
 */
import { expect, test, vi } from 'vitest'
import { $fd } from './oneTap'

test('a held key lets nobody in until it is freed or its time is over', async () => {
  vi.useFakeTimers()
  const [success, fail] = [vi.fn(), vi.fn()]
  $fd.start({ key: 'a', success, fail })
  $fd.start({ key: 'a', success, fail })
  expect([success, fail].map(({ mock }) => mock.calls.length)).toEqual([1, 1])
  $fd.stop('a')
  $fd.start({ key: 'a', success, time: 1000 })
  vi.advanceTimersByTime(1000)
  $fd.start({ key: 'a', success })
  expect(success).toHaveBeenCalledTimes(3)
  vi.useRealTimers()

  // `hold` passes the rejection on, so it is caught here.
  await $fd.hold('b', () => Promise.reject(new Error('lost'))).catch(() => undefined)
  $fd.start({ key: 'b', success })
  expect(success).toHaveBeenCalledTimes(4)
})
