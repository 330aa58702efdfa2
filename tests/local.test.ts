/*
 * Walks through the local services section on several phones: certification, offers, requests,
 * jobs, the choice of a district and who may publish what. The helpers fill the parts that the
 * forms share, and publish hands back what the service was sent, so a test can compare the request
 * as well as what the pages show later. A new post is found by another phone after app.town.settle
 * has let it through. The last tests cover entry by guests and by a link that carries an activity.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { arrives, button, content, outcomeOf, pickFiles, row, shown, shows, stored, tap, write } from './steps'
import { useApp } from './useApp'

const { app, phone } = useApp()
const area = '/pages/convenience'
/**
 * The newcomer's number is also the contact in the forms, which is how it comes back masked and
 * then dialled.
 */
const [member, merchant, newcomer] = ['13800002046', '13800002011', '13800002003']

/**
 * Leaves out rows that are in the page but hidden. It does not wait for a list to change, so
 * callers poll it.
 */
const titles = (page: Page) => content(page).locator('.post-row strong').filter({ visible: true }).allTextContents()
/**
 * Exact, because Playwright otherwise also accepts names that merely contain the text.
 */
const choose = (page: Page, name: string) => page.getByRole('radio', { name, exact: true }).click()
const tick = (page: Page, name: string) => page.getByRole('checkbox', { name, exact: true }).click()
/**
 * The same name can stand under several groups, as appliance repair does under both offering and
 * seeking a service, so the group has to be given too.
 */
const publishEntry = (page: Page, group: string, name: string) =>
  content(page).locator('section', { hasText: group }).getByRole('button', { name }).filter({ visible: true })

async function search(page: Page, text: string) {
  await shown(page).getByRole('searchbox').fill(text)
  await page.keyboard.press('Enter')
}

const addPicture = (page: Page, tile: string | RegExp) => pickFiles(page, tile, 'backend/media/local/cleaning.webp')

/**
 * One press moves the wheel by one entry: two on the salary wheel, for example, give the band
 * 4000-5000.
 */
async function turn(page: Page, wheel: string, steps: number) {
  for (let step = 0; step < steps; step++) await page.getByRole('spinbutton', { name: wheel }).press('ArrowDown')
}

/** On the area picker, up to its saving. */
async function chooseDistrict(page: Page, district: string) {
  await arrives(page, `${area}/publish/serviceArea`)
  // The pattern fits both the service form and the job form, whose labels differ in the first
  // word. The city comes before the district.
  await row(page, '(服务|工作)城市').click()
  await choose(page, 'Quenlo市')
  await row(page, '(服务|工作)区域').click()
  await tick(page, district)
  await tap(page, '确定')
}

async function fillContact(page: Page, title: string) {
  await write(page, '标题', title)
  await write(page, '描述', '这里写着足够长的一段描述文字')
  await write(page, '联系人', '许师傅')
  await write(page, '手机号', newcomer)
}

/** Publishes the filled form, and gives what the service was sent. */
async function publish(page: Page, operation: string) {
  // Listening starts before the tap takes effect, so a quick request is not missed. Callers must
  // have filled the form completely, as a refused one sends nothing and the wait runs out.
  const [request] = await Promise.all([page.waitForRequest(`**/services/app/${operation}`), tap(page, '发布')])
  await arrives(page, `${area}/publish/issueSuccessful`)
  return request.postDataJSON()
}

