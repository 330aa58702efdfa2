import { clientsFor, quietly, whateverCode } from '@/common/http'
import type { CallSettings } from '@/common/http/request'
import { serverConfig } from '@/common/servers'
import { storage } from '@/kit'
import type {
  EvaluationChoice,
  EvaluationPaper,
  ExamPaper,
  ExamReport,
  ExamScore,
  ExamSubmission,
  Id,
  Numeric,
  QuestionnairePaper,
  QuizActivity,
  QuizAnswerEntry,
  QuizPaperInfo,
  VoteAnswerEntry,
  VotePaper,
  VoteResult,
} from './records'

export type * from './records'

const { $http2 } = clientsFor(0)

const send = (path: string, body: object, settings?: CallSettings) =>
  $http2.post(serverConfig.serverUrlQuestion + path, body, settings)
const query = <Data>(path: string, body: object) =>
  $http2.post<Data>(serverConfig.serverUrlQuestion + path, body, quietly)

const userId = () => storage.get('userId') ?? ''
const signed = (tbQaId: Id) => ({ userName: storage.get('memName') ?? '', tbQaId, userId: userId() })
const forPaper = (tbQaId: Id) => ({ tbQaId, userId: userId(), answerStatus: '0', source: 1 })
const attemptFlags = { isContinue: '1', isMonyAnswer: '1' }
const handingIn = { custom: { loading: '交卷中...' } }

export const activitiesPerPage = 100
export const queryActivities = (keyWord: string, pageIndex: number) =>
  query<{ content: QuizActivity[]; total: number }>('/tbPublic/qryTbQaListByUser', {
    keyWord,
    pageInfo: { pageIndex, pageSize: activitiesPerPage },
  })
export const queryPaperInfo = (id: Id) => query<QuizPaperInfo>('/tbQa/questionnaire/selectOne', { id })

/** Begins an attempt. */
export const queryExamPaper = (tbQaId: Id) =>
  whateverCode(query<{ entity?: ExamPaper }>('/takeAnExam/qryExamListByQaId', forPaper(tbQaId)))
export const submitExam = (tbQaId: Id, submission: ExamSubmission, { isByMember = false } = {}) =>
  send(
    '/takeAnExam/submitTaskAnwer',
    { ...submission, ...attemptFlags, source: 1, ...signed(tbQaId) },
    isByMember ? handingIn : undefined,
  )
/** Of the attempt that was closed last. */
export const queryAttemptScore = (qaId: Id) =>
  query<ExamScore>('/tbCorrect/queryAnswerByTbQaCurr', { qaId, userId: userId() })
/** Gives up the attempts that are left. */
export const endExam = (tbQaId: Id) =>
  send('/takeAnExam/updateByQaId', { ...signed(tbQaId), answerStatus: '2' }, handingIn)
export const queryExamReport = (qaId: Id) =>
  query<ExamReport>('/tbCorrect/queryAnswerByTbQa', { qaId, userId: userId() })
/** 1 where the activity publishes a ranking. The app has no page for one, so no report offers it. */
export const queryRankingFlag = (id: Id) => query<{ displayRanking: Numeric }>('/tbQa/app/displayRanking', { id })

export const queryQuestionnaire = (tbQaId: Id) =>
  whateverCode(
    query<{ entity?: QuestionnairePaper }>('/tbAnswer/api/questionnaire/qryExamListByQaId', {
      tbQaId,
      userId: userId(),
    }),
  )
/** `oddTime` is the minutes used. */
export const submitQuestionnaire = (
  tbQaId: Id,
  record: { oddTime: number; userAnswerId: Id | null },
  tbQaQuestionList: QuizAnswerEntry[],
) =>
  send('/tbAnswer/api/questionnaire/userAnswerAdd', {
    ...signed(tbQaId),
    source: 1,
    tbUserAnswer: { status: 2, timeType: 2, ...record },
    tbQaQuestionList,
  })

export const queryEvaluation = (qaId: Id) =>
  whateverCode(query<EvaluationPaper>('/evaluationManager/getVoidQaByQaId', { qaId }))
export const submitEvaluation = (qaId: Id, answerParamList: EvaluationChoice[], useTime: string) =>
  send('/evaluationManager/doAnswerByQaIdQu', { qaId, answerParamList, source: '1', useTime })
export const queryEvaluationTime = (tbQaId: Id) =>
  query<{ oddTime: string }>('/evaluationManager/qryTbUserAnswerById', { tbQaId, userId: userId() })

export const queryVote = (tbQaId: Id) =>
  whateverCode(query<{ entity?: VotePaper }>('/tbVote/qryTbVote', forPaper(tbQaId)))
/** `oddTime` is the minutes used. Only a vote that the clock sends names the attempts that are left after it. */
export const submitVote = (tbQaId: Id, oddTime: number, tbVote: VoteAnswerEntry[], answerCount?: number) =>
  send('/takeAnExam/submitTaskVote', {
    ...(answerCount !== undefined && { actType: '2', answerCount, ...attemptFlags }),
    oddTime,
    source: 1,
    ...signed(tbQaId),
    tbVote,
  })
export const queryVoteResults = (tbQaId: Id) =>
  query<{ tbVoteDto?: VoteResult[] }>('/takeAnExam/getVoteResultGrade', { tbQaId, userId: userId() })
