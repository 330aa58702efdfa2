/*
 * Sample questionnaires as plain arrays of Question, exported by name. Where a question has votes,
 * it has one number for each option, so adding or removing an option means changing its votes too.
 * The lists for stations and courses are built from bare titles by one helper, and the others are
 * written out.
 */
import { QuestionKind } from '../../../../src/services/quizzes/codes'
import type { Question } from '../records'

const { onlyChoice, manyChoice, onlyCompletion, manyCompletion, tfQuestion, saQuestion } = QuestionKind

export const needs: Question[] = [
  { type: onlyChoice, title: '您对今年工会服务的总体感受是？', options: ['很满意', '比较满意', '一般', '不满意'] },
  {
    type: manyChoice,
    title: '明年您最希望工会提供哪些服务？',
    options: ['健康体检', '技能培训', '子女托管', '法律咨询', '文体活动'],
  },
  { type: tfQuestion, title: '您的单位附近有工会驿站吗？', options: ['有', '没有'] },
  { type: onlyCompletion, title: '您每天上班路上大约需要____分钟。', isOptional: true },
  { type: manyCompletion, title: '您最方便参加活动的时间是星期____的____点。', isOptional: true },
  { type: saQuestion, title: '您对工会还有什么意见或建议？', isOptional: true },
]

export const canteen: Question[] = [
  { type: onlyChoice, title: '您每周在职工食堂吃几次午饭？', options: ['几乎每天', '两三次', '很少去'] },
  { type: manyChoice, title: '食堂最需要改进的是？', options: ['菜品种类', '口味', '价格', '排队时间'] },
]

/**
 * The titles here hold HTML tags, unlike the plain text of the other lists. The first question
 * sets both bounds, least 2 and most 3, on its five options.
 */
export const finestWorkers: Question[] = [
  {
    type: manyChoice,
    title: '<p>请选出您心中的<strong>最美职工</strong></p>',
    options: [
      '赵铁军 · 总装车间钳工',
      '杨帆 · 急诊科医生',
      '马晓东 · 环卫班长',
      '宋雨桐 · 小学教师',
      '孙丽华 · 超市店长',
    ],
    least: 2,
    most: 3,
    votes: [1286, 1530, 1402, 968, 741],
  },
  {
    type: onlyChoice,
    title: '<p>颁奖典礼在哪里举行更好？</p>',
    options: ['工人文化宫', '市体育中心', '线上直播'],
    isOptional: true,
    votes: [1104, 386, 692],
  },
]

/**
 * The picture names stand in the order of the options: 'harbour' becomes
 * '/u/cms/quizzes/harbour.webp' and belongs to the first one.
 */
export const photos: Question[] = [
  {
    type: onlyChoice,
    title: '请为您最喜欢的作品投一票',
    options: ['《港口晨曦》', '《末班地铁》', '《云端塔吊》'],
    pictures: ['harbour', 'metro', 'crane'].map(name => `/u/cms/quizzes/${name}.webp`),
    votes: [642, 815, 477],
  },
]

export const outings: Question[] = [
  {
    type: onlyChoice,
    title: '今年的职工秋游去哪里？',
    options: ['云屏山登高', '古镇一日游', '湿地公园骑行'],
    votes: [436, 528, 219],
  },
  {
    type: manyChoice,
    title: '您想参加哪些项目？',
    options: ['趣味运动会', '露天电影', '亲子手工', '野餐'],
    most: 2,
    votes: [512, 604, 331, 720],
  },
]

/**
 * Gives one single-choice question for each title, in the same order and with the same four
 * grades, so three titles make three questions.
 */
const graded = (titles: string[]) =>
  titles.map((title): Question => ({ type: onlyChoice, title, options: ['优秀', '良好', '合格', '不合格'] }))

export const stations = graded(['青石桥工会驿站', '南港码头工会驿站', '城东物流园工会驿站', '高新区地铁口工会驿站'])
export const courses = graded(['书法入门班', '办公室瑜伽班', '手机摄影班'])
