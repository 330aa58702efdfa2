/*
 * Plays encounters between members on separate phones: following, chatting, blocking, signing up
 * for activities, recording a match or marriage, and publishing moods. Each phone is a browser
 * page logged in under a number derived from the member's id, and messages run through the centre
 * of the sample town. The tests check both ends, the texts on the pages and what the centre or the
 * recorded request bodies hold. Routes hold back, alter or drop answers to force an order of
 * events that would otherwise depend on timing.
 */
import type { Page, Route, WebSocketRoute } from 'playwright-core'
import { expect, test } from 'vitest'
import { body, centreOf, contentOf } from '../backend/services/messages'
import type { PhoneOptions } from './app'
import { home, pick, sentTo } from './datingSteps'
import { arrives, button, field, loseAnswer, row, say, shown, shows, stored, tap, type } from './steps'
import { useApp } from './useApp'

const { app, phone } = useApp()
const centre = () => centreOf(app.town)
/**
 * Drops the leading letter and puts the rest behind a fixed prefix: `u2710` gives `13800002710`.
 */
const as = (id: string) => `1380000${id.slice(1)}`
/**
 * The options are spread last, so a test can add to the defaults or replace them.
 */
const open = (id: string, path: string, options?: PhoneOptions) =>
  phone({ as: as(id), density: 1, path: `/pages/hunlian/${path}`, ...options })
/**
 * Asks the centre and not the page, because an open chat page doesn't yet mean that its socket has
 * arrived there.
 */
const connected = (id: string) => expect.poll(() => centre().isConnected(id)).toBe(true)

/**
 * Waits for the input and for the connection, so the page that is returned can send and hear at
 * once.
 */
async function openChat(id: string, tid: string, options?: PhoneOptions) {
  const page = await open(id, `im/im?tid=${tid}`, options)
  await field(page, '消息').waitFor()
  await connected(id)
  return page
}

/**
 * Puts a line into the chat without any page, which allows kinds that no button would send. It
 * uses the same `mtype` that `saidBy` reads.
 */
const speak = (fid: string, tid: string, kind: number, text: string) =>
  centre().speak(fid, { tid, mtype: 70, msg: body(text, kind) })
/**
 * Takes the shared history of both members and keeps the lines of the first, in the order of the
 * history. A refused message is missing here, even if its sender's page shows it.
 */
const saidBy = (fid: string, tid: string) =>
  centre()
    .history.lines({ mtype: 70, between: [fid, tid] })
    .filter(line => line.fid === fid)
    .map(line => contentOf(line).content)

/** Marks a row of the status page's chooser. */
async function choose(page: Page, label: string, option: string | RegExp) {
  await row(page, label).click()
  await shown(page).getByRole('radio', { name: option }).check()
  // Submitting leads back to the status page. Waiting for it keeps the next step from looking for
  // its row too early.
  await tap(page, '提交')
  await arrives(page, '/pages/hunlian/status/status')
}

test('two members follow each other and chat with pictures, until one blocks the other', async () => {
  const his = await open('u2710', 'xiangqinart/xiangqinart?userid=u2812')
  await tap(his, '关注')
  await button(his, '已关注').waitFor()
  const hers = await open('u2812', 'wdfs/wdfs')
  const fan = shown(hers).locator('.person-row', { hasText: '青松' })
  // Without `exact` the name would also match longer labels that contain it, such as 已关注.
  await fan.getByRole('button', { name: '关注', exact: true }).click()
  await fan.getByText('互相关注').waitFor()

  await tap(hers, /^青松/)
  for (const page of [his, hers]) await tap(page, '聊天')
  await Promise.all(['u2710', 'u2812'].map(connected))
  await say(his, '你好，小雪')
  await shows(hers, '你好，小雪')
  await pick(hers, '发送图片')
  // `naturalWidth` is 0 until the browser has loaded the image, so a positive width shows that the
  // picture itself has reached him.
  await expect
    .poll(() =>
      button(his, '图片')
        .locator('img')
        .evaluate((img: HTMLImageElement) => img.naturalWidth),
    )
    .toBeGreaterThan(0)

  const token = String(await stored(hers, 'token'))
  // The block is set by a direct request with her token, while her chat stays open.
  await hers.request.post(`${app.url}/api/vexo-marriage/app/user/addBlack`, {
    headers: { token },
    data: { userId: 'u2812', fllowUserId: 'u2710' },
  })
  await say(his, '还在吗')
  await shows(his, '对方已将您加入黑名单')
  expect(saidBy('u2710', 'u2812')).toEqual(['你好，小雪'])

  await hers.goto(`${app.url}/pages/hunlian/hmd/hmd`)
  await tap(hers, '移除')
  await shows(hers, '您的黑名单中目前没有人哦！')
  // The refused text is still in his input, so tapping send is enough to deliver it once the block
  // is gone.
  await tap(his, '发送')
  await expect.poll(() => saidBy('u2710', 'u2812')).toEqual(['你好，小雪', '还在吗'])
})

