/*
 * Checks that a sign-up or check-in that breaks a rule gets the message meant for that rule. Each
 * case opens its own backend, so none depends on another.
 */
import { expect, test } from 'vitest'
import { openBackend } from '../testing'

test.for([
  [{ healthId: '1004', status: 1 }, '名额已满，请看看其他场次'],
  [{ healthId: '1005', status: 0 }, '这场体检已经结束了'],
  [{ healthId: '1002', status: 2 }, '您还没有报名这场体检'],
  [{ healthId: '1002', status: 1, idCard: '123400198302270590' }, '只能使用自己的账号'],
] as const)('the change %j is refused: %s', async ([fields, reason]) => {
  const member = await openBackend().as('13800002046')
  expect((await member.post('/api/health/tbHealthPer/editTbHealthPer', fields)).msg).toBe(reason)
})
