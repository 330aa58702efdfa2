import type { StatusWord } from '@/components/consulting/wording'

/** By an application's status, which is also the position of its tab. */
export const aidStatuses: StatusWord[] = [
  { status: '全部' },
  { status: '审核中', tone: 'active' },
  { status: '未通过', tone: 'alert' },
  { status: '待指派', tone: 'active' },
  { status: '援助中', tone: 'active' },
  { status: '已完结' },
  { status: '已撤销' },
]

export const aidStatusOf = (status?: number): StatusWord => (status && aidStatuses[status]) || {}

export const aidList = '/pages/legalService_client/aidRecord/aidRecord'
export const aidForm = '/pages/legalService_client/service/legalAid'
