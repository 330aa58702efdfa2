import { CallError, callsTo, whateverCode, type Reply } from '@/common/http'

export const inclusive = '/api/inclusive'
export const { read, find, send } = callsTo(inclusive, 0, '$http')
/** Of these operations the code means nothing: whatever they bring is shown. */
export const readData = <Data>(path: string, body: object) => whateverCode(read<Data>(path, body))

/**
 * For what takes money or a coupon. The service can fail after it has done so: only a no with a code says that it hasn't.
 * A server's own failure isn't one, whatever it says.
 */
export async function spending(call: Promise<Reply>): Promise<Reply> {
  try {
    const reply = await call
    if (reply.code) return reply
    throw new CallError('failed', reply)
  } catch (reason) {
    if (!(reason instanceof CallError) || !reason.status) throw reason
    if (reason.outcome === 'refused' && reason.status < 500) throw reason
    throw new CallError('failed', reason, reason.isTold)
  }
}
