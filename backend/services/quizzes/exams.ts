/*
 * Runs the exams: hands out a paper, collects answers, closes attempts and gives scores. The hall
 * finds the caller's entry and its open attempt, and the calls here change that attempt in place.
 * Scores are never stored; `mark` works them out from the answers whenever they are asked for, so
 * a result can rise once marking by hand counts as done. The report with the right answers stays
 * shut until the hall calls the entry completed.
 */
import { AnswerStatus, ExamStep, QuizKind } from '../../../src/services/quizzes/codes'
import type { ExamPaper, ExamReport, ExamScore, ExamSubmission } from '../../../src/services/quizzes/records'
import { bodyOf, ok, refuse, service } from '../../service'
import { answerStatusOf, close, type Hall } from './hall'
import { questionsOf, readAnswers, recordsIn } from './papers'
import type { Activity, Attempt, Question } from './records'

/** Full-width digits, blanks and case make no answer wrong. */
const plain = (text = '') => text.normalize('NFKC').replace(/\s/g, '').toLowerCase()

/** How much of its mark a question has earned, from 0 to 1. */
function shareOf(question: Question, { answers, isMarked }: Attempt) {
  const { options, right = [], keywords, isMarkedByHand } = question
  const given = answers.get(question) ?? []
  // A choice earns all or nothing. With A and C right, A alone gives 0, while C and A in any order
  // give 1.
  if (options) return Number(given.length === right.length && right.every(option => given.includes(option)))
  // Blanks are compared by position, and each right one earns its part: two of three give 2/3,
  // which makes 3 of 5 marks after rounding. `right` needs at least one text here, since its
  // length divides.
  if (!keywords) return right.filter((text, blank) => plain(text) === plain(given[blank])).length / right.length
  if (isMarkedByHand && !isMarked) return 0
  // Only the answer is made plain, so keywords must be stored in lower case, without blanks or
  // full-width digits.
  return keywords.filter(word => plain(given[0]).includes(word)).length / keywords.length
}

/**
 * Marks belong to a question's type within the activity; a type without an entry there is worth 0.
 */
function mark(activity: Activity, attempt: Attempt): ExamReport {
  const questions = attempt.paper.map(question => {
    const thisScore = activity.marks?.[question.type] ?? 0
    return {
      examName: question.title,
      examType: question.type,
      thisScore,
      score: Math.round(thisScore * shareOf(question, attempt)),
      itemName: attempt.answers.get(question) ?? [],
      itemRightName: question.right ?? [],
      answerParse: question.analysis ?? '',
      scoringMethod: question.isMarkedByHand ? 1 : 0,
    }
  })
  return {
    tbQaName: activity.name,
    useTime: attempt.useTime ?? '',
    totalScore: questions.reduce((sum, { score }) => sum + score, 0),
    rightExamCount: questions.filter(({ score, thisScore }) => score === thisScore).length,
    tbQaExamQuestion: questions,
  }
}

export function examCalls(hall: Hall) {
  const api = service()

  api.post('/takeAnExam/qryExamListByQaId', call => {
    const { activity, attempt } = hall.begin(call, QuizKind.exam)
    const entity: ExamPaper = { answerTime: activity.minutes ?? 0, tbQaExamQuestion: questionsOf(activity, attempt) }
    return ok(call, { entity })
  })

  api.post('/takeAnExam/submitTaskAnwer', call => {
    const { activity, entry, attempt } = hall.resume(call, QuizKind.exam, '已经交过卷了')
    const { actType, tbQaExamQuestion } = bodyOf<ExamSubmission>(call)
    if (actType !== ExamStep.answer && actType !== ExamStep.close) return refuse(call, '提交方式有误')
    // Both steps store what they bring, so answers saved on the way count even if the closing call
    // leaves them out. A question sent again replaces its earlier answer.
    for (const [question, texts] of readAnswers(activity, attempt, recordsIn(tbQaExamQuestion)))
      attempt.answers.set(question, texts)
    if (actType === ExamStep.close) {
      close(activity, entry, attempt)
      // Until this runs, questions marked by hand earn 0, and the total is lower than it will be
      // in the end.
      call.get('town').later(30, () => (attempt.isMarked = true))
    }
    return ok(call)
  })

  api.post('/tbCorrect/queryAnswerByTbQaCurr', call => {
    const { activity, entry } = hall.find(call, QuizKind.exam)
    // The score shown after handing in is that of the latest attempt, whereas the report below
    // picks the best one.
    const last = entry.closed.at(-1)
    if (!last) return refuse(call, '您还没有交过卷')
    const { totalScore, rightExamCount } = mark(activity, last)
    return ok(call, { totalScore, rightExamCount } satisfies ExamScore)
  })

  api.post('/takeAnExam/updateByQaId', call => {
    const { entry } = hall.find(call, QuizKind.exam)
    if (!entry.closed.length) return refuse(call, '您还没有交过卷')
    // Ending early gives up the remaining attempts and any open paper; in return the entry counts
    // as completed, which unlocks the report.
    entry.isEnded = true
    entry.open = undefined
    return ok(call)
  })

  api.post('/tbCorrect/queryAnswerByTbQa', call => {
    const { activity, entry } = hall.find(call, QuizKind.exam)
    // The report holds the right answers, so no paper may be handed in after it was read.
    if (answerStatusOf(activity, entry) !== AnswerStatus.completed) return refuse(call, '交卷之后才能查看成绩单')
    entry.open = undefined
    const reports = entry.closed.map(attempt => mark(activity, attempt))
    // Sorting is stable, so of two equal totals the earlier attempt is reported.
    return ok(call, reports.sort((a, b) => Number(b.totalScore) - Number(a.totalScore))[0])
  })

  api.post('/tbQa/app/displayRanking', call => {
    hall.find(call, QuizKind.exam)
    return ok(call, { displayRanking: 0 }, '0')
  })

  return api
}
