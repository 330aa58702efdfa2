/*
 * Feeds both rule tables with records made from four numbers and compares the three texts that
 * levelTexts returns, joined by bars. The later tests turn to the conditions that lie beside the
 * rules in a programme, and to an answer that passes through queryProgress before the rules see
 * it.
 */
import { expect, test, vi } from 'vitest'
import { queryProgress, type RegisterProgress } from '@/services/hardship'
import { hardshipAid, studyAid } from './programmes'
import { levelTexts } from './progress'

/**
 * The rest is spread last, so a case can replace the step. Its default of 0 keeps the rule for
 * failed registers from holding.
 */
const recordOf = ([stateBase, stateCounty, stateCity, archivesLevel]: number[], rest?: Partial<RegisterProgress>) =>
  ({ registerId: '1', stateBase, stateCounty, stateCity, archivesLevel, registerStep: 0, ...rest }) as RegisterProgress
type Case = [states: number[], reads: string, rest?: Partial<RegisterProgress>]

// At [10, 10, 0, 10] the base becomes 已通过 by rule, while the county's 10 meets none and stays a
// number, since the file does not lie above the county. At step 200 the early 未通过 stands, for a
// text no longer equals the 10 that later rules ask for.
test.for<Case>([
  [[0, 0, 0, 0], '审核中||'],
  [[0, 0, 0, 10], '基层未提交||'],
  [[10, 0, 0, 10], '基层审核中||', { registerStep: 69 }],
  [[10, 10, 0, 10], '已通过|10|', { registerStep: 70 }],
  [[10, 0, 0, 10], '未通过||', { registerStep: 200 }],
  [[30, 0, 0, 10], '未通过||'],
  [[40, 0, 0, 10], '已入档||'],
  [[40, 0, 0, 10], '不通过||', { isCancel: 1, cancelLevel: 10 }],
  [[40, 0, 0, 20], '已通过|已入档|'],
  [[20, 40, 0, 20], '已通过|已入档|'],
  [[10, 50, 0, 10], '基层已退回|已退回|'],
  [[10, 20, 0, 20], '已通过|20|'],
  [[15, 10, 50, 30], '15|已通过|已退回'],
  [[40, 0, 0, 0], '已入档||'],
])('hardship aid at %j reads %s', ([states, reads, rest]) => {
  expect(levelTexts(recordOf(states, rest), hardshipAid.rules).join('|')).toBe(reads)
})

// At [15, 10, 0, 20] no rule holds, so both numbers show. At [50, 0, 0, 20] one rule writes all
// three levels, even the city's 0.
test.for<Case>([
  [[20, 15, 0, 20], '已通过|待审核|'],
  [[15, 10, 0, 20], '15|10|'],
  [[10, 10, 0, 30], '已通过|已通过|待审核'],
  [[10, 10, 10, 30], '已通过|已通过|审核中'],
  [[10, 10, 20, 30], '已通过|已通过|审核中'],
  [[10, 10, 20, 40], '已通过|已通过|审核中'],
  [[10, 10, 40, 30], '已通过|已通过|已通过'],
  [[40, 40, 0, 20], '已通过|已入档|'],
  [[50, 50, 50, 10], '已退回|已退回|已退回'],
  [[50, 0, 0, 20], '市总已退回|市总已退回|已退回'],
])('study aid at %j reads %s', ([states, reads]) => {
  expect(levelTexts(recordOf(states), studyAid.rules).join('|')).toBe(reads)
})

// Step 200 itself already reads 未通过, yet showsReason asks for a step above it.
test('study aid asks only students for signatures, and gives a reason only beyond step 200', () => {
  const at = (rest: Partial<RegisterProgress>) => recordOf([10, 0, 0, 10], rest)
  expect([0, 1].map(isStudentType => studyAid.awaitsSignatures(at({ registerStep: 79, isStudentType })))).toEqual([
    false,
    true,
  ])
  expect([200, 201].map(registerStep => studyAid.showsReason(at({ registerStep })))).toEqual([false, true])
})

// The rules compare with ===, so '10' and '69' give these results only if queryProgress has made
// numbers of them.
test('a register that sends its codes as texts is understood, too', async () => {
  const data = { stateBase: '10', stateCounty: null, archivesLevel: '10', registerStep: '69' }
  vi.stubGlobal('fetch', async () => Response.json({ code: '0', data }))
  const progress = (await queryProgress(hardshipAid.actType)).data
  expect([levelTexts(progress, hardshipAid.rules)[0], hardshipAid.awaitsSignatures(progress)]).toEqual([
    '基层审核中',
    true,
  ])
})
