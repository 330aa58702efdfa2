import { rowsOf, wordless } from '@/common/http'
import type { Numeric } from '@/common/records'
import { openPage } from '@/kit'
import { detailIdOf, mediaUrl, queryCheckedContentPage, type ContentItem } from '@/services/content'

const signs: Record<string, string> = { '&ldquo;': '“', '&rdquo;': '”', '&hellip;': '...' }
const plainText = (html: string | null) =>
  (html ?? '').replace(/<(style|script)\b.*?<\/\1>|<[^<>]*>/gis, '').replace(/&[^&;]*;/g, sign => signs[sign] ?? '')

/** An article as its row shows it. Where the editors wrote no summary, the text itself begins. */
export const articleCard = ({ title, iconUrl, description, txt, releaseTime }: ContentItem) => ({
  title,
  cover: mediaUrl(iconUrl) || '/static/newtab/loading.png',
  text: description || plainText(txt).slice(0, 100),
  time: releaseTime,
})

export const loadArticles = async (channelIds: Numeric, page = 1, size = 10) =>
  (await rowsOf(queryCheckedContentPage({ channelIds, page, size }), wordless)).rows

export const openArticle = (item: ContentItem) =>
  openPage('/pages/business/detailsContent/detailsContent', { content: detailIdOf(item) })

/** A work of art or a clip stands for itself: its page has no text. */
export const openWork = (item: ContentItem, isVideo?: boolean) =>
  openPage(`/pages/menu/new_menu/${isVideo ? 'art_video' : 'art_img'}`, { id: detailIdOf(item) })
