import { createApp, defineComponent, h } from 'vue'
import { beforeAll, expect, test, vi } from 'vitest'
import { ask, during, questions, shownLoading, shownToast, toast } from './feedback'
import { onBack, onShow } from './moments'
import { request } from './network'
import { holdBack, runFor, speakFor, topPage, usePage } from './page'
import { callToTab, forgetPages } from './allPages'
import { startPages } from './pages'
import PageStack from './PageStack.vue'
import type { PagePath } from './routes'
import { declarePages, type PageSource } from './sources'
import { askPage, openAddress, openPage, replacePage, switchTab } from './ways'

const shown: string[] = []
const asksOnShow: { value?: () => unknown } = {}
const mayLeave = vi.fn(() => false)

/** Shows its query, and tells of each time it comes to the front. */
const view = defineComponent({
  props: ['id'],
  setup(props) {
    const page = usePage()
    onShow(() => {
      shown.push(`${page.path} ${props.id ?? ''}`.trim())
      if (props.id === 'asking') void asksOnShow.value?.()
    })
    if (page.path === '/pages/form') onBack(mayLeave)
    return () => props.id !== 'text' && h('input', { name: `${page.path}${props.id ?? ''}` })
  },
})
const source = (path: string, tab?: true): PageSource => ({
  route: { path, tab },
  load: async () => ({ default: view }),
})

beforeAll(async () => {
  document.body.innerHTML = '<div id="app"></div>'
  declarePages([source('/pages/home', true)], async () => [
    source('/pages/my', true),
    source('/pages/item'),
    source('/pages/form'),
  ])
  await startPages()
  createApp(PageStack, { tabs: [] }).mount('#app')
})
const lastShown = (text: string) => vi.waitFor(() => expect(shown.at(-1)).toBe(text))

const home = '/pages/home' as PagePath

test('the same page opens several times, each with its query, and leads back through them', async () => {
  await openAddress('/pages/item', { id: 1 })
  await lastShown('/pages/item 1')
  await openAddress('./item?id=a%26b')
  await lastShown('/pages/item a&b')
  document.querySelector<HTMLInputElement>('input[name="/pages/itema&b"]')!.value = 'typed'
  await openAddress('/pages/item', { id: { deep: true } })
  await lastShown('/pages/item {"deep":true}')
  expect(location.search).toBe('')

  history.back()
  await lastShown('/pages/item a&b')
  expect(document.querySelector<HTMLInputElement>('input[name="/pages/itema&b"]')!.value).toBe('typed')
  // Two taps in one moment go back once.
  topPage.value!.back()
  topPage.value!.back()
  await lastShown('/pages/item 1')
  topPage.value!.back()
  await lastShown(home)
})

test('a page holds the way back until it lets go, also against the browser', async () => {
  await openAddress('/pages/form')
  await lastShown('/pages/form')
  const { depth } = history.state
  history.back()
  await vi.waitFor(() => expect(mayLeave).toHaveReturnedWith(false))
  expect([topPage.value!.path, history.state.depth]).toEqual(['/pages/form', depth])
  mayLeave.mockReturnValue(true)
  topPage.value!.back()
  await lastShown(home)
})

test('an opened page answers the one that asked, or leaves it without an answer', async () => {
  const asked = askPage<string>('/pages/item' as PagePath, { id: 'pick' })
  await lastShown('/pages/item pick')
  topPage.value!.answer('chosen')
  expect(await asked).toBe('chosen')
  await lastShown(home)

  const left = askPage<string>('/pages/item' as PagePath, { id: 'other' })
  await lastShown('/pages/item other')
  topPage.value!.back()
  expect(await left).toBeUndefined()
  await lastShown(home)
})

test('after a logout the history no longer tells what pages were opened with', async () => {
  await openAddress('/pages/item', { id: 'secret' })
  await lastShown('/pages/item secret')
  await openAddress('/pages/item', { id: 'leaving' })
  await lastShown('/pages/item leaving')
  await forgetPages(topPage.value)
  topPage.value!.back()
  await lastShown('/pages/item')
  expect(history.state.query).toEqual({})

  await forgetPages()
  await lastShown(home)
})

test('a page that has been left moves nobody', async () => {
  await openAddress('/pages/item', { id: 'old' })
  await lastShown('/pages/item old')
  const old = topPage.value!
  await replacePage('/pages/item' as PagePath, { id: 'new' })
  await lastShown('/pages/item new')
  old.back()
  await old.leave('', { wait: 0 })
  await runFor(old, () => openPage('/pages/form' as PagePath))
  await runFor(old, () => replacePage('/pages/form' as PagePath))
  expect(await runFor(old, () => ask({ text: 'late' }))).toBe(false)
  expect(topPage.value!.query).toEqual({ id: 'new' })

  await switchTab('/pages/my' as PagePath)
  await lastShown('/pages/my')
  expect(history.state.depth).toBe(0)
  await switchTab(home)
  await lastShown(home)
})

