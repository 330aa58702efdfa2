/** Where nothing was ever entered, the services give nothing, or the word "null". */
export const isGiven = (text?: string | null): text is string => !!text && text !== 'null'

export const maskedPhone = (phone: string) => phone.replace(/^(\d{3})\d{4}(?=\d)/, '$1****')

/** The day of a date-time text, however its figures are written. */
export const datePart = (time?: string | null) => time?.split(' ')[0] ?? ''

/** Whether two ids mean the same: what one service sends as a number, another gives as a text. No id is the same as none. */
export const isSame = (one: unknown, other: unknown) => one != null && one !== '' && String(one) === String(other)

/** Before what was typed is lost. */
export const unsentQuestion = {
  text: '您填写的内容还没有提交，确定要离开吗？',
  confirmText: '离开',
  cancelText: '继续填写',
  prefersCancel: true,
}
