import { directBody, directFor, getTokenStorage, whateverCode, type Reply } from '@/common/http'
import type { Numeric } from '@/common/records'
import { serverConfig } from '@/common/servers'

import type { ChannelLook } from './codes'

export * from './codes'

/** One entry of a channel: news, a notice, a video or a work of art. */
export interface ContentItem {
  id: string
  /** Its id and the item's own lead to the same content. */
  contentExt: { id: string }
  title: string
  /** May be empty; the summary is then the plain text of `txt`. */
  description: string
  /** HTML. */
  txt: string
  releaseTime: string
  iconUrl: string | null
  /** 1 marks a video. */
  isVideo: Numeric | null
  author: string
  channelName: string
  attr?: { dlcon?: { contentAttrRes: ContentFile[] } }
}

/** By which most lists open a content's detail. */
export const detailIdOf = ({ id, contentExt }: Pick<ContentItem, 'id'> & { contentExt?: { id?: string } | null }) =>
  contentExt?.id ?? id

interface ContentFile {
  id: string
  resSize: number
  /** The name to show. */
  resAlias: string
  resUrl: string
}

export interface ContentDetail {
  title: string
  source: { sourceName: string | null } | null
  createTime: string
  iconUrl: string | null
  /** HTML. */
  txt: string
  attr?: { videoSrc?: { path: string }; videoUpload?: { path: string } }
}

export interface ContentChannel {
  id: number
  name: string
  haveThird: ChannelLook
  channelChild: ContentChannel[]
  contentChild: ContentItem[]
  txtMap: { ueditor_8JEzbo?: string }
}

export interface HomeChannel {
  id: number
  name: string
  /** The channels whose news it shows, as `channelIds` takes them. */
  secondIds: string
}

export interface ContentQuery {
  channelIds: Numeric
  /** From 1. */
  page: number
  size: number
  orderBy?: number
  typeIds?: number
  channelOption?: string
}

/** An article as the older pages read it. */
export interface ContentArticle {
  title?: string
  publishDate: string
  editor: string
  /** HTML. */
  text: string
}

export interface DirectiveContent {
  id: string
  title: string
  /** A file name under /webfile/; some editors write 无 for none. */
  cover: string | null
  description: string
  createDate: string
  author: string
}

export interface DirectivePage {
  list: DirectiveContent[]
  totalCount: number
  /** The same as the asked page on the last one. */
  nextPage: number
}

interface DirectiveCategory {
  id: number
  name: string
}

export interface ContentCategory {
  categoryId: number
  categoryName: string
}

export interface CategoryArticle {
  contentId: string
  title: string
  /** A full address; empty when there is none. */
  thumb: string
  description: string
  author: string
  inputdate: string
}

/** The address of a picture, video or file that a record names relative to its server, the content site unless told; empty when it names none. */
export const mediaUrl = (path?: string | null, base = serverConfig.serverUrl) =>
  !path || /^(https?:)?\/\/|^data:image\//i.test(path)
    ? (path ?? '')
    : `${base.replace(/\/+$/, '')}/${path.replace(/^\/+/, '')}`

/** The content site knows no logins, and only its paged lists have a code that means something. */
const site = directFor(200)
const exchange = (path: string, data?: object) => ({ url: serverConfig.serverUrl + path, data })
const readData = <Data>(path: string, data?: object) => whateverCode(site.direct<Data>(exchange(path, data)))

/** Some of its answers come without an envelope. */
async function readBare<Body>(path: string, data: object): Promise<Reply<Body>> {
  return { code: '', msg: '', isOk: true, data: await directBody<Body>(exchange(path, data)) }
}

export const queryCheckedContentPage = (query: ContentQuery) =>
  site.direct<{ content: ContentItem[]; totalElements: number }>(exchange('/content/page', query))
export const queryContentPage = (query: ContentQuery) => whateverCode(queryCheckedContentPage(query))
export const queryContent = (id: string) => readData<ContentDetail>(`/content/${encodeURIComponent(id)}`)

export const queryHomeChannels = () => readData<HomeChannel[]>('/apps/home/channeDoorlList')
export const queryNoticeChannel = () => readData<{ id: string }>('/apps/home/channelAdviceList')
export const queryChannels = () => readData<ContentChannel[]>('/apps/home/channelList')
export const queryChannel = (parentId: number) =>
  readData<ContentChannel>('/apps/home/getSecondChaAndContent', { parentId })

/** Unlike other readers, the legal pages and the care pages send the token along. */
export const askWithToken = <Data>(path: string, data?: object) =>
  site.direct<Data>({ ...exchange(path, data), header: { token: getTokenStorage() } })
export const queryLawChannels = () => askWithToken<{ id: number; name: string }[]>('/apps/law/lawChannel')
export const queryChannelArticles = (query: ContentQuery) =>
  askWithToken<{ content: ContentItem[]; totalElements: number }>('/content/page', query)
export const queryChannelArticle = (channelId: Numeric, contentId: string) =>
  askWithToken<Pick<ContentItem, 'title' | 'releaseTime' | 'txt'>>('/apps/lawServer', { channelId, contentId })

export const queryArticle = (id: string) => readBare<ContentArticle>('/content/content.json', { id })
export const queryCategoryTabs = () => readData<DirectiveCategory[]>('/demo/categoryList.json')
export const queryCategories = (parentId: Numeric) => readData<ContentCategory[]>('/category/list', { parentId })
export const queryCategoryArticles = (categoryId: Numeric, num: number, pageSize = 10) =>
  readData<{ list: CategoryArticle[] }>('/content/list', { categoryId, num, pageSize })
export async function queryCategoryPage(categoryId: Numeric, pageIndex: number, count: number) {
  const reply = await readBare<{ page?: DirectivePage }>('/api/directive/contentList', { categoryId, pageIndex, count })
  return { ...reply, isOk: !!reply.data.page, data: reply.data.page }
}
