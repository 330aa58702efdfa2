import { callsTo, whateverCode } from '@/common/http'
import type { Numeric, Paged } from '@/common/records'
import { serverConfig } from '@/common/servers'
import { storage } from '@/kit'
import { ownId } from '../whoIsHere'
import { ExamStep } from './codes'
import type {
  EvaluationChoice,
  EvaluationPaper,
  ExamPaper,
  ExamReport,
  ExamScore,
  ExamSubmission,
  QuestionnairePaper,
  QuizActivity,
  QuizAnswerEntry,
  QuizPaperInfo,
  VoteAnswerEntry,
  VotePaper,
  VoteResult,
} from './records'

export * from './codes'
export type * from './records'

const { read, send } = callsTo(serverConfig.serverUrlQuestion, 0)

const signed = (tbQaId: Numeric) => ({ userName: storage.get('memName') ?? '', tbQaId, userId: ownId('') })
const forPaper = (tbQaId: Numeric) => ({ tbQaId, userId: ownId(''), answerStatus: '0', source: 1 })
const attemptFlags = { isContinue: '1', isMonyAnswer: '1' }
const handingIn = '交卷中...'

export const activitiesPerPage = 100
export const queryActivities = (keyWord: string, pageIndex: number) =>
  read<Paged<QuizActivity>>('/tbPublic/qryTbQaListByUser', {
    keyWord,
    pageInfo: { pageIndex, pageSize: activitiesPerPage },
  })
export const queryPaperInfo = (id: Numeric) => read<QuizPaperInfo>('/tbQa/questionnaire/selectOne', { id })

/** Begins an attempt. */
export const queryExamPaper = (tbQaId: Numeric) =>
  whateverCode(read<{ entity?: ExamPaper }>('/takeAnExam/qryExamListByQaId', forPaper(tbQaId)))
export const submitExam = (tbQaId: Numeric, submission: ExamSubmission, { isByMember = false } = {}) =>
  send(
    '/takeAnExam/submitTaskAnwer',
    { ...submission, ...attemptFlags, source: 1, ...signed(tbQaId) },
    isByMember ? handingIn : undefined,
  )
/** Of the attempt that was closed last. */
export const queryAttemptScore = (qaId: Numeric) =>
  read<ExamScore>('/tbCorrect/queryAnswerByTbQaCurr', { qaId, userId: ownId('') })
/** Gives up the attempts that are left. */
export const endExam = (tbQaId: Numeric) =>
  send('/takeAnExam/updateByQaId', { ...signed(tbQaId), answerStatus: '2' }, handingIn)
export const queryExamReport = (qaId: Numeric) =>
  read<ExamReport>('/tbCorrect/queryAnswerByTbQa', { qaId, userId: ownId('') })
/** 1 where the activity publishes a ranking. The app has no page for one, so no report offers it. */
export const queryRankingFlag = (id: Numeric) => read<{ displayRanking: Numeric }>('/tbQa/app/displayRanking', { id })

export const queryQuestionnaire = (tbQaId: Numeric) =>
  whateverCode(
    read<{ entity?: QuestionnairePaper }>('/tbAnswer/api/questionnaire/qryExamListByQaId', {
      tbQaId,
      userId: ownId(''),
    }),
  )
/** `oddTime` is the minutes used. */
export const submitQuestionnaire = (
  tbQaId: Numeric,
  record: { oddTime: number; userAnswerId: Numeric | null },
  tbQaQuestionList: QuizAnswerEntry[],
) =>
  send('/tbAnswer/api/questionnaire/userAnswerAdd', {
    ...signed(tbQaId),
    source: 1,
    tbUserAnswer: { status: 2, timeType: 2, ...record },
    tbQaQuestionList,
  })

export const queryEvaluation = (qaId: Numeric) =>
  whateverCode(read<EvaluationPaper>('/evaluationManager/getVoidQaByQaId', { qaId }))
export const submitEvaluation = (qaId: Numeric, answerParamList: EvaluationChoice[], useTime: string) =>
  send('/evaluationManager/doAnswerByQaIdQu', { qaId, answerParamList, source: '1', useTime })
export const queryEvaluationTime = (tbQaId: Numeric) =>
  read<{ oddTime: string }>('/evaluationManager/qryTbUserAnswerById', { tbQaId, userId: ownId('') })

export const queryVote = (tbQaId: Numeric) =>
  whateverCode(read<{ entity?: VotePaper }>('/tbVote/qryTbVote', forPaper(tbQaId)))
/** `oddTime` is the minutes used. Only a vote that the clock sends names the attempts that are left after it. */
export const submitVote = (tbQaId: Numeric, oddTime: number, tbVote: VoteAnswerEntry[], answerCount?: number) =>
  send('/takeAnExam/submitTaskVote', {
    ...(answerCount !== undefined && { actType: ExamStep.close, answerCount, ...attemptFlags }),
    oddTime,
    source: 1,
    ...signed(tbQaId),
    tbVote,
  })
export const queryVoteResults = (tbQaId: Numeric) =>
  read<{ tbVoteDto?: VoteResult[] }>('/takeAnExam/getVoteResultGrade', { tbQaId, userId: ownId('') })
