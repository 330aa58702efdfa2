import type { Numeric } from '@/common/records'

/** The service's times are local. Safari reads them only with slashes. */
export const instantOf = (time = '') => new Date(time.replaceAll('-', '/')).getTime()

/** A time without its seconds. */
export const getStr = (time?: string | null) => time?.slice(0, -3) ?? ''

/** Without the tags that shape paragraphs and letters. Powers, pictures and formulas are part of what is said. */
export const inOneLine = (html?: Numeric | null) =>
  String(html ?? '').replace(
    /(<svg\b.*?<\/svg>)|<(?!\/?(?:su[bp]|span|img|m[a-z]+|semantics|annotation)\b)[^>]*>/gis,
    '$1',
  )

export const order_xx = ['A、', 'B、', 'C、', 'D、', 'E、', 'F、', 'G、']
