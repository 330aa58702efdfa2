/** Fourteen digits of local time, yyyyMMddHHmmss: how chat lines carry their time. */
export function date(at: Date | number = new Date()) {
  const utc = new Date(at)
  return new Date(utc.getTime() - utc.getTimezoneOffset() * 60_000).toISOString().replace(/\D/g, '').slice(0, 14)
}

/** The day of a date-time text. */
export const times_nyr = (time?: string | null) => time?.slice(0, 10) ?? ''

/** The day of a news item: the content site gives milliseconds or a date-time text. */
export const formatDate = (time?: string | number | null) =>
  /^\d{11,}$/.test(String(time)) ? date(Number(time)).replace(/^(....)(..)(..).*/, '$1-$2-$3') : times_nyr(time as string | undefined)
