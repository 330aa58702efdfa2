import type { Numeric, Sent } from '@/common/records'
import { ownId } from '../whoIsHere'
import { callDirectly, callLegacy, device, read, send } from './calls'
import { ContactList, SearchBy, type Friendship } from './codes'
import type { DatingMember, Someone } from './records'

/** The conditions of the custom search. A code 0 and an empty text mean "any". */
export interface SearchRecord {
  sex: number
  beginAge: number
  endAge: number
  beginHeight: string
  endHeight: string
  beginWeight: string
  endWeight: string
  education: number
  marriage: number
  workProvince: string
  workCity: string
  workArea: string
  liveProvince: string
  liveCity: string
  liveArea: string
  children: number
  /** Here 0 means "with photos", and 1 "without". */
  hasImg: '' | 0 | 1
  nature: number
  /** Ids of hobbies, joined by ",". */
  love: string
  current: number
  size: number
  salary: number
}

declare module '@/kit/storage' {
  interface Stored {
    searchtiaojian: SearchRecord
    /** The age gap wanted, in years. */
    agexj: number | '不限'
    /** Where the search's two region pickers stand: home and work. */
    quyuss: { xjdz: number[]; gzqu: number[] }
  }
}

/** Similar age, shared interests or matching star signs. */
export type SpecialQuery =
  | { searchType: typeof SearchBy.age; beginAge: string; endAge: string }
  | { searchType: typeof SearchBy.interests; zhiqv: '呵呵' }
  | { searchType: typeof SearchBy.starSign; xingzuo: '呵呵' }

export interface Contact extends Someone {
  title: string | null
}
export interface ContactGroup {
  letter: string
  data: Contact[] | null
}

/** A possible partner. The service has two spellings for where they live. */
export interface Candidate extends Someone {
  makingFriendsStatus: Sent<Friendship>
  age: number | null
  height: Numeric | null
  liveCity?: string | null
  liveArea?: string | null
  live_city?: string | null
  live_area?: string | null
}

export const membersPerPage = 12

const listMembers = (path: string, body: object) =>
  read<{ records: DatingMember[] }>(`/user/${path}`, { ...body, ...device() })

export const queryRecommended = (current: number) =>
  listMembers('appRecommendedPage', {
    gender: 0,
    age: '10-100',
    height: '100-240',
    weight: '30-200',
    education: 0,
    marriage: 0,
    work_address: '不限-不限-不限',
    live_address: '不限-不限-不限',
    children: 0,
    hasImg: '',
    nature: 0,
    love: '',
    current,
    size: membersPerPage,
    salary: 0,
    searchType: SearchBy.nothing,
  })

export const searchMembers = (record: SearchRecord, current: number) =>
  listMembers('appRecommendedPage', { ...record, current, searchType: SearchBy.wishes, love: '' })

export const queryAlike = (query: SpecialQuery) =>
  listMembers('appRecommendedOtherPage', { ...query, current: 1, size: membersPerPage })

/** The further pages of `queryAlike` come from the first generation. */
export const queryMoreAlike = (query: SpecialQuery, current: number) =>
  callLegacy<{ list: DatingMember[] }>(
    '/recommend/searchQQGG',
    { ...query, current, size: membersPerPage, userId: ownId(''), ...device() },
    { needs: 'list' },
  )

export const queryFollows = (current: number, size = membersPerPage) =>
  listMembers('queryFllowFunUserInfo', { current, size, searchType: SearchBy.follows })
export const queryFans = (current: number, size = membersPerPage) =>
  listMembers('queryFllowFunUserInfo', { current, size, searchType: SearchBy.fans })

export const follow = (fllowUserId: string) => send('/user/attentio', { fllowUserId }, '执行中...')
export const unfollow = (fllowUserId: string) => send('/user/cancleAttentio', { fllowUserId, ...device() }, '执行中...')

export const block = (fllowUserId: string) => send('/user/addBlack', { fllowUserId, ...device() }, '执行中！')
export const unblock = (fllowUserId: string) => send('/user/removeBlack', { fllowUserId })

/** Succeeds when the user may write to that member; otherwise `msg` says why not. */
export const checkBlack = (fllowUserId: string) =>
  callDirectly('/user/checkBlack', { fllowUserId }, { 'Blade-UUID': device().clientuuid })

/** `reason` is the value of the chosen kind, "0" to "4". */
export const report = (fllowUserId: string, reason: string) =>
  send('/user/report', { fllowUserId, reason }, '举报中...')

export const queryContactBook = () =>
  read<ContactGroup[]>('/user/userContactList', { contactType: ContactList.contacts })
export const queryBlacklist = () => read<Someone[]>('/user/userContactList', { contactType: ContactList.blocked })
export const queryContacts = () => read<Candidate[]>('/user/userContactDataList', { contactType: ContactList.contacts })
