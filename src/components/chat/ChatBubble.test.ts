/*
 * Mounts the bubble in a detached element with a line of type 0 and expects the sender's picture
 * only where it is an address: a placeholder word, a number or null must give way to `noAvatar`.
 */
import { expect, onTestFinished, test } from 'vitest'
import { createApp } from 'vue'
import ChatBubble from './ChatBubble.vue'

test.each([
  ['/u/a.png', '/u/a.png'],
  ['暂无', '/usual.png'],
  [12345, '/usual.png'],
  [null, '/usual.png'],
])('a line whose sender has the picture %s stands beside %s', (avatar, shown) => {
  const line = { id: '1', type: 0, msg: '在吗', create_time: 0 }
  const said = { kind: 1, text: '在吗' }
  const app = createApp(ChatBubble, { line, said, speaker: { avatar }, noAvatar: '/usual.png', isPlaying: false })
  const host = document.createElement('div')
  app.mount(host)
  onTestFinished(() => app.unmount())
  expect(host.textContent).toContain('在吗')
  expect(host.querySelector('img')?.getAttribute('src')).toBe(shown)
})
