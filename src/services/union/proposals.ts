import { quietly } from '@/common/http'
import { storage } from '@/kit'
import { storedUser } from '../sso'
import { $http, $http2 } from './client'

export interface UnionLevel {
  laborunCode: string
  laborunLevel: string
}

export interface ProposalRecord {
  id: string
  proposalTopic: string
  /** One of `ProposalStatus`. */
  handlingStatus: number | string
  launchDateStr: string
  /** One of `ProposalKind`. */
  proposalType: number | string
}

interface ProposalSheet {
  proposalTopic: string
  proposalName: string
  unit: string
  position: string
  contactPhone: string
  content: string
}

/** The text and the outcome each come under one of two names. */
export interface ProposalDetail extends Omit<ProposalSheet, 'content'> {
  opinionContent?: string
  contentCause?: string
  opinionHandling?: string
  situation?: string
}

export interface MemberFlags {
  /** 1 for who sits on a union's committee. */
  isCommittee: number
  isMember: number
}

export interface StaffInfo {
  memName?: string
  contactPhone?: string
  unitName?: string
  dutyName?: string
}

const proposal = '/api/proposal'
const entityOf = (isCommittee: boolean) => `${proposal}/${isCommittee ? 'qvCommitteeMember' : 'qvStaffOpinions'}`

export const queryUnionLevel = () =>
  $http.post<UnionLevel>(`${proposal}/login/getUserLevelByApp`, { idCard: storage.get('idCard') }, quietly)

export const queryProposals = (page: number, proposalTopic: string, { laborunCode, laborunLevel }: UnionLevel) =>
  $http2.post<{ content: ProposalRecord[]; total: number }>(
    `${proposal}/qvCommitteeMember/frontIndexTwo`,
    { page, size: 10, proposalTopic, laborunCode, laborunLevel, actType: 'app', userId: storedUser()?.id },
    quietly,
  )

export const queryMemberFlags = () =>
  $http2.post<MemberFlags | null>(`${proposal}/qvForOther/checkMemberByCard`, { userId: storage.get('userId') })
export const queryStaffInfo = () =>
  $http2.post<StaffInfo>(`${proposal}/qvForOther/getStaffInfo`, { userId: storedUser()?.id }, quietly)

export const storeProposal = (isCommittee: boolean, sheet: ProposalSheet) =>
  $http2.post(`${entityOf(isCommittee)}/store`, {
    ...sheet,
    type: 2,
    createId: storedUser()?.id,
    opinionContent: sheet.content,
    contentCause: sheet.content,
  })
export const queryProposal = (isCommittee: boolean, id: string) =>
  $http2.post<ProposalDetail>(`${entityOf(isCommittee)}/queryDetail`, { id }, quietly)