test('the chat hears and sends after every reconnect, and a late confirmation leaves newer text', async () => {
  // Each new connection replaces this, so closing it always cuts the current one.
  let wire: WebSocketRoute
  // While this is undefined, messages pass straight through. While it is an array, they queue
  // there in order until the test delivers them.
  let heldBack: (() => void)[] | undefined
  const hers = await openChat('u2807', 'u2708', {
    async before(page) {
      await page.clock.install()
      await page.routeWebSocket(/\/mc\/ws/, socket => {
        wire = socket
        // Only messages from the server are handled here; Playwright forwards those from the page
        // by itself.
        socket.connectToServer().onMessage(text => {
          if (heldBack) heldBack.push(() => socket.send(text))
          else socket.send(text)
        })
      })
    },
  })
  const his = await openChat('u2708', 'u2807')
  for (const round of [1, 2]) {
    await wire!.close()
    // He speaks only once the centre has noticed the break, so his line can't go out on her old
    // connection and has to be fetched after the reconnect.
    await expect.poll(() => centre().isConnected('u2807')).toBe(false)
    await say(his, `断线时说的${round}`)
    await expect.poll(() => saidBy('u2708', 'u2807')).toContain(`断线时说的${round}`)
    // Jumps her page's clock ahead, so that a timer for reconnecting fires without a real wait of
    // a minute.
    await hers.clock.fastForward(60_000)
    await shows(hers, `断线时说的${round}`)
    await say(hers, `又连上了${round}`)
    await shows(his, `又连上了${round}`)
    await say(his, `听到了${round}`)
    await shows(hers, `听到了${round}`)
  }

  // From here on her page doesn't hear that her line has arrived, while his connection is
  // untouched and shows it.
  heldBack = []
  await say(hers, '第一句')
  await shows(his, '第一句')
  await type(hers, '消息', '还没写完的第二句')
  for (const deliver of heldBack.splice(0)) deliver()
  heldBack = undefined
  // The marks vanish when the confirmation has been handled, so the input is examined after the
  // moment at which it could have been emptied.
  await expect.poll(() => hers.locator('.send-mark').count()).toBe(0)
  expect(await field(hers, '消息').inputValue()).toBe('还没写完的第二句')
  // Two rounds of three lines make 6, and the first sentence makes 7. The unfinished second one
  // must not be among them.
  expect(await shown(hers).locator('.chat-bubble').count()).toBe(7)
})

test('contact details leave a phone only on its owner’s request or consent', async () => {
  const [asker, asked] = ['u2711', 'u2813']
  // No button asks at present: the request is one that he made earlier.
  speak(asker, asked, 5, '请求已发送')
  const his = await openChat(asker, asked, { before: page => page.clock.install() })
  const hers = await openChat(asked, asker, { before: page => page.clock.install() })
  await shows(his, '请求交换电话已发送')

  // Sends lines of the given kinds to the page's owner and checks that the page answers none of
  // them by itself.
  async function expectSilence(page: Page, fid: string, tid: string, kinds: number[]) {
    const before = saidBy(fid, tid)
    // The number of lines said so far makes the bait unique: after three lines it reads 诱饵3, so a
    // later call can't mistake an old bait for its own.
    const bait = `诱饵${before.length}`
    for (const kind of kinds) speak(tid, fid, kind, `${bait}-${kind}`)
    // Lines arrive in order, so seeing the last kind means that the earlier ones are there as
    // well.
    await shows(page, `${bait}-${kinds.at(-1)}`)
    // A reply would be due by now, and would stand before this line.
    await page.clock.runFor(1000)
    await say(page, '你好')
    // The comparison is exact: one automatic reply between the old lines and the greeting would
    // fail it.
    await expect.poll(() => saidBy(fid, tid)).toEqual([...before, '你好'])
  }

  await expectSilence(hers, asked, asker, [15, 16, 17, 18])
  await tap(hers, '同意')
  // Consent sends numbers both ways: he sees hers, which ends in 2813, and she sees his, which
  // ends in 2711.
  await shows(his, `电话号：${as(asked)}`)
  await shows(hers, `电话号：${as(asker)}`)
  // His request is used up, and was never about WeChat.
  await expectSilence(his, asker, asked, [15, 17])

  speak(asker, asked, 8, '请求已发送')
  await shows(hers, '我想要和您交换微信号，您是否同意')
  await tap(hers, '拒绝')
  await shows(his, '对方已拒绝交换微信号')
})

