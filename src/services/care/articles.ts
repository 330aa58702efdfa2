/*
 * Brings the care channels and their articles through the shared content calls.
 */
import { askWithToken, queryChannelArticles, type ContentQuery } from '../content'

export const queryCareChannels = () =>
  askWithToken<{ channelChild?: { id: number; name: string }[] }>('/apps/psy/psyChannel')

/**
 * `orderBy` is set last, so it overrides any order in `query`.
 */
export const queryCareArticles = (query: ContentQuery) => queryChannelArticles({ ...query, orderBy: 27 })
