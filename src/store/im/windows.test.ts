import { createPinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { storage } from '@/kit'
import { useIm, type ImLine } from '../im'

type Listener = (event: object) => void
let windows: { listeners: Record<string, Listener>; unheard: object[] }[]

/** As in a browser, a window hears only of the others' writings, and late. */
function openWindow() {
  const own: (typeof windows)[number] = { listeners: {}, unheard: [] }
  vi.stubGlobal('addEventListener', (type: string, listener: Listener) => (own.listeners[type] = listener))
  const im = useIm(createPinia())
  windows.push(own)
  /** Does something here, and lets it be written. */
  function act(action: (store: typeof im) => unknown) {
    const before = { ...localStorage }
    action(im)
    vi.advanceTimersByTime(400)
    for (const [key, newValue] of Object.entries({ ...localStorage }))
      if (newValue !== before[key])
        for (const other of windows) if (other !== own) other.unheard.push({ key, newValue })
  }
  const hear = () => act(() => own.unheard.splice(0).forEach(own.listeners.storage))
  return { im, act, hear, close: () => act(own.listeners.pagehide) }
}

function hearAll(...open: ReturnType<typeof openWindow>[]) {
  for (let round = 0; round < 3; round++) for (const { hear } of open) hear()
  expect(windows.flatMap(({ unheard }) => unheard)).toEqual([])
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal(
    'WebSocket',
    class extends EventTarget {
      static OPEN = 1
    },
  )
  storage.clear()
  storage.set('userId', 'me')
  windows = []
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

type Im = ReturnType<typeof useIm>
const care = (msg: string) => (im: Im) => im.sendCareMsg({ phone: 'her', sid: 'case', mtype: 41, msg, waits: true })
const direct = (msg: string) => (im: Im) => im.sendMsg({ phone: 'her', sid: 'case', msg })
const incoming = (msg: string) => (im: Im) =>
  im.receive(JSON.stringify({ id: msg, fid: 'her', sid: 'case', mtype: 41, msg }))
const texts = (chat?: { msgList: ImLine[] }) => chat?.msgList.map(({ msg }) => msg)

test.each([
  ['a consultation', care, () => storage.get('mecare')!.careList![0]],
  ['an older chat', direct, () => storage.get('chatList')![0]],
])('two windows that write %s in the same moment lose no line', (_, say, kept) => {
  const [one, other] = [openWindow(), openWindow()]
  one.act(say('here'))
  other.act(say('there'))
  hearAll(one, other)
  expect(texts(kept())!.sort()).toEqual(['here', 'there'])
})

test("another window's line stands before its answer, and what was read there is read here", () => {
  const [one, other] = [openWindow(), openWindow()]
  one.act(care('question'))
  for (const { act } of [one, other]) act(incoming('answer'))
  one.act(im => im.markRead('care', 'case'))
  hearAll(other, one)
  for (const { im } of [one, other]) {
    expect(texts(im.conversation('care', 'case'))).toEqual(['question', 'answer'])
    expect(im.conversation('care', 'case')!.total).toBe(0)
  }
})

test('a line whose window closed before its receipt can be sent again from the other', () => {
  const [one, other] = [openWindow(), openWindow()]
  one.act(care('in doubt'))
  other.hear()
  const [line] = other.im.conversation('care', 'case')!.msgList
  expect(line.sendType).toBe(2)
  one.close()
  other.hear()
  expect(line.sendType).toBe(0)
})
