/*
 * Plays the lucky draws in a browser and compares what the page shows with what the service
 * answered. `chances` reads the counter on the page, and most checks compare it before and after a
 * draw or a task. Routes bring about the awkward cases: a counter that is wrong, answers that come
 * late, and requests whose work is done though their answer is lost. In those cases the page must
 * neither hide a prize nor give back or claim a chance twice.
 */
import type { Page, Route } from 'playwright-core'
import { expect, test } from 'vitest'
import type { DrawResult } from '../src/services/lottery'
import { arrives, button, content, loseAnswer, shown, shows, tap, type } from './steps'
import { useApp } from './useApp'

const { phone } = useApp()
const chances = async (page: Page) => Number(await shown(page).locator('.draw-chances b').textContent())
/**
 * Two clicks in quick succession, so the second falls while the first draw is under way and must
 * not start another.
 */
const twice = (name: string) => (page: Page) => button(page, name).dblclick()

/**
 * Rubs in two strokes: from the top left to the right at half height, then back to the bottom
 * left. The steps produce moves in between, without which the pointer would jump from end to end.
 */
async function scratch(page: Page) {
  const { x, y, width, height } = (await button(page, '刮奖区').boundingBox())!
  await page.mouse.move(x + 5, y + 10)
  await page.mouse.down()
  await page.mouse.move(x + width - 5, y + height / 2, { steps: 8 })
  await page.mouse.move(x + 5, y + height - 10, { steps: 8 })
  await page.mouse.up()
}

// The last value selects the element that must carry the prize name after the draw. It is empty
// for the games where just the dialog is checked.
test.for([
  ['冬日暖心九宫格', twice('点击抽奖'), '.lit'],
  ['会员日幸运大转盘', twice('点击抽奖'), '.lit'],
  ['迎新春 砸金蛋', twice('金蛋3'), ''],
  ['天天刮好礼', scratch, '.ticket'],
  ['职工欢乐扭蛋机', twice('扭一扭'), ''],
  ['翻牌赢福利', twice('立即翻牌'), '.turned'],
] as const)('%s draws once, and ends on what the service drew', async ([title, start, face]) => {
  const page = await phone({ as: '13800002007', path: '/pages/prize/draw/luckyDraw' })
  await tap(page, new RegExp(title))
  const before = await chances(page)
  // Collects the answer to each draw from before the start. Its length shows how often the service
  // was asked, and its content is what dialog and game must agree with.
  const answers: Promise<{ data: DrawResult }>[] = []
  page.on('response', answer => answer.url().endsWith('/lotteryPrize') && answers.push(answer.json()))
  await start(page)
  const said = await page.locator('dialog[open] p').textContent()
  expect(answers).toHaveLength(1)
  const { prizeName, type } = (await answers[0]).data
  // Type 4 means that nothing was won, and then the dialog has its own sentence in place of the
  // prize name.
  expect(said).toBe(type === 4 ? '很遗憾，这次您未能中奖' : prizeName)
  if (face) expect(await content(page).locator(face).textContent()).toContain(prizeName)
  expect(await chances(page)).toBe(before - 1)
})

test('a prize is shown though the page counted no chance, and its address is kept', async () => {
  const page = await phone({
    as: '13800002046',
    path: '/pages/prize/method/scratchLottery?id=601',
    async before(page) {
      await page.route('**/queryInfo', async route => {
        // Keeps the real answer and changes just the count to 0, so the page believes that no
        // chance is left while the service would still draw.
        const json = await (await route.fetch()).json()
        await route.fulfill({ json: { ...json, data: { ...json.data, lotteryCount: 0 } } })
      })
      // The delivery that she has won already stands in for luck.
      const data = { id: '60100', recordId: '6010', prizeName: '蓝牙耳机', type: 3, pickType: 2 }
      await page.route('**/lotteryPrize', route => route.fulfill({ json: { code: 0, data } }))
    },
  })
  await scratch(page)
  await shows(page, '恭喜您抽中')
  await tap(page, '确定')
  await type(page, '收货地址', '城东区工人路8号')
  // Eleven digits, like a real number, but still refused. Length alone is not enough.
  await type(page, '联系电话', '11000000000')
  await tap(page, '确定')
  await shows(page, '联系电话不对')
  await type(page, '联系电话', '13800002046')
  await page.getByPlaceholder('请输入收货人姓名').fill('林小满')
  await tap(page, '确定')
  await shows(page, '添加成功')
  await page.reload()
  // Set after the reload, so the failure hits the records when they are opened. The address shown
  // after the retry comes from the service, since the reload has emptied the form.
  await page.route('**/queryMyPage', route => route.abort(), { times: 1 })
  await tap(page, '中奖记录')
  await tap(page, '再试一次')
  await tap(page, '已填写')
  await shows(page, '城东区工人路8号')
})

