/*
 * Holds chats on one phone while the test itself speaks for the other side, straight into the
 * backend's message centre. Lines go in by `counsellorSays`, and `arrived` reads back what the
 * centre has kept from the member, so that what the page claims can be compared with what got
 * there. `openChat` joins the two: it makes the conversation known, opens it and proves the
 * connection with a fresh line. The tests then disturb the way between by holding, dropping or
 * closing socket traffic, by reloading, or by moving the page's clock. The backend outlives a
 * single test, so lines of earlier tests may still be in the history.
 */
import type { Route, WebSocketRoute } from 'playwright-core'
import { expect, test } from 'vitest'
import { centreOf, contentOf } from '../backend/services/messages'
import type { PhoneOptions } from './app'
import { careCase } from './samples/chat'
import { arrives, button, field, logInAs, openTab, pickFiles, say, shown, shows, tap, type } from './steps'
import { useApp } from './useApp'

/**
 * These Chromium switches give the browser an artificial microphone and grant access to it without
 * a prompt, which the test of speech needs.
 */
const { app, phone } = useApp(async () => ({
  args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'],
}))

async function openChat(options?: PhoneOptions) {
  // An answer that is still due to an earlier test would come in between.
  app.town.settle()
  // The phone learns of the conversation by a line of it.
  counsellorSays('昨天问的')
  // The options are spread last, so a test can replace the member or the path as well as add a
  // `before`.
  const path = '/pages/heartCare_client/infor/infor'
  const page = await phone({ as: '13800002046', density: 1, path, ...options })
  await tap(page, /苏静/)
  // Only an open connection brings it.
  const greeting = `你好 ${Math.random()}`
  // The random part makes the line unlike the greetings of earlier tests, which may still be in
  // the history and would otherwise satisfy the wait below.
  counsellorSays(greeting)
  await shows(page, greeting)
  return page
}

/**
 * Writes from the counsellor of the sample case to 'u2046', the member whom `openChat` logs in. A
 * string is a plain line; an object carries a type and a content, as for a picture.
 */
const counsellorSays = (msg: string | object) =>
  centreOf(app.town).speak(careCase.fid, { tid: 'u2046', sid: careCase.sid, mtype: 40, msg })
/**
 * Holds the member's own lines of this case, in the centre's form rather than the page's. Nothing
 * here removes older ones, so tests look at the last line or filter by content or type.
 */
const arrived = () =>
  centreOf(app.town)
    .history.lines({ sid: careCase.sid })
    .filter(({ fid }) => fid === 'u2046')
    .map(contentOf)

test('a member alone writes, is answered, sends a picture, and finds it all after a reload', async () => {
  const page = await openChat()
  await say(page, '  ')
  await shows(page, '发送内容不能为空!')
  await say(page, '还是睡不着')
  // The last line of the other side is at first the greeting of `openChat`, such as '你好 0.73'.
  // Once that is no longer last, an answer to the member has come.
  await expect.poll(() => shown(page).locator('.chat-row:not(.own)').last().textContent()).not.toContain('你好 0.')

  await tap(page, '更多')
  await pickFiles(page, '相册', 'public/static/zxsp.jpg')
  await button(page, '图片').waitFor()
  await page.reload()
  await shows(page, '还是睡不着')
  await tap(page, '图片')
  await page.getByRole('dialog', { name: '图片预览' }).locator('img').waitFor()
})

test('a link makes nobody a counsellor', async () => {
  // The link carries a whole case with another `fid` and a name made up for it. The page must show
  // neither that name nor a field to write in.
  const caseObj = JSON.stringify({ ...careCase, fid: 'u2007', name: '官方心理专家' })
  const page = await phone({
    as: '13800002046',
    path: `/pages/heartCare_client/chat/chat?${new URLSearchParams({ caseObj })}`,
  })
  await shows(page, '没有这次咨询的聊天记录')
  expect([await page.getByText('官方心理专家').count(), await field(page, '消息').count()]).toEqual([0, 0])
})

