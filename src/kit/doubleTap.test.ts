import { expect, test, vi } from 'vitest'
import { dropStrayTaps } from './doubleTap'
import { askedHere } from './page'

dropStrayTaps()

let now = 0
function addButton() {
  const heard = vi.fn()
  const button = document.body.appendChild(document.createElement('button'))
  button.textContent = '删除历史'
  button.addEventListener('click', heard)
  return { button, heard }
}

test.each([
  { second: 'on what has come up under the finger', after: 150, isHeard: false },
  { second: 'on the same button', after: 150, isSame: true, isHeard: true },
  { second: 'on the same button with other words', after: 150, isSame: true, says: '全部删除', isHeard: false },
  { second: 'on the same button of the next row', after: 150, isSame: true, does: true, isHeard: false },
  { second: 'elsewhere', after: 150, x: 200, isHeard: true },
  { second: 'at leisure', after: 400, isHeard: true },
  { second: 'by a mouse', after: 150, pointerType: 'mouse', isHeard: true },
])(
  'a second tap $second is heard: $isHeard',
  async ({ after, isSame, does, says = '删除历史', x = 5, pointerType = 'touch', isHeard }) => {
    now += 10_000
    vi.spyOn(Event.prototype, 'timeStamp', 'get').mockImplementation(() => now)
    const tap = (button: HTMLElement, clientX: number) => {
      for (const name of ['pointerdown', 'mousedown', 'click'])
        button.dispatchEvent(
          new PointerEvent(name, { bubbles: true, cancelable: true, clientX, detail: 1, pointerType }),
        )
    }
    const [first, next] = [addButton(), addButton()]
    tap(first.button, 5)
    if (does) await askedHere(Promise.resolve(), { isDeed: true })
    now += after
    const met = isSame ? first : next
    met.heard.mockClear()
    met.button.textContent = says
    tap(met.button, x)
    expect(met.heard).toHaveBeenCalledTimes(isHeard ? 1 : 0)
  },
)