test('who agrees without a WeChat id sets one first', async () => {
  const page = await openChat('u2046', 'u2702', {
    before: page =>
      page.route('**/app/user/userDetail', async route => {
        // The real record is fetched and only the WeChat id is emptied, so the rest of the page
        // works with genuine data.
        const json = await (await route.fetch()).json()
        json.data.tsUserDetailD.wxNo = null
        await route.fulfill({ json })
      }),
  })
  // Agreeing leads by way of a confirmation to the form for the id, where submitting the empty
  // field is refused.
  for (const name of ['同意', '确定', '修改']) await tap(page, name)
  await shows(page, '微信号不能为空!')
  await type(page, '微信号:', 'xiaoman_new')
  await tap(page, '修改')
  await tap(page, '同意')
  await shows(page, '您已同意')
  // Exactly one line may carry an id, which rules out that the first, interrupted consent sent
  // anything too.
  expect(saidBy('u2046', 'u2702').filter(said => String(said).includes('微信号'))).toEqual(['微信号：xiaoman_new'])
  app.town.settle()
  await shows(page, /^微信号：/)
})

test.for([
  ['the member page', 'xiangqinart/xiangqinart?userid=u2803', '已关注'],
  ['the list of follows', 'wdgz/wdgz', '取消关注'],
])('a follow is ended on %s', async ([, path, name]) => {
  const page = await open('u2703', path)
  const buttons = shown(page).getByRole('button', { name, exact: true })
  await buttons.first().waitFor()
  // The list can hold several such buttons and the member page has its own, so the test expects
  // one fewer than before and no fixed number.
  const before = await buttons.count()
  await tap(page, name)
  await shows(page, '取消关注成功')
  await expect.poll(() => buttons.count()).toBe(before - 1)
})

test('who stops following, and follows again, is shown and told nothing older', async () => {
  const page = await open('u2711', 'xiangqinart/xiangqinart?userid=u2813')
  await button(page, '关注').waitFor()
  // The user's own record is asked for first.
  const held = new Promise<Route>(hold => {
    const isHers = (route: Route) => route.request().postData()?.includes('fllowUserId')
    // Two requests are caught: the first, without `fllowUserId`, goes on, and the one about the
    // other member is held. Later ones reach the server unhindered.
    void page.route('**/user/userDetail', route => (isHers(route) ? hold(route) : route.continue()), { times: 2 })
  })
  await tap(page, '关注')
  const old = await held
  // Fetched while he still follows her, this answer is outdated by the time it is delivered and
  // must not turn the button back.
  const response = await old.fetch()
  const legacy = new Promise<Route>(hold => void page.route('**/user/fllow', hold))
  await tap(page, '已关注')
  await button(page, '关注').waitFor()
  await old.fulfill({ response })
  // Waits until the browser has received the whole old answer, so that what follows happens after
  // it.
  await (await old.request().response())!.finished()

  // The first generation is slow, and must not deny the new follow.
  await tap(page, '关注')
  await button(page, '已关注').waitFor()
  await (await legacy).fulfill({ json: { flag: true } })
  await (await (await legacy).request().response())!.finished()
  // The absence of a message can't be awaited, so the page gets a moment in which it could still
  // show one.
  await page.waitForTimeout(100)
  expect(await page.getByText('取消关注成功').count()).toBe(0)
})

test('the letter bar leads through a long book to a contact, and the contact to the chat', async () => {
  const strangers = Array.from({ length: 20 }, (_, index) => ({ userId: `stranger${index}`, name: '陌生人' }))
  const before = (page: Page) =>
    page.route('**/user/userContactList', async route => {
      const json = await (await route.fetch()).json()
      // Ten groups of 20 strangers put 200 rows in front of the real contacts, so D lies far below
      // the short screen.
      json.data.unshift(...[...'0123456789'].map(letter => ({ letter, data: strangers })))
      await route.fulfill({ json })
    })
  const page = await open('u2046', 'txl/txl', { height: 500, before })
  await tap(page, 'D')
  const top = async (selector: string) => (await shown(page).locator(selector).boundingBox())!.y
  // A precision of -1 allows a difference of less than 5 pixels, and polling gives the scrolling
  // time to end.
  await expect.poll(async () => (await top('[data-letter=D]')) - (await top('.page-body'))).toBeCloseTo(0, -1)
  await tap(page, /^子昂爱爬山/)
  await shows(page, '要不要一起去？')
})

