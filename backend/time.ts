import dayjs from 'dayjs'

/** Sample data lives around today, so that it never looks old. */
export const dayText = (days = 0) => dayjs().add(days, 'day').format('YYYY-MM-DD')

/** Now; or, on an earlier day, a moment in working hours that differs from one day to the next. */
export function timeText(days = 0) {
  const day = dayjs().add(days, 'day')
  const secondsAtWork = (-days * 12_347) % (8 * 3600)
  const moment = days < 0 ? day.startOf('day').hour(9).add(secondsAtWork, 'second') : day
  return moment.format('YYYY-MM-DD HH:mm:ss')
}
