import type { CodeOf } from '@/common/records'

/** `serviceType` of a post. A conversation's `businessType` may be `resume`, too. */
export const PostKind = { offer: 1, request: 2, job: 3, resume: 4 } as const
export type PostKind = CodeOf<typeof PostKind>

/** `categoryType` of a post: jobs are about work, all others about life. */
export const Scope = { life: 1, work: 2 } as const
export type Scope = CodeOf<typeof Scope>

/** `userType` of whoever has published a post. */
export const Publisher = { person: 1, merchant: 2 } as const
export type Publisher = CodeOf<typeof Publisher>

/** The `pricingMethod` without a price. */
export const negotiable = 4

/** What has become of a post or a complaint. A post may be taken down under two codes. */
export const Review = { waiting: 0, passed: 1, refused: 2, takenDown: 3, takenDownEither: 4 } as const
export type Review = CodeOf<typeof Review>

/** `authStatus` of a certification. */
export const CertificationStatus = { inReview: 0, passed: 1, refused: 2, none: 3, userDisabled: 4 } as const
export type CertificationStatus = CodeOf<typeof CertificationStatus>

/** `authStatus` of a merchant. The service knows two codes for somebody who is none. */
export const MerchantStatus = {
  inReview: 1,
  authorised: 2,
  refused: 3,
  disabled: 4,
  none: 5,
  noneEither: 6,
  userDisabled: 7,
} as const
export type MerchantStatus = CodeOf<typeof MerchantStatus>

/** What a favourite or a visit is about. */
export const MarkKind = { post: 1, resume: 2 } as const
export type MarkKind = CodeOf<typeof MarkKind>

/** `resumeStatus` as it is sent. */
export const ResumeStatus = { published: 1, saved: 2 } as const
export type ResumeStatus = CodeOf<typeof ResumeStatus>

/** The fields that say yes or no. For `isShelf` a yes means off the shelf, for `realNameShow` the full name. */
export const Flag = { no: 1, yes: 2 } as const
export type Flag = CodeOf<typeof Flag>
