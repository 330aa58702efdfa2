/*
 * Drives the app through a member's dealings with the union: transfers, letters, proposals, set-up
 * drafts and applications. The tests share one running app and its `town`, so what one test files
 * is still there for the next. Each opens a page of its own through `phone`, works on it by the
 * labels on screen, and calls `app.town.settle()` at the point where an office's decision is due.
 * Requests caught on the way are compared with what the form should have sent.
 */
import type { Page } from 'playwright-core'
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { arrives, button, field, outcomeOf, pickFiles, row, shown, shows, tap, tapOffline } from './steps'
import { useApp } from './useApp'

/**
 * `app` is an empty object until the hook in `useApp` has filled it, so `app.town` can be read
 * inside a test but not taken apart up here.
 */
const { app, phone } = useApp()

/**
 * The label is used as a pattern tied to the start of the field's name. Callers can therefore pass
 * `题\\s*目` for a label with gaps in it, and any further words after the label do no harm.
 */
const input = (page: Page, label: string) => shown(page).getByRole('textbox', { name: new RegExp(`^${label}`) })
async function fill(page: Page, texts: Record<string, string>) {
  // Fields are filled in the order in which the caller lists them. `fill` replaces what a field
  // holds, which is how the tests mend a text.
  for (const [label, text] of Object.entries(texts)) await input(page, label).fill(text)
}

/**
 * The search narrows the list first, so that the union's name is there to be tapped however long
 * the full list is.
 */
async function pickUnion(page: Page, label: string, name: string) {
  await row(page, label).click()
  await field(page, '关键字').fill(name)
  await page.keyboard.press('Enter')
  await tap(page, name)
}

/** Taps three times in one moment, and gives what has been sent to the operation since. */
async function tapThrice(page: Page, name: string | RegExp, operation: string) {
  // The caller gets this array while the listener still adds to it. It should be compared only
  // after a step that waits for the answer, or a late second request would go unnoticed.
  const sent: unknown[] = []
  page.on('request', request => request.url().endsWith(operation) && sent.push(request.postDataJSON()))
  // The clicks run in one go inside the page. Three taps by Playwright would each wait until the
  // button is ready, and the app's own guard against repeated sending would hardly be tried.
  await button(page, name).evaluate((target: HTMLElement) => [1, 2, 3].forEach(() => target.click()))
  return sent
}

/**
 * Gives the object and not the code itself, because the code is heard later. Read `heard.code`
 * after the page has said that the message went out.
 */
function listenForCode() {
  const heard = { code: '' }
  // Takes the first six digits in a row. A text without them throws here, at its cause, and not
  // later at a form that refuses the code.
  app.town.sendText = (_, text) => (heard.code = /\d{6}/.exec(text)![0])
  return heard
}

test('a transfer outlives a dead network, is sent once, and moves the member when it is approved', async () => {
  const page = await phone({ as: '13800002016', path: '/pages/linshi_page/woyaozhuanhui_desc' })
  await tap(page, '立即申请')
  await shows(page, '市第一医院')
  // The unit depends on the union, so asking for the unit first has to end in a hint and not in a
  // list.
  await row(page, '转入单位').click()
  await shows(page, '请先选择要转入的工会')
  await pickUnion(page, '转入工会', '教育工会')
  await row(page, '转入单位').click()
  await tap(page, '实验小学')
  await tapOffline(page, '提交申请', 'transfer4Front', '请求失败,请检查您的网络是否正常')
  // Clicks from a script don't wait as Playwright's do, and a disabled button ignores them. The
  // button must have recovered from the failed try before the three taps.
  await expect.poll(() => button(page, '提交申请').isEnabled()).toBe(true)
  const sent = await tapThrice(page, '提交申请', 'transfer4Front')
  await tap(page, '立即申请')
  await shows(page, '转会审核中，请耐心等待')
  // Listening began after the offline try, so the list holds what the three taps sent: one
  // request.
  expect(sent).toEqual([{ laborCode: '9901006', unitId: '70601' }])

  await tap(page, '确定')
  // Until this call the transfer stays under review, since `useApp` puts off whatever the town
  // plans for more than 2 seconds by an hour.
  app.town.settle()
  await tap(page, '立即申请')
  await shows(page, '教育工会')
  await shows(page, '请选择所属工会')
  await tap(page, '我的转会')
  await tap(page, /点击查看转会进度/)
  await shows(page, '转会申请审批已通过')
  // Loads the app anew, so the new unit can't be left over from the pages visited before.
  await page.goto(`${app.url}/pages/tabbar/tabbar4`)
  await shows(page, '实验小学')
})

