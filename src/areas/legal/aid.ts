import type { StatusWord } from '@/components/consulting/wording'
import { AidStatus } from '@/services/law/codes'

/** By an application's status, which is also the position of its tab. */
export const aidStatuses: Record<number, StatusWord> = {
  0: { status: '全部' },
  [AidStatus.inReview]: { status: '审核中', tone: 'active' },
  [AidStatus.refused]: { status: '未通过', tone: 'alert' },
  [AidStatus.awaitsLawyer]: { status: '待指派', tone: 'active' },
  [AidStatus.goingOn]: { status: '援助中', tone: 'active' },
  [AidStatus.finished]: { status: '已完结' },
  [AidStatus.revoked]: { status: '已撤销' },
}

export const aidStatusOf = (status?: number): StatusWord => (status && aidStatuses[status]) || {}

export const aidList = '/pages/legalService_client/aidRecord/aidRecord'
export const aidForm = '/pages/legalService_client/service/legalAid'
