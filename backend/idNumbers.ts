const weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2]
const checkCharacter = (digits: string) =>
  '10X98765432'[weights.reduce((sum, weight, index) => sum + weight * Number(digits[index]), 0) % 11]

export const isIdNumber = (text: string) => /^\d{17}[\dX]$/.test(text) && checkCharacter(text) === text[17]

/** No place has this number, so that nobody's number begins with it. */
export const inventedArea = '123400'

/** Passes every check and belongs to nobody. An odd order is a man's. */
export function inventIdNumber(birthDay: string, order: number) {
  const digits = `${inventedArea}${birthDay.replaceAll('-', '')}${String(order).padStart(3, '0')}`
  return digits + checkCharacter(digits)
}

export const sexOf = (idNumber: string) => (Number(idNumber[16]) % 2 ? '男' : '女')

export function ageOf(idNumber: string) {
  const today = new Date()
  const birthDay = Number(idNumber.slice(6, 14))
  return Math.floor((today.getFullYear() * 10_000 + (today.getMonth() + 1) * 100 + today.getDate() - birthDay) / 10_000)
}
