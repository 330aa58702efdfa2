import type { CodeOf } from '@/common/records'

/** `status` of a check-up. */
export const CheckUpStatus = { open: '2', ended: '4' } as const
export type CheckUpStatus = CodeOf<typeof CheckUpStatus>

/** `isCom`: what a member has to do with a check-up. */
export const Attendance = { none: '0', signedUp: '1', arrived: '2' } as const
export type Attendance = CodeOf<typeof Attendance>
