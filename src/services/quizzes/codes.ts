import type { CodeOf } from '@/common/records'

/** `type` of an activity. */
export const QuizKind = { exam: 1, questionnaire: 2, vote: 3, evaluation: 4 } as const
export type QuizKind = CodeOf<typeof QuizKind>

/** `status` of an activity. */
export const QuizStatus = { hidden: 1, early: 2, open: 3, ended: 4 } as const
export type QuizStatus = CodeOf<typeof QuizStatus>

/** `answerStatus`. Begun: answered and not closed. */
export const AnswerStatus = { none: 0, begun: 1, completed: 2 } as const
export type AnswerStatus = CodeOf<typeof AnswerStatus>

/** `actType`: sends one answer, or closes the attempt. */
export const ExamStep = { answer: '1', close: '2' } as const
export type ExamStep = CodeOf<typeof ExamStep>

/** `type` of a question, by the names under which papers count them. */
export const QuestionKind = {
  onlyChoice: 1,
  manyChoice: 2,
  onlyCompletion: 3,
  manyCompletion: 4,
  tfQuestion: 5,
  saQuestion: 6,
} as const
export type QuestionKind = CodeOf<typeof QuestionKind>
export type QuestionName = keyof typeof QuestionKind