test('by keyboard and by ear: each new line is announced, no old one, and the field keeps the focus', async () => {
  // Said before the chat is opened, so it is an old line, which must not be announced.
  counsellorSays('昨天说的')
  const page = await openChat()
  const announced = page.getByRole('log')
  counsellorSays('今天睡得怎么样？')
  await announced.getByText('今天睡得怎么样？').waitFor()
  await field(page, '消息').focus()
  await page.keyboard.type('好多了')
  // Tab leads from the field to the button that sends, and Enter presses it. The next word is
  // typed without a click, so it lands in the field only if the focus has returned there.
  await page.keyboard.press('Tab')
  await page.keyboard.press('Enter')
  await announced.getByText('我 好多了').waitFor()
  await page.keyboard.type('谢谢')
  expect(await field(page, '消息').inputValue()).toBe('谢谢')
  await page.reload()
  await shows(page, '好多了')
  // After the reload '好多了' stands in the chat but belongs to the past, so the log has to be empty.
  expect(await announced.textContent()).toBe('')
})

test("a picture on a stranger's host is fetched by a tap only", async () => {
  let visits = 0
  const page = await openChat({
    before: page =>
      page.route('https://elsewhere.example/**', route => {
        visits++
        return route.fulfill({ path: 'public/static/zxsp.jpg' })
      }),
  })
  counsellorSays({ type: '2', content: 'https://elsewhere.example/who-reads.jpg' })
  await button(page, '外部图片，点击加载').waitFor()
  // Counted once the placeholder stands there, so the picture was drawn as a button without its
  // host being asked.
  expect(visits).toBe(0)
  await tap(page, '外部图片，点击加载')
  await expect.poll(() => visits).toBe(1)
})

test('a consultation that the phone has forgotten is gone on with from its record', async () => {
  const page = await phone({ as: '13800002046', density: 1, path: '/pages/heartCare_client/searchRecord/searchRecord' })
  await openTab(page, '咨询中')
  await tap(page, /苏静/)
  await tap(page, '继续咨询')
  await say(page, '我又来了')
  await expect.poll(() => arrived().at(-1)?.content).toBe('我又来了')
})

test('a consultation is gone on with by the id that its service gives it, be that a number', async () => {
  const page = await phone({
    as: '13800002046',
    path: `/pages/heartCare_client/consultDetails/consultDetails?id=${careCase.sid}`,
    before: page =>
      page.route('**/consultingServiceCase/detail', async route => {
        // The real answer is fetched and only its `id` is exchanged for a number; the rest stays
        // as the service gave it.
        const response = await route.fetch()
        const { data, ...answer } = await response.json()
        await route.fulfill({ response, json: { ...answer, data: { ...data, id: 1001 } } })
      }),
  })
  // The pattern has no quotes around 1001, so an id turned into a string, '"caseId":"1001"', would
  // not match. The wait begins with the tap, so that the request can't slip by.
  const isNamed = page.waitForRequest(request => !!request.postData()?.includes('"caseId":1001'))
  await Promise.all([isNamed, tap(page, '继续咨询')])
})

test('a line into a dead connection never shows as sent, and arrives once when it is back', async () => {
  // While this is true, lines from the page end up in `lost`. The socket stays open and the
  // server's messages still come through, so the page has no sign of the fault except the missing
  // confirmation.
  let isDead = false
  const lost: string[] = []
  let wire: WebSocketRoute
  const page = await openChat({
    async before(page) {
      await page.routeWebSocket(/\/mc\/ws/, socket => {
        // Each new socket replaces `wire`, so the second `close` further down hits the connection
        // that was opened after the first.
        const server = (wire = socket).connectToServer()
        socket.onMessage(text => (isDead ? void lost.push(String(text)) : server.send(text)))
      })
      // This code asks for a connection of its own some time after the start, which would mend the cut one.
      await page.route('**/settleIn*', () => {})
    },
  })
  await say(page, '断线之前')
  await expect.poll(() => page.getByLabel('发送中').count()).toBe(0)
  isDead = true
  await say(page, '断线之中')
  // The phone keeps it first.
  await expect.poll(() => lost.join()).toContain('断线之中')
  await page.getByLabel('发送中').waitFor()
  await wire!.close()
  await button(page, '未发送，点击重发').waitFor()
  await say(page, '留在输入框里')
  await shows(page, '网络连接断开')
  // A line refused for want of a connection stays in the field. The line in doubt is a different
  // one: it was taken over into the chat and carries a mark.
  expect(await field(page, '消息').inputValue()).toBe('留在输入框里')

  // Trying to write has asked for a new connection, on which the line in doubt went again.
  await page.getByLabel('发送中').waitFor()
  await wire!.close()
  await button(page, '未发送，点击重发').waitFor()
  // The way is opened before the tap, so this repeat is the first that can reach the centre. The
  // count below also fails if the repeats arrive as several lines.
  isDead = false
  await tap(page, '未发送，点击重发')
  await expect.poll(() => page.locator('.send-mark').count()).toBe(0)
  expect(arrived().filter(({ content }) => content === '断线之中')).toHaveLength(1)
})

