import type { CodeOf } from '@/common/records'

/** `status` of an application for legal aid. Its lists take 0 for all. */
export const AidStatus = { inReview: 1, refused: 2, awaitsLawyer: 3, goingOn: 4, finished: 5, revoked: 6 } as const
export type AidStatus = CodeOf<typeof AidStatus>

/** `status` of one step of an application, as the union takes it. */
export const AidStep = { reviews: 1, passed: 2, refused: 3, seeksLawyer: 4, hasAssigned: 5, assignsNone: 6 } as const
export type AidStep = CodeOf<typeof AidStep>

/** `status` of a notice. */
export const NoticeStatus = { read: 1, unread: 2 } as const
export type NoticeStatus = CodeOf<typeof NoticeStatus>
