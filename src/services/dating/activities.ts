import { call, callDirectly } from './calls'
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
  /** 4 published, 5 sign-up open, 6 sign-up closed, 7 running, 8 ended. */
  state: Code
}

export interface ActivityDetail extends DatingActivity {
  /** Only 0 means that the user has not signed up. */
  applyStatus?: Code
  userDetails: { laborunCode: string; name: string; sex: Code }
}

export const activitiesPerPage = 8

export const queryActivities = (current: number) =>
  callDirectly<{ records: DatingActivity[] }>('activity/queryPage', { current, size: activitiesPerPage })

export const queryActivity = (activityId: string) => call<ActivityDetail>('activity/detail', { activityId }, false)

export const queryOwnActivities = () =>
  call<{ records: DatingActivity[] }>('activity/myActivityPage', { current: 1, size: 50 }, false)

/** The same activities, as the friendship status asks for them. */
export const queryJoinedActivities = () => call<DatingActivity[]>('activity/queryActivityApplyByUserId', {}, false)

export const signUp = (activityId: string, acApplyPhotos: DatingPhoto[]) =>
  call('user/addApply', { activityId, acApplyPhotos })

export const queryApplicants = (activityId: string) =>
  call<Candidate[]>('user/queryApplyFriendsByActId', { activityId }, false)
