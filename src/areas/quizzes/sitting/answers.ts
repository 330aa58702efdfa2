/*
 * Holds a member's answers while a paper is filled in and turns them into the entries that are
 * sent. Answers change by replacement: toggled gives the new values of a choice question, and
 * withAnswer puts values into a new list. An entry stays in that list only while something in it
 * is chosen or typed, and the check for required questions relies on this. At hand-in, examEntry
 * or questionnaireEntry picks the form, since the two papers describe the same answer differently.
 */
import type { Numeric } from '@/common/records'
import { isSame } from '@/common/texts'
import { QuestionKind, type AnswerItem, type QuizAnswerEntry } from '@/services/quizzes'
import type { QuizOption, QuizQuestion } from '@/services/quizzes'
import { inOneLine } from '../texts'

/** The ids of the chosen options in the order of choosing, or the text of each blank: null until it is typed into. */
export type Values = (string | null)[]

/** The answered questions by their place in the paper, in the order in which they were first answered. */
export type Answers = { position: number; values: Values }[]

/**
 * An unanswered place gives an empty array rather than undefined, so callers can test the length
 * alone.
 */
export const valuesAt = (answers: Answers, position: number) =>
  answers.find(answer => answer.position === position)?.values ?? []

/** A question with nothing chosen or typed is unanswered again. */
export function withAnswer(answers: Answers, position: number, values: Values): Answers {
  // Both null and '' count as empty, so ['', null] removes the entry, while [null, '字'] keeps it
  // with its untouched blank.
  if (!values.some(Boolean)) return answers.filter(answer => answer.position !== position)
  if (!valuesAt(answers, position).length) return [...answers, { position, values }]
  // Replacing within map keeps the place in the order of first answering; removing and appending
  // would move a changed answer to the end.
  return answers.map(answer => (answer.position === position ? { position, values } : answer))
}

/**
 * An id that is chosen again goes to the end: toggling '7' twice turns ['7', '8'] into ['8'] and
 * then ['8', '7'].
 */
export const toggled = (values: Values, id: string) =>
  values.some(other => isSame(other, id)) ? values.filter(other => !isSame(other, id)) : [...values, id]

/**
 * Only the value 1, as number or text, makes a question optional. A missing isMust becomes NaN, so
 * that question is required.
 */
export const isRequired = ({ isMust }: { isMust?: Numeric }) => Number(isMust) !== 1

/** The place of the first required question without an answer, or -1. */
export const firstMissing = (questions: { isMust?: Numeric }[], answers: Answers) =>
  questions.findIndex((question, position) => isRequired(question) && !valuesAt(answers, position).length)

/**
 * The first question has place 0, so the test is >= 0 and not truthiness.
 */
export const requiredTest = (questions: QuizQuestion[], answers: Answers) =>
  firstMissing(questions, answers) >= 0 ? '您还有必答题没有回答，请检查后答题并提交!' : undefined

/** The words around the blanks. */
export const piecesOf = ({ title }: QuizQuestion) => inOneLine(title).split('____')

export function chosenItems(options: QuizOption[], values: Values, { withSort = false } = {}): AnswerItem[] {
  // The result follows the order of choosing, not that of the options. An id without a matching
  // option yields [], which flatMap drops.
  const chosen = values.flatMap(id => options.find(({ itemId }) => isSame(itemId, id)) ?? [])
  return chosen.map(({ itemId, itemName, sort }) => (withSort ? { itemId, itemName, sort } : { itemId, itemName }))
}

function examItems({ type, tbItem }: QuizQuestion, values: Values): AnswerItem[] {
  switch (Number(type)) {
    case QuestionKind.onlyCompletion:
    case QuestionKind.saQuestion:
      return [{ itemId: tbItem[0]?.itemId ?? null, itemName: values[0] }]
    case QuestionKind.manyCompletion:
      // The longer of the two lists sets the length, so blanks that were never reached are sent
      // too, with a null itemName. A blank without an option of its own is numbered from 1 by its
      // place.
      return Array.from({ length: Math.max(tbItem.length, values.length) }, (_, blank) => ({
        itemId: tbItem[blank]?.itemId ?? null,
        itemName: values[blank] ?? null,
        sort: tbItem[blank]?.sort ?? blank + 1,
      }))
    default:
      return chosenItems(tbItem, values, { withSort: Number(type) === QuestionKind.manyChoice })
  }
}

function questionnaireItems({ type, tbItem }: QuizQuestion, values: Values): AnswerItem[] {
  switch (Number(type)) {
    case QuestionKind.onlyCompletion:
      return [{ itemName: values[0] }]
    case QuestionKind.manyCompletion:
      // Here only the blanks present in values are sent. An untouched one is just { vals: null };
      // one that was typed into and cleared has null in vals but keeps '' as its itemName and its
      // sort.
      return values.map((text, blank) =>
        text === null ? { vals: null } : { vals: text || null, itemName: text, sort: blank + 1 },
      )
    case QuestionKind.saQuestion:
      return [{ itemId: null, itemName: values[0] }]
    default:
      return chosenItems(tbItem, values)
  }
}

export const examEntry = (question: QuizQuestion, values: Values): QuizAnswerEntry => ({
  id: question.id,
  type: question.type,
  sort: question.sort,
  tbItem: examItems(question, values),
})

export const questionnaireEntry = (question: QuizQuestion, values: Values): QuizAnswerEntry => ({
  id: question.id,
  type: question.type,
  tbItem: questionnaireItems(question, values),
})
