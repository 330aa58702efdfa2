import { expect, test, vi } from 'vitest'
import { dropStrayTaps } from './doubleTap'

dropStrayTaps()

test.each([
  ['within a moment, on what has come up under the finger', { after: 150 }, false],
  ['within a moment, on the same button', { after: 150, isSame: true }, true],
  ['within a moment, elsewhere', { after: 150, x: 200 }, true],
  ['at leisure', { after: 400 }, true],
  ['by a mouse', { after: 150, pointerType: 'mouse' }, true],
])('a second tap %s', async (_, { after, isSame, x = 5, pointerType = 'touch' }, isHeard) => {
  vi.spyOn(Event.prototype, 'timeStamp', 'get').mockImplementation(() => now)
  let now = Math.random() * 1e9
  const [first, second] = ['关爱型', '职工婚恋'].map(text => {
    const button = document.body.appendChild(document.createElement('button'))
    button.append(text)
    return button
  }) as [HTMLElement, HTMLElement]
  const tap = (button: HTMLElement, clientX: number) => {
    for (const name of ['pointerdown', 'mousedown', 'click'])
      button.dispatchEvent(new PointerEvent(name, { bubbles: true, cancelable: true, clientX, detail: 1, pointerType }))
  }
  tap(first, 5)
  now += after
  const heard = vi.fn()
  const met = isSame ? first : second
  met.addEventListener('click', heard)
  tap(met, x)
  expect(heard).toHaveBeenCalledTimes(isHeard ? 1 : 0)
})
