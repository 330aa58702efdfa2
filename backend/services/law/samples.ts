/*
 * Fills a desk and an aid office with sample lawyers, cases, questions and aid applications.
 * Lawyers are hired first, then consultations are added, each with a chat group, then questions,
 * and last the aid. Each application is walked through the office's own steps up to the state it
 * should have reached. The notices can be sorted and marked only after that, when all of them
 * exist.
 */
import { AidStatus, NoticeStatus } from '../../../src/services/law/codes'
import { MemberStatus } from '../../../src/services/membership/codes'
import type { Desk } from '../../consulting/desk'
import { addCases, addQuestions, evaluationOf, hire, matterOf, timeOf } from '../../consulting/samples'
import type { SampleExpert, SampleMatter } from '../../consulting/samples'
import { inventIdNumber } from '../../idNumbers'
import { centreOf } from '../messages'
import type { AidOffice, Application } from './aid'
import { groupOf } from './consultations'
import { cases, questions } from './sampleMatters'

const mingyuan = {
  id: 'o1',
  name: '明远律师事务所',
  address: '城东区青石桥路18号明远大厦9层',
  intro: '成立于2009年，市总工会职工法律服务签约单位，长期办理劳动争议、工伤赔偿和社会保险案件。',
}
const hengzheng = {
  id: 'o2',
  name: '衡正律师事务所',
  address: '高新区云帆路66号创业中心B座5层',
  intro: '以劳动人事和婚姻家事为主要业务，每周三在高新区职工服务中心免费接待来访职工。',
}

/**
 * Every resident made here works at the same law office; only the birth date and the number passed
 * on for the ID differ.
 */
const member = (born: string, order: number) => ({
  status: MemberStatus.found,
  idNumber: inventIdNumber(born, order),
  union: '法律服务行业工会',
  unit: hengzheng.name,
})

const lawyers: SampleExpert[] = [
  {
    id: 'l301',
    phone: '13800002012',
    name: '陈明远',
    picture: 'people/lawyer',
    gender: 1,
    workYear: 12,
    office: mingyuan,
    labels: [0, 1, 2],
    intro: '市总工会法律顾问团成员，专注劳动争议十五年，办理欠薪、工伤案件六百余件。',
  },
  {
    id: 'l302',
    phone: '13800002401',
    name: '方文静',
    picture: 'experts/fang',
    gender: 2,
    workYear: 8,
    office: hengzheng,
    labels: [0, 3, 4],
    intro: '劳动人事争议兼职仲裁员，擅长女职工权益保护、社会保险和婚姻家事纠纷。',
    resident: member('1988-09-14', 24),
  },
  {
    id: 'l303',
    phone: '13800002402',
    name: '韩立诚',
    picture: 'experts/han',
    gender: 1,
    workYear: 5,
    office: hengzheng,
    labels: [1, 2, 5],
    intro: '长期为快递员、网约车司机等新就业形态劳动者提供法律服务。',
    resident: member('1992-02-03', 37),
  },
  // Has just joined, and is asked to complete her profile.
  {
    id: 'l304',
    phone: '13800002403',
    name: '唐悦',
    gender: 2,
    workYear: 11,
    office: hengzheng,
    labels: [3, 5],
    intro: null,
    resident: member('1999-11-21', 48),
  },
]

/**
 * These rows have no id or time; the call that serves them adds both.
 */
export const publicity = [
  {
    banner: '/u/cms/experts/law-duty.webp',
    title: '工会律师在线值班，职工咨询不收费',
    context:
      '市总工会法律服务律师团每天9:00至21:00在线值班。\n遇到劳动合同、工资报酬、工伤赔偿、社会保险等问题，点击“在线咨询”即可与律师沟通，可以发送文字、图片和语音。',
  },
  {
    banner: '/u/cms/experts/law-wages.webp',
    title: '根治欠薪专项行动：被欠薪，找工会',
    context:
      '专项行动期间，追索劳动报酬的援助申请优先受理、优先指派律师。\n请提前准备劳动合同、考勤记录、工资流水等材料，在“援助申请”中拍照上传。',
  },
]

/**
 * The state is given by its key in AidStatus, which addAid compares to know where to stop.
 */
type SampleAid = SampleMatter & { reached: keyof typeof AidStatus }

