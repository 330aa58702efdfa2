/*
 * Turns the fields of a content record into what a page shows, with a fallback where one is
 * absent, and opens an article by its id.
 */
import dayjs from 'dayjs'
import { readTime } from '@/common/dates'
import type { Numeric } from '@/common/records'
import { openPage } from '@/kit'
import { mediaUrl } from '@/services/content'

export const openArticle = (contentId: string) => openPage('/pages/art/li_art/li_art', { contentId })

/** Some editors write 无 where there is no cover. */
export const coverOf = (cover: string | null, placeholder: string) =>
  cover && cover !== '无' ? mediaUrl(`/webfile/${cover}`) : placeholder

export const summaryOf = (description?: Numeric | null) => String(description ?? '').replace(/&nbsp;/gi, '')

export function timeOf(time?: Numeric) {
  const at = dayjs(readTime(time) ?? null)
  // dayjs takes undefined for now but null for invalid, so a missing time must become null to give
  // an empty text.
  return at.isValid() ? at.format('YYYY-MM-DD HH:mm:ss') : ''
}
