import { ref } from 'vue'
import { useWaitUnlessLeft } from './useWaitUnlessLeft'

export const stepTime = 100

/** A light that walks over cells. It counts its steps, so a late timer never leaves it short of the prize. */
export function useRingWalk(ring: number[]) {
  const waitUnlessLeft = useWaitUnlessLeft()
  /** The index of the lit cell. */
  const lit = ref(-1)

  async function walk(steps: number) {
    for (let step = 0; step < steps; step++) {
      await waitUnlessLeft(stepTime)
      lit.value = ring[(ring.indexOf(lit.value) + 1) % ring.length]!
    }
    await waitUnlessLeft(stepTime / 2)
  }

  /** One to three laps, and on to the cell. For a cell that isn't on the ring nothing lights. */
  async function walkTo(cell: number) {
    lit.value = -1
    const laps = 1 + Math.floor(Math.random() * 3)
    if (ring.includes(cell)) await walk(laps * ring.length + ring.indexOf(cell) + 1)
  }

  return { lit, walk, walkTo }
}
