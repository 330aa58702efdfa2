/*
 * Drives the job and resume area as two or three people at once, mostly against the sample
 * service, with single requests delayed, refused or replaced to reach awkward moments. The small
 * helpers act on the visible page, and `finish` also hands back the body that an editor sent, so
 * tests compare what is shown with what is stored. Steps within a test build on each other: the
 * newcomer's resume, for instance, must be complete before the application, and the merchant looks
 * at it last.
 */
import type { Page, Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { arrives, button, content, field, pickFiles, row, say, shown, shows, tap, write } from './steps'
import { useApp } from './useApp'

const { app, phone } = useApp()
const area = '/pages/convenience'
const [member, merchant, newcomer] = ['13800002046', '13800002011', '13800002003']

const choose = (page: Page, name: string) => page.getByRole('radio', { name, exact: true }).click()
const title = (page: Page) => shown(page).locator('h1').textContent()
const names = (page: Page) => content(page).locator('.resume-row strong').allTextContents()

const addPicture = (page: Page, tile: RegExp) => pickFiles(page, tile, 'backend/media/local/evidence.webp')

/**
 * Turns the year wheel by one ArrowUp for each year and then confirms: 2 presses twice, and 0
 * accepts the day on which the picker opens.
 */
async function chooseDay(page: Page, label: string, yearsAgo: number) {
  await row(page, label).click()
  for (let year = 0; year < yearsAgo; year++) await page.getByRole('spinbutton', { name: '年' }).press('ArrowUp')
  await tap(page, '确认')
}

/** Sends an editor's form, waits for the overview, and gives what the service was sent. */
async function finish(page: Page, operation: string, name = '完成') {
  // The request wait is set up before the tap, because the form may be sent at once. With
  // `resumeInfo` it matches an address that ends in /app/resumeInfo.
  const [request] = await Promise.all([page.waitForRequest(`**/app/${operation}`), tap(page, name)])
  await arrives(page, `${area}/resume/editRsume`)
  return request.postDataJSON()
}

/**
 * Has to start on the resume overview, whose 菜单 holds the privacy entry; `finish` leaves a page
 * there.
 */
async function openPrivacy(page: Page) {
  await tap(page, '菜单')
  await tap(page, '隐私设置')
  await arrives(page, `${area}/privacy/settingPrivacy`)
}

test('a member and a merchant talk about a job, whose card opens the conversation once', async () => {
  // The merchant's message list is open before the member writes, so the later messages must reach
  // it without a reload.
  const shop = await phone({ as: merchant, path: `${area}/index?message=1` })
  await shows(shop, '周三下午方便来总部聊聊吗')
  const page = await phone({ as: member, path: `${area}/job/jobDetails?id=job1` })
  await shows(page, '3000-4000/月')
  await tap(page, '微聊')
  await shows(page, '3000-4000元/月')
  await shows(shop, '【职位简介】')
  await say(page, '请问还招人吗？')
  await tap(shop, /^未读 林小满.*请问还招人吗/)
  await shows(shop, '3000-4000元/月')
  expect(await title(shop)).toBe('林小满')
  // The merchant sees the same conversation but must not be offered 投简历, which belongs to the
  // applicant's side.
  expect(await button(shop, '投简历').count()).toBe(0)
  await say(shop, '还在招，请投一份简历。')
  await shows(page, '还在招，请投一份简历。')
  await tap(page, '投简历')
  await shows(page, '投递成功')
  await tap(page, '打电话')
  await shows(page, /^\d{3}\*{4}\d{4}$/)
  await tap(page, '取消')

  await tap(page, '返回')
  await tap(page, '微聊')
  await shows(page, '还在招，请投一份简历。')
  // 微聊 was tapped twice for the same job, yet the conversation may hold a single job card.
  expect(await shown(page).locator('.post-card').count()).toBe(1)

  await tap(shop, '返回')
  await button(shop, /^林小满.*还在招/).waitFor()
  await tap(shop, '通知消息')
  await tap(shop, /^收到新简历.*收银员/)
  await arrives(shop, `${area}/message/noticeDetails`)
  await expect.poll(() => title(shop)).toBe('收到新简历')
})

test('a conversation is read back to its first line, however short the pages are, under the name that the service knows', async () => {
  const page = await phone({
    as: member,
    path: `${area}/chat/chatInformation?rid=u2011&name=官方客服&sid=1`,
    before: page =>
      page.route('**/recordDetail', route => {
        // A first request without `lastId1` counts as 3, so the answers run 第3句, 第2句, 第1句, one
        // line each, with 2, 1 and 0 as the next ids. A page that stops loading early never shows
        // the text awaited below.
        const place = Number(route.request().postDataJSON().lastId1 || 3)
        const msg = JSON.stringify({ type: 1, content: `第${place}句` })
        const records = [{ fid: 'u2011', tid: 'u2046', created: place, msg }]
        return route.fulfill({ json: { code: 200, data: { lastId1: place - 1, lastId2: '', records } } })
      }),
  })
  await shows(page, '第1句')
  // The address says 官方客服, so this title can't come from there.
  await expect.poll(() => title(page)).toBe('孙丽华')
})

test('a complaint needs a text and a picture, and both sides read its outcome', async () => {
  const page = await phone({ as: member, path: `${area}/job/jobDetails?id=job7` })
  await tap(page, /投诉$/)
  await tap(page, '提交')
  await shows(page, '说明或描述不能为空')
  await write(page, '说明或描述', '面试时说的工资和这里写的不一样')
  await tap(page, '提交')
  await shows(page, '图片不能为空')
  await addPicture(page, /^添加图片/)
  await shows(page, '1/5张')
  await tap(page, '提交')
  await arrives(page, `${area}/job/jobDetails`)
  // Has to come after the complaint is sent and before its record is opened, since the steps below
  // expect an outcome.
  app.town.settle()

  await tap(page, /投诉$/)
  await tap(page, '投诉记录')
  await tap(page, '审核通过')
  await button(page, /面试时说的工资.*投诉结果： 情况属实/).waitFor()
  const shop = await phone({ as: merchant, path: `${area}/complaint/othersComplaints` })
  await tap(shop, /被投诉详情： 面试时说的工资/)
  await button(shop, '第1张图片').waitFor()
  await shows(shop, '审核通过')
  expect(await content(shop).textContent()).not.toContain('原因')
})

test('a newcomer writes a resume and applies with it; the merchant reads the application', async () => {
  const page = await phone({ as: newcomer, path: `${area}/job/jobDetails?id=job1` })
  const refusal = { status: 400, json: { code: 400, msg: '简历不存在或状态异常' } }
  // Refuses one check and then steps aside, so the application at the end of this test reaches the
  // service.
  await page.route('**/checkResumeInfo', route => route.fulfill(refusal), { times: 1 })
  await tap(page, '投递简历')
  await tap(page, '求职意向')
  // Without personal data 求职意向 leads here first; once that is saved, the same tap opens the
  // intention form.
  await arrives(page, `${area}/resume/editPersonalData`)
  await tap(page, '完成')
  await shows(page, '请上传头像')
  // Waits for the upload's answer as well, so the form isn't sent while the picture is still on
  // its way.
  await Promise.all([page.waitForResponse('**/fileUpload'), addPicture(page, /^头像/)])
  await tap(page, '男')
  await write(page, '姓名', '欧阳春生')
  await chooseDay(page, '出生年月', 0)
  await row(page, '最高学历').click()
  // ArrowDown moves from 中专/技校 to the next choice, 大专, which the merchant reads at the end.
  await page.getByRole('radio', { name: '中专/技校' }).press('ArrowDown')
  await page.keyboard.press('Enter')
  await chooseDay(page, '工作时间', 2)
  // Neither the phone number nor `realNameShow` was entered above: the form has to supply the
  // login's number and the value 2 itself.
  expect(await finish(page, 'resumeInfo')).toMatchObject({ phone: newcomer, sex: 1, realNameShow: 2 })
  await shows(page, '欧阳春生')
  await tap(page, '发布并保存')
  await shows(page, '请继续完善简历')

  await tap(page, '求职意向')
  await row(page, '期望职位').click()
  await arrives(page, `${area}/job/jobCategory`)
  // A reload clears the page's memory, yet the job chosen afterwards must still find its way back
  // into the intention form.
  await page.reload()
  await content(page).getByText('厨师', { exact: true }).click()
  await tap(page, /^确定/)
  await row(page, '期望薪资').click()
  await page.getByRole('spinbutton', { name: '薪资' }).press('ArrowDown')
  await tap(page, '确定')
  // No city is chosen yet, and this click must leave the city row within reach.
  await row(page, '工作区域').click()
  await row(page, '工作城市').click()
  await choose(page, 'Quenlo市')
  await row(page, '工作区域').click()
  await page.getByRole('checkbox', { name: '城北区' }).click()
  // Closing drops the tick on 城北区. Only 城东区 is confirmed later, so the body below carries the one
  // code 990101.
  await tap(page, '关闭')
  await row(page, '工作区域').click()
  await page.getByRole('checkbox', { name: '城东区' }).click()
  await tap(page, '确定')
  await tap(page, '保存')
  const intention = { categoryStr: '厨师', salary: 2, workAreas: '990101' }
  expect(await finish(page, 'updaterResume')).toMatchObject({ ...intention, city: '990100' })

  // The stored intention comes a second late. The salary wheel is then confirmed without a turn,
  // and the form must still send salary 2 with the stored job and area, not blank starting values.
  await page.route('**/queryBySn', route => setTimeout(() => route.continue(), 1000), { times: 1 })
  await tap(page, /^求职意向/)
  await row(page, '期望薪资').click()
  await tap(page, '确定')
  expect(await finish(page, 'updaterResume')).toMatchObject(intention)

  await tap(page, '添加工作经验')
  await write(page, '公司名称', '老街面馆')
  await write(page, '职位名称', '帮厨')
  await chooseDay(page, '开始时间', 2)
  await chooseDay(page, '结束时间', 1)
  // 至今 replaces the end date picked just before, so the sent period must end in ~至今.
  await tap(page, '至今')
  await write(page, '工作内容', '备菜')
  expect((await finish(page, 'addWork')).jobTime).toMatch(/^\d{4}-\d\d-\d\d~至今$/)
  await tap(page, /老街面馆/)
  await write(page, '工作内容', '备菜和煮面')
  // Breaks the overview's next load, after the save itself has gone through. The job must stay
  // listed beside the failure message, and editing its title must send the new 备菜和煮面, not the
  // older 备菜.
  await page.route('**/queryResumeInfo', route => route.abort(), { times: 1 })
  await finish(page, 'updateWork')
  await shows(page, '暂时没有加载出来，请稍后再试一次')
  await tap(page, /老街面馆/)
  await write(page, '职位名称', '面点师')
  expect(await finish(page, 'updateWork')).toMatchObject({ jobContent: '备菜和煮面' })
  await tap(page, /^自我评价/)
  // Tries both sides of the limit: 49 characters are refused and 50 are accepted.
  await write(page, '自我介绍', '勤'.repeat(49))
  await tap(page, '保存')
  await shows(page, '介绍至少50字')
  await write(page, '自我介绍', '勤'.repeat(50))
  await finish(page, 'updaterResume', '保存')
  await tap(page, '返回')
  const checks: string[] = []
  page.on('request', request => void (request.url().endsWith('/checkResumeInfo') && checks.push(request.url())))
  await page.route('**/checkResumeInfo', route => setTimeout(() => route.continue(), 500), { times: 1 })
  // Dispatched clicks skip the wait for a clickable button, so both fall within the 500 ms for
  // which the check is held. One request in `checks` shows that the second tap was ignored.
  for (let taps = 0; taps < 2; taps++) await button(page, '投递简历').dispatchEvent('click')
  await shows(page, '投递成功')
  expect(checks).toHaveLength(1)
  await tap(page, '投递简历')
  await shows(page, '您已投递过该职位')

  const shop = await phone({ as: merchant, path: `${area}/resume/resumeReceived` })
  // 30岁 follows from the birth date, which was confirmed at the picker's opening value.
  await tap(shop, /^未读 欧阳春生.*30岁 ｜ 大专/)
  for (const words of ['厨师', '城东区', '备菜和煮面', '勤'.repeat(50)]) await shows(shop, words)
})

test('with large text each part of a date still stands whole on its wheel', async () => {
  // The narrow width stands in for large text: there is little room for each part either way.
  const page = await phone({ as: member, width: 180, path: `${area}/resume/editEducation` })
  await row(page, '入学时间').click()
  const parts = page.locator('.van-picker-column__item--selected > *')
  await expect.poll(() => parts.count()).toBe(3)
  // Counts parts that are wider than their box or higher than 30 px, which means wrapped. It runs
  // inside the browser, so it can't use variables of this module.
  const cut = (all: Element[]) =>
    all.filter(part => part.scrollWidth > part.clientWidth || part.clientHeight > 30).length
  expect(await parts.evaluateAll(cut)).toBe(0)
})

test('what the owner hides stays hidden, and a refused switch stands as before', async () => {
  const page = await phone({ as: member, path: `${area}/resume/editRsume` })
  await shows(page, '林小满')
  await openPrivacy(page)
  // Keeps the first save unanswered and hands its route to the test, which can look at the switch
  // in between and then answer with a refusal.
  const held = new Promise<Route>(hold => void page.route('**/updaterResume', hold, { times: 1 }))
  await field(page, '简历是否展示').click()
  const change = await held
  expect(await field(page, '简历是否展示').isDisabled()).toBe(true)
  await change.fulfill({ json: { code: 1, msg: '系统繁忙' } })
  await shows(page, '系统繁忙')
  // Code 1 refused the change, so the switch must be back on.
  expect(await field(page, '简历是否展示').isChecked()).toBe(true)

  await row(page, '简历姓名显示').click()
  await field(page, '真实姓名').click()
  await button(page, '简历姓名显示 X先生 / 女士').waitFor()
  await tap(page, '返回')
  await tap(page, /^林女士/)
  await row(page, '最高学历 大专').waitFor()
  // The owner's own form still holds the full name, while `realNameShow` 1 keeps the choice made
  // on the privacy page.
  expect(await finish(page, 'updaterResume')).toMatchObject({ realName: '林小满', realNameShow: 1 })

  // Gathers the text of the service's answers from before the first load. A body that can no
  // longer be read counts as empty text, so it can't fail the test.
  const answers: Promise<string>[] = []
  const shop = await phone({
    as: merchant,
    path: `${area}/resume/resumeList`,
    before: phone =>
      phone.on('response', answer => answer.url().includes('/api/') && answers.push(answer.text().catch(() => ''))),
  })
  await tap(shop, /^林女士/)
  await tap(shop, '微聊')
  await arrives(shop, `${area}/chat/chatInformation`)
  await expect.poll(() => title(shop)).toBe('林女士')
  // Looks at the raw answers, not the screen: a full name that was sent and merely masked on the
  // page would fail here.
  expect((await Promise.all(answers)).join()).not.toContain('小满')

  await openPrivacy(page)
  await row(page, '屏蔽公司').click()
  await tap(page, '添加屏蔽公司')
  await shown(page).getByRole('searchbox').fill('家家')
  await page.keyboard.press('Enter')
  // Waits for a single match, because `check` throws when its locator finds several boxes.
  await expect.poll(() => shown(page).getByRole('checkbox').count()).toBe(1)
  await shown(page).getByRole('checkbox').check()
  await tap(page, '屏蔽所选公司')
  await shows(page, '已屏蔽公司（共1个）')
  await shop.goto(`${app.url}${area}/resume/resumeList`)
  // 罗先生 proves that the list has loaded. Without this wait an empty list would pass the next
  // check.
  await expect.poll(() => names(shop)).toContain('罗先生')
  expect(await names(shop)).not.toContain('林女士')

  await tap(page, /^取消屏蔽/)
  await shows(page, '已屏蔽公司（共0个）')
  await shop.reload()
  await expect.poll(() => names(shop)).toContain('林女士')
})

test('the history files its rows by day, whatever their order, and a long swipe deletes one', async () => {
  const visit = (title: string, createTime: string, updateTime = '') => {
    return { browseId: title, browseType: 1, serviceType: 3, title, createTime, updateTime }
  }
  // 丙 was created on the 1st but updated on the 2nd, and the update decides its day. Days run from
  // newest to oldest, while rows within a day keep the order they came in, so 乙 at 09:00 stands
  // before 丙 at 10:00.
  const rows = [
    visit('甲', '2020-01-01 09:00:00'),
    visit('乙', '2020-01-02 09:00:00'),
    visit('丙', '2020-01-01 08:00:00', '2020-01-02 10:00:00'),
  ]
  const page = await phone({
    as: member,
    path: `${area}/history/browseRecords`,
    before: page =>
      page.route('**/queryPageBrowse', route => route.fulfill({ json: { code: 0, data: { content: rows } } })),
  })
  const lines = () => content(page).locator('h2, strong').allTextContents()
  await expect.poll(lines).toEqual(['2020-01-02', '乙', '丙', '2020-01-01', '甲'])

  const open = content(page).locator('.swipe-row.open')
  // Drags leftwards from x = 300 in four steps, so the page gets moves in between and not one
  // jump.
  async function swipe(length: number) {
    const { y } = (await button(page, /^乙/).boundingBox())!
    await page.mouse.move(300, y + 20)
    await page.mouse.down()
    await page.mouse.move(300 - length, y + 20, { steps: 4 })
    await page.mouse.up()
  }
  await swipe(120)
  await open.getByRole('button', { name: '删除' }).click()
  await tap(page, '确定')
  // The fixed answer would still list 乙, so the page has to take the row out itself.
  await expect.poll(lines).toEqual(['2020-01-02', '丙', '2020-01-01', '甲'])
  // 丙 now stands where 乙 was and must not take over its open state.
  expect(await open.count()).toBe(0)
})

test('favourites are cancelled one by one, the history all at once', async () => {
  const page = await phone({ as: merchant, path: `${area}/collect/myCollectPersonal` })
  await content(page).locator('.resume-row', { hasText: '宋女士' }).getByText('取消收藏').click()
  await shows(page, '取消收藏成功')
  expect(await names(page)).not.toContain('宋女士')

  await page.goto(`${app.url}${area}/history/browseRecords`)
  await shows(page, '宋女士')
  await tap(page, '清空历史记录')
  await tap(page, '确定')
  await shows(page, '还没有浏览记录')
})

test('a change that is still on its way is in the resume that the next editor opens with', async () => {
  const page = await phone({ as: member, path: `${area}/resume/editRsume` })
  await tap(page, /^林/)
  // Waits for the stored resume to fill the form, so the new number is written over loaded data.
  await row(page, '最高学历 大专').waitFor()
  await write(page, '手机号码', '13900000000')
  await page.route('**/updaterResume', route => setTimeout(() => route.continue(), 1500), { times: 1 })
  // Goes on as soon as the save has left, 1.5 seconds before it is let through. Going back and
  // reopening the editor then overlaps with it, and the form must still show the new number.
  await Promise.all([page.waitForRequest('**/updaterResume'), tap(page, '完成')])
  await page.goBack()
  await tap(page, /^林/)
  await expect.poll(() => field(page, '手机号码').inputValue()).toBe('13900000000')
})
