import { clientsFor, getTokenStorage } from '@/common/http'
import type { Numeric } from '@/common/records'
import { serverConfig } from '@/common/servers'
import type { ContentItem, ContentQuery } from '../content'

const { direct } = clientsFor(200)

/** Unlike other readers of the content site, the care pages send the token along. */
const exchange = (path: string, data?: object) => ({
  url: serverConfig.serverUrl + path,
  data,
  header: { token: getTokenStorage() },
})

export const queryCareChannels = () =>
  direct<{ channelChild?: { id: number; name: string }[] }>(exchange('/apps/psy/psyChannel'))

export const queryCareArticles = (query: ContentQuery) =>
  direct<{ content: ContentItem[]; totalElements: number }>(exchange('/content/page', { ...query, orderBy: 27 }))

export const queryCareArticle = (channelId: Numeric, contentId: string) =>
  direct<Pick<ContentItem, 'title' | 'releaseTime' | 'txt'>>(exchange('/apps/lawServer', { channelId, contentId }))
