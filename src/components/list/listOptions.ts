import type { InjectionKey } from 'vue'
import type { Paging } from './usePagedList'

export interface FooterTexts {
  more?: string
  loading?: string
  noMore?: string
}

/** What a page may say of a list, whether that stands alone or under tabs. */
export interface ListOptions extends Paging {
  /** What the list answers, as a text or a number, such as a channel or a search text: another one starts it again from nothing. */
  resetKey?: unknown
  /** Lays out the rows, for example as a grid. */
  rowsClass?: string
  /** The sentence and the picture of a list without rows. */
  empty?: string
  picture?: string
  /** The page's own words under the rows. */
  footer?: FooterTexts
  /** Nothing stands under the rows, unless a page has failed. */
  noFooter?: boolean
}

/** A page may provide words for the pull-down of the lists in it that scroll by themselves. */
export const pullTextsKey: InjectionKey<Record<'short' | 'deep' | 'running' | 'done', string>> = Symbol('pull texts')
