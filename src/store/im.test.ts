/*
 * Drives the message store through a fake WebSocket and a fake fetch, with timers that the tests
 * move by hand. Frames go in through receive, and the tests look at the conversations, at the
 * phone's storage and at what the sockets were asked to send. Sockets open or drop only when a
 * test says so, which makes reconnecting and acknowledging repeatable.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { storage } from '@/kit'
import { useIm } from './im'

/**
 * Uses the standard readyState values: 0 while connecting, 1 when open, 3 when closed.
 */
class Socket extends EventTarget {
  static OPEN = 1
  /**
   * Every socket in the order of creation. Being static it outlives a test, so beforeEach empties
   * it.
   */
  static all: Socket[] = []
  readyState = 0
  sent: { mtype: string; msg: string }[] = []
  onopen?: () => void
  onclose?: () => void
  constructor(readonly url: string) {
    super()
    Socket.all.push(this)
  }
  send = (text: string) => void this.sent.push(JSON.parse(text))
  /**
   * Only changes the state; unlike drop, it doesn't call onclose.
   */
  close() {
    this.readyState = 3
  }
  open() {
    this.readyState = 1
    this.onopen!()
  }
  drop() {
    this.readyState = 3
    this.onclose!()
  }
}

/** What the services answer to the lookups of names, by the end of the path. */
let names: Record<string, unknown>
/**
 * Gives each request as the end of its path and its body, so that one comparison covers both the
 * number of requests and their content.
 */
const lookups = () =>
  vi.mocked(fetch).mock.calls.map(([url, init]) => `${String(url).split('/').at(-1)} ${String(init!.body)}`)

