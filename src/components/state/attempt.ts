import { CallError, orNothing } from '@/common/http'

/** What a block's `load` gave; or no answer, and whether that is for want of a login. */
export async function attempt<Answer>(load: () => Promise<Answer | null | undefined>) {
  let needsLogin = false
  async function run() {
    try {
      return await load()
    } catch (reason) {
      needsLogin = reason instanceof CallError && (reason.outcome === 'outdated' || reason.code === '401')
      throw reason
    }
  }
  const answer = (await orNothing(run())) ?? undefined
  return { answer, needsLogin }
}
