import { clientsFor, getTokenStorage } from '@/common/http'
import { serverConfig } from '@/common/servers'
import type { ContentItem, ContentQuery } from '../content'

const { direct } = clientsFor(200)

/** Unlike other readers of the content site, the care pages send the token along. */
const read = <Data>(path: string, data?: object) =>
  direct<Data>({ url: serverConfig.serverUrl + path, data, header: { token: getTokenStorage() } })

export const queryCareChannels = () => read<{ channelChild?: { id: number; name: string }[] }>('/apps/psy/psyChannel')

export const queryCareArticles = (query: ContentQuery) =>
  read<{ content: ContentItem[]; totalElements: number }>('/content/page', { ...query, orderBy: 27 })

export const queryCareArticle = (channelId: string | number, contentId: string) =>
  read<Pick<ContentItem, 'title' | 'releaseTime' | 'txt'>>('/apps/lawServer', { channelId, contentId })
