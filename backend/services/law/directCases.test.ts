/*
 * Drives the law endpoints as three logged-in people: the member who asked a question, an outsider
 * and a lawyer. Both tests start from open, which logs them in and has the lawyer answer the
 * question, because adopting and consulting both need an existing answer. Results are judged by
 * response codes and by reading the answers again.
 */
import { expect, it } from 'vitest'
import type { Paged } from '../../../src/common/records'
import type { LawyerReply } from '../../../src/services/consulting/records'
import { openBackend } from '../../testing'

async function open() {
  const { as } = openBackend()
  // The third login is sample lawyer l301, the id that the second test later passes as lawyerId.
  const [member, stranger, lawyer] = [await as('13800002046'), await as('13800002007'), await as('13800002012')]
  const answers = async () =>
    (await member.post<Paged<LawyerReply>>('/api/law/putQuestionCaseReply/app/queryByCaseId', { caseId: 'lawq1001' }))
      .data.content
  await lawyer.post('/api/law/putQuestionCaseReply/app/lawyerReply', { caseId: 'lawq1001', context: '可以申请仲裁' })
  return { member, stranger, lawyer, answers }
}

it('lets only the asker adopt an answer, and only once', async () => {
  const { member, stranger, lawyer, answers } = await open()
  const recodeId = (await answers()).at(-1)!.id
  const done = []
  // The order matters: both wrong callers try while nothing is adopted, so only their identity can
  // refuse them. The member then succeeds once and fails on the repeat.
  for (const person of [stranger, lawyer, member, member])
    done.push((await person.post('/api/law/putQuestionCaseReply/app/adopt', { recodeId })).code === 0)
  expect(done).toEqual([false, false, true, false])
  expect((await answers()).at(-1)!.status).toBe(4)
})

it("makes one consultation of the asker's question, and no second one with its lawyer", async () => {
  const { member, stranger } = await open()
  const base = '/api/law/consultingServiceCase'
  const body = { putQueCaseId: 'lawq1001', lawyerId: 'l301' }
  expect((await stranger.post(`${base}/putToCon`, body)).code).not.toBe(0)
  expect((await member.post(`${base}/transformationCase`, body)).data).toEqual({ flag: 0 })
  const { caseId } = (await member.post<{ caseId: string }>(`${base}/putToCon`, body)).data
  expect((await member.post(`${base}/transformationCase`, body)).data).toEqual({ flag: 1, caseId })

  // The same matter goes to both lawyers: l301 already has an open case with this member, l302 has
  // none.
  const matter = { caseLabelId: 'lt1', context: '想再问一件事', anonymous: 2 }
  expect((await member.post(`${base}/app/addInfo`, { ...matter, lawyerId: 'l301' })).code).not.toBe(0)
  expect((await member.post(`${base}/app/addInfo`, { ...matter, lawyerId: 'l302' })).code).toBe(0)
})
