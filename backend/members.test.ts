// @vitest-environment node
import { expect, test } from 'vitest'
import type { PointsTask } from '../src/services/points'
import type { ReadIdCard } from '../src/services/membership'
import { drawIdCard } from './idCards'
import { openBackend } from './testing'

const laborun = '/passLaborweb/api/laborun'
const statusCall = `${laborun}/a10BaseInfo/queryMembershipStatus4app`

// The last four digits of the phone pick a sample person from people.ts, and the second value is
// the text of their MemberStatus. The card number 123400199405200186 is made of the area 123400,
// the birthday 19940520, the order 018 and the check character 6: the weighted sum is 237, which
// leaves 6 when divided by 11.
test.each([
  ['13800002046', '0', { memName: '林小满', cardNo: '123400199405200186', laborunName: '城东物流工会委员会' }],
  ['13800002001', '1', { applyResultInfo: expect.stringContaining('重新申请') }],
  ['13800002002', '2', {}],
  ['13800002003', '3', {}],
  ['13800002004', '4', {}],
  ['13800002005', '5', {}],
  ['13800002006', '6', {}],
  ['13800002007', '7', { memName: '赵铁军' }],
])('%s has the membership status %s', async (phone, status, data) => {
  const { as } = openBackend()
  expect(await (await as(phone)).post(statusCall)).toMatchObject({ data: { status, ...data } })
})

test('an accepted application makes a member everywhere', async () => {
  const { as, town } = openBackend()
  const applicant = await as('13800002002')
  const claim = () => applicant.post(`${laborun}/tbCloudMbCard/add`, { userId: applicant.id })
  expect(await claim()).toMatchObject({ code: '1' })
  // No call of the app accepts an application here, so the test does it in the town that the calls
  // share. This adds the member's record and binds the account to it, which is why both the status
  // and the claim change at once.
  town.members.accept(town.members.applicationOf(town.find(applicant.id)!)!)
  expect(await applicant.post(statusCall)).toMatchObject({ data: { status: '0' } })
  expect(await claim()).toMatchObject({ code: '0' })
  // The sex comes from the ID number: the order is 042, and its last digit is even, which makes 女.
  expect(await applicant.post(`${laborun}/tbCloudMbCard/query`)).toMatchObject({
    code: '0',
    data: { memName: '何佳怡', sexText: '女' },
  })
})

test('the real-name check binds only a free identity with the right name', async () => {
  const { as, town } = openBackend()
  const person = await as('13800002003')
  // Gives undefined for 许一鸣, who has no record, so that a check of that name needs a number of its
  // own.
  const numberOf = (name: string) => town.members.records.find(({ memName }) => memName === name)?.idCard
  const check = async (realName: string, cardNo = numberOf(realName)) =>
    (await person.post(`${laborun}/realnameRecord/checkIsMember`, { realName, cardNo })).code
  expect(await check('许一鸣', '123400199001010019')).toBe(1)
  // This identity is bound to the account ending in 2007 from the start, so it is not free.
  expect(await check('赵铁军')).toBe(2)
  // The number is free, but the name is not the one that belongs to it.
  expect(await check('许一鸣', numberOf('罗思远'))).toBe(3)
  expect(await check('罗思远')).toBe(0)
  // Bound without an accepted application, the member counts as found, 7, and not as joined, 0.
  expect(await person.post(statusCall)).toMatchObject({ data: { status: '7', memName: '罗思远' } })
  expect(await person.post('/api/laborun/a10ApplyInfo/unbindingMember')).toMatchObject({ code: 0 })
  // The record of 罗思远 stays, but it has another phone number, so nothing leads from this account
  // to it any more and the person is a stranger again.
  expect(await person.post(statusCall)).toMatchObject({ data: { status: '3' } })
})

test('an identity comes back from another account by both sides of the ID card', async () => {
  // This identity already belongs to another account, so the real-name check alone would answer 2.
  const { as, town } = openBackend()
  const person = await as('13800002003')
  const member = town.members.records.find(({ memName }) => memName === '赵铁军')!
  const read = async (type: number, side: 'front' | 'back') =>
    (
      await person.post<ReadIdCard>(`${laborun}/file/uploadIdCard4Identif`, {
        type,
        imageData: Buffer.from(drawIdCard(member, side)!).toString('base64'),
      })
    ).data
  // Type 1 asks for the front and type 2 for the back, so the wrong side yields no card data.
  expect(await read(1, 'back')).toMatchObject({ idCardInfo: null })
  const front = await read(1, 'front')
  const back = await read(2, 'back')
  const recover = (idCardBackId: string) =>
    person.post(`${laborun}/realnameRecord/findIdentity`, {
      realName: '赵铁军',
      cardNo: member.idCard,
      idCardFrontId: front.fileId,
      idCardBackId,
    })
  expect(front.idCardInfo).toEqual({ cardNo: member.idCard, memName: '赵铁军' })
  // The front handed in twice does not pass for both sides.
  expect(await recover(front.fileId)).toMatchObject({ code: 1 })
  expect(await recover(back.fileId)).toMatchObject({ code: '0' })
  // The identity has moved: looking it up by its number now leads to the new account.
  expect(town.byIdCard(member.idCard)?.id).toBe(person.id)
})

test('a scanned card tells who the member is', async () => {
  const { as, town } = openBackend()
  // Relies on 林小满 being the first of the residents and having a card. The one who scans is
  // somebody else, so the answer must come from the code and not from the caller.
  const member = town.members.membershipOf(town.people[0])!
  const { data } = await (
    await as('13800002007')
  ).post(`${laborun}/tbCloudMbCard/queryByQRCode`, { couponsCode: member.card!.code })
  expect(data).toMatchObject({ memName: '林小满', idCard: '123400199405200186', integration: '126' })
})

test('an action earns points until its daily limit', async () => {
  const { as } = openBackend()
  const person = await as('13800002046')
  const award = () =>
    person.post('/api/integralAPI/myIntegral/api/addIntegral', { nUserId: person.id, strItemCode: 'DLCF00001' })
  expect(await award()).toMatchObject({ code: 200, msg: '每日登录，积分+1' })
  // The second award on the same day is over the limit and must not count, or the total below
  // would be 128.
  expect((await award()).code).not.toBe(200)
  // The 126 points that the scanned card shows for the same person, and the one just earned, make
  // 127.
  expect(await person.post('/api/integralAPI/myIntegral/backapi/myIntegral')).toMatchObject({
    data: { nTotalNumber: 127, nTodayNumber: 1, nSoonExpireIntegral: 16 },
  })
})

test('what a sample person has done for good stands as done among the tasks', async () => {
  const person = await openBackend().as('13800002046')
  const everyTask = { nPageIndex: 1, nPagesize: 20 }
  const { data } = await person.post<{ list: PointsTask[] }>(
    '/api/integralAPI/myIntegral/backapi/integralTaskList',
    everyTask,
  )
  // A task is done once its count reaches its norm. As the last check finds no count above
  // nothing, these three can only be done because their norm is zero or less.
  const done = data.list.filter(task => task.nAddNumber >= task.nPointsNorm).map(task => task.strItemName)
  expect(done).toEqual(['注册账号', '申请入会', '单身认证'])
  expect(data.list.filter(task => task.nAddNumber)).toEqual([])
})
