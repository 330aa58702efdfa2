/*
 * Checks which of several quick taps still reach a button once `dropStrayTaps` listens on the
 * window. The clock is moved by hand, and between taps a deed, a pop-up, typing or a removed
 * button changes what the next one meets. The listeners remember the last tap across tests, so
 * both tests first move the clock on by far more than the longest limit.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { dropStrayTaps } from './doubleTap'
import { askedHere, holdBack } from './page'

dropStrayTaps()

let now = 0
vi.spyOn(Event.prototype, 'timeStamp', 'get').mockImplementation(() => now)

function addButton(text = '删除历史') {
  const heard = vi.fn()
  const button = document.body.appendChild(document.createElement('button'))
  button.textContent = text
  button.addEventListener('click', heard)
  return { button, heard }
}
function tap(button: HTMLElement, { x = 5, pointerType = 'touch' } = {}) {
  // The order matters: pointerdown judges the tap, pointerup remembers it, and the click is then
  // stopped or let through. With a `detail` of 0 the click would pass as one made without a
  // finger.
  for (const name of ['pointerdown', 'pointerup', 'mousedown', 'click'])
    button.dispatchEvent(
      new PointerEvent(name, { bubbles: true, cancelable: true, clientX: x, detail: 1, pointerType }),
    )
}

/** What may come between two taps. */
const isDone = () => askedHere(Promise.resolve(), { isDeed: true })
/**
 * `holdBack` returns its own release, which lifts the layer when the test ends.
 */
const layerOpens = () => onTestFinished(holdBack(() => {}))
const isTyped = () => dispatchEvent(new Event('beforeinput'))
const firstGoes = (first: HTMLElement) => first.remove()

interface Second {
  second: string
  after: number
  isHeard: boolean
  isSame?: boolean
  said?: string
  says?: string
  place?: Parameters<typeof tap>[1]
  meanwhile?: (first: HTMLElement) => unknown
}
// A new front, a new deed or a vanished first button raises the limit from 300 ms to 700: at 450
// the other button is heard, but the next row isn't. The same 返回 on both keeps 300 even under a
// new layer.
test.each<Second>([
  { second: 'on what has come up under the finger', after: 150, isHeard: false },
  { second: 'on the same button', after: 150, isSame: true, isHeard: true },
  { second: 'on the same button with other words', after: 150, isSame: true, says: '全部删除', isHeard: false },
  { second: 'on the same button of the next row', after: 150, isSame: true, meanwhile: isDone, isHeard: false },
  { second: 'elsewhere', after: 150, place: { x: 200 }, isHeard: true },
  { second: 'by a mouse', after: 150, place: { pointerType: 'mouse' }, isHeard: true },
  { second: 'of a slow thumb on what stood there before', after: 450, isHeard: true },
  { second: 'of a slow thumb on the next row', after: 450, isSame: true, meanwhile: isDone, isHeard: false },
  { second: 'of a slow thumb on what stands in its place', after: 450, meanwhile: firstGoes, isHeard: false },
  { second: 'of a slow thumb on a pop-up', after: 450, meanwhile: layerOpens, isHeard: false },
  {
    second: 'of a slow thumb on the next way back',
    after: 450,
    said: '返回',
    says: '返回',
    meanwhile: layerOpens,
    isHeard: true,
  },
  {
    second: 'of a slow thumb on the next question',
    after: 350,
    said: ' 下一题 ',
    says: ' 下一题 ',
    meanwhile: firstGoes,
    isHeard: true,
  },
  {
    second: 'of a slow thumb on what has just been sent',
    after: 350,
    said: '下一题',
    isSame: true,
    meanwhile: isDone,
    isHeard: false,
  },
  {
    second: 'of a slow thumb that has typed',
    after: 450,
    isSame: true,
    // The deed alone would have this tap dropped, as 450 is under 700; typing makes the listener
    // forget the first tap.
    meanwhile: () => isDone().then(isTyped),
    isHeard: true,
  },
  { second: 'at leisure', after: 750, meanwhile: layerOpens, isHeard: true },
])('a second tap $second is heard: $isHeard', async ({ after, isSame, said, says, place, meanwhile, isHeard }) => {
  now += 10_000
  const [first, next] = [addButton(said), addButton()]
  tap(first.button)
  await meanwhile?.(first.button)
  now += after
  const met = isSame ? first : next
  // The same button has already counted the first tap.
  met.heard.mockClear()
  if (says) met.button.textContent = says
  tap(met.button, place)
  expect(met.heard).toHaveBeenCalledTimes(isHeard ? 1 : 0)
})

// At 250 each dropped tap on 领取 renews the time, so only the first counts. At 600 none does, and
// the third, 1200 after the first, is heard. 下一题 doesn't renew it either: its fourth tap, at 750,
// is past 700.
test.each([
  { rhythm: 250, on: '领取', counts: 1 },
  { rhythm: 600, on: '领取', counts: 2 },
  { rhythm: 250, on: ' 下一题 ', counts: 2 },
])('of four taps every $rhythm ms on $on, which is done each time, $counts count', async ({ rhythm, on, counts }) => {
  const { button, heard } = addButton(on)
  now += 10_000
  for (let taps = 0; taps < 4; taps++) {
    const before = heard.mock.calls.length
    tap(button)
    if (heard.mock.calls.length > before) await isDone()
    now += rhythm
  }
  expect(heard).toHaveBeenCalledTimes(counts)
})
