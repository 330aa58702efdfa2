/*
 * Stores and reads committee members' proposals and staff opinions under a base path of their own.
 * The list needs the union's code and level, so `queryUnionLevel` has to answer before
 * `queryProposals` can be called. A boolean picks the endpoint for storing and for the detail. The
 * user's ID is read from the phone at each call, not kept here.
 */
import { callsTo, quietly } from '@/common/http'
import type { Paged, Sent } from '@/common/records'
import { storage } from '@/kit'
import { ownId } from '../whoIsHere'
import { $http } from './client'
import type { ProposalKind, ProposalStatus } from './codes'

export interface UnionLevel {
  laborunCode: string
  laborunLevel: string
}

export interface ProposalRecord {
  id: string
  proposalTopic: string
  handlingStatus: Sent<ProposalStatus>
  launchDateStr: string
  proposalType: Sent<ProposalKind>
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
const { read, find, send } = callsTo(proposal, 0)
/**
 * With `/store` appended, `true` gives `/qvCommitteeMember/store` and `false` gives
 * `/qvStaffOpinions/store`. The list doesn't go through here: it asks `/qvCommitteeMember` whoever
 * the user is.
 */
const entityOf = (isCommittee: boolean) => (isCommittee ? '/qvCommitteeMember' : '/qvStaffOpinions')

/**
 * Spells out the whole path because `$http` isn't bound to `proposal` as `read`, `find` and `send`
 * are.
 */
export const queryUnionLevel = () =>
  $http.post<UnionLevel>(`${proposal}/login/getUserLevelByApp`, { idCard: storage.get('idCard') }, quietly)

export const queryProposals = (page: number, proposalTopic: string, { laborunCode, laborunLevel }: UnionLevel) =>
  read<Paged<ProposalRecord>>('/qvCommitteeMember/frontIndexTwo', {
    page,
    size: 10,
    proposalTopic,
    laborunCode,
    laborunLevel,
    actType: 'app',
    userId: ownId(),
  })

export const queryMemberFlags = () => find<MemberFlags | null>('/qvForOther/checkMemberByCard', { userId: ownId() })
export const queryStaffInfo = () => read<StaffInfo>('/qvForOther/getStaffInfo', { userId: ownId() })

/**
 * The text travels three times: as `content` from the spread, and under both names by which a
 * `ProposalDetail` may bring it back.
 */
export const storeProposal = (isCommittee: boolean, sheet: ProposalSheet) =>
  send(`${entityOf(isCommittee)}/store`, {
    ...sheet,
    type: 2,
    createId: ownId(),
    opinionContent: sheet.content,
    contentCause: sheet.content,
  })
export const queryProposal = (isCommittee: boolean, id: string) =>
  read<ProposalDetail>(`${entityOf(isCommittee)}/queryDetail`, { id })
