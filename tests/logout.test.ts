/*
 * Drives real browser pages against the app and its town of sample people, to see what is left of
 * a person once a login has ended. A login ends either by a tap in the settings or through
 * `logOutEverywhere`, which a page learns of only from a later request or from another window.
 * Pages opened with `context().newPage()` share `localStorage` but not `sessionStorage`, so they
 * stand for several windows on one phone. Where a test expects nothing to be left, it mostly asks
 * `tracesOn`, which reads markup, stores, inputs and storage at once.
 */
import type { Page } from 'playwright-core'
import type { App } from 'vue'
import { expect, test } from 'vitest'
import { samplePassword } from '../backend/people'
import { arrives, field, logInAs, shows, stored, tap, type } from './steps'
import { useApp } from './useApp'

const member = '13800002046'
const myTab = '/pages/tabbar/tabbar4'
const loginPage = '/pages/user/login/login'
const { app, phone } = useApp()

/**
 * Returns only after the member's tab has arrived, so callers can go on as a logged-in user. It
 * needs a page on which the tab bar is in reach and nobody is logged in.
 */
async function logIn(page: Page, number: string) {
  await tap(page, '我的家')
  await tap(page, '您好，请先登录')
  await logInAs(page, number)
  await arrives(page, myTab)
}

/**
 * Needs the settings page to be open. It doesn't wait for the outcome, because callers look for
 * different signs of it: a text, a page load or an emptied storage.
 */
async function logOut(page: Page) {
  await tap(page, '退出登录')
  await tap(page, '确定')
}

/** The member's own words in the pages, also the hidden ones, in the stores, and in what the browser keeps. */
async function tracesOn(page: Page) {
  // This function runs inside the browser and can't see the test's variables, so it hands back one
  // long string that is searched outside.
  const everything = await page.evaluate(() => {
    const root = document.querySelector<HTMLElement & { __vue_app__: App }>('#app')!
    // Vue leaves the app on its root element, which gives access to the Pinia state without
    // importing the stores.
    const stores = root.__vue_app__.config.globalProperties.$pinia.state.value
    // Text typed into an input is a property and not an attribute, so `innerHTML` alone would miss
    // it.
    const typed = [...root.querySelectorAll('input')].map(input => input.value)
    // Consultations wait under their owner's id for the next login.
    const kept = Object.entries(localStorage).filter(([key]) => !/^u2046(law|care)$/.test(key))
    // Spreading `sessionStorage` turns its entries into a plain object that can be serialised.
    return root.innerHTML + JSON.stringify([stores, typed, kept, { ...sessionStorage }, history.state])
  })
  // The result lists the traces that were found, so a failure names them. There are six
  // candidates: a length of 6 means that all were present, an empty list that none was.
  const { id, idCard } = app.town.byPhone(member)!
  return [id, idCard, member, '138****2046', '小满', '城东物流'].filter(trace => everything.includes(trace))
}

test('a member uses several areas and logs out, and the next user meets nothing of her', async () => {
  const page = await phone()
  const sockets = new Set<unknown>()
  // `on` returns the socket itself, so the object that is added is the one that its close handler
  // deletes. The size of the set is therefore the number of sockets open now.
  page.on('websocket', socket => sockets.add(socket.on('close', () => sockets.delete(socket))))
  await logIn(page, member)
  await expect.poll(() => sockets.size).toBe(1)

  await tap(page, '家普惠')
  await shows(page, '您有优惠券未使用')
  await tap(page, '取消')
  const dots = page.locator('.page .dotted')
  // Being attached is enough, visible or not, because the count after the logout takes in hidden
  // elements too.
  await dots.waitFor({ state: 'attached' })

  await tap(page, '进家门')
  await tap(page, /^职工婚恋/)
  await shows(page, '子昂爱爬山')
  await page.goBack()
  await tap(page, '民主型')
  await tap(page, '我要转会')
  await tap(page, '立即申请')
  await tap(page, '申请转会')
  await shows(page, '城东物流工会委员会')
  // The history state tells how deep the page lies: a depth of 3 gives `go(-3)`, one jump back
  // over all the pages just visited.
  await page.evaluate(() => history.go(-history.state.depth))

  await tap(page, '我的家')
  await tap(page, '设置')
  // All six traces have to be there first, or the empty list after the logout would prove nothing.
  expect(await tracesOn(page)).toHaveLength(6)
  await logOut(page)
  await shows(page, '您好，请先登录')
  await expect.poll(() => sockets.size).toBe(0)
  expect([await tracesOn(page), await dots.count()]).toEqual([[], 0])

  await logIn(page, '13800002007')
  await shows(page, '铁军')
  await expect.poll(() => sockets.size).toBe(1)
  expect(await tracesOn(page)).toEqual([])
})

