const province = '京津沪渝冀豫云辽黑湘皖鲁新苏浙赣鄂桂甘晋蒙陕吉闽贵粤青藏川宁琼使领'
const plate = new RegExp(
  `^[${province}A-Z][A-Z](?:[A-HJ-NP-Z0-9]{4}[A-HJ-NP-Z0-9挂学警港澳]|\\d{5}[DF]|[DF][A-HJ-NP-Z0-9]\\d{4})$`,
)

const label = '[a-z\\d\\u00a1-\\uffff]+(?:-+[a-z\\d\\u00a1-\\uffff]+)*'
const privateIp = '(?:10|127)(?:\\.\\d{1,3}){3}|(?:169\\.254|192\\.168|172\\.(?:1[6-9]|2\\d|3[01]))(?:\\.\\d{1,3}){2}'
const first = '(?:[1-9]\\d?|1\\d\\d|2[01]\\d|22[0-3])'
const last = '(?:[1-9]\\d?|1\\d\\d|2[0-4]\\d|25[0-4])'
const publicIp = `(?!${privateIp})${first}(?:\\.(?:1?\\d{1,2}|2[0-4]\\d|25[0-5])){2}\\.${last}`
const host = `(?:${publicIp}|${label}(?:\\.${label})*\\.[a-z\\u00a1-\\uffff]{2,}.?)`
const address = new RegExp(`^(?:(?:https?|ftp):)?//(?:\\S+@)?${host}(?::\\d{2,5})?(?:[/?#]\\S*)?$`, 'i')

const matches = (rule: RegExp) => (text: string) => rule.test(text)

export const $test = {
  mobile: matches(/^1[2-9]\d{9}$/),
  szx: matches(/^\w+$/),
  pass: (text: string) => !text || (/[A-Za-z]/.test(text) && /\d/.test(text)),
  /** No test: the first date that stands in the text. */
  data_time: (text: string) => text.match(/\d{4}-\d{1,2}-\d{1,2}/)?.[0],
  /** The rule of accounts from before the strong passwords. */
  pas: matches(/^(?=.*[a-z])(?=.*[A-Z])(?=.*\d)[A-Za-z\d]{8,12}$/),
  email: matches(/^\w+(?:[-.]\w+)*@[A-Za-z\d]+(?:[.-][A-Za-z\d]+)*\.[A-Za-z\d]+$/),
  url: matches(address),
  date: (value: string | number | Date) => !Number.isNaN(new Date(value).getTime()),
  dateISO: matches(/^\d{4}[/-](?:0?[1-9]|1[0-2])[/-](?:0?[1-9]|[12]\d|3[01])$/),
  number: matches(/^(?:-?(?:\d+|\d{1,3}(?:,\d{3})+))?(?:\.\d+)?$/),
  digits: matches(/^\d+$/),
  /** Checks nothing and passes nothing: ID numbers go through `isIdCard`. */
  idCard: (_text: string) => undefined,
  carNo: matches(plate),
  amount: matches(/^(?:[1-9]\d*(?:,\d{3})*(?:\.\d{1,2})?|0\.\d{1,2})$/),
  chinese: matches(/^[\u4e00-\u9fa5]+$/),
  letter: matches(/^[A-Za-z]*$/),
  enOrNum: matches(/^[A-Za-z\d]*$/),
  contains: (text: string, part: string) => text.includes(part),
  range: (value: number, [least, most]: [number, number]) => least <= value && value <= most,
  rangeLength: (text: string, bounds: [number, number]) => $test.range(text.length, bounds),
  empty: (value: unknown) =>
    !value ||
    (typeof value === 'string' ? /^[ \t\n\r]*$/.test(value) : typeof value === 'object' && !Object.keys(value).length),
  /** A password of today. The range A-z takes in [ \ ] ^ _ `, which the service doesn't count as special characters either. */
  validatePassReg: matches(/^(?=.*[a-z])(?=.*[A-Z])(?=.*\d)(?=.*[^A-z\d]).{12,}$/),
  /** No three neighbours count up or down, like abc or 321. */
  LxStr: (text: string) => {
    const codes = text.split('').map(place => place.charCodeAt(0))
    return !codes.some((code, at) =>
      [1, -1].some(step => codes[at + 1] === code + step && codes[at + 2] === code + 2 * step),
    )
  },
}

export const $toastMsg = {
  user_pas_v: '密码必须包含大写字母、小写字母、数字、特殊字符；长度为12位及以上；新密码不应与旧密码重复',
  user_pas_v2: '密码必须包含大写字母、小写字母、数字、特殊字符',
  user_pas_v3: '密码不能是连续3位以上正序或倒序的数字与字母',
  user_pas_v4: '密码必须包含大写字母、小写字母、数字、特殊字符；长度为12位及以上',
}

/** A resident's ID number of 18 places: region, birthday, and a last place that proves the others. */
export const isIdCard = (text: string) =>
  /^[1-9]\d{5}(?:19|20)\d\d(?:0[1-9]|1[0-2])(?:0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/.test(text) &&
  [...text].reduce((rest, place) => (rest * 2 + '0123456789X'.indexOf(place.toUpperCase())) % 11, 0) === 1

const digitsOf = (text: string) => text.normalize('NFKC').replace(/\D/g, '')

/** What counts of a number as people have it: in groups, behind "+86", between the unseen marks of an address book. */
export const bareNumber = {
  /** What is no mobile number, nor becomes one, stays as it is: an extension or another country's code counts, too. */
  phone(text: string) {
    const number = digitsOf(text).replace(/^(?:00)?86(?=1\d{10}$)/, '')
    return /^1\d{0,10}$/.test(number) ? number : text
  },
  idCard: (text: string) => text.normalize('NFKC').replace(/[^\dXx]/g, ''),
  bankCard: digitsOf,
}
export type NumberKind = keyof typeof bareNumber
