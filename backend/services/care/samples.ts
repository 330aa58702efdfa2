/*
 * Fills the care desk with sample counsellors, consultations and questions. The tables refer to
 * each other by position: a case or an answer names its counsellor by index in `counsellors`.
 * `addSamples` therefore hires the counsellors first and only then adds what refers to them.
 * Finished cases are kept as short rows and widened into full ones when `cases` is built.
 */
import { MemberStatus } from '../../../src/services/membership/codes'
import { peopleOf } from '../../consulting/chats'
import type { Desk } from '../../consulting/desk'
import { addCases, addQuestions, hire } from '../../consulting/samples'
import type { SampleExpert, SampleCase, SampleQuestion } from '../../consulting/samples'
import { inventIdNumber } from '../../idNumbers'
import { kindOf } from './consultations'

const centre = {
  id: 'c1',
  name: '市职工心理服务中心',
  address: '工人文化宫东楼3层',
  intro: '市总工会设立的公益心理服务机构，为全市职工提供免费、保密的心理咨询。',
}
const clinic = {
  id: 'c2',
  name: '晴川心理工作室',
  address: '城北区梧桐街27号',
  intro: '专注家庭与亲密关系咨询，是市总工会心理关怀的签约机构。',
}

/**
 * The order matters: index 0 is the counsellor whom the greeting addresses by name. Add new ones
 * at the end, or cases, answers and thanks move to somebody else.
 */
const counsellors: SampleExpert[] = [
  {
    id: 'd401',
    phone: '13800002013',
    name: '苏静',
    picture: 'people/counsellor',
    gender: 2,
    workYear: 12,
    office: centre,
    labels: [0, 1, 2],
    intro: '应用心理学硕士，长期为一线职工做压力与情绪辅导。你不必准备好了再来，想到哪里就说到哪里。',
  },
  // Is a member too, and so can change between the two sides.
  {
    id: 'd402',
    phone: '13800002501',
    name: '顾清和',
    picture: 'experts/gu',
    gender: 1,
    workYear: 9,
    office: centre,
    labels: [0, 2, 5],
    intro: '擅长用认知行为的方法处理失眠和职场焦虑，愿意陪你找到做得到的小改变。',
    resident: {
      status: MemberStatus.found,
      idNumber: inventIdNumber('1986-06-08', 15),
      union: '卫生健康工会',
      unit: centre.name,
    },
  },
  {
    id: 'd403',
    phone: '13800002502',
    name: '叶知秋',
    picture: 'experts/ye',
    gender: 2,
    workYear: 6,
    office: clinic,
    labels: [1, 3, 4],
    intro: '家庭治疗取向，关注亲密关系和青春期亲子沟通。',
  },
  // Is asked for a picture when she comes in.
  {
    id: 'd404',
    phone: '13800002503',
    name: '白露',
    gender: 2,
    workYear: 11,
    office: clinic,
    labels: [3, 4, 5],
    intro: null,
  },
]

/**
 * Opens both running chats below. It names the first counsellor, so it suits only cases with index
 * 0.
 */
const greeting = '苏静专家您好，我向您咨询了一个问题，期待您的回复'

/**
 * The fields are read by position when `cases` is built: the first five become fields of the case,
 * and the remaining two, stars and words, together form its verdict.
 */
type Closed = [
  by: string,
  daysAgo: number,
  type: number,
  counsellor: number,
  text: string,
  stars: number,
  words: string,
]

/**
 * The fourth value is the counsellor. The row that begins with '2007', 3, 1, 0 is three days old,
 * of type 1 and belongs to index 0, while the one that thanks 顾老师 has index 1.
 */
