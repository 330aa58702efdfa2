/*
 * Drives the counselling pages from both sides at once, with a member's phone and a counsellor's
 * phone open in the same test. A case starts in the member's form, which sends a greeting into the
 * chat, goes on in the chat of both, and ends by the counsellor's ending or the member's
 * evaluation; the records then have to tell the same story. Faults are brought in at the browser's
 * edge, by routes that hold, refuse or replace requests and socket traffic. Most steps lean on the
 * page which the step before has reached, so their order within a test matters.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import {
  arrives,
  button,
  chooseInMenu,
  content,
  field,
  loseAnswer,
  openTab,
  row,
  say,
  shown,
  shows,
  stored,
  tap,
  type,
} from './steps'
import { useApp } from './useApp'

const { app, phone } = useApp()

const pathOf = (page: string) => `/pages/heartCare_client/${page}`
const home = pathOf('index/index')
const counsellorHome = '/pages/heartCareExpert/index'
/**
 * Bubbles are compared with this whole text, so a changed wording fails the tests. `send` puts it
 * into a pattern unescaped, which works because none of its characters is special there.
 */
const greeting = '顾清和专家您好，我向您咨询了一个问题，期待您的回复'
type Before = (page: Page) => unknown

const atHome = (as: string, before?: Before) => phone({ as, path: home, density: 1, before })
/**
 * Takes the bubbles as they are at this moment and doesn't wait for one. Callers therefore poll it
 * or first wait for something that shows the chat is drawn.
 */
const linesOn = (page: Page) => shown(page).locator('.chat-bubble').allTextContents()

/** 顾清和, who is a member too. */
async function asCounsellor(before?: Before) {
  // The counsellor's side is reached through the member's home and the menu. Whatever `before`
  // installs is thus at work during the switch as well, not just on the counsellor's pages.
  const page = await atHome('13800002501', before)
  await chooseInMenu(page, '切换身份')
  await arrives(page, counsellorHome)
  return page
}

/** The form is sent only over an open connection, which the page doesn't show. */
async function send(page: Page, name: string, outcome: string) {
  await tap(page, name)
  // Waits for whichever comes first, the outcome or the notice of a closed connection. An outcome
  // may itself hold alternatives: '正在发布|正在发起' becomes '正在发布|正在发起|连接已断开'.
  await shows(page, new RegExp(`${outcome}|连接已断开`))
  // The notice means that the form was not sent, so the same button is tapped again. Nothing here
  // limits the repeats; a connection that stays closed runs into a timeout instead.
  if (await page.getByText('连接已断开').count()) return send(page, name, outcome)
}

test('a consultation goes from a greeting that had to wait for the connection to the evaluation', async () => {
  const counsellor = await asCounsellor()
  await tap(counsellor, /咨询消息/)
  // The two work as a pair: `cut` closes the socket that is open now, and `isCut` turns away the
  // ones that the page opens afterwards.
  let isCut = false
  let cut = async () => {}
  const member = await atHome('13800002007', async page => {
    await page.routeWebSocket(/\/mc\/ws/, socket => {
      if (isCut) return socket.close()
      socket.connectToServer()
      // The handler runs for each new socket, so `cut` is replaced each time and closes the latest
      // one that was let through.
      cut = () => socket.close()
    })
    await page.route('**/app/addInfo', async route => {
      // The order matters. The flag goes up before the close, or a quick reconnection would get
      // through, and the request goes on only after the close, so that the case is created while
      // the greeting has no connection to travel by.
      isCut = true
      await cut()
      await route.continue()
    })
  })
  await tap(member, '快速咨询')
  await tap(member, '睡眠困扰')
  await row(member, '选择心理咨询师').click()
  await content(member).locator('.expert-card', { hasText: '顾清和' }).getByText('查看主页').click()
  await tap(member, '选择咨询师')
  await row(member, '选择心理咨询师 顾清和').waitFor()
  await type(member, '问题描述', '倒班后睡不着 & 白天 100% 没精神')
  await send(member, '在线咨询', greeting)
  await say(member, '在吗')
  await shows(member, '网络连接断开')
  // The ban on sockets is lifted while the phone is offline. Its return to the network is then the
  // moment from which a new connection can succeed.
  await member.context().setOffline(true)
  isCut = false
  await member.context().setOffline(false)

  await counsellor.route('**/queryDoingCase', route => route.abort(), { times: 1 })
  // Set up before the tap, since the failure may come before a later listener would hear of it.
  // Only one `queryDoingCase` is aborted; the next one gets its answer.
  const lostAnswer = counsellor.waitForEvent('requestfailed')
  // The pattern needs the end of the greeting, so this tap succeeds only after the delayed
  // greeting has reached the counsellor.
  await tap(counsellor, /铁军.*期待您的回复/)
  await lostAnswer
  // A dead spot that is too short to cut the connection.
  await counsellor.context().setOffline(true)
  await counsellor.context().setOffline(false)
  await member.reload()
  await say(counsellor, '这样多久了？')
  await shows(member, '这样多久了？')
  await say(member, '两个星期')
  // The exact list proves order and number on both phones: the greeting came once, although it had
  // to wait, and '在吗', which was refused without a connection, was not sent later.
  for (const page of [member, counsellor])
    await expect.poll(() => linesOn(page)).toEqual([greeting, '这样多久了？', '两个星期'])

  await tap(member, '案件详情')
  await shows(member, '倒班后睡不着 & 白天 100% 没精神')
  await tap(member, '评价')
  await field(member, '回复质量').getByLabel('4星').click()
  await type(member, '评价内容', '聊完踏实多了')
  await tap(member, '评 价')
  await arrives(member, pathOf('chat/chat'))
  await shows(member, '已解决')
  expect(await field(member, '消息').count()).toBe(0)

  await tap(counsellor, '返回')
  await tap(counsellor, '返回')
  await tap(counsellor, '咨询记录')
  await tap(counsellor, /铁军.*已解决/)
  await shows(counsellor, '聊完踏实多了')
  await field(counsellor, '回复质量 4星').waitFor()
})

