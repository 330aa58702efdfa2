/*
 * Takes members through exams, questionnaires, an evaluation, a vote and the identity check in a
 * browser page, and checks both what the page shows and what it sends. All tests but the identity
 * check begin as a new member from `atList`, mostly by way of `start`, which opens an activity and
 * waits for its timer. The page's clock is a faked one, so hours pass at once, and route handlers
 * refuse, hold or lose single answers of the service. `handIns` collects the bodies sent, so a
 * test can tell a repeated hand-in from a single one. The tests share `app` and the counter
 * `members`, but no member.
 */
import dayjs from 'dayjs'
import type { Locator, Page, Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { inventIdNumber } from '../backend/idNumbers'
import { addResident } from '../backend/people'
import { arrives, button, content, field, logInAs, loseAnswer, shown, shows, stored, tap, type } from './steps'
import { useApp } from './useApp'

const { app, phone } = useApp()

const pathOf = (page: string) => `/pages/answerNotes/${page}`
const list = pathOf('answerNotes')
const scoreCard = pathOf('one_dati_oks/one_dati_oks')
/**
 * The glob has to match the address that the page calls, letter for letter. Spelled otherwise
 * here, the handlers would catch nothing and the hand-ins would go straight to the service.
 */
const examHandIn = '**/submitTaskAnwer'
let members = 0

/** A member who has answered nothing yet, at the list. `handIns` are the bodies of all that the phone sends in. */
async function atList() {
  // The first member's number ends in 51. The 49th ends in 99, and one more would make the number
  // twelve digits long.
  const as = `138000026${50 + ++members}`
  const person = addResident(app.town, {
    phone: as,
    status: '7',
    name: '唐晓峰',
    idNumber: inventIdNumber('1990-01-01', members),
  })
  // With the clock installed, timers go on by themselves, but a test can also set the time or run
  // it ahead.
  const page = await phone({ as, path: list, density: 1, before: page => page.clock.install() })
  const handIns: Record<string, unknown>[] = []
  // Noted as the phone sends them, before any route handler answers: hand-ins that are refused,
  // held or aborted count as well.
  page.on('request', request => {
    if (/submitTask|userAnswerAdd|doAnswer/.test(request.url())) handIns.push(request.postDataJSON())
  })
  // Once a listener is there, Playwright leaves the browser's own dialogs to it, and the page
  // stands still until they are answered.
  page.on('dialog', dialog => dialog.accept())
  return { page, handIns, person }
}

async function start(name: string) {
  const { page, ...rest } = await atList()
  await tap(page, name)
  await tap(page, /^我知道了/)
  await tap(page, '确定')
  // The timer is the sign that the paper is there; choices made earlier would find no question.
  await shown(page).getByRole('timer').waitFor()
  return { page, ...rest }
}

/**
 * The name may be a part of the text, and an evaluation has the same grade at every station, so
 * callers there pick one with `nth`. A plain click fails where several options match.
 */
const option = (page: Page, name: string) => content(page).locator('[aria-checked]', { hasText: name })
async function choose(page: Page, ...names: string[]) {
  for (const name of names) await option(page, name).click()
}
async function chooseAndGoOn(page: Page, ...names: string[]) {
  await choose(page, ...names)
  await tap(page, '下一题')
}
async function handIn(page: Page, name = '交卷') {
  await tap(page, name)
  await tap(page, '确定交卷')
}
const card = (page: Page, name: string) => content(page).locator('article', { hasText: name })

/** Time passes while no timer runs, as in a hidden tab. */
async function sleep(page: Page, seconds: number) {
  // Counts from the page's own time, so that sleeps add up: 600 and then 300 seconds make 900.
  // Negative seconds set the clock back. Setting the time fires no timer; those that are due
  // notice the jump at their next tick.
  await page.clock.setSystemTime((await page.evaluate(() => Date.now())) + seconds * 1000)
}
/** What is handed in gets its answer once the test lets it. */
async function holdHandIns(page: Page, answer = (route: Route) => route.continue()) {
  // The promise runs its function at once, so `release` is the real one before it is returned.
  let release = () => {}
  const held = new Promise<void>(resolve => (release = resolve))
  // The handler stays in place. After the release, later hand-ins get the same `answer` without
  // waiting.
  await page.route(examHandIn, route => held.then(() => answer(route)))
  return release
}
const clockShows = (page: Page, time: RegExp) => shown(page).getByRole('timer').getByText(time).waitFor()

test('an exam of all six kinds outlives a hidden tab, a reload and a lost network, and is handed in once', async () => {
  const { page, handIns } = await start('劳动法律知识竞赛')
  await chooseAndGoOn(page, '一个月')
  // 商业意外险 is tapped twice: the second tap has to take the choice back, or the paper couldn't end
  // with full marks.
  await chooseAndGoOn(page, '失业保险', '商业意外险', '工伤保险', '基本养老保险', '商业意外险')
  await type(page, '第1空', '5')
  await tap(page, '交卷')
  await shows(page, '您还有必答题没有回答')
  // Which it leads to.
  await type(page, '第1空', '8')
  await sleep(page, 600)
  // The limit is 15 minutes. Of 900 seconds 300 are left at most, which the few seconds spent on
  // answering turn into 04: or 03:.
  await clockShows(page, /0[34]:/)

  await page.reload()
  // A reload must neither start the countdown anew nor empty the field.
  await clockShows(page, /0[34]:/)
  expect(await field(page, '第1空').inputValue()).toBe('8')
  await type(page, '第2空', '40')
  await tap(page, '下一题')
  await chooseAndGoOn(page, '错误')
  await type(page, '您的答案', '协商、调解、仲裁、诉讼')

  // The network goes before the time does: 600 and 300 seconds use up the limit, so the automatic
  // hand-in fails, and the paper is locked with its answers kept.
  await page.context().setOffline(true)
  await sleep(page, 300)
  await shows(page, '答案都还在')
  expect(await field(page, '您的答案').isDisabled()).toBe(true)
  await tap(page, '返回')
  await shows(page, '答卷还没有提交成功')
  // Staying is what lets the page send the paper again by itself once the network is back; nothing
  // is tapped for it.
  await tap(page, '取消')
  await page.context().setOffline(false)
  await shows(page, '系统已自动为您提交试卷')
  // The result isn't confirmed yet, so its message has to come back after the reload.
  await page.reload()
  await tap(page, '确定')
  await arrives(page, scoreCard)
  await shows(page, '答题满分，积分+5')
  expect(await content(page).innerText()).toMatch(/得分\s+100\s+答对\s+6\s+您还有\s*2\s*次/)
  // The first never left the phone.
  expect(handIns).toMatchObject(Array(2).fill({ actType: '2', answerCount: 2, oddTime: 0 }))

  await tap(page, '现在交卷')
  await shows(page, '失业保险')
  await tap(page, '确定')
  await card(page, '劳动法律知识竞赛').getByText('已完成').waitFor()
})

test('a finger that taps 下一题 twice passes over no question', async () => {
  const { page } = await start('劳动法律知识竞赛')
  // Dispatches the events by hand at one fixed point, 20 pixels in from the button's right edge.
  // What lies there is looked up anew for each tap, as the first may have put something else under
  // the finger.
  await button(page, '下一题').evaluate(async next => {
    const { right, y } = next.getBoundingClientRect()
    const finger = { bubbles: true, detail: 1, pointerType: 'touch', clientX: right - 20, clientY: y + 20 }
    for (let taps = 0; taps < 2; taps++) {
      const met = document.elementFromPoint(finger.clientX, finger.clientY)!
      for (const name of ['pointerdown', 'pointerup', 'click']) met.dispatchEvent(new PointerEvent(name, finger))
      // Gives the page one frame to draw between the taps, as it would have under a real finger.
      await new Promise(requestAnimationFrame)
    }
  })
  // Without protection the second tap would lead on to 3/6.
  await shows(page, '2/6')
})

test('by keyboard an exam goes on at each new question, and its grid gives the focus back', async () => {
  const { page } = await start('劳动法律知识竞赛')
  const press = async (name: string) => {
    await button(page, name).focus()
    await page.keyboard.press('Enter')
  }
  // Waits until the target itself has the focus; being visible isn't enough.
  const isFocused = (target: Locator) => target.and(page.locator(':focus')).waitFor()
  // These are the headings of questions 2 to 6, so the grid then has to open with the focus on the
  // sixth.
  for (const words of [/社会保险/, /年休假/, /工时制度/, /试用期/, /劳动争议/]) {
    await press('下一题')
    await isFocused(shown(page).getByRole('heading', { name: words }))
  }
  await press('题目列表')
  await isFocused(button(page, '第6题，未答'))
  await page.keyboard.press('Escape')
  await isFocused(button(page, '题目列表'))
})

test('an exam outlives notices to everybody and logins that end, and is handed in', async () => {
  const { page, person } = await start('劳动法律知识竞赛')
  await choose(page, '一个月')
  // Those that come before the phone listens are only kept for it.
  const toast = page.getByRole('status').getByText('今晚系统升级')
  // Each round pushes the notice again, then counts.
  await expect.poll(() => (app.town.push(person.id, { mtype: '14', msg: '今晚系统升级' }), toast.count())).toBe(1)
  await page.clock.runFor(2000)
  expect(await page.locator('dialog[open]').count()).toBe(0)

  await tap(page, '返回')
  // The login ends while the question about leaving is open, so it is the hand-in itself that is
  // turned away.
  app.town.logOutEverywhere(person)
  await tap(page, '确定')
  await shows(page, '登录已失效，请重新登录')
  await logInAs(page, person.phone)
  await clockShows(page, /1[45]:/)
  // Other gateways say so in the body alone.
  await page.route(examHandIn, route => route.fulfill({ json: { code: '401' } }), { times: 1 })
  await tap(page, '返回')
  await tap(page, '确定')
  await logInAs(page, person.phone)
  await clockShows(page, /1[45]:/)
  // The next one ends when the paper is in already.
  await page.route('**/queryAnswerByTbQaCurr', route => route.fulfill({ json: { code: '401' } }), { times: 1 })
  await tap(page, '返回')
  await tap(page, '确定')
  await logInAs(page, person.phone)
  await arrives(page, scoreCard)
  await shows(page, '15')
})

test('an exam whose time runs out under the login page is handed in after the new login', async () => {
  const { page, handIns, person } = await start('劳动法律知识竞赛')
  await tap(page, '返回')
  app.town.logOutEverywhere(person)
  await tap(page, '确定')
  await shows(page, '登录已失效，请重新登录')
  // 910 seconds pass the limit of 900, and running the clock for another second lets the countdown
  // notice it under the login page.
  await sleep(page, 910)
  await page.clock.runFor(1000)
  await logInAs(page, person.phone)
  await shows(page, '系统已自动为您提交试卷')
  // The first was refused for its ended login, the second came after the new one.
  expect(handIns).toHaveLength(2)
})

test('an exam with echo is handed in after the new login where the clock strikes as an answer meets the old one', async () => {
  const { page, handIns, person } = await start('安全生产随堂练')
  const release = await holdHandIns(page)
  await chooseAndGoOn(page, '中部')
  await sleep(page, 7200)
  await clockShows(page, /00:00/)
  await page.clock.runFor(500)
  // The held answer reaches the service only after the release, so it has to meet a login that has
  // already ended. In the other order it would simply be accepted.
  app.town.logOutEverywhere(person)
  release()
  await shows(page, '登录已失效，请重新登录')
  await page.clock.runFor(2000)
  await logInAs(page, person.phone)
  await shows(page, '系统已自动为您提交试卷')
  // An exam with echo sends each answer as type 1 and closes with type 2. Here that is the refused
  // answer, the same answer again, and the closing.
  expect(handIns.map(({ actType }) => actType).join('')).toBe('112')
})

// The numbers are the seconds by which the phone's clock is slow, and the hours by which its local
// time is behind.
test.each([
  ['by a slow clock', 60, 0],
  ['in a wrong time zone', 0, 8],
])(
  'an exam without a limit is handed in before its activity ends, also %s and after a new login',
  async (_, slow, zone) => {
    const { page, handIns, person } = await atList()
    await sleep(page, -slow - zone * 3600)
    // The end is two hours ahead of the time that the phone's zone shows. With 8 hours of
    // difference the phone stands at now minus 8 and the end at now minus 6. Fractions of a second
    // are cut, as the address can't carry them.
    const end = dayjs()
      .add(2 - zone, 'hour')
      .startOf('second')
    const endDate = end.format('YYYY-MM-DD HH:mm:ss')
    await page.goto(
      `${app.url}${pathOf('one_dati_article/one_dati_article')}?id=1003&oddAnswercount=2&endDate=${endDate}`,
    )
    await shows(page, '1/5')
    // Twenty seconds before the true end nothing may be sent yet. A clock that is 60 seconds slow
    // reads 80 seconds before the end at that moment.
    await page.clock.setSystemTime(end.subtract(slow + 20, 'second').valueOf())
    await page.waitForTimeout(500)
    expect(handIns).toEqual([])
    await page.route(examHandIn, route => route.fulfill({ json: { code: '401' } }), { times: 1 })
    // Five seconds before the true end the hand-in must be on its way. The slow clock still reads
    // 65 seconds to go, so trusting it alone would be too late.
    await page.clock.setSystemTime(end.subtract(slow + 5, 'second').valueOf())
    await logInAs(page, person.phone)
    await shows(page, '系统已自动为您提交试卷')
  },
)

test('a hand-in that is on its way as the clock strikes stays the only one', async () => {
  const { page, handIns } = await start('劳动法律知识竞赛')
  await choose(page, '一个月')
  const release = await holdHandIns(page)
  // The browser's own way back has to ask the same question as the button on the page.
  await page.goBack()
  await shows(page, '是否要退出答题？')
  await tap(page, '确定')
  await sleep(page, 910)
  await clockShows(page, /00:00/)
  release()
  await arrives(page, scoreCard)
  await shows(page, '15')
  // The clock reached zero while the first hand-in was held, and must not have added a second.
  expect(handIns).toHaveLength(1)
})

test('the clock overtakes an open question, and a hand-in whose answer was lost uses one attempt', async () => {
  const { page } = await start('劳动法律知识竞赛')
  // The service receives and counts the hand-in, but the phone sees a network failure.
  await page.route(examHandIn, route => route.fetch().then(() => route.abort()), { times: 1 })
  await tap(page, '返回')
  await shows(page, '是否要退出答题？')
  await sleep(page, 910)
  await tap(page, '重新提交')
  await shows(page, '系统已自动为您提交试卷')
  await tap(page, '确定')
  await tap(page, '再次作答')
  await clockShows(page, /1[45]:/)
  await tap(page, '返回')
  await tap(page, '确定')
  // One attempt of three is left: the lost hand-in and its repetition count as one, the paper
  // after it as the second. Counted twice, they would leave none.
  await shows(page, /您还有\s*1\s*次/)
})

test('an exam with echo takes a refused answer again, and sends the last one ahead of the closing', async () => {
  const { page, handIns } = await start('安全生产随堂练')
  await tap(page, '下一题')
  await shows(page, '未作答，作答完成后点击下一题!')
  await page.route(examHandIn, route => route.fulfill({ json: { code: 1, msg: '服务繁忙' } }), { times: 1 })
  await chooseAndGoOn(page, '中部')
  await shows(page, '服务繁忙')
  // The same button sends the refused answer once more, and the choice needn't be made again.
  await tap(page, '下一题')
  await shows(page, '正确答案：根部')
  await chooseAndGoOn(page, '走安全通道', '戴好安全帽', '高处作业')
  await shows(page, /你的答案：走安全通道\s戴好安全帽/)
  await type(page, '第1空', '119')
  await tap(page, '下一题')
  await choose(page, '正确')
  // The fourth answer hasn't been sent yet, so handing in has to send it before the closing.
  await handIn(page)
  await shows(page, '答卷解析')
  expect(await content(page).innerText()).toMatch(/得分\s+75\s+答对\s+3/)
  // Five answers and the closing: the first question went out twice, the other three once.
  expect(handIns.map(({ actType }) => actType).join('')).toBe('111112')
})

test('a stubborn service traps nobody: a refused answer lets the paper close, and a failed hand-in the member go', async () => {
  const { page, handIns } = await start('安全生产随堂练')
  await page.route(examHandIn, route => {
    // Answers are refused by the service itself, while the closing fails as a broken network
    // would.
    const isAnswer = (route.request().postDataJSON() as { actType: string }).actType === '1'
    return isAnswer ? route.fulfill({ json: { code: 1, msg: '题目已停用' } }) : route.abort()
  })
  const leave = async () => {
    await choose(page, '中部')
    await tap(page, '返回')
    await shows(page, '是否要退出答题？')
    await tap(page, '确定')
    await tap(page, '确定交卷')
  }
  await leave()
  await shows(page, '题目已停用')
  // The refused answer is tried once, and then the closing goes out regardless.
  await expect.poll(() => handIns.map(({ actType }) => actType).join('')).toBe('12')
  await shows(page, /网络开小差了/)
  await tap(page, '返回')
  await shows(page, '离开后答案不会保留')
  await tap(page, '确定')
  await arrives(page, list)
})

test('an exam with echo that another phone has handed in ends at the next answer', async () => {
  const { page } = await start('安全生产随堂练')
  // This refusal has the same code as a busy service. The message alone tells that the paper is
  // closed, and that trying again is useless.
  await page.route(examHandIn, route => route.fulfill({ json: { code: 1, msg: '已经交过卷了' } }))
  await chooseAndGoOn(page, '中部')
  await shows(page, '已经交过卷了')
  await arrives(page, list)
})

test('an exam that another phone has handed in is no success, though the clock strikes before an answer is there', async () => {
  const { page } = await start('安全生产随堂练')
  const release = await holdHandIns(page, route => route.fulfill({ json: { code: 1, msg: '已经交过卷了' } }))
  await chooseAndGoOn(page, '中部')
  await sleep(page, 7200)
  await clockShows(page, /00:00/)
  await page.clock.runFor(500)
  // The clock has struck by now, so the automatic closing is waiting for this answer. Its refusal
  // must lead to the list and not to a message of success.
  release()
  await shows(page, '已经交过卷了')
  await arrives(page, list)
})

test('an exam with echo goes on to its result where only the answer to its closing was lost', async () => {
  const { page } = await start('安全生产随堂练')
  await loseAnswer(page, 'submitTaskAnwer')
  await tap(page, '返回')
  await tap(page, '确定')
  await tap(page, '确定交卷')
  await shows(page, /网络开小差了/)
  await tap(page, '返回')
  await shows(page, /答卷可能已经提交成功/)
  // Staying in the paper lets the next answer find out that the closing had arrived. As this phone
  // sent it, the exam ends at its result and not at the list.
  await tap(page, '取消')
  await chooseAndGoOn(page, '中部')
  await shows(page, '答卷解析')
})

test('whoever waits for an activity can begin once it is open', async () => {
  const { page } = await atList()
  const early = { status: 2, isStartShow: 1, timingStart: '2099-01-01 00:00:00' }
  const answerEarly = async (route: Route) => {
    const response = await route.fetch()
    const { data, ...rest } = await response.json()
    // In here `content` is the list of activities and hides the helper of that name.
    const content = data.content.map((activity: object) => ({ ...activity, ...early }))
    await route.fulfill({ response, json: { ...rest, data: { ...data, content } } })
  }
  // Only the reload gets the changed list. The way back asks again and gets the true one, in which
  // the exam is open.
  await page.route('**/qryTbQaListByUser', answerEarly, { times: 1 })
  await page.reload()
  await tap(page, '劳动法律知识竞赛')
  await shows(page, '考试时间未到，无法作答')
  await tap(page, '返回')
  await card(page, '劳动法律知识竞赛').getByText('未作答').waitFor()
  await tap(page, '劳动法律知识竞赛')
  await tap(page, /^我知道了/)
})

test('a list that is left open asks again on the next day', async () => {
  const { page } = await atList()
  await card(page, '职工摄影展人气奖').waitFor()
  // Starts to listen before the time moves, or the request could be missed.
  const isAsked = page.waitForRequest('**/qryTbQaListByUser')
  await sleep(page, 86_400)
  // The sleep fired no timers, so a minute of running clock gives the list its chance to notice
  // the new day.
  await page.clock.runFor(60_000)
  await isAsked
})

test('a questionnaire keeps its answers over a failure, and is completed', async () => {
  const { page, handIns } = await start('职工服务需求调查')
  await choose(page, '比较满意')
  await tap(page, '题目列表')
  await tap(page, '第3题，未答')
  await choose(page, '没有')
  await tap(page, '上一题')
  await choose(page, '健康体检')
  await page.route('**/userAnswerAdd', route => route.abort(), { times: 1 })
  await handIn(page)
  await shows(page, '交卷失败，请重新作答!')
  await sleep(page, 120)
  // Two of 20 minutes and a few seconds are gone, so the failed hand-in hasn't stopped the
  // countdown.
  await clockShows(page, /17:/)
  await tap(page, '返回')
  await shows(page, '正在作答，确定交卷？')
  // The page has a button of the same name, so this one is looked for in the dialog.
  await page.getByRole('dialog').getByRole('button', { name: '交卷' }).click()
  // Two minutes and some seconds are shown as 3.
  await shows(page, '用时：3分钟')
  // The second body is the one that arrived. Its questions stand in this order of types, though
  // the third was answered before the second.
  expect(handIns[1]).toMatchObject({ tbQaQuestionList: [{ type: 1 }, { type: 5 }, { type: 2 }] })
  await tap(page, '确认')
  await card(page, '职工服务需求调查').getByText('已完成').waitFor()
  await tap(page, '职工服务需求调查')
  await shows(page, '您已完成本次问卷!')
})

test('an evaluation holds its quota without losing a choice, and shows its time later', async () => {
  const { page, handIns } = await start('工会驿站服务测评')
  await option(page, '良好').nth(2).click()
  // The third 优秀 goes beyond the quota of 2. The station has to keep the 良好 it was given above.
  for (const station of [0, 1, 2]) await option(page, '优秀').nth(station).click()
  await shows(page, '优秀只能选择2次')
  await tap(page, '交卷')
  await shows(page, '请将所有测评完成后再提交!')
  await option(page, '良好').nth(3).click()
  // Nobody taps 交卷 again: the time runs out at 10 minutes and hands the evaluation in.
  await sleep(page, 610)
  await shows(page, '用时：10分')
  // A single body also shows that the early tap on 交卷 sent nothing.
  expect(handIns).toMatchObject([{ answerParamList: [1, 1, 2, 2].map(grade => ({ itemId: `4001-0-${grade}` })) }])
  await tap(page, '确认')
  await card(page, '工会驿站服务测评').getByText('已完成').waitFor()
  await tap(page, '工会驿站服务测评')
  await shows(page, '测评用时: 10分')
})

test('a vote that was searched for keeps to its least and most choices, and is counted', async () => {
  const { page } = await atList()
  await tap(page, '请输入所搜索的内容')
  await type(page, '搜索', '最美')
  await card(page, '劳动法律知识竞赛').waitFor({ state: 'detached' })
  await tap(page, '“最美职工”评选')
  await tap(page, '确定')
  await chooseAndGoOn(page, '赵铁军')
  await shows(page, '此投票最少需要选择2项')
  // With the choice made before, the last of these is the fourth and has to be refused.
  await choose(page, '杨帆', '马晓东', '孙丽华')
  await shows(page, '最多只能选择3项!')
  // It arrives, but its answer doesn't.
  await loseAnswer(page, 'submitTaskVote')
  await handIn(page, '提交')
  await shows(page, '确认')
  await shows(page, '1287')
  expect(await content(page).innerText()).toMatch(/1531\s*票[^]*1403\s*票[^]*741\s*票/)
})

test('without a paper nothing is handed in, and the way back is free', async () => {
  const { page, handIns } = await atList()
  // The service answers properly, but with an empty paper, and does so at each new try.
  await page.route('**/qryExamListByQaId', route => route.fulfill({ json: { code: 0, data: { entity: {} } } }))
  await tap(page, '劳动法律知识竞赛')
  await tap(page, /^我知道了/)
  await tap(page, '确定')
  await button(page, '再试一次').waitFor()
  await tap(page, '返回')
  await arrives(page, list)
  expect(handIns).toEqual([])
})

test('the identity check lets a match in, and no other answer', async () => {
  const page = await phone({ as: '13800002004', path: pathOf('authentication/authentication') })
  await page.route('**/checkIsMember', route => route.fulfill({ json: { code: 500, msg: '服务繁忙' } }), { times: 1 })
  await type(page, '真实姓名', '罗思远')
  await type(page, '身份证号', inventIdNumber('1991-12-08', 57))
  await tap(page, '确定')
  await shows(page, '服务繁忙')
  // A failed check must leave no name behind, as if the member had been let in.
  expect(await stored(page, 'memName')).toBeNull()
  await tap(page, '确定')
  await arrives(page, list)
  expect(await stored(page, 'memName')).toBe('罗思远')
})
