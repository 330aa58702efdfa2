import { afterEach, expect, test, vi } from 'vitest'
import { openFile } from './files'
import { callPhone, openApp, openLink } from './phone'

/** Where the browser is sent, by a link or in a new window. */
function watchWaysOut() {
  const ways: string[] = []
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
    ways.push(this.download ? `saved ${this.download}` : this.href)
  })
  vi.spyOn(window, 'open').mockImplementation(address => {
    if (address) ways.push(String(address))
    const location = { replace: (later: string) => ways.push(later.replace(/^blob:.*/, 'shown')) }
    return { location, close: () => ways.push('closed') } as unknown as Window
  })
  return ways
}
afterEach(() => {
  vi.restoreAllMocks()
  vi.useRealTimers()
})

const file = (type: string) => new Blob(['x'], { type })

test.each([
  ['the first of two numbers', () => callPhone('0710-123 4567 / 12351'), ['tel:07101234567']],
  ['no call without a number', () => callPhone(null), []],
  ['no script as a link', () => openLink('javascript:alert(1)'), []],
  ['no script as a deep link', () => openApp('JavaScript:alert(1)'), []],
  ['the web where no app answers', () => openApp('pay://cards', 'https://a.test/'), ['pay://cards', 'https://a.test/']],
  ['a document is shown', () => openFile(file('application/pdf'), 'a.pdf'), ['shown']],
  ['what could run is only saved', () => openFile(file('text/html'), 'a.pdf'), ['closed', 'saved a.pdf']],
  ['what no browser shows is saved', () => openFile(file('image/svg+xml'), 'a.svg'), ['saved a.svg']],
  ['no window stays without its document', () => openFile(Promise.resolve(undefined)), ['closed']],
])('ways out of the app: %s', async (_, leave, expected) => {
  vi.useFakeTimers()
  const ways = watchWaysOut()
  await Promise.all([leave(), vi.runAllTimersAsync()])
  expect(ways).toEqual(expected)
})
