/*
 * Keeps each member's relationship status and the partner they name, for both generations. A wish
 * to change passes `partnerFor`, which decides whether the named person may be chosen, and then
 * `change`, which checks the rest, writes the member's own account and informs the partner. A
 * match stays one-sided until the partner answers the request found among their notices. Agreeing
 * runs through `change` again, while declining sets the asker back to single.
 */
import type { FriendshipState, LegacyPartners } from '../../../src/services/dating'
import { Friendship, HandAnswer } from '../../../src/services/dating/codes'
import { ok } from '../../service'
import { activityOf } from './activities'
import type { Account } from './club'
import { insist, isOurPicture, reach, type Desk } from './operations'
import { contactsOf } from './relations'
import { faceOf } from './views'

/**
 * Marks a notice that waits for an answer. Ordinary notices get type 1 from `notify`, so an answer
 * can't be given to one of those.
 */
const handRequest = 8

export function friendship({ club, current, legacy }: Desk) {
  /** A partner is somebody whom the member has met here: at the named activity, or among the contacts. */
  function partnerFor(me: Account, userId?: string, activityId?: string) {
    if (!userId) return undefined
    // The present partner is accepted before `reach` is asked, so a status can be saved again even
    // if that person is no longer listed.
    if (me.partner?.person.id === userId) return me.partner
    const other = reach(club, me, userId)
    const applicants = activityId ? activityOf(club, activityId).applicants : undefined
    // A named activity decides alone, and both must have signed up for it. The contacts count only
    // when no activity is named.
    const hasMet = applicants ? applicants.has(me) && applicants.has(other) : contactsOf(club, me).includes(other)
    insist(hasMet, applicants ? '对方没有报名该活动' : '对方不在您的通讯录中')
    // Somebody matched with another is taken, but one who already names this member is not. That
    // lets the second of a couple follow the first.
    const isFree = other.friendship === Friendship.single || other.partner === me
    insist(isFree, other.friendship === Friendship.married ? '对方已婚！' : '对方已牵手成功！')
    return other
  }

  /** Members speak for themselves only: the partner is told, and keeps their own status until they agree. */
  function change(me: Account, status: Friendship, partner: Account | undefined, marriedPic?: string) {
    insist(club.isListed(me), '会员单身认证通过之后才能操作！')
    // A missing or garbled status arrives as NaN, which is none of the values, and is refused here
    // before anything is written.
    insist(Object.values<number>(Friendship).includes(status), '请选择交友状态')
    insist(me.friendship !== Friendship.married || status !== Friendship.matched, '已婚用户不能改为牵手成功')
    insist(!marriedPic || isOurPicture(marriedPic), '请重新上传结婚证')
    // Must be worked out before the assignments below, which overwrite the values it compares
    // with. Saving the same status and partner again sends no second notice.
    const isNews = partner !== me.partner || status !== me.friendship
    me.friendship = status
    me.partner = status === Friendship.single ? undefined : partner
    me.marriedPic = status === Friendship.married ? marriedPic : undefined
    if (!me.partner || !isNews) return
    if (status === Friendship.married) club.notify(me.partner, '已将你登记为结婚对象', me)
    else if (me.partner.partner === me) club.notify(me.partner, '与你牵手成功', me)
    else {
      // These fields replace the defaults of `notify`. Status 0 keeps the request open until it is
      // answered.
      const request = { msgType: handRequest, msgStatus: 0, business_id: club.town.newId() }
      club.notify(me.partner, '已将你登记为牵手对象', me, request)
    }
  }

  const partnerIn = (me: Account, status: Friendship) =>
    me.friendship === status && me.partner ? faceOf(me.partner) : null

  /** Once one of a couple has recorded the marriage, the other one finds them named. */
  function spouseOf(me: Account) {
    // Both must name each other. If she records the marriage while he is still at matched, he
    // finds her as his spouse, although his own status hasn't changed.
    const isNamed = me.partner?.partner === me && me.partner.friendship === Friendship.married
    return isNamed ? faceOf(me.partner!) : partnerIn(me, Friendship.married)
  }

  current('user/queryMakingFriendsStatus', (me): FriendshipState => ({
    joinHandDetails: partnerIn(me, Friendship.matched),
    marriedDetails: spouseOf(me),
    marriedPic: me.marriedPic ?? null,
  }))

  current('user/setUserMakeFriendStatus', (me, { makingFriendsStatus, objectUserId, activityId, marriedPic }, call) => {
    change(me, Number(makingFriendsStatus) as Friendship, partnerFor(me, objectUserId, activityId), marriedPic)
    return ok(call, null, 200, '修改成功!')
  })

  legacy('/user/getObjectInfo', (me): LegacyPartners => {
    const spouse = spouseOf(me)
    return {
      joinHandsObjectInfo: partnerIn(me, Friendship.matched),
      marriedObjectInfo: spouse && { ...spouse, married_pic: me.marriedPic ?? null },
    }
  })

  // No activity can be named here, so a new partner has to be among the contacts.
  legacy('/user/setUserMakeFriendStatus', (me, { makeFriendStatus, objectUserId, married_pic }) =>
    change(me, Number(makeFriendStatus) as Friendship, partnerFor(me, objectUserId), married_pic),
  )

  legacy('/user/consentUpdateMakeFriendStatus', (me, { joinhand_status, msg_id }) => {
    const request = me.notices.find(({ id, msgType }) => id === msg_id && msgType === handRequest)
    // Covers both an unknown id and a request that has been answered already.
    insist(request?.msgStatus === 0, '没有找到这个牵手请求')
    const asker = reach(club, me, request.msg_from)
    // The asker may have chosen another partner or status since the request was sent.
    insist(asker.partner === me && asker.friendship === Friendship.matched, '对方已更改交友状态')
    const agrees = joinhand_status === String(HandAnswer.agreed)
    if (agrees) change(me, Friendship.matched, asker)
    else {
      // Clears the asker's side, not that of the member who declines. `change` tells nobody when
      // the partner is dropped, so the notice follows separately.
      change(asker, Friendship.single, undefined)
      club.notify(asker, '婉拒了你的牵手请求', me)
    }
    // Comes last, so that a refusal thrown by `change` leaves the request open.
    request.msgStatus = 1
    return { msg: agrees ? '牵手成功' : '已拒绝' }
  })
}