test('whoever leaves the login page after the service has ended a login leaves its pages too, and an answer that comes late', async () => {
  const page = await phone({ as: member, path: myTab })
  await shows(page, '城东物流')
  await tap(page, /138\*+2046/)
  await arrives(page, '/pages/user/edit/edit')
  // Does nothing until the route below has fetched an answer and put the real delivery in its
  // place, which is why `hasAsked` is awaited before it is used.
  let answerLate = () => {}
  const hasAsked = new Promise<void>(asked =>
    page.route('**/tbCloudMbCard/query', async route => {
      // The answer is fetched while the login still holds, so it carries the member's data
      // although it is delivered after the end.
      const response = await route.fetch()
      answerLate = () => void route.fulfill({ response })
      asked()
    }),
  )
  await page.goBack()
  await hasAsked
  await tap(page, /138\*+2046/)
  await tap(page, /^昵称/)
  // Typing waits for the recorded nickname, since a value that loads later could replace the typed
  // one.
  await expect.poll(() => field(page, '昵称').inputValue()).toContain('小满')
  await type(page, '昵称', '小满同学')

  app.town.logOutEverywhere(app.town.byPhone(member)!)
  await tap(page, '保存')
  await shows(page, '登录已失效，请重新登录')
  await arrives(page, loginPage)
  // Going back from the login page raises a question about the unsaved nickname. The first answer
  // stays at the login, the second gives the text up and leaves.
  await page.goBack()
  await tap(page, '继续填写')
  await field(page, '请输入密码').waitFor()
  await page.goBack()
  await tap(page, '离开')
  await arrives(page, myTab)
  // The wait starts before the answer is released, or the event could pass unnoticed.
  const late = page.waitForEvent('requestfinished', request => request.url().endsWith('/tbCloudMbCard/query'))
  answerLate()
  await late
  await shows(page, '您好，请先登录')
  expect(await tracesOn(page)).toEqual([])

  // The history still has an entry ahead. Entering it again must show a page without the member's
  // data.
  await page.goForward()
  await shows(page, '未设置昵称')
  expect(await tracesOn(page)).toEqual([])
})

test('what was typed under the login page is not left without a question after a reload, either', async () => {
  const page = await phone({ as: member, path: '/pages/user/nickname/nickname' })
  await type(page, '昵称', '小满同学')
  app.town.logOutEverywhere(app.town.byPhone(member)!)
  await tap(page, '保存')
  await arrives(page, loginPage)
  // A reload discards whatever the page held in memory, so the question that follows must rest on
  // something that outlasts it.
  await page.reload()
  await field(page, '请输入密码').waitFor()
  await page.goBack()
  await tap(page, '继续填写')
  await arrives(page, loginPage)
})

test('a login that the service has ended goes on in all windows once the same person is back', async () => {
  const shopper = '13800002011'
  const nickname = '/pages/user/nickname/nickname'
  const page = await phone({ as: shopper, path: nickname })
  const other = await page.context().newPage()
  await other.goto(app.url + nickname)
  await expect.poll(() => field(page, '昵称').inputValue()).toContain('丽华')
  await type(page, '昵称', '阿丽')
  await type(other, '昵称', '小丽')

  app.town.logOutEverywhere(app.town.byPhone(shopper)!)
  await tap(page, '保存')
  await arrives(page, loginPage)
  // Nothing was tapped in this window: it has to follow the end that the first one met when
  // saving.
  await arrives(other, loginPage)
  // Phones end an app while its person reads the code in another.
  await page.reload()
  const socket = other.waitForEvent('websocket')
  await logInAs(page, shopper)
  await Promise.all([arrives(page, nickname), arrives(other, nickname)])
  // The socket's address carries the token, which shows that the other window connected with the
  // new login and not the ended one.
  expect((await socket).url()).toContain(encodeURIComponent(String(await stored(page, 'token'))))
  expect([await field(page, '昵称').inputValue(), await field(other, '昵称').inputValue()]).toEqual(['阿丽', '小丽'])
  // Saving here proves that the window can use a login that was typed only in the first.
  await tap(other, '保存')
  await shows(other, '修改成功')
})

