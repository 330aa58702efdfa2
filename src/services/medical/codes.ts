import type { CodeOf } from '@/common/records'

/** `state` of a compensation: who has passed it, and how it ended. */
export const CompensationState = {
  submitted: 0,
  passedByBase: 10,
  passedByCounty: 20,
  passedByCity: 25,
  calculated: 30,
  approved: 200,
  returned: 201,
} as const
export type CompensationState = CodeOf<typeof CompensationState>

/** `state` of a bill. */
export const BillState = { refused: 1, withUnit: 2, withCity: 3, passed: 4 } as const
export type BillState = CodeOf<typeof BillState>

/** `relationType`: what a picture shows. */
export const ClaimPicture = { bill: '2', illnessNotice: '4', drugApproval: '5', idCard: '6', bankCard: '7' } as const
export type ClaimPicture = CodeOf<typeof ClaimPicture>
