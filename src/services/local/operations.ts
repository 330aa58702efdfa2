import type * as Post from './records'
import type { Code, Paged, PostRecord, RegionItem } from './records'
import type * as Resume from './resumeRecords'

export interface Operation<Body, Data> {
  url: string
  method: 'post'
  /** The body names the logged-in user as `userId`: the client adds that. */
  isOwn: boolean
  /** It runs without the overlay: the page has a skeleton for it, or doesn't wait. */
  isQuiet: boolean
  /** Never set: it carries the types. */
  types?: { body: Body; data: Data }
}

const kind =
  (isOwn: boolean, isQuiet: boolean) =>
  <Body = void, Data = unknown>(url: string): Operation<Body, Data> => ({ url, method: 'post', isOwn, isQuiet })
const quiet = kind(false, true)
const ownQuiet = kind(true, true)
const awaited = kind(false, false)
const own = kind(true, false)

type Id = { id: string }
type Page = { current: number; size: number }
type UserId = string | undefined
/** What is favoured or viewed. */
export type Subject = { serviceId: string } | { resumeId: string }
type Opening = { businessId: string; businessType: Code; publishUserId: UserId; consultUserId: UserId }
type ComplaintsQuery = Page & ({ userId: UserId; complatintsStatus: number } | { complaintsUserId: UserId })
type ResumeQuery = { userId: UserId } | { currentUserId: UserId; resumeId: string }

