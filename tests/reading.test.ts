/*
 * Checks the reading side in a browser page: article text from foreign markup, formulas,
 * recordings, the news tab, points for reading, long lists and web views. Tests of articles put
 * their own text in place of article 1 with `serveText` and look at what the page makes of it. The
 * others use what the test app serves, and `titlesOf` asks it directly for the titles to expect.
 * `shown` narrows a search to the page in front, which matters where one page covers another.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { shown } from './steps'
import { useApp } from './useApp'

const article = '/pages/business/detailsContent/detailsContent'

const { app, phone } = useApp()

const titles = (page: Page) => shown(page).locator('.content-card strong').allTextContents()
/**
 * Asks from the test's own process, past the page, so the expected titles don't depend on the code
 * under test. The size of 1000 is meant to get a channel in one answer.
 */
const titlesOf = async (channel: number) => {
  const answer = await fetch(`${app.url}/content/page?channelIds=${channel}&page=1&size=1000`)
  return ((await answer.json()) as { data: { content: { title: string }[] } }).data.content.map(({ title }) => title)
}

/** Serves one article with this text. */
const serveText = (page: Page, txt: string) =>
  page.route('**/content/1', route =>
    route.fulfill({ json: { code: 200, data: { title: '标题', createTime: '2026-12-25 08:00:00', txt } } }),
  )

test('an article of any origin shows its text and pictures, and runs nothing', async () => {
  // Every script in the text below would leave this same mark on the page, so one look at the end
  // covers them all.
  const harm = `document.documentElement.dataset.harmed = 1`
  const page = await phone()
  // Tags are left open or wrongly nested, one is in capitals, and the pictures have their
  // addresses in several forms, as in text pasted from elsewhere.
  await serveText(
    page,
    `<script>${harm}</script><style>body { display: none }</style><h2>开头<p onclick="${harm}" style="position:fixed;color:#fff">第一段
    <img src="/u/cms/covers/delivery.webp" onload="${harm}" style="width:2000px"><IMG SRC='u/cms/covers/hiking.webp'>
    <img src="${app.url}/u/cms/covers/choir.webp"><img src="gone.jpg" onerror="${harm}"><img src="data:image/svg+xml,<svg onload='${harm}'/>">
    <iframe src="javascript:parent.${harm}"></iframe><svg><animate onbegin="${harm}" attributeName="x" dur="1s" /></svg>
    <form action="https://example.invalid"><input name="phone"><button>领取</button>第二段</form>
    <a href="javascript:${harm}">坏链接</a> <a href="/u/cms/files/join-form.pdf">附件</a> <a href="https://example.com/a">外链</a> <a href="tel:0999-8812000">热线</a>
    <table width="1600"><tr><td colspan="2">表格</td></tr></table><div><b>最后一段`,
  )
  await page.goto(`${app.url}${article}?content=1`)
  const text = shown(page).locator('.rich-text')
  await text.getByText('最后一段').waitFor()
  // Clicks are needed for those scripts that wait for one, in `onclick` and in the link.
  for (const words of ['开头', '第一段', '第二段', '坏链接', '表格'])
    await text.getByText(words).first().dispatchEvent('click')
  expect(await page.evaluate(() => document.documentElement.dataset.harmed)).toBeUndefined()
  expect(
    await text.evaluate(
      root => root.querySelectorAll('script, style, iframe, svg, form, input, button, [style], [onclick]').length,
    ),
  ).toBe(0)

  // Reads the attributes as they are written. The properties would give full addresses even where
  // the page had left a relative one.
  const addresses = (selector: string) =>
    text.locator(selector).evaluateAll(all => all.map(one => one.getAttribute('src') ?? one.getAttribute('href')))
  const covers = ['delivery', 'hiking', 'choir'].map(name => `${app.url}/u/cms/covers/${name}.webp`)
  // The three spellings of an address end up alike. The poll gives the picture that can't be
  // loaded time to disappear.
  await expect.poll(() => addresses('img[src^=http]')).toEqual(covers)
  // The link with a script keeps its words but loses its address, so it is missing here.
  expect(await addresses('a[href]')).toEqual([
    `${app.url}/u/cms/files/join-form.pdf`,
    'https://example.com/a',
    'tel:0999-8812000',
  ])
  expect(await text.locator('[colspan="2"]').textContent()).toBe('表格')
  // Neither the picture of 2000 pixels nor the table of 1600 may make the page scroll sideways.
  expect(
    await shown(page)
      .locator('.page-body')
      .evaluate(body => body.scrollWidth - body.clientWidth),
  ).toBe(0)
})

