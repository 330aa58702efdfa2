/*
 * Tests the lottery through its routes, as the phone would call them. Each test opens its own
 * backend and signs in by phone number, so it leans on the sample people and their earlier wins.
 * Draws are random, so the tests check counts, membership and order rather than a particular
 * prize.
 */
import { expect, test } from 'vitest'
import type { MemberCoupon } from '../../../src/services/benefits'
import type { DrawResult, LotteryDetail, WinningRecord } from '../../../src/services/lottery'
import { openBackend } from '../../testing'
import { prizeCoupons } from '../benefits/catalogue'
import { freeChances, isCoupon, sampleActivities } from './activities'

const base = '/api/lottery'
const activityId = 601

test('chances are used up, a task gives one more once, and the prizes are the service’s own', async () => {
  const me = await openBackend().as('13800002046')
  const { data: detail } = await me.post<LotteryDetail>(`${base}/activity/app/queryInfo`, { id: activityId })
  // Motion 1 goes out as a number and type 3 as text. The second call has to fail with code 1, as
  // a task pays once.
  const claim = () =>
    me.post(`${base}/userLotteryChance/app/addLotteryChance`, { activityId, type: '3', motionType: 1 })
  expect([(await claim()).code, (await claim()).code]).toEqual([0, 1])

  const draw = () => me.post<DrawResult>(`${base}/prize/app/lotteryPrize`, { activityId, prizeDtos: [{ id: 1 }] })
  // The draws are sent all at once, to show that a chance can't be spent twice. The detail was
  // read before the task was done, so its count lacks the earned chance: a count of 3 means six
  // draws, of which four succeed.
  const answers = await Promise.all(Array.from({ length: detail.lotteryCount + 3 }, draw))
  const granted = answers.filter(({ code }) => code === 0)
  expect(granted).toHaveLength(detail.lotteryCount + 1)
  // The request named a prize with id 1, which isn't among the activity's ids, so a granted prize
  // must come from the service's own list.
  for (const { data } of granted) expect(detail.prizeDtos.map(({ id }) => id)).toContain(data.id)
  expect((await draw()).msg).toBe('抽奖次数不够啦，请去完成任务')
})

test('only a member draws, and only its winner says where a prize goes', async () => {
  const backend = openBackend()
  const [me, other, stranger] = await Promise.all(['13800002046', '13800002007', '13800002003'].map(backend.as))
  expect((await stranger.post(`${base}/prize/app/lotteryPrize`, { activityId })).msg).toBe('工会会员才能参加抽奖')

  // No draw is needed, as the earlier wins entered at the start provide a record. The newest one
  // must be a thing for delivery, or the winner's own address would be refused too.
  const { data } = await me.post<{ content: WinningRecord[] }>(`${base}/lotteryRecord/app/queryMyPage`, { activityId })
  const address = {
    id: data.content[0].id,
    activityId,
    pickAddress: '工人路1号',
    addresseePhone: me.phone,
    addressee: '林',
  }
  const send = async (person: typeof me) =>
    (await person.post(`${base}/lotteryRecord/app/updatePickAddress`, address)).code
  // The other member knows the right record id and is refused all the same; the winner then
  // succeeds with the same data.
  expect([await send(other), await send(me)]).toEqual([1, 0])
})

test('every coupon that is won lies in the wallet, ready for use', async () => {
  const activities = sampleActivities()
  for (const { prizeName } of activities.flatMap(({ prizes }) => prizes).filter(isCoupon))
    expect(prizeCoupons).toHaveProperty(prizeName)

  const me = await openBackend().as('13800002007')
  // Put in front each time, because the wallet is expected to list the newest coupon first and
  // toEqual compares the order too.
  const won: string[] = []
  for (const { id } of activities)
    for (let chance = 0; chance < freeChances; chance++) {
      const { data: prize } = await me.post<DrawResult>(`${base}/prize/app/lotteryPrize`, { activityId: id })
      if (isCoupon(prize)) won.unshift(prizeCoupons[prize.prizeName].name)
    }
  // Six activities with three chances each give at most 18 coupons, so one page of 20 holds them
  // all. The person must start without usable coupons, or the list would be longer than what was
  // won.
  const usable = { cardStatus: 1, page: 1, size: 20 }
  const { data } = await me.post<{ content: MemberCoupon[] }>('/api/inclusive/cardbag/app/queryPage', usable)
  expect(data.content.map(({ activityName }) => activityName)).toEqual(won)
})
