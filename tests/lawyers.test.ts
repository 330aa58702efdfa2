/*
 * Plays the lawyer's side of the legal service on browser phones, mostly with a member's phone
 * beside it, and checks that what one does reaches the other. A test logs phones in by number,
 * acts on one page and waits for the effect on the other before it goes on, so the order of the
 * steps is part of the check. Failures are staged by replacing single answers or by taking a
 * phone's network away. Where no second page is needed, lines are put straight into the message
 * centre of app.town, which the pages are served from.
 */
import type { Page, WebSocketRoute } from 'playwright-core'
import { expect, test } from 'vitest'
import { centreOf } from '../backend/services/messages'
import {
  arrives,
  button,
  chooseInMenu,
  content,
  field,
  openTab,
  pickFiles,
  say,
  shown,
  shows,
  stored,
  tap,
  type,
} from './steps'
import { useApp } from './useApp'

/**
 * Chromium then supplies a synthetic microphone and grants its use without a prompt, which speak
 * needs to record a note.
 */
const { app, phone } = useApp(async () => ({
  args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'],
}))

const [duty, fang, han] = ['13800002012', '13800002401', '13800002402']
const home = '/pages/legalService_client/index/index'
const workbench = '/pages/lawyerItem/indexNew/indexNew'
type Before = (page: Page) => unknown

/**
 * The hook is for routes and listeners, which Playwright applies only to traffic that comes after
 * they are set.
 */
const atHome = (as: string, before?: Before) => phone({ as, path: home, density: 1, before })

/**
 * Goes in by the menu, as a lawyer would, and returns once the law firm is on the page, so callers
 * start from a loaded workbench.
 */
async function atWorkbench(as: string, before?: Before) {
  const page = await atHome(as, before)
  await chooseInMenu(page, '进入律师端')
  await shows(page, '律师事务所')
  return page
}

/**
 * Gives the written lines in page order, without voice notes. It reads at once and does not wait,
 * so callers poll it unless they mean the state of that very moment.
 */
const linesOn = (page: Page) => shown(page).locator('.chat-bubble:not(.voice)').allTextContents()

/** A phone's network, which can be taken away. Going offline alone leaves an open socket as it is. */
function network() {
  // Both are filled in by before and by the first socket that passes it, so lose works only after
  // the app has connected. A reconnection replaces wire, so the latest socket is the one that gets
  // closed.
  let phone: Page
  let wire: WebSocketRoute
  let isGone = false
  return {
    before: (page: Page) =>
      (phone = page).routeWebSocket(/\/mc\/ws/, socket =>
        isGone ? socket.close() : (wire = socket).connectToServer(),
      ),
    // The flag goes first: if the app reconnects as soon as its socket closes, the new socket must
    // already be turned away.
    async lose() {
      isGone = true
      await phone.context().setOffline(true)
      await wire.close()
    },
    // Only lets new sockets through again. The closed one stays closed, so the app has to
    // reconnect by itself.
    regain() {
      isGone = false
      return phone.context().setOffline(false)
    },
  }
}

async function speak(page: Page) {
  await tap(page, '语音')
  // The phone buzzes when the microphone is open.
  await page.evaluate(() => (navigator.vibrate = () => !!(document.body.dataset.buzzed = 'yes')))
  // Playwright's mouse presses wherever the pointer is, so it must be over the button first.
  await button(page, '按住 说话').hover()
  await page.mouse.down()
  // Opening the microphone takes time of its own. Counted from the press instead of from the buzz,
  // the note could come out too short.
  await page.locator('body[data-buzzed]').waitFor()
  // The length of the note: a shorter one is refused.
  await page.waitForTimeout(1500)
  await page.mouse.up()
}

