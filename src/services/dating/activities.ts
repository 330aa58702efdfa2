import { callDirectly, read, send } from './calls'
import type { Candidate } from './members'
import type { Code, DatingPhoto } from './records'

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
  peopleNumLimit: Code
  applyNum: Code
  unitName: string
  organizerName: string
  assistName: string
  /** HTML whose markup is written as character references. */
  description: string
  /** An `ActivityState`. */
  state: Code
}

export interface ActivityDetail extends DatingActivity {
  /** Only 0 means that the user has not signed up. */
  applyStatus?: Code
  userDetails: { laborunCode: string; name: string; sex: Code }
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
