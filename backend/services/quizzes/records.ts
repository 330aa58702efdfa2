import type { QuestionKind, QuizKind } from '../../../src/services/quizzes/codes'

export interface Question {
  type: QuestionKind
  title: string
  picture?: string
  options?: string[]
  /** Pictures of the options, in their order. */
  pictures?: string[]
  isOptional?: true
  /** The right options, the text of each blank, or the model answer. */
  right?: string[]
  /** Each of them earns its share of an essay's mark. */
  keywords?: string[]
  isMarkedByHand?: true
  analysis?: string
  /** Of a vote: how many options may be chosen, and the votes that each has from the rest of the city. */
  least?: number
  most?: number
  votes?: number[]
}

export interface Activity {
  id: string
  type: QuizKind
  name: string
  union: string
  description: string
  opens: number
  closes: number
  minutes?: number
  /** One unless told. A vote with more may be cast once a day. */
  attempts?: number
  questions: Question[]
  /** The mark of a question, by its type. */
  marks?: Partial<Record<QuestionKind, number>>
  /** How many questions of each type are drawn for a paper, where not all are. */
  drawn?: Partial<Record<QuestionKind, number>>
  showsAnswers?: true
  /** Of an evaluation: how often each option may be chosen. */
  quotas?: Record<string, number>
}

/** The chosen options or the typed texts, for each question that was answered. */
export type Answers = Map<Question, string[]>

export interface Attempt {
  paper: Question[]
  answers: Answers
  began: number
  ended?: number
  useTime?: string
  /** A marker has read its essays. */
  isMarked?: boolean
}

/** What one member has done in one activity. */
export interface Entry {
  open?: Attempt
  closed: Attempt[]
  /** The member wants no further attempt. */
  isEnded?: boolean
}
