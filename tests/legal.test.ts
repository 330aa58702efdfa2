/*
 * Takes a member through the legal service in the browser: consultations, public questions,
 * applications for aid, attachments and lessons, and the way into the lawyer's side. Most tests
 * follow one matter from its form to its record, and many refuse, delay or lose an answer on the
 * way to see that nothing is doubled or dropped. What the pages can't show, such as how many
 * groups a case has, is read from the message centre of app.town. Its settle method moves waiting
 * matters on, so a test calls it before it looks for an answer or a decision.
 */
import type { Page } from 'playwright-core'
import { expect, onTestFinished, test } from 'vitest'
import { centreOf } from '../backend/services/messages'
import {
  arrives,
  button,
  chooseInMenu,
  content,
  field,
  loseAnswer,
  openTab,
  pickFiles,
  shown,
  shows,
  tap,
  type,
} from './steps'
import { useApp } from './useApp'

const { app, phone } = useApp()

const pathOf = (page: string) => `/pages/legalService_client/${page}`
const home = pathOf('index/index')
const atHome = (as: string, before?: (page: Page) => unknown) => phone({ as, path: home, before })

async function addPicture(page: Page) {
  await pickFiles(page, /^添加图片/, 'backend/media/experts/payslip.webp')
  // Without this wait a caller could send the form before the picture is in it.
  await button(page, '第1张图片').waitFor()
}

/** Lets the next call to this address fail, and no later one. */
const refuseOnce = (page: Page, address: string, code = 1) =>
  page.route(`**${address}`, route => route.fulfill({ json: { code, msg: '服务繁忙' } }), { times: 1 })

/**
 * Ends as soon as the chat page is reached, which says nothing yet about the case's group: that
 * may still be refused, and the page then leaves the chat again.
 */
async function startConsultation(page: Page, text: string) {
  await tap(page, '在线咨询')
  await tap(page, '工伤赔偿')
  await type(page, '问题描述', text)
  await tap(page, '开始咨询')
  await arrives(page, pathOf('chat/chatChange'))
}

test('a consultation goes from its description through a reload to the evaluation and the replay', async () => {
  const page = await atHome('13800002007')
  // The ampersand and the percent sign would be mangled if the text were put unescaped into an
  // address, so it is looked for exactly as typed.
  const description = '夜班时被行车砸伤了脚 & 单位只报销 50%'
  await startConsultation(page, description)
  await shows(page, '工伤赔偿案件咨询中')
  await shows(page, '有没有签书面劳动合同')
  // Matches either call, so the first one after the reload decides: the page must look up its
  // group, not create a second one. The wait is set up before the reload so as not to miss it.
  const groupCall = page.waitForRequest(/createGroup|queryGroupIdBySid/)
  await page.reload()
  expect((await groupCall).url()).toContain('queryGroupIdBySid')
  await shows(page, '陈明远律师')
  // The description must not appear twice after the reload.
  expect(await content(page).getByText(description).count()).toBe(1)

  await tap(page, '结束咨询')
  await tap(page, '提 交')
  await shows(page, '请至少评价一位律师!')
  await field(page, '回复质量').getByLabel('4星').click()
  await tap(page, '未解决')
  await loseAnswer(page, 'v2/app/evaluateCase')
  await tap(page, '提 交')
  // The member gets home although the answer to the evaluation was lost, and the record below
  // shows that the evaluation was taken: unresolved, with four stars.
  await arrives(page, home)

  await chooseInMenu(page, '我的咨询记录')
  await tap(page, /^工伤赔偿.*未解决/)
  await shows(page, description)
  await tap(page, '评价内容')
  // What the record shows for an evaluation sent without any words.
  await shows(page, '无!')
  await field(page, '回复质量 4星').waitFor()
})

/** With the lawyer on duty connected, nobody answers in his place. */
function keepUnanswered() {
  // Connects the lawyer on duty with a listener that ignores what it hears. It has to be called
  // within a test and before the consultation starts, and the connection is given up when that
  // test ends, so later tests get their answers again.
  const duty = centreOf(app.town).connect(app.town.logIn(app.town.byPhone('13800002012')!), () => {})!
  onTestFinished(() => void duty.leave())
}

