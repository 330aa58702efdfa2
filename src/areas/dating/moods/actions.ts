/*
 * Opens a post's comments, and sends a like under a key of its own per post, raising the count
 * once the service has accepted.
 */
import { accepted } from '@/common/http'
import { $fd } from '@/common/oneTap'
import { openPage, toast } from '@/kit'
import { likeMood, type Mood } from '@/services/dating'

export const openComments = ({ id, create_user }: Mood) =>
  openPage('/pages/hunlian/pinglun/pinglun', { id, create_user })

export const like = (mood: Mood) =>
  $fd.hold(`like ${mood.id}`, async () => {
    await accepted(likeMood(mood), { refusal: ({ code, msg }) => (code === '2' ? '不能重复点赞' : msg) })
    toast('点赞成功')
    // A count held as the text "9" becomes 10, not "91".
    mood.mark_like_num = Number(mood.mark_like_num) + 1
  })
