/*
 * Fills a new Hall with sample activities and with the finished attempts of one member. Windows
 * are given in days from today, so whenever the backend starts there are activities that are
 * running, still to come and already over. addSamples turns each sample into an Activity, puts it
 * in the Hall and then, where answers are listed for its id, adds a closed attempt to that
 * member's entry.
 */
import dayjs from 'dayjs'
import { QuestionKind, QuizKind } from '../../../../src/services/quizzes/codes'
import type { Town } from '../../../town'
import type { Hall } from '../hall'
import type { Activity } from '../records'
import { health, labourLaw, safety, unionLaw } from './exams'
import { canteen, courses, finestWorkers, needs, outings, photos, stations } from './polls'

const { onlyChoice, manyChoice, onlyCompletion, manyCompletion, tfQuestion, saQuestion } = QuestionKind

/** Its window is told in days from today. */
type Sample = Omit<Activity, 'opens' | 'closes' | 'union'> & { days: [from: number, to: number]; union?: string }

/**
 * The order here is the order in which the list call returns them. Tests depend on the ids, the
 * windows, the marks and the attempts, so a change to one of these can break them.
 */
const samples: Sample[] = [
  {
    id: '1001',
    type: QuizKind.exam,
    name: '劳动法律知识竞赛',
    description: '学法用法，维护权益。每人可作答三次，按最好成绩计分，成绩越高积分越多。',
    days: [-5, 20],
    minutes: 15,
    attempts: 3,
    questions: labourLaw,
    marks: {
      [onlyChoice]: 15,
      [manyChoice]: 20,
      [onlyCompletion]: 15,
      [manyCompletion]: 20,
      [tfQuestion]: 10,
      [saQuestion]: 20,
    },
  },
  {
    id: '1002',
    type: QuizKind.exam,
    name: '安全生产随堂练',
    union: '重型机械厂工会',
    description: '答一题，看一题答案',
    days: [-3, 12],
    minutes: 10,
    showsAnswers: true,
    questions: safety,
    marks: { [onlyChoice]: 25, [manyChoice]: 25, [onlyCompletion]: 25, [tfQuestion]: 25 },
  },
  {
    id: '2001',
    type: QuizKind.questionnaire,
    name: '职工服务需求调查',
    description: '您的意见将用于安排明年的服务项目，大约需要三分钟。',
    days: [-7, 23],
    minutes: 20,
    questions: needs,
  },
  {
    id: '3001',
    type: QuizKind.vote,
    name: '“最美职工”评选',
    description: '五位候选人由基层工会推荐，每位会员可投票一次。',
    days: [-4, 10],
    minutes: 10,
    questions: finestWorkers,
  },
  {
    id: '4001',
    type: QuizKind.evaluation,
    name: '工会驿站服务测评',
    description: '请根据亲身体验为各驿站评定等次，“优秀”最多两个。',
    days: [-2, 14],
    minutes: 10,
    questions: stations,
    quotas: { 优秀: 2, 不合格: 1 },
  },
  {
    id: '1003',
    type: QuizKind.exam,
    name: '职工健康知识问答',
    union: '卫生健康工会',
    description: '从题库中随机抽取五题，不限时间。',
    days: [-10, 18],
    attempts: 2,
    questions: health,
    drawn: { [onlyChoice]: 3, [tfQuestion]: 2 },
    marks: { [onlyChoice]: 20, [tfQuestion]: 20 },
  },
  {
    id: '3002',
    type: QuizKind.vote,
    name: '职工摄影展人气奖',
    union: '市工人文化宫',
    description: '每天都可以投一票',
    days: [-6, 8],
    attempts: 15,
    questions: photos,
  },
  {
    id: '2002',
    type: QuizKind.questionnaire,
    name: '职工食堂满意度调查',
    union: '城东物流工会委员会',
    description: '',
    days: [6, 20],
    questions: canteen,
  },
  {
    id: '1004',
    type: QuizKind.exam,
    name: '工会法学习测试',
    description: '简答题由工作人员评分。',
    days: [-20, 9],
    minutes: 20,
    questions: unionLaw,
    marks: { [onlyChoice]: 25, [tfQuestion]: 20, [saQuestion]: 30 },
  },
  { id: '3003', type: QuizKind.vote, name: '职工秋游线路投票', description: '', days: [-60, -45], questions: outings },
  {
    id: '4002',
    type: QuizKind.evaluation,
    name: '职工夜校课程测评',
    union: '市工人文化宫',
    description: '',
    days: [-40, -25],
    questions: courses,
  },
  {
    id: '2003',
    type: QuizKind.questionnaire,
    name: '职工就餐情况摸底',
    description: '',
    days: [-90, -75],
    questions: canteen,
  },
]

/** What 林小满 has handed in: the activity, and her answers in the order of its questions. */
const handedIn: Record<string, string[][]> = {
  1003: [['5克'], ['60分钟'], ['转移到阴凉通风处'], ['正确'], ['错误']],
  1004: [[unionLaw[0].right![0]], ['1%'], ['正确'], ['有选举权，也可以监督工会的工作。']],
  3003: [['古镇一日游'], ['露天电影', '野餐']],
  4002: [['优秀'], ['良好'], ['优秀']],
}

export function addSamples(hall: Hall, town: Town) {
  const member = town.byPhone('13800002046')!
  for (const { days, union = '市总工会', ...rest } of samples) {
    // Days of -5 and 20 open the activity at 09:00 five days ago and close it at the last
    // millisecond of the day twenty days ahead, in local time.
    const [first, last] = days.map(day => dayjs().add(day, 'day'))
    const opens = first.startOf('day').hour(9).valueOf()
    const activity = { ...rest, union, opens, closes: last.endOf('day').valueOf() }
    // The questions are not copied: two activities may share one bank, as 2002 and 2003 do, and so
    // do all Halls. They must not be changed in place. Their ids still differ, because each starts
    // with the activity's id.
    hall.activities.push(activity)

    const given = handedIn[activity.id]
    if (!given) continue
    // A fixed paper stands in for a draw, so that the listed answers fit it: questions 1 to 3 and
    // 6 to 7 of the bank, which makes the three choices and two claims that activity 1003 asks
    // for. Another drawn activity with listed answers would need its own slices.
    const paper = activity.drawn ? [...health.slice(0, 3), ...health.slice(5, 7)] : activity.questions
    // Answers are matched by position, so each list must be as long as its paper, or a question
    // gets undefined in place of its texts.
    const answers = new Map(paper.map((question, index) => [question, given[index]]))
    // The 206,000 ms are 206 s, or 3 minutes 26 seconds, the same as the text in useTime. Change
    // both together. The essay of activity 1004 is marked by hand, so isMarked records that it has
    // been read.
    const attempt = { paper, answers, began: opens, ended: opens + 206_000, useTime: '3分26秒', isMarked: true }
    hall.entryOf(activity, member).closed.push(attempt)
  }
}
