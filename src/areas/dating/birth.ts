import dayjs from 'dayjs'
import type { Numeric } from '@/common/records'
import { hunlianDicts } from './dictionaries'

const signs = '摩羯 水瓶 双鱼 白羊 金牛 双子 巨蟹 狮子 处女 天秤 天蝎 射手 摩羯'.split(' ')
/** The day on which each month's new star sign begins. */
const firstDays = [20, 19, 21, 20, 21, 22, 23, 23, 23, 24, 23, 22]

/** What an ID number tells of its owner; nothing unless it has 18 characters, or 15 as the older ones do. */
export function birthOf(given: Numeric | null | undefined, today = dayjs()) {
  const idCard = String(given ?? '')
  const digits = { 18: idCard.slice(6, 14), 15: `19${idCard.slice(6, 12)}` }[idCard.length]
  const day = dayjs(digits || null)
  if (!day.isValid()) return undefined
  const month = day.month()
  return {
    age: today.diff(day, 'year'),
    zodiac: hunlianDicts.shuxiang[(day.year() - 4) % 12].label,
    constellation: `${signs[day.date() < firstDays[month] ? month : month + 1]}座`,
  }
}
