import { CallError, orNothing } from '@/common/http'
import { aside } from '@/kit/feedback'

export const failedText = '暂时没有加载出来，请稍后再试一次'
/** On a line that takes the tap for a second try. */
export const againText = (refusal?: string) => `${refusal ? `${refusal} ` : '没有加载出来，'}点这里再试一次`

/** Why there is no answer. */
export interface Shortfall {
  /** For want of a login. */
  needsLogin: boolean
  /** The service's own words, where it has refused. */
  refusal: string
}

/** What a block's `load` gave, or why it gave nothing. */
export async function attempt<Answer>(load: () => Promise<Answer | null | undefined>) {
  const shortfall: Shortfall = { needsLogin: false, refusal: '' }
  async function run() {
    try {
      return await aside(load)
    } catch (reason) {
      if (reason instanceof CallError) {
        shortfall.needsLogin = reason.outcome === 'outdated' || reason.code === '401'
        if (reason.outcome === 'refused') shortfall.refusal = reason.msg
      }
      throw reason
    }
  }
  const answer = (await orNothing(run())) ?? undefined
  return { answer, ...shortfall }
}
