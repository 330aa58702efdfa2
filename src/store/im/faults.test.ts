/*
 * Checks how the im store behaves when IndexedDB is missing, broken, silent or slow, when the
 * clock goes back, and when ids are numbers. Every start loads the modules anew while storage and
 * the database stay, which imitates reopening the app. The socket only records what is sent;
 * received frames are handed straight to the store, and time moves only through the fake timers.
 */
import 'fake-indexeddb/auto'
import { deleteDB } from 'idb'
import { createPinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { storage } from '@/kit'

let sent: { msg?: string }[]

beforeEach(async () => {
  // Deleted while the timers are still real, since under fake ones that nobody advances the
  // deletion could hang. A connection left from the test before closes itself through the
  // archive's blocking callback.
  await deleteDB('conversations')
  vi.useFakeTimers()
  sent = []
  storage.clear()
  storage.set('userId', 'me')
  vi.stubGlobal(
    'WebSocket',
    class extends EventTarget {
      static OPEN = 1
      readyState = 1
      onopen?: () => void
      constructor() {
        super()
        // Opening waits for a timer, because onopen is assigned only after the constructor has
        // returned.
        setTimeout(() => this.onopen!())
      }
      send = (text: string) => void sent.push(JSON.parse(text))
      close() {}
    },
  )
  vi.stubGlobal('BroadcastChannel', undefined)
  vi.stubGlobal('fetch', async () => new Response('{"code":1}'))
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

const wait = (ms = 1000) => vi.advanceTimersByTimeAsync(ms)

/** The app on a phone of which it knows nothing but what is kept there. */
async function start() {
  // Without this the archive's open connection and the last place given to a line would survive
  // the restart. The toast is imported after it too, so that it is the one this store writes to.
  vi.resetModules()
  const [{ useIm }, { shownToast }] = await Promise.all([import('.'), import('@/kit/feedback')])
  const im = useIm(createPinia())
  im.openSocket()
  return {
    im,
    hear: (...ids: string[]) =>
      ids.forEach(id => im.receive(JSON.stringify({ id, fid: 'her', sid: 'case', mtype: 41, msg: id }))),
    async say(msg: string) {
      // Not awaited: what the store waits for may need the timers, and those move only in the next
      // line.
      void im.sendCareMsg({ phone: 'her', sid: 'case', mtype: 41, msg })
      await wait(50)
    },
    async lines() {
      void im.fetchLines('care', 'case')
      await wait()
      return im.conversation('care', 'case')?.msgList.map(({ msg }) => msg)
    },
    /** What was told since the last look. */
    told() {
      const text = shownToast.value?.text
      shownToast.value = undefined
      return text
    },
  }
}

const unheard = () => new IDBOpenDBRequest()

test.each([
  ['is missing', () => vi.stubGlobal('indexedDB', undefined)],
  [
    'is broken',
    () =>
      vi.spyOn(indexedDB, 'open').mockImplementation(() => {
        throw new DOMException('broken', 'UnknownError')
      }),
  ],
  ['never answers', () => vi.spyOn(indexedDB, 'open').mockImplementation(unheard)],
])('where the store %s, lines come and go all the same, and that they will be lost is said once', async (_, shut) => {
  shut()
  const { hear, say, lines, told } = await start()
  hear('hello')
  await wait(4000)
  expect(told()).toBeUndefined()
  await say('first')
  expect(told()).toContain('关闭后会丢失')
  await say('second')
  await wait()
  expect([told(), await lines()]).toEqual([undefined, ['hello', 'first', 'second']])
  // Frames without a msg, such as pings, drop out here.
  expect(sent.flatMap(({ msg }) => msg ?? [])).toEqual(['first', 'second'])
})

test('a store that opens late brings its conversations then, and what was said meanwhile stands behind', async () => {
  const before = await start()
  before.hear('one', 'two')
  await wait()
  // The archive asks at 0, 3 and 9 seconds, as its patience doubles from 3 to 6. The first two
  // requests stay silent, so at 4 seconds it is still reading, and at 10 the third has answered.
  vi.spyOn(indexedDB, 'open').mockImplementationOnce(unheard).mockImplementationOnce(unheard)
  const late = await start()
  await wait(4000)
  expect(late.im).toMatchObject({ isReading: true, careObj: { careList: [] } })
  late.hear('three')
  await wait(6000)
  expect([late.im.isReading, await late.lines()]).toEqual([false, ['one', 'two', 'three']])
  const after = await start()
  expect(await after.lines()).toEqual(['one', 'two', 'three'])
  expect(after.im.careObj.careList).toMatchObject([{ name: '匿名用户-0', total: 3 }])
})

test('once the clock was put back, a new line still stands behind the older ones', async () => {
  const before = await start()
  before.hear('older')
  await wait()
  // The restart also forgets the last place, so only the kept line can hold the order: if that was
  // filed at T, the new one gets T + 1 although the clock reads a day less. The ids alone would
  // sort newer before older.
  vi.setSystemTime(Date.now() - 86_400_000)
  const after = await start()
  after.hear('newer')
  await wait()
  expect(await (await start()).lines()).toEqual(['older', 'newer'])
})

test('a case is answered by the id that its service gave, be it a number', async () => {
  const { im } = await start()
  im.receive(JSON.stringify({ id: 'a', fid: 9, sid: 44, gid: 88, mtype: 32, msg: 'hi' }))
  await wait()
  // The text '44' finds the case, yet sid and gid must still be the numbers that came in.
  expect(im.conversation('law', '44')).toMatchObject({ sid: 44, gid: 88 })
})
