import type { Numeric, Sent } from '@/common/records'
import type { AnswerStatus, ExamStep, QuestionKind, QuestionName, QuizKind, QuizStatus } from './codes'

export interface QuizActivity {
  id: Numeric
  type: Sent<QuizKind>
  name: string
  timingStart: string
  timingStop: string
  description: string
  status: Sent<QuizStatus>
  answerStatus: Sent<AnswerStatus>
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
  itemId: Numeric
  itemName: string
  itemFilePath?: string
  sort?: Numeric
  /** 1 marks a right answer, in exams that show them. */
  isRiget?: Numeric
}

export interface QuizQuestion {
  id: Numeric
  qaId: Numeric
  qaQuestionId: Numeric
  type: Sent<QuestionKind>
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
  itemId?: Numeric | null
  itemName?: string | null
  sort?: Numeric
  vals?: string | null
}

export interface QuizAnswerEntry {
  id: Numeric
  type: Sent<QuestionKind>
  sort?: Numeric
  tbItem: AnswerItem[]
}

export interface ExamPaper {
  answerTime?: Numeric
  tbQaExamQuestion: QuizQuestion[]
}

export interface ExamSubmission {
  actType: ExamStep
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
  examType: Sent<QuestionKind>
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
  tbQa: { answerTime?: Numeric; tbUserAnswer?: { userAnswerId?: Numeric } }
  tbQaExamQuesListRes: { tbQaExamQuestion: QuizQuestion[] }
}

interface EvaluationQuestion {
  id: Numeric
  qaId: Numeric
  title: string
  tbItem: QuizOption[]
}

/** In how many questions of the paper an option may be chosen. */
export interface OptionQuota {
  itemId: Numeric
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
  aeqId: Numeric
  itemId: Numeric
}

export interface VoteItem {
  voteId: Numeric
  /** HTML. */
  voteName: string
  /** One choice, or several. */
  voteType: Sent<QuestionKind>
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
  voteId: Numeric
  sort: Numeric
  tbItem: AnswerItem[]
}

export interface VoteResult extends Pick<VoteItem, 'voteName' | 'voteType'> {
  /** The rate is a percentage. */
  tbItem: (QuizOption & { resultCount: Numeric; resultCountRate: Numeric })[]
}
