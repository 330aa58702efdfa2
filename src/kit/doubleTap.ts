import { deedsSoFar, inFront } from './page'

/** Longer ago than this, one tap has nothing to do with the next. */
const together = 300
/** But many thumbs are slower, and hit what has only just come up. Nobody has read that by then. */
const unread = 700
/** One that is dropped renews the time for the next only where the finger hurries on: all taps of a calmer one would be dropped. */
const hurried = 450
const fingertip = 24
const wayBack = '返回'
/** Several pages are left, or questions passed, by as many quick taps. */
const steps = [wayBack, '上一题', '下一题']

interface Tap {
  at: number
  x: number
  y: number
  met: Element | null
  /** One and the same button may mean something else after its first tap, or belong to another row. */
  said?: string
  deeds: number
  front: unknown
}

/** The options of a wheel pass under the finger: who taps it three times turns it by three. */
const elementOf = ({ target }: Event) =>
  target instanceof Element
    ? (target.closest('.wheel-columns') ??
      target.closest('button, a, label, input, textarea, select, [role]') ??
      target)
    : null

const wordsOf = (element: Element | null) =>
  element instanceof HTMLButtonElement ? element.ariaLabel || element.textContent.trim() : undefined

const isStep = ({ said = '' }: Tap) => steps.includes(said)

let last: Tap | undefined
let present: Tap | undefined
let isStray = false

/** Whether a tap at the same place meets something else than the one before. */
function isStrayAfter(before: Tap, tap: Tap) {
  const isNew = tap.front !== before.front || tap.deeds !== before.deeds || !before.met?.isConnected
  // A question whose answer has just been sent isn't passed by a second tap.
  const leadsOn = isStep(tap) && tap.said === before.said && (tap.said === wayBack || tap.deeds === before.deeds)
  const limit = isNew && !leadsOn ? unread : together
  return tap.at - before.at < limit && (isNew || tap.met !== before.met || tap.said !== before.said)
}

/**
 * Many fingers tap twice. The second tap belongs to what the first one met, and not to what has come up under the finger
 * since: it would choose there, or close it, unseen.
 */
export function dropStrayTaps() {
  const listen = (name: string, listener: (event: PointerEvent) => void) =>
    addEventListener(name, listener as (event: Event) => void, { capture: true })

  listen('pointerdown', event => {
    const met = elementOf(event)
    present = {
      at: event.timeStamp,
      x: event.clientX,
      y: event.clientY,
      met,
      said: wordsOf(met),
      deeds: deedsSoFar(),
      front: inFront(),
    }
    isStray =
      event.pointerType === 'touch' &&
      !!last &&
      Math.hypot(present.x - last.x, present.y - last.y) < fingertip &&
      isStrayAfter(last, present)
  })
  // The first of them would give a field the focus.
  for (const name of ['mousedown', 'click'])
    listen(name, event => {
      // Keys and readers click without a finger.
      if (!isStray || (name === 'click' && !event.detail)) return
      event.preventDefault()
      event.stopImmediatePropagation()
    })
  // A resting button hears no click, but whoever taps it goes on until its page has closed.
  listen('pointerup', () => {
    if (!isStray) last = present
    // A third tap follows as closely. Whoever takes more time means it.
    else if (last && !isStep(present!) && present!.at - last.at < hurried) last.at = present!.at
  })
  // Whoever has typed since means the next tap.
  listen('beforeinput', () => (last = undefined))
}
