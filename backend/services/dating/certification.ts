/*
 * Handles a member's single certification and later changes to the certified profile. Both read
 * and check the whole form through readStatement, then wait for a review that town.later runs
 * after a few seconds and that ends in a notice. A first application stores its statement at once
 * and shows its progress in me.applications, newest first; a change waits in me.change and
 * replaces the statement only when it passes. Withdrawing and deleting work on the same list of
 * applications.
 */
import type { CertificationRecord, DatingProfileBody } from '../../../src/services/dating'
import { Certification, type ShownName } from '../../../src/services/dating/codes'
import { bodyOf, type Call } from '../../service'
import { timeText } from '../../time'
import { isCertified, statusOf, type Account, type Application, type Club, type Statement } from './club'
import { insist, isOurPicture, Refusal, type Desk } from './operations'
import { hobbies } from './views'

const reviewSeconds = 8

/** The office's one objection: contact details belong in the chat, where both must agree to them. */
function objectionTo({ nickname, title }: Statement) {
  // Seven digits in a row count as a phone number. The space between the two texts keeps digits at
  // the end of one from joining digits at the start of the other, and vx counts only as a word of
  // its own.
  const hasContact = /\d{7}|微信|weixin|wechat|\bvx\b|qq/i.test(`${nickname} ${title}`)
  return hasContact ? '昵称和择偶标准中请勿填写电话、微信等联系方式' : undefined
}

/**
 * Anything but a list becomes an empty one, and empty entries go, so callers can unpack the
 * entries that remain.
 */
const listOf = <Entry>(value: Entry[] | undefined) => (Array.isArray(value) ? value.filter(Boolean) : [])

/**
 * Throws at the first field that fails, before the caller has changed anything on the account.
 */
function readStatement({ town }: Club, call: Call): Statement {
  const fields = call.get('fields')
  const { fileUploadDS, userLoves } = bodyOf<DatingProfileBody>(call)
  // Blank text is refused, but the text is measured and kept with its outer spaces.
  const text = (name: string, label: string, most = 40) => {
    insist(fields[name]?.trim() && fields[name].length <= most, `请正确填写${label}`)
    return fields[name]
  }
  const number = (name: string, label: string, least: number, most: number) => {
    // Text that is no number becomes NaN, which fails both comparisons and is refused as well.
    insist(Number(fields[name]) >= least && Number(fields[name]) <= most, `请正确填写${label}`)
    return Number(fields[name])
  }
  const photos = listOf(fileUploadDS).map(({ fileAddr }) => fileAddr)
  // A salary is a range such as 8000-12000. With a single number the upper end is undefined, the
  // comparison is false and the form is refused.
  const [lower, upper] = text('salary', '月薪').split('-').map(Number)
  insist(lower < upper, '请正确填写月薪')
  insist(isOurPicture(fields.headImg), '请上传头像')
  insist(!fields.coverImg || isOurPicture(fields.coverImg), '请重新上传封面图')
  insist(photos.length && photos.length <= 6 && photos.every(isOurPicture), '请上传1至6张个人照片')
  return {
    nickname: text('nickname', '昵称', 12),
    showNameFlag: number('showNameFlag', '对外显示', 1, 2) as ShownName,
    headImg: fields.headImg,
    coverImg: fields.coverImg || null,
    height: number('height', '身高', 100, 240),
    weight: number('weight', '体重', 30, 200),
    marriage: number('marriage', '婚姻状况', 1, 4),
    children: number('children', '子女情况', 1, 5),
    education: number('education', '文化程度', 1, 5),
    census: text('census', '户籍'),
    liveProvince: text('liveProvince', '现居地址'),
    liveCity: text('liveCity', '现居地址'),
    liveArea: text('liveArea', '现居地址'),
    workProvince: text('workProvince', '工作区域'),
    workCity: text('workCity', '工作区域'),
    workArea: text('workArea', '工作区域'),
    salary: fields.salary,
    zqxt: text('zqxt', '志趣相投'),
    title: text('title', '择偶标准', 200),
    loves: hobbies.map(({ value }) => value).filter(value => listOf(userLoves).some(({ love }) => love === value)),
    photos: photos.map(filePath => photoOf(town.newId(), filePath)),
  }
}

