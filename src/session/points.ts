import { addIntegral } from '@/services/points'
import { showToast } from './access'

/** Reports what the user did; the points service answers with a text when it was worth something. */
export async function awardPoints(itemCode: string) {
  const answer = await addIntegral(itemCode).catch(() => undefined)
  if (Number(answer?.code) === 200) showToast(answer?.msg)
}
