/*
 * Runs the lottery: shows activities, draws prizes, grants chances for tasks and keeps the winning
 * records. The state lives in memory for each call of lottery: the activities with their stock,
 * the draws, and the set of finished tasks. Chances aren't stored but worked out anew from the
 * draws and tasks. A draw goes through player, the count of chances, pick and the credit of points
 * or coupon, and ends in keep, which takes the prize from stock and writes the record.
 */
import { randomInt } from 'node:crypto'
import { AddressState, PickKind } from '../../../src/services/lottery/codes'
import type { DrawResult, LotteryDetail, LotteryPrize, Winner, WinningRecord } from '../../../src/services/lottery'
import { answerPage, caller, ok, refusal, refuse, service, type Call } from '../../service'
import { dayText, timeText } from '../../time'
import { isMobile, type Person, type Town } from '../../town'
import {
  freeChances,
  isCoupon,
  isThing,
  isWin,
  pointsIn,
  rulesOf,
  sampleActivities,
  tasks,
  type Activity,
  type Prize,
} from './activities'

interface Draw {
  person: Person
  prize: Prize
  record: WinningRecord
}

/**
 * Names the fields one by one, so that weight, stock and place don't go out to the phone.
 */
const shown = ({ id, prizeName, prizePictiueUrl, type }: Prize): LotteryPrize => ({
  id,
  prizeName,
  prizePictiueUrl,
  type,
})
const listed = ({ prizes: _, ...activity }: Activity) => activity

/**
 * Draws by weight among what is in stock; a prize that has run out leaves its share to the others.
 * The lot is counted down until it falls below zero: with weights 4 and 20 first, a lot of 15 goes
 * to 11 and then to -9, so the second prize wins. The lot is smaller than the sum, so one is found
 * as long as something is left, and points, coupons and blanks don't run out.
 */
function pick(prizes: Prize[]) {
  const left = prizes.filter(({ stock }) => stock > 0)
  let lot = randomInt(left.reduce((sum, { weight }) => sum + weight, 0))
  return left.find(({ weight }) => (lot -= weight) < 0)!
}

