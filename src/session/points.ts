import { orNothing } from '@/common/http'
import { pause } from '@/common/pause'
import { mention } from '@/kit'
import { addIntegral } from '@/services/points'

/** Reports what the user did. When it was worth something, the service's words are mentioned beside the page's own. */
export async function awardPoints(
  itemCode: string | null,
  { wait = 0, userName }: { wait?: number; userName?: string } = {},
) {
  const answer = await orNothing(addIntegral(itemCode, userName))
  if (!answer?.isOk) return
  if (wait) await pause(wait)
  mention(answer.msg || '暂无信息反馈!')
}