test('a case whose group was refused gets one at the next visit, none from a busy centre, and can be ended unanswered', async () => {
  keepUnanswered()
  // Only the group is refused, not the case: the chat page opens and then goes back home, and the
  // case waits there without a group.
  const page = await atHome('13800002011', page => refuseOnce(page, '/createGroup', 500))
  await startConsultation(page, '搬货扭伤了腰')
  await arrives(page, home)

  await tap(page, '在线咨询')
  await shows(page, '搬货扭伤了腰')
  const groups = () => [...centreOf(app.town).groups.values()]
  // Counted after the second visit has given the case its group, so groups of other cases don't
  // matter: the number just must not grow.
  const { length } = groups()
  // The same member on a second phone. A refused lookup does not mean that there is no group, so
  // the phone must go home without creating one, and the next visit finds the group that exists.
  const otherPhone = await atHome('13800002011', page => refuseOnce(page, '/queryGroupIdBySid', 500))
  await tap(otherPhone, '在线咨询')
  await shows(otherPhone, '服务繁忙')
  await arrives(otherPhone, home)
  await tap(otherPhone, '在线咨询')
  await shows(otherPhone, '这部手机上没有更早的聊天记录')
  expect(groups()).toHaveLength(length)

  await tap(page, '结束咨询')
  // With no lawyer's answer there is nobody to evaluate, so a plain confirmation ends the case.
  // The next visit then comes to an empty form, which shows that no case is left open.
  await tap(page, '确定')
  await arrives(page, home)
  await tap(page, '在线咨询')
  await arrives(page, pathOf('choiceLawyer/fastConsult'))
})

test('a case whose answer was lost gets its group at the next visit, and can be ended from its record', async () => {
  keepUnanswered()
  const page = await atHome('13800002015', page => loseAnswer(page, 'v2/app/addInfo'))
  await tap(page, '在线咨询')
  await type(page, '问题描述', '试用期被辞退')
  await tap(page, '开始咨询')
  await tap(page, '稍后再看')
  await tap(page, '返回')
  await tap(page, '离开')
  // The form was left without ever hearing of the case, yet this visit comes to the chat and not
  // to a new form, so the service is asked for an open case.
  await tap(page, '在线咨询')
  await arrives(page, pathOf('chat/chatChange'))
  await shows(page, '试用期被辞退')
  await shows(page, '结束咨询')

  // Also where the centre knows no group, so that the chat can't be opened.
  await tap(page, '返回')
  await chooseInMenu(page, '我的咨询记录')
  await tap(page, /咨询中/)
  await loseAnswer(page, '/finishCase')
  await tap(page, '结束咨询')
  await tap(page, '确定')
  // The answer to the ending is lost too, but the page moves on, and the next consultation starts
  // from the form again.
  await arrives(page, pathOf('searchRecord/searchRecord'))
  await tap(page, '返回')
  await tap(page, '在线咨询')
  await arrives(page, pathOf('choiceLawyer/fastConsult'))
})

// While the answer is held back, the member taps what meanwhile names. With isTold a message must
// point to the new case. With isUnder another page lies on top of the home page, so one step back
// is needed. In the third row the member has already found the case by himself and is not told.
test.each([
  { meanwhile: ['返回'], as: '13800002014', isTold: true },
  { meanwhile: ['咨询记录'], as: '13800002701', isTold: true, isUnder: true },
  { meanwhile: ['返回', '在线咨询'], as: '13800002801', isUnder: true },
])('a case whose answer comes after $meanwhile has one group, which hears of it once', async way => {
  keepUnanswered()
  // The number makes the text different in each row, so the lines counted below belong to this
  // case alone.
  const description = `加班费怎么算？${way.as}`
  let answer: (() => void) | undefined
  const page = await atHome(way.as, page =>
    page.route('**/v2/app/addInfo', async route => {
      // The service takes the case first and only its answer is held, so the case already exists
      // while the member walks away.
      const response = await route.fetch()
      await new Promise<void>(resolve => (answer = resolve))
      await route.fulfill({ response })
    }),
  )
  await tap(page, '在线咨询')
  await type(page, '问题描述', description)
  await tap(page, '开始咨询')
  // Once answer is set, the case has been created. Tapping sooner could leave the form before
  // that.
  await expect.poll(() => answer).toBeDefined()
  for (const name of way.meanwhile) await tap(page, name)
  if (!way.isTold) await shows(page, description)
  answer!()
  if (way.isTold) await shows(page, '案件已创建，请从“在线咨询”继续')

  // Nobody comes back to the form.
  if (way.isUnder) await tap(page, '返回')
  await arrives(page, home)
  await tap(page, '在线咨询')
  await shows(page, description)
  const { groups, history } = centreOf(app.town)
  const lines = history.lines({}).filter(({ msg }) => msg === description)
  // The case is found through its first line. The result must be one such line and one group with
  // three members, [1, [3]], whichever way the member went.
  const ofCase = [...groups.values()].filter(({ sid }) => sid === lines[0]?.sid)
  expect([lines.length, ofCase.map(({ members }) => members.length)]).toEqual([1, [3]])
})

