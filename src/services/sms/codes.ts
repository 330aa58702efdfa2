import type { CodeOf } from '@/common/records'

/** `smsType`: what a code is for. It proves the number for nothing else. */
export const SmsKind = { register: 1, resetPassword: 2, legalPerson: 3, unitSetup: 4, login: 5 } as const
export type SmsKind = CodeOf<typeof SmsKind>
