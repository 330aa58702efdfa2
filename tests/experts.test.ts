/*
 * Works the pages of lawyers and counsellors in a browser page, and compares what they show with
 * what they send to the server. The tests open a page through asLawyer or asCounsellor, which pair
 * a login with the expert's id in storage, and then go on by the helpers of steps. Where the exact
 * call matters, sentBy catches its body while a step runs. Where the server has to refuse or time
 * has to stand still, a route or a clock is put into the page first.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { arrives, button, content, field, pickFiles, row, shows, tap, type } from './steps'
import { useApp } from './useApp'

const { phone } = useApp()

/**
 * The tests use before for what must be in place when the page starts, such as routes and the
 * clock; set up later, they would miss the first calls.
 */
const asLawyer = (page: string, before?: (page: Page) => unknown) =>
  phone({ as: '13800002012', stored: { lawyerId: 'l301' }, density: 1, path: `/pages/lawyerItem/${page}`, before })
const asCounsellor = (page: string, as = '13800002013', doctorId = 'd401') =>
  phone({ as, stored: { doctorId }, density: 1, path: `/pages/heartCareExpert/${page}` })

const pickPicture = (page: Page, name: string | RegExp, picture = 'han') =>
  pickFiles(page, name, `backend/media/experts/${picture}.webp`)

/** The body of the call that a step leads to. */
async function sentBy(page: Page, address: RegExp, step: () => Promise<unknown>): Promise<unknown> {
  // The wait is begun ahead of the step, as the array is evaluated in order. A request sent during
  // the step would be missed by a wait that started after it.
  const [request] = await Promise.all([page.waitForRequest(address), step()])
  return request.postDataJSON()
}

/**
 * The match is exact, so that an option which merely contains the text isn't taken for it.
 */
const choose = (page: Page, text: string) => page.getByRole('dialog').getByText(text, { exact: true }).click()

test('a lawyer is asked for her profile until it is complete', async () => {
  const page = await phone({ as: '13800002403', density: 1, path: '/pages/lawyerItem/indexNew/indexNew' })
  await tap(page, '去完善')
  await pickPicture(page, /^头像/)
  await shows(page, '上传成功')
  await tap(page, '返回')
  await tap(page, '去完善')

  await tap(page, /^执业年限/)
  // The choice is saved at once, without a tap on 保存, and goes out as the number 11 instead of its
  // text.
  const years = await sentBy(page, /modifyLawyerInfo/, () => choose(page, '1年以下'))
  expect(years).toEqual({ id: 'l304', operator: 'l304', workYear: 11 })

  await tap(page, /^联系方式/)
  // This number begins with 119 and is refused, and the field stays open for another. The one
  // beginning with 199 goes through, and the body then holds just the id and the phone.
  await type(page, '手机号', '11900002403')
  await tap(page, '保存')
  await shows(page, '手机号码有误，请重填')
  await type(page, '手机号', '19900002403')
  expect(await sentBy(page, /modifyLawyerInfo/, () => tap(page, '保存'))).toEqual({ id: 'l304', phone: '19900002403' })

  // The signs &, # and % have a meaning of their own in an address. Carried from page to page in
  // one without being encoded, the text would be cut or changed.
  const intro = '劳动 & 社保 #1，胜诉率 90%'
  await tap(page, /^个人简介/)
  await type(page, '个人简介', intro)
  await tap(page, '保存')
  await tap(page, /^个人简介.*90%/)
  expect(await field(page, '个人简介').inputValue()).toBe(intro)
  await tap(page, '返回')
  // The changed number has to show in the profile before the way back goes on to the page that
  // asked for it.
  await row(page, '联系方式 19900002403').waitFor()
  await tap(page, '返回')
  await shows(page, '执业一年以下')
  // count() doesn't wait, so the line before it has to: by then the page has drawn the new
  // profile, and a missing button means something.
  expect(await button(page, '去完善').count()).toBe(0)
})

test("a counsellor's labels are at most three, and are saved in the order of their choice", async () => {
  const page = await asCounsellor('personalInfor/personalInfor')
  await tap(page, /^擅长标签/)
  await tap(page, '保存')
  await shows(page, '请选择擅长标签')
  // The first three are taken and the fourth, 婚恋情感, is refused. The second tap on 情绪调节 takes it
  // off again, which makes room for 职场压力 at the end. That leaves 人际交往, 亲子关系 and 职场压力, or
  // pt6,pt5,pt1; sorted ids would read pt1,pt5,pt6.
  for (const label of ['人际交往', '情绪调节', '亲子关系', '婚恋情感', '情绪调节', '职场压力']) await tap(page, label)
  await shows(page, '最多选三项')
  const saved = await sentBy(page, /modifyDoctorInfo/, () => tap(page, '保存'))
  expect(saved).toEqual({ id: 'd401', operator: 'd401', userId: 'u2013', caseLabelIds: 'pt6,pt5,pt1' })
  await button(page, /^擅长标签.*人际交往/).waitFor()
})

test('a counsellor without a picture gives one of 200 pixels', async () => {
  const page = await asCounsellor('index?type=1', '13800002503', 'd404')
  await pickPicture(page, '去完善')
  await tap(page, '使用')
  await shows(page, '头像上传成功！')
  // The home closes by itself.
  await page.waitForURL(({ pathname }) => !pathname.includes('heartCareExpert'))
  // A full load makes the page ask the server for the portrait, so nothing kept in memory can
  // stand in for it.
  await page.goto(new URL('/pages/heartCareExpert/myhomePage/myhomePage', page.url()).href)
  const portrait = button(page, '头像').locator('img')
  // naturalWidth is the width of the file itself, whatever the layout makes of it. It is 0 until
  // the picture has loaded, hence the poll.
  await expect.poll(() => portrait.evaluate((img: HTMLImageElement) => img.naturalWidth)).toBe(200)
})