export function lottery(town: Town) {
  const api = service().basePath('/api/lottery')
  const activities = sampleActivities()
  /** Newest first. */
  const draws: Draw[] = []
  const doneTasks = new Set<string>()

  // Built as text, so a motionType of 1 and one of '1' give the same key. With the activity in it,
  // a task can be done once in each activity.
  const taskKey = (person: Person, activity: Activity, motionType: unknown) =>
    `${person.id} ${activity.id} ${motionType}`
  const drawsIn = (activity: Activity) => draws.filter(({ record }) => record.activityId === activity.id)
  // Filtering keeps the order of the draws given, so wins come newest first too. Blanks are
  // dropped.
  const winsOf = (person: Person, among: Draw[]) =>
    among.filter(draw => draw.person === person && isWin(draw.prize)).map(({ record }) => record)

  // Every draw uses up a chance, also a blank one and the sample wins entered at the start. Three
  // free chances and one finished task less four draws leave 0.
  function chancesOf(person: Person, activity: Activity) {
    const earned = tasks.filter(({ motionType }) => doneTasks.has(taskKey(person, activity, motionType))).length
    return freeChances + earned - drawsIn(activity).filter(draw => draw.person === person).length
  }

  // Each draw has to pass through here, as both the stock and the count of chances depend on it.
  // The stock of points, coupons and blanks is Infinity and stays so. A prize with a place gets a
  // pick-up code from 100000 to 999999; the others have an empty code and wait for an address.
  function keep(person: Person, activity: Activity, prize: Prize, id: string, lotteryDate: string) {
    prize.stock--
    const record: WinningRecord = {
      id,
      activityId: activity.id,
      prizeName: prize.prizeName,
      prizeType: prize.type,
      lotteryDate,
      pickType: prize.place ? PickKind.pickUp : PickKind.delivery,
      isFill: AddressState.missing,
      invitePickAddress: prize.place ?? '',
      pickCode: prize.place ? String(randomInt(100_000, 1_000_000)) : '',
      pickAddress: '',
      addresseePhone: '',
      addressee: '',
    }
    draws.unshift({ person, prize, record })
    return record
  }

  // Earlier winners: members who have been using the app, with prizes that no wallet has to show.
  const members = town.people.filter(person => town.members.membershipOf(person)?.card).slice(0, 6)
  // Later activities are entered last and with later dates, which keeps draws newest first. Adding
  // turn and place shifts the choice, so neighbours win different things: the first activity has
  // five fitting prizes, and its sixth member starts again with the first. These wins go straight
  // to keep, so no points are credited for them.
  for (const [turn, activity] of activities.entries())
    for (const [place, person] of members.entries()) {
      const prizes = activity.prizes.filter(prize => isWin(prize) && !isCoupon(prize))
      const prize = prizes[(turn + place) % prizes.length]!
      keep(person, activity, prize, `${activity.id}${place}`, timeText(turn - 6))
    }

  // The detail page sends the activity under id, the other routes under activityId. Form fields
  // are text, hence the comparison as text.
  function activityIn(call: Call, field = 'activityId') {
    const activity = activities.find(({ id }) => String(id) === call.get('fields')[field])
    if (!activity) throw refusal(call, '没有找到这个抽奖活动')
    return activity
  }

  /** Who may take part now. */
  function player(call: Call) {
    const person = caller(call, 'userId')
    const activity = activityIn(call)
    if (!town.members.membershipOf(person)) throw refusal(call, '工会会员才能参加抽奖')
    // Only a day after the end date is refused; the last day itself still counts.
    if (dayText() > activity.endTime) throw refusal(call, '活动已经结束')
    return { person, activity }
  }

  api.post('/activity/app/queryPage', call => {
    caller(call)
    return answerPage(call, activities.map(listed))
  })

  api.post('/activity/app/queryInfo', call => {
    const person = caller(call, 'userId')
    const activity = activityIn(call, 'id')
    return ok(call, {
      ...listed(activity),
      advertisingDetails: rulesOf(activity),
      lotteryCount: chancesOf(person, activity),
      obtainIotteryDtos: tasks.map(task => ({
        ...task,
        activityId: activity.id,
        actionStatus: Number(doneTasks.has(taskKey(person, activity, task.motionType))),
      })),
      prizeDtos: activity.prizes.map(shown),
    } satisfies LotteryDetail)
  })

  // The prizes that the phone sends along count for nothing.
  api.post('/prize/app/lotteryPrize', call => {
    const { person, activity } = player(call)
    // From this check to keep there is no await, so requests arriving together are handled one
    // after the other and can't both spend the last chance. An await in between would break that.
    if (chancesOf(person, activity) <= 0) return refuse(call, '抽奖次数不够啦，请去完成任务')
    const prize = pick(activity.prizes)
    if (pointsIn(prize)) town.points.push({ person, itemCode: 'lottery', points: pointsIn(prize), time: Date.now() })
    if (isCoupon(prize)) town.givePrizeCoupon(person, prize.prizeName)
    const { id, pickType, invitePickAddress, pickCode } = keep(person, activity, prize, town.newId(), timeText())
    return ok(call, {
      ...shown(prize),
      recordId: id,
      pickType,
      pickAddress: invitePickAddress,
      pickCode,
    } satisfies DrawResult)
  })

  api.post('/userLotteryChance/app/addLotteryChance', call => {
    const { person, activity } = player(call)
    const { type, motionType } = call.get('fields')
    // Type and motion have to fit the same task; a known motion with another type is refused.
    if (!tasks.some(task => String(task.type) === type && String(task.motionType) === motionType))
      return refuse(call, '没有这项任务')
    const key = taskKey(person, activity, motionType)
    if (doneTasks.has(key)) return refuse(call, '这项任务已经完成了')
    doneTasks.add(key)
    return ok(call)
  })

  api.post('/lotteryRecord/app/queryPageAll', call => {
    caller(call, 'userId')
    const winnerOf = ({ person: { phone }, prize: { prizeName } }: Draw): Winner => ({
      userPhone: `${phone.slice(0, 3)}****${phone.slice(-4)}`,
      prizeName,
    })
    // Blanks stay out of the list of winners, and winnerOf lets out just the prize and a masked
    // number, such as 138****2046.
    const wins = drawsIn(activityIn(call)).filter(({ prize }) => isWin(prize))
    return answerPage(call, wins.map(winnerOf))
  })

  api.post('/lotteryRecord/app/queryMyPage', call =>
    answerPage(call, winsOf(caller(call, 'userId'), drawsIn(activityIn(call)))),
  )
  // Passes all draws instead of one activity's, and so needs no activityId.
  api.post('/lotteryRecord/app/queryUserRecordAll', call => answerPage(call, winsOf(caller(call, 'userId'), draws)))

  api.post('/lotteryRecord/app/updatePickAddress', call => {
    const person = caller(call, 'userId')
    const { id, pickAddress = '', addresseePhone = '', addressee = '' } = call.get('fields')
    // The person is part of the search, so another member's record is answered just like an
    // unknown id.
    const draw = drawsIn(activityIn(call)).find(draw => draw.record.id === id && draw.person === person)
    if (!draw) return refuse(call, '没有找到这条中奖记录')
    // Only a thing without a pick-up place is sent by post. Points, coupons and things to be
    // picked up have no use for an address.
    if (!isThing(draw.prize) || draw.prize.place) return refuse(call, '这份奖品不需要收货地址')
    if (!pickAddress.trim() || !addressee.trim() || !isMobile(addresseePhone)) return refuse(call, '收货信息不完整')
    // Changes the kept record itself, so the lists of wins show the address from then on. Sending
    // it again replaces the earlier one.
    Object.assign(draw.record, { isFill: AddressState.given, pickAddress, addresseePhone, addressee })
    return ok(call)
  })

  return api
}
