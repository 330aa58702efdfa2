import { formatDate } from '@/common/dates'
import { mediaUrl, type ContentItem } from '@/services/content'

export const isVideo = (item: ContentItem) => Number(item.isVideo) === 1

/** A piece of news as the lists show it on a `ContentCard`. All videos share one poster. */
export const newsCard = (item: ContentItem) =>
  isVideo(item)
    ? { layout: 'video' as const, cover: '/static/zxsp.jpg', title: item.title, time: item.releaseTime }
    : {
        cover: mediaUrl(item.iconUrl) || '/static/loading.png',
        title: item.title,
        text: item.description,
        time: formatDate(item.releaseTime),
      }
