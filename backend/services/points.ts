/*
 * Keeps the members' points as a list of dated entries in `town.points`, and works out totals,
 * daily limits and task progress from it on each call. Nothing is stored as a balance: an entry
 * stops counting towards the total once it is older than the lifetime. When the service is built,
 * sample people get past entries, so `town.people` and the memberships have to be filled before
 * that.
 */
import type { PointsSummary, PointsTask } from '../../src/services/points'
import { caller, ok, pageOf, refuse, service } from '../service'
import type { Person, Town } from '../town'

/** What earns points: for one time, and at most a day. What counts only once in an account's life has no daily limit of its own. */
const items: Record<string, { name: string; model: string; points: number; most: number; once?: true }> = {
  DLCF00001: { name: '每日登录', model: '登录', points: 1, most: 1 },
  DLCF00003: { name: '阅读资讯', model: '资讯', points: 1, most: 5 },
  DLYC00001: { name: '注册账号', model: '登录', points: 10, most: 10, once: true },
  DLYC00002: { name: '上传头像', model: '个人资料', points: 5, most: 5, once: true },
  DLYC00003: { name: '设置昵称', model: '个人资料', points: 5, most: 5, once: true },
  DLYC00004: { name: '申请入会', model: '入会', points: 20, most: 20, once: true },
  HLYC00001: { name: '单身认证', model: '婚恋', points: 10, most: 10, once: true },
  HLCF00001: { name: '关注会员', model: '婚恋', points: 1, most: 5 },
  HLCF00002: { name: '报名交友活动', model: '婚恋', points: 3, most: 6 },
  WJCF00001: { name: '完成答题', model: '答题', points: 1, most: 3 },
  WJCF00002: { name: '答题60分以上', model: '答题', points: 2, most: 6 },
  WJCF00003: { name: '答题80分以上', model: '答题', points: 3, most: 9 },
  WJCF00004: { name: '答题满分', model: '答题', points: 5, most: 15 },
}

const day = 86_400_000
/**
 * Both spans are in milliseconds, like the entries' times. An entry counts for 365 days and is
 * announced as expiring during its last 30, so from an age of 335 days on.
 */
const lifetime = 365 * day
const warning = 30 * day
const sum = (entries: { points: number }[]) => entries.reduce((total, { points }) => total + points, 0)

export function pointsOf(town: Town, person: Person): PointsSummary {
  const now = Date.now()
  // `setHours` returns the timestamp of midnight in the server's own time zone.
  const today = new Date().setHours(0, 0, 0, 0)
  const own = town.points.filter(entry => entry.person === person && entry.time > now - lifetime)
  return {
    nTotalNumber: sum(own),
    nTodayNumber: sum(own.filter(({ time }) => time >= today)),
    nSoonExpireIntegral: sum(own.filter(({ time }) => time < now - lifetime + warning)),
  }
}

/** For sample people: a task that they did long ago and can't do again must not stand as undone. */
export function creditPast(town: Town, person: Person, itemCode: string) {
  // Sixty days back keeps the entry out of today's gains, yet well inside the lifetime, so it
  // counts in the total. The code has to be a key of `items`.
  town.points.push({ person, itemCode, points: items[itemCode].points, time: Date.now() - 60 * day })
}

export function points(town: Town) {
  const api = service()
  // The default for `since` is worked out anew on each call, so the limits start afresh at
  // midnight without a timer.
  const gained = (person: Person, itemCode: string, since = new Date().setHours(0, 0, 0, 0)) =>
    sum(town.points.filter(entry => entry.person === person && entry.itemCode === itemCode && entry.time >= since))
  /** What an item can still bring on this day, what it has brought included. */
  const mostToday = (person: Person, itemCode: string) => {
    const { once, most } = items[itemCode]
    // Points for a nickname gained yesterday give 5 in all against 0 today, so nothing is left.
    // Gained today, both are 5 and the limit stays 5, which shows the task as done. Counting from
    // 0 includes expired entries, so a single task never comes back.
    return once && gained(person, itemCode, 0) > gained(person, itemCode) ? 0 : most
  }

  for (const person of town.people) {
    creditPast(town, person, 'DLYC00001')
    if (!town.members.membershipOf(person)) continue
    creditPast(town, person, 'DLYC00004')
    // The empty code belongs to no item, so these raise the total without touching a task. The 16
    // points are 353 days old and thus stand among those soon to expire; the 70 are not.
    town.points.push(
      { person, itemCode: '', points: 16, time: Date.now() - lifetime + 12 * day },
      { person, itemCode: '', points: 70, time: Date.now() - 40 * day },
    )
  }

  api.post('/api/integralAPI/myIntegral/api/addIntegral', call => {
    const person = caller(call, 'nUserId')
    const { strItemCode: itemCode = '' } = call.get('fields')
    // A plain lookup would also find inherited names such as `toString`, hence the check for own
    // keys.
    if (!Object.hasOwn(items, itemCode)) return refuse(call, '没有这个积分项目', 400)
    const item = items[itemCode]
    // The check comes before the entry is added, so each `most` should be a multiple of `points`:
    // at 3 points and a limit of 6, the third sign-up of a day is refused.
    if (gained(person, itemCode) >= mostToday(person, itemCode)) return refuse(call, '该项目的积分已达上限', 201)
    town.points.push({ person, itemCode, points: item.points, time: Date.now() })
    return ok(call, null, 200, `${item.name}，积分+${item.points}`)
  })

  api.post('/api/integralAPI/myIntegral/backapi/myIntegral', call =>
    ok(call, pointsOf(town, caller(call, 'nUserId')), 200),
  )

  api.post('/api/integralAPI/myIntegral/backapi/integralTaskList', call => {
    const person = caller(call)
    const { nPageIndex, nPagesize } = call.get('fields')
    const tasks: PointsTask[] = Object.entries(items).map(([itemCode, { name, model, points }]) => ({
      strItemName: name,
      strModelName: model,
      nPointsNumber: points,
      nAddNumber: gained(person, itemCode),
      nPointsNorm: mostToday(person, itemCode),
    }))
    // `count` is the number of all tasks, not of those on this page.
    return ok(call, { list: pageOf(tasks, nPageIndex, nPagesize), count: tasks.length }, 200)
  })

  return api
}
