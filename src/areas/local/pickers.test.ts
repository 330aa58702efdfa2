/*
 * Mounts each picker on a page of its own, ticks its first choice, then changes the page's news
 * and checks that the tick survives.
 */
import { createApp, h, type Component } from 'vue'
import { expect, test, vi } from 'vitest'
import { newEntry } from '@/kit/history'
import { createPage, pageKey, present } from '@/kit/page'
import jobScreen from './pages/convenience/job/jobScreen.vue'
import welfareList from './pages/convenience/publish/welfareList.vue'

test.each<[string, Component]>([
  ['福利待遇', welfareList],
  ['职位筛选', jobScreen],
])("what is ticked in %s stays when another page's deed ends", async (_, picker) => {
  // Every request gets the same single entry, so there is one to tick whichever list a picker asks
  // for.
  vi.stubGlobal('fetch', () => Promise.resolve(Response.json({ code: 0, data: [{ sequence: 1, title: '包吃' }] })))
  const path = '/pages/tabbar/tabbar0'
  const page = createPage(newEntry(path, {}, 1), { path })
  present.value = page
  document.body.innerHTML = '<div></div>'
  createApp(() => h(picker))
    .provide(pageKey, page)
    .mount(document.body.firstElementChild!)
  const choice = () => document.querySelector<HTMLElement>('[role=checkbox], [aria-pressed]')
  ;(await vi.waitUntil(choice)).click()
  page.news.value = {}
  // Gives watchers and any reload time to finish; checking at once could pass too early.
  await new Promise(resolve => setTimeout(resolve, 20))
  expect(choice()!.matches('[aria-checked=true], [aria-pressed=true]')).toBe(true)
})
