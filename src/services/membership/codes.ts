import type { CodeOf } from '@/common/records'

/**
 * `status`, a text: who joined through the app and who was found in the member database are members. The four between
 * them, whom the database doesn't know, whose identity isn't bound to the account, who left the union and who moved
 * away, must pass the real-name check first.
 */
export const MemberStatus = {
  joined: '0',
  refused: '1',
  inReview: '2',
  stranger: '3',
  unbound: '4',
  left: '5',
  moved: '6',
  found: '7',
} as const
export type MemberStatus = CodeOf<typeof MemberStatus>
