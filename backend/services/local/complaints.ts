/*
 * Takes complaints about posts, decides them after a delay and shows them to the two people
 * concerned. A complaint is stored as waiting; decide later changes that same object, so the list
 * and the detail call show the outcome without further work. Both build their answer with
 * recordOf, whichever side is reading.
 */
import type { ComplaintRecord } from '../../../src/services/local'
import { Review } from '../../../src/services/local/codes'
import { answerPage, ok, service } from '../../service'
import { timeText } from '../../time'
import { titleOf } from './catalogue'
import { readCall } from './checks'
import type { Complaint, Market } from './market'
import { asPictures } from './views'

/** It never says who complained: the publisher reads it too. */
const recordOf = ({ id, post, time, text, pictures, status, result }: Complaint): ComplaintRecord => ({
  id,
  complatintsTitle: post.title,
  categoryAppTypeStr: titleOf('service_live_category', post.category) || '全职招聘',
  createTime: time,
  complatintsInfo: text,
  fileInfoList: asPictures(pictures),
  complatintsStatus: status,
  refuseInfo: result,
})

export function complaints(market: Market) {
  const api = service()

  function decide(complaint: Complaint) {
    const { owner, post, text } = complaint
    // Only the length of the text decides: six characters are upheld, five are refused. The
    // complainer hears in either case, the publisher only when the complaint is upheld.
    const isFounded = text.length >= 6
    complaint.status = isFounded ? Review.passed : Review.refused
    complaint.result = isFounded ? '情况属实，已要求发布者整改。' : '说明过于简单，无法核实，请补充后重新提交。'
    market.tell(owner, '投诉处理结果', `您对“${post.title}”的投诉已处理：${complaint.result}`)
    if (isFounded) market.tell(post.owner, '您的发布被投诉', `“${post.title}”被投诉并已核实，请尽快整改。`)
  }

  api.post('/complaints/app/complaints', call => {
    const reader = readCall(call, market)
    const { me, fields, must } = reader
    const post = must(market.posts.find(fields.serviceId), '该信息不存在')
    must(post.owner !== me, '不能投诉自己发布的信息')
    const text = reader.text('complatintsInfo', '说明或描述', 100)
    const pictures = reader.pictures('fileStr', 5)
    // The reader limits only the highest number of pictures, so the lowest is checked here.
    must(pictures.length, '图片不能为空')
    const complaint = market.complaints.add({
      owner: me,
      post,
      text,
      pictures,
      status: Review.waiting,
      result: '',
      time: timeText(),
    })
    // The decision is put off, so the caller's answer goes out while the complaint is still
    // waiting.
    market.town.later(30, () => decide(complaint))
    return ok(call, null, 0, '投诉已提交，我们会尽快处理')
  })

  api.post('/complaints/app/queryPage', call => {
    const { me, fields } = readCall(call, market)
    const { complaintsUserId, complatintsStatus } = fields
    // complaintsUserId works as a switch and its value is not used: when present, the caller sees
    // complaints about their own posts, otherwise those they made. Either way the rows are tied to
    // the caller.
    const rows = market.complaints.rows
      .filter(({ owner, post }) => (complaintsUserId ? post.owner : owner) === me)
      .filter(({ status }) => !complatintsStatus || status === Number(complatintsStatus))
    return answerPage(call, rows.map(recordOf))
  })

  api.post('/complaints/queryComplaintsInfo', call => {
    const { me, fields, must } = readCall(call, market)
    const complaint = must(market.complaints.find(fields.id), '该投诉不存在')
    // A stranger gets the same words as for an unknown id, so the reply does not reveal that the
    // complaint exists.
    must(complaint.owner === me || complaint.post.owner === me, '该投诉不存在')
    return ok(call, recordOf(complaint))
  })

  return api
}
