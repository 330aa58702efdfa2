import type { CodeOf } from '@/common/records'

/** `type` and `prizeType`. Only a thing has to be handed over. */
export const PrizeKind = { points: 1, coupon: 2, thing: 3, nothing: 4 } as const
export type PrizeKind = CodeOf<typeof PrizeKind>

/** `pickType`. */
export const PickKind = { pickUp: 1, delivery: 2 } as const
export type PickKind = CodeOf<typeof PickKind>

/** `isFill`: whether the winner has said where a prize goes. */
export const AddressState = { given: 1, missing: 2 } as const
export type AddressState = CodeOf<typeof AddressState>

/** `type` of a task. The last one is never listed. */
export const TaskKind = { exchange: 1, invoice: 2, action: 3, unlisted: 4 } as const
export type TaskKind = CodeOf<typeof TaskKind>

/** `motionType`: what there is to do. A visit claims its chance on the page that it leads to. */
export const TaskAction = { signIn: 1, visitDating: 2, visitLocal: 3 } as const
export type TaskAction = CodeOf<typeof TaskAction>
