/*
 * Serves the three kinds of activity that have no right answers: questionnaires, evaluations and
 * votes. In each group the call for the paper begins an attempt in the Hall, and the call that
 * hands in resumes it, reads the answers against its paper, stores them and closes it. Evaluations
 * and votes check their limits before storing, so a refused submission leaves the attempt without
 * the new answers and still not closed. Vote results are not kept anywhere: they are counted from
 * the closed attempts on each request.
 */
import { QuizKind, QuizStatus } from '../../../src/services/quizzes/codes'
import type {
  EvaluationChoice,
  EvaluationPaper,
  QuestionnairePaper,
  QuizAnswerEntry,
  VoteAnswerEntry,
  VotePaper,
  VoteResult,
} from '../../../src/services/quizzes/records'
import { bodyOf, ok, refuse, service } from '../../service'
import { close, statusOf, type Hall } from './hall'
import { idOf, optionsOf, questionsOf, readAnswers, recordsIn } from './papers'
import type { Activity, Attempt, Question } from './records'

/**
 * Compares option texts, not ids, because readAnswers turns ids into texts. It serves both the
 * quotas and the vote count.
 */
const timesChosen = (option: string, choices: string[]) => choices.filter(choice => choice === option).length

export function questionnaireCalls(hall: Hall) {
  const api = service()

  api.post('/tbAnswer/api/questionnaire/qryExamListByQaId', call => {
    const { activity, attempt } = hall.begin(call, QuizKind.questionnaire)
    const entity: QuestionnairePaper = {
      tbQa: { answerTime: activity.minutes ?? 0, tbUserAnswer: { userAnswerId: call.get('town').newId() } },
      tbQaExamQuesListRes: { tbQaExamQuestion: questionsOf(activity, attempt) },
    }
    return ok(call, { entity })
  })

  api.post('/tbAnswer/api/questionnaire/userAnswerAdd', call => {
    const { activity, entry, attempt } = hall.resume(call, QuizKind.questionnaire, '已经交过卷了')
    const { tbQaQuestionList } = bodyOf<{ tbQaQuestionList: QuizAnswerEntry[] }>(call)
    attempt.answers = readAnswers(activity, attempt, recordsIn(tbQaQuestionList))
    close(activity, entry, attempt)
    return ok(call)
  })

  return api
}

export function evaluationCalls(hall: Hall) {
  const api = service()

  api.post('/evaluationManager/getVoidQaByQaId', call => {
    const { activity } = hall.begin(call, QuizKind.evaluation)
    // One optional question is enough to make isRequired 0 for the whole paper. The quota list
    // takes its ids from the first question, which works because the options of an evaluation have
    // the same ids under all its questions.
    const { id: qaId, minutes = 0, questions, quotas = {} } = activity
    return ok(call, {
      answerTime: minutes,
      isRequired: questions.some(({ isOptional }) => isOptional) ? 0 : 1,
      weightCountList: optionsOf(activity, questions[0])
        .filter(({ itemName }) => itemName in quotas)
        .map(({ itemId, itemName }) => ({ itemId, itemName, weightCount: quotas[itemName] })),
      questList: questions.map(question => ({
        id: idOf(activity, question),
        qaId,
        title: question.title,
        tbItem: optionsOf(activity, question),
      })),
    } satisfies EvaluationPaper)
  })

  api.post('/evaluationManager/doAnswerByQaIdQu', call => {
    const { activity, entry, attempt } = hall.resume(call, QuizKind.evaluation, '已经提交过测评了')
    const { answerParamList } = bodyOf<{ answerParamList: EvaluationChoice[] }>(call)
    // Brings each choice into the shape that readAnswers takes, a question id with a list of
    // items. Only the item id is passed on, so any text sent with it has no effect.
    const sent = recordsIn(answerParamList).map(({ aeqId, itemId }) => ({ id: aeqId, tbItem: [{ itemId }] }))
    const answers = readAnswers(activity, attempt, sent)
    // Quotas run over the whole paper, so the choices of all questions are flattened first. With a
    // quota of 2, a third 优秀 refuses the submission. The $$ marks set the part of the message
    // meant for display apart from the rest.
    for (const [option, quota] of Object.entries(activity.quotas ?? {}))
      if (timesChosen(option, [...answers.values()].flat()) > quota)
        return refuse(call, `提交失败$$${option}只能选择${quota}次$$`)
    attempt.answers = answers
    attempt.useTime = call.get('fields').useTime?.slice(0, 20)
    close(activity, entry, attempt)
    return ok(call)
  })

  api.post('/evaluationManager/qryTbUserAnswerById', call => {
    const [attempt] = hall.find(call, QuizKind.evaluation).entry.closed
    return attempt ? ok(call, { oddTime: attempt.useTime }) : refuse(call, '您还没有提交测评')
  })

  return api
}