test('a consultation whose levels were refused keeps what was typed, and asks for them again as it is sent', async () => {
  let refuse: (() => void) | undefined
  const page = await atHome('13800002702', page =>
    page.route(
      '**/v2/activiLevel',
      async route => {
        // Holds the refusal until the text has been typed, so that the failure meets a form that
        // is no longer empty.
        await new Promise<void>(resolve => (refuse = resolve))
        await route.fulfill({ json: { code: 1, msg: '服务繁忙' } })
      },
      { times: 1 },
    ),
  )
  await tap(page, '在线咨询')
  await type(page, '问题描述', '年休假怎么算？')
  await expect.poll(() => refuse).toBeDefined()
  refuse!()
  await shows(page, '服务繁忙')
  // An empty form goes back by then.
  await page.getByText('服务繁忙').waitFor({ state: 'hidden' })
  const sent = page.waitForRequest(/v2\/app\/addInfo/)
  await tap(page, '开始咨询')
  // The refusal applied to one call only, so a level in the sent case shows that the levels were
  // asked for a second time.
  expect((await sent).postDataJSON()).toMatchObject({ context: '年休假怎么算？', actionLevel: 1 })
  await arrives(page, pathOf('chat/chatChange'))
})

test('a consultation that is evaluated by way of its record has its verdict in the list', async () => {
  const page = await phone({ as: '13800002046', path: pathOf('searchRecord/searchRecord') })
  await tap(page, /^工资报酬.*咨询中/)
  await tap(page, '结束咨询')
  await field(page, '回复质量').getByLabel('4星').click()
  await tap(page, '提 交')
  // No verdict was picked, so it counts as resolved, and the row changes from running to resolved.
  await button(page, /^工资报酬.*已解决/).waitFor()
})

test('a question that was refused once has its picture once, and gets two answers', async () => {
  const page = await atHome('13800002014', page => refuseOnce(page, '/addQuestion'))
  await tap(page, '提问咨询')
  // Blanks alone count as no question.
  await type(page, '问题描述', '   ')
  await tap(page, '发布到提问')
  await shows(page, '请输入您要咨询的问题')
  await type(page, '问题描述', '试用期可以延长吗？')
  // Leaving a form with something in it asks first, and staying must keep the text, which is not
  // typed again.
  await page.goBack()
  await tap(page, '继续填写')
  await addPicture(page)
  await tap(page, '方文静')
  await tap(page, '发布到提问')
  await shows(page, '发布问题失败，请重新发布')
  await tap(page, '发布到提问')
  await shows(page, '全部回答（0）')
  // The form was sent twice with the same picture, which must not have been added a second time.
  expect(
    await content(page)
      .getByAltText(/张图片/)
      .count(),
  ).toBe(1)

  app.town.settle()
  await tap(page, '返回')
  await chooseInMenu(page, '我的提问')
  await tap(page, /^试用期可以延长吗.*已回复/)
  await shows(page, '全部回答（2）')
  await shows(page, '方文静律师')
})

test('an application for aid goes from the conditions to its evaluation', async () => {
  // Installed before the page loads, so that the countdown on the confirm button runs on a clock
  // the test can move.
  const page = await atHome('13800002016', page => page.clock.install())
  await tap(page, '援助申请')
  expect(await button(page, /^确认 \(\d+s\)/).isDisabled()).toBe(true)
  // Runs ten seconds of timers at once, and the button can be pressed without a real wait.
  await page.clock.runFor(10_000)
  await tap(page, '确认')
  await tap(page, '市总援助')
  await type(page, '问题描述', '值班费拖欠了半年')
  await type(page, '联系人电话', '10800002016')
  await type(page, '联系人地址', '市第一医院宿舍')
  await tap(page, '提交')
  await shows(page, '请输入正确的手机号码')
  await type(page, '联系人电话', '13800002016')
  await tap(page, '提交')
  await tap(page, '确定')
  await arrives(page, home)

  // The first call brings the review, the second the choice of a lawyer.
  app.town.settle()
  app.town.settle()
  await chooseInMenu(page, '申请援助记录')
  await tap(page, /^值班费.*援助中/)
  await shows(page, '市总工会已指派律师')
  await shows(page, '明远律师事务所')
  await tap(page, '评价此次援助')
  // Two characters are refused, as five are the least. The six of the second attempt pass.
  await type(page, '评价内容', '很好')
  await tap(page, '评 价')
  await shows(page, '评价内容不能少于五个字呦~')
  await type(page, '评价内容', '律师很负责任')
  await tap(page, '评 价')
  await shows(page, '评价律师')
  await tap(page, '返回')
  await button(page, /^值班费.*已完结/).waitFor()
})

