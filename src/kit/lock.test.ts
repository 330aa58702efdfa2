/*
 * Starts the page stack behind a lock and checks which pages are mounted and what the browser's
 * history holds. The second test declares no pages itself: it starts on the module state that the
 * first has left.
 */
import { expect, test, vi } from 'vitest'
import { pastLock } from './lock'
import { openPages, topPage } from './page'
import { startPages } from './pages'
import type { PagePath } from './routes'
import { declarePages, type PageSource } from './sources'
import { openPage, replacePage, switchTab } from './ways'

const [home, item, lockPage] = ['/pages/home', '/pages/item', '/pages/lock'] as string[] as [
  PagePath,
  PagePath,
  PagePath,
]
const source = (path: string, tab?: true): PageSource => ({ route: { path, tab }, load: async () => ({ default: {} }) })
const mounted = () => openPages.map(page => page.path)

test('nothing stands beside the lock until it lets go, and then the page that was asked for', async () => {
  let holds = true
  declarePages([source(home, true), source(item), source(lockPage)], async () => [])
  history.replaceState(null, '', `${item}?id=7`)
  await startPages({ path: lockPage, holds: () => holds })

  // While the lock holds, this only watches `present`, so the notice runs once, when another page
  // takes the lock's place.
  const notice = vi.fn()
  pastLock(notice)
  await switchTab(home)
  await openPage(item)
  await replacePage(item)
  await topPage.value!.leave('', { wait: 0 })
  await new Promise(resolve => setTimeout(resolve))
  expect([mounted(), location.pathname]).toEqual([[lockPage], lockPage])
  expect(notice).not.toHaveBeenCalled()

  // Must come before going back: the lock asks `holds` anew each time, and the first `false` drops
  // it until the next start.
  holds = false
  topPage.value!.back()
  await vi.waitFor(() => expect(mounted()).toEqual([item]))
  expect(topPage.value).toMatchObject({ query: { id: '7' }, isFromLink: true })
  expect(notice).toHaveBeenCalledOnce()

  // Switched on in the settings, it waits for the next start.
  holds = true
  await openPage(item, { id: 8 })
  expect(topPage.value!.query).toEqual({ id: '8' })
  expect(topPage.value!.isFromLink).toBeUndefined()
})

test('over the login page of an ended login the lock belongs to it, so that another reload still waits for its person', async () => {
  // With depth 2 and cover 2, `pagesOfCover` gives 2 - 2 + 1 = 1: the cover is a single page, and
  // the lock must take over its mark.
  history.replaceState({ key: 'login', depth: 2, path: item, query: {}, cover: 2 }, '', item)
  await startPages({ path: lockPage, holds: () => true })
  expect(history.state).toMatchObject({ path: lockPage, cover: 2 })
})
