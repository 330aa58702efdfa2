import dayjs from 'dayjs'
import { readTime } from './dates'
import type { Numeric } from './records'

/** Chat lines carry their time as yyyyMMddHHmmss, local time. */
export const dates = (time: Numeric) => dayjs(String(time)).valueOf()

/** Whole calendar days from that time to today: 1 for 23:59 yesterday, also at 00:01. */
export const judgeTime = (time: Numeric) =>
  dayjs()
    .startOf('day')
    .diff(dayjs(String(time)).startOf('day'), 'day')

export function timeShow(time: Numeric) {
  const days = judgeTime(time)
  const at = dayjs(String(time))
  if (days === 0) return at.format('HH:mm')
  if (days === 1) return '昨天'
  if (days > 1 && days <= 7) return `星期${'日一二三四五六'[at.day()]}`
  return at.format('YYYY年MM月DD日')
}

export const getBeforeDate = (days: number) => dayjs().subtract(days, 'day').format('YYYY/MM/DD')

export const insertStr = (text: string, position: number, piece: string) =>
  text.slice(0, position) + piece + text.slice(position)

/** A time in milliseconds as a label: the clock, and the day before it unless that is today. */
export function gettime(time: Numeric) {
  const at = dayjs(readTime(time))
  if (!time || !at.isValid()) return ''
  const [day, clock] = [timeShow(at.format('YYYYMMDDHHmmss')), at.format('HH:mm')]
  return day === clock ? clock : `${day} ${clock}`
}

/** The label above a chat line: due after a pause of five minutes, and for the first line, whose `pretime` is 0. */
export const getChatTime = (time: number, pretime: number) => (time - pretime > 5 * 60_000 ? gettime(time) : '')
