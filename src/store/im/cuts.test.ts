/*
 * Runs the im store against the test backend's message centre over a simulated WebSocket, under
 * fake timers. Each round sends an own line and one from the other side, and a cut falls every 16
 * rounds until there were 30. On the way no line may show as sent that the centre lacks. At the
 * end both sides must hold the same lines in the same order, and so must a second store that reads
 * them back.
 */
import 'fake-indexeddb/auto'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, expect, test, vi } from 'vitest'
import { toRaw } from 'vue'
import { storage } from '@/kit'
import { centreOf } from '../../../backend/services/messages'
import { Town } from '../../../backend/town'
import { useIm, type ImLine } from '../im'

const cuts = ['closed', 'upwards', 'downwards', 'both ways'] as const

/** The way between the app and the centre: 40 ms long, and cut at will, with or without a word. */
function layWires(town: Town) {
  const wires: Wire[] = []
  class Wire extends EventTarget {
    static OPEN = 1
    readyState = 0
    cut?: (typeof cuts)[number]
    onopen?: () => void
    onclose?: () => void
    private end?: ReturnType<ReturnType<typeof centreOf>['connect']>

    constructor(url: string) {
      super()
      wires.push(this)
      setTimeout(() => {
        // A wire that was closed within its first 40 ms has readyState 3 and must not open
        // afterwards.
        if (this.readyState) return
        this.readyState = 1
        this.end = centreOf(town).connect(new URL(url).searchParams.get('token')!, message =>
          this.carry('downwards', () =>
            this.dispatchEvent(new MessageEvent('message', { data: JSON.stringify(message) })),
          ),
        )
        this.onopen!()
      }, 40)
    }
    private carry(way: 'upwards' | 'downwards', arrive: () => unknown) {
      // The cut is looked up on arrival, not on sending, so a message already under way is lost
      // with the wire.
      setTimeout(() => this.readyState === 1 && this.cut !== way && this.cut !== 'both ways' && arrive(), 40)
    }
    send = (text: string) => this.carry('upwards', () => this.end!.receive(text))
    close() {
      this.readyState = 3
      this.end?.leave()
    }
  }
  vi.stubGlobal('WebSocket', Wire)
  return (how: Wire['cut']) => {
    const wire = wires.at(-1)!
    // Only 'closed' reaches the app through onclose. The other cuts raise no event, so the app has
    // to conclude them from missing answers.
    if (how === 'closed') wire.onclose!()
    else wire.cut ??= how
  }
}

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

test.each([
  ['care', 40],
  ['law', 32],
] as const)('%s: of 1,000 lines over 30 cuts none is lost, doubled or out of order', async (service, mtype) => {
  vi.useFakeTimers()
  vi.spyOn(Math, 'random').mockReturnValue(0.1)
  vi.spyOn(console, 'debug').mockReturnValue()
  vi.stubGlobal('fetch', async () => new Response('{"code":1}'))
  const town = new Town()
  const [me, her] = ['13800000001', '13800000002'].map(phone => town.addPerson(phone, ''))
  const centre = centreOf(town)
  const gid =
    service === 'law' ? centre.openGroup({ sid: 'case', mtype: '32', name: '', members: [me.id, her.id] }).id : ''
  const cut = layWires(town)
  storage.clear()
  storage.set('userId', me.id)
  storage.set('token', town.logIn(me))
  setActivePinia(createPinia())
  const im = useIm()
  im.keepAcknowledging()
  im.openSocket()
  await vi.advanceTimersByTimeAsync(1000)

  const send = (line: Pick<ImLine, 'msg'> & { id?: string; isRefresh?: boolean }) =>
    gid
      ? im.groupChatSend({ ...line, fid: me.id, gid, sid: 'case', mtype })
      : im.sendCareMsg({ ...line, phone: her.id, sid: 'case', mtype, waits: true })
  const shown = (type: number) => toRaw(im.conversation(service, 'case')!.msgList).filter(line => line.type === type)
  const arrived = (fid: string) => centre.history.lines({ sid: 'case' }).filter(line => line.fid === fid)
  const texts = (lines: Pick<ImLine, 'msg'>[]) => lines.map(({ msg }) => msg)

  for (let count = 0; count < 500; count++) {
    send({ msg: `mine ${count}` })
    centre.speak(her.id, { gid, tid: me.id, sid: 'case', mtype, msg: `hers ${count}` })
    const isCut = count % 16 === 15 && count < 16 * 30
    // The cut comes before the line has arrived, or before its confirmation has.
    await vi.advanceTimersByTimeAsync(count % 3 ? 20 : 60)
    // Counts 15, 31, 47 and 63 pick closed, upwards, downwards and both ways, then the row begins
    // again. After 60 ms the line has been at the centre since 40 and its confirmation is due at
    // 80; after 20 ms the line itself is still under way.
    if (isCut) cut(cuts[(count >> 4) % 4])
    // The first lines after a cut go while it is not noticed yet, or not mended.
    await vi.advanceTimersByTimeAsync(count % 16 === 3 ? 25_000 : 50)
    // Looks in the third round after a cut, before the wait of 25 seconds that outlasts the
    // courier's 20 for an answer. A line marked as sent too early shows up here, before a later
    // repeat can hide it.
    if (count % 16 !== 2) continue
    const there = new Set(texts(arrived(me.id)))
    expect(texts(shown(1).filter(({ sendType, msg }) => sendType === 1 && !there.has(msg)))).toEqual([])
  }
  // Lines given up as unsent go again with their old ids, because a new id would turn one that did
  // arrive into a second line.
  for (const { id, msg, sendType } of shown(1)) if (!sendType) send({ id, msg, isRefresh: true })
  await vi.advanceTimersByTimeAsync(60_000)

  expect(shown(1).filter(({ sendType }) => sendType === 1)).toHaveLength(500)
  expect(texts(arrived(me.id))).toEqual(texts(shown(1)))
  expect(texts(shown(0))).toEqual(texts(arrived(her.id)))
  // The new Pinia starts without the first store's state, so its lines have to come from what was
  // kept.
  setActivePinia(createPinia())
  void useIm().fetchLines(service, 'case')
  await vi.advanceTimersByTimeAsync(1000)
  expect(texts(useIm().conversation(service, 'case')!.msgList)).toEqual(
    texts(im.conversation(service, 'case')!.msgList),
  )
})