test('two members meet at an activity, record their match, and marry', async () => {
  /** A service need not say with whom somebody is matched. */
  const before = (page: Page) =>
    page.route('**/user/queryMakingFriendsStatus', async route => {
      const json = await (await route.fetch()).json()
      delete json.data.joinHandDetails
      await route.fulfill({ json })
    })
  const pages = await Promise.all(['u2709', 'u2809'].map(id => phone({ as: as(id), density: 1, path: home, before })))
  const [his, hers] = pages
  // The recording starts before the first tap, so that the lists hold each body from the
  // beginning.
  const signUps = sentTo(hers, 'user/addApply')
  const changes = sentTo(his, 'user/setUserMakeFriendStatus')
  await Promise.all(
    pages.map(async page => {
      for (const name of ['活动', /缘来是你/, '报名']) await tap(page, name)
      await pick(page, /^添加图片/)
      await shows(page, '上传成功')
      await tap(page, '确定信息')
      await button(page, '已报名').waitFor()
      await tap(page, '返回')
      await tap(page, /^我的/)
    }),
  )
  // The photo just added comes first and has no `relationType`. Those after it come from the
  // profile and carry their own id and address.
  const [added, ...fromProfile] = signUps[0].acApplyPhotos as object[]
  expect(added).toMatchObject({ relationType: null })
  expect(fromProfile[0]).toMatchObject({ id: expect.any(String), uri: expect.any(String) })

  await tap(his, '更改交友状态')
  await field(his, '牵手成功').check()
  await choose(his, '牵手来源', '工会活动')
  await choose(his, '活动名称', /音乐/)
  for (const name of [/^牵手对象/, /^萌萌和猫/]) await tap(his, name)
  // An applicant doesn't follow into another activity.
  await choose(his, '活动名称', /缘来是你/)
  await tap(his, '提交')
  await shows(his, '请先选择牵手对象')
  for (const name of [/^牵手对象/, /^萌萌和猫/, '提交']) await tap(his, name)
  await arrives(his, home)
  // A single entry also proves that the attempt without a partner sent no request.
  expect(changes).toMatchObject([{ makingFriendsStatus: 2, objectUserId: 'u2809', activityId: '8101' }])

  await tap(hers, '更改交友状态')
  await field(hers, '牵手成功').check()
  await choose(hers, '牵手来源', '工会活动')
  await choose(hers, '活动名称', /缘来是你/)
  for (const name of [/^牵手对象/, /^码头看海/, '提交']) await tap(hers, name)
  await arrives(hers, home)

  // She is matched now, and still he may choose her.
  await tap(his, '更改交友状态')
  await field(his, '已婚').check()
  for (const name of [/^已婚对象/, /^萌萌和猫/]) await tap(his, name)
  await pick(his, '结婚证上传')
  await shows(his, '上传成功!')
  // The home doesn't hear of the marriage, and must not take him for single.
  let lost = 0
  // Counts each question for the user's record and lets it fail, so the test can tell the home's
  // question from the one that the next tap asks.
  await his.route('**/user/userDetail', route => (lost++, route.abort()))
  await tap(his, '提交')
  await arrives(his, home)
  expect(await stored(his, 'qs_code')).toBeNull()
  await expect.poll(() => lost).toBe(1)
  await tap(his, '更改交友状态')
  // The home has said so of its own question, too.
  await expect.poll(() => lost).toBe(2)
  await shows(his, '网络开小差了')
  await his.unroute('**/user/userDetail')

  // With the route gone, the same tap now gets its answer and opens the page that was refused
  // before.
  await tap(his, '更改交友状态')
  await button(his, '已婚对象 萌萌和猫').waitFor()
  expect(await field(his, '牵手成功').isDisabled()).toBe(true)
  await tap(his, '提交')
  await arrives(his, home)
  await shows(his, '已婚')
  expect(changes[1]).toMatchObject({ objectUserId: 'u2809', marriedPic: expect.stringContaining('/') })
  // Nothing was changed before this second submission, so equal bodies show that spouse and
  // certificate were both restored from the record.
  expect(changes[2]).toEqual(changes[1])

  await tap(hers, '更改交友状态')
  await field(hers, '已婚').check()
  // She chooses nobody: his recorded marriage already names him as her spouse.
  await button(hers, '已婚对象 码头看海').waitFor()
  await tap(hers, '提交')
  await arrives(hers, home)
  await shows(hers, '已婚')
})

