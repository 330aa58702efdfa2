import { createHash } from 'node:crypto'

/** What the outside e-book service dictates. */
export interface ReaderAccess {
  login: string
  account: string
  salt: string
}

export const readerSettings = { login: 'READER_LOGIN', account: 'READER_ACCOUNT', salt: 'READER_SALT' }

/** The day is the city's, wherever the server stands. */
const today = () => new Date().toLocaleDateString('sv', { timeZone: 'Asia/Shanghai' })

export const readerSign = (phone: string, salt: string) =>
  createHash('md5')
    .update(phone + today() + salt)
    .digest('hex')

/** Logs the owner of the number in at the e-book service, for today. */
export function readerLink({ login, account, salt }: ReaderAccess, phone: string) {
  const query = { authType: '1', serverType: '2', id: account, userName: phone, sign: readerSign(phone, salt) }
  return `${login}?${new URLSearchParams(query)}`
}
