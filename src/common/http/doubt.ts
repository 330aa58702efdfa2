import { shownToast } from '@/kit/feedback'
import { takeDeed } from '@/kit/page'
import { CallError, gatewayGaveUp, orNothing } from './answers'

/** Whether the service may have done what it was asked, though nobody has heard so. All that must not be done twice asks here. */
export function isInDoubt(reason: unknown) {
  if (!(reason instanceof CallError) || reason.isHarmless) return false
  const { outcome, status } = reason
  return outcome === 'timeout' || (outcome === 'failed' && (status === undefined || gatewayGaveUp.includes(status)))
}

/** For what goes ahead of a record, such as its pictures or a code: when that fails, nothing has been stored yet. */
export async function beforehand<Result>(call: Promise<Result>): Promise<Result> {
  try {
    return await call
  } catch (reason) {
    if (reason instanceof CallError) reason.isHarmless = true
    throw reason
  }
}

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
    if (!(once || isInDoubt(reason)) || !(await orNothing(hasArrived()))) throw reason
    // The client has blamed the network by now.
    shownToast.value = undefined
    takeDeed()
    return undefined
  }
}