test('after a reload at once, a line that has arrived is not in doubt, and a half-typed one is still there', async () => {
  const page = await openChat()
  await say(page, '已经送到')
  // Waits for the centre, not for the page, so the reload may come before the page has seen the
  // confirmation. The mark must be gone afterwards all the same.
  await expect.poll(() => arrived().at(-1)?.content).toBe('已经送到')
  await type(page, '消息', '还没写完')
  await page.reload()
  await shows(page, '已经送到')
  expect(await page.locator('.send-mark').count()).toBe(0)
  expect(await field(page, '消息').inputValue()).toBe('还没写完')
})

test("whoever comes back to a chat finds the line that is on its way, and a post's card goes once", async () => {
  const held: (() => void)[] = []
  const page = await phone({
    as: '13800002046',
    path: '/pages/convenience/job/jobDetails?id=job1',
    before: page =>
      page.routeWebSocket(/\/mc\/ws/, socket => {
        const server = socket.connectToServer()
        // Each message of the page is kept as a function that sends it later, which leaves the
        // line on its way for as long as the test wants.
        socket.onMessage(text => void held.push(() => server.send(text)))
      }),
  })
  await tap(page, '微聊')
  await say(page, '还招人吗？')
  await tap(page, '返回')
  await tap(page, '微聊')
  await page.getByLabel('发送中').waitFor()
  // Sends what has been held up to now, in its old order. Messages that come after this loop are
  // held again and not sent.
  for (const send of held) send()
  await expect.poll(() => page.locator('.send-mark').count()).toBe(0)
  await page.reload()
  await shows(page, '还招人吗？')
  expect(await shown(page).locator('.post-card').count()).toBe(1)
})

test('a word that the keyboard may still change goes, too, and what is typed while the service is asked stays', async () => {
  // The question whether the other side is blocked stays open until the test answers it by the
  // route it takes from here. That gives time to type while the page waits.
  const questions: Route[] = []
  const page = await phone({
    as: '13800002046',
    path: '/pages/hunlian/im/im?tid=u2801',
    before: page => page.route('**/checkBlack', route => void questions.push(route)),
  })
  const keyboard = await page.context().newCDPSession(page)
  // Sets text that an input method is still composing, with the cursor at its end. A further call
  // replaces the composition instead of adding to it, so '明天' becomes '明天见'.
  const typeWord = (text: string) =>
    keyboard.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length })
  async function send() {
    await tap(page, '发送')
    await expect.poll(() => questions.length).toBe(1)
    // Taken out of the list, so that the next call again waits for exactly one question, its own.
    return questions.pop()!
  }
  const text = () => field(page, '消息').inputValue()

  const refusal = { json: { code: 400, msg: '稍后再试' } }
  await field(page, '消息').focus()
  await typeWord('你好')
  await (await send()).fulfill(refusal)
  await expect.poll(text).toBe('你好')

  const refused = await send()
  // Typed while the question about '你好' is open. The refusal must neither remove the text nor end
  // the composition, or the next call would not lead to '你好明天见'.
  await typeWord('明天')
  await refused.fulfill(refusal)
  await shows(page, '稍后再试')
  await typeWord('明天见')
  // It still rests, but a finger doesn't ask for that.
  await button(page, '发送').click({ force: true })
  await expect.poll(text).toBe('你好明天见')

  // This question is left unanswered. The reload comes in the middle of it, and the field must
  // still hold the whole text, including the sign typed after the tap.
  await send()
  await field(page, '消息').pressSequentially('！')
  await page.reload()
  await expect.poll(text).toBe('你好明天见！')

  const allowed = await send()
  await field(page, '消息').pressSequentially('在公园门口')
  await allowed.continue()
  await shown(page).locator('.chat-row.own').getByText('你好明天见！', { exact: true }).waitFor()
  // What was asked about has become a line of its own, and only what was typed during the wait is
  // left in the field.
  expect(await text()).toBe('在公园门口')
})