test.for([
  ['13800002001', '您的入会申请被拒绝，无法进行转会'],
  ['13800002002', '入会申请审核中，暂时无法申请转会'],
  ['13800002003', '会员才能申请转会'],
  ['13800002046', '您的转会申请被拒绝,理由是：转入单位'],
])('the transfer entry tells %s why not', async ([as, why]) => {
  // The flag is 1 for the last case, the member whose transfer was refused, and 0 for the other
  // three.
  const stored = { ishuiyuan: as === '13800002046' ? 1 : 0 }
  const page = await phone({ as, stored, path: '/pages/fuwu/woyaozhuanhui/woyaozhuanhui' })
  expect(await outcomeOf(button(page, '申请'))).toContain(why)
})

test('a letter is refused, mended, sent again and answered', async () => {
  const page = await phone({ as: '13800002014', path: '/pages/user/wodexinxiang/wodexinxiang' })
  // The writer's name doesn't come at once, and the first tap waits for it.
  await page.route('**/queryMembershipStatus4app', route => route.abort(), { times: 1 })
  // The first query for the writer is cut off, so this tap ends in the network notice. The route
  // is spent by then, and later queries go through.
  await tap(page, '写信')
  await shows(page, '网络开小差了')
  // An emoji, which the letter form must refuse.
  await fill(page, { 内容: '\u{1F600}' })
  await tap(page, '确认提交')
  await page.locator('.toast', { hasText: '不允许有特殊字符' }).waitFor()
  await fill(page, { 信件标题: '社区食堂', 内容: '太远了' })
  const sent = await tapThrice(page, '确认提交', 'addLetter')
  await button(page, /待审核.*社区食堂/).waitFor()
  // The length of the list counts too: three taps, one letter. The name shows that it was fetched
  // after the first query had failed.
  expect(sent).toMatchObject([{ userName: '高志强' }])

  app.town.settle()
  await tap(page, /社区食堂/)
  await shows(page, '来信内容过于简略')
  await tap(page, '修改信件')
  expect(await input(page, '内容').inputValue()).toBe('太远了')
  await fill(page, { 内容: '社区食堂离驿站太远，希望增加一个送餐点。' })
  await tap(page, '确认提交')
  await button(page, /待审核.*送餐点/).waitFor()
  // The mended text takes the place of the old one and doesn't stand beside it.
  expect(await shown(page).getByText('太远了').count()).toBe(0)

  // The answer is looked for after two rounds of decisions, where the refusal above took one.
  app.town.settle()
  app.town.settle()
  await tap(page, /社区食堂/)
  await shows(page, '来信已收悉')
})

test('an applicant who sends a letter hears why that has to wait', async () => {
  const page = await phone({ as: '13800002002', path: '/pages/form/woyaoxiexin/woyaoxiexin' })
  const reason = page.locator('.toast', { hasText: '入会申请审核中' })
  await reason.waitFor()
  await fill(page, { 信件标题: '食堂', 内容: '太远了' })
  // The same words come up on opening and after the tap. The first toast has to be gone, or it
  // would be taken for the answer to the tap.
  await reason.waitFor({ state: 'detached' })
  expect(await outcomeOf(button(page, '确认提交'))).toContain('入会申请审核中')
})

