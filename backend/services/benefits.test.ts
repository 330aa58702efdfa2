/*
 * Checks the benefits API from end to end: claiming coupons, writing them off, charging cash cards
 * and signing for the charges. Each test gets its own backend from openShop, along with a member,
 * a clerk, some helpers and a list of pushed notices. The usual path is that the member claims,
 * the clerk charges or writes off, and the member confirms. Refusals are told apart by their
 * message or code.
 */
import { afterEach, expect, test, vi } from 'vitest'
import type { CardSpending, Clerk, MemberCoupon, WriteOffRecord, WriteOffStatistics } from '../../src/services/benefits'
import { openBackend } from '../testing'

// openShop leaves the date faked, and one test moves it on by two minutes. Restoring the clock
// keeps that from reaching the next test.
afterEach(() => vi.useRealTimers())

async function openShop() {
  // No day may end between the sample records and the count of today's.
  vi.useFakeTimers({ toFake: ['Date'] })
  const { town, as } = openBackend()
  const notices: { transId: string }[] = []
  // Pushed frames are kept in order, so notices[1] belongs to the second accepted charge.
  town.push = (_, frame) => notices.push((frame as { msg: { transId: string } }).msg)
  const person = async (phone: string) => {
    const { post } = await as(phone)
    return <Data>(path: string, fields?: object) => post<Data>(`/api/inclusive/${path}`, fields)
  }
  const [member, clerk] = [await person('13800002007'), await person('13800002011')]

  async function claim(couponId: string) {
    await member('cardbag/app/receiveCoupon', { couponId })
    // Ordinary coupons and cash cards are listed apart, so both lists are asked. Coupons come
    // first, so claiming a card returns that card only while the member's coupon list is empty.
    const lists = [
      await member<{ content: MemberCoupon[] }>('cardbag/app/queryPage', { cardStatus: 1 }),
      await member<{ content: MemberCoupon[] }>('cardbag/app/cardQueryPage'),
    ]
    return lists.flatMap(({ data }) => data.content)[0]
  }
  const signatureAddr = town.keepUpload(new File(['x'], 'sign.jpg', { type: 'image/jpeg' }))
  const charge = ({ couponsCode }: MemberCoupon, consumptionAmountD: string) =>
    clerk('cardbag/app/writeOffCoupon', { userId: 'm501', couponsCode, consumptionAmountD })
  // The notice is spread last, so a test can replace signatureAddr with a bad one.
  const sign = (notice: object, who = member) => who('cardbag/app/cardSignature', { signatureAddr, ...notice })
  return { town, person, member, clerk, notices, claim, charge, sign }
}

// Each claimant fails a different check: the first has no membership, the second already holds a
// coupon of a103 though not this one, and the third is a member but b220 ended 60 days ago.
test.for([
  ['an applicant', '13800002002', 'a103-1', '工会会员'],
  ['who holds another coupon of the activity', '13800002014', 'a103-2', '已经领取过'],
  ['who comes after its end', '13800002007', 'b220-1', '不在领取时间'],
])('%s gets no coupon', async ([, phone, couponId, why]) => {
  const claimant = await (await openShop()).person(phone)
  expect(await claimant('cardbag/app/receiveCoupon', { couponId })).toMatchObject({
    code: 1,
    msg: expect.stringContaining(why),
  })
})

test("nobody shows, uses or reads another member's coupon", async () => {
  const { person, claim } = await openShop()
  const other = await person('13800002046')
  const { cardbagId, couponsCode } = await claim('a101-1')
  // The id and code are real, so it is the search in the caller's own bag that turns these
  // requests away.
  for (const path of ['generateQRcode', 'writeOffCouponSelf', 'writeOffCouponHumble', 'queryTransDetail'])
    expect(await other(`cardbag/app/${path}`, { cardbagId, couponsCode }), path).toMatchObject({
      msg: '您的卡包里没有这张券',
    })
  expect((await other('cardbag/app/queryPage', { userId: 'u2007', cardStatus: 1 })).code).toBe(403)
})

// The first two fail on the kind of use, before any dates matter. a106-1 may be used by its
// holder, but only from three days ahead.
test.for([
  ['a103-1', 'writeOffCouponSelf', '该券不能这样使用'],
  ['a108-1', 'writeOffCouponHumble', '该券不能这样使用'],
  ['a106-1', 'writeOffCouponSelf', '未到核销时间'],
])('%s is refused by %s', async ([couponId, path, msg]) => {
  const { member, claim } = await openShop()
  const { couponsCode } = await claim(couponId)
  expect(await member(`cardbag/app/${path}`, { couponsCode })).toMatchObject({ code: 1, msg })
})