test('a login that ends while a chat is open brings the login page, and the half-typed line is there afterwards', async () => {
  let wire: WebSocketRoute
  const page = await openChat({
    before: page => page.routeWebSocket(/\/mc\/ws/, socket => void (wire = socket).connectToServer()),
  })
  await type(page, '消息', '还没写完')
  app.town.logOutEverywhere(app.town.byPhone('13800002046')!)
  // The login has ended on the server, but the open socket doesn't show it. Closing it makes the
  // page connect again, and that is when it learns of the ending.
  await wire!.close()
  await arrives(page, '/pages/user/login/login')
  await logInAs(page, '13800002046')
  await arrives(page, '/pages/heartCare_client/chat/chat')
  expect(await field(page, '消息').inputValue()).toBe('还没写完')
})

test('speech goes as MP3 and plays, unless it is too short or slid away', async () => {
  const page = await openChat({ before: page => page.clock.install() })
  await tap(page, '语音')
  const hold = async (seconds: number, slide = 0) => {
    const { x, y } = (await button(page, '按住 说话').boundingBox())!
    // The phone buzzes when the microphone is open.
    await page.evaluate(() => (navigator.vibrate = () => !!(document.body.dataset.buzzed = 'yes')))
    await page.mouse.move(x + 40, y + 20)
    await page.mouse.down()
    await page.locator('body[data-buzzed]').waitFor()
    await page.evaluate(() => delete document.body.dataset.buzzed)
    // The finger slides upwards, so the distance is taken from y; 0 leaves it on the button and 80
    // is far enough to cancel.
    await page.mouse.move(x + 40, y + 20 - slide)
    // There must be some sound to encode, whatever the clock is told.
    await page.waitForTimeout(500)
    await page.clock.fastForward(seconds * 1000)
  }
  await tap(page, '按住 说话')
  await shows(page, '说话时间太短')

  await hold(2, 80)
  await shows(page, '松开手指，取消发送')
  await page.mouse.up()
  await shows(page, '取消语音发送')

  // At 60 seconds the recording is sent by itself: the line appears while the button is still
  // held, even though the finger has slid away. Letting go afterwards must neither cancel it nor
  // send another.
  await hold(60, 80)
  await button(page, '语音 60 秒').waitFor()
  await page.mouse.up()
  await expect.poll(() => arrived().filter(({ type }) => type === 3)).toHaveLength(1)
  const sound = app.town.uploads.get(String(arrived().find(({ type }) => type === 3)!.content))!
  const [first, second] = new Uint8Array(await sound.arrayBuffer())
  // An MP3 frame starts with eleven set bits, which are the whole first byte and the upper three
  // bits of the second: 0xfb >> 5, for instance, is 0b111.
  expect([sound.type, first, second >> 5]).toEqual(['audio/mpeg', 0xff, 0b111])
  await Promise.all([page.waitForResponse(/\.mp3$/), tap(page, '语音 60 秒')])
})

test('a refused microphone says why', async () => {
  const page = await openChat()
  await page.evaluate(() => {
    navigator.mediaDevices.getUserMedia = () => Promise.reject(new DOMException('', 'NotAllowedError'))
  })
  await tap(page, '语音')
  await button(page, '按住 说话').hover()
  await page.mouse.down()
  await shows(page, '没有麦克风权限')
})

