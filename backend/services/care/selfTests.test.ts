/*
 * Sits the self-tests through the backend's own calls and checks the scoring, the refusals and who
 * may read a result. Each test begins with sitTest, which logs a member in, fetches the questions
 * and hands back helpers to build answers for a wanted score and to submit them. The questions
 * come first because answers are made from the ids in that reply.
 */
import { expect, it } from 'vitest'
import type { Paged } from '../../../src/common/records'
import type { SelfTestAnswer, SelfTestQuestion, SelfTestScore } from '../../../src/services/care/selfTests'
import type { DictionaryItem } from '../../../src/services/consulting/records'
import { openBackend } from '../../testing'
import { scales } from './scales'

async function sitTest(type: number) {
  const backend = openBackend()
  const member = await backend.as('13800002007')
  const { data } = await member.post<Paged<SelfTestQuestion>>('/api/psy/question/queryByPage', { type, size: 1000 })

  /** The calmest answers, made heavier one point at a time until they add up. */
  function answersFor(roughScore: number) {
    // Each question gives at least 1 point, so only the points above the number of questions are
    // left to share out.
    const extra = roughScore - data.content.length
    return data.content.map(({ id, title, options }, index) => {
      // The extra points fill the questions in order, at most 3 each. With 20 questions and 42
      // points, 22 are extra: seven questions take 3, the eighth takes 1 and the rest none.
      const weight = Math.min(Math.max(extra - index * 3, 0), 3)
      const isRelief = scales[type - 1].reliefs.includes(title)
      return { questionId: id, optionId: options[isRelief ? 3 - weight : weight].id }
    })
  }
  const submit = (answers: unknown) =>
    member.post<SelfTestScore>('/api/psy/userQuestionScore/addInfo', { type, answers })
  return { backend, member, answersFor, submit }
}

const records = '/api/psy/userQuestionScore/queryByPage'

// The pairs sit on either side of a level's edge: 41 points give 51.25, rounded to 51, while 42
// give 52.5, rounded to 53, where the second level begins.
it.each([
  [1, 'sdsFlag', 41, 51, '无抑郁倾向'],
  [1, 'sdsFlag', 42, 53, '轻度抑郁倾向'],
  [1, 'sdsFlag', 80, 100, '极重度抑郁倾向'],
  [2, 'sasFlag', 40, 50, '无焦虑倾向'],
  [2, 'sasFlag', 41, 51, '轻度焦虑倾向'],
])('scale %i (%s) turns %i points into %i: %s', async (type, sn, roughScore, sumScore, title) => {
  const { member, answersFor, submit } = await sitTest(type)
  const { data } = await submit(answersFor(roughScore))
  expect(data).toMatchObject({ type, roughScore, sumScore })
  const levels = await member.post<DictionaryItem[]>('/api/psy/dictionaryItem/getElemsBySn', {
    sn,
    sequence: data.result,
  })
  expect(levels.data).toMatchObject([{ title }])
})

// The second case keeps the right number of answers but repeats one, so a check of the length
// alone would let it through.
it.each<[string, (answers: SelfTestAnswer[]) => unknown]>([
  ['one is missing', answers => answers.slice(1)],
  ['one stands in for another', answers => [answers[1], ...answers.slice(1)]],
  ["one takes another question's choice", ([first, ...rest]) => [{ ...first, optionId: rest[0].optionId }, ...rest]],
  ['they are no list', () => 'all'],
])('keeps no result of answers where %s', async (_, spoil) => {
  const { member, answersFor, submit } = await sitTest(1)
  expect((await submit(spoil(answersFor(30)))).msg).toBe('请答完全部题目')
  expect((await member.post(records)).data).toMatchObject({ total: 0 })
})

it('tells a result to nobody else, not even a counsellor', async () => {
  const { backend, member, answersFor, submit } = await sitTest(2)
  await submit(answersFor(60))
  const counsellor = await backend.as('13800002013')
  // Type 0 asks for results of both scales.
  expect((await member.post(records, { type: 0 })).data).toMatchObject({ total: 1 })
  expect((await counsellor.post(records, { type: 0 })).data).toMatchObject({ total: 0 })
  expect(await counsellor.post(records, { operator: member.id })).toMatchObject({ code: 403, data: null })
  expect((await backend.post(records, { operator: member.id })).code).toBe(401)
})
