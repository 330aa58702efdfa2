/*
 * Plays whole errands through the app, from the first tap to what the service has kept: home
 * surveys and applications for help, medical claims and health check-ups. A test may open several
 * phones on one back-end, so that what one person signs is looked up on another's screen. Answers
 * and uploads are made to fail along the way, and the later steps show that the work was neither
 * lost nor doubled. Each such failure has to be arranged before the tap that makes the call.
 */
import type { Page } from 'playwright-core'
import qrcode from 'qrcode-generator'
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { arrives, button, content, field, loseAnswer, outcomeOf, row, shown, shows, sign, tap, type } from './steps'
import { useApp } from './useApp'

const { app, phone } = useApp()
const [member, surveyor] = ['13800002046', '13800002014']
const small = { width: 360, height: 740, density: 1 }

/**
 * The exact match matters: by default a name also matches when it is only part of a longer label,
 * and two options would then answer to one locator.
 */
async function choose(page: Page, label: string, option: string) {
  await row(page, label).click()
  await page.getByRole('radio', { name: option, exact: true }).click()
}

/**
 * Expects a page with a sign button, and ends with the confirming tap without waiting for what
 * follows. Callers therefore wait themselves for the mark that shows the signature was taken.
 */
async function signHere(page: Page) {
  await tap(page, '立即签字')
  // The pad slides in: this waits until it stands.
  const pad = page.locator('canvas')
  await pad.hover()
  await sign(page)
  // A finger that misses the pad loses nothing.
  const { x, y, height } = (await pad.boundingBox())!
  // This point lies 20 pixels in from the pad's left edge and 10 below its bottom. If such a tap
  // closed or emptied the pad, there would be nothing left to confirm in the next step.
  await page.mouse.click(x + 20, y + height + 10)
  await tap(page, '确定')
}

/**
 * Reading the texts doesn't wait for anything, so the poll repeats it until all the levels match
 * in order. Empty strings count too: a level that shows a word too early fails the test.
 */
const levelsRead = (page: Page, texts: string[]) =>
  expect.poll(() => shown(page).locator('.levels b').allTextContents(), { timeout: 15_000 }).toEqual(texts)

test('a surveyor finds the households by taps, and what is signed there waits for the family', async () => {
  const visitor = await phone({ ...small, as: surveyor })
  await tap(visitor, '关爱型')
  await tap(visitor, '困难帮扶')
  await tap(visitor, '调查员')
  await tap(visitor, /赵铁军/)
  // The keys stand in the order in which the form complains, and each value mends just that
  // complaint. The last one mends nothing, as signHere does it after the loop.
  const steps = {
    请选择住房面积: () => choose(visitor, '住房面积', '20至50平方米'),
    请选择住房类型: () => choose(visitor, '住房类型', '政府廉租房'),
    请输入调查结果: () => type(visitor, '调查结果', '情况属实'),
    '请先完成签名！': () => {},
  }
  // Each round confirms an empty pad. The first is told to choose the floor area, cancels and
  // chooses it; the second then gets as far as the house type, and so on until only the signature
  // is missing.
  for (const [complaint, mend] of Object.entries(steps)) {
    await tap(visitor, '立即签字')
    await tap(visitor, '确定')
    await visitor.locator('.toast', { hasText: complaint }).waitFor()
    await tap(visitor, '取消')
    await mend()
  }
  await loseAnswer(visitor, 'investigatortosubmit')
  await signHere(visitor)
  // The pattern wants the name and the signed mark in one button, so this waits until the list
  // itself counts the survey as signed, although the answer to sending it was lost.
  await tap(visitor, /赵铁军.*已签字/)
  await shown(visitor).getByAltText('调查员签名').waitFor()
  // These two checks read the page once, without waiting. The signature's picture has to be there
  // first, or they would judge a form that is still loading.
  expect(await field(visitor, '调查结果').isDisabled()).toBe(true)
  expect(await button(visitor, '立即签字').count()).toBe(0)

  // The family's own phone: the house type it finds in the survey is the one that the surveyor
  // chose above, so it has travelled through the back-end.
  const page = await phone({ ...small, as: '13800002007', path: '/pages/tekunzheng/tekunzheng' })
  await tap(page, '进度查询')
  await levelsRead(page, ['基层审核中', '', ''])
  await tap(page, '签字')
  await tap(page, /调查表》/)
  await shows(page, '政府廉租房')
})

