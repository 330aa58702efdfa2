import { expect, onTestFinished, test, vi } from 'vitest'
import { createApp, h, nextTick, ref, type Component } from 'vue'
import { defineEvent } from '@/kit'
import { pageKey, type OpenPage } from '@/kit/page'
import TabbedList from './TabbedList.vue'

test('a tab loads when it is first chosen, and again only when it is meant and in sight', async () => {
  const [chosen, isOnTop, changed] = [ref(0), ref(true), defineEvent<number>()]
  const asked: string[] = []
  const props = {
    tabs: [{ label: 'open' }, { label: 'done' }],
    // Notes the label and answers with an empty list.
    load: async ({ label }: { label: string }) => (asked.push(label), []),
    reloadOn: changed,
    reloadOnShow: true,
  }
  const app = createApp(() => h(TabbedList as Component, { ...props, modelValue: chosen.value }))
  app.provide(pageKey, { isOnTop: () => isOnTop.value, news: ref({}), questions: [] } as unknown as OpenPage)
  const host = document.body.appendChild(document.createElement('div'))
  host.className = 'scrolls'
  app.mount(host)
  onTestFinished(() => app.unmount())
  await vi.waitFor(() => expect(asked.splice(0)).toEqual(['open']))

  // News of a tab out of sight loads nothing until that tab is chosen. A return to the page loads
  // the chosen tab at once and the other at its next choice.
  const steps: [string, () => unknown, string[]][] = [
    ['first choice', () => (chosen.value = 1), ['done']],
    ['back to a loaded tab', () => (chosen.value = 0), []],
    ['news of the chosen tab', () => changed.emit(0), ['open']],
    ['news of the other tab', () => changed.emit(1), []],
    ['choice of that tab', () => (chosen.value = 1), ['done']],
    ['another page on top', () => (isOnTop.value = false), []],
    ['return', () => (isOnTop.value = true), ['done']],
    ['choice after the return', () => (chosen.value = 0), ['open']],
  ]
  for (const [step, act, loads] of steps) {
    act()
    await nextTick()
    // `splice` empties the notes, so each step answers only for its own loads.
    expect(asked.splice(0), step).toEqual(loads)
  }
})
