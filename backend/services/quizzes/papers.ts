import { QuestionKind, QuizKind } from '../../../src/services/quizzes/codes'
import type { AnswerItem, QuizOption, QuizQuestion } from '../../../src/services/quizzes/records'
import type { Activity, Answers, Attempt, Question } from './records'

export const idOf = (activity: Activity, question: Question) =>
  `${activity.id}-${activity.questions.indexOf(question) + 1}`

export function optionsOf(activity: Activity, question: Question): QuizOption[] {
  // Quotas count an option over the whole paper, so all its questions know it by one id.
  const stem = activity.type === QuizKind.evaluation ? `${activity.id}-0` : idOf(activity, question)
  return (question.options ?? []).map((itemName, index) => ({
    itemId: `${stem}-${index + 1}`,
    itemName,
    itemFilePath: question.pictures?.[index] ?? '',
    sort: index + 1,
  }))
}

const slotCount = ({ type, title }: Question) =>
  type === QuestionKind.manyCompletion ? title.split('____').length - 1 : 1

/** The right answers go along only where the exam shows them after each question. */
function itemsOf(activity: Activity, question: Question): QuizOption[] {
  const right = activity.showsAnswers && question.right
  if (question.options)
    return optionsOf(activity, question).map(option =>
      right ? { ...option, isRiget: Number(right.includes(option.itemName)) } : option,
    )
  return Array.from({ length: slotCount(question) }, (_, index) => ({
    itemId: `${idOf(activity, question)}-${index + 1}`,
    itemName: right ? right[index] : '',
    itemFilePath: '',
    sort: index + 1,
    ...(right && { isRiget: 1 }),
  }))
}

export const questionsOf = (activity: Activity, { paper }: Attempt) =>
  paper.map((question, index): QuizQuestion => ({
    id: idOf(activity, question),
    qaId: activity.id,
    qaQuestionId: idOf(activity, question),
    type: question.type,
    title: question.title,
    titleFilePath: question.picture ?? '',
    isMust: question.isOptional ? 1 : 0,
    sort: index + 1,
    scoringMethod: question.isMarkedByHand ? 1 : 0,
    answerParse: '',
    tbItem: itemsOf(activity, question),
  }))

/** The records of a list that a caller has sent, whatever else it holds. */
export const recordsIn = <Row>(sent: Row[] | undefined) =>
  Array.isArray(sent) ? sent.filter(row => row && typeof row === 'object') : []

function textsOf(activity: Activity, question: Question, items: AnswerItem[]) {
  if (!question.options)
    return items.slice(0, slotCount(question)).map(({ itemName }) => String(itemName ?? '').slice(0, 5000))
  // An option is known by its id: the text beside it is the caller's word only.
  const ids = new Set(items.map(({ itemId }) => itemId))
  const chosen = optionsOf(activity, question).filter(({ itemId }) => ids.has(itemId))
  return question.type === QuestionKind.manyChoice || chosen.length === 1 ? chosen.map(({ itemName }) => itemName) : []
}

/** What a caller has answered to the questions of this paper. Anything else is passed over. */
export function readAnswers(activity: Activity, { paper }: Attempt, sent: { id: unknown; tbItem: AnswerItem[] }[]) {
  const answers: Answers = new Map()
  for (const { id, tbItem } of sent) {
    const question = paper.find(question => idOf(activity, question) === id)
    const texts = question ? textsOf(activity, question, recordsIn(tbItem)) : []
    if (question && texts.some(Boolean)) answers.set(question, texts)
  }
  return answers
}