test("what a counsellor has typed for one member doesn't go to the next", async () => {
  const page = await asCounsellor('news/news?type=1')
  const answer = (text: string) =>
    page.getByRole('article').filter({ hasText: text }).getByRole('button', { name: '回复' }).click()
  await answer('催婚')
  await type(page, '回复内容', '先听听父母在担心什么')
  // Under a keyboard that is up, the first tap only puts it away.
  await answer('拖拉')
  // The next tap must wait until the reply box is gone, or it could again be spent on putting the
  // keyboard away.
  await button(page, '发送').waitFor({ state: 'detached' })
  await answer('拖拉')
  // Sending at once shows that the box is empty: a draft left over from the first member would be
  // sent to the second here.
  await tap(page, '发送')
  await shows(page, '请输入回复内容！')
  await type(page, '回复内容', '把作业分成小段试试')
  await tap(page, '发送')
  // The answered question leaves the list, while the one with the abandoned draft stays.
  await page.getByText('拖拉').waitFor({ state: 'detached' })
  await shows(page, '催婚')
})

test('a consultation that its member has ended meanwhile can be closed, though the service no longer tells of it', async () => {
  const page = await asCounsellor('mysearchRecord/mysearchRecord')
  await tap(page, /匿名用户.*不想让同事知道/)
  await tap(page, '继续咨询')
  await field(page, '消息').waitFor()
  // Both routes come only now, when the chat is already open. The ending is refused with code 1
  // and the query finds no running consultation, so the page has to conclude from the two that it
  // is over.
  await page.route('**/doctorEvaluateCase', route => route.fulfill({ json: { code: 1, msg: '咨询已结束' } }))
  await page.route('**/queryDoingCase', route => route.fulfill({ json: { code: 0, data: null } }))
  await tap(page, '结束咨询')
  await tap(page, '确定')
  await shows(page, '匿名咨询结束')
  expect(await field(page, '消息').count()).toBe(0)
})

test('a lawyer hears why a consultation has no chat yet, and finds it ended in its record and in the list', async () => {
  // The handler of the socket connects to no server, so the socket stays silent and no push can
  // bring the group to the page.
  const page = await asLawyer('mysearchRecord/mysearchRecord', async page => {
    // This phone knows of no group by itself.
    await page.routeWebSocket(/\/mc\/ws/, () => {})
    const refusal = { code: 404, msg: '没有找到这次咨询的群组' }
    // With times: 1 the first call alone is refused. The second tap on 继续咨询 reaches the real
    // server and opens the chat.
    await page.route('**/queryGroupIdBySid', route => route.fulfill({ json: refusal }), { times: 1 })
  })
  await tap(page, /^工资报酬.*咨询中/)
  await tap(page, '继续咨询')
  await shows(page, '没有找到这次咨询的群组')
  await tap(page, '继续咨询')
  await tap(page, '结束咨询')
  await type(page, '结束原因', '已转线下处理')
  await tap(page, '确定')
  await arrives(page, '/pages/lawyerItem/newChat/newChat_1')
  await button(page, '继续咨询').waitFor({ state: 'detached' })
  await tap(page, '返回')
  await button(page, /^工资报酬.*已完结/).waitFor()
})

test('a report is asked for by its month alone, and never for one to come', async () => {
  // A fixed day in March keeps the months below the same whenever the test runs.
  const page = await asLawyer('dataCenter/dataCenter', page => page.clock.install({ time: '2027-03-15T12:00+08:00' }))
  await expect.poll(() => page.getByText('采纳率').count()).toBe(2)
  async function pickMonth(from: string, key: string) {
    await tap(page, from)
    await page.getByRole('spinbutton', { name: '月' }).press(key)
    await tap(page, '确认')
  }
  // One step up from March gives February. The body has '2', with neither a year nor a leading
  // zero, though the button then says 02月.
  expect(await sentBy(page, /gather/, () => pickMonth('3月', 'ArrowUp'))).toEqual({ operator: 'l301', month: '2' })
  await pickMonth('02月', 'ArrowDown')
  // The step before went from February back to March, which is allowed. This one would lead to
  // April, past the clock's month, and is refused, so the button keeps March.
  await pickMonth('03月', 'ArrowDown')
  await shows(page, '选择月份不能大于当前月份')
  await button(page, '3月').waitFor()
})

test("a post's pictures are put in order by dragging", async () => {
  const page = await asLawyer('sendDynamic/sendDynamic')
  const tiles = content(page).getByAltText(/可拖动排序/)
  const order = () => tiles.evaluateAll(all => all.map(tile => tile.getAttribute('src')))
  for (const picture of ['han', 'fang', 'gu']) await pickPicture(page, '添加图片', picture)
  await tiles.nth(2).waitFor()
  const [first, second, third] = await order()
  await tiles.first().dragTo(tiles.last())
  // The dragged picture goes to the end and the others move up: 1, 2, 3 becomes 2, 3, 1. A mere
  // exchange of the two would give 3, 2, 1.
  expect(await order()).toEqual([second, third, first])
  // The number in the name follows the new order, so the second picture is now the one that was
  // added third.
  await tap(page, '删除第2张图片')
  expect(await order()).toEqual([second, first])
})
