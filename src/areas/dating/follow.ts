import { accepted, type Reply } from '@/common/http'
import { $fd } from '@/common/oneTap'
import type { MemberRow } from '@/common/mappers'
import { isSame } from '@/common/texts'
import { during, toast } from '@/kit'
import { mayFollow } from './gates'

interface FollowWay {
  follow: (userId: string) => Promise<Reply>
  unfollow: (userId: string) => Promise<Reply>
  refusesMarried?: boolean
  onFollowed?: () => unknown
}

/** Gives every row of that member the same heart: a list that moves between two pages may hold them twice. */
export function markFollowed(rows: MemberRow[] | undefined, userId: string, isFollowed: boolean) {
  for (const row of rows ?? []) if (isSame(row.userId, userId)) row.has_fllow = Number(isFollowed)
}

/** A tap on a row's heart. It changes at once, and changes back when the service says no. */
export const toggleFollow = (row: MemberRow, rows: MemberRow[] | undefined, way: FollowWay) =>
  $fd.hold(`clickfollow ${row.userId}`, async () => {
    const follows = row.has_fllow !== 1
    if (!(await mayFollow({ refusesMarried: follows && !!way.refusesMarried }))) return
    markFollowed(rows, row.userId, follows)
    try {
      await during('执行中...', accepted((follows ? way.follow : way.unfollow)(row.userId)))
    } catch (reason) {
      markFollowed(rows, row.userId, !follows)
      throw reason
    }
    toast(follows ? '关注成功' : '取消关注成功')
    if (follows) void way.onFollowed?.()
  })
