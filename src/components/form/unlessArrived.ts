import { isInDoubt, orNothing } from '@/common/http'

/** For a call whose answer may get lost: then the record tells whether it has arrived after all. A refusal stands. */
export async function unlessArrived<Result>(call: Promise<Result>, hasArrived: () => Promise<boolean>) {
  try {
    return await call
  } catch (reason) {
    if (isInDoubt(reason) && (await orNothing(hasArrived()))) return undefined
    throw reason
  }
}