test('member and lawyer talk through lost networks, and both read it back after the evaluation', async () => {
  const [lawyersNetwork, membersNetwork] = [network(), network()]
  const lawyer = await atWorkbench(duty, lawyersNetwork.before)
  const member = await atHome('13800002007', membersNetwork.before)
  const talk = ['夜班被砸伤了脚', '有诊断证明吗？', '有，在家里', '明天去拿', '请一并带上工牌', '好的'] as const

  await tap(member, '在线咨询')
  await tap(member, '工伤赔偿')
  await type(member, '问题描述', talk[0])
  // The lawyers come later than the member.
  await member.route('**/v2/queryLawyers', route => route.fulfill({ json: { code: 0, data: [] } }), { times: 1 })
  await tap(member, '开始咨询')
  await lawyer.route('**/consultingServiceCase/detail', route => route.abort(), { times: 1 })
  await tap(lawyer, new RegExp(talk[0]))
  await shows(lawyer, '结束咨询')
  // With the case detail aborted, the chat opens but has no field to write in. Losing and
  // regaining the network must be enough to bring it back, as the next line is said without
  // reopening the chat.
  expect(await field(lawyer, '消息').count()).toBe(0)
  await lawyersNetwork.lose()
  await lawyersNetwork.regain()
  await say(lawyer, talk[1])
  await shows(member, '陈明远律师')

  await lawyersNetwork.lose()
  await say(member, talk[2])
  await say(member, talk[3])
  // Both lines must have left the member's phone first, or the next check would hold merely
  // because nothing had been sent yet.
  await expect.poll(() => member.locator('.send-mark').count()).toBe(0)
  expect(await linesOn(lawyer)).toEqual(talk.slice(0, 2))
  await lawyersNetwork.regain()
  await shows(lawyer, talk[3])

  await membersNetwork.lose()
  await say(lawyer, talk[4])
  await say(member, talk[5])
  await button(member, '未发送，点击重发').waitFor()
  await membersNetwork.regain()
  // The lawyer's line has to be in before the resend, so that talk[5] comes after talk[4] on both
  // pages.
  await shows(member, talk[4])
  await tap(member, '未发送，点击重发')
  for (const page of [lawyer, member]) await expect.poll(() => linesOn(page)).toEqual(talk)

  await tap(member, '更多')
  await pickFiles(member, '相册', 'backend/media/experts/payslip.webp')
  // An image that failed to load has a natural width of 0, so 480 shows that the picture itself
  // arrived and not just its place in the chat.
  await expect.poll(() => lawyer.getByAltText('图片').evaluate((img: HTMLImageElement) => img.naturalWidth)).toBe(480)
  await speak(lawyer)
  await tap(member, /^语音 \d+ 秒/)
  await member.getByRole('button', { name: /^语音 \d+ 秒/, pressed: true }).waitFor()

  await tap(member, '结束咨询')
  await field(member, '回复质量').getByLabel('4星').click()
  await type(member, '评价内容', '讲得很明白')
  await tap(member, '提 交')
  await arrives(member, home)
  await chooseInMenu(member, '我的咨询记录')
  await tap(member, /^工伤赔偿.*已解决/)

  await tap(lawyer, '返回')
  await chooseInMenu(lawyer, '咨询记录')
  await content(lawyer).getByRole('button').first().click()
  await arrives(lawyer, '/pages/lawyerItem/newChat/newChat_1')
  // The replay gives the same six lines, as the picture and the voice note sent since the last
  // comparison add no text.
  for (const page of [lawyer, member]) await expect.poll(() => linesOn(page)).toEqual(talk)
  await tap(lawyer, '评价详情')
  await shows(lawyer, '讲得很明白')
  await field(lawyer, '回复质量 4星').waitFor()
})

