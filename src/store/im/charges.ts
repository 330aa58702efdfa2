import { isSame } from '@/common/texts'
import { storage } from '@/kit'
import { loginOwner } from '@/services/whoIsHere'
import type { ImState } from './state'

/** A payment that waits for the member's signature. It has its notice's id, or its own text where the notice had none. */
export interface Charge {
  id: string
  record: object
}

declare module '@/kit/storage' {
  interface Stored {
    /** They lie under their owner's id, and wait for that person's next login. */
    [waiting: `${string}waitingCharges`]: Charge[]
    /** The ids of those that were signed last. */
    [settled: `${string}settledCharges`]: string[]
  }
}

const rememberedIds = 100

const listIn = <Item>(kept?: Item[]) => (Array.isArray(kept) ? kept : [])

/** Keeps each payment until it is signed, and knows it again when the message centre repeats its notice. */
export function createCharges(state: ImState) {
  const waiting = () => listIn(storage.get(`${loginOwner()}waitingCharges`))
  const settled = () => listIn(storage.get(`${loginOwner()}settledCharges`))

  function keep(charges: Charge[]) {
    state.waitingCharges = charges
    return storage.set(`${loginOwner()}waitingCharges`, charges.length ? charges : undefined)
  }

  /** Brings those of whoever is logged in. */
  function open() {
    // An earlier version kept the bare records, for as long as their owner was logged in.
    const bare = listIn(storage.get('waitingCharges'))
    keep([...waiting(), ...bare.map(record => ({ id: JSON.stringify(record), record }))])
    storage.remove('waitingCharges')
  }

  /** False when the phone has no room for it: then its notice must come again. */
  function add(noticeId: string, record: object) {
    const text = JSON.stringify(record)
    const isIt = (id: string) => [noticeId, text].includes(id)
    if (settled().some(isIt)) return true
    if (waiting().some(({ id }) => isIt(id))) return keep(waiting())
    state.xj_hx_msg = record
    return keep([...waiting(), { id: noticeId || text, record }])
  }

  function settle(chargeId: string) {
    keep(waiting().filter(({ id }) => !isSame(id, chargeId)))
    storage.set(`${loginOwner()}settledCharges`, [...settled(), chargeId].slice(-rememberedIds))
  }

  // Another window has got or settled one.
  addEventListener('storage', ({ key }) => {
    if (key === `${loginOwner()}waitingCharges`) state.waitingCharges = waiting()
  })

  return { open, add, settle }
}
