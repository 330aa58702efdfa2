import { callsTo, whateverCode } from '@/common/http'

export const inclusive = '/api/inclusive'
export const { read, find, send } = callsTo(inclusive, 0, '$http')
/** Of these operations the code means nothing: whatever they bring is shown. */
export const readData = <Data>(path: string, body: object) => whateverCode(read<Data>(path, body))
