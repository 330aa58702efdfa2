/*
 * Takes a member's requests, offers and jobs from form to stored post. The three publishing routes
 * share one routine, which runs the reader for that kind, checks the common fields, stores the
 * post as waiting and schedules the decision. That decision later sets the status on the stored
 * post and tells its owner. The list and delete routes work on the same market.posts table;
 * deleting sets a flag, which the list filters out.
 */
import { CertificationStatus, negotiable, PostKind, Review } from '../../../src/services/local/codes'
import { answerPage, ok, service } from '../../service'
import { timeText } from '../../time'
import { titleOf } from './catalogue'
import { partsOf, readCall, type Reader } from './checks'
import type { Market, Post } from './market'
import { postRecord } from './views'

/** What the office's review doesn't let through. */
const forbidden = /刷单|贷款|博彩|押金/

/** What a kind of post has no use for. */
export const blankPost = {
  contact: '',
  address: '',
  labels: [],
  pictures: [],
  category: 0,
  pricing: 0,
  price: '',
  hours: '',
  positions: [],
  salary: 0,
  education: 0,
  years: 0,
  views: 0,
} satisfies Partial<Post>

/**
 * Reads what offers and requests have in common. The offer route calls it inside its own reader,
 * the request route hands it over as the whole reader.
 */
function readLifeService({ fields, must, code, text }: Reader) {
  const pricing = code('pricingMethod', 'valuation_type', '计价方式')
  // A negotiable price is stored as '' whatever the form sent, and then skips the pattern below.
  // Otherwise one to six digits and at most two decimals pass: 120.5 is taken, while 1234567, .5
  // and an empty price are refused.
  const price = pricing === negotiable ? '' : (fields.price ?? '').trim()
  must(pricing === negotiable || /^\d{1,6}(\.\d{1,2})?$/.test(price), '价格请填写数字，最多两位小数')
  const category = code('category', 'service_live_category', '行业类别')
  return { pricing, price, category, contact: text('contactPerson', '联系人', 20) }
}

/** A person's own posts: each waits for the office's review before others find it. */
export function publishing(market: Market) {
  const api = service()

  function decide(post: Post) {
    // exec stops at the first match, so the message names one word even when the text holds
    // several. No match gives undefined, and the post passes.
    const word = forbidden.exec(post.title + post.description)?.[0]
    post.status = word ? Review.refused : Review.passed
    if (word)
      market.tell(
        post.owner,
        '发布未通过审核',
        `您发布的“${post.title}”含有“${word}”，未能通过审核，请修改后重新发布。`,
      )
    else market.tell(post.owner, '发布已通过审核', `您发布的“${post.title}”已通过审核，大家现在可以看到了。`)
  }

  // The kind's own reader runs before the common checks, so its complaint is the one a member sees
  // first when both would fail.
  function publish(path: string, kind: Post['kind'], readOwnFields: (reader: Reader) => Partial<Post>) {
    api.post(path, call => {
      const reader = readCall(call, market)
      const { me, fields, must, text, phone, mustBeActive } = reader
      mustBeActive()
      const own = readOwnFields(reader)
      const districts = reader.districts('areaCodeStrs')
      must(districts.length, '请选择区域')
      const labelList = kind === PostKind.job ? 'position_label' : 'service_label'
      // The spread order matters: blankPost supplies the defaults, the common fields follow, and
      // the kind's own fields win last. Labels whose number has no title in this kind's list are
      // dropped without refusing the post.
      const post = market.posts.add({
        ...blankPost,
        owner: me,
        kind,
        status: Review.waiting,
        time: timeText(),
        title: text('title', '标题', 50),
        description: text('description', '描述', 400),
        phone: phone('contactPhone'),
        districts,
        address: text('address', '地址', 80, 0),
        labels: partsOf(fields.servicesLabelStrs)
          .map(Number)
          .filter(label => titleOf(labelList, label)),
        ...own,
      })
      // The callback holds the row that add returned, so the decision is written to the stored
      // post and judges its title and description as they are at that moment.
      market.town.later(6, () => decide(post))
      return ok(call, null, 0, '发布成功')
    })
  }

  publish('/services/app/searchService', PostKind.request, readLifeService)

  publish('/services/app/publishService', PostKind.offer, reader => {
    const { me, must, text } = reader
    const life = readLifeService(reader)
    // The form lets the category be changed after the gate has asked for another one.
    const industry = titleOf('service_live_category', life.category)
    // A certification counts for one category: one passed for category 1 doesn't open category 2.
    // The form must be read first, since the category comes from it.
    must(
      market.certificationOf(me, life.category)?.status === CertificationStatus.passed,
      `您还未通过${industry}的个人认证`,
    )
    const pictures = reader.pictures('fileStr', 8)
    must(pictures.length, '请上传图片')
    return { ...life, pictures, hours: text('serviceDate', '服务时间', 20) }
  })

  publish('/services/app/publishPosition', PostKind.job, reader => {
    const { me, fields, must, code } = reader
    must(market.isEmployer(me), '您还未商家授权，请先进行商家授权。')
    const positions = reader.positions()
    must(positions.length, '请选择职位类别')
    // A negotiable job sets pricing and keeps salary at the 0 of blankPost; any other job sets
    // salary and keeps pricing at 0. The salary field isn't read at all in the first case.
    const isNegotiable = Number(fields.pricingMethod) === negotiable
    return {
      positions,
      education: code('degreeRequired', 'education', '学历要求'),
      years: code('workYear', 'work_year', '工作年限'),
      ...(isNegotiable ? { pricing: negotiable } : { salary: code('salary', 'salary', '月薪') }),
    }
  })

  api.post('/services/app/queryMyPublish', call => {
    const { me, fields } = readCall(call, market)
    // Without a serviceStatus all statuses match. The text '0' is not empty, so it still filters.
    const isAsked = ({ status }: Post) => !fields.serviceStatus || status === Number(fields.serviceStatus)
    const own = market.posts.of(me).filter(post => !post.isDeleted && isAsked(post))
    return answerPage(
      call,
      own.map(post => postRecord(market, post, me)),
    )
  })

  api.post('/services/deleteServices', call => {
    const { me, fields, must } = readCall(call, market)
    const post = must(market.posts.own(me, fields.id), '该信息不存在')
    // A waiting post stays until its scheduled decision has set one of these two statuses.
    must(post.status === Review.passed || post.status === Review.refused, '该信息当前不能删除')
    // The row is kept and flagged, because applications and talks refer to the post itself.
    post.isDeleted = true
    return ok(call, null, 0, '删除成功')
  })

  return api
}