const closed: Closed[] = [
  ['2046', 2, 0, 0, '旺季任务重，一想到上班就心慌。', 5, '聊完轻松多了，呼吸练习很管用。'],
  ['2007', 3, 1, 0, '最近总为小事发火，事后又后悔。', 5, '苏老师没有说教，一直在认真听。'],
  ['2011', 4, 4, 2, '孩子上初二后不愿意和我说话。', 5, '试着先听后说，孩子肯开口了。'],
  ['2014', 5, 2, 0, '每天凌晨三点醒，再也睡不着。', 4, '建议很实在，还在坚持。'],
  ['2015', 6, 0, 1, '换了新班组，总怕自己拖后腿。', 5, '顾老师帮我把担心一条条理清了。'],
  ['2046', 20, 5, 1, '和室友闹了矛盾，不知道怎么开口。', 3, '有些启发，不过还没有和好。'],
  ['2014', 26, 1, 0, '照顾多年的老邻居走了，一直缓不过来。', 5, '被理解的感觉真好，谢谢。'],
  ['2011', 33, 0, 0, '被顾客投诉后不敢上收银台。', 5, '现在已经能正常上班了。'],
  ['2007', 48, 2, 0, '倒班以后白天睡不踏实。', 5, '回复及时，办法也容易做到。'],
]

/**
 * In `talk`, 0 marks a line of the member and 1 a line of the counsellor. The two running cases
 * have a talk and no verdict; those made from `closed` have a verdict and no talk.
 */
const cases: SampleCase[] = [
  {
    by: '2046',
    daysAgo: 0,
    type: 2,
    with: [0],
    text: '最近上夜班，下班后很累却睡不着，脑子停不下来。',
    talk: [
      [0, greeting],
      [1, '你好，我看到你的留言了。睡不着的时候，脑子里一般在想些什么？'],
      [0, '总在想白天有没有分错件，越想越清醒。'],
      [1, '这说明你很负责。可以试试睡前把担心写在纸上，告诉自己明天再处理。'],
    ],
  },
  {
    by: '2016',
    daysAgo: 1,
    type: 1,
    with: [0],
    isAnonymous: true,
    text: '最近常常莫名想哭，不想让同事知道。',
    talk: [[0, greeting]],
  },
  ...closed.map(([by, daysAgo, type, counsellor, text, ...verdict]): SampleCase => ({
    by,
    daysAgo,
    type,
    with: [counsellor],
    text,
    verdict,
  })),
]

/**
 * Without `with`, a question is put to nobody in particular. Each answer starts with the index of
 * the counsellor who gave it, so one question can hold answers of several.
 */
const questions: SampleQuestion[] = [
  { by: '2046', daysAgo: 0, type: 3, text: '家里一直催婚，一接电话就烦，怎么和父母好好说？' },
  { by: '2016', daysAgo: 1, type: 0, with: [0], isAnonymous: true, text: '总觉得自己不如同事，越来越不敢发言。' },
  {
    by: '2046',
    daysAgo: 4,
    type: 1,
    text: '一到周日晚上就情绪低落，这正常吗？',
    answers: [
      [0, '很常见。可以在周一安排一件自己期待的小事。如果低落持续两周以上，建议找专业人员当面聊聊。'],
      [2, '也可以留意一下，是周一的哪件事最让你有压力，把它说清楚往往就轻了一半。'],
    ],
  },
  {
    by: '2011',
    daysAgo: 9,
    type: 4,
    text: '孩子一写作业就拖拉，我忍不住吼他。',
    answers: [[2, '先照顾好自己的情绪，再和孩子约定一小段、一小段的任务，完成了就及时肯定。']],
  },
]

export function addSamples(desk: Desk) {
  for (const counsellor of counsellors) hire(desk, counsellor)
  // The callback addresses each chat line: it goes to whoever in the consultation did not send it.
  // Its kind comes from `kindOf`, the same source the chat rules compare with, so that an
  // anonymous case has anonymous lines from the start.
  addCases(desk, 'care', cases, (consultation, from) => ({
    tid: peopleOf(consultation).find(id => id !== from),
    mtype: kindOf(consultation),
  }))
  // Questions have their own id prefix, which keeps them apart from the consultations added above.
  addQuestions(desk, 'careq', questions)
}
