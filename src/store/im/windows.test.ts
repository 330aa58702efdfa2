/*
 * Runs several stores side by side to check that windows of one login end up with the same
 * conversations. Each window has its own pinia, while all share one fake IndexedDB. The stubbed
 * BroadcastChannel only queues news until a test delivers it, so the test decides who writes,
 * hears or reads first. Time is faked as well, and moves on only when a helper advances it.
 */
import 'fake-indexeddb/auto'
import { deleteDB } from 'idb'
import { createPinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { storage } from '@/kit'
import { useIm, type ImLine } from '../im'

/** What each window has still to hear of the others. */
let channels: { subject: string; onmessage?: (event: { data: unknown }) => void; unheard: unknown[] }[]

/**
 * Longer than the shelf's 300 ms pause, so a change noted a moment ago gets written.
 */
const settle = () => vi.advanceTimersByTimeAsync(400)

async function openWindow() {
  const im = useIm(createPinia())
  // The newest channel is this window's own only because windows are opened one after another.
  const own = channels.findLast(({ subject }) => subject === 'conversations')!
  void im.fetchLines('care', 'case')
  await settle()
  return {
    im,
    /** Does something here, and lets it be written. */
    async act(action: (store: typeof im) => unknown) {
      // Not awaited, as the action may itself wait for timers that only settle moves on.
      void action(im)
      await settle()
    },
    hear: () => own.unheard.splice(0).forEach(data => own.onmessage!({ data })),
  }
}

async function hearAll(...open: Awaited<ReturnType<typeof openWindow>>[]) {
  // Without a connection, this long a line counts as being on its way.
  await vi.advanceTimersByTimeAsync(4000)
  for (const { hear } of open) hear()
  await settle()
  // Otherwise two windows could go on telling each other for ever.
  expect(channels.flatMap(({ unheard }) => unheard)).toEqual([])
}

beforeEach(async () => {
  await deleteDB('conversations')
  vi.useFakeTimers()
  channels = []
  vi.stubGlobal(
    'BroadcastChannel',
    class {
      unheard: unknown[] = []
      constructor(readonly subject: string) {
        channels.push(this)
      }
      postMessage(data: unknown) {
        // Cloned as a real channel does; otherwise windows would share line objects and agree
        // without any merging.
        for (const other of channels)
          if (other !== this && other.subject === this.subject) other.unheard.push(structuredClone(data))
      }
    },
  )
  vi.stubGlobal(
    'WebSocket',
    class extends EventTarget {
      static OPEN = 1
    },
  )
  storage.clear()
  storage.set('userId', 'me')
})
afterEach(async () => {
  await settle()
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

type Im = ReturnType<typeof useIm>
/**
 * The stubbed socket never opens, so without `waits` sendCareMsg would return false and file
 * nothing.
 */
const care = (msg: string) => (im: Im) => im.sendCareMsg({ phone: 'her', sid: 'case', mtype: 41, msg, waits: true })
const direct = (msg: string) => (im: Im) => im.sendMsg({ phone: 'her', sid: 'case', msg })
/**
 * The text doubles as the id, so two windows that receive the same text hold the same line.
 */
const incoming = (msg: string) => (im: Im) =>
  im.receive(JSON.stringify({ id: msg, fid: 'her', sid: 'case', mtype: 41, msg }))
const texts = (chat?: { msgList: ImLine[] }) => chat?.msgList.map(({ msg }) => msg)

test.each([
  ['a consultation', care, (im: Im) => im.conversation('care', 'case')],
  ['an older chat', direct, (im: Im) => im.directChat('her')],
])('two windows that write %s in the same moment lose no line', async (_, say, chatIn) => {
  const [one, other] = [await openWindow(), await openWindow()]
  // Not settled yet, so neither window has heard of the other when both write.
  void say('here')(one.im)
  await other.act(say('there'))
  await hearAll(one, other)
  const third = await openWindow()
  await third.act(im => im.fetchLines('direct', 'her'))
  for (const { im } of [one, other, third]) expect(texts(chatIn(im))).toEqual(['here', 'there'])
})

test("another window's line stands before its answer, and what was read there is read here", async () => {
  const [one, other] = [await openWindow(), await openWindow()]
  await one.act(care('question'))
  for (const { act } of [one, other]) await act(incoming('answer'))
  await one.act(im => im.markRead('care', 'case'))
  await hearAll(other, one)
  for (const { im } of [one, other]) {
    expect(texts(im.conversation('care', 'case'))).toEqual(['question', 'answer'])
    // The reader's last news carries 0, and min(1 + 0, 0) is 0; the other's carries 1, and min(0 +
    // 0, 1) is 0 too.
    expect(im.conversation('care', 'case')!.total).toBe(0)
  }
})

test('a line that another window tells of while the store is still being read counts once', async () => {
  const [one] = [await openWindow(), await openWindow()]
  const told = () => channels.findLast(({ subject }) => subject === 'conversations')!
  await one.act(incoming('question'))
  const [data] = told().unheard
  const late = useIm(createPinia())
  // Delivered before the store is read. Merged at once, it would give 1 + 1 = 2; after the reading
  // it gives min(1 + 0, 1) = 1.
  told().onmessage!({ data })
  await settle()
  expect(late.conversation('care', 'case')!.total).toBe(1)
})

test('a line on its way is not known elsewhere, and can be sent again once its window has closed', async () => {
  const [one, other] = [await openWindow(), await openWindow()]
  await one.act(care('in doubt'))
  await other.act(other.hear)
  expect(one.im.conversation('care', 'case')!.msgList).toMatchObject([{ sendType: 2 }])
  // takeIn drops lines with sendType 2 from news, and a conversation left without lines isn't
  // added.
  expect(other.im.conversation('care', 'case')).toBeUndefined()
  const next = await openWindow()
  // Read from the store, the same line passes withDoubt, which turns 2 into 0.
  expect(next.im.conversation('care', 'case')!.msgList).toMatchObject([{ sendType: 0 }])
})
