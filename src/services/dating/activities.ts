import type { Numeric, Sent } from '@/common/records'
import { callDirectly, read, send } from './calls'
import type { ActivityState, Sex } from './codes'
import type { Candidate } from './members'
import type { DatingPhoto } from './records'

export interface DatingActivity {
  id: string
  activityName: string
  /** Empty when there is none. */
  activityPic: string
  applyBeginTime: string
  applyEndTime: string
  startTime: string
  endTime: string
  address: string
  /** 0 means no limit. */
  peopleNumLimit: Numeric
  applyNum: Numeric
  unitName: string
  organizerName: string
  assistName: string
  /** HTML whose markup is written as character references. */
  description: string
  state: Sent<ActivityState>
}

export interface ActivityDetail extends DatingActivity {
  /** Only 0 means that the user has not signed up. */
  applyStatus?: Numeric
  userDetails: { laborunCode: string; name: string; sex: Sent<Sex> }
}

export const activitiesPerPage = 8

export const queryActivities = (current: number) =>
  callDirectly<{ records: DatingActivity[] }>('/activity/queryPage', { current, size: activitiesPerPage })

export const queryActivity = (activityId: string) => read<ActivityDetail>('/activity/detail', { activityId })

export const queryOwnActivities = () =>
  read<{ records: DatingActivity[] }>('/activity/myActivityPage', { current: 1, size: 50 })

/** The same activities, as the friendship status asks for them. */
export const queryJoinedActivities = () => read<DatingActivity[]>('/activity/queryActivityApplyByUserId')

export const signUp = (activityId: string, acApplyPhotos: DatingPhoto[]) =>
  send('/user/addApply', { activityId, acApplyPhotos })

export const queryApplicants = (activityId: string) =>
  read<Candidate[]>('/user/queryApplyFriendsByActId', { activityId })