test('an anonymous member stays unknown to the counsellor, after whose ending neither can write', async () => {
  // Gathers what reaches the counsellor's page as text, and the addresses it asks for. Promises
  // are stored rather than texts because a body is still being read when its event fires; they are
  // awaited together at the end.
  const heard: Promise<string>[] = []
  // The listeners are handed over as `before`, so that the counsellor's first requests are heard
  // too. A body that can't be read counts as an empty text, or one such answer would make the
  // final `Promise.all` reject.
  const counsellor = await asCounsellor(page => {
    page.on(
      'response',
      answer => answer.request().resourceType() !== 'script' && heard.push(answer.text().catch(() => '')),
    )
    page.on('request', request => heard.push(Promise.resolve(request.url())))
    page.on('websocket', socket => socket.on('framereceived', frame => heard.push(Promise.resolve(`${frame.payload}`))))
  })
  const member = await atHome('13800002016')
  await tap(member, /^顾清和/)
  await tap(member, '选择咨询师')
  await field(member, '是否匿名咨询').check()
  await type(member, '问题描述', '不想让同事知道我在咨询')
  await send(member, '开始咨询', greeting)

  await tap(counsellor, /咨询消息/)
  await tap(counsellor, /匿名用户-/)
  await tap(counsellor, '结束咨询')
  await tap(counsellor, '确定')
  await shows(counsellor, '匿名咨询结束')
  expect(await field(counsellor, '消息').count()).toBe(0)

  // The member's page still offers the field, as the ending was made on the other phone. Trying to
  // write brings the notice, and the field goes after it.
  await say(member, '还在吗？')
  await shows(member, '咨询已结束')
  await field(member, '消息').waitFor({ state: 'detached' })
  await tap(member, '案件详情')
  await shows(member, '咨询师已结束本次咨询')
  await tap(member, '案件详情')
  await tap(member, '返回')
  await tap(member, /^消息/)
  await tap(member, /顾清和/)
  await shows(member, greeting)
  await field(member, '消息').waitFor({ state: 'detached' })
  // The greeting alone is left, so the member's line after the ending has not shown up in the
  // counsellor's chat.
  expect(await linesOn(counsellor)).toEqual([greeting])

  await tap(counsellor, '返回')
  await tap(counsellor, '返回')
  await tap(counsellor, '咨询记录')
  await tap(counsellor, /匿名用户.*已完结/)
  await shows(counsellor, '匿名咨询')
  await shows(counsellor, '咨询师已结束本次咨询')
  const everything = (await Promise.all(heard)).join()
  const { nickName, idCard, avatar, phone: number } = app.town.byPhone('13800002016')!
  // Shows that the listening worked. Without a text that must be there, the check for absent
  // traits below would also pass on an empty recording.
  expect(everything).toContain('不想让同事知道我在咨询')
  // Keeps the traits that were found, so a failure names what has leaked instead of just saying
  // that something did.
  expect(['杨帆', nickName, idCard, avatar, number].filter(trait => everything.includes(trait))).toEqual([])
})

