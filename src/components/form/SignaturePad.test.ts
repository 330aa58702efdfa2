/*
 * Plays one pointer stroke on a mounted signature pad and tells by the hint's text whether it
 * counted.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { createApp, nextTick } from 'vue'
import SignaturePad from './SignaturePad.vue'

/**
 * Any property read gives a function that does nothing, so drawing calls need no real context.
 */
const pen = new Proxy({}, { get: () => () => {} })
vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(pen as never)
vi.spyOn(HTMLCanvasElement.prototype, 'getBoundingClientRect').mockReturnValue(new DOMRect(0, 0, 375, 150))

test.each([
  { what: 'the second tap of the finger that has opened it', after: 400, counts: false },
  { what: 'a dot', after: 900, counts: true },
  { what: 'a quick line', after: 400, along: 80, counts: true },
  { what: "a mouse's dot", after: 400, pointerType: 'mouse', counts: true },
])('$what is a signature: $counts', async ({ after, along = 0, pointerType = 'touch', counts }) => {
  // The clock is faked before the mount, so that `after` is the time between mounting and the
  // stroke.
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const app = createApp(SignaturePad, { takesDot: true })
  const host = document.createElement('div')
  app.mount(host)
  onTestFinished(() => app.unmount())
  const canvas = host.querySelector('canvas')!
  // A dispatched event has no active pointer behind it, and the browser's own method would throw.
  canvas.setPointerCapture = () => {}
  vi.advanceTimersByTime(after)
  for (const [name, clientX] of [
    ['pointerdown', 100],
    ['pointermove', 100 + along],
    ['pointerup', 100 + along],
  ] as const)
    canvas.dispatchEvent(new PointerEvent(name, { pointerId: 1, pointerType, clientX, clientY: 75 }))
  // Vue updates the hint only in its next flush.
  await nextTick()
  expect(host.textContent).toBe(counts ? '' : '请在此处手写签名')
})
