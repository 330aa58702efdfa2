import { openPage } from '@/kit'
import type { ComplaintRecord } from '@/services/local'

/** By `complatintsStatus`. */
export const reviews = [
  { name: '审核中', color: '#a3a3a3' },
  { name: '审核通过', color: '#01be37' },
  { name: '未通过', color: '#f04023' },
]

export const factsOf = (complaint: ComplaintRecord, isAgainstMe = false) => ({
  '标题：': complaint.complatintsTitle,
  '类别：': complaint.categoryAppTypeStr,
  '投诉时间：': complaint.createTime,
  [isAgainstMe ? '被投诉详情：' : '投诉详情：']: complaint.complatintsInfo,
})

export const openMyComplaints = () => openPage('/pages/convenience/complaint/myComplaints')
