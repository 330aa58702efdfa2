/*
 * Reads what the benefits pages tell a member: banners, broadcasts, messages and the picture of
 * their rights, and reports the member's visit. Banners, broadcasts and rights are asked for
 * without a user, while messages, the unread mark and the visit carry `ownId()`. The lists come in
 * pages, and the single queries take the `id` of one entry.
 */
import type { Paged } from '@/common/records'
import { ownId } from '../whoIsHere'
import { read, readData } from './client'

export interface BannerAd {
  id: string
  advertisingName: string
  advertisingPicPath: string
  publishTime: string
  /** HTML. */
  advertisingDetails: string
}

export interface BroadcastNotice {
  id: string
  broadcastName: string
  publishTime: string
  /** HTML. */
  broadcastDetails: string
}

export interface BenefitMessage {
  id: string
  noticesTitle: string
  createTime: string
  /** HTML. */
  noticesContent: string
}

export const countVisit = () => read('/userVisit/app/addOrUpdate', { userId: ownId() })

/**
 * Takes no page: the first six banners are all that is ever requested.
 */
export const queryBanners = () => readData<Paged<BannerAd>>('/advertisinginfo/app/queryPage', { page: 1, size: 6 })
export const queryBanner = (id: string) => readData<BannerAd>('/advertisinginfo/app/query', { id })

/**
 * Without arguments this asks for the first six; a longer list passes its own page and size.
 */
export const queryBroadcasts = (page = 1, size = 6) =>
  readData<Paged<BroadcastNotice>>('/broadcastinfo/app/queryPage', { page, size })
export const queryBroadcast = (id: string) => readData<BroadcastNotice>('/broadcastinfo/app/query', { id })

/** `isRead` 0: no message waits to be read. */
export const queryUnread = () => read<{ isRead: number }>('/notices/queryIsRead', { userId: ownId() })
export const queryMessages = (page: number) =>
  readData<Paged<BenefitMessage>>('/notices/queryPageNotices', { page, size: 10, userId: ownId() })
export const queryMessage = (id: string) => readData<BenefitMessage>('/notices/query', { id, userId: ownId() })

export const queryRights = () => read<{ rightsPicPath: string }>('/rightsinfo/app/queryRights')
