/*
 * Drives the quiz backend through its HTTP paths and checks what a member gets back: marks,
 * refusals, limits and deadlines. Each test opens its own backend through member, so attempts do
 * not carry over from one test to the next. Most expectations rest on the sample activities: ids
 * such as 1001-2 mean the second question of activity 1001, so reordering the sample questions or
 * changing their marks breaks tests here. Deadlines are reached by moving the clock, not by
 * waiting.
 */
import { afterEach, expect, test, vi } from 'vitest'
import type { ExamPaper, QuizActivity, VoteResult } from '../../../src/services/quizzes/records'
import { openBackend } from '../../testing'

// The clock is global, so a test that moved it would otherwise pass its date on to the next.
afterEach(() => vi.useRealTimers())

/**
 * Signs a person in to a new backend and wraps the calls that the tests repeat. Here actType '2'
 * hands a paper in, while the last test uses '1' for answers saved along the way.
 */
async function member(phone = '13800002007') {
  const { as, town } = openBackend()
  const person = await as(phone)
  const post = <Data>(path: string, fields: object) => person.post<Data>(`/api/answer${path}`, fields)
  return {
    town,
    post,
    paper: (tbQaId: string) => post<{ entity: ExamPaper }>('/takeAnExam/qryExamListByQaId', { tbQaId }),
    handIn: (tbQaId: string, tbQaExamQuestion: unknown = []) =>
      post('/takeAnExam/submitTaskAnwer', { tbQaId, actType: '2', tbQaExamQuestion }),
    score: async (qaId: string) => (await post('/tbCorrect/queryAnswerByTbQaCurr', { qaId })).data,
    report: (qaId: string) => post('/tbCorrect/queryAnswerByTbQa', { qaId }),
    // A page of 100 holds all the samples, so an activity cannot be missed for being on a later
    // page.
    async listed(id: string) {
      const { data } = await post<{ content: QuizActivity[] }>('/tbPublic/qryTbQaListByUser', {
        pageInfo: { pageIndex: 1, pageSize: 100 },
      })
      return data.content.find(activity => activity.id === id)
    },
  }
}

const questionnaires = '/tbAnswer/api/questionnaire'
const options = (id: string, ...numbers: number[]) => numbers.map(number => ({ itemId: `${id}-${number}` }))
const chose = (id: string, ...numbers: number[]) => ({ id, tbItem: options(id, ...numbers) })
const typed = (id: string, ...texts: string[]) => ({ id, tbItem: texts.map(itemName => ({ itemName })) })
/**
 * Without fake timers this replaces Date alone and holds it still, so real timers go on working.
 * It counts from the current mocked time, so repeated calls add up.
 */
const daysLater = (days: number) => vi.setSystemTime(Date.now() + days * 86_400_000)

test('right answers leave the service only with a paper that echoes them, and with the final report', async () => {
  const { paper, handIn, report, post } = await member()
  // The pattern holds pieces of the analysis, of the model answer and of a blank, none of which
  // occur in the question titles.
  expect(JSON.stringify(await paper('1001'))).not.toMatch(/isRiget|第十条|仲裁|"40"/)
  expect(JSON.stringify(await paper('1002'))).toMatch(/"119"[^}]*"isRiget":1/)

  await handIn('1001')
  // One of three attempts is used and the report is still empty. It arrives after updateByQaId,
  // which also makes the paper opened just before it impossible to hand in, although two attempts
  // were left.
  expect((await report('1001')).data).toBeNull()
  await paper('1001')
  await post('/takeAnExam/updateByQaId', { tbQaId: '1001' })
  expect(JSON.stringify(await report('1001'))).toContain('第十条')
  expect((await handIn('1001', [chose('1001-1', 2)])).msg).toBe('已经交过卷了')
})