test('a password that is changed in one window costs the others nothing that was typed there', async () => {
  const mover = '13800002016'
  const strong = 'Harbour#2026!'
  const other = await phone({ as: mover, path: '/pages/user/nickname/nickname' })
  await expect.poll(() => field(other, '昵称').inputValue()).not.toBe('')
  await type(other, '昵称', '小丽')
  const page = await other.context().newPage()
  await page.goto(`${app.url}/pages/user/xiugaimima/xiugaimima`)
  const passwords = { 当前密码: samplePassword, 新密码: strong, 确认密码: strong }
  for (const [label, password] of Object.entries(passwords)) await type(page, label, password)
  await tap(page, '保存')
  await arrives(other, loginPage)
  // On a busy phone a window hears of the last changes only once its login page is there.
  await other.evaluate(() => {
    // Browsers send storage events only to windows other than the one that made the change, so
    // this window has to be told by hand.
    localStorage.removeItem('loginEnded')
    dispatchEvent(new StorageEvent('storage', { key: 'token' }))
  })
  await type(other, '请输入您的手机号', mover)
  await type(other, '请输入密码', strong)
  await tap(other, '登录')
  // The nickname isn't typed again: what is saved is the text from before the password changed.
  await tap(other, '保存')
  await shows(other, '修改成功')
})

test('after an ended login neither a new start nor another person finds anything of the last one', async () => {
  const page = await phone({ as: member, path: '/pages/user/edit/edit' })
  await shows(page, '林小满')
  app.town.logOutEverywhere(app.town.byPhone(member)!)
  await tap(page, /^昵称/)
  await arrives(page, loginPage)
  await page.reload()
  await logInAs(page, '13800002007')
  await shows(page, '关爱型')
  expect(await tracesOn(page)).toEqual([])

  app.town.logOutEverywhere(app.town.byPhone('13800002007')!)
  await tap(page, '我的家')
  await arrives(page, loginPage)
  // A full load instead of a tap makes the app start afresh from what storage still holds.
  await page.goto(app.url + myTab)
  await shows(page, '您好，请先登录')
  expect(await stored(page, 'userId')).toBeNull()
})

test('a logout in one window ends what the others show', async () => {
  const page = await phone({ as: member, path: '/pages/user/edit/edit' })
  await shows(page, '林小满')
  const other = await page.context().newPage()
  await other.goto(`${app.url}/pages/user/setting/setting`)
  await shows(other, '退出登录')
  const locked = await page.context().newPage()
  // Storage is shared, so the window that is loaded next starts locked, while the two open ones
  // were loaded without the setting.
  await page.evaluate(() => localStorage.setItem('switchs', 'true'))
  // By then the window has all the code that follows others.
  const socket = locked.waitForEvent('websocket')
  await locked.goto(app.url)
  await socket
  await shows(locked, '点击进行指纹识别')
  // The load event is awaited from before the logout starts. It shows that the first window
  // reloads by itself when the other logs out.
  await Promise.all([page.waitForEvent('load'), logOut(other)])
  await shows(locked, '关爱型')
  await tap(page, '我的家')
  await shows(page, '您好，请先登录')
  expect(await tracesOn(page)).toEqual([])
})

test('neither a newer login nor a logout elsewhere is missed where the code that looks out for them comes late', async () => {
  const edit = '/pages/user/edit/edit'
  let letCome = () => {}
  const page = await phone({
    as: member,
    path: edit,
    before: async page => {
      // Holds back the request for this code. Calling `letCome` releases the request that was
      // caught last.
      await page.route('**/settleIn*', route => void (letCome = () => void route.continue()))
      app.town.logOutEverywhere(app.town.byPhone(member)!)
    },
  })
  const other = await page.context().newPage()
  await other.goto(app.url + edit)
  await arrives(other, loginPage)
  await logInAs(other, member)
  await arrives(other, edit)
  const socket = page.waitForEvent('websocket')
  // The new login was complete before this code arrived, so the page can't have heard of it
  // through that code and must find it afterwards.
  letCome()
  await socket
  await arrives(page, edit)
  expect(await stored(page, 'loginEnded')).toBeNull()

  const asksForCode = page.waitForRequest('**/settleIn*')
  await page.reload()
  await asksForCode
  await other.goto(`${app.url}/pages/user/setting/setting`)
  await logOut(other)
  await shows(other, '退出登录成功')
  letCome()
  // `reload` has already waited for its own load, so this is a further one, which the page starts
  // once it finds the logout.
  await page.waitForEvent('load')
  await shows(page, '关爱型')
  expect(await tracesOn(page)).toEqual([])
})

test('what was typed into a form does not outlive the login', async () => {
  const idNumber = '123400199505050111'
  const page = await phone({ as: '13800002003', path: '/pages/form/grrhsq-form/grrhsq-form' })
  const kept = () => page.evaluate(() => JSON.stringify({ ...sessionStorage }))
  await page.getByLabel('证件号码').fill(idNumber)
  // The number must be seen in storage first, or its absence after the logout would say nothing.
  await expect.poll(kept).toContain(idNumber)
  await page.goto(`${app.url}/pages/user/setting/setting`)
  await logOut(page)
  await expect.poll(kept).not.toContain(idNumber)
})
