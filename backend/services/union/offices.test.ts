// @vitest-environment node
import { expect, test } from 'vitest'
import type { LetterRecord, UnionSetupApplication } from '../../../src/services/union'
import { openBackend } from '../../testing'

const laborun = '/passLaborweb/api/laborun'
/**
 * Three callers for the cases below: one who may file committee proposals and wrote the sample
 * letters used here, a member without that office, and somebody who hasn't joined.
 */
const [delegate, member, outsider] = ['13800002046', '13800002016', '13800002003']
const letter = { title: '建议', content: '希望食堂晚上多开一个小时。', letterType: 2 }
const proposal = { proposalTopic: '建议', contactPhone: member, content: '多开一个小时' }

// Each row holds the caller's phone, the path, the fields and a part of the expected message.
// Records of others are reported as not found, while the writer of letter 8204 gets past that
// check and fails on its status.
test.for([
  [outsider, `${laborun}/a10BaseInfo/transfer4Front`, { laborCode: '9901006', unitId: '70601' }, '请先入会'],
  [outsider, `${laborun}/tbCloudLetterBox/addLetter`, letter, '请先入会'],
  [outsider, '/api/proposal/qvStaffOpinions/store', proposal, '请先入会'],
  [member, '/api/proposal/qvCommitteeMember/store', proposal, '只有工会委员才能提交委员提案'],
  [member, '/api/proposal/qvCommitteeMember/store', { ...proposal, createId: 'u2046' }, '只能使用自己的账号'],
  [member, '/api/proposal/qvCommitteeMember/queryDetail', { id: '99010011' }, '没有找到这条记录'],
  [member, `${laborun}/a10BaseInfo/transfer4Front`, { laborCode: '9901006', unitId: '70101' }, '没有找到所选的单位'],
  [member, `${laborun}/tbCloudLetterBox/queryById`, { id: '8202' }, '没有找到这封信'],
  [member, `${laborun}/tbCloudLetterBox/updateLetterBox`, { ...letter, id: '8202' }, '没有找到这封信'],
  [delegate, `${laborun}/tbCloudLetterBox/updateLetterBox`, { ...letter, id: '8204' }, '只有被拒绝的信件可以修改'],
  [member, `${laborun}/tbCloudPrimaryApply/selectOne`, { id: '8102' }, '没有找到这份申请'],
  [delegate, `${laborun}/tbCloudPrimaryApply/revocation`, { id: '8102' }, '无法撤销'],
  [delegate, `${laborun}/tbCloudPrimaryApply/submitApple`, { id: '8102' }, '不能再修改'],
] as const)('%s is refused at %s with %j', async ([phone, path, fields, why]) => {
  // A fresh backend for each row, so no row depends on what another has changed.
  const person = await openBackend().as(phone)
  expect(await person.post(path, fields)).toMatchObject({ msg: expect.stringContaining(why), data: null })
})

test('a published letter does not tell others who wrote it', async () => {
  const reader = await openBackend().as(member)
  // Sample ids start at 8201, so 8204 is the fourth sample letter. The reader here didn't write
  // it.
  const { data } = await reader.post<LetterRecord>(`${laborun}/tbCloudLetterBox/queryById`, { id: '8204' })
  expect(data).toMatchObject({ title: '大病互助保障怎么参加', userName: null, phone: '' })
})

test('one transfer runs at a time, and a refused one leaves the member in place', async () => {
  const { as, town } = openBackend()
  const person = await as(member)
  const transfer = () => person.post(`${laborun}/a10BaseInfo/transfer4Front`, { laborCode: '9901005', unitId: '70502' })
  // The array is evaluated from left to right, so the second transfer is asked for while the first
  // is still undecided.
  expect([(await transfer()).code, (await transfer()).code]).toEqual([0, 1])
  town.settle()
  expect((await person.post(`${laborun}/a10ApplyInfo/queryTransferTypePersonal`)).code).toBe('2')
  // The union is read after the decision: it must still be the old one, as the transfer was
  // refused.
  expect(town.members.statusOf(town.byPhone(member)!).laborunName).toBe('卫生健康工会')
})

test('an application needs the check of its own SMS code, which counts once', async () => {
  const { as, post, lastCode } = openBackend()
  const person = await as(member)
  // applyPhone must be the number that the code is sent to below, because the proof is looked up
  // by phone and kind.
  const request = { laborunName: '教育工会', applyName: '杨帆', applyPhone: member }
  const apply = async () => (await person.post(`${laborun}/laborunLegal/addApp`, request)).code
  await post(`${laborun}/api/sms/send`, { phone: member, smsType: 3 })
  // A code that was only sent proves nothing yet; the application needs the call to checkSmsCode
  // first.
  expect(await apply()).toBe(1)
  await post(`${laborun}/api/sms/checkSmsCode`, { phone: member, smsType: 3, code: lastCode() })
  // The first application takes the proof, so the second, with the same fields, finds none.
  expect([await apply(), await apply()]).toEqual([0, 1])
})

test('a set-up application that was revoked is not reviewed', async () => {
  const { as, town } = openBackend()
  const person = await as(delegate)
  // The id is spread last, so it holds even when the fields come from a record that was read
  // before.
  const call = (name: string, fields: object) =>
    person.post<UnionSetupApplication>(`${laborun}/tbCloudPrimaryApply/${name}`, { ...fields, id: '8101' })
  // Sends back the application as read, with only the staff number and the status changed.
  await call('submitApple', { ...(await call('selectOne', {})).data, staffNumber: 20, status: '1' })
  // Must come before settle, while the review is still to come.
  await call('revocation', {})
  town.settle()
  // The delayed review has had its turn by now, so a 5 shows that it left the revoked application
  // alone.
  expect((await call('selectOne', {})).data.status).toBe(5)
})
