/*
 * Gives the market a past: applications, complaints, favourites, visits, searches, regions and
 * messages. Nearly all of it belongs to one member and one merchant, 2046 and 2011. The entries
 * point to posts and resumes by their sample ids, so both must have been added before. Times are
 * counted back from now by small formulas that leave growing or even gaps.
 */
import { Review } from '../../../../src/services/local/codes'
import { timeText } from '../../../time'
import { districtOf, province } from '../catalogue'
import type { Market } from '../market'
import { districtCodes, hoursAgo, personOf, picture } from './words'

/**
 * Newest first, with the hours since sending in the third place. The rows are pushed in this
 * order, and a new application is put in front of them, so the whole list stays newest first.
 */
const applications: [resume: string, job: string, hours: number, isRead: boolean][] = [
  ['resume2906', 'job7', 0.3, false],
  ['resume2006', 'job12', 5, false],
  ['resume2046', 'job9', 26, false],
  ['resume2015', 'job4', 30, true],
  ['resume2046', 'job12', 50, true],
  ['resume2046', 'job16', 900, true],
]

/**
 * The complaint that still waits has an empty result; the decided ones carry the office's answer.
 */
const complaints: [by: number, post: string, status: Review, text: string, result: string][] = [
  [
    2016,
    'offer15',
    Review.passed,
    '约好上午九点上门，十点多才到，也没有提前说一声。',
    '情况属实，已提醒发布者按时上门。',
  ],
  [
    2046,
    'job10',
    Review.refused,
    '电话打了两次都没有人接，怀疑职位不存在。',
    '经核实职位真实有效，当天联系人在外出差。',
  ],
  [2046, 'offer7', Review.passed, '说好一口价，到了以后又要加二十元楼层费。', '情况属实，发布者已退还多收的费用。'],
  [2046, 'offer9', Review.waiting, '油烟机洗完以后有异响，联系了两天还没有来看。', ''],
]

/** What a member and a merchant have done here so far. */
export function addTraces(market: Market) {
  const [member, merchant] = [personOf(market, 2046), personOf(market, 2011)]
  const post = (id: string) => market.posts.find(id)!
  // Favourites may be resumes or posts, so the resumes are tried first. The ids can't clash, as
  // they begin with different words.
  const subjectOf = (id: string) => market.resumes.find(id) ?? post(id)

  for (const [resume, job, hours, isRead] of applications)
    market.applications.push({ resume: market.resumes.find(resume)!, job: post(job), time: hoursAgo(hours), isRead })

  for (const [index, [by, id, status, text, result]] of complaints.entries()) {
    // The offsets run -12, -9, -6, -3 from the first row to the last. The 4 is the number of rows,
    // so adding a row means changing it as well.
    const [owner, pictures, time] = [personOf(market, by), [picture('evidence')], timeText((index - 4) * 3)]
    market.complaints.add({ id: `complaint${index + 1}`, owner, post: post(id), status, text, result, pictures, time })
  }

  const favoured = [
    { owner: member, ids: ['job16', 'request1', 'job9', 'offer3'] },
    { owner: merchant, ids: ['offer8', 'resume2006', 'resume2906'] },
  ]
  for (const { owner, ids } of favoured) {
    for (const [index, id] of ids.entries()) {
      // The last id is the newest. Four ids give 216, 96, 24 and 0 hours ago, three give 96, 24
      // and 0.
      const mark = { owner, subject: subjectOf(id), time: hoursAgo((ids.length - 1 - index) ** 2 * 24) }
      market.favourites.add(mark)
      // Each favourite also counts as visited, at the same time.
      market.visits.add(mark)
    }
  }

  for (const keyWord of ['搬家', '仓库', '空调维修', '保洁']) market.searches.add({ owner: member, keyWord })
  for (const code of districtCodes('高新区 城东区')) {
    // The region needs the city's code too, which the district's own code doesn't give here, so
    // the whole district is looked up.
    const { areaCode, areaName, cityCode } = districtOf(code)!
    market.regions.add({ owner: member, region: { provinceCode: province.areaCode, cityCode, areaCode, areaName } })
  }

  // The two review messages repeat the wording of the real decision and take the titles from the
  // posts, so they stay right when a sample's title changes.
  const messages = [
    ['个人认证已通过', '您的保洁清洗资质已通过审核，现在可以发布服务了。'],
    ['发布未通过审核', `您发布的“${post('offer16').title}”含有“押金”，未能通过审核，请修改后重新发布。`],
    ['发布已通过审核', `您发布的“${post('request4').title}”已通过审核，大家现在可以看到了。`],
  ]
  for (const [index, [title, content]] of messages.entries()) {
    // The offsets are -18, -8 and -2, oldest first, with 3 standing for the number of messages.
    const createTime = timeText(-2 * (3 - index) ** 2)
    market.messages.add({ id: `message${index + 1}`, owner: member, title, content, createTime })
  }
  // The 0.3 hours match the application of resume2906 to job7 above, so notice and application
  // carry the same time.
  market.tell(merchant, '收到新简历', `有人应聘了“${post('job7').title}”，请到“简历管理”查看。`, hoursAgo(0.3))
}
