import dayjs from 'dayjs'

/** Chat lines carry their time as yyyyMMddHHmmss, local time. */
export const dates = (time: string | number) => dayjs(String(time)).valueOf()

/** Whole calendar days from that time to today: 1 for 23:59 yesterday, also at 00:01. */
export const judgeTime = (time: string | number) =>
  dayjs()
    .startOf('day')
    .diff(dayjs(String(time)).startOf('day'), 'day')

export function timeShow(time: string | number) {
  const days = judgeTime(time)
  const at = dayjs(String(time))
  if (days === 0) return at.format('HH:mm')
  if (days === 1) return '昨天'
  if (days > 1 && days <= 7) return `星期${'日一二三四五六'[at.day()]}`
  return at.format('YYYY年MM月DD日')
}
