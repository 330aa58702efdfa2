/*
 * Follows a person into the union: signature, data sheet, decision and membership. The pages are
 * worked in the browser while the town in app.town plays the office: an application stays open
 * until settle() decides it, so the order of applying and settling makes the story. fillSheet does
 * the long form for both tests that need it. The last two tests hold back an answer, to see that a
 * late one doesn't undo what came after it.
 */
import type { Page } from 'playwright-core'
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { inventIdNumber } from '../backend/idNumbers'
import { row, shows, sign, tap, tapOffline } from './steps'
import { useApp } from './useApp'

const { app, phone } = useApp()

/**
 * The number is made from the birth date, which the data sheet later shows as 1990-01 without its
 * being typed.
 */
const newcomer = { phone: '13800002003', name: '许一鸣', idNumber: inventIdNumber('1990-01-01', 81) }

const idNumberOf = (name: string) => app.town.members.records.find(({ memName }) => memName === name)!.idCard

async function fillSheet(page: Page, { unit }: { unit: string }) {
  // The keys are the labels of the rows, and their order counts: the professional title comes
  // after the worker's grade and sets it back to 无.
  const choices = {
    民族: '汉族',
    学历: '大学本科',
    政治面貌: '群众',
    户籍类型: '本市城镇',
    就业情况: '在岗',
    区划: '高新区',
    身份: '专业技术人员',
    工人技术等级: '高级工',
    专业技术任职资格: '中级',
    劳务派遣: '否',
  }
  for (const [label, choice] of Object.entries(choices)) {
    await row(page, label).click()
    await page.getByRole('radio', { name: choice, exact: true }).click()
  }
  // A radio settles its row with one tap, while this picker and the next need a button. Here the
  // date that the picker opens with is taken as it is.
  await row(page, '参加工作时间').click()
  await tap(page, '确认')
  await row(page, '社会保险缴纳情况').click()
  await tap(page, '全选')
  await tap(page, '确定')
  await row(page, '单位名称').click()
  // The first two characters are enough to bring up the unit, which is then tapped by its full
  // name.
  await page.getByLabel('关键字').fill(unit.slice(0, 2))
  await tap(page, unit)
  // Waits until the form has the unit, so that the caller doesn't submit too early.
  await row(page, '单位名称').getByText(unit).waitFor()
}

test('a new person signs, applies, is refused, applies again, and is a member on all tabs', async () => {
  const { page, errors } = await app.phone({ as: newcomer.phone, width: 360, height: 740 })
  const addresses: string[] = []
  // A name in an address would be percent-coded, so the addresses are decoded for the check at the
  // end that neither a query nor the name was ever in them.
  page.on('framenavigated', frame => addresses.push(decodeURIComponent(frame.url())))

  await tap(page, '民主型')
  await page.getByText('个人入会').click()
  await tap(page, '立即申请')
  await page.getByLabel('姓名').fill(newcomer.name)
  await page.getByLabel('身份证号').fill(newcomer.idNumber)
  await tap(page, '下一步')
  await tap(page, '加入工会')

  await page.getByRole('button', { name: '下一步', disabled: true }).waitFor()
  await tap(page, '签名')
  // A single click on the canvas is no signature yet, and has to be turned down.
  await page.locator('canvas').click()
  await tap(page, '生成签名')
  await shows(page, '请先完成签名')
  await sign(page)
  await tap(page, '生成签名')
  const signature = await page.locator('.join-letter img[src^="/u/"]').getAttribute('src')
  // The picture is read from the server, so the checks are about the file as it was stored.
  const file = Buffer.from(await (await fetch(app.url + signature)).arrayBuffer())
  const { data, info } = await sharp(file).greyscale().raw().toBuffer({ resolveWithObject: true })
  expect(await sharp(file).metadata()).toMatchObject({ format: 'jpeg', width: 300, height: 120 })
  expect(file.length).toBeLessThan(100_000)
  // Takes the darkest of the pixels up to three steps away, up and down and to both sides, so a
  // line may be slightly off. There is one byte per pixel, row after row: the point 150, 30 is at
  // 30 × 300 + 150 = 9150.
  const darkest = (left: number, top: number) =>
    Math.min(
      ...[-3, -2, -1, 0, 1, 2, 3].flatMap(step => [
        data[(top + step) * info.width + left]!,
        data[top * info.width + left + step]!,
      ]),
    )
  // Two points on the strokes are dark and two beside them nearly white. A transparent canvas
  // saved as JPEG would have a black ground and fail the second check.
  expect([darkest(150, 30), darkest(60, 80)].every(shade => shade < 90)).toBe(true)
  expect([darkest(10, 10), darkest(200, 90)].every(shade => shade > 250)).toBe(true)

  await tap(page, '下一步')
  await page.getByText('1990-01').waitFor()
  await fillSheet(page, { unit: '云帆软件' })
  await tap(page, '提交')
  await shows(page, '入会申请提交成功，等待审核中...')
  await shows(page, '申请入会，积分+20')

  await tap(page, '立即申请')
  await shows(page, '加入工会审核中...')
  await tap(page, '返回')
  // Nothing is decided until this call. The first unit doesn't have the person on its list and
  // refuses, and the second application, for another unit, is accepted.
  app.town.settle()
  await tap(page, '立即申请')
  await shows(page, '原因：单位的职工名册中没有您的名字')
  await tap(page, '重新申请')
  await tap(page, '下一步')
  await fillSheet(page, { unit: '星河数据' })
  await tap(page, '提交')
  await page.getByRole('heading', { name: '个人入会' }).waitFor()
  app.town.settle()
  await tap(page, '立即申请')
  await shows(page, '中华全国总工会入会申请书')
  await shows(page, '高新区互联网行业工会')

  for (let pages = 0; pages < 3; pages++) await tap(page, '返回')
  await tap(page, '我的家')
  await page.getByText('会员', { exact: true }).waitFor()
  expect(addresses.filter(address => address.includes('?') || address.includes(newcomer.name))).toEqual([])
  expect(errors).toEqual([])
})

