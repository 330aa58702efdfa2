/*
 * Mounts the tabs under a fake clock and compares them before and after one second: first no
 * end-of-list text, then the expected cards and a single stop of the refresh.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { createApp, nextTick } from 'vue'
import CommonTabsContent from './CommonTabsContent.vue'
import { tabSets } from './tabSets'

afterEach(() => void vi.useRealTimers())

test.each([
  ['ghzx', 2],
  ['xwzx', 0],
])('the tabs of %s are filled after a second, with %d videos', async (name, videos) => {
  vi.useFakeTimers()
  const [host, onStopRefresh] = [document.createElement('div'), vi.fn()]
  createApp(CommonTabsContent, { transfer: tabSets.find(({ state }) => state === name), onStopRefresh }).mount(host)
  expect(host.textContent).not.toContain('没有更多了')
  vi.advanceTimersByTime(1000)
  // Vue updates the DOM in a microtask, which advancing the timers doesn't wait for.
  await nextTick()
  expect(host.querySelectorAll('.content-card')).toHaveLength(videos)
  expect(host.textContent).toContain('没有更多了')
  expect(onStopRefresh.mock.calls).toEqual([['stop']])
})
