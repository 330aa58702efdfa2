/*
 * Follows coupons and cash cards from the claim to the write-off, mostly with two phones on one
 * back-end: the member's, which shows a code, and the till's, which reads it. The helpers hand
 * that code from one screen to the other. Calls are lost, held back or answered falsely in
 * between, to show that each charge counts once and that both sides learn how it ended. The
 * remaining tests cover favourites, odd answers and the member card.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import {
  arrives,
  button,
  content,
  field,
  loseAnswer,
  outcomeOf,
  pickFiles,
  shown,
  shows,
  sign,
  stored,
  tap,
  type,
} from './steps'
import { useApp } from './useApp'

const { app, phone } = useApp()
const wallet = '/pages/puhui/my_kabao_list/my_kabao_list'
const coupons = '/pages/puhui/my_youhuijuan/my_youhuijuan?froms=my'
const activity = (id: string) => `/pages/puhui/hdyh_article/hdyh_article?detailId=${id}&types=10`

const popup = (page: Page) => page.locator('dialog[open]')
/**
 * The words are matched as part of the card's text and must fit a single card on the page, as a
 * tap on several matches fails.
 */
const coupon = (page: Page, words: string) => shown(page).locator('.coupon, .cash-card').filter({ hasText: words })
const tapCoupon = (page: Page, words: string) => coupon(page, words).getByRole('button').last().click()

/** The phone is taken out again, and the coupons are asked for anew. */
async function takeOut(page: Page) {
  // Waiting for the answer begins before the event is sent, or a quick answer would be missed and
  // the wait would run out.
  const isRenewed = page.waitForResponse('**/cardbag/app/queryPage')
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await isRenewed
}

async function openTill() {
  const till = await phone({ as: '13800002011', path: '/pages/tabbar/tabbar4' })
  await tap(till, '商家核销')
  return till
}

/** Claims the coupon on the open activity, and goes on to where it is kept. */
async function claim(page: Page, words: string, greeting = '恭喜您，领取成功!') {
  await tapCoupon(page, words)
  await shows(page, greeting)
  await tap(page, '确定')
  await coupon(page, words).getByRole('button', { name: '立即使用' }).click()
  // Coupons and cash cards are kept on different pages, so either address will do.
  await page.waitForURL(/my_youhuijuan|my_kabao_list/)
}

/** The till decodes what the member's screen shows; gives the code that stands under it. */
async function scan(till: Page, member: Page) {
  // The picture is what the member's screen really draws, so a code that is too small or cut off
  // fails here just as it would at a counter.
  const buffer = await popup(member).screenshot()
  await tap(till, '扫码核销')
  await pickFiles(till, '相册', { name: 'screen.png', mimeType: 'image/png', buffer })
  return /\d{19}/.exec(await popup(member).innerText())![0]
}

/**
 * Returns without waiting for the result, since callers expect different ones: the pop-up for an
 * amount, a refusal, or a notice that the coupon is used.
 */
async function lookUp(till: Page, code: string) {
  await type(till, '券码', code)
  await tap(till, '确认')
}

/**
 * The amount is left out for coupons with a fixed value. The tap in the corner falls outside the
 * pop-up and clears the way for the next look-up.
 */
async function writeOff(till: Page, amount?: string) {
  if (amount) await popup(till).getByRole('textbox').fill(amount)
  await tap(till, '确认核销')
  await shows(till, '核销成功')
  await till.mouse.click(5, 5)
}

