import type { FileChooser, Locator, Page } from 'playwright-core'
import { samplePassword } from '../backend/people'

/** The page on top, with its title bar. Those under it stay in the document. */
export const shown = (page: Page) => page.locator('.page:not(.hidden)')
/** The same without the title bar. */
export const content = (page: Page) => shown(page).locator('.page-body')

/** What a person can reach of these: on the page on top, in the menu, or in a dialog or sheet over it. */
const inReach = (found: Locator) => found.and(found.page().locator(':not(.page.hidden *)')).filter({ visible: true })

/** The button with exactly this name; of several the last, which is a dialog's where one is open. */
export const button = (page: Page, name: string | RegExp) =>
  inReach(page.getByRole('button', { name, exact: true })).last()
export const tap = (page: Page, name: string | RegExp) => button(page, name).click()

/** The row of a form that opens a choice; its name goes on with what is chosen. */
export const row = (page: Page, label: string) => button(page, new RegExp(`^${label}`))

export const field = (page: Page, label: string) => inReach(page.getByLabel(label, { exact: true }))
export const type = (page: Page, label: string, text: string) => field(page, label).fill(text)

/** Types into a text field of the page on top, where its label also names something else. */
export const write = (page: Page, name: string, text: string) =>
  shown(page).getByRole('textbox', { name, exact: true }).fill(text)

/** Logs in on the login page. */
export async function logInAs(page: Page, number: string) {
  await type(page, '请输入您的手机号', number)
  await type(page, '请输入密码', samplePassword)
  await tap(page, '登录')
}

export const openTab = (page: Page, name: string) => shown(page).getByRole('tab', { name }).click()

export async function chooseInMenu(page: Page, entry: string) {
  await tap(page, '菜单')
  await tap(page, entry)
}

/** Sends a line of a chat. */
export async function say(page: Page, text: string) {
  await type(page, '消息', text)
  await tap(page, '发送')
}

/** Taps what opens the album, and picks these there. */
export async function pickFiles(page: Page, name: string | RegExp, files: Parameters<FileChooser['setFiles']>[0]) {
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), tap(page, name)])
  await chooser.setFiles(files)
}

/** Waits until these words can be read, in the page, a toast or a dialog. */
export const shows = (page: Page, text: string | RegExp) => inReach(page.getByText(text)).first().waitFor()

/** Waits until the page of this address is on top. */
export const arrives = (page: Page, path: string) => page.waitForURL(({ pathname }) => pathname === path)

/** What the app keeps under a storage key. */
export const stored = (page: Page, key: string): Promise<unknown> =>
  page.evaluate(key => JSON.parse(localStorage.getItem(key) ?? 'null'), key)

/** Taps, and gives what that leads to: another page's path, a question, or a sentence. */
export async function outcomeOf(target: Locator) {
  const page = target.page()
  await target.waitFor()
  const from = new URL(page.url()).pathname
  await target.click()
  const found = await page.waitForFunction(
    from =>
      (location.pathname !== from && location.pathname) ||
      document.querySelector('dialog[open] p')?.textContent ||
      document.querySelector('.toast')?.textContent?.trim(),
    from,
    { polling: 50 },
  )
  return found.jsonValue()
}

/** The service does the next of these calls, and the phone never hears of it. */
export const loseAnswer = (page: Page, call: string) =>
  page.route(`**/${call}`, route => route.fetch().then(() => route.abort()), { times: 1 })

/** Taps what makes this call while there is no network. The phone's own notice of that may take the place of the page's. */
export async function tapOffline(page: Page, name: string, call: string, text: string) {
  await page.context().setOffline(true)
  const failure = page.waitForEvent('requestfailed', request => request.url().endsWith(call))
  await Promise.all([failure, tap(page, name)])
  await shows(page, new RegExp(`${text}|您目前处于断网状态|请先连接网络`))
  await page.context().setOffline(false)
}

/** Draws a line from the left edge to the right, and one down from its start, on a sheet that lies turned on the screen. */
export async function sign(page: Page) {
  const { x, y, width, height } = (await inReach(page.locator('canvas')).boundingBox())!
  const at = (along: number, across: number) => [x + width * (1 - across), y + height * along] as const
  for (const [from, to] of [
    [at(0.1, 0.25), at(0.9, 0.25)],
    [at(0.2, 0.25), at(0.2, 0.9)],
  ]) {
    await page.mouse.move(...from)
    await page.mouse.down()
    await page.mouse.move(...to, { steps: 10 })
    await page.mouse.up()
  }
}