/** The oldest first. */
const aid: SampleAid[] = [
  { by: '2046', daysAgo: 60, type: 2, reached: 'finished', text: '分拣时被传送带夹伤左手，单位迟迟不申报工伤。' },
  { by: '2046', daysAgo: 41, type: 5, reached: 'refused', text: '房东不退租房押金，想请律师帮忙起诉。' },
  { by: '2046', daysAgo: 25, type: 0, reached: 'revoked', text: '单位未经协商把我调到外区的分拨点。' },
  {
    by: '2046',
    daysAgo: 12,
    type: 1,
    reached: 'goingOn',
    text: '上一家公司拖欠三个月工资共一万四千元，多次催要无果。',
    pictures: ['experts/payslip', 'experts/contract'],
  },
  { by: '2014', daysAgo: 6, type: 3, reached: 'finished', text: '离职后发现单位少缴了十个月的养老保险。' },
  { by: '2015', daysAgo: 4, type: 2, reached: 'goingOn', text: '凌晨清扫时被电动车撞伤，公司说不算工伤。' },
  { by: '2046', daysAgo: 3, type: 3, reached: 'awaitsLawyer', text: '试用期六个月没有缴纳社会保险，希望补缴。' },
  { by: '2046', daysAgo: 1, type: 1, reached: 'inReview', text: '旺季连续加班两个月，没有加班费，也不安排补休。' },
]

/**
 * The index gives the id and the level: the first sample becomes aid1001 with level 1, the second
 * aid1002 with level 2, the third level 1 again. Inserting a sample in the middle therefore shifts
 * the ids after it.
 */
function addAid(office: AidOffice, { reached, ...sample }: SampleAid, index: number) {
  const matter = matterOf(office.desk, `aid${1001 + index}`, sample)
  const contact = { contactNumber: matter.member.phone, contactAddr: '城东区青石桥路56号3栋402室' }
  const row: Application = {
    ...matter,
    ...contact,
    status: AidStatus.inReview,
    actionLevel: 1 + (index % 2),
    steps: [],
  }
  // Counts forward from the day of the application: for one made 60 days ago, after(1) is 59 days
  // ago and after(5) is 55. A finished sample must thus be at least 5 days old, and one with a
  // lawyer at least 2, or its steps would lie in the future.
  const after = (days: number) => timeOf(sample.daysAgo - days)
  // Every application starts by being received. Each return below leaves it in the state reached
  // so far, so the order of these lines is the order of the procedure.
  office.receive(row)
  if (reached === 'inReview') return
  if (reached === 'revoked') return office.close(row, AidStatus.revoked, after(1))
  if (reached === 'refused')
    return office.refuse(row, '房屋租赁纠纷不属于工会法律援助范围，建议向社区人民调解委员会申请调解。', after(1))
  office.pass(row, after(1))
  if (reached === 'awaitsLawyer') return
  office.assign(row, after(2))
  if (reached === 'goingOn') return
  // The evaluation and the closing share one time, five days after the application.
  row.evaluation = evaluationOf(row, [5, '陈律师陪着跑了好几趟，事情办成了，非常感谢。'], after(5))
  office.close(row, AidStatus.finished, after(5))
}

export function addSamples(desk: Desk, office: AidOffice) {
  for (const lawyer of lawyers) hire(desk, lawyer)
  addCases(desk, 'law', cases, consultation => {
    // The group takes the consultation's id for both of its own ids. The fields from groupOf are
    // spread last, so they win over any of the same name above.
    const group = {
      id: consultation.id,
      sid: consultation.id,
      name: consultation.type.caseName,
      ...groupOf(consultation),
    }
    return { gid: centreOf(desk.town).openGroup(group).id }
  })
  addQuestions(desk, 'lawq', questions)
  for (const [index, sample] of aid.entries()) addAid(office, sample, index)
  // Applications overlap: one made 6 days ago ends 1 day ago, after the steps of one made 4 days
  // ago. The notices are therefore sorted as a whole, newest first.
  office.notices.sort((one, other) => other.createTime.localeCompare(one.createTime))
  // Times are compared as text, which works only while their format sorts by date. A notice from a
  // step 10 days ago becomes read, one from 3 days ago keeps its status.
  for (const notice of office.notices) if (notice.createTime < timeOf(7)) notice.status = NoticeStatus.read
}
