/*
 * Describes calls to the local-services service as plain data; nothing is sent from here. `kind`
 * fixes how a call is treated, the builders made from it name the combinations in use, and each
 * table entry adds a path and the types of its body and answer. The client is handed such an entry
 * and acts on its flags. No state is kept, and the table implies no order of calls.
 */
import type { Numeric, Paged, Sent } from '@/common/records'
import type { CertificationStatus, Flag, MarkKind, MerchantStatus, PostKind, Review } from './codes'
import type * as Post from './records'
import type { PostRecord, RegionItem } from './records'
import type * as Resume from './resumeRecords'

/**
 * `Body` and `Data` occur only in the optional `types`. Without that field two operations with
 * different types would look alike to the compiler, and neither type could be inferred from an
 * entry. Nothing checks an answer against `Data` at run time.
 */
export interface Operation<Body, Data> {
  /**
   * A path without a host. It does not identify an operation: `appQueryPage` and
   * `queryServicePage` share one.
   */
  url: string
  method: 'post'
  /** The body names the logged-in user as `userId`: the client adds that. */
  isOwn: boolean
  /**
   * An entry's name does not tell its verb: `addSearchHis` and `browseAdd` are reads, while
   * `queryMcBusinessByServiceId` is a send. Look at the builder before relying on it.
   */
  verb: 'read' | 'find' | 'send'
  /** It has succeeded whenever it brings data. */
  ignoresCode: boolean
  /** Never set: it carries the types. */
  types?: { body: Body; data: Data }
}

/**
 * Works in two steps: the first call fixes verb and flags, the second takes the path together with
 * the types, so that one builder serves entries of different types. `kind('read', { isOwn: true
 * })<Id, PostRecord>('/x')` gives url '/x', verb 'read', `isOwn` true and `ignoresCode` false. The
 * `= {}` is needed because `kind('read')` passes no options, and destructuring undefined would
 * throw. An entry without type arguments takes no body and answers `unknown`.
 */
const kind =
  (verb: 'read' | 'find' | 'send', { isOwn = false, ignoresCode = false } = {}) =>
  <Body = void, Data = unknown>(url: string): Operation<Body, Data> => ({
    url,
    method: 'post',
    isOwn,
    verb,
    ignoresCode,
  })
const read = kind('read')
/**
 * With the own builders the body type leaves `userId` out, since callers do not supply it.
 */
const ownRead = kind('read', { isOwn: true })
const ownFind = kind('find', { isOwn: true })
/**
 * Used for `updaterCollection` alone, whose body either names the user itself or holds just a
 * `collectId`. With `ownSend` the second shape would carry a `userId` as well.
 */
const send = kind('send')
const ownSend = kind('send', { isOwn: true })
/**
 * For lists to choose from, such as dictionary items and regions, where the data decides about
 * success and not the code.
 */
const choices = kind('read', { ignoresCode: true })
const ownChoices = kind('read', { isOwn: true, ignoresCode: true })

type Id = { id: string }
/**
 * Does not fit every paged call: `broadcastInfoQueryPage` counts with `page` in place of
 * `current`, and some entries take an optional `current` without a size.
 */
type Page = { current: number; size: number }
/**
 * For bodies in which the caller names the user. The key must be written out even if its value is
 * undefined, so the compiler notices when it is forgotten.
 */
type UserId = string | undefined
/** What is favoured or viewed. */
export type Subject = { serviceId: string } | { resumeId: string }
/**
 * Names both sides of a conversation. `mcBusiness` is an own operation, so the client's `userId`
 * comes on top of these two.
 */
type Opening = { businessId: string; businessType: Sent<PostKind>; publishUserId: UserId; consultUserId: UserId }
/**
 * Asks either by `userId` and status or by `complaintsUserId` without one. Status 0 is a real
 * filter, `Review.waiting`, so a check for truthiness would lose it. The differing spellings are
 * the field names that go out and must stay.
 */
type ComplaintsQuery = Page & ({ userId: UserId; complatintsStatus: Review } | { complaintsUserId: UserId })
/**
 * Finds a resume by its user, or by its own id along with `currentUserId`. `queryResumeInfo` is a
 * plain read, so the caller fills in these ids.
 */
