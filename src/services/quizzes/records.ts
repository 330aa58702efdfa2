import type { ExamStep, QuestionName } from './codes'

/** The service sends its codes and counts as numbers or as texts. */
export type Numeric = number | string
export type Id = number | string

export interface QuizActivity {
  id: Id
  /** One of `QuizKind`. */
  type: Numeric
  name: string
  timingStart: string
  timingStop: string
  description: string
  /** One of `QuizStatus`. */
  status: Numeric
  /** One of `AnswerStatus`. */
  answerStatus: Numeric
  /** Attempts allowed, and those that the member has left. */
  answerCount: Numeric
  oddAnswercount: Numeric
  /** 1: each answer is sent by itself, and the right one shown. */
  isShow?: Numeric
  isRandom?: string
  /** 1: its time has not come. */
  isStartShow?: Numeric
  laborunName: string
}

type KindCounts = Partial<Record<`${QuestionName}Count`, Numeric>>
type KindScores = Partial<Record<`${QuestionName}Score`, Numeric>>

type PaperFacts = 'name' | 'laborunName' | 'timingStart' | 'timingStop' | 'description' | 'answerCount' | 'status'
export interface QuizPaperInfo {
  tbQa: Pick<QuizActivity, PaperFacts> &
    KindCounts &
    KindScores & {
      /** Minutes; none or 0 without a limit. */
      answerTime?: Numeric
      countScore?: Numeric
      /** "0": the paper is drawn from a larger stock, and its own counts stand here. */
      isRandom?: string
    }
  questionCountMap?: KindCounts
}

export interface QuizOption {
  itemId: Id
  itemName: string
  itemFilePath?: string
  sort?: Numeric
  /** 1 marks a right answer, in exams that show them. */
  isRiget?: Numeric
}

export interface QuizQuestion {
  id: Id
  qaId: Id
  qaQuestionId: Id
  /** One of `QuestionKind`: a choice, several, a blank, several, true or false, an essay. */
  type: Numeric
  /** HTML, with four underscores for each blank. */
  title: string
  titleFilePath?: string
  /** 1 means optional, whatever the name says. */
  isMust?: Numeric
  sort: Numeric
  scoringMethod?: Numeric
  answerParse?: string
  /** The options, or the slots that typed answers are recorded against. */
  tbItem: QuizOption[]
}

export interface AnswerItem {
  itemId?: Id | null
  itemName?: string | null
  sort?: Numeric
  vals?: string | null
}

export interface QuizAnswerEntry {
  id: Id
  type: Numeric
  sort?: Numeric
  tbItem: AnswerItem[]
}

export interface ExamPaper {
  answerTime?: Numeric
  tbQaExamQuestion: QuizQuestion[]
}

export interface ExamSubmission {
  actType: (typeof ExamStep)[keyof typeof ExamStep]
  answerCount: Numeric
  oddTime: number
  tbQaExamQuestion: QuizAnswerEntry[]
}

export interface ExamScore {
  totalScore: Numeric
  rightExamCount: Numeric
}

export interface MarkedQuestion {
  examName: string
  examType: Numeric
  /** The full mark, and what the member got of it. */
  thisScore: Numeric
  score: Numeric
  itemName: (string | null)[]
  itemRightName: string[]
  answerParse?: string
  /** 1: marked by hand. */
  scoringMethod?: Numeric
}

export interface ExamReport extends ExamScore {
  useTime: string
  tbQaName: string
  tbQaExamQuestion: MarkedQuestion[]
}

export interface QuestionnairePaper {
  tbQa: { answerTime?: Numeric; tbUserAnswer?: { userAnswerId?: Id } }
  tbQaExamQuesListRes: { tbQaExamQuestion: QuizQuestion[] }
}

interface EvaluationQuestion {
  id: Id
  qaId: Id
  title: string
  tbItem: QuizOption[]
}

/** In how many questions of the paper an option may be chosen. */
export interface OptionQuota {
  itemId: Id
  itemName: string
  weightCount: Numeric
}

export interface EvaluationPaper {
  answerTime?: Numeric
  /** 1: every question must be answered. */
  isRequired?: Numeric
  weightCountList?: OptionQuota[]
  questList: EvaluationQuestion[]
}

export interface EvaluationChoice {
  aeqId: Id
  itemId: Id
}

export interface VoteItem {
  voteId: Id
  /** HTML. */
  voteName: string
  /** `onlyChoice` or `manyChoice` of `QuestionKind`. */
  voteType: Numeric
  /** The least and the most options to choose; 0 sets no limit. */
  minValue?: Numeric
  maxValue?: Numeric
  /** 1 means optional. */
  isMust?: Numeric
  sort: Numeric
  titleFilePath?: string
  tbItem: QuizOption[]
}

export interface VotePaper {
  /** The time limit in minutes. */
  oddTime?: Numeric
  tbVoteDto: VoteItem[]
}

export interface VoteAnswerEntry {
  voteId: Id
  sort: Numeric
  tbItem: AnswerItem[]
}

export interface VoteResult extends Pick<VoteItem, 'voteName' | 'voteType'> {
  /** The rate is a percentage. */
  tbItem: (QuizOption & { resultCount: Numeric; resultCountRate: Numeric })[]
}
