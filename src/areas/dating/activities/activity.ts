import { ActivityState, type DatingActivity } from '@/services/dating'

export const signUpOpen = '报名中'

/** The states as the detail page words them; lists have shorter words. */
export const stateLabels: Record<ActivityState, string> = {
  [ActivityState.published]: '报名未开始',
  [ActivityState.signUpOpen]: signUpOpen,
  [ActivityState.signUpClosed]: '报名结束',
  [ActivityState.running]: '活动进行中',
  [ActivityState.ended]: '活动已结束',
}

export const posterOf = ({ activityPic }: DatingActivity) => activityPic || '/static/hlimg/tab2lst2.jpg'

/** The introduction's markup comes as character references. What this gives is still foreign HTML. */
export function introductionOf({ description }: DatingActivity) {
  const encoded = String(description ?? '').replaceAll('<', '&lt;')
  return new DOMParser().parseFromString(encoded, 'text/html').body.textContent
}

export function activityFacts(activity: DatingActivity) {
  const { startTime, endTime, peopleNumLimit, organizerName, assistName } = activity
  return {
    '活动时间:': [startTime, endTime].filter(Boolean).join(' -\n'),
    '活动地点:': activity.address,
    '活动人数:': Number(peopleNumLimit) === 0 ? '人数不限' : peopleNumLimit,
    '主办单位:': activity.unitName,
    ...(organizerName && { '承办单位:': organizerName }),
    ...(assistName && { '协办单位:': assistName }),
  }
}