test('what the service said before a draw gives no chance back, and records that fail after it are asked for again', async () => {
  const page = await phone({ as: '13800002007', path: '/pages/prize/method/nineBoxLottery?id=601' })
  const before = await chances(page)
  await Promise.all([page.waitForResponse('**/queryMyPage'), tap(page, '中奖记录')])
  const drawn = page.waitForResponse('**/lotteryPrize')
  // Fetches the answer before the draw but hands it over after it. It still counts the chance that
  // has been used, and must not raise the counter again.
  const late = async (route: Route) => {
    const response = await route.fetch()
    await drawn
    await route.fulfill({ response })
  }
  await page.route('**/queryInfo', late, { times: 1 })
  await page.route('**/queryMyPage', route => route.abort(), { times: 1 })
  const asked = page.waitForRequest('**/queryInfo')
  // Coming back into view makes the page ask for its state. Waiting for that request ensures that
  // it is out before the draw begins.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await asked
  await tap(page, '点击抽奖')
  await button(page, '确定').waitFor()
  await Promise.all([page.waitForResponse('**/queryInfo'), tap(page, '确定')])
  await button(page, '再试一次').waitFor()
  expect(await chances(page)).toBe(before - 1)
})

test('each task gives its chance, also those that lead to another area, and a draw takes one though its answer is lost', async () => {
  const page = await phone({ as: '13800002046', path: '/pages/prize/method/flopLottery?id=606' })
  const before = await chances(page)
  // `done` counts from 0, so after the three tasks the counter must stand 1, 2 and 3 above the
  // start. An empty target means that the task leads to no other page.
  for (const [done, target] of [
    '/pages/convenience/index',
    '/pages/hunlian/footer-tabbar/footer-tabbar',
    '',
  ].entries()) {
    await Promise.all([page.waitForResponse('**/addLotteryChance'), tap(page, '去完成')])
    if (target) {
      await arrives(page, target)
      await page.goBack()
    }
    await expect.poll(() => chances(page)).toBe(before + done + 1)
  }
  expect(await content(page).getByText('已完成').count()).toBe(3)

  await page.route('**/lotteryPrize', async route => {
    // The service draws and uses up the chance, then the answer is lost. Three gained and one
    // spent leave `before + 2`.
    await route.fetch()
    await route.abort()
  })
  await tap(page, '立即翻牌')
  await expect.poll(() => chances(page)).toBe(before + 2)
})

test('a chance whose answer was lost is claimed once, however soon the next tap comes', async () => {
  const page = await phone({ as: '13800002007', path: '/pages/prize/method/flopLottery?id=606' })
  let claims = 0
  page.on('request', request => (claims += Number(request.url().endsWith('/addLotteryChance'))))
  const signIn = content(page).getByRole('button', { name: '去完成' }).first()
  await signIn.scrollIntoViewIfNeeded()
  // The place is kept instead of the locator: `first()` would move on to the next task as soon as
  // this one is done, and a click by position does not wait for the button to be ready.
  const { x, y } = (await signIn.boundingBox())!
  await loseAnswer(page, 'addLotteryChance')
  // Holds back the next state by a second. In that time the page does not yet know that the lost
  // claim counted, and the second click falls into this gap.
  await page.route('**/queryInfo', route => setTimeout(() => route.continue(), 1000), { times: 1 })
  await page.mouse.click(x + 9, y + 9)
  await shows(page, /网络开小差了/)
  await page.mouse.click(x + 9, y + 9)
  await shows(page, '已完成')
  // Counts requests, not successes: the second tap must find out that the chance was given without
  // sending another claim.
  expect(claims).toBe(1)
})
