import type { CodeOf } from '@/common/records'

/** `status` of an application for a union's legal-person status, or for a unit's union. */
export const ReviewStatus = { approved: 1, waiting: 2 } as const
export type ReviewStatus = CodeOf<typeof ReviewStatus>

/** `applyStatus` of a transfer. */
export const TransferStatus = { waiting: 1, approved: 2, refused: 5 } as const
export type TransferStatus = CodeOf<typeof TransferStatus>

/** `status` in the set-up wizard. The first two both wait; what is saved hasn't been submitted. */
export const SetupStatus = { received: 0, waiting: 1, approved: 2, refused: 3, saved: 4, revoked: 5 } as const
export type SetupStatus = CodeOf<typeof SetupStatus>

/** `status` of a letter to the chairman. */
export const LetterStatus = { inReview: 1, refused: 2, awaitingReply: 3, replied: 4 } as const
export type LetterStatus = CodeOf<typeof LetterStatus>

/** `isOpen` of a letter, whatever the name says. */
export const LetterAccess = { published: 0, unpublished: 1 } as const
export type LetterAccess = CodeOf<typeof LetterAccess>

/** `proposalType`: a committee member's proposal, or a staff opinion. */
export const ProposalKind = { proposal: 1, opinion: 2 } as const
export type ProposalKind = CodeOf<typeof ProposalKind>

/** `handlingStatus`. */
export const ProposalStatus = { pending: 1, handled: 2 } as const
export type ProposalStatus = CodeOf<typeof ProposalStatus>
