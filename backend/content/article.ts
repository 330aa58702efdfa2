import dayjs from 'dayjs'

export type Topic =
  | 'union'
  | 'warmth'
  | 'rights'
  | 'law'
  | 'health'
  | 'safety'
  | 'craft'
  | 'people'
  | 'culture'
  | 'learning'
  | 'women'
  | 'jobs'
  | 'guide'
  | 'form'
  | 'money'
  | 'summer'
  | 'study'
  | 'stress'
  | 'mood'
  | 'family'
  | 'rough'

/**
 * A sample text. It stands in several lists, each time under another headline and told by another union.
 * In headline, summary and body `{union}` is that union, `{year}` the year, `{day+7}` the day a week after
 * its release, and `{site}` the address of the content site.
 */
export interface Article {
  topics: Topic[]
  titles: string[]
  /** How the same matter is announced officially. */
  notices?: string[]
  /** Some editors leave it out. */
  summary?: string
  /** The name of a picture in media/covers. */
  cover?: string
  /** The name of a picture in media/banners: the article stands in the carousel of the home tab. */
  banner?: string
  body: string
  /** An attachment in media. */
  file?: { name: string; path: string }
}

export const fill = (text: string, union: string, released: dayjs.Dayjs) =>
  text
    .replaceAll('{union}', union)
    .replaceAll('{year}', String(released.year()))
    .replace(/\{day([+-]\d+)\}/g, (_, days) => released.add(Number(days), 'day').format('M月D日'))