type ResumeQuery = { userId: UserId } | { currentUserId: UserId; resumeId: string }

/** Every operation of the local-services service, with what it is sent and what it answers. */
export const convenientApiTable = {
  advertisingInfoQueryPage: read<void, Paged<Post.Banner>>('/advertisingInfo/app/queryPage'),
  advertisingInfoQuery: read<Id, Post.Banner>('/advertisingInfo/app/query'),
  broadcastInfoQueryPage: read<{ page: number; size: number } | void, Paged<Post.Notice>>(
    '/broadcastInfo/app/queryPage',
  ),
  broadcastInfoQuery: read<Id, Post.Notice>('/broadcastInfo/app/query'),
  queryBySn: choices<{ sn: Post.DictionaryName }, Post.DictionaryItem[]>('/dictionaryItem/queryBySn'),

  queryByParentCode: read<{ parentAreaCode: Numeric }, RegionItem[]>('/areaCodeConf/queryByParentCode'),
  queryAllByParentCode: choices<{ areaCode: number }, RegionItem[]>('/areaCodeConf/queryAllByParentCode'),
  queryAreaInfoByUserId: ownChoices<void, RegionItem[]>('/areaCodeConf/queryAreaInfoByUserId'),
  addPositionHis: ownSend<Omit<Post.RecentRegion, 'areaName'>>('/positionHis/addPositionHis'),
  positionHisQueryList: ownRead<void, Post.RecentRegion[]>('/positionHis/queryList'),

  categoryQueryPage: ownRead<{ categoryStatus: 1 }, Post.CategoryItem[]>('/category/queryPage'),
  categoryAddOrUpdate: ownSend<{ categoryName: string; categoryLevel: 2; firstId: Numeric }>('/category/addOrUpdate'),
  categoryQuerySelectData: read<{ categoryLevel: 1 }, { id: Numeric; text: string }[]>('/category/querySelectData'),

  registerUser: ownRead('/user/app/registerUser'),
  queryUserInfo: ownRead<void, Post.UserCard>('/user/queryUserInfo'),
  queryAuthMerchant: ownFind<void, { authStatus: Sent<MerchantStatus> }>('/user/queryAuthMerchant'),
  queryAuthIsOrNo: ownFind<{ industry: Numeric }, { authStatus: Sent<CertificationStatus> }>(
    '/authentication/queryAuthIsOrNo',
  ),
  authenticationAdd: ownSend<Post.AuthenticationDraft>('/authentication/app/authenticationAdd'),
  queryUserAuthentication: ownRead<Page, Post.AuthenticationRow[]>('/authentication/app/queryUserAuthentication'),
  queryAuthenticationInfo: read<Id, Post.AuthenticationRecord>('/authentication/queryAuthenticationInfo'),
  removeAuthentication: ownSend<Id>('/authentication/app/removeAuthentication'),

  publishService: ownSend<Post.OfferDraft>('/services/app/publishService'),
  /** Publishes a request: the user is searching for a service. */
  searchService: ownSend<Post.RequestDraft>('/services/app/searchService'),
  publishPosition: ownSend<Post.JobDraft>('/services/app/publishPosition'),
  queryMyPublish: ownRead<Page & { serviceStatus?: Review }, Paged<PostRecord>>('/services/app/queryMyPublish'),
  deleteServices: ownSend<Id>('/services/deleteServices'),

  recommendList: read<Page, Paged<PostRecord>>('/services/app/recommendList'),
  appQueryPage: read<Post.PostQuery, Paged<PostRecord>>('/services/app/queryServicePage'),
  queryServicePage: read<Post.PostQuery, Paged<PostRecord>>('/services/app/queryServicePage'),
  queryPositionPage: read<Post.JobQuery, Paged<PostRecord>>('/services/app/queryPositionPage'),
  queryServiceInfo: ownRead<Id & { isPc?: 1 }, PostRecord>('/services/queryServiceInfo'),
  queryPositionInfo: ownRead<Id & { isPc?: 1 }, PostRecord>('/services/queryPositionInfo'),

  addSearchHis: ownRead<{ keyWord: string }>('/searchHis/addSearchHis'),
  deleteSearchHis: ownSend<{ ids: string }>('/searchHis/deleteSearchHis'),
  searchHisQueryList: ownRead<void, { id: string; keyWord: string }[]>('/searchHis/queryList'),

  collectionAdd: ownSend<{ collectType: MarkKind } & Subject>('/collection/app/collectionAdd'),
  /** Takes a favourite back. */
  updaterCollection: send<({ userId: UserId } & Subject) | { collectId: string }>('/collection/app/updaterCollection'),
  queryPagePerson: ownRead<Page, Paged<Resume.CollectRecord>>('/collection/app/queryPagePerson'),
  browseAdd: ownRead<{ browseType: MarkKind } & Subject>('/browse/app/browseAdd'),
  queryPageBrowse: ownRead<Page, Paged<Resume.BrowseRecord>>('/browse/app/queryPageBrowse'),
  deleteBrowse: ownSend<{ browseId: string }>('/browse/app/deleteBrowse'),
  deleteBatchBrowse: ownSend('/browse/app/deleteBatchBrowse'),

  addComplaints: ownSend<{ complatintsInfo: string; fileStr: string; serviceId: string }>('/complaints/app/complaints'),
  complaintsQueryPage: read<ComplaintsQuery, Paged<Post.ComplaintRecord>>('/complaints/app/queryPage'),
  queryComplaintsInfo: read<Id, Post.ComplaintRecord>('/complaints/queryComplaintsInfo'),

  /** Creates the resume. */
  resumeInfo: ownSend<Resume.PersonalData>('/resume/app/resumeInfo'),
  updaterResume: ownSend<Resume.ResumeChange>('/resume/app/updaterResume'),
  queryResumeInfo: read<ResumeQuery, Resume.ResumeRecord>('/resume/queryResumeInfo'),
  checkResumeInfo: ownFind<void, { perfectStatus: Sent<Flag> }>('/resume/checkResumeInfo'),
  resumeBatchDelete: ownSend('/resume/app/resumeBatchDelete'),
  addWork: ownSend<Resume.WorkExperienceItem>('/workExperience/app/addWork'),
  updateWork: ownSend<Resume.WorkExperienceItem>('/workExperience/app/updateWork'),
  eduAddWork: ownSend<Resume.EducationItem>('/educationalExperience/app/addEducational'),
  eduUpdateWork: ownSend<Resume.EducationItem>('/educationalExperience/app/updateEducational'),

  resumeQueryPage: ownRead<{ positionType?: Numeric; current?: number }, Paged<Resume.ResumeRow>>(
    '/resume/app/queryPage',
  ),
  addResumeSend: ownSend<{ serviceId: string }>('/resumeSend/app/addResumeSend'),
  queryMyReceivePage: read<{ publishUserId: UserId; current?: number }, Paged<Resume.ResumeRow>>(
    '/resumeSend/app/queryMyReceivePage',
  ),
  queryMySendPage: ownRead<Page, Paged<PostRecord>>('/resumeSend/app/queryMySendPage'),

  merchantQueryList: ownRead<Page & { merchantName?: string }, Resume.MerchantItem[]>('/merchant/app/queryList'),
  addResumeShielding: ownSend<{ merchantId: string }>('/resumeShielding/app/addResumeShielding'),
  deleteResumeShielding: ownSend<Id>('/resumeShielding/app/deleteResumeShielding'),
  queryResumeShielding: ownRead<Page, Resume.ResumeShieldingItem[]>('/resumeShielding/app/queryResumeShielding'),

  queryPageMessage: read<Page & { receiveUserId: UserId }, Paged<Post.AreaMessageRecord>>(
    '/message/app/queryPageMessage',
  ),
  msgQueryInfo: read<Id, Post.AreaMessageRecord>('/message/app/queryInfo'),
  /** `userId` holds the ids of those asked for, joined by ",". */
  queryUserListByIds: read<{ userId: string }, Post.ChatUser[]>('/user/queryUserListByIds'),
  mcBusiness: ownSend<Opening, Post.Conversation>('/mcBusiness/app/mcBusiness'),
  queryMcBusinessByServiceId: ownSend<{ businessId: string }, Post.Conversation>(
    '/mcBusiness/app/queryMcBusinessByServiceId',
  ),
}
