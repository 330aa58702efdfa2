/*
 * Holds the question banks of the sample exams and two small builders for them. A builder turns a
 * short notation into a Question whose right answers repeat the option texts exactly, because
 * answers are compared by text. The order within a bank matters: question ids come from it, and
 * the tests and the sample attempts refer to questions by position.
 */
import { QuestionKind } from '../../../../src/services/quizzes/codes'
import type { Question } from '../records'

const { onlyChoice, manyChoice, onlyCompletion, manyCompletion, tfQuestion, saQuestion } = QuestionKind

/** The right options are marked with a star. */
function choice(title: string, marked: string[], analysis?: string): Question {
  // Three starred options out of four give three right texts and the type manyChoice, while one
  // star gives onlyChoice. A question with several choices allowed but a single right one
  // therefore cannot be written this way.
  const right = marked.filter(option => option.startsWith('*')).map(option => option.slice(1))
  const options = marked.map(option => option.replace('*', ''))
  return { type: right.length > 1 ? manyChoice : onlyChoice, title, options, right, analysis }
}

const claim = (title: string, isTrue: boolean, analysis?: string): Question => ({
  type: tfQuestion,
  title,
  options: ['正确', '错误'],
  right: [isTrue ? '正确' : '错误'],
  analysis,
})

/**
 * Each run of four underscores in a manyCompletion title is one blank, and right lists the texts
 * in the same order. With the marks of activity 1001 the six questions add up to 100.
 */
export const labourLaw: Question[] = [
  choice(
    '<p>用人单位应当自用工之日起多长时间内，与劳动者订立<strong>书面</strong>劳动合同？</p>',
    ['十五日', '*一个月', '三个月', '六个月'],
    '<p>《劳动合同法》第十条：应当自用工之日起<strong>一个月内</strong>订立书面劳动合同。</p>',
  ),
  choice(
    '<p>下列哪些属于社会保险？</p>',
    ['*基本养老保险', '*工伤保险', '商业意外险', '*失业保险'],
    '<p>社会保险包括养老、医疗、工伤、失业和生育保险。</p>',
  ),
  { type: onlyCompletion, title: '<p>职工累计工作已满1年不满10年的，带薪年休假为____天（填数字）。</p>', right: ['5'] },
  {
    type: manyCompletion,
    title: '<p>国家实行职工每日工作____小时、每周工作____小时的工时制度（填数字）。</p>',
    right: ['8', '40'],
  },
  claim(
    '<p>试用期内，用人单位可以不为劳动者缴纳社会保险。</p>',
    false,
    '<p>试用期包含在劳动合同期限内，同样应当参保。</p>',
  ),
  {
    type: saQuestion,
    title: '<p>发生劳动争议后，职工可以通过哪些途径解决？</p>',
    right: ['可以与单位协商、申请调解、申请劳动仲裁，对裁决不服的依法提起诉讼。'],
    keywords: ['协商', '调解', '仲裁', '诉讼'],
  },
]

export const safety: Question[] = [
  {
    ...choice(
      '使用图中的灭火器时，应当对准火焰的哪个部位喷射？',
      ['上部', '中部', '*根部'],
      '对准根部才能隔断燃烧物。',
    ),
    picture: '/u/cms/quizzes/extinguisher.webp',
  },
  choice('进入施工现场，下列哪些做法是正确的？', ['*戴好安全帽', '穿拖鞋作业', '*高处作业系安全带', '*走安全通道']),
  { type: onlyCompletion, title: '发现火情，应当立即拨打火警电话____。', right: ['119'] },
  claim('发现有人触电，应当先切断电源再施救。', true, '直接用手拉触电者，施救的人也会触电。'),
]

/**
 * The five choices must stay ahead of the claims: the sample attempt picks its paper by slicing
 * this list at fixed positions.
 */
export const health: Question[] = [
  choice('成年人每天的食盐摄入量，建议不超过多少？', ['*5克', '10克', '15克']),
  choice('成年人每周至少应当进行多长时间的中等强度运动？', ['30分钟', '60分钟', '*150分钟']),
  choice('有人中暑时，首先应当怎么做？', ['*转移到阴凉通风处', '盖上棉被发汗', '继续工作']),
  choice('全国统一的医疗急救电话是？', ['110', '*120', '122']),
  choice('被热水烫伤后，首先应当怎么做？', ['涂抹牙膏', '挑破水泡', '*用流动的凉水冲洗']),
  claim('久坐办公时，每隔一小时应当起身活动。', true),
  claim('普通感冒都需要服用抗生素。', false, '普通感冒多由病毒引起，抗生素对病毒无效。'),
  claim('职业健康检查的费用由用人单位承担。', true),
]

/**
 * The first two questions are both single choices, so at 25 each, with 20 for the claim and 30 for
 * the essay, the paper is worth 100.
 */
export const unionLaw: Question[] = [
  choice('工会的基本职责是什么？', ['*维护职工合法权益、竭诚服务职工群众', '组织文体活动', '发放节日福利']),
  choice(
    '建立工会组织的单位，每月按全部职工工资总额的多少向工会拨缴经费？',
    ['1%', '*2%', '5%'],
    '<p>按每月全部职工工资总额的<strong>百分之二</strong>拨缴。</p>',
  ),
  claim('快递员、网约车司机等新就业形态劳动者也可以加入工会。', true),
  {
    type: saQuestion,
    title: '<p>请写出工会会员享有的两项权利。</p>',
    right: ['<p>例如<strong>选举权</strong>和被选举权，对工会工作进行<strong>监督</strong>、提出意见的权利。</p>'],
    keywords: ['选举', '监督'],
    isMarkedByHand: true,
  },
]
