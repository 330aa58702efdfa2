import type { Numeric } from './records'

/** Fourteen digits of local time, yyyyMMddHHmmss: how chat lines carry their time. */
export function date(at: Date | number = new Date()) {
  const utc = new Date(at)
  return new Date(utc.getTime() - utc.getTimezoneOffset() * 60_000).toISOString().replace(/\D/g, '').slice(0, 14)
}

/** The day of a date-time text. */
export const times_nyr = (time?: string | null) => time?.slice(0, 10) ?? ''

/** Some services give a time in milliseconds, and those perhaps as a text. Any other text stays as it is. */
export const readTime = <Time>(time: Time) => (/^\d{11,}$/.test(String(time)) ? Number(time) : time)

/** The day of a time as a service gives it. */
export function formatDate(time?: Numeric | null) {
  const given = readTime(time)
  return typeof given === 'number' ? date(given).replace(/^(....)(..)(..).*/, '$1-$2-$3') : times_nyr(given)
}

/** This year less the year of a date text. */
export const ages = (day?: string | null) => (day ? new Date().getFullYear() - parseInt(day) : '')

/** Seconds as hh:mm:ss. What is no length of time comes back as it is. */
export function formatTime<Other>(seconds: number | Other) {
  if (typeof seconds !== 'number' || !(seconds >= 0)) return seconds
  const parts = [seconds / 3600, (seconds / 60) % 60, seconds % 60]
  return parts.map(part => String(Math.floor(part)).padStart(2, '0')).join(':')
}

/** Each figure to two decimals, as the texts before and after its point. */
export function formatLocation(longitude: Numeric, latitude: Numeric) {
  const halves = (degrees: Numeric) => Number(degrees).toFixed(2).split('.')
  return { longitude: halves(longitude), latitude: halves(latitude) }
}

/** The elements with equal keys together, in the order in which the keys first come. */
export function groupBy<Element>(list: Element[], keyOf: (element: Element) => unknown) {
  const groups = new Map<string, Element[]>()
  for (const element of list) {
    const key = JSON.stringify(keyOf(element))
    if (!groups.has(key)) groups.set(key, [])
    groups.get(key)!.push(element)
  }
  return [...groups.values()]
}

/** How long ago a time was, in the largest unit that fits. A month has 30 days. */
export function friendlyDate(time: number) {
  const seconds = Math.max(1, (Date.now() - time) / 1000)
  const day = 86_400
  const units = { 年: 360 * day, 月: 30 * day, 天: day, 小时: 3600, 分钟: 60, 秒: 1 }
  const [unit, length] = Object.entries(units).find(([, length]) => seconds >= length) ?? ['秒', 1]
  return `${Math.floor(seconds / length)} ${unit}前`
}