test('a mended letter whose answer was lost stands as sent, and is not sent again unseen', async () => {
  const page = await phone({ as: '13800002046', path: '/pages/user/wodexinxiang/wodexinxiang' })
  await tap(page, /已拒绝.*体检/)
  await tap(page, '修改信件')
  // The request reaches the server and is carried out there, and then the page is told that the
  // network failed. Aborting at once would test a letter that was never received.
  await page.route('**/updateLetterBox', route => route.fetch().then(() => route.abort()))
  await fill(page, { 内容: '想问一下今年的职工体检安排在几月。' })
  // Every try ends the same way, so the second shows that the form still asks and doesn't quietly
  // send again.
  for (let tries = 0; tries < 2; tries++) {
    await tap(page, '确认提交')
    await tap(page, '稍后再看')
  }
  await tap(page, '返回')
  await tap(page, '离开')
  // The list shows the new text as waiting, although the page never got an answer to its sending.
  await shows(page, '待审核')
  await shows(page, '安排在几月')
})

test("a committee member's proposal is filed, found and handled", async () => {
  const page = await phone({ as: '13800002007', path: '/pages/proposal/list/adviseList' })
  await tap(page, '添加')
  await shows(page, '工会副主席')
  await fill(page, { '题\\s*目': '车间加装风扇', 主要内容: '夏天总装车间超过三十五度。' })
  // The pattern allows for the gap between the two characters, and its two ends keep out buttons
  // with longer names.
  await tap(page, /^提\s交$/)
  await button(page, /车间加装风扇.*待办理/).waitFor()
  // Decided before the search, so the list that the search brings must already show the new state.
  app.town.settle()
  await field(page, '请输入要搜索的内容').fill('风扇')
  await page.keyboard.press('Enter')
  await button(page, /车间加装风扇.*已办理/).waitFor()
  // The search has to leave out the other proposals, not just show this one.
  expect(await shown(page).locator('.proposal').count()).toBe(1)
  await tap(page, /车间加装风扇/)
  await shows(page, '委员提案')
  await shows(page, '予以采纳')
})

test('who claims a seat on the committee in the address is refused, and keeps the text', async () => {
  const page = await phone({ as: '13800002015', path: '/pages/proposal/add/addAdvise?isCommittee=1' })
  await shows(page, '城东环卫所')
  await fill(page, { '题\\s*目': '增发手套', 职务职称: '班长', 主要内容: '冬天每月两副。' })
  await tap(page, /^提\s交$/)
  await shows(page, '只有工会委员才能提交委员提案')
  await row(page, '类\\s*型').click()
  await page.getByRole('radio', { name: '职工意见' }).click()
  // Nothing is filled in again after the refusal, so this success proves that the texts were kept.
  await tap(page, /^提\s交$/)
  await shows(page, '添加成功')
})

test('a set-up draft keeps its own union name, is submitted and revoked', async () => {
  const page = await phone({ as: '13800002011', path: '/pages/union/apply/applyForUnion' })
  await tap(page, '申请建会')
  await fill(page, { 单位名称: '青禾食品有限公司', 上级主管部门: '区商务局', '街\\s*道': '新华街道', 职工人数: '16' })
  await shows(page, '民营企业')
  await fill(page, { 单位联系人: '孙丽华', 拟组建工会名称: '青禾之家' })
  await row(page, '行政区划').click()
  await tap(page, '确认')
  await tap(page, /^保\s存$/)
  await tap(page, '申请记录')
  await shows(page, '待提交')

  await tap(page, '编辑')
  await shows(page, '云屏省-Quenlo市-城东区')
  await shows(page, '民营企业')
  expect(await input(page, '拟组建工会名称').inputValue()).toBe('青禾之家')
  await tap(page, /^提\s交$/)
  await shows(page, '待审核')
  // The draft held the bare name 青禾之家, as checked above. The ending 工会委员会 appears once it is
  // submitted.
  expect(await shown(page).getByText('青禾之家工会委员会').count()).toBe(1)

  await tap(page, '查看')
  await tap(page, /^撤\s销$/)
  await tap(page, '是')
  await arrives(page, '/pages/union/apply/editUnionApply')
  await shows(page, '民营企业')
  await tap(page, /^提\s交$/)
  await shows(page, '待审核')

  // The decision falls while the page still offers to revoke. The tap then meets an application
  // that is already approved, and the page has to catch up.
  app.town.settle()
  await tap(page, '撤销')
  await tap(page, '是')
  await shows(page, '无法撤销')
  await shows(page, '已通过')
})