/**
 * Adds the votes cast here to those the question starts with. Answers are looked up by the
 * question object itself, so a paper must hold the activity's own objects and not copies.
 */
function countVotes(activity: Activity, question: Question, ballots: Attempt[]): VoteResult {
  const choices = ballots.flatMap(({ answers }) => answers.get(question) ?? [])
  const options = optionsOf(activity, question).map((option, index) => ({
    ...option,
    resultCount: (question.votes?.[index] ?? 0) + timesChosen(option.itemName, choices),
  }))
  // The total is of choices, not of ballots, so the rates add up to about 100 even where several
  // options may be chosen. With no votes at all it becomes 1, which gives rates of 0 instead of
  // NaN. One vote of three gives 333 / 10 = 33.3.
  const total = options.reduce((sum, { resultCount }) => sum + resultCount, 0) || 1
  return {
    voteName: question.title,
    voteType: question.type,
    tbItem: options.map(option => ({
      ...option,
      resultCountRate: Math.round((option.resultCount / total) * 1000) / 10,
    })),
  }
}

export function voteCalls(hall: Hall) {
  const api = service()

  api.post('/tbVote/qryTbVote', call => {
    const { activity } = hall.begin(call, QuizKind.vote)
    const entity: VotePaper = {
      oddTime: activity.minutes ?? 0,
      tbVoteDto: activity.questions.map((question, index) => ({
        voteId: idOf(activity, question),
        voteName: question.title,
        voteType: question.type,
        minValue: question.least ?? 0,
        maxValue: question.most ?? 0,
        isMust: question.isOptional ? 1 : 0,
        sort: index + 1,
        titleFilePath: question.picture ?? '',
        tbItem: optionsOf(activity, question),
      })),
    }
    return ok(call, { entity })
  })

  api.post('/takeAnExam/submitTaskVote', call => {
    const { activity, entry, attempt } = hall.resume(call, QuizKind.vote, '您已经投过票了')
    const { tbVote } = bodyOf<{ tbVote: VoteAnswerEntry[] }>(call)
    const sent = recordsIn(tbVote).map(({ voteId, tbItem }) => ({ id: voteId, tbItem }))
    const answers = readAnswers(activity, attempt, sent)
    // Too many choices refuse the whole ballot, too few drop just that question. Deleting the
    // current entry of a Map while looping over it is allowed. A question left blank is not in the
    // map at all, so its minimum is not checked.
    for (const [question, chosen] of answers) {
      if (chosen.length > (question.most ?? Infinity)) return refuse(call, `最多只能选择${question.most}项`)
      // The clock may cut a ballot short: its unfinished item is void, and the others count.
      if (chosen.length < (question.least ?? 0)) answers.delete(question)
    }
    attempt.answers = answers
    close(activity, entry, attempt)
    return ok(call)
  })

  api.post('/takeAnExam/getVoteResultGrade', call => {
    const { activity, entry } = hall.find(call, QuizKind.vote)
    // A member sees the count after casting a ballot, and everybody sees it once the vote has
    // ended.
    if (!entry.closed.length && statusOf(activity) !== QuizStatus.ended) return refuse(call, '投票之后才能查看结果')
    const ballots = [...hall.entriesOf(activity).values()].flatMap(({ closed }) => closed)
    return ok(call, { tbVoteDto: activity.questions.map(question => countVotes(activity, question, ballots)) })
  })

  return api
}
