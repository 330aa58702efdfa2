/*
 * Shows a loaded record on a real page, lets two renewals fail and expects the same input to stay,
 * then leaves and returns to see the load made up for.
 */
import { createApp, h, nextTick, type Component } from 'vue'
import { expect, test, vi } from 'vitest'
import { CallError } from '@/common/http'
import { toast } from '@/kit'
import { shownMention, shownToast } from '@/kit/feedback'
import { newEntry } from '@/kit/history'
import { createPage, pageKey, present } from '@/kit/page'
import LoadedRecord from './LoadedRecord.vue'

test('a renewal that fails takes nothing away, and is made up for once the login is back', async () => {
  const path = '/pages/tabbar/tabbar0'
  const page = createPage(newEntry(path, {}, 1), { path })
  present.value = page
  const load = vi.fn(() => Promise.resolve({ title: '心情' }))
  createApp(() => h(LoadedRecord as unknown as Component, { load }, { default: () => h('input') }))
    .provide(pageKey, page)
    .mount(document.body)
  const field = await vi.waitUntil(() => document.querySelector('input'))
  toast('评论成功')

  for (const reason of [new CallError('refused', { msg: '系统繁忙' }), new CallError('outdated')]) {
    load.mockRejectedValueOnce(reason)
    // A new object is news to the page and sets off the renewal.
    page.news.value = {}
    await vi.waitFor(() => expect(load.mock.settledResults.at(-1)?.value).toBe(reason))
    // Gives the component time to deal with the rejection before the field is looked at.
    await new Promise(resolve => setTimeout(resolve))
    expect(document.querySelector('input')).toBe(field)
  }
  // The refusal's words appear as a mention and don't push away the toast.
  expect([shownToast.value?.text, shownMention.value]).toEqual(['评论成功', '系统繁忙'])

  present.value = undefined
  await nextTick()
  present.value = page
  // The first load, two failed renewals and the one after the return.
  await vi.waitFor(() => expect(load).toHaveBeenCalledTimes(4))
})