test('a spouse chosen before the recorded one has arrived stays', async () => {
  let question: Route
  const before = (page: Page) =>
    page.route('**/user/queryMakingFriendsStatus', route => {
      // The question is only kept, so it stays open until the test answers it after the choice has
      // been made.
      question = route
    })
  const page = await open('u2046', 'status/status?status=2', { before })
  await field(page, '已婚').check()
  for (const name of [/^已婚对象/, /^子昂爱爬山/]) await tap(page, name)
  const marriedDetails = { userId: 'u2701', showNameFlag: 1, nickname: '旧人' }
  await question!.fulfill({ json: { code: 200, data: { marriedDetails, marriedPic: '/static/zxsp.jpg' } } })
  // The certificate comes with the same answer as the recorded spouse. Once it is there, the
  // answer has been handled and the chosen name can be checked.
  await shown(page).locator('img[src="/static/zxsp.jpg"]').waitFor()
  await button(page, '已婚对象 子昂爱爬山').waitFor()
})

test('a marriage is not sent before it is known what is recorded of it', async () => {
  const before = (page: Page) => page.route('**/user/queryMakingFriendsStatus', route => route.abort())
  const page = await open('u2816', 'status/status?status=3', { before })
  const changes = sentTo(page, 'user/setUserMakeFriendStatus')
  const asked = page.waitForEvent('requestfailed', request => request.url().endsWith('queryMakingFriendsStatus'))
  // The wait for the failure begins before the tap, which asks for the record again.
  await Promise.all([asked, tap(page, '提交')])
  await page.unroute('**/user/queryMakingFriendsStatus')
  await tap(page, '提交')
  await shows(page, '修改成功!')
  // One entry means that the first submission, whose question failed, sent no marriage.
  expect(changes).toMatchObject([{ objectUserId: 'u2716' }])
})

test('a marriage keeps its spouse on a page that was opened before it, and reloaded', async () => {
  const page = await open('u2816', 'status/status?status=1')
  const changes = sentTo(page, 'user/setUserMakeFriendStatus')
  await field(page, '已婚').check()
  await tap(page, '提交')
  await shows(page, '修改成功!')
  // The address still gives an older status and no spouse was chosen, so the id sent can only come
  // from the record.
  expect(changes).toMatchObject([{ objectUserId: 'u2716' }])
})

test('a mood is published and commented on, and a report counts only when it has arrived', async () => {
  const author = await open('u2804', 'fabuxinqing/fabuxinqing')
  for (const name of ['我知道了', '提交']) await tap(author, name)
  await shows(author, '发布内容不允许为空!')
  await type(author, '心情', '今天天气真好')
  await tap(author, '提交')
  await shows(author, '发布成功!')
  await author.goto(`${app.url}/pages/hunlian/wddt/wddt`)
  await author.getByText('今天天气真好').click()
  await type(author, '写评论', '适合出门')
  // This answer stands in for the server just once, so the comment isn't stored and the next
  // attempt goes through.
  await author.route('**/adddairyMsg', route => route.fulfill({ json: { flag: false } }), { times: 1 })
  await tap(author, '发布')
  await shows(author, '评论失败！请重试')
  await loseAnswer(author, 'adddairyMsg')
  await tap(author, '发布')
  for (const name of ['删除', '确认']) await tap(author, name)
  // One deletion leaves the list empty, so the attempts together stored a single comment.
  await shows(author, '还没有评论')

  const reader = await open('u2804', 'pinglun/pinglun?id=8202&create_user=u2701')
  const reports = sentTo(reader, 'user/report')
  await shows(reader, '下次带上我')
  for (const name of ['菜单', '举报该用户']) await tap(reader, name)
  await field(reader, '低俗色情').check()
  // A refusal in the service's own format is shown with the service's words. The 404 further down
  // has no JSON to read, so the page uses a text of its own.
  await reader.route('**/user/report', route => route.fulfill({ json: { code: 400, msg: '稍后再试' } }), { times: 1 })
  await tap(reader, '提交')
  await shows(reader, '稍后再试')
  await reader.route('**/user/report', route => route.fulfill({ status: 404, body: '<html>' }), { times: 1 })
  await tap(reader, '提交')
  await shows(reader, '举报没有提交成功，请联系工会')
  await tap(reader, '提交')
  await arrives(reader, '/pages/hunlian/pinglun/pinglun')
  // Both failed reports were recorded as well, so index 2 is the one that reached the service. The
  // reported member comes from `create_user` in the page's address.
  expect(reports[2]).toEqual({ userId: 'u2804', fllowUserId: 'u2701', reason: '1' })
})