test('a legal-person application goes out with the right SMS code only', async () => {
  // Must come before the code is asked for, or the message would go out unheard.
  const heard = listenForCode()
  const page = await phone({ as: '13800002012', path: '/pages/menus/farenzigebanli/farenzigebanli' })
  await tap(page, '申请')
  await pickUnion(page, '所属工会', '法律服务行业工会')
  await fill(page, { 申请人姓名: '陈明远', 负责人电话: '13800002012', 验证码: '1' })
  await tap(page, '获取验证码')
  await shows(page, '验证码发送成功')
  await tap(page, '提交申请')
  await shows(page, '验证码有误，请重试')
  // Replaces the wrong code 1 in the same form. The other fields stay as they were, so the code
  // alone decides.
  await fill(page, { 验证码: heard.code })
  await tap(page, '提交申请')
  await tap(page, '申请')
  await tap(page, '我的申请')
  await tap(page, /陈明远/)
  await shows(page, '等待审批中...')
})

test('a unit applies for its union with a long picture of its licence, which stays readable and tells no place', async () => {
  const heard = listenForCode()
  const page = await phone({ as: '13800002004', path: '/pages/form/dwjhsq/dwjhsq' })
  await pickUnion(page, '上级工会', '港口装卸工会')
  // The phone number is written with prefix, hyphen and space, as people paste it.
  await fill(page, { 单位名称: '远航船厂', 统一社会信用代码: '91940301MA2K7X4P7T', 负责人电话: '+86 166-0000 2004' })
  await page.getByPlaceholder('请输入负责人姓名').fill('罗思远')
  await row(page, '行政区划').click()
  await tap(page, '确认')
  await tap(page, '获取验证码')
  await shows(page, '验证码发送成功')
  await fill(page, { 验证码: heard.code })
  // A picture of 1080 by 24,000 is 25.9 million pixels, and it carries a place in its EXIF data.
  const buffer = await sharp({ create: { width: 1080, height: 24_000, channels: 3, background: '#c9a' } })
    .withExif({ IFD3: { GPSLatitudeRef: 'N', GPSLatitude: '30/1 12/1 0/1' } })
    .jpeg()
    .toBuffer()
  await pickFiles(page, /添加图片/, { name: 'photo.jpg', mimeType: 'image/jpeg', buffer })
  const sent = await tapThrice(page, '提交申请', 'appEstablish')
  await shows(page, '建会申请提交成功')
  expect(sent).toMatchObject([
    {
      administratName: '云屏省Quenlo市城东区人民路街道',
      businessLicensePic: expect.stringMatching(/^\/u\//),
      source: '2',
    },
  ])
  // Uploads are read in the order they were added, so the last is the licence just sent.
  const licence = [...app.town.uploads.values()].at(-1)!
  const { width, height, exif } = await sharp(await licence.arrayBuffer()).metadata()
  // Both sides shrink by the same factor, about 0.786: 1080 becomes 849 and 24,000 becomes 18,856.
  // The shape is kept, and no EXIF data is left.
  expect([width, height, exif]).toEqual([849, 18_856, undefined])
})

test('the data sheet refuses a start of work later in the year', async () => {
  // The clock is fixed before the app starts, in March, so that the year has later months to
  // choose. In a real December there would be none.
  const before = (page: Page) => page.clock.setSystemTime('2026-03-15T12:00:00+08:00')
  const page = await phone({ as: '13800002003', path: '/pages/form/grrhsq-form/grrhsq-form', before })
  await row(page, '参加工作时间').click()
  await page.getByRole('spinbutton', { name: '月' }).press('ArrowDown')
  await tap(page, '确认')
  await shows(page, '参加工作时间不得超过当前时间！')
  // The refused date must not stay in the row.
  expect(await row(page, '参加工作时间').innerText()).toContain('请选择')
})