test("only the merchant's own staff write a coupon off, and only once", async () => {
  const { town, person, clerk, claim } = await openShop()
  const { couponsCode } = await claim('a103-1')
  town.byPhone('13800002016')!.clerk = { id: 'm999', ext3: '杨帆' }
  const writeOff = async (phone: string, userId: string) =>
    (await (await person(phone))('cardbag/app/writeOffCoupon', { userId, couponsCode })).msg

  expect(await writeOff('13800002007', 'm501')).toBe('您的账号没有关联商家')
  expect(await writeOff('13800002016', 'm999')).toBe('您的账号没有关联商家')
  expect(await writeOff('13800002202', 'm503')).toBe('该券不能在本店核销')
  expect(await writeOff('13800002202', 'm501')).toBe('只能使用自己的账号')
  // Both requests are sent at once for the same coupon. Sorting the codes makes it irrelevant
  // which of them wins.
  const both = await Promise.all([1, 2].map(() => clerk('cardbag/app/writeOffCoupon', { couponsCode })))
  expect(both.map(({ code }) => code).sort()).toEqual([0, 1])
})

test("each figure of the statistics counts its own list, and no other merchant's", async () => {
  const { person, clerk } = await openShop()
  const count = async (path: string, fields: object) =>
    (await clerk<{ content: WriteOffRecord[] }>(`couponConsumeRule/${path}`, fields)).data.content.length
  const { data } = await clerk<WriteOffStatistics>('couponConsumeRule/statisticalApp', { userId: 'm501' })

  const { data: clerks } = await clerk<Clerk[]>('couponConsumeRule/statisticalAppUserList')
  expect([data.userCount, clerks.map(({ memberName }) => memberName)]).toEqual([1, ['孙丽华']])
  expect([data.verificationAllCount, await count('statisticalAppListByUserId', { userId: 'm501' })]).toEqual([6, 6])
  expect([data.verificationDayCount, await count('statisticalAppInfoList', { queryType: 2 })]).toEqual([1, 1])
  // The counts per person, 4 and 2, add up to the 6 write-offs above.
  expect(data.verUserInfo!.map(({ verCount }) => verCount)).toEqual([4, 2])
  expect(await count('statisticalAppListByUserId', { userId: data.verUserInfo![1].id })).toBe(2)
  const stranger = await person('13800002202')
  expect((await stranger('couponConsumeRule/statisticalAppListByUserId', { userId: 'u2011' })).code).toBe(403)
})

test('charges add up to the cent, whatever the phone sends back, and never pass the balance', async () => {
  const { member, notices, claim, charge, sign } = await openShop()
  const card = await claim('a108-1')
  // '1.005' is finer than a cent, '1e2' is not plain decimal notation, and '300.01' is one cent
  // over the card's 300.
  for (const wrong of ['', '0', '-5', '1.005', '1e2', '300.01']) expect((await charge(card, wrong)).code, wrong).toBe(1)
  for (const amount of ['0.1', '.2', '299.70']) await charge(card, amount)
  // Plain floating point would make 0.1 + 0.2 come out as 0.30000000000000004, so this exact 0.3
  // guards the arithmetic in cents.
  expect(notices[1]).toMatchObject({ transAmount: 0.2, transTotalAmount: 0.3, cardBalance: 299.7, couponsAmount: 300 })
  expect((await charge(card, '0.01')).msg).toContain('余额不足')

  // The altered amounts must leave no trace: the balances below are still 299.9, 299.7 and 0,
  // listed newest first.
  for (const notice of notices) await sign({ ...notice, transAmount: 0, cardBalance: 300 })
  const { data } = await member<CardSpending>('cardbag/app/queryTransDetail', { cardbagId: card.cardbagId })
  expect(data.total).toEqual({ transSumAmount: 300, num: 3 })
  expect(data.detail!.map(({ cardBalance }) => cardBalance)).toEqual([0, 299.7, 299.9])
  expect((await member('cardbag/app/cardQueryPage')).data).toMatchObject({ content: [{ cardStatus: 2 }] })
})

test('a charge is confirmed by its holder alone, with a signature, once', async () => {
  const { person, notices, claim, charge, sign } = await openShop()
  await charge(await claim('a108-1'), '12')
  const [notice] = notices

  // The refused tries must leave the charge unsigned, or the first valid signature at the end
  // would fail too.
  expect((await sign({ ...notice, transId: 'forged' })).msg).toBe('没有找到这笔消费')
  expect((await sign(notice, await person('13800002046'))).msg).toBe('没有找到这笔消费')
  expect((await sign({ ...notice, signatureAddr: 'https://example.org/sign.jpg' })).msg).toContain('签名无效')
  expect([(await sign(notice)).code, (await sign(notice)).code]).toEqual([0, 1])
})

test('a charge that was left unsigned is asked for again when the card is next shown', async () => {
  const { member, notices, claim, charge } = await openShop()
  const card = await claim('a108-1')
  await charge(card, '12')
  // Two minutes exceed the one-minute reminder pause, so the first tap asks again. The second
  // comes at the same faked instant and stays silent.
  vi.advanceTimersByTime(120_000)
  for (let tap = 0; tap < 2; tap++) await member('cardbag/app/generateQRcode', { cardbagId: card.cardbagId })
  expect(notices).toEqual([notices[0], notices[0]])
})