// Each row gives the answers, the total and the number of questions that are wholly right. One of
// two blanks earns 10 of 20 but no right question. The essay names two of its four keywords, so it
// earns 20 × 2 / 4 = 10.
test.for([
  ['the right option', [chose('1001-1', 2)], 15, 1],
  ['every option of a single choice', [chose('1001-1', 1, 2, 3, 4)], 0, 0],
  [
    'a wrong option under the right name',
    [{ id: '1001-1', tbItem: [{ itemId: '1001-1-1', itemName: '一个月' }] }],
    0,
    0,
  ],
  ['the right options in any order', [chose('1001-2', 4, 1, 2)], 20, 1],
  ['one option too many', [chose('1001-2', 1, 2, 3, 4)], 0, 0],
  ['one of two blanks, in full-width digits', [typed('1001-4', ' ８', '44')], 10, 0],
  ['half the points of an essay', [typed('1001-6', '先协商，再仲裁')], 10, 0],
  ['one answer twice, and rubbish', [chose('1001-1', 2), chose('1001-1', 2), null, { id: '1001-2', tbItem: 7 }], 15, 1],
] as const)('an exam with %s is marked', async ([, answers, totalScore, rightExamCount]) => {
  const { paper, handIn, score } = await member()
  await paper('1001')
  await handIn('1001', answers)
  expect(await score('1001')).toEqual({ totalScore, rightExamCount })
})

// The answer holds both keywords, so it is worth the full 30, but it stays at 0 until settle has
// run.
test('an essay for a marker counts once it has been read', async () => {
  const { paper, handIn, score, town } = await member()
  await paper('1004')
  await handIn('1004', [typed('1004-4', '选举和监督')])
  expect(await score('1004')).toMatchObject({ totalScore: 0 })
  town.settle()
  expect(await score('1004')).toMatchObject({ totalScore: 30 })
})

test('attempts are counted once each, keep their questions, and end with the activity', async () => {
  const { paper, handIn, listed } = await member()
  expect((await handIn('1003')).code).toBe(1)
  // This activity draws 5 questions from 8, so two equal papers show that asking again returns the
  // open attempt and not a new draw.
  expect(await paper('1003')).toEqual(await paper('1003'))
  await handIn('1003')
  // One attempt is still left here: the refusal comes because no paper has been opened since the
  // last one was handed in.
  expect(await handIn('1003')).toMatchObject({ code: 1, msg: '已经交过卷了' })
  expect(await listed('1003')).toMatchObject({ answerStatus: 1, oddAnswercount: 1 })
  await paper('1003')
  await handIn('1003')
  expect((await paper('1003')).msg).toBe('您的作答次数已用完')
  daysLater(30)
  expect(await listed('1003')).toMatchObject({ status: 4, answerStatus: 2 })
})

// The third row asks for a questionnaire through the exam path: an activity of another kind counts
// as not found. The next two rely on sample windows that lie ahead of today and behind it.
test.for([
  ['13800002003', '/takeAnExam/qryExamListByQaId', { tbQaId: '1001' }, '本市工会会员才能参加'],
  ['13800002007', '/tbCorrect/queryAnswerByTbQa', { qaId: '1004', userId: 'u2046' }, '只能使用自己的账号'],
  ['13800002007', '/takeAnExam/qryExamListByQaId', { tbQaId: '2001' }, '没有找到这个活动'],
  ['13800002007', '/tbAnswer/api/questionnaire/qryExamListByQaId', { tbQaId: '2002' }, '活动还没有开始'],
  ['13800002007', '/tbAnswer/api/questionnaire/qryExamListByQaId', { tbQaId: '2003' }, '活动已经结束'],
  ['13800002007', '/takeAnExam/getVoteResultGrade', { tbQaId: '3001' }, '投票之后才能查看结果'],
] as const)('%s is refused %s with %o', async ([phone, path, fields, msg]) => {
  const { post } = await member(phone)
  expect(await post(path, fields)).toMatchObject({ msg, data: null })
})