test('a newcomer is certified and offers a service; a member finds it, favours it and calls', async () => {
  const page = await phone({ as: newcomer, path: `${area}/index` })
  await tap(page, '发布')
  // Kept as a locator, so the same button can be pressed again after the certification: first it
  // asks for the certificate, then it opens the form.
  const offer = publishEntry(page, '发服务', '生活搬家')
  await offer.click()
  await tap(page, '去认证')
  await shows(page, '搬家服务')
  await write(page, '资质名称', '货运从业资格')
  await addPicture(page, '身份证正面')
  await button(page, '已上传 身份证正面').waitFor()
  await tap(page, '提交')
  // The front of the card alone is refused, and the qualification typed before need not be entered
  // again.
  await shows(page, '请上传身份证反面')
  await addPicture(page, '身份证反面')
  await button(page, '已上传 身份证反面').waitFor()
  await tap(page, '提交')
  await arrives(page, `${area}/index`)
  // The certificate is only handed in so far. This lets it be approved, or the offer would be
  // stopped once more.
  app.town.settle()

  await offer.click()
  await addPicture(page, /^添加图片/)
  await row(page, '服务城市').click()
  await chooseDistrict(page, '临湖区')
  await tap(page, '保存')
  await tap(page, '自定义')
  // The wheels are confirmed untouched first and refused, as the end does not come after the
  // start. Three steps on the end then give 06:00~09:00.
  await tap(page, '确定')
  await shows(page, '开始时间不能大于结束时间')
  await turn(page, '结束时间', 3)
  await tap(page, '确定')
  await tap(page, '次')
  await write(page, '价格', '260')
  await row(page, '标签').click()
  await tick(page, '损坏包赔')
  await tick(page, '快速上门')
  await tap(page, '完成')
  await fillContact(page, '三轮车搬家')
  await tap(page, '发布')
  // The first title has five characters, below the least of eight. The second has eleven.
  await shows(page, '标题至少8个字')
  await write(page, '标题', '三轮车搬家，小巷也能进')
  // The labels go out twice, as words and as codes, and both in the order in which they were
  // ticked: 8 stands before 1. Charging by the job is sent as method 3.
  expect(await publish(page, 'publishService')).toMatchObject({
    serviceType: 1,
    category: 3,
    city: 'Quenlo市',
    areaCodeStrs: '990106',
    serviceDate: '06:00~09:00',
    pricingMethod: 3,
    tagInfo: '损坏包赔,快速上门',
    servicesLabelStrs: '8,1',
    longtitudeNum: 110.1,
  })
  app.town.settle()

  const other = await phone({ as: member, path: `${area}/index` })
  await tap(other, '搬家')
  // An empty search is allowed in this list, unlike on the search page.
  await search(other, '')
  await tap(other, '区域')
  await choose(other, '临湖区')
  await expect.poll(() => titles(other)).toEqual(['三轮车搬家，小巷也能进', '居民搬家，厢式货车带两名师傅'])
  await tap(other, /^三轮车搬家/)
  await shows(other, '260元/次')
  await tap(other, '收藏')
  await button(other, '已收藏').waitFor()
  // Some gateways send a number as one.
  await other.route('**/queryServiceInfo', async route => {
    // Only the contact's number changes its type. The page must still be able to mask it and dial
    // it.
    const { data, ...answer } = await (await route.fetch()).json()
    await route.fulfill({ json: { ...answer, data: { ...data, contactPhone: Number(data.contactPhone) } } })
  })
  await other.reload()
  await tap(other, '已收藏')
  await shows(other, '取消收藏成功')

  // Comes after the reload, which would undo it. A click on a link now notes its target instead of
  // leaving for the dialler, and it needs a plain function, as this has to be the link.
  await other.evaluate(() => {
    HTMLAnchorElement.prototype.click = function () {
      document.body.dataset.dialled = this.href
    }
  })
  await tap(other, '电话')
  await shows(other, '138****2003')
  await tap(other, '立即拨打')
  // The page shows the number masked, but the call must go to the whole one.
  await expect.poll(() => other.locator('body').getAttribute('data-dialled')).toBe(`tel:${newcomer}`)
})