test('a formula in an article shows once, in words or as it was drawn', async () => {
  const page = await phone()
  await serveText(
    page,
    `<p>边长<svg width="2ex" height="3ex" viewBox="0 0 2 3"><path d="M0 0h2v3z" /></svg>，半径
    <span><i><math><mn>5</mn></math></i><i aria-hidden="true">重复</i></span>厘米</p>`,
  )
  await page.goto(`${app.url}${article}?content=1`)
  const text = shown(page).locator('.rich-text')
  // The drawn formula adds no words, and the copy hidden from screen readers mustn't double the 5.
  expect((await text.innerText()).replace(/\s/g, '')).toBe('边长，半径5厘米')
  // The drawing has become a picture. One that failed to load would have a natural height of 0.
  await expect.poll(() => text.locator('img').evaluate((img: HTMLImageElement) => img.naturalHeight)).toBeGreaterThan(9)
})

test('a formula wider than the screen scrolls by itself', async () => {
  const page = await phone()
  await serveText(page, `<p>面积 <math>${'<mo>+</mo><mn>12345678</mn>'.repeat(9)}</math></p>`)
  await page.goto(`${app.url}${article}?content=1`)
  const numbers = shown(page).locator('mn')
  // The wheel turns whatever lies under the pointer, so the pointer has to be on the formula
  // first.
  await numbers.first().hover()
  await page.mouse.wheel(1000, 0)
  await expect.poll(() => numbers.last().evaluate(end => end.getBoundingClientRect().right)).toBeLessThan(390)
  // Nor are its signs cut off above or below.
  const frame = shown(page).locator('span:has(> math)')
  expect(await frame.evaluate(({ scrollHeight, clientHeight }) => scrollHeight - clientHeight)).toBe(0)
})

test('a recording in an article plays until another page covers it, or opens elsewhere', async () => {
  const page = await phone()
  await serveText(
    page,
    `<audio src="/u/cms/video/warm-tea.mp4"></audio><audio><source src="/u/cms/files/talk.amr"></audio>
    <video src="/u/cms/files/film.wmv"></video><embed src="/u/cms/files/song.wma"><iframe src="//films.invalid/1"></iframe><math><mfrac><mn>7</mn><mn>8</mn></mfrac></math><a href="/content/32500001">另一篇</a>`,
  )
  await page.goto(`${app.url}${article}?content=1`)
  // What the browser can't play, and the frame from elsewhere, are each replaced by a link.
  const links = shown(page).getByRole('link', { name: '打开音频或视频' })
  const files = ['talk.amr', 'film.wmv', 'song.wma'].map(name => `${app.url}/u/cms/files/${name}`)
  await expect
    .poll(() => links.evaluateAll(all => all.map(link => link.getAttribute('href'))))
    .toEqual([...files, '//films.invalid/1'])
  // Four different heights mean that each link stands on a line of its own.
  expect(await links.evaluateAll(all => new Set(all.map(link => link.getBoundingClientRect().top)).size)).toBe(4)
  await shown(page).locator('mfrac').waitFor()
  // Searched for in the whole page and not in `shown`, because the player is covered when it is
  // looked at again.
  const player = page.locator('audio[controls]')
  await player.evaluate((audio: HTMLAudioElement) => audio.play())
  await shown(page).getByRole('link', { name: '另一篇' }).click()
  await expect.poll(() => player.evaluate((audio: HTMLAudioElement) => audio.paused)).toBe(true)
})

test('the news tab leaves out what has its own entry, and drops the answer of a channel that was left', async () => {
  const page = await phone()
  let letThrough!: () => void
  const channelLeft = new Promise<void>(resolve => (letThrough = resolve))
  // Holds back the answer for one channel until the test has moved on to another.
  await page.route('**/getSecondChaAndContent?parentId=3210', async route => {
    await channelLeft
    await route.continue()
  })
  await page.getByRole('button', { name: '家资讯' }).click()
  const tabs = shown(page).locator('.news-tabs button')
  await expect.poll(() => tabs.allTextContents()).toEqual(['新闻资讯', '工会在线', '信息公开', '职工风采', '关于我们'])
  await expect.poll(async () => (await titles(page))[0]).toBe((await titlesOf(2744))[0])

  const lateAnswer = page.waitForResponse(answer => answer.url().includes('parentId=3210'))
  await page.getByRole('button', { name: '基层工会' }).click()
  await page.getByRole('button', { name: '健康与安全' }).click()
  letThrough()
  // The late answer is there before the titles are compared, so it has had its chance to overwrite
  // them.
  await lateAnswer
  await expect.poll(() => titles(page)).toEqual((await titlesOf(3230)).slice(0, 30))
})

