/*
 * Holds the Chinese texts that introduce the union services, as titled sections of paragraphs. Two
 * are plain lists; the set-up and wizard texts share four sentences, so that a change to one of
 * those shows in both.
 */
import type { Section } from './components/ServiceIntroduction.vue'

export const transferSections: Section[] = [
  {
    title: '转会办理',
    paragraphs: [
      '填写个人转会信息并提交申请，市总工会会与您联系。',
      '会员的会籍随劳动关系流动。劳动关系变动时，由调出单位的工会填写会员证“组织关系接转”栏并加盖公章，会员登记表随个人档案一并转移。转会以会员证为凭，不另开介绍信。',
    ],
  },
]

export const legalPersonSections: Section[] = [
  {
    title: '法人资格办理必要',
    paragraphs: [
      '保障工会经费有稳定的来源。基层工会取得法人资格后，才能开立自己的银行账户。',
      '更好地为职工服务。工会经费用于服务职工和开展工会活动，独立管理才能用到实处。',
      '确立工会的民事主体地位。取得法人资格的工会独立享有民事权利，承担民事义务。',
    ],
  },
]

const protects = '工会协调劳动关系，既维护职工的合法权益，也保障企业的正常经营。'
const honours = '建会后，企业和职工可以参加劳动模范、五一劳动奖等荣誉的评选。'
const competitions = '工会组织劳动和技能竞赛，调动职工的积极性，提高生产效率。'
const media = '工会的报刊、网站和新媒体可以宣传企业，提升企业形象。'

/**
 * A function because the caller may mark the first section as unnumbered; the second never gets
 * the mark. Its list has a paragraph on returned fees that wizardSections lacks.
 */
export const unitSetupSections = (isUnnumbered = false): Section[] => [
  { title: '单位建会办理', paragraphs: ['填写建会信息并提交申请，市总工会会与您联系。'], isUnnumbered },
  {
    title: '单位建会的好处',
    paragraphs: [protects, '税务部门代收的工会经费按比例返还，可用于本单位的职工。', honours, competitions, media],
  },
]

export const wizardSections: Section[] = [
  {
    title: '建会办理',
    paragraphs: [
      '在这里填写单位信息并提交建会申请，审核通过后将获得一个授权组织账号。',
      '请尽快用该账号登录市总工会的工会管理平台，完成建会和选举。账号逾期未用将会失效，需要重新申请。',
    ],
  },
  { title: '建会的好处', paragraphs: [protects, honours, competitions, media] },
]
