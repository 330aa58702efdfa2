import { orNothing } from '@/common/http'
import { addIntegral } from '@/services/points'
import { showToast } from './access'

/** Reports what the user did. When it was worth something, the service says so once the page's own words have been read. */
export async function awardPoints(itemCode: string) {
  const [answer] = await Promise.all([
    orNothing(addIntegral(itemCode)),
    new Promise(resolve => setTimeout(resolve, 1200)),
  ])
  if (answer?.isOk) showToast(answer?.msg)
}