test('nothing that reaches the lawyer names an anonymous member, whom she can end and ban', async () => {
  // Gathers what reaches the lawyer's page: answers other than scripts, the addresses it asks for
  // and the socket's frames. Bodies are read later, so promises are kept, and a body that can't be
  // read counts as empty.
  const heard: Promise<string>[] = []
  const lawyer = await atWorkbench(fang, page => {
    page.on(
      'response',
      answer => answer.request().resourceType() !== 'script' && heard.push(answer.text().catch(() => '')),
    )
    page.on('request', request => heard.push(Promise.resolve(request.url())))
    page.on('websocket', socket =>
      socket.on('framereceived', ({ payload }) => heard.push(Promise.resolve(`${payload}`))),
    )
  })
  const member = await atHome('13800002016')
  await tap(member, '在线咨询')
  await shows(member, '匿名咨询中')
  await say(member, '今天又找我谈话了')

  // The tabs that have nothing to do with this member are opened too, so that their answers are
  // searched as well.
  await openTab(lawyer, '提问消息')
  await shows(lawyer, '风险金')
  await openTab(lawyer, '咨询消息')
  await tap(lawyer, /匿名用户-.*今天又找我谈话了/)
  await tap(lawyer, '案件详情')
  await lawyer.getByLabel('案件详情').getByText('怀孕').waitFor()
  await tap(lawyer, '案件详情')
  await tap(lawyer, '结束咨询')
  await tap(lawyer, '确定')
  await shows(lawyer, '请先填写结束咨询原因')
  await type(lawyer, '结束原因', '已转线下处理')
  // The wait starts together with the tap, since a request sent before anybody waits for it would
  // be missed.
  const [ending] = await Promise.all([lawyer.waitForRequest(/temporaryBlacklist/), tap(lawyer, '确定')])
  expect(ending.postDataJSON()).toMatchObject({ banned: true, cause: '已转线下处理', realtionId: 'law1002' })
  await arrives(lawyer, workbench)
  await say(member, '还在吗？')
  await shows(member, '咨询已结束')

  await chooseInMenu(lawyer, '咨询记录')
  await tap(lawyer, /^劳动合同.*已完结/)
  await shows(lawyer, '今天又找我谈话了')
  const everything = (await Promise.all(heard)).join()
  const { nickName, idCard, avatar, phone: number } = app.town.byPhone('13800002016')!
  // Proves that the traffic was really recorded. Without it, the next check would also pass on an
  // empty recording.
  expect(everything).toContain('今天又找我谈话了')
  // Keeps the traits that were found, so a failure shows which one leaked. An empty trait would
  // count as found, because every string includes the empty one.
  expect([nickName, idCard, avatar, number].filter(trait => everything.includes(trait))).toEqual([])
})

test('two lawyers answer a public question, and an answer that was refused stays typed', async () => {
  const [first, second, member] = await Promise.all([atWorkbench(duty), atWorkbench(han), atHome('13800002014')])
  await tap(member, '提问咨询')
  await type(member, '问题描述', '年假没休完能折现吗？')
  await tap(member, '发布到提问')
  await shows(member, '全部回答（0）')

  async function answer(page: Page, text: string) {
    await openTab(page, '提问消息')
    // Several questions may be listed, so the reply button is taken from the article that holds
    // this one.
    await page.getByRole('article').filter({ hasText: '年假没休完' }).getByRole('button', { name: '回复' }).click()
    await type(page, '回复内容', text)
    await tap(page, '发送')
  }
  await first.route('**/lawyerReply', route => route.fulfill({ json: { code: 1, msg: '服务繁忙' } }), { times: 1 })
  await answer(first, '可以，按日工资的300%。')
  await shows(first, '服务繁忙')
  // Nothing is typed again here: the second sending can succeed only if the refused text is still
  // in the field.
  await tap(first, '发送')
  await first.getByText('年假没休完').waitFor({ state: 'detached' })
  // The field goes with its question: who types on must not answer the next one.
  expect(await field(first, '回复内容').count()).toBe(0)
  await answer(second, '注意一年的仲裁时效。')
  await shows(second, '回复成功')

  await member.reload()
  for (const text of ['全部回答（2）', '陈明远律师', '按日工资的300%', '韩立诚律师', '仲裁时效'])
    await shows(member, text)
  await chooseInMenu(second, '提问记录')
  await tap(second, /年假没休完/)
  await shows(second, '仲裁时效')
  // A lawyer's own record holds his answer without his colleague's. His own is waited for first,
  // so the text is not read from a page that is still empty.
  expect(await content(second).textContent()).not.toContain('300%')
})

