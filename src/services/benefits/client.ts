import { callsTo } from '@/common/http'

export const inclusive = '/api/inclusive'
export const { read, send } = callsTo(inclusive, 0, '$http')

export interface Rows<Row> {
  content: Row[]
  total: number
}