test('the data sheet names what is missing, and loses nothing to a picker, a reload, a refusal or a lost network', async () => {
  // As low as over an open keyboard.
  const page = await phone({ as: '13800002013', width: 360, height: 420, path: '/pages/form/grrhsq-form/grrhsq-form' })
  await page.getByLabel('证件号码').fill(inventIdNumber('1987-02-03', 20))
  // The second try starts with the row already marked, and has to bring it into view again all the
  // same.
  for (let tries = 0; tries < 2; tries++) {
    await tap(page, '提交')
    await shows(page, '身份不能为空')
    const wrong = page.locator('.form-row.wrong', { hasText: '身份' })
    // The row may still be scrolling, hence the poll. Above 40 it would be too close to the upper
    // edge to count as in view.
    await expect.poll(async () => (await wrong.boundingBox())!.y).toBeGreaterThan(40)
  }

  await fillSheet(page, { unit: '云帆软件' })
  // Nobody has both a professional title and a worker's grade.
  expect(await row(page, '工人技术等级').innerText()).toContain('无')
  await page.reload()
  // Before the reload the complaint was about 身份. Now it is about the name, the one thing not yet
  // given, which shows that the choices have survived.
  await tap(page, '提交')
  await shows(page, '姓名不能为空')
  await page.getByLabel('姓名').fill('苏静')
  await tapOffline(page, '提交', 'appMembershipNew', '网络开小差了')
  // The form is sent again as it stands, so what was typed must have outlived the failed call.
  await tap(page, '提交')
  await shows(page, '入会申请提交成功')
  expect(app.town.members.applications.at(-1)).toMatchObject({ memName: '苏静', unitName: '云帆软件' })
})

test('a picker on a slow network keeps the rows of the last text', async () => {
  const page = await phone({ as: newcomer.phone, path: '/pages/form/rh_ssdwsearch/rh_ssdwsearch' })
  // The text is typed key by key, so one call goes out for the first character alone, and this
  // tells it by its exact body.
  const isFirst = (text: string | null) => text === '{"unitName":"城"}'
  await page.route('**/getUnitList', async route => {
    // Only the first call is held back, so its answer arrives after that of the second.
    if (isFirst(route.request().postData())) await new Promise(resolve => setTimeout(resolve, 600))
    await route.continue()
  })
  const late = page.waitForResponse(answer => isFirst(answer.request().postData()))
  await page.getByLabel('关键字').pressSequentially('城北')
  await shows(page, '城北中央厨房')
  // The late answer has to be in completely, and the page needs a moment in which it could wrongly
  // draw it, before the rows are counted.
  await (await late).finished()
  await page.waitForTimeout(100)
  expect(await page.locator('.picks button').allInnerTexts()).toEqual(['城北中央厨房'])
})

test('whom the member database knows only signs; nobody else becomes a member that way', async () => {
  let signed = () => {}
  // The function given to a promise runs at once, so signed is the real resolver long before it is
  // called.
  const signing = new Promise<void>(resolve => (signed = resolve))
  const before = (page: Page) =>
    page.route(
      '**/checkSign',
      async route => {
        // The true answer is fetched before the person signs, and so says that there is no
        // signature. It is held until signed() is called, and arrives outdated.
        const unsigned = await route.fetch()
        await signing
        await route.fulfill({ response: unsigned })
      },
      { times: 1 },
    )
  const page = await phone({ as: '13800002004', path: '/pages/form/grrhsq/grrhsq?bccm=1', before })
  const flag = () => page.evaluate(() => localStorage.getItem('ishuiyuan'))
  await tap(page, '签名')
  await sign(page)
  await tap(page, '生成签名')
  await shows(page, '申请人：')
  const late = page.waitForResponse('**/checkSign')
  // The outdated answer comes when the signature is already on the page. It must not take it away,
  // or the next step would be barred.
  signed()
  await (await late).finished()
  await tap(page, '下一步')
  await shows(page, '暂未查询到您的会员信息')
  // A signature alone makes nobody a member: without a record the flag stays unset.
  expect(await flag()).toBeNull()

  await page.goto(`${app.url}/pages/user/vip_one/vip_one`)
  await page.getByLabel('姓名').fill('罗思远')
  // The number comes from the member records, so this person is found there and needs to do no
  // more than confirm.
  await page.getByLabel('身份证号').fill(idNumberOf('罗思远'))
  await tap(page, '下一步')
  await page.getByText('申请人：').waitFor()
  await tap(page, '下一步')
  await shows(page, '您已经成功加入市轨道交通工会')
  await tap(page, '返回首页')
  // Either sign of the home will do. first() is needed because both may be there, and a wait on
  // two matches would throw.
  await page.getByRole('heading', { name: 'Velmora' }).or(page.getByText('民主型')).first().waitFor()
  expect(await flag()).toBe('1')
})
