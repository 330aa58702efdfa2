import type { Numeric } from '@/common/records'
import { read, send } from './calls'
import type { Friendship } from './codes'
import type { Someone } from './records'

declare module '@/kit/storage' {
  interface Stored {
    /** The user id of the partner with whom the user is matched. */
    qs_code: string
  }
}

export interface FriendshipState {
  marriedDetails: Someone | null
  marriedPic: string | null
  /** The matched partner, where the service names one. */
  joinHandDetails?: Someone | null
}

export interface Match {
  makingFriendsStatus: typeof Friendship.matched
  /** Empty when no partner is named. */
  objectUserId: string
  joinHandSource: string
  joinHandSourceText: string
  /** Of a match made at one of the union's activities. */
  activityId?: string
  activityName?: string
}

export interface Marriage {
  /** Both may be empty. */
  objectUserId: string
  marriedPic: string
}

export type FriendshipStatusChange =
  { makingFriendsStatus: Numeric; dqmakeFriendStatus: Numeric } | Match | ({ makingFriendsStatus: Numeric } & Marriage)

export const queryFriendship = () => read<FriendshipState>('/user/queryMakingFriendsStatus')
export const changeFriendship = (change: FriendshipStatusChange) =>
  send('/user/setUserMakeFriendStatus', change, '执行中')
