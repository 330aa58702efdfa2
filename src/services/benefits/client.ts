import { asJson, clientsFor, quietly } from '@/common/http'
import { storedUser } from '../sso'

export const { $http, $http2 } = clientsFor(0)
export const inclusive = '/api/inclusive'
export const userId = () => storedUser()?.id

export interface Rows<Row> {
  content: Row[]
  total: number
}

/** Asks for something to show: the page has a skeleton, so no overlay covers it. */
export const read = <Data>(path: string, fields?: object) =>
  $http.post<Data>(inclusive + path, fields, { ...asJson, ...quietly })
/** Does something that the user waits for. */
export const send = <Data>(path: string, fields: object) => $http.post<Data>(inclusive + path, fields, asJson)