test('a family signs five documents on a small phone, and passes level by level', async () => {
  const { page, errors } = await app.phone({ ...small, as: member })
  await tap(page, '关爱型')
  await tap(page, '困难帮扶')
  expect(await outcomeOf(button(page, '调查员'))).toBe('您还不是调查员！')
  await tap(page, '进度查询')
  await levelsRead(page, ['基层审核中', '', ''])
  await tap(page, '签字')
  // A forced tap doesn't wait until the button stands.
  await button(page, '提交').hover()
  await button(page, '提交').click({ force: true })
  await shows(page, '请先签字！')

  // This lost answer and the aborted upload further down make the two helpFile entries in the
  // errors at the end; the submission adds the third. An error from elsewhere would break that
  // comparison.
  await loseAnswer(page, 'helpFile')
  for (const title of ['申请书', '承诺书', '核算表', '档案表', '调查表']) {
    await tap(page, new RegExp(`${title}》`))
    await button(page, '立即签字').waitFor()
    if (title.endsWith('表')) {
      const frame = shown(page).getByRole('region')
      // The browser cuts 2000 down to the furthest the frame can scroll, so the value read back is
      // the width that was hidden. More than 300 means that the table really is wider than the
      // screen.
      expect(await frame.evaluate(frame => ((frame.scrollLeft = 2000), frame.scrollLeft))).toBeGreaterThan(300)
      // Only the frame may move sideways: 0 means that the wide table doesn't push the page itself
      // beyond the screen.
      expect(await content(page).evaluate(body => body.scrollWidth - body.clientWidth)).toBe(0)
    }
    await signHere(page)
    await button(page, '已签字').waitFor()
    await button(page, new RegExp(`${title}》 ?已签`)).waitFor()
  }
  // A second signature that never arrives isn't taken for the first.
  await page.route('**/helpFile', route => route.abort(), { times: 1 })
  await tap(page, /申请书》/)
  await signHere(page)
  await shows(page, '网络开小差了')
  await tap(page, '返回')
  await loseAnswer(page, 'signSub')
  await tap(page, '提交')
  await arrives(page, '/pages/tekunzheng/tekunzheng')
  // Each round reads the levels and then lets the back-end decide the next one. The reload fetches
  // the new state but leaves the progress view, which is why it is opened again before the next
  // reading.
  for (const texts of [
    ['已通过', '审核中', ''],
    ['已通过', '已通过', '审核中'],
    ['已通过', '已通过', '已入档'],
  ]) {
    await levelsRead(page, texts)
    app.town.settle()
    await page.reload()
    await tap(page, '进度查询')
  }
  // Of the calls that were lost.
  expect(errors.map(text => text.replace(/.*\//, ''))).toEqual(['helpFile)', 'helpFile)', 'signSub)'])
})

test('a stored survey opens with what was stored and sends it; its finding keeps the family from passing', async () => {
  const visitor = await phone({ ...small, as: surveyor, path: '/pages/autumnStudyAid/diaochayuan/diaochayuan' })
  await tap(visitor, /冯秀英/)
  const shop = field(visitor, '拥有商业店铺或雇佣他人从事经营活动的')
  // The locator is resolved anew at each use, so it follows whichever of the two answers is
  // pressed at that moment.
  const verdict = shown(visitor).getByRole('button', { pressed: true })
  // Ticking the shop sets the verdict to 否 and locks it. Unticking unlocks it at 是, even though 否
  // had been picked by hand before.
  await shop.uncheck()
  await tap(visitor, '否')
  await shop.check()
  await shop.uncheck()
  expect([await verdict.innerText(), await verdict.isDisabled()]).toEqual(['是', false])
  await shop.check()
  expect([await verdict.innerText(), await verdict.isDisabled()]).toEqual(['否', true])
  // A single tap is a signature here.
  await tap(visitor, '立即签字')
  await visitor.locator('canvas').click()
  await tap(visitor, '确定')

  await tap(visitor, /冯秀英.*已签字/)
  await shows(visitor, '自购房')
  await shows(visitor, '50至70平方米')
  expect(await shop.isChecked()).toBe(true)

  const page = await phone({ ...small, as: '13800002303', path: '/pages/autumnStudyAid/tekunzheng' })
  await tap(page, '进度查询')
  await levelsRead(page, ['未通过', '', ''])
  await shows(page, '入户调查未通过：邻居反映')
})

const medicalHome = '/pages/dabing/index/index'

// With test.for a row arrives as one argument, hence the array pattern in the callback. The row
// without a number is a visitor who isn't logged in; the last row ends on a page, the others with
// a message.
test.for([
  [undefined, '您还没有登录,请点击下方按钮前往登录！'],
  ['13800002001', '您的入会审核没有通过，无法使用大病，是否查看入会被拒原因？'],
  ['13800002005', '您还不是会员，无法执行本操作，是否立即前往入会？'],
  ['13800002007', '暂无记录'],
  [member, '/pages/dabing/record/record'],
] as const)('the record query of %s leads to %s', async ([as, outcome]) => {
  const page = await phone({ ...small, as, path: medicalHome })
  expect(await outcomeOf(button(page, /^补偿记录查询/))).toBe(outcome)
})

/** Whoever is asked for a picture takes this one. */
function offerPicture(page: Page, buffer: Buffer) {
  // The listener stays for the life of the page, so later choosers get the same picture too. It
  // must be attached before the first one opens.
  page.on('filechooser', chooser => chooser.setFiles({ name: 'photo.png', mimeType: 'image/png', buffer }))
}

async function openClaim(as: string, entry: RegExp) {
  const page = await phone({ ...small, as, path: medicalHome })
  offerPicture(
    page,
    await sharp({ create: { width: 60, height: 80, channels: 3, background: '#c9a' } })
      .png()
      .toBuffer(),
  )
  await tap(page, entry)
  await tap(page, '确定')
  // The number is how many pictures the field holds after the upload: the identity card gets two,
  // one after the other. Waiting for the button that deletes the newest keeps the uploads in
  // order.
  for (const [name, count] of [
    ['idCard', 1],
    ['idCard', 2],
    ['bankCardImg', 1],
  ] as const) {
    const pictures = shown(page).locator(`[data-field=${name}]`)
    await pictures.getByRole('button', { name: '添加图片' }).click()
    await pictures.getByRole('button', { name: `删除第${count}张图片` }).waitFor()
  }
  return page
}

test('a hospital stay is claimed once, and stands among the records', async () => {
  const page = await openClaim('13800002015', /^住院补偿申请/)
  await tap(page, '提交补偿申请')
  await shows(page, '有选项未填写！')
  await type(page, '建行卡号:', '6217 0000 0000 2015')
  await choose(page, '与持卡人关系', '本人')
  await type(page, '持卡人:', '阿依古丽·买买提')
  await tap(page, '提交补偿申请')
  await tap(page, '查看补偿记录')
  await tap(page, /个人提交/)
  // The number was typed in groups of four and is kept without the spaces.
  await shows(page, '6217000000002015')
  await page.goBack()
  await page.goBack()
  await page.getByRole('button', { name: '提交补偿申请', disabled: true }).waitFor()
})

test('twelve bills over a slow network that breaks: nothing is lost, and nothing arrives twice', async () => {
  const page = await openClaim(member, /^慢性病补偿申请/)
  // Counted after openClaim, so that the pictures of the cards stay out of the sum at the end.
  const uploadsBefore = app.town.uploads.size
  // Each upload waits for the promise that stands here when it is sent. Bills 1 to 8 pass at once;
  // from bill 9 on the promise is open, so four uploads hang until settleNetwork decides, and
  // 'broken' aborts them together.
  let network: Promise<'works' | 'broken'> = Promise.resolve('works')
  await page.route('**/bacthFileUpload', async route =>
    (await network) === 'works' ? route.fallback() : route.abort(),
  )
  let settleNetwork = (_: 'works' | 'broken') => {}

  for (let number = 1; number <= 12; number++) {
    if (number > 1) await tap(page, '+ 增加就医明细')
    if (number === 9) network = new Promise(resolve => (settleNetwork = resolve))
    const bill = shown(page).locator(`[aria-label="就医明细(${number})"]`)
    const open = (name: string) => bill.locator(`[data-field=${name}] button`).click()
    await open('disease')
    // Going back and forward in the middle of a choice must bring the list of diseases back, still
    // tied to the second bill.
    if (number === 2) {
      await page.goBack()
      await page.goForward()
    }
    await shown(page).locator('.picks button', { hasText: '冠心病' }).click()
    await open('billTime')
    await page.locator('dialog[open] .link').click()
    if (number === 1) {
      await open('pictures')
      await shows(page, '请先选择票据类型')
    }
    await open('billType')
    await page.locator('dialog[open] [role=radio]', { hasText: '门诊' }).click()
    await bill.locator('input').fill(`${number}.5`)
    await open('pictures')
    await (number < 9 ? bill.locator('.remove') : bill.getByText('上传中')).waitFor()
  }
  await tap(page, '提交')
  await shows(page, '图片上传中')
  settleNetwork('broken')
  await shows(page, '网络开小差了，请检查您的网络状态!')
  expect(await shown(page).getByText('已为您保留').count()).toBe(4)

  // The first claim arrives, and its answer is lost on the way back.
  network = Promise.resolve('works')
  await loseAnswer(page, 'tChronic/add')
  // Listening starts before the tap, as the failure could otherwise pass unnoticed. Awaiting it
  // makes sure that the answer is lost before the records are opened.
  const lost = page.waitForEvent('requestfailed', request => request.url().endsWith('/add'))
  await tap(page, '提交')
  await lost
  await tap(page, '查看记录')
  await arrives(page, '/pages/dabing/mxb_spjl/mxb_spjl')
  await page.goBack()
  // The same claim is sent a second time. The list must then count 3 + 12 = 15 bills; a claim
  // stored twice would make it 27.
  await tap(page, '提交')
  await shows(page, '恭喜您，提交成功!')
  await tap(page, '确定')
  await arrives(page, '/pages/dabing/mxb_spjl/mxb_spjl')
  // Three were there before.
  expect(await shown(page).locator('.card h2').first().innerText()).toBe('就医明细(15)')
  await shows(page, '13元')
  expect(app.town.uploads.size - uploadsBefore).toBe(12)
})

test('a member signs up for a check-up, arrives by its code, and cancels another', async () => {
  const page = await phone({ ...small, as: member, path: '/pages/HealthStation/HealthStation' })
  await tap(page, '进入职工健康驿站')
  await tap(page, /^一线职工颈肩腰腿/)
  await loseAnswer(page, 'editTbHealthPer')
  await tap(page, '我要报名')
  await shows(page, '已报名13人')
  await tap(page, '返回')
  await tap(page, '我的报名')
  await tap(page, /^新春职工健康体检/)
  await tap(page, '取消报名')
  await tap(page, '确定')
  await arrives(page, '/pages/HealthStation/mySignUp')
  await button(page, /^新春职工健康体检/).waitFor({ state: 'hidden' })

  // Type 0 lets the library pick the smallest code that holds the text. The margin of 32 at 8
  // pixels a cell leaves the four empty cells around it that readers rely on.
  const code = qrcode(0, 'M')
  code.addData('1002jkyz')
  code.make()
  const scanner = await phone({ ...small, as: member, path: '/pages/tabbar/tabbar4' })
  offerPicture(
    scanner,
    await sharp(Buffer.from(code.createSvgTag(8, 32)))
      .png()
      .toBuffer(),
  )
  await tap(scanner, '扫一扫')
  await tap(scanner, '相册')
  await tap(scanner, '确认')
  await shows(scanner, '签到成功，欢迎参加一线职工颈肩腰腿专项筛查')
})
