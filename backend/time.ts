import dayjs from 'dayjs'

/** Sample data lives around today, so that it never looks old. */
export const dayText = (days = 0) => dayjs().add(days, 'day').format('YYYY-MM-DD')
export const timeText = (days = 0) => dayjs().add(days, 'day').format('YYYY-MM-DD HH:mm:ss')
