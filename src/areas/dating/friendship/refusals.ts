/*
 * Tells why a candidate can't be chosen as partner or as spouse, or gives undefined when their
 * status is no obstacle.
 */
import { isSame } from '@/common/texts'
import { storage } from '@/kit'
import { Friendship, type Candidate } from '@/services/dating'

export function refusalAsPartner({ makingFriendsStatus }: Candidate) {
  if (Number(makingFriendsStatus) === Friendship.matched) return '对方已牵手成功！'
  if (Number(makingFriendsStatus) === Friendship.married) return '对方已婚！'
  return undefined
}

/** Who is matched may still marry the one they are matched with. */
export function refusalAsSpouse(candidate: Candidate) {
  const isMatched = Number(candidate.makingFriendsStatus) === Friendship.matched
  // Only the matched state is excepted: a married candidate is refused even when their id is the
  // stored one.
  return isMatched && isSame(candidate.userId, storage.get('qs_code')) ? undefined : refusalAsPartner(candidate)
}
