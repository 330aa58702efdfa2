/*
 * Checks how forms take input: by keyboard alone, from a search, and into fields with a limit. The
 * tests type as a person would and then read the focus, the messages and the values that are left.
 */
import { expect, test } from 'vitest'
import { button, field, row, shows, tap, type } from './steps'
import { useApp } from './useApp'

const { phone } = useApp()

test('a form is worked by the keyboard alone, and leads to the wrong row that it names', async () => {
  const page = await phone({ as: '13800002013', height: 500, path: '/pages/form/grrhsq-form/grrhsq-form' })
  // Waits for the row to be the focused element, as the focus may move a moment after the message
  // shows.
  const hasFocus = (target: ReturnType<typeof row>) => target.and(page.locator(':focus')).waitFor()
  await page.getByLabel('证件号码').fill('11010519491231002X')
  await page.keyboard.press('Enter')
  await shows(page, '身份不能为空')
  await hasFocus(row(page, '身份'))
  await page.getByRole('button', { name: /^学历/, description: '必填 学历不能为空' }).waitFor()

  await row(page, '参加工作时间').press('Enter')
  await hasFocus(page.getByRole('spinbutton', { name: '年' }))
  // PageUp goes ten years back, ArrowRight moves on to the month, Home takes January, ArrowDown
  // February, and Enter confirms.
  for (const key of ['PageUp', 'ArrowRight', 'Home', 'ArrowDown', 'Enter']) await page.keyboard.press(key)
  const year = await page.evaluate(() => new Date().getFullYear())
  await expect.poll(() => row(page, '参加工作时间').innerText()).toContain(`${year - 10}-02`)

  await type(page, '姓名', '苏静')
  await tap(page, '返回')
  // The question on leaving puts the focus on staying, so a quick Enter loses nothing.
  await hasFocus(button(page, '继续填写'))
  await page.keyboard.press('Enter')
  expect(await field(page, '姓名').inputValue()).toBe('苏静')
})

test('the search for a unit starts with a hint, and takes rows whatever their code', async () => {
  const page = await phone({ as: '13800002013', path: '/pages/form/rh_ssdwsearch/rh_ssdwsearch' })
  // The rows come with code 200, where other calls answer success with 0.
  await page.route('**/getUnitList', route => route.fulfill({ json: { code: 200, data: [{ name: '远方船厂' }] } }))
  await page.locator('.empty', { hasText: '输入名称' }).waitFor()
  await type(page, '关键字', '船')
  await button(page, '远方船厂').waitFor()
})

test('a field keeps the bare number of what is typed, and says how much of a text has no room', async () => {
  const page = await phone({ as: '13800002046', path: '/pages/legalService_client/service/legalAid' })
  const number = field(page, '联系人电话')
  await number.pressSequentially('138 0000-046')
  for (let step = 0; step < 3; step++) await page.keyboard.press('ArrowLeft')
  // The field holds 1380000046, and three steps left put the caret before 046. The space is
  // dropped, the 2 goes in and makes eleven digits, and the 9 finds no room.
  await page.keyboard.type(' 29')
  expect(await number.inputValue()).toBe('13800002046')

  await field(page, '问题描述').focus()
  // Inserted in one go, as by pasting: 458 characters into a room of 400 leave 58 over.
  await page.keyboard.insertText('欠'.repeat(458))
  await shows(page, '内容太长，最后58个字放不下')
})