/** Every operation of the local-services service, with what it is sent and what it answers. */
export const convenientApiTable = {
  advertisingInfoQueryPage: quiet<void, Paged<Post.Banner>>('/advertisingInfo/app/queryPage'),
  advertisingInfoQuery: quiet<Id, Post.Banner>('/advertisingInfo/app/query'),
  broadcastInfoQueryPage: quiet<{ page: number; size: number } | void, Paged<Post.Notice>>(
    '/broadcastInfo/app/queryPage',
  ),
  broadcastInfoQuery: quiet<Id, Post.Notice>('/broadcastInfo/app/query'),
  queryBySn: quiet<{ sn: Post.DictionaryName }, Post.DictionaryItem[]>('/dictionaryItem/queryBySn'),

  queryByParentCode: quiet<{ parentAreaCode: Code }, RegionItem[]>('/areaCodeConf/queryByParentCode'),
  queryAllByParentCode: quiet<{ areaCode: number }, RegionItem[]>('/areaCodeConf/queryAllByParentCode'),
  queryAreaInfoByUserId: ownQuiet<void, RegionItem[]>('/areaCodeConf/queryAreaInfoByUserId'),
  addPositionHis: own<Omit<Post.RecentRegion, 'areaName'>>('/positionHis/addPositionHis'),
  positionHisQueryList: ownQuiet<void, Post.RecentRegion[]>('/positionHis/queryList'),

  categoryQueryPage: ownQuiet<{ categoryStatus: 1 }, Post.CategoryItem[]>('/category/queryPage'),
  categoryAddOrUpdate: own<{ categoryName: string; categoryLevel: 2; firstId: Code }>('/category/addOrUpdate'),
  categoryQuerySelectData: quiet<{ categoryLevel: 1 }, { id: Code; text: string }[]>('/category/querySelectData'),

  registerUser: ownQuiet('/user/app/registerUser'),
  queryUserInfo: ownQuiet<void, Post.UserCard>('/user/queryUserInfo'),
  queryAuthMerchant: own<void, { authStatus: Code }>('/user/queryAuthMerchant'),
  queryAuthIsOrNo: own<{ industry: Code }, { authStatus: Code }>('/authentication/queryAuthIsOrNo'),
  authenticationAdd: own<Post.AuthenticationDraft>('/authentication/app/authenticationAdd'),
  queryUserAuthentication: ownQuiet<Page, Post.AuthenticationRow[]>('/authentication/app/queryUserAuthentication'),
  queryAuthenticationInfo: quiet<Id, Post.AuthenticationRecord>('/authentication/queryAuthenticationInfo'),
  removeAuthentication: own<Id>('/authentication/app/removeAuthentication'),

  publishService: own<Post.OfferDraft>('/services/app/publishService'),
  /** Publishes a request: the user is searching for a service. */
  searchService: own<Post.RequestDraft>('/services/app/searchService'),
  publishPosition: own<Post.JobDraft>('/services/app/publishPosition'),
  queryMyPublish: ownQuiet<Page & { serviceStatus?: number }, Paged<PostRecord>>('/services/app/queryMyPublish'),
  deleteServices: own<Id>('/services/deleteServices'),

  recommendList: quiet<Page, Paged<PostRecord>>('/services/app/recommendList'),
  appQueryPage: quiet<Post.PostQuery, Paged<PostRecord>>('/services/app/queryServicePage'),
  queryServicePage: quiet<Post.PostQuery, Paged<PostRecord>>('/services/app/queryServicePage'),
  queryPositionPage: quiet<Post.JobQuery, Paged<PostRecord>>('/services/app/queryPositionPage'),
  queryServiceInfo: ownQuiet<Id & { isPc?: 1 }, PostRecord>('/services/queryServiceInfo'),
  queryPositionInfo: ownQuiet<Id & { isPc?: 1 }, PostRecord>('/services/queryPositionInfo'),

  addSearchHis: ownQuiet<{ keyWord: string }>('/searchHis/addSearchHis'),
  deleteSearchHis: own<{ ids: string }>('/searchHis/deleteSearchHis'),
  searchHisQueryList: ownQuiet<void, { id: string; keyWord: string }[]>('/searchHis/queryList'),

  collectionAdd: own<{ collectType: 1 | 2 } & Subject>('/collection/app/collectionAdd'),
  /** Takes a favourite back. */
  updaterCollection: awaited<({ userId: UserId } & Subject) | { collectId: string }>(
    '/collection/app/updaterCollection',
  ),
  queryPagePerson: ownQuiet<Page, Paged<Resume.CollectRecord>>('/collection/app/queryPagePerson'),
  browseAdd: ownQuiet<{ browseType: 1 | 2 } & Subject>('/browse/app/browseAdd'),
  queryPageBrowse: ownQuiet<Page, Paged<Resume.BrowseRecord>>('/browse/app/queryPageBrowse'),
  deleteBrowse: own<{ browseId: string }>('/browse/app/deleteBrowse'),
  deleteBatchBrowse: own('/browse/app/deleteBatchBrowse'),

  addComplaints: own<{ complatintsInfo: string; fileStr: string; serviceId: string }>('/complaints/app/complaints'),
  complaintsQueryPage: quiet<ComplaintsQuery, Paged<Post.ComplaintRecord>>('/complaints/app/queryPage'),
  queryComplaintsInfo: quiet<Id, Post.ComplaintRecord>('/complaints/queryComplaintsInfo'),

  /** Creates the resume. */
  resumeInfo: own<Resume.PersonalData>('/resume/app/resumeInfo'),
  updaterResume: own<Resume.ResumeChange>('/resume/app/updaterResume'),
  queryResumeInfo: quiet<ResumeQuery, Resume.ResumeRecord>('/resume/queryResumeInfo'),
  checkResumeInfo: own<void, { perfectStatus: Code }>('/resume/checkResumeInfo'),
  resumeBatchDelete: own('/resume/app/resumeBatchDelete'),
  addWork: own<Resume.WorkExperienceItem>('/workExperience/app/addWork'),
  updateWork: own<Resume.WorkExperienceItem>('/workExperience/app/updateWork'),
  eduAddWork: own<Resume.EducationItem>('/educationalExperience/app/addEducational'),
  eduUpdateWork: own<Resume.EducationItem>('/educationalExperience/app/updateEducational'),

  resumeQueryPage: ownQuiet<{ positionType?: Code; current?: number }, Paged<Resume.ResumeRow>>(
    '/resume/app/queryPage',
  ),
  addResumeSend: own<{ serviceId: string }>('/resumeSend/app/addResumeSend'),
  queryMyReceivePage: quiet<{ publishUserId: UserId; current?: number }, Paged<Resume.ResumeRow>>(
    '/resumeSend/app/queryMyReceivePage',
  ),
  queryMySendPage: ownQuiet<Page, Paged<PostRecord>>('/resumeSend/app/queryMySendPage'),

  merchantQueryList: ownQuiet<Page & { merchantName?: string }, Resume.MerchantItem[]>('/merchant/app/queryList'),
  addResumeShielding: own<{ merchantId: string }>('/resumeShielding/app/addResumeShielding'),
  deleteResumeShielding: own<Id>('/resumeShielding/app/deleteResumeShielding'),
  queryResumeShielding: ownQuiet<Page, Resume.ResumeShieldingItem[]>('/resumeShielding/app/queryResumeShielding'),

  queryPageMessage: quiet<Page & { receiveUserId: UserId }, Paged<Post.AreaMessageRecord>>(
    '/message/app/queryPageMessage',
  ),
  msgQueryInfo: quiet<Id, Post.AreaMessageRecord>('/message/app/queryInfo'),
  /** `userId` holds the ids of those asked for, joined by ",". */
  queryUserListByIds: quiet<{ userId: string }, Post.ChatUser[]>('/user/queryUserListByIds'),
  mcBusiness: own<Opening, Post.Conversation>('/mcBusiness/app/mcBusiness'),
  queryMcBusinessByServiceId: own<{ businessId: string }, Post.Conversation>(
    '/mcBusiness/app/queryMcBusinessByServiceId',
  ),
}
