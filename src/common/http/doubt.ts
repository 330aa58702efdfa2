import { CallError, gatewayGaveUp } from './answers'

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
 * For what can be asked for by itself, such as whether a case is evaluated: a try that was refused or has got no answer
 * counts as done where the service says so.
 */
export async function unlessStored<Result>(call: Promise<Result>, isStored: () => Promise<boolean>) {
  try {
    return await call
  } catch (reason) {
    if (!(reason instanceof CallError) || !(await isStored().catch(() => false))) throw reason
    return undefined
  }
}