beforeEach(() => {
  // Comes before any store is used, so that the retry timer and the acknowledging interval run on
  // the fake clock.
  vi.useFakeTimers()
  storage.clear()
  storage.set('userId', 'me')
  // The space and the & would break the query of the socket's address if they were not encoded.
  storage.set('token', 'a token&')
  setActivePinia(createPinia())
  Socket.all = []
  names = {}
  vi.stubGlobal('WebSocket', Socket)
  vi.stubGlobal(
    'fetch',
    vi.fn(async (url: string) => {
      // Looked up at the time of the request, so a test can supply a name halfway through. A path
      // without data is answered with code 1.
      const data = names[url.split('/').at(-1)!]
      return new Response(JSON.stringify({ code: data ? 0 : 1, data }))
    }),
  )
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

/**
 * The defaults put all frames into one conversation from one sender; a test varies only what it is
 * about.
 */
const frame = (id: string, mtype: number, sid = 'case') => ({
  id,
  fid: 'her',
  sid,
  mtype,
  msg: 'hi',
  sndtime: '20260102030405',
})
/**
 * Moves the clock by nothing, but lets pending promises finish, such as the lookup of a name and
 * the renaming after it.
 */
const settle = () => vi.advanceTimersByTimeAsync(0)

test('a backlog is acknowledged until the message centre has heard it', async () => {
  const im = useIm()
  im.keepAcknowledging()
  im.receive(JSON.stringify([frame('a', 40), frame('b', 70)]))
  expect(storage.get('timeMsgStr')).toBe('a-b')

  // The first tick of the interval only creates the socket. It is still connecting, so the ids
  // stay stored until the second tick.
  await vi.advanceTimersByTimeAsync(10_000)
  const [socket] = Socket.all
  socket!.open()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(socket!.sent).toMatchObject([{ mtype: '900', msg: 'a-b' }])
  expect(storage.get('timeMsgStr')).toBeUndefined()
})

test('an acknowledgement leaves the ids that it did not carry', () => {
  storage.set('timeMsgStr', 'old')
  const im = useIm()
  im.receive(JSON.stringify(frame('new', 40)))
  im.openSocket()
  Socket.all[0]!.open()
  // The id "new" arrived before there was a socket, so it has not been sent and must survive.
  im.sendAck({ msg: 'old' })
  expect(storage.get('timeMsgStr')).toBe('new')
})

test('a line that the phone has no room for is shown, and comes again', () => {
  const im = useIm()
  vi.stubGlobal('localStorage', undefined)
  im.receive(JSON.stringify([frame('a', 40), frame('b', 70)]))
  expect(im.careObj.careList).toHaveLength(1)
  // Frame b belongs to no conversation and needs no room, so it is acknowledged; a is held back.
  expect(im.timeMsgList).toEqual(['b'])
})

test('a line stands in its conversation at once, and the name follows', async () => {
  const im = useIm()
  im.receive(JSON.stringify(frame('a', 40)))
  await settle()
  expect(im.careObj.careList).toMatchObject([{ sid: 'case', name: '', total: 1 }])

  names.getUserInfo = [{ userName: '王老师', avatar: null }]
  im.receive(JSON.stringify(frame('b', 40)))
  // The same id again: total stays at 2.
  im.receive(JSON.stringify(frame('b', 40)))
  await settle()
  const name = '王老师'
  const filed = [
    {
      name,
      headImg: '/static/hlimg/avatar_d.png',
      total: 2,
      msgList: [
        { id: 'a', name },
        { id: 'b', name },
      ],
    },
  ]
  expect(im.careObj.careList).toMatchObject(filed)
  // The key is the userId "me" followed by the name of the service.
  expect(storage.get('mecare')).toMatchObject({ careList: filed })
})

test('a backlog asks once for all names, and never for anonymous ones', async () => {
  names.queryUserInfoByCaseIds = ['1', '2', '3'].map(caseId => ({
    caseId,
    userName: `member ${caseId}`,
    avatar: '/a.png',
  }))
  const im = useIm()
  im.receive(JSON.stringify([frame('a', 32, '1'), frame('b', 33, '2'), frame('c', 32, '3'), frame('d', 32, '1')]))
  await settle()
  // Case 1 occurs twice but is asked for once, and case 2 is left out because kind 33 is
  // anonymous.
  expect(lookups()).toEqual(['queryUserInfoByCaseIds {"caseIds":"1,3"}'])
  expect(im.lawGroupObj.lawList!.map(({ name, total }) => [name, total])).toEqual([
    ['member 1', 2],
    ['匿名用户-2', 1],
    ['member 3', 1],
  ])
})

test('anonymous members are numbered as they come', () => {
  const im = useIm()
  // The ids differ because a repeated id would be dropped as already filed; the third line returns
  // to the first conversation.
  for (const sid of ['1', '2', '1']) im.receive(JSON.stringify(frame(`line ${Math.random()}`, 41, sid)))
  expect(im.careObj.careList!.map(({ name }) => name)).toEqual(['匿名用户-0', '匿名用户-1'])
})

test('the connection comes back while somebody is logged in', async () => {
  const im = useIm()
  im.openSocket()
  im.openSocket()
  expect(Socket.all.map(({ url }) => new URL(url).searchParams.get('token'))).toEqual(['a token&'])
  Socket.all[0]!.drop()
  // The wait is 5 to 60 seconds, 5 + 55 at most, so a minute covers the longest.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(Socket.all).toHaveLength(2)

  storage.remove('token')
  Socket.all[1]!.drop()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(Socket.all).toHaveLength(2)
})

test('an hour without the server leaves one try after another', async () => {
  const im = useIm()
  // Something must be waiting, or the interval would not ask for a connection.
  storage.set('timeMsgStr', 'a')
  im.keepAcknowledging()
  const drop = () => Socket.all.filter(({ readyState }) => !readyState).forEach(socket => socket.drop())
  for (let second = 0; second < 3600; second++) {
    await vi.advanceTimersByTimeAsync(1000)
    drop()
  }
  // The interval asks 360 times in 3600 seconds, and some random retries fall in between. If every
  // drop left its own timer running, the count would go far beyond 600.
  expect(Socket.all.length).toBeLessThan(600)
})

test('logging out while it connects ends the attempt, and leaves nothing to the next user', async () => {
  const im = useIm()
  im.openSocket()
  im.receive(JSON.stringify({ ...frame('a', 10), fid: 'PUHUI', msg: '{"amount":5}' }))
  im.receive(JSON.stringify(frame('b', 40)))
  expect(im.xj_hx_msg).toEqual({ amount: 5 })
  // The token goes first, because a retry looks for it before it connects.
  storage.remove('token')
  im.closeSocket()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(Socket.all.map(({ readyState }) => readyState)).toEqual([3])
  expect(im).toMatchObject({ SocketTask: false, xj_hx_msg: null, timeMsgList: [], careObj: { careList: [] } })
  expect(storage.get('timeMsgStr')).toBeUndefined()
})

test('a line that does not go out is marked as not sent', () => {
  const im = useIm()
  const line = { fid: 'me', gid: 'g', sid: 'case', mtype: 32, msg: 'hi' }
  expect(im.groupChatSend(line)).toBe(false)
  im.openSocket()
  Socket.all[0]!.open()
  expect(im.groupChatSend(line)).toBe(true)
  // A repeated sending goes out but is not filed again, so three calls leave two lines.
  expect(im.groupChatSend({ ...line, isRefresh: true })).toBe(true)
  expect(im.lawGroupObj.lawList).toMatchObject([
    {
      total: 0,
      msgList: [
        { type: 1, sendType: 0 },
        { type: 1, sendType: 1 },
      ],
    },
  ])
})

test('an older chat keeps what arrives, once', () => {
  const im = useIm()
  im.receive(JSON.stringify(frame('a', 30)))
  const { newMsg } = im
  expect(newMsg).toMatchObject({ id: 'a', fid: 'her' })
  im.receive(JSON.stringify([frame('a', 30)]))
  // Compares identity: an equal frame put in its place would also fail, since pages would take it
  // for a new message.
  expect(im.newMsg).toBe(newMsg)
  expect(storage.get('chatList')).toMatchObject([{ fid: 'her', msgTotal: 1, msgList: [{ msg: 'hi', type: 0 }] }])
})
