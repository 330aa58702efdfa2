/** Fourteen digits of local time, yyyyMMddHHmmss: how chat lines carry their time. */
export function date(at: Date | number = new Date()) {
  const utc = new Date(at)
  return new Date(utc.getTime() - utc.getTimezoneOffset() * 60_000).toISOString().replace(/\D/g, '').slice(0, 14)
}

/** The day of a date-time text. */
export const times_nyr = (time?: string | null) => time?.slice(0, 10) ?? ''

/** The day of a news item: the content site gives milliseconds or a date-time text. */
export const formatDate = (time?: string | number | null) =>
  /^\d{11,}$/.test(String(time))
    ? date(Number(time)).replace(/^(....)(..)(..).*/, '$1-$2-$3')
    : times_nyr(time as string | undefined)

/** From one day to another, as people say it. The year is told only when it isn't plain. */
export function period(begin?: string | null, end?: string | null) {
  const day = (time?: string | null) => {
    const [, year, month, date] = /^(\d{4})\D(\d\d?)\D(\d\d?)/.exec(time ?? '') ?? []
    if (!year) return time ?? ''
    const isNear = Math.abs(new Date(+year, +month! - 1, +date!).getTime() - Date.now()) < 300 * 86_400_000
    return `${isNear ? '' : `${year}年`}${+month!}月${+date!}日`
  }
  return [day(begin), day(end)].filter(Boolean).join(' - ')
}