test('leaving for good closes what still lies over the page, where going back would close only that', async () => {
  await openAddress('/pages/item', { id: 'dialog' })
  await lastShown('/pages/item dialog')
  const close = vi.fn()
  const release = holdBack(close)
  topPage.value!.back()
  expect(topPage.value!.query).toEqual({ id: 'dialog' })
  await topPage.value!.leave('', { wait: 0 })
  await lastShown(home)
  expect(close).toHaveBeenCalledTimes(2)
  release()
})

test.each<[where: string, pages: string[], cover?: () => () => void]>([
  ['where somebody may be writing, though under another page', ['/pages/item', '/pages/item?id=text']],
  ['where a page holds its user back, who is asked nothing', ['/pages/form?id=text']],
  ['where something lies over the page', ['/pages/item?id=text'], () => holdBack(() => {})],
  ['home', ['/pages/item?id=text']],
])('a call to a tab leaves people %s', async (where, pages, cover) => {
  for (const page of pages) await openAddress(page)
  const uncover = cover?.()
  mayLeave.mockReset()
  const [before, my] = [topPage.value, '/pages/my' as PagePath]
  await callToTab(my)
  expect(topPage.value === before).toBe(where !== 'home')
  expect(mayLeave).not.toHaveBeenCalled()
  uncover?.()
  await switchTab(home)
  await lastShown(home)
})

test('a toast that lasts ends when another page opens, and one that was only just said stays', async () => {
  for (const [ms, id] of [
    [50_000, 1],
    [2000, 2],
  ]) {
    toast('报名成功!', { ms })
    await openAddress('/pages/item', { id })
    expect(shownToast.value?.text).toBe(id === 1 ? undefined : '报名成功!')
  }
  topPage.value!.back(2)
  await lastShown(home)
})

test.each(['/pages/nowhere', '/pages/my'])('%s opens nothing: no page, or a tab', async path => {
  await openAddress(path)
  expect(topPage.value!.path).toBe(home)
})

test('a late answer covers, asks and opens for the page that has waited, not for the one in front', async () => {
  const answers: (() => void)[] = []
  vi.stubGlobal('fetch', () => new Promise(resolve => answers.push(() => resolve(new Response('{}')))))
  const open = (id: string) => openAddress('/pages/item', { id })
  await open('slow')
  const outcome = request({ url: '/a' }).then(async () => {
    const call = during('迟到', request({ url: '/b' }))
    await open('late')
    return Promise.all([call, ask({ text: '迟到' })])
  })
  await open('next')
  const own = during('自己的', request({ url: '/c' }))
  answers[0]!()
  await vi.waitFor(() => expect(answers).toHaveLength(3))
  expect([topPage.value!.query.id, shownLoading.value, questions.value]).toEqual(['next', '自己的', []])
  answers[1]!()
  await own
  expect(shownLoading.value).toBeUndefined()

  topPage.value!.back()
  await vi.waitFor(() => expect(questions.value).toMatchObject([{ text: '迟到' }]))
  expect(shownLoading.value).toBe('迟到')
  answers[2]!()
  questions.value[0]!.answer(true)
  expect((await outcome)[1]).toBe(true)
  vi.unstubAllGlobals()
})

test('once its page is left, a question is silent, and the end of a deed is told', async () => {
  let arrive = () => {}
  vi.stubGlobal('fetch', () => new Promise(resolve => (arrive = () => resolve(new Response('{}')))))
  await switchTab(home)
  for (const isDeed of [false, true]) {
    await openAddress('/pages/item', { id: `left ${isDeed}` })
    shownToast.value = undefined
    const answer = during('稍候', request({ url: '/a', isDeed }))
    topPage.value!.back()
    await lastShown(home)
    arrive()
    await answer
    toast('迟到')
    expect(shownToast.value).toEqual(isDeed ? expect.objectContaining({ text: '迟到' }) : undefined)
    speakFor()
  }
  vi.unstubAllGlobals()
})

test('a page that shows again withdraws what it asked the last time, and that leads nowhere', async () => {
  const answers: boolean[] = []
  asksOnShow.value = async () => {
    const answer = await ask({ text: '去认证吗？' })
    answers.push(answer)
    if (!answer) topPage.value!.back()
  }
  await openAddress('/pages/item', { id: 'asking' })
  await lastShown('/pages/item asking')
  await openAddress('/pages/form')
  await lastShown('/pages/form')
  mayLeave.mockReturnValue(true)
  topPage.value!.back()
  await vi.waitFor(() => expect(answers).toEqual([false]))
  expect([topPage.value!.query.id, questions.value.length]).toEqual(['asking', 1])
  questions.value[0]!.answer(false)
  await lastShown(home)
  asksOnShow.value = undefined
})

test('of two ways that wait for the network the last tap’s is gone', async () => {
  const slow = openAddress('/pages/item', { id: 'first' })
  document.body.click()
  const fast = openAddress('/pages/item', { id: 'second' })
  await Promise.all([slow, fast])
  expect([topPage.value!.query.id, topPage.value!.depth]).toEqual(['second', 1])
  topPage.value!.back()
  await lastShown(home)
})