test('a request is published, found by a word, and deleted by its owner', async () => {
  const page = await phone({ as: newcomer, path: `${area}/index` })
  await tap(page, '发布')
  await publishEntry(page, '找服务', '家电维修').click()
  await fillContact(page, '修电饭煲')
  await tap(page, '发布')
  // The four characters of this title pass: the complaint is about the price, so the least length
  // for an offer does not hold for a request. An agreed price is then sent as method 4.
  await shows(page, '请输入价格')
  await tap(page, '面议')
  await row(page, '服务区域').click()
  await chooseDistrict(page, '古城区')
  await tap(page, '保存')
  expect(await publish(page, 'searchService')).toMatchObject({ serviceType: 2, category: 2, pricingMethod: 4 })
  app.town.settle()

  const other = await phone({ as: member, path: `${area}/index` })
  await tap(other, '找工作 找房子 找服务')
  await search(other, '  ')
  await shows(other, '搜索内容不能为空')
  await search(other, '电饭煲')
  await expect.poll(() => titles(other)).toEqual(['修电饭煲'])
  // Searching for the same word again must ask the service again and not be taken for no change.
  await Promise.all([other.waitForRequest('**/queryServicePage'), search(other, '电饭煲')])
  // One step back is enough, so the two searches left no entries of their own in the browser's
  // history.
  await other.goBack()
  await arrives(other, `${area}/index`)
  await tap(other, '找工作 找房子 找服务')
  await tap(other, '删除历史')
  await tap(other, '删除电饭煲')
  await expect.poll(() => content(other).locator('li').allTextContents()).not.toContain('电饭煲')

  await tap(page, '立即查看')
  await tap(page, /^修电饭煲/)
  await tap(page, '删除')
  await arrives(page, `${area}/my/myPublish`)
  await expect.poll(() => titles(page)).not.toContain('修电饭煲')
  await other.goto(`${app.url}${area}/home/lifeDetails?id=gone`)
  await content(other).getByText('该信息不存在').waitFor()
})

// Both rows use the same two steps in opposite order, and the later one must win: band then mark
// gives an open price with an empty salary, mark then band gives band 3 and no pricing method.
test.for([
  { title: '夜班理货员', steps: ['band', 'mark'], sent: { salary: '', pricingMethod: 4 }, pay: '面议' },
  { title: '早班理货员', steps: ['mark', 'band'], sent: { salary: 3 }, pay: '4000-5000/月' },
])('a job says $pay, whatever was chosen before', async ({ title, steps, sent, pay }) => {
  const page = await phone({ as: merchant, path: `${area}/publish/fullTimeJob` })
  await write(page, '我要招聘', title)
  await write(page, '职位描述', '整理货架')
  await write(page, '联系电话', merchant)
  await row(page, '学历要求').click()
  await choose(page, '高中')
  await row(page, '工作年限').click()
  await choose(page, '经验不限')
  await tap(page, '面议')
  // The second tap takes the mark off again, which must leave the pay missing and not open.
  await tap(page, '面议')
  await tap(page, '发布')
  await shows(page, '请输入月薪')
  for (const step of steps) {
    if (step === 'mark') await tap(page, '面议')
    else {
      await row(page, '月').click()
      await turn(page, '薪资', 2)
      await tap(page, '确定')
    }
  }

  await row(page, '职位类别').click()
  await tap(page, '自定义')
  await shows(page, '餐饮酒店')
  await write(page, '自定义职位', title)
  // Adding a category of one's own does not choose it yet, so it is ticked afterwards, and the
  // button then counts 1 of 7.
  await tap(page, '完成')
  await tick(page, title)
  await tap(page, '确定 1/7')
  await row(page, '工作地点').click()
  await chooseDistrict(page, '滨河区')
  await tap(page, '保存')
  // A job needs a street address besides its district. The blanks and the ampersand in it must
  // reach the service unchanged.
  await shows(page, '地址不能为空')
  await write(page, '详细地址', '滨河路 15 号 A&B 座')
  await tap(page, '保存')

  const { salary, pricingMethod, ...rest } = await publish(page, 'publishPosition')
  // toEqual passes over undefined properties, so a pricing method that was not sent matches the
  // second row, while one left over from the mark would not.
  expect({ salary, pricingMethod }).toEqual(sent)
  expect(rest).toMatchObject({ categoryStr: title, address: '滨河路 15 号 A&B 座', degreeRequired: 2, serviceType: 3 })
  await tap(page, '立即查看')
  expect(
    await button(page, new RegExp(`^${title}`))
      .locator('b')
      .textContent(),
  ).toBe(pay)
})

