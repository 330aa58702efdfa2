/*
 * Supplies what the complaint pages show: a name and colour for a verdict, and a complaint's facts
 * under their labels.
 */
import { openPage } from '@/kit'
import { Review, type ComplaintRecord } from '@/services/local'

/**
 * The taken-down states have no entry in `reviews`, so a lookup with one finds nothing.
 */
type Verdict = Exclude<Review, typeof Review.takenDown | typeof Review.takenDownEither>
export const reviews: Record<Verdict, { name: string; color: string }> = {
  [Review.waiting]: { name: '审核中', color: '#a3a3a3' },
  [Review.passed]: { name: '审核通过', color: '#01be37' },
  [Review.refused]: { name: '未通过', color: '#f04023' },
}

/**
 * The computed key changes only the last label.
 */
export const factsOf = (complaint: ComplaintRecord, isAgainstMe = false) => ({
  '标题：': complaint.complatintsTitle,
  '类别：': complaint.categoryAppTypeStr,
  '投诉时间：': complaint.createTime,
  [isAgainstMe ? '被投诉详情：' : '投诉详情：']: complaint.complatintsInfo,
})

export const openMyComplaints = () => openPage('/pages/convenience/complaint/myComplaints')