/**
 * The file name is what follows the last slash: a/b.jpg gives b.jpg.
 */
export const photoOf = (id: string, filePath: string) => ({
  id,
  fileId: id,
  fileName: filePath.slice(filePath.lastIndexOf('/') + 1),
  filePath,
})

/**
 * The application put in the list is the same object the review holds, so a withdrawal made
 * meanwhile is visible to it.
 */
function apply(club: Club, me: Account, statement: Statement) {
  const application: Application = {
    headImg: statement.headImg,
    nickname: statement.nickname ?? '',
    createTimeS: timeText(),
    approval_msg: '审核中',
    authenticationStatus: Certification.inReview,
  }
  me.statement = statement
  me.mustCertifyAgain = false
  // The newest application must stand first, because other calls read the current one at index 0.
  me.applications.unshift(application)
  club.town.later(reviewSeconds, () => {
    // Without this check, a review that ends after a withdrawal would still certify or reject the
    // member.
    if (application.authenticationStatus !== Certification.inReview) return
    const objection = objectionTo(statement)
    application.authenticationStatus = objection ? Certification.rejected : Certification.certified
    application.approval_msg = objection ?? '审核通过'
    if (!objection) me.certifiedAt = Date.now()
    club.notify(me, objection ? `您的单身认证未通过：${objection}` : '您的单身认证已通过，祝您早日遇见对的人！')
  })
}

/**
 * The old statement stays in force during the review. A pass clears the change; a refusal keeps it
 * with its reasons.
 */
function requestChange(club: Club, me: Account, statement: Statement) {
  me.change = { statement }
  club.town.later(reviewSeconds, () => {
    const reasons = objectionTo(statement)
    me.change = reasons ? { statement, reasons } : undefined
    if (!reasons) me.statement = statement
    club.notify(me, reasons ? `您的资料变更未通过：${reasons}` : '您的资料变更已通过审核')
  })
}

export function certification({ club, current }: Desk) {
  current('user/checkUserInfo', me => {
    if (me.mustCertifyAgain) throw new Refusal('请重新提交认证资料', 501)
  })

  current('user/single', (me, _, call) => {
    insist(club.town.members.membershipOf(me.person), '工会会员才能申请单身认证')
    insist(statusOf(me) !== Certification.inReview, '单身认证审核中，请勿重复提交')
    insist(!isCertified(me), '您已通过单身认证')
    apply(club, me, readStatement(club, call))
  })

  current('user/information', (me, _, call) => {
    insist(isCertified(me), '单身认证通过后才能变更资料')
    // A change without reasons is still under review and blocks another; one with reasons was
    // refused and may be replaced.
    insist(!me.change || me.change.reasons, '资料变更审核中，暂时无法提交数据!')
    requestChange(club, me, readStatement(club, call))
  })

  current('user/queryAppUserAuthSingRecord', me => me.applications satisfies CertificationRecord[])

  current('user/getApprovalInfo', me => ({ approvalMsg: me.applications[0]?.approval_msg ?? '' }))

  current('user/repealAppUserAuthSing', (me, _, call) => {
    // Read before the status changes below, since the reply reports whether the withdrawal took
    // place.
    const flag = statusOf(me) === Certification.inReview
    if (flag)
      Object.assign(me.applications[0], { authenticationStatus: Certification.withdrawn, approval_msg: '已撤销' })
    return call.json({ code: 200, flag, msg: flag ? '操作成功' : '申请已审核，无法撤销' })
  })

  current('user/delAppUserAuthSingRecord', (me, { createTime }) => {
    // The current application says how the member stands, and so it stays.
    const index = me.applications.findLastIndex(({ createTimeS }) => createTimeS === createTime)
    // Index 0 is the current application and -1 means no match, so one comparison refuses both. If
    // several share a time, the search from the end picks the oldest.
    insist(index > 0, '没有可以删除的认证记录')
    me.applications.splice(index, 1)
  })
}