// `words` finds the card on the member's side, and `reads` is what the till says about the same
// coupon. Only the percentage coupon needs the amount of the bill.
test.for([
  { as: '13800002007', id: 'a103', words: '￥20', reads: '20元' },
  { as: '13800002012', id: 'a103', words: '满199元可用', reads: '满199减40' },
  { as: '13800002016', id: 'b207', words: '满100赠15', reads: '满100赠15' },
  { as: '13800002015', id: 'b206', words: '生鲜可用', reads: '8.5折', amount: '86.4' },
])('the coupon of $reads is claimed, scanned, written off once, and recorded on both sides', async sample => {
  const [member, till] = await Promise.all([phone({ as: sample.as, path: activity(sample.id) }), openTill()])
  await claim(member, sample.words)
  await tapCoupon(member, sample.words)
  const code = await scan(till, member)
  await shows(till, `券内容：${sample.reads}`)
  await writeOff(till, sample.amount)
  // The code was good a moment ago, so the refusal can only come from the write-off just made.
  await lookUp(till, code)
  await shows(till, '该券已被核销，不能重复使用')

  await tap(member, '关闭')
  await shows(member, '您尚无此活动的有效优惠券可用!')
  await tap(member, '使用记录')
  await coupon(member, sample.words).waitFor()
  await tap(till, '核销统计')
  await tap(till, /店员孙丽华/)
  await shows(till, `券码：${code}`)
})

test('a member writes a coupon off alone, whatever happens to the answer, is led to the wallet app, and waits for an early one until the next morning', async () => {
  const page = await phone({ as: '13800002007', path: activity('a101') })
  await claim(page, '热拿铁')
  // The whole coupon takes the tap, for as long as a finger needs.
  await coupon(page, '热拿铁').getByText('核销地址').click({ force: true, delay: 100 })
  await loseAnswer(page, 'writeOffCouponSelf')
  // The list is renewed while the question is still open, and the question must outlive that: the
  // next line answers it.
  await takeOut(page)
  await tap(page, '确定')
  await shows(page, '核销成功')
  await shows(page, '您尚无此活动的有效优惠券可用!')

  const holder = await phone({ as: '13800002046', path: coupons })
  expect(await outcomeOf(coupon(holder, '联赛门票').getByRole('button'))).toBe('未到核销时间!')
  // Fetches the real answer and changes only the status, from the one that is refused as too early
  // to the one that can be used. So the morning comes without touching a clock.
  await holder.route('**/cardbag/app/queryPage', async route => {
    const response = await route.fetch()
    const nextMorning = (await response.text()).replaceAll('"cardStatus":5', '"cardStatus":1')
    await route.fulfill({ response, body: nextMorning })
  })
  await takeOut(holder)
  await coupon(holder, '联赛门票').getByRole('button', { name: '立即使用' }).waitFor()
  // Here 'popup' is Playwright's name for a new window, not the dialog that the helper of that
  // name finds. The wait has to start before the tap that opens it.
  const [download] = await Promise.all([holder.waitForEvent('popup'), tapCoupon(holder, '小满家常菜')])
  await download.getByRole('heading', { name: '下载钱包应用' }).waitFor()
})

test('a virtual coupon is grabbed, copied, and found again in the records', async () => {
  const page = await phone({ as: '13800002007', path: activity('a110') })
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await claim(page, '话费充值券', '抢券成功')
  await tapCoupon(page, '话费充值券')
  const code = await popup(page).locator('strong').innerText()
  await tap(page, '复制')
  await tap(page, '确定')
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(code)
  await tap(page, '查看券码')
  await shows(page, code)
})

test('of two who grab the last coupon together, one gets it and the other hears why not', async () => {
  const rivals = await Promise.all(['13800002007', '13800002012'].map(as => phone({ as, path: activity('a112') })))
  // Both must have seen the last one on offer before either taps; otherwise the slower phone might
  // be refused by its own screen and there would be no race.
  await Promise.all(rivals.map(page => shows(page, '剩余张数：1张')))
  const outcomes = await Promise.all(rivals.map(page => outcomeOf(button(page, '立即抢券'))))
  const refusal = '来晚一步，已经被抢完了'
  // Who wins is open, so the outcomes are sorted before they are compared. The loser is then found
  // by the refusal, and its page must have come down to 0.
  expect(outcomes.toSorted()).toEqual(['恭喜您，抢券成功!', refusal])
  await shows(rivals[outcomes.indexOf(refusal)], '剩余张数：0张')
})

