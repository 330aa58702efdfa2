/*
 * Checks whom a question may be put to: nobody in particular or a colleague is accepted, while an
 * unknown counsellor or the asker is refused. Each case opens its own backend.
 */
import { expect, it } from 'vitest'
import { openBackend } from '../../testing'

it.each([
  ['nobody', '', true],
  ['a colleague', 'd404', true],
  ['a counsellor who is gone', 'd999', false],
  ['the asker', 'd401', false],
])('a question that is put to %s (%j) is taken: %s', async (_, doctorId, isTaken) => {
  const asker = await openBackend().as('13800002013')
  const question = { caseLabelId: 'pt1', context: '最近总是睡不好', anonymous: 2, doctorId }
  const { code } = await asker.post('/api/psy/putQuestionCase/app/putToQuestion', question)
  expect(Number(code) === 0).toBe(isTaken)
})
