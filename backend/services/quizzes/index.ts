/*
 * Answers the calls that list quizzes for a member and describe one of them, and mounts the calls
 * for exams, questionnaires, evaluations and votes beside them. Each call of quizzes makes one
 * Hall, fills it with the samples and hands that same Hall to all four groups. What a member hands
 * in through a group is therefore what the list here reports as status and attempts left.
 */
import dayjs from 'dayjs'
import { QuestionKind, QuizStatus, type QuestionName } from '../../../src/services/quizzes/codes'
import type { QuizActivity, QuizPaperInfo } from '../../../src/services/quizzes/records'
import { bodyOf, caller, ok, pageOf, service } from '../../service'
import type { Town } from '../../town'
import { examCalls } from './exams'
import { answerStatusOf, attemptsLeft, Hall, statusOf } from './hall'
import { evaluationCalls, questionnaireCalls, voteCalls } from './polls'
import type { Activity, Entry } from './records'
import { addSamples } from './samples'

const questionKinds = Object.entries(QuestionKind) as [QuestionName, QuestionKind][]

const textOf = (time: number) => dayjs(time).format('YYYY-MM-DD HH:mm:ss')

/**
 * The flags do not share one direction: isShow and isStartShow are 1 for yes, but isRandom is '0'
 * for an activity that draws its questions.
 */
const listed = (activity: Activity, entry: Entry): QuizActivity => ({
  id: activity.id,
  type: activity.type,
  name: activity.name,
  laborunName: activity.union,
  description: activity.description,
  timingStart: textOf(activity.opens),
  timingStop: textOf(activity.closes),
  status: statusOf(activity),
  answerStatus: answerStatusOf(activity, entry),
  answerCount: activity.attempts ?? 1,
  oddAnswercount: attemptsLeft(activity, entry),
  isShow: activity.showsAnswers ? 1 : 0,
  isRandom: activity.drawn ? '0' : '1',
  isStartShow: statusOf(activity) === QuizStatus.early ? 1 : 0,
})

/**
 * The map counts the questions in stock, while tbQa counts those that reach a paper. A stock of 5
 * single choices and 3 claims, drawn 3 and 2 at 20 points each, gives 5 and 3 in the map, 3 and 2
 * in tbQa, and a countScore of 100. Once drawn is set, a type missing from it counts as 0.
 */
function paperInfo(activity: Activity, entry: Entry) {
  const { questions, drawn, marks, minutes = 0 } = activity
  const info: Required<QuizPaperInfo> = {
    tbQa: { ...listed(activity, entry), answerTime: minutes },
    questionCountMap: {},
  }
  let countScore = 0
  for (const [name, type] of questionKinds) {
    const inStock = questions.filter(question => question.type === type).length
    const inPaper = drawn ? (drawn[type] ?? 0) : inStock
    info.questionCountMap[`${name}Count`] = inStock
    info.tbQa[`${name}Count`] = inPaper
    info.tbQa[`${name}Score`] = marks?.[type] ?? 0
    countScore += inPaper * (marks?.[type] ?? 0)
  }
  info.tbQa.countScore = countScore
  return info
}

export function quizzes(town: Town) {
  const api = service().basePath('/api/answer')
  const hall = new Hall()
  addSamples(hall, town)

  api.post('/tbPublic/qryTbQaListByUser', call => {
    const person = caller(call)
    const { keyWord = '' } = call.get('fields')
    const { pageInfo } = bodyOf<{ pageInfo: { pageIndex: number; pageSize: number } }>(call)
    // An empty keyword matches each name, so a call without one lists everything.
    const found = hall.activities.filter(({ name }) => name.includes(keyWord.trim()))
    const page = pageOf(found, pageInfo?.pageIndex, pageInfo?.pageSize)
    const content = page.map(activity => listed(activity, hall.entryOf(activity, person)))
    // The total is taken before paging, so it covers the pages not sent.
    return ok(call, { content, total: found.length })
  })

  api.post('/tbQa/questionnaire/selectOne', call => {
    const { activity, entry } = hall.find(call)
    return ok(call, paperInfo(activity, entry), '0')
  })

  for (const calls of [examCalls, questionnaireCalls, evaluationCalls, voteCalls]) api.route('/', calls(hall))
  return api
}