test('reading an article for 15 seconds earns points once; time elsewhere counts for nothing', async () => {
  const page = await phone({ as: '13800002046' })
  let awards = 0
  // Counts at the moment of sending, so a second award would show even if the service ignored it.
  page.on('request', request => void (awards += Number(/strItemCode=DLCF00003/.test(request.postData() ?? ''))))
  await serveText(page, '<a href="/content/32500001">另一篇</a>')
  await page.clock.install()
  const read = async (seconds: number) => {
    // The faked clock moves by whole seconds, and then 50 real milliseconds let a request leave
    // the page.
    await page.clock.runFor(seconds * 1000)
    await page.waitForTimeout(50)
    return awards
  }
  await page.goto(`${app.url}${article}?content=1`)
  await page.getByRole('link', { name: '另一篇' }).waitFor()
  // From here on time moves only when the test runs it.
  await page.clock.pauseAt(Date.now() + 1000)
  expect(await read(8)).toBe(0)
  await page.getByRole('link', { name: '另一篇' }).click()
  const other = shown(page).locator('h2').filter({ hasNotText: '标题' }).first()
  // It may wait for a later task, which comes only while the clock runs.
  await expect.poll(() => page.clock.runFor(10).then(() => other.isVisible())).toBe(true)
  expect(await read(10)).toBe(0)
  await page.goBack()
  await shown(page).getByRole('link', { name: '另一篇' }).waitFor()
  // The article has been open for 8 + 4 seconds, 13 at most with the start. Had the 10 seconds on
  // the other article counted, the award would have come by now.
  expect(await read(4)).toBe(0)
  // 8 + 4 + 7 make 19 seconds. The 11 since the return wouldn't do, so the first 8 must have been
  // kept.
  await read(7)
  await expect.poll(() => awards).toBe(1)
  expect(await read(60)).toBe(1)
})

test('a list of 2,000 rows keeps only those near the screen, each in its place', async () => {
  const page = await phone({ path: '/pages/care/index?cateid=9000&title=往期简报' })
  const body = shown(page).locator('.page-body')
  const scrollTo = (top: number) => body.evaluate((area, top) => void (area.scrollTop = top), top)
  const placeOf = (issue: string) =>
    shown(page)
      .getByText(issue)
      .evaluate(row => Math.round(row.getBoundingClientRect().top))
  await page.getByText('第1991期').waitFor()
  const before = await placeOf('第1991期')
  // The browser stops at the end of what is there, so each round goes to the present end and lets
  // the list grow further.
  await expect
    .poll(() => scrollTo(1e6).then(() => body.evaluate(area => area.scrollHeight)), { timeout: 20_000 })
    .toBeGreaterThan(30_000)
  expect(await body.evaluate(area => area.querySelectorAll('.content-card').length)).toBeLessThan(60)
  await scrollTo(0)
  await page.getByText('第2000期').waitFor()
  // Rows that come back have to stand where they stood; a wrong height for those taken out would
  // shift them.
  await expect.poll(() => placeOf('第1991期')).toBe(before)
})

// The second address arrives decoded as ../../api? and has to be encoded again, so that it stays a
// single name below /app/. The third is no web page and gets no frame.
test.each([
  ['webs/webs?url=yinsi', '/app/yinsi.html', '隐私政策'],
  ['webs/webs?url=..%2F..%2Fapi%3F', '/app/..%2F..%2Fapi%3F.html', 'Velmora'],
  ['webs/b/b?url=javascript:alert(1)', undefined, 'Velmora'],
])('a web view of %s shows web pages only, in a frame of their own', async (path, address, title) => {
  const page = await phone({ path: `/pages/${path}` })
  await shown(page).locator('.web-view, .empty').waitFor()
  expect(await shown(page).locator('h1').textContent()).toBe(title)
  const frames = await shown(page)
    .locator('iframe')
    .evaluateAll(all => all.map(one => [one.getAttribute('src'), one.getAttribute('sandbox')]))
  // Without `allow-same-origin` in the list, the browser gives the framed page an origin of its
  // own, apart from the app's storage.
  expect(frames).toEqual(address ? [[app.url + address, 'allow-scripts allow-forms allow-popups']] : [])
})
