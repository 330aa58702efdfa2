import dayjs from 'dayjs'

export type Topic =
  | 'union' | 'warmth' | 'rights' | 'law' | 'health' | 'safety' | 'craft' | 'people' | 'culture'
  | 'learning' | 'women' | 'jobs' | 'guide' | 'form' | 'money' | 'summer' | 'study' | 'rough'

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

export const unions = [
  '城东物流工会委员会', '市轨道交通工会', '卫生健康工会', '城北餐饮行业工会', '重型机械厂工会', '教育工会',
  '快递行业工会', '港口装卸工会', '环卫工会', '高新区互联网行业工会', '商贸服务行业工会', '社区工会联合会',
]

export const fill = (text: string, union: string, released: dayjs.Dayjs) =>
  text
    .replaceAll('{union}', union)
    .replaceAll('{year}', String(released.year()))
    .replace(/\{day([+-]\d+)\}/g, (_, days) => released.add(Number(days), 'day').format('M月D日'))
