interface Capsule {
  top: number
  left: number
  colour: string
  /** Where it is, beside its own place, at each hundredth of the whirl. */
  path: Record<number, [x: number, y: number]>
}

/** Lengths are 690ths of the machine's side. */
// prettier-ignore
export const capsules: Capsule[] = [
  { top: 160, left: 240, colour: '#ff5a5f', path: { 20: [-100, -100], 40: [0, -100], 60: [20, -65], 80: [10, -40] } },
  { top: 220, left: 470, colour: '#38b6ff', path: { 10: [10, 40], 30: [-80, 10], 50: [-50, -60], 80: [-20, -30] } },
  { top: 180, left: 140, colour: '#ffc233', path: { 25: [-20, -100], 50: [50, -60], 80: [60, -20] } },
  { top: 260, left: 90, colour: '#9b6bff', path: { 12: [30, -40], 30: [60, -80], 60: [80, -20], 80: [30, 10] } },
  { top: 240, left: 300, colour: '#ff8a3d', path: { 22: [-150, -190], 46: [-80, -50], 80: [-30, -30] } },
  { top: 180, left: 390, colour: '#ff7ab8', path: { 15: [-150, -180], 30: [-90, -70], 45: [-80, -60], 60: [-50, -30], 75: [-80, -20] } },
  { top: 280, left: 190, colour: '#35c98b', path: { 20: [240, -160], 40: [120, -100], 60: [80, -40], 80: [50, -20] } },
  { top: 270, left: 390, colour: '#4f7cff', path: { 20: [-40, -260], 40: [-10, -100], 60: [30, -60], 80: [10, -30] } },
]

/** Those that may come out of the door. */
export const droppable = [0, 3, 2, 6].map(index => capsules[index]!)