test('every charge of a cash card is made once and waits to be signed, whatever happens to the answer and the app', async () => {
  const [member, till] = await Promise.all([phone({ as: '13800002014', path: activity('a108') }), openTill()])
  await claim(member, '实物兑换卡')
  await tap(member, '立即使用')
  const code = await scan(till, member)
  await popup(till).getByRole('textbox').fill('12.345')
  await tap(till, '确认核销')
  await shows(till, '小数点后最大位数为2位')
  // The refused 12.345 leaves the pop-up open, so the new amount simply replaces it without
  // another look-up.
  await writeOff(till, '68.1')

  await shows(member, '-68.1')
  expect(await outcomeOf(button(member, '确认消费'))).toBe('请先上传签名!')
  await tap(member, '请手写签名')
  await sign(member)
  await tap(member, '生成签名')
  await button(member, /我的签名/).waitFor()
  await tap(member, '确认消费')
  await arrives(member, wallet)

  await tap(member, '返回')
  await shows(member, '活动内容')
  // Unlike a coupon, a cash card stays good after a charge, so the same code is looked up again.
  // The member has left the charging page by now, and what follows has to wait.
  await lookUp(till, code)
  await writeOff(till, '0.1')
  await lookUp(till, code)
  await loseAnswer(till, 'writeOffCoupon')
  await popup(till).getByRole('textbox').fill('0.2')
  await tap(till, '确认核销')
  await shows(till, '可能已经成功')
  // The card held 300: 300 - 68.1 - 0.1 = 231.8, and 0.2 less is 231.6. The balances tell the
  // clerk that the charge went through although its answer was lost.
  await shows(till, '核销前卡内余额231.8元，现在卡内余额231.6元')

  // The key begins with the owner's id. Both small charges must be stored before the reload, which
  // wipes whatever is held in memory only.
  await expect.poll(() => stored(member, 'u2014waitingCharges')).toHaveLength(2)
  await member.reload()
  await tap(member, '立即使用')
  await tap(member, /^2笔消费待确认/)
  // Opened and left without confirming, this charge must stay in the list: the count is still two
  // afterwards.
  await tap(member, /^消费0.2元/)
  await shows(member, '-0.2')
  await tap(member, '返回')
  await tap(member, /^2笔消费待确认/)
  await tap(member, /^消费0.1元/)
  // Nobody signs again in this loop; the signature already stands on each charge. After the first
  // is confirmed one is left, and the entry leads straight to it without a choice.
  for (const amount of ['-0.1', '-0.2']) {
    await shows(member, amount)
    await shows(member, '这是另一笔消费')
    await button(member, /我的签名/).waitFor()
    await tap(member, '确认消费')
    await arrives(member, wallet)
    if (amount === '-0.1') await tap(member, /^1笔消费待确认/)
  }
  await tap(member, '节日慰问品兑换卡')
  await shows(member, '累计支出 ￥68.4')
  await shows(member, '余额 231.6')
})

test('a charge that a link makes up is not put before the member', async () => {
  // The charge stands only in the address. The page must go by the charges it knows of, not by
  // what a link says.
  const page = await phone({ as: '13800002046', path: '/pages/puhui/xiaofei_ok/xiaofei_ok?item={"transAmount":1}' })
  await shows(page, '没有待确认的消费')
})

test('the till refuses a badly typed code, and narrows its list to one activity', async () => {
  const till = await openTill()
  await lookUp(till, '123')
  await shows(till, '券号只能为19位，请仔细检查！')
  await type(till, '券码', '12 3')
  await expect.poll(() => field(till, '券码').inputValue()).toBe('')

  await tap(till, '核销统计')
  await tap(till, /总核销成功数/)
  await shows(till, '日用品满100赠15')
  await tap(till, '筛选')
  await popup(till).getByRole('button', { name: '确认' }).click()
  // A set, because several write-offs of one activity repeat its title.
  const titles = async () => new Set(await content(till).locator('strong').allInnerTexts())
  await expect.poll(titles).toEqual(new Set(['年货购物节']))
})