test('a lawyer who consults colleagues is nobody who consults her, on a new phone either', async () => {
  const earlier = await atHome(han)
  await tap(earlier, '在线咨询')
  await type(earlier, '问题描述', '自己的房屋租赁纠纷')
  await tap(earlier, '开始咨询')
  await shows(earlier, '发起成功!')
  // Ends the earlier phone with all it had stored, so that the workbench below has only the
  // service to learn from.
  await earlier.context().close()

  const centre = centreOf(app.town)
  // A Map keeps the order of insertion, so the last group is the one that the consultation above
  // has just opened.
  const { id: gid, sid } = [...centre.groups.values()].at(-1)!
  centre.speak(app.town.byPhone(duty)!.id, { gid, sid, msg: '请把租赁合同发给我' })
  centre.speak('u2046', { gid: centre.groupOf('law1001')!.id, sid: 'law1001', msg: '韩律师您好' })
  const page = await atWorkbench(han)
  await shows(page, '韩律师您好')
  // Both lines were spoken before this phone existed. The member's has been shown by now, so the
  // colleague's is absent because it was left out, not because nothing has loaded.
  await expect.poll(() => content(page).getByText('租赁合同').count()).toBe(0)
})

test("an aid case reaches its lawyer as a notice, and ends with the member's evaluation", async () => {
  const member = await phone({ as: '13800002011', density: 1, path: '/pages/legalService_client/service/legalAid' })
  await type(member, '问题描述', '值班费拖欠了半年')
  await type(member, '联系人电话', '13800002011')
  await type(member, '联系人地址', '城西宿舍3栋')
  await button(member, '劳动合同').waitFor()
  await tap(member, '提交')
  await tap(member, '确定')
  // The review, then the choice of a lawyer.
  app.town.settle()
  app.town.settle()

  const lawyer = await atWorkbench(duty)
  await openTab(lawyer, '援助消息')
  // A locator is looked up anew at each use, so the same one serves before the reading, after it
  // and once the evaluation is in.
  const notice = content(lawyer)
    .getByRole('button', { name: /点击查看详情/ })
    .first()
  await notice.getByLabel('未读').click()
  await shows(lawyer, '城西宿舍3栋')
  expect(await content(lawyer).textContent()).not.toContain('回复态度')
  await tap(lawyer, '返回')
  await arrives(lawyer, workbench)
  // Only the unread mark goes. The notice itself stays and is opened again below.
  await notice.getByLabel('未读').waitFor({ state: 'detached' })

  await member.goto(`${app.url}/pages/legalService_client/aidRecord/aidRecord`)
  await tap(member, /^值班费.*援助中/)
  await tap(member, '评价此次援助')
  await type(member, '评价内容', '律师很负责任')
  await tap(member, '评 价')
  await shows(member, '评价律师')
  await notice.click()
  await shows(lawyer, '律师很负责任')
})

test('whoever comes after a lawyer has logged out finds nothing of him', async () => {
  // The sample lines may have gone to an earlier phone of his.
  const centre = centreOf(app.town)
  centre.speak('u2046', { gid: centre.groupOf('law1001')!.id, sid: 'law1001', msg: '律师您好' })
  const page = await atWorkbench(duty)
  await shows(page, '律师您好')
  await chooseInMenu(page, '咨询记录')
  await tap(page, /^工资报酬.*咨询中/)
  await arrives(page, '/pages/lawyerItem/newChat/newChat_1')
  await tap(page, '继续咨询')
  await shows(page, '结束咨询')
  await page.goBack()
  await arrives(page, '/pages/lawyerItem/newChat/newChat_1')
  // The workbench asks for the members once it finds their conversations on the phone.
  await page.goBack()
  await arrives(page, '/pages/lawyerItem/mysearchRecord/mysearchRecord')
  await page.goBack()
  await expect.poll(() => stored(page, 'userInfoLaw')).toContainEqual(expect.objectContaining({ name: '林小满' }))
  await page.goto(`${app.url}/pages/lawyerItem/news/news`)
  const keys = ['lawyerId', 'lawsList', 'userInfoLaw', 'headImg']
  const kept = () => Promise.all(keys.map(key => stored(page, key)))
  // Each key must hold something before the logout, or finding it null afterwards would prove
  // nothing.
  await expect.poll(kept).not.toContain(null)

  await page.goto(`${app.url}/pages/user/setting/setting`)
  await tap(page, '退出登录')
  await tap(page, '确定')
  await arrives(page, '/pages/tabbar/tabbar0')
  // Read once, without polling: the keys must be gone by the time the start page is reached.
  expect(await kept()).toEqual(keys.map(() => null))
  await page.goto(app.url + workbench)
  await shows(page, '还没有咨询消息')
  expect(await content(page).textContent()).not.toContain('陈明远')
})