test('an application under review takes more material, and can be revoked', async () => {
  const page = await phone({ as: '13800002046', path: pathOf('aidRecord/aidRecord') })
  await tap(page, /^旺季连续加班/)
  await tap(page, '提交补充材料')
  await type(page, '问题描述', '附上打卡记录')
  await type(page, '联系人电话', '13800002046')
  await type(page, '联系人地址', '城东')
  await tap(page, '提交')
  await tap(page, '确定')
  // The added text now stands in the same row as the original, so no second application was made
  // for it.
  await tap(page, /^旺季连续加班.*附上打卡记录/)
  await refuseOnce(page, '/assistanceCase/app/revoke')
  await tap(page, '撤销申请')
  await tap(page, '确定')
  await shows(page, '服务繁忙')
  await tap(page, '撤销申请')
  await tap(page, '确定')
  await tap(page, '重新提交申请')
  await type(page, '问题描述', '还是想请律师帮忙')
  await type(page, '联系人电话', '13800002046')
  await type(page, '联系人地址', '城东')
  await button(page, '劳动合同').waitFor()
  await tap(page, '提交')
  await tap(page, '确定')
  // Applying again leaves the revoked application as it was and puts a new one under review beside
  // it.
  await button(page, /^旺季连续加班.*已撤销/).waitFor()
  await openTab(page, '审核中')
  await button(page, /^还是想请律师帮忙/).waitFor()
})

test("only those whom the service takes for lawyers come to the lawyer's side", async () => {
  const page = await atHome('13800002046')
  await chooseInMenu(page, '进入律师端')
  await shows(page, '您还不是律师')
  await refuseOnce(page, '/checkLawyer', 500)
  await chooseInMenu(page, '进入律师端')
  await shows(page, '服务繁忙')
  expect(new URL(page.url()).pathname).toBe(home)
  // The same member is let in once the answer names him a lawyer, so the decision rests on this
  // answer and not on the account.
  const named = { code: 200, msg: 'ok', data: { lawyerId: 'l1' } }
  await page.route('**/checkLawyer', route => route.fulfill({ json: named }))
  await chooseInMenu(page, '进入律师端')
  await arrives(page, '/pages/lawyerItem/indexNew/indexNew')
})

test('an attachment is saved under its own name, and says so when it does not arrive', async () => {
  const page = await atHome('13800002046', async page => {
    await page.route('**/*.pdf', route => route.fulfill({ contentType: 'application/octet-stream', body: 'file' }))
    // Playwright asks the route added last first, so this one fails the first download and then
    // gives way to the one above.
    await page.route('**/*.pdf', route => route.fulfill({ status: 404 }), { times: 1 })
  })
  await shown(page).getByRole('tab', { name: '办事指南' }).click()
  await shown(page).locator('.van-tab__panel > :not([inert]) .content-card').first().click()
  await content(page).locator('.list-row').click()
  await shows(page, '打开失败')
  // Not awaited here, since the download begins only with the click below.
  const saved = page.waitForEvent('download')
  await content(page).locator('.list-row').click()
  expect(await content(page).locator('.list-row').textContent()).toContain((await saved).suggestedFilename())
})

test('a lesson pauses at a tap, and its end starts the next one', async () => {
  const page = await phone({ path: `${pathOf('lawClassroom/lawClassroom')}?id=2` })
  await tap(page, /^第1课.*已暂停/)
  await tap(page, /^第1课.*播放中/)
  await button(page, /^第1课.*已暂停/).waitFor()
  // The event is sent by hand, which spares waiting for the video to play through.
  await page.locator('video').dispatchEvent('ended')
  await button(page, /^第2课.*播放中/).waitFor()
  await button(page, /^第1课.*未开始/).waitFor()
})
