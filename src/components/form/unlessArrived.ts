import { isInDoubt, orNothing } from '@/common/http'

/**
 * For a call whose answer may get lost: then the record tells whether it has arrived after all. A refusal stands, but for
 * what the service takes only `once`: there it may follow an earlier try that has arrived.
 */
export async function unlessArrived<Result>(
  call: Promise<Result>,
  hasArrived: () => Promise<boolean>,
  { once = false } = {},
) {
  try {
    return await call
  } catch (reason) {
    if ((once || isInDoubt(reason)) && (await orNothing(hasArrived()))) return undefined
    throw reason
  }
}
