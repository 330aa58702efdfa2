import { CallError, callsTo, whateverCode, type Reply } from '@/common/http'

export const inclusive = '/api/inclusive'
export const { read, find, send } = callsTo(inclusive, 0, '$http')
/** Of these operations the code means nothing: whatever they bring is shown. */
export const readData = <Data>(path: string, body: object) => whateverCode(read<Data>(path, body))

/**
 * For what takes money or a coupon. The service can fail after it has done so: only a no, which has a code or a reason,
 * says that it hasn't, and no status does.
 */
export async function spending(call: Promise<Reply>): Promise<Reply> {
  try {
    const reply = await call
    if (reply.code || reply.msg) return reply
  } catch (reason) {
    if (reason instanceof CallError && reason.outcome === 'failed') reason.status = undefined
    throw reason
  }
  throw new CallError('failed')
}
