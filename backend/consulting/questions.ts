import { answerPage, caller, ok, refuse, service, type Call } from '../service'
import { timeText } from '../time'
import type { Expert, Desk, Question } from './desk'
import { questionRecord } from './records'

const standInSeconds = 20

export const hasAnswered = (expert: Expert, { answers }: Question) => answers.some(answer => answer.expert === expert)

/**
 * Answers are appended, and questionRecord relies on that: it takes the last one's time as the
 * question's update time.
 */
function addAnswer(desk: Desk, question: Question, expert: Expert, context: string) {
  question.answers.push({ id: desk.town.newId(), expert, context, createTime: timeText() })
}

/** Publishes a question. After a while each stand-in answers it with the text at their place, unless at work. */
export function publish(desk: Desk, question: Question, standIns: Expert[], texts: string[]) {
  desk.questions.unshift(question)
  desk.town.later(standInSeconds, () => {
    // Checked when the delay ends, not at publishing, so an expert who has come to work meanwhile
    // is left out. Texts are dealt by position among those remaining: with three absent experts
    // and two texts, the first two answer.
    const absent = standIns.filter(({ isAtWork, person }) => !isAtWork && person !== question.member)
    for (const [index, expert] of absent.slice(0, texts.length).entries())
      addAnswer(desk, question, expert, texts[index])
  })
  return { putQuestionCaseId: question.id }
}

/** Which of the questions put to an expert stand in their records under a status. */
export type RecordFilter = (status: number, question: Question, expert: Expert) => boolean

export function questionCalls(desk: Desk, isRecorded: RecordFilter) {
  const { base, role, replyOf } = desk.trade
  const { questions } = desk
  const api = service().basePath(base)

  const answerQuestions = (call: Call, rows: Question[]) =>
    answerPage(
      call,
      rows.map(row => questionRecord(row, caller(call), desk)),
    )
  // Experts never get their own questions here, even if they may read them as members.
  const putTo = ({ person }: Expert) => questions.filter(row => row.member !== person && desk.mayRead(person, row))
  const repliesOf = (question: Question) => question.answers.map(answer => replyOf(answer, question))
  function askedBy(call: Call) {
    const person = caller(call, 'operator')
    return questions.filter(({ member }) => member === person)
  }

  api.post('/putQuestionCase/app/queryListByPage', call => {
    const { status } = call.get('fields')
    return answerQuestions(
      call,
      askedBy(call).filter(({ answers }) => status !== (answers.length ? '2' : '1')),
    )
  })

  api.post('/putQuestionCase/queryDetail', call =>
    ok(call, questionRecord(desk.find(call, questions), desk.callingEither(call), desk)),
  )

  api.post('/putQuestionCaseReply/app/queryByCaseId', call => {
    caller(call, 'operator')
    return answerPage(call, repliesOf(desk.find(call, questions)))
  })

  api.post('/putQuestionCaseReply/app/queryAllReply', call => {
    const replies = askedBy(call).flatMap(repliesOf)
    return answerPage(
      call,
      replies.sort((one, other) => other.createTime.localeCompare(one.createTime)),
    )
  })

  api.post(`/putQuestionCase/app/${role}TodoList`, call => {
    const expert = desk.callingExpert(call, 'operator')
    // An adopted answer closes the question for every expert, including those who have not
    // replied.
    const isWaiting = (row: Question) => !hasAnswered(expert, row) && !row.answers.some(({ isAdopted }) => isAdopted)
    return answerQuestions(call, putTo(expert).filter(isWaiting))
  })

  api.post('/putQuestionCase/app/queryQuestionRecord', call => {
    const expert = desk.callingExpert(call, 'operator')
    // A missing or non-numeric status becomes 0.
    const status = Number(call.get('fields').status) || 0
    return answerQuestions(
      call,
      putTo(expert).filter(row => isRecorded(status, row, expert)),
    )
  })

  api.post(`/putQuestionCaseReply/app/${role}Reply`, call => {
    const expert = desk.callingExpert(call, 'operator')
    // Searching only putTo keeps an expert from answering a question that was not open to them.
    const question = desk.find(call, putTo(expert))
    const { context = '' } = call.get('fields')
    if (!context || context.length > 1000) return refuse(call, '请用1到1000个字回复')
    addAnswer(desk, question, expert, context)
    return ok(call)
  })

  return api
}
