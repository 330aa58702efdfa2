import { deedsSoFar } from './page'

/** Longer ago than this, one tap has nothing to do with the next. */
const together = 300
const fingertip = 24

interface Tap {
  at: number
  x: number
  y: number
  met: Element | null
  /** One and the same button may mean something else after its first tap, or belong to another row. */
  said?: string | null
  deeds: number
}

const elementOf = ({ target }: Event) =>
  target instanceof Element ? (target.closest('button, a, label, input, textarea, select, [role]') ?? target) : null

const wordsOf = (element: Element | null) =>
  element instanceof HTMLButtonElement ? element.ariaLabel || element.textContent : undefined

let last: Tap | undefined
let present: Tap | undefined
let isStray = false

/**
 * Many fingers tap twice. The second tap belongs to what the first one met, and not to what has come up under the finger
 * since: it would choose there, or close it, unseen.
 */
export function dropStrayTaps() {
  const listen = (name: string, listener: (event: PointerEvent) => void) =>
    addEventListener(name, listener as (event: Event) => void, { capture: true })

  listen('pointerdown', event => {
    const met = elementOf(event)
    present = { at: event.timeStamp, x: event.clientX, y: event.clientY, met, said: wordsOf(met), deeds: deedsSoFar() }
    isStray =
      event.pointerType === 'touch' &&
      !!last &&
      present.at - last.at < together &&
      Math.hypot(present.x - last.x, present.y - last.y) < fingertip &&
      (met !== last.met || present.said !== last.said || present.deeds !== last.deeds)
  })
  // The first of them would give a field the focus.
  for (const name of ['mousedown', 'click'])
    listen(name, event => {
      // Keys and readers click without a finger.
      if (!isStray || (name === 'click' && !event.detail)) return
      event.preventDefault()
      event.stopImmediatePropagation()
    })
  listen('click', () => (last = present))
}