test('jobs are narrowed by tabs that stay on the phone, and by a filter that is found again as it was left', async () => {
  const page = await phone({ as: member, path: `${area}/job/jobList` })
  await tap(page, '添加职位类别')
  for (const name of ['服务员', '厨师', '后厨帮工', '面点师', '前台接待', '客房保洁']) await tick(page, name)
  await tap(page, '生产制造')
  await tick(page, '焊工')
  // Six and one make seven, so the eighth is refused. Taking one away leaves 6 of 7.
  await tick(page, '电工')
  await shows(page, '最多选7个')
  await tap(page, '移除面点师')
  await tap(page, '确定 6/7')
  await tap(page, '厨师')
  await expect.poll(() => titles(page)).toEqual(['中餐厨师'])
  expect(await stored(page, 'convenienceJobCat')).toHaveLength(7)

  await tap(page, '全部')
  await tap(page, '筛选')
  for (const name of ['3000-4000', '6000-8000', '包吃', '城北区', /^确\s定$/]) await tap(page, name)
  await expect.poll(() => titles(page)).toEqual(['数控车床操作工'])
  await tap(page, '筛选')
  // The filter must open with its earlier choices still set: this tap then takes the district off,
  // and the list grows from one job to two. Were it empty, the tap would set the district instead.
  for (const name of ['城北区', /^确\s定$/]) await tap(page, name)
  await expect.poll(() => titles(page)).toEqual(['中餐厨师', '数控车床操作工'])
})

test('the home tab shows the district of the phone, or one that is chosen on the wheels or again', async () => {
  const page = await phone({ as: '13800002007', path: `${area}/index` })
  await tap(page, '滨河区')
  await shows(page, '云屏省')
  // The district wheel is turned before the city's, so the city changes while the district stands
  // six entries down.
  await turn(page, '区县', 6)
  await turn(page, '市', 3)
  await tap(page, '确定')
  await arrives(page, `${area}/index`)
  await button(page, '白塔区').waitFor()
  await page.reload()
  // After the reload the tab is back at the phone's own district, but the one chosen before is
  // offered and can be taken with one tap.
  await tap(page, '滨河区')
  await tap(page, '白塔区')
  await arrives(page, `${area}/index`)
  await tap(page, '白塔区')
  await content(page).locator('.card').getByText('白石市').waitFor()
})

// The last column is either the message that stops the tap or the page that it opens.
test.for([
  [member, '发职位', '发职位找人', '您还未商家授权，请先进行商家授权。'],
  ['13800002001', '发职位', '发职位找人', '审核不通过，请联系管理员'],
  ['13800002005', '发职位', '发职位找人', '商家已被禁用，请联系管理员'],
  [merchant, '发职位', '发职位找人', `${area}/publish/fullTimeJob`],
  // The code that lets a merchant in refuses a person.
  ['13800002001', '发服务', '生活搬家', '审核不通过，请联系管理员'],
  ['13800002002', '发服务', '保洁清洗', '正在审核中，请耐心等待'],
  ['13800002909', '发服务', '家电维修', '用户已停用，请联系管理员'],
])('%s taps %s %s: %s', async ([as, group, name, outcome]) => {
  const page = await phone({ as, path: `${area}/index` })
  await tap(page, '发布')
  expect(await outcomeOf(publishEntry(page, group, name))).toBe(outcome)
})

test('a guest reads notices, and is asked to log in for a post', async () => {
  const page = await phone({ path: `${area}/index` })
  expect(await outcomeOf(content(page).locator('.ticker'))).toBe(`${area}/home/notice`)
  await tap(page, '返回')
  // The notices above opened without a login, so the list can be seen by a guest, but a single
  // post can't.
  await content(page).locator('.post-row').first().click()
  await arrives(page, '/pages/user/login/login')
})

test("a visit for a prize draw's task asks for its chance", async () => {
  let asked: Promise<{ postDataJSON: () => unknown }> | undefined
  await phone({
    as: member,
    path: `${area}/index?activityId=7&motionType=3`,
    // The request goes out while the page loads, so waiting starts beforehand. The promise is kept
    // and not returned: if phone awaited it, the page would never open.
    before: page => void (asked = page.waitForRequest('**/addLotteryChance')),
  })
  // The motion type from the address is sent under two names, and the numbers stay strings as they
  // were in it.
  expect((await asked)?.postDataJSON()).toEqual({ activityId: '7', type: '3', motionType: '3', userId: 'u2046' })
})
