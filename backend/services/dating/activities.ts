/*
 * Lists the club's activities, takes sign-ups and shows applicants to one another. Applicants are
 * kept on the activity itself, as a map from account to photos, and that map answers who has
 * joined, how many there are and whom a member may see. An activity's state is never stored but
 * worked out from its four times and the clock. The newer and the older sign-up call both end in
 * signUp, so the same rules hold for both.
 */
import type { ActivityDetail, DatingActivity, DatingPhoto } from '../../../src/services/dating'
import { ActivityState, Friendship } from '../../../src/services/dating/codes'
import { bodyOf } from '../../service'
import { timeText } from '../../time'
import type { Account, Activity, Club } from './club'
import { insist, isOurPicture, pageBy, type Desk } from './operations'
import { candidateOf, sexCodeOf, unionOf } from './views'

/** From its publication each of the activity's four times leads one state on. */
const stateOf = ({ times }: Activity) =>
  (ActivityState.published + times.filter(time => time <= timeText()).length) as ActivityState

/**
 * The ampersand must go first; otherwise the ones brought in by the other replacements would be
 * encoded again, and &lt; would become &amp;lt;.
 */
const encode = (html: string) =>
  html.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;').replaceAll('"', '&quot;')

/**
 * The times, the raw html and the applicants are taken out before the rest is spread, so other
 * members' accounts and photos don't travel with the record. The four times must stand in the
 * order in which they are unpacked here.
 */
function recordOf(activity: Activity): DatingActivity {
  const { times, html, applicants, ...told } = activity
  const [applyBeginTime, applyEndTime, startTime, endTime] = times
  return {
    ...told,
    applyBeginTime,
    applyEndTime,
    startTime,
    endTime,
    applyNum: applicants.size,
    unitName: 'Quenlo市总工会',
    description: encode(html),
    state: stateOf(activity),
  }
}

/**
 * Throws for an unknown id, so callers can use the result without checking it.
 */
export function activityOf(club: Club, id: string | undefined) {
  const activity = club.activities.find(activity => activity.id === id)
  insist(activity, '没有找到这个活动')
  return activity
}

export function activities({ club, current, legacy }: Desk) {
  const joinedBy = (me: Account) => club.activities.filter(({ applicants }) => applicants.has(me))

  // All checks come before the first change, so a refused sign-up leaves nothing behind. Their
  // order decides which message a member sees when several apply.
  function signUp(me: Account, id: string | undefined, photos: string[]) {
    const activity = activityOf(club, id)
    const { applicants, peopleNumLimit, activityName, times } = activity
    insist(club.isListed(me), '单身认证通过后才能报名')
    insist(me.friendship !== Friendship.married, '抱歉！您是已婚用户，无法参与该活动!')
    insist(stateOf(activity) === ActivityState.signUpOpen, '暂时无法报名')
    insist(!applicants.has(me), '您已报名')
    // A limit of 0 or none means no limit. With a limit of 20, the twentieth applicant gets in and
    // the next is refused.
    insist(!peopleNumLimit || applicants.size < peopleNumLimit, '抱歉！报名人数已满，请关注其他活动!')
    applicants.set(me, photos)
    // The third time is the start of the activity.
    club.notify(me, `您已报名“${activityName}”，请于${times[2]}准时参加`)
  }

  current('activity/queryPage', (_, fields) => ({ records: pageBy(club.activities, fields).map(recordOf) }))
  current('activity/myActivityPage', (me, fields) => ({ records: pageBy(joinedBy(me), fields).map(recordOf) }))
  current('activity/queryActivityApplyByUserId', me => joinedBy(me).map(recordOf))

  current('activity/detail', (me, { activityId }): ActivityDetail => {
    const activity = activityOf(club, activityId)
    return {
      ...recordOf(activity),
      applyStatus: Number(activity.applicants.has(me)),
      userDetails: { laborunCode: unionOf(club, me).laborunCode, name: me.person.realName, sex: sexCodeOf(me) },
    }
  })

  current('user/addApply', (me, { activityId }, call) => {
    const { acApplyPhotos = [] } = bodyOf<{ acApplyPhotos: (DatingPhoto | null)[] }>(call)
    // The default covers only a missing list; null or another kind of value is refused here.
    insist(Array.isArray(acApplyPhotos) && acApplyPhotos.length <= 6, '最多上传6张照片')
    // Entries that are empty or aren't our own pictures are dropped without refusing the sign-up.
    signUp(me, activityId, acApplyPhotos.map(photo => photo?.fileAddr).filter(isOurPicture))
  })
  legacy('/apply/addApply', (me, { id }) => {
    signUp(me, id, [])
    return { msg: '报名成功' }
  })

  current('user/queryApplyFriendsByActId', (me, { activityId }) => {
    const { applicants } = activityOf(club, activityId)
    insist(applicants.has(me), '报名该活动后才能查看')
    // The list leaves out the member and anyone the club doesn't let them see.
    return [...applicants.keys()].filter(other => other !== me && club.canSee(me, other)).map(candidateOf)
  })
}
