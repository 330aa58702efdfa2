/*
 * Connects resumes with employers: employers page through published resumes, members send theirs
 * to jobs, and both sides list what was sent. Shields name the companies a member wants to keep
 * away; they are added and removed here and consulted when sending and when choosing companies.
 * Applications hold the resume and job objects themselves, so lists show their present content.
 * Their order, newest first, is kept by putting new ones in front.
 */
import type { MerchantItem, ResumeRow, ResumeShieldingItem } from '../../../src/services/local'
import { PostKind } from '../../../src/services/local/codes'
import { answerPage, ok, pageOf, service } from '../../service'
import { timeText } from '../../time'
import { partsOf, readCall } from './checks'
import { isOnShelf, type Market } from './market'
import { isKeptFrom, shields } from './privacy'
import { isComplete } from './resumes'
import { postRecord, resumeRow } from './views'

/** How resumes reach employers, and which companies they never reach. */
export function talents(market: Market) {
  const api = service()

  api.post('/resume/app/queryPage', call => {
    const { me, fields, must } = readCall(call, market)
    must(market.isEmployer(me), '您还未商家授权，请先进行商家授权。')
    // filter makes a new array, so the sort leaves the table's own order alone. Times are text
    // with the largest unit first, so comparing them as text puts the newest on top. Without a
    // positionType all positions match.
    const found = market.resumes.rows
      .filter(resume => resume.isPublished && !isKeptFrom(market, resume, me))
      .filter(({ positions }) => !fields.positionType || positions.includes(fields.positionType))
      .sort((one, other) => other.time.localeCompare(one.time))
    return answerPage(
      call,
      found.map(resume => resumeRow(market, resume, me)),
    )
  })

  api.post('/resumeSend/app/addResumeSend', call => {
    const { me, fields, must, mustBeActive } = readCall(call, market)
    mustBeActive()
    const job = must(market.posts.find(fields.serviceId), '该职位已下架')
    // A post that isn't a job gets the same answer as one that is missing or off the shelf.
    must(job.kind === PostKind.job && isOnShelf(job), '该职位已下架')
    must(job.owner !== me, '不能投递自己发布的职位')
    // The app knows these two sentences, and opens the resume for them.
    const resume = must(market.resumeOf(me), '简历不存在或状态异常')
    // An incomplete resume gets the same sentence as a missing one, so the app leads the member to
    // the resume in both cases.
    must(isComplete(resume), '简历不存在或状态异常')
    // A new resume starts with salary 0, which counts as not filled in; isComplete doesn't look at
    // it.
    must(resume.salary, '简历期望薪资未完善')
    must(resume.isShown, '简历已设为不展示，请先在隐私设置中打开')
    must(!shields(market, me, job.owner), '您已屏蔽该公司，取消屏蔽后才能投递')
    // Compares the objects themselves, so one resume can go to one job once. Sending to another
    // job of the same employer is allowed.
    must(!market.applications.some(sent => sent.resume === resume && sent.job === job), '您已投递过该职位')
    // Put in front, because the received and sent lists take this order as it is and don't sort.
    market.applications.unshift({ resume, job, time: timeText(), isRead: false })
    market.tell(job.owner, '收到新简历', `有人应聘了“${job.title}”，请到“简历管理”查看。`)
    return ok(call, null, 0, '投递成功')
  })

  api.post('/resumeSend/app/queryMyReceivePage', call => {
    const { me } = readCall(call, market)
    // Privacy is asked again at each reading, so a resume that is now kept from this employer
    // drops out even though it was sent.
    const rows = market.applications
      .filter(({ job, resume }) => job.owner === me && !isKeptFrom(market, resume, me))
      .map(({ resume, job, time, isRead }): ResumeRow => {
        // Without the wanted positions the row tells which job it was sent to.
        const { positionStr: _, ...row } = resumeRow(market, resume, me)
        // createTime is when the resume was sent, not when it was last changed.
        return { ...row, createTime: time, unread: !isRead, jobName: job.title, salaryStr: row.expectationSalaryStr }
      })
    return answerPage(call, rows)
  })

  api.post('/resumeSend/app/queryMySendPage', call => {
    const { me } = readCall(call, market)
    // The Set gives one row per job, even if the member has applied to it with more than one
    // resume, and keeps the order of the applications.
    const jobs = new Set(market.applications.filter(({ resume }) => resume.owner === me).map(({ job }) => job))
    return answerPage(
      call,
      [...jobs].map(job => postRecord(market, job, me)),
    )
  })

  api.post('/merchant/app/queryList', call => {
    const { me, fields } = readCall(call, market)
    // An absent name becomes '', which each name includes, so all companies match. Those the
    // caller already shields are left out, since this list is for choosing new ones.
    const rows = market.merchants.rows
      .filter(({ name, owner }) => name.includes(fields.merchantName?.trim() ?? '') && !shields(market, me, owner))
      .map(({ id, name }): MerchantItem => ({ merchantId: id, merchantName: name }))
    return ok(call, pageOf(rows, fields.current, fields.size))
  })

  api.post('/resumeShielding/app/addResumeShielding', call => {
    const { me, fields, must } = readCall(call, market)
    // All ids are looked up before the first shield is added, so one unknown id refuses the whole
    // call and leaves nothing half done.
    const chosen = partsOf(fields.merchantId).map(id => must(market.merchants.find(id), '该公司不存在'))
    must(chosen.length, '请选择要屏蔽的公司')
    // A company that is already shielded is passed over without an error, so sending the same
    // choice again adds no second row.
    for (const merchant of chosen) if (!shields(market, me, merchant.owner)) market.shields.add({ owner: me, merchant })
    return ok(call, null, 0, '屏蔽成功')
  })

  api.post('/resumeShielding/app/queryResumeShielding', call => {
    const { me, fields } = readCall(call, market)
    const rows = market.shields
      .of(me)
      .map(({ id, merchant }): ResumeShieldingItem => ({ id, companyName: merchant.name }))
    return ok(call, pageOf(rows, fields.current, fields.size))
  })

  api.post('/resumeShielding/app/deleteResumeShielding', call => {
    const { me, fields, must } = readCall(call, market)
    // The id is that of the shield, as the list above returns it, not the company's, and it is
    // looked up among the caller's own.
    const shield = must(market.shields.own(me, fields.id), '该公司未被屏蔽')
    market.shields.remove(row => row === shield)
    return ok(call, null, 0, '已取消屏蔽')
  })

  return api
}
