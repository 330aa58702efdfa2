/*
 * Types into one row of a virtual list, then changes the rows above it and expects the text to
 * stay with its id.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { createApp, h, nextTick, shallowRef, type Component } from 'vue'
import { pageKey, type OpenPage } from '@/kit/page'
import VirtualRows from './VirtualRows.vue'

test.each([
  ['one above it goes', [2, 3]],
  ['one comes above it', [0, 1, 2, 3]],
  ['a page repeats the one above it', [1, 1, 2, 3]],
])('what was typed into a row stays with its record when %s', async (_, ids) => {
  const screen = new DOMRect(0, 0, 360, 800)
  // Every element reports the same 360 by 800 rectangle, so the list's measuring doesn't hang on a
  // real layout.
  vi.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockReturnValue(screen)
  vi.spyOn(HTMLElement.prototype, 'getClientRects').mockReturnValue([screen] as unknown as DOMRectList)
  const rowsOf = (ids: number[]) => [ids.map(id => ({ id }))]
  const pages = shallowRef(rowsOf([]))
  const draw = ({ row }: { row: { id: number } }) => [h('input', { name: row.id })]
  const app = createApp(() => h(VirtualRows as unknown as Component, { pages: pages.value }, { default: draw }))
  app.provide(pageKey, { isOnTop: () => true } as OpenPage)
  const host = document.body.appendChild(document.createElement('div'))
  host.className = 'scrolls'
  app.mount(host)
  onTestFinished(() => app.unmount())
  // Keyed by id, so a repeated row makes one entry here, as it does in the expected object.
  const typed = () => Object.fromEntries([...host.querySelectorAll('input')].map(({ name, value }) => [name, value]))

  pages.value = rowsOf([1, 2, 3])
  await vi.waitFor(() => expect(typed()).toEqual({ 1: '', 2: '', 3: '' }))
  // Set on the element itself and unknown to the rows, so it survives only if this very input is
  // kept for record 2.
  host.querySelector<HTMLInputElement>('[name="2"]')!.value = 'half'
  pages.value = rowsOf(ids)
  await nextTick()
  expect(typed()).toEqual({ ...Object.fromEntries(ids.map(id => [id, ''])), 2: 'half' })
})