test('a counsellor goes on with a case of which the phone has no line, and its member evaluates it after the ending', async () => {
  const counsellor = await phone({
    as: '13800002013',
    stored: { doctorId: 'd401' },
    density: 1,
    path: '/pages/heartCareExpert/mysearchRecord/mysearchRecord',
    before: page =>
      page.routeWebSocket(/\/mc\/ws/, socket => {
        // A frame that starts with '[' carries several lines at once. Dropping those leaves the
        // phone without a line of the case, while single lines still come through.
        const isBacklog = (text: string | Buffer) => `${text}`.startsWith('[')
        // Once `onMessage` is set on the server's end, its messages are no longer passed on by
        // themselves, hence the `send`. What the page sends still goes to the server unaided.
        socket.connectToServer().onMessage(text => isBacklog(text) || socket.send(text))
      }),
  })
  await tap(counsellor, /匿名用户.*不想让同事知道.*咨询中/)
  await tap(counsellor, '继续咨询')
  await say(counsellor, '我在，你可以慢慢说')

  const member = await atHome('13800002016')
  await tap(member, /^消息/)
  await tap(member, /苏静.*慢慢说/)
  await tap(counsellor, '结束咨询')
  await tap(counsellor, '确定')
  await shows(counsellor, '匿名咨询结束')
  await tap(member, '案件详情')
  await shows(member, '咨询师已结束本次咨询')
  await tap(member, '评价')
  await type(member, '评价内容', '谢谢您愿意听')
  // The counsellor has ended the case already, so the evaluation form must not say that it will
  // end the case.
  expect(await content(member).getByText('随即结束').count()).toBe(0)
  await loseAnswer(member, 'app/evaluateCase')
  await tap(member, '评 价')
  await arrives(member, pathOf('chat/chat'))
  await shows(member, '谢谢您愿意听')

  await tap(counsellor, '返回')
  await shows(counsellor, '咨询师已结束本次咨询')
  await tap(counsellor, '返回')
  await button(counsellor, /匿名用户.*不想让同事知道.*已完结/).waitFor()
})

test('a counsellor who is a member comes in as one, and has her own consultations on that side alone', async () => {
  const entry = '/pages/menu/new_menu/menu_cat'
  // Both log in through the same menu entry. This counsellor lands on the counsellor's home, the
  // next one, a member too, on the member's home.
  const other = await phone({ as: '13800002013', path: entry })
  await tap(other, '心理关怀')
  await arrives(other, counsellorHome)

  const page = await phone({ as: '13800002501', path: entry, density: 1 })
  await tap(page, '心理关怀')
  await arrives(page, home)
  await openTab(page, '亲子关系')
  await tap(page, /^叶知秋/)
  await tap(page, '选择咨询师')
  await type(page, '问题描述', '孩子不愿意和我说话')
  await send(page, '开始咨询', '叶知秋专家您好')
  await tap(page, '返回')
  await tap(page, /^消息/)
  await button(page, /叶知秋/).waitFor()
  await chooseInMenu(page, '切换身份')
  await tap(page, /咨询消息/)
  await button(page, /叶知秋/).waitFor({ state: 'detached' })
})

test("a question and its reply stand in both sides' records and in the member's messages", async () => {
  const counsellor = await asCounsellor()
  const member = await atHome('13800002015')
  await tap(member, '快速咨询')
  await row(member, '选择心理咨询师').click()
  await content(member).locator('.expert-card', { hasText: '顾清和' }).getByText('选择').click()
  // Three blanks count as no question: the form asks for one and stays open for the real text.
  await type(member, '问题描述', '   ')
  await send(member, '留言咨询', '请输入您要咨询的问题')
  await type(member, '问题描述', '一开会就手心出汗')
  await send(member, '留言咨询', '回复内容')

  await tap(counsellor, '留言消息')
  await counsellor.getByRole('article').filter({ hasText: '手心出汗' }).getByRole('button', { name: '回复' }).click()
  await type(counsellor, '回复内容', '先把第一句话写下来')
  await tap(counsellor, '发送')
  await shows(counsellor, '回复成功')
  await tap(counsellor, '返回')
  await tap(counsellor, '留言记录')
  await tap(counsellor, /手心出汗.*已回复/)
  await shows(counsellor, '先把第一句话写下来')

  await tap(member, '返回')
  await tap(member, /^消息/)
  await openTab(member, '留言消息')
  await tap(member, /顾清和.*先把第一句话写下来/)
  await shows(member, '一开会就手心出汗')
  await tap(member, '返回')
  await chooseInMenu(member, '留言记录')
  await button(member, /手心出汗.*已回复/).waitFor()
})

