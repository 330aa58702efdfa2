export interface Question {
  /** 1 single choice, 2 multiple choice, 3 single blank, 4 multiple blanks, 5 true or false, 6 essay. */
  type: 1 | 2 | 3 | 4 | 5 | 6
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

export const exam = 1
export const questionnaire = 2
export const vote = 3
export const evaluation = 4

export interface Activity {
  id: string
  type: typeof exam | typeof questionnaire | typeof vote | typeof evaluation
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
  marks?: Partial<Record<Question['type'], number>>
  /** How many questions of each type are drawn for a paper, where not all are. */
  drawn?: Partial<Record<Question['type'], number>>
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
