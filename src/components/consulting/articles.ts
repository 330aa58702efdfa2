import { mediaUrl, type ContentItem } from '@/services/content'

export interface Channel {
  id: number | string
  name: string
}

/** An article of the legal or the care pages on a `ContentCard`. */
export const articleCard = (item: ContentItem, noPicture = '/static/loading.png') => ({
  cover: mediaUrl(item.iconUrl) || noPicture,
  title: item.title,
  text: item.description,
  time: item.releaseTime,
})