test('without a choice a counsellor of the topic is matched, and a failed match keeps the form', async () => {
  // The first search for counsellors of a topic finds none, and `times: 1` lets later searches
  // reach the service. The text is typed only once, so the last sending works only if the form has
  // kept it.
  const page = await atHome('13800002014', page =>
    page.route('**/getlabelDoctors', route => route.fulfill({ json: { code: 0, data: [] } }), { times: 1 }),
  )
  await tap(page, '快速咨询')
  await type(page, '问题描述', '和孩子说不上话')
  await send(page, '在线咨询', '该标签下暂无咨询师')
  await row(page, '选择心理咨询师').click()
  await content(page).locator('.expert-card', { hasText: '苏静' }).getByText('选择').click()
  // Choosing and clearing brings the form back to having no counsellor, so the topic tapped next
  // decides. The greeting shows who was matched.
  await tap(page, '清除咨询师')
  await tap(page, '亲子关系')
  await send(page, '在线咨询', '叶知秋专家您好')
})

test('the same concern from two forms is one case, which greets its counsellor once', async () => {
  // Does nothing until a creation is held by the route, which puts the release of that request
  // here. It must therefore not be called before `creation` has come.
  let create = () => {}
  const page = await atHome('13800002701', page =>
    page.route('**/consultingServiceCase/app/addInfo', async route => {
      await new Promise<void>(resolve => (create = resolve))
      await route.continue()
    }),
  )
  // Both forms get the same topic and text from here, as the test is about one concern that is
  // written twice.
  const write = async () => {
    await tap(page, '职场压力')
    await type(page, '问题描述', '一开会就心慌')
  }
  await content(page).getByText('顾清和').first().click()
  await tap(page, '选择咨询师')
  await write()
  const creation = page.waitForRequest('**/consultingServiceCase/app/addInfo')
  await send(page, '开始咨询', '正在发布')
  await creation
  await tap(page, '返回')
  await tap(page, '快速咨询')
  await row(page, '选择心理咨询师').click()
  await content(page).locator('.expert-card', { hasText: '顾清和' }).getByText('选择').click()
  await write()
  await send(page, '在线咨询', '正在发布|正在发起')
  create()
  await arrives(page, pathOf('chat/chat'))
  await shows(page, greeting)
  expect((await linesOn(page)).filter(line => line.includes(greeting))).toHaveLength(1)
})

test('a self-test asks before it is left, and its result is the same in its record', async () => {
  const page = await atHome('13800002011', page => page.clock.install())
  await tap(page, '自我测评')
  await tap(page, /^SAS/)
  // The second tap of the double tap must not answer question 2 as well, so the counter has to
  // stand at 2 of 20.
  await button(page, /经常如此/).dblclick()
  await shows(page, /^\s*2\s*\/20/)
  await page.goBack()
  await shows(page, '是否要退出答题？')
  await tap(page, '取消')
  for (let number = 2; number <= 20; number++) {
    await shows(page, new RegExp(`^\\s*${number}\\s*/20`))
    await tap(page, /几乎每天/)
    // The page's clock is installed, so the test moves it by half a second after each answer
    // instead of waiting.
    await page.clock.fastForward(500)
  }
  await tap(page, '提交测试')

  async function readResult() {
    await shows(page, '极重度焦虑倾向')
    // On the SAS scale 15 questions count upwards and 5 backwards. The first answer gives 3, the
    // other 14 upward ones 4 each and the backward ones 1 each: 3 + 56 + 5 = 64, and 64 × 1.25 =
    // 80.
    await shows(page, /总粗分为\s*64\s*分，您的标准分为\s*80\s*分/)
    await shows(page, '不是医学诊断')
    await tap(page, '返回首页')
    await arrives(page, home)
  }
  await readResult()
  await tap(page, /^消息/)
  await chooseInMenu(page, '测评记录')
  await tap(page, /^SAS/)
  await readResult()
})

test("only the service's yes opens the counsellor's side", async () => {
  const page = await atHome('13800002046')
  await chooseInMenu(page, '切换身份')
  await shows(page, '您还不是心理咨询师')
  // The answer is a success for HTTP and even holds a `doctorId`; only its `code` says no. The
  // page must go by that, stay at home and store nothing.
  const failure = { code: 500, msg: '服务繁忙', data: { doctorId: 'd401' } }
  await page.route('**/checkDoctor', route => route.fulfill({ json: failure }))
  await chooseInMenu(page, '切换身份')
  await shows(page, '服务繁忙')
  expect([new URL(page.url()).pathname, await stored(page, 'doctorId')]).toEqual([home, null])
})

test("a game opens in a window of its own, which can't reach the app", async () => {
  const page = await atHome('13800002046')
  await tap(page, '减压游戏')
  await openTab(page, '抑郁缓解')
  const [game] = await Promise.all([page.context().waitForEvent('page'), tap(page, '下载一片小花园')])
  await game.getByLabel('浇水').first().click()
  await game.getByText('🌱').waitFor()
  expect(await game.evaluate(() => window.opener)).toBeNull()
})