test('whoever leaves or reloads the till during a charge hears once how it has ended, and charges nobody twice meanwhile', async () => {
  const till = await openTill()
  // A made-up card, good for each look-up. Its real code, 7, differs from the typed digits, so the
  // later message shows which of the two is reported.
  const coupon = { couponType: 6, cbAvailableAmount: 100, couponTypeText: '实物兑换卡' }
  const lookup = { json: { code: 0, msg: '', data: { realCode: '7', coupon } } }
  let lookups = 0
  await till.route('**/queryByCouponCode', route => route.fulfill((lookups++, lookup)))
  let refuse = () => Promise.resolve()
  // The call stays unanswered until refuse is run, which leaves time to go away and come back
  // while the charge is pending.
  await till.route('**/writeOffCoupon', route => {
    refuse = () => route.fulfill({ json: { code: 500, msg: '卡内余额不足' } })
  })
  async function charge() {
    await lookUp(till, '1234567890123456789')
    await popup(till).getByRole('textbox').fill('10')
    await tap(till, '确认核销')
  }
  await charge()
  await shows(till, '加载中')
  // The pop-up first, then the page.
  await till.goBack()
  await popup(till).waitFor({ state: 'detached' })
  await till.goBack()
  await tap(till, '商家核销')
  await charge()
  await shows(till, '这张券正在核销，请等待结果')
  await popup(till).waitFor({ state: 'detached' })
  await refuse()
  await shows(till, '核销失败，券码：7。卡内余额不足')

  // The request must be on its way before the reload cuts it off; reloading earlier would leave no
  // charge to report on.
  await Promise.all([till.waitForRequest('**/writeOffCoupon'), charge()])
  await till.reload()
  await shows(till, '没有收到核销结果')
  // After the second reload the number must stand still: the open charge was settled by the first,
  // and isn't asked about again.
  const known = lookups
  await till.reload()
  await shows(till, '核销统计')
  expect(lookups).toBe(known)
})

test('a favourite counts only when the service has kept it, and a visitor is asked to log in', async () => {
  const page = await phone({ as: '13800002007', path: '/pages/puhui/zg_article/zg_article?detailId=c301&types=30' })
  // Only the first attempt is turned down; the second tap reaches the real service.
  await page.route('**/collect/add', route => route.fulfill({ json: { code: 1, msg: '请稍后再试' } }), { times: 1 })
  await shows(page, '活动内容')
  expect(await outcomeOf(button(page, '收藏'))).toBe('请稍后再试')
  await tap(page, '收藏')
  await button(page, '取消收藏').waitFor()
  await page.goto(`${app.url}/pages/puhui/myCollection/myCollection`)
  await tap(page, /周末环湖健步走/)
  await tap(page, '取消收藏')
  await shows(page, '取消收藏成功!')

  const visitor = await phone({ path: activity('a103') })
  await tapCoupon(visitor, '￥20')
  await arrives(visitor, '/pages/user/login/login')
})

// `but` is laid over the real answer. With code 7 the true list is still inside and has to show;
// with empty data the page has to fall back to a sum of 0.
test.for([
  { as: '13800002046', path: coupons, call: 'cardbag/app/queryPage', but: { code: 7 }, row: '联赛门票' },
  {
    as: '13800002011',
    path: '/pages/hexiaoduan/tongji/tongji',
    call: 'statisticalApp',
    but: { code: 7 },
    row: '店员孙丽华',
  },
  {
    as: '13800002046',
    path: '/pages/puhui/xiaofei_art/xiaofei_art',
    call: 'queryTransDetail',
    but: { code: 0, data: null },
    row: '累计支出 ￥0',
  },
])('$call answers $but, and $row shows', async ({ as, path, call, but, row }) => {
  // The phone starts on the home page, so that the altered answer is in place before the tested
  // page asks for it.
  const page = await phone({ as })
  await page.route(`**/${call}`, async route => {
    const response = await route.fetch()
    await route.fulfill({ json: { ...(await response.json()), ...but } })
  })
  await page.goto(app.url + path)
  await shows(page, row)
})

test('a member claims the member card and shows its code', async () => {
  const page = await phone({ as: '13800002007', path: '/pages/tabbar/tabbar4' })
  await tap(page, /待领取/)
  await tap(page, '立即领取')
  await tap(page, /总装车间/)
  await shown(page).getByAltText('会员卡的二维码').waitFor()
})