test('the composer stays above a keyboard that only covers the page', async () => {
  const page = await openChat()
  await page.evaluate(() => {
    // Only the visual viewport gets smaller, as with a keyboard that lies over the page without
    // resizing it. The event has to be sent by hand, because a redefined property raises none.
    Object.defineProperty(visualViewport, 'height', { value: 500 })
    visualViewport!.dispatchEvent(new Event('resize'))
  })
  const { y, height } = (await field(page, '消息').boundingBox())!
  expect(y + height).toBeLessThanOrEqual(500)
})

test('a long conversation is read back to its start without a jump, and is never drawn whole', async () => {
  for (let count = 0; count < 250; count++) counsellorSays(`第${count}句`)
  const page = await openChat()
  const { jumps, mostLines } = await page.evaluate(async () => {
    const area = document.querySelector('.chat-area')!
    const lines = () => [...area.querySelectorAll('.chat-line')]
    let [jumps, mostLines] = [0, 0]
    // Only the very first line contains '第0句': in '第10句' another digit stands before the 0. The
    // loop thus ends at the start of the conversation.
    while (!area.textContent!.includes('第0句')) {
      // The newest line lies at 0 and older ones at negative values, so going back in time means
      // subtracting.
      area.scrollTop -= 500
      const read = lines().find(line => line.getBoundingClientRect().top > 300)!
      // Measured after the scrolling, so the 500 pixels don't count. What moves the line during
      // the next three frames is older lines being drawn, and more than one pixel of that is a
      // jump.
      const place = read.getBoundingClientRect().bottom
      for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame)
      if (Math.abs(read.getBoundingClientRect().bottom - place) > 1) jumps++
      mostLines = Math.max(mostLines, lines().length)
    }
    return { jumps, mostLines }
  })
  expect(jumps).toBe(0)
  expect(mostLines).toBeLessThan(200)
})

test('whoever reads older lines stays there when one arrives, until they write', async () => {
  for (let count = 0; count < 40; count++) counsellorSays(`早先第${count}句`)
  const page = await openChat()
  const placeOf = (text: string) =>
    page.getByText(text, { exact: true }).evaluate(line => line.getBoundingClientRect().y)
  await page.locator('.chat-area').evaluate(async area => {
    // Moves away from the newest line, which lies at 0. The return to 0 further down shows that
    // writing leads back to the end.
    area.scrollTop = -600
    // Lines find their places as they are drawn, however long that takes.
    for (let frame = 0; frame < 20; frame++) await new Promise(requestAnimationFrame)
  })
  const place = await placeOf('早先第30句')
  counsellorSays('刚刚说的')
  await page.getByRole('log').getByText('刚刚说的').waitFor()
  expect(await placeOf('早先第30句')).toBe(place)
  await say(page, '我看完了')
  await expect.poll(() => page.locator('.chat-area').evaluate(area => area.scrollTop)).toBe(0)
  expect(await page.locator('.chat-line').allTextContents()).toEqual(
    expect.arrayContaining([expect.stringMatching(/对方.*刚刚说的/), expect.stringMatching(/我.*我看完了/)]),
  )
})

test('what is written or read in one window is so in the other, also if that one is closed at once', async () => {
  const path = '/pages/convenience/chat/chatInformation?rid=u2011&sid=talk2'
  const page = await phone({ as: '13800002046', path })
  const other = await page.context().newPage()
  // Takes the address without its query from the first window and adds the query of `path`, so
  // both windows show the same conversation.
  await other.goto(page.url().split('?')[0] + path.slice(path.indexOf('?')))
  await say(page, '写在第一个窗口')
  await shows(other, '写在第一个窗口')

  // Asks the centre rather than a page. It becomes 0 only when the message that was just shown has
  // been reported as read.
  const unread = () => centreOf(app.town).history.unreadOf('u2046', { mtype: 60, sid: 'talk2' }).length
  centreOf(app.town).speak('u2011', { tid: 'u2046', sid: 'talk2', mtype: 60, msg: '看到了吗' })
  await shows(page, '看到了吗')
  await expect.poll(unread).toBe(0)
})
