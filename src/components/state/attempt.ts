import { CallError, orNothing } from '@/common/http'

export const failedText = '暂时没有加载出来，请稍后再试一次'

/** What a block's `load` gave; or no answer, with the words of a service that has refused, and whether a login was missing. */
export async function attempt<Answer>(load: () => Promise<Answer | null | undefined>) {
  let needsLogin = false
  let refusal = ''
  async function run() {
    try {
      return await load()
    } catch (reason) {
      if (reason instanceof CallError) {
        needsLogin = reason.outcome === 'outdated' || reason.code === '401'
        if (reason.outcome === 'refused') refusal = reason.msg
      }
      throw reason
    }
  }
  const answer = (await orNothing(run())) ?? undefined
  return { answer, needsLogin, refusal }
}