test('the quotas of an evaluation hold against any caller', async () => {
  const { post } = await member()
  await post('/evaluationManager/getVoidQaByQaId', { qaId: '4001' })
  // Three questions get the same item id, since an evaluation numbers its options once for the
  // whole paper.
  const answerParamList = [1, 2, 3].map(number => ({ aeqId: `4001-${number}`, itemId: '4001-0-1' }))
  const { msg } = await post('/evaluationManager/doAnswerByQaIdQu', { qaId: '4001', answerParamList })
  expect(msg.split('$$')[1]).toBe('优秀只能选择2次')
})

test('a ballot counts within its limits only, and a daily vote once a day', async () => {
  const { post, listed } = await member()
  async function cast(tbQaId: string, ...numbers: number[]) {
    await post('/tbVote/qryTbVote', { tbQaId })
    const voteId = `${tbQaId}-1`
    return post('/takeAnExam/submitTaskVote', { tbQaId, tbVote: [{ voteId, tbItem: options(voteId, ...numbers) }] })
  }
  async function firstCount(tbQaId: string) {
    const { data } = await post<{ tbVoteDto: VoteResult[] }>('/takeAnExam/getVoteResultGrade', { tbQaId })
    return data.tbVoteDto[0].tbItem[0].resultCount
  }
  expect((await cast('3001', 1, 2, 3, 4)).msg).toBe('最多只能选择3项')
  await cast('3001', 1)
  // The refused ballot held option 1 as well, so the count would be one higher had it been kept.
  expect(await firstCount('3001')).toBe(1286)

  // Moving by 0 days freezes the clock, so both ballots fall on one day even if the test runs at
  // midnight.
  daysLater(0)
  await cast('3002', 1)
  expect((await cast('3002', 1)).code).toBe(1)
  daysLater(1)
  expect(await listed('3002')).toMatchObject({ answerStatus: 0 })
  await cast('3002', 1)
  expect(await firstCount('3002')).toBe(644)
})

// A vote or an exam is refused one second after the end. The questionnaire, whose time limit is 20
// minutes or 1200 s, is still taken 1200 s after it and refused at 1300 s.
test.for([
  ['vote', -1, 0, '3001', '/tbVote/qryTbVote', '/takeAnExam/submitTaskVote'],
  ['vote', 1, 1, '3001', '/tbVote/qryTbVote', '/takeAnExam/submitTaskVote'],
  ['exam', 1, 1, '1001', '/takeAnExam/qryExamListByQaId', '/takeAnExam/submitTaskAnwer'],
  ['questionnaire', 1200, 0, '2001', `${questionnaires}/qryExamListByQaId`, `${questionnaires}/userAnswerAdd`],
  ['questionnaire', 1300, 1, '2001', `${questionnaires}/qryExamListByQaId`, `${questionnaires}/userAnswerAdd`],
] as const)(
  'a %s that arrives %i s after the end is answered with %i',
  async ([, seconds, code, tbQaId, ask, handIn]) => {
    const { post, listed } = await member()
    await post(ask, { tbQaId })
    // The text drops the milliseconds of a window that closes at 23:59:59.999, so adding one
    // second lands on midnight, just past the end.
    vi.setSystemTime(new Date((await listed(tbQaId))!.timingStop).getTime() + seconds * 1000)
    expect(await post(handIn, { tbQaId, actType: '2' })).toMatchObject({ code })
  },
)

test('answers that one phone has sent by themselves count, though another opens the same paper', async () => {
  const { paper, handIn, score, post } = await member()
  await paper('1002')
  await post('/takeAnExam/submitTaskAnwer', { tbQaId: '1002', actType: '1', tbQaExamQuestion: [chose('1002-1', 3)] })
  // The second request for the paper must not clear the saved answer, and neither must the empty
  // list handed in after it.
  await paper('1002')
  await handIn('1002')
  expect(await score('1002')).toMatchObject({ rightExamCount: 1 })
})
