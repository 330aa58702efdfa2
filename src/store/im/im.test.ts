/*
 * Drives the chat store through its public methods, with a hand-operated socket, an in-memory
 * IndexedDB, a fake clock and a stubbed `fetch`. Input goes in as raw text to `receive` or as
 * messages on the socket. The checks read the store's state, what the socket was given, and what a
 * fresh store finds again in storage. Storage, `Socket.all` and `names` are shared by the helpers
 * and reset before each test. Nothing timed finishes by itself, so a test has to advance the
 * clock, mostly through `settle` or `kept`, before it looks at results.
 */
import 'fake-indexeddb/auto'
import { deleteDB } from 'idb'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { storage } from '@/kit'
import { shownToast } from '@/kit/feedback'
import { useIm } from '.'

/**
 * A connection that does nothing of its own accord: the test decides when it opens, speaks or
 * breaks. Every instance lands in the static `all`, so its length counts the attempts to connect.
 */
class Socket extends EventTarget {
  /**
   * The stub replaces the whole global, so code that compares `readyState` with `WebSocket.OPEN`
   * finds the constant here.
   */
  static OPEN = 1
  static all: Socket[] = []
  readyState = 0
  all: { id: string; mtype?: string; msg: string }[] = []
  onopen?: () => void
  onclose?: () => void
  constructor(readonly url: string) {
    super()
    Socket.all.push(this)
  }
  /** All but pings. */
  get sent() {
    return this.all.filter(({ mtype }) => mtype)
  }
  /**
   * Parsing on the way in lets tests match frames as objects, and makes a text that is not JSON
   * fail at once.
   */
  send = (text: string) => void this.all.push(JSON.parse(text))
  /**
   * Messages arrive as real events, for listeners added with `addEventListener`, while opening and
   * closing call the `onopen` and `onclose` properties directly.
   */
  hear = (frame: unknown) => this.dispatchEvent(new MessageEvent('message', { data: JSON.stringify(frame) }))
  /**
   * The app's own way to end a connection. Unlike `drop` it calls no `onclose`, so a `readyState`
   * of 3 without a `drop` shows that the app itself gave the connection up.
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
 * One text for each request, made of the last part of its path and its body, such as `heartbeat
 * {"caseId":"case"}`.
 */
const lookups = () =>
  vi.mocked(fetch).mock.calls.map(([url, init]) => `${String(url).split('/').at(-1)} ${String(init!.body)}`)

beforeEach(async () => {
  // Deleted before the timers become fake, since the database's answer could otherwise wait for a
  // clock that nobody advances.
  await deleteDB('conversations')
  vi.useFakeTimers()
  storage.clear()
  storage.set('userId', 'me')
  // The space and the `&` would break an address into which the token went unescaped.
  storage.set('token', 'a token&')
  // Only the container is new here. The store itself is built at the first `useIm()` of a test, so
  // a test can still fill storage beforehand.
  setActivePinia(createPinia())
  Socket.all = []
  names = {}
  shownToast.value = undefined
  vi.stubGlobal('WebSocket', Socket)
  // Each store stands for a start of its own, and not for another window.
  vi.stubGlobal(
    'BroadcastChannel',
    class {
      postMessage() {}
    },
  )
  vi.stubGlobal(
    'fetch',
    vi.fn(async (url: string) => {
      // A lookup that the test has not prepared is answered with code 1 and no data, as a failure.
      const data = names[url.split('/').at(-1)!]
      return new Response(JSON.stringify({ code: data ? 0 : 1, data }))
    }),
  )
})
afterEach(async () => {
  // Writes still under way finish on the fake clock before it is taken away, so that they do not
  // reach into the next test.
  await settle()
  vi.useRealTimers()
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

/**
 * An incoming line from `her`. The 14 digits of `sndtime` are the form that `readFrame` keeps;
 * anything else is replaced by the present time.
 */
const frame = (id: string, mtype: number, sid = 'case') => ({
  id,
  fid: 'her',
  sid,
  mtype,
  msg: 'hi',
  sndtime: '20260102030405',
})
/** Names have come, and all is written. */
const settle = () => vi.advanceTimersByTimeAsync(1000)
const hear = (message: unknown) => {
  useIm().receive(JSON.stringify(message))
  return settle()
}
/** A new start of the app, with a conversation open. */
async function restart(name: 'law' | 'care' = 'care') {
  // The old store has to finish writing first, because the new one reads the same database.
  await settle()
  setActivePinia(createPinia())
  // Not awaited, as its answer comes only while `settle` moves the clock.
  void useIm().fetchLines(name, 'case')
  await settle()
  return useIm()
}

function connect() {
  useIm().openSocket()
  // The latest socket, whether `openSocket` has just made it or kept an existing one.
  const socket = Socket.all.at(-1)!
  socket.open()
  return socket
}
/** A line goes out once it is kept. */
const kept = () => vi.advanceTimersByTimeAsync(20)
function say(msg: string) {
  // The promise is left alone, because it may depend on time that has yet to pass. The 20 ms of
  // `kept` are enough to write the line, and short of the waits for an answer.
  void useIm().sendCareMsg({ phone: 'her', sid: 'case', mtype: 40, msg })
  return kept()
}
/**
 * In the order of the lines: 0 did not go out, 1 counts as sent, 2 still waits for its
 * confirmation.
 */
const states = () =>
  useIm()
    .conversation('care', 'case')!
    .msgList.map(({ sendType }) => sendType)

test('a backlog is acknowledged until the message centre has heard it', async () => {
  const im = useIm()
  im.keepAcknowledging()
  im.receive(JSON.stringify([frame('a', 40), frame('b', 70)]))
  await settle()
  // `b` comes first although it arrived second: its kind is not filed in a conversation, so it is
  // acknowledged at once, while `a` has to be written before.
  expect(storage.get('timeMsgStr')).toBe('b-a')

  await vi.advanceTimersByTimeAsync(10_000)
  const [socket] = Socket.all
  socket!.open()
  await vi.advanceTimersByTimeAsync(10_000)
  // Nobody called `openSocket`: `keepAcknowledging` made the connection because ids were waiting.
  // The socket answers nothing, so sending alone clears the key.
  expect(socket!.sent).toMatchObject([{ mtype: '900', msg: 'b-a' }])
  expect(storage.get('timeMsgStr')).toBeUndefined()
})

test('an acknowledgement leaves the ids that it did not carry', async () => {
  storage.set('timeMsgStr', 'old')
  const im = useIm()
  im.receive(JSON.stringify(frame('new', 40)))
  await settle()
  im.openSocket()
  Socket.all[0]!.open()
  // Storage holds both ids by now, but this acknowledgement names only `old`, so `new` has to stay
  // for a later one.
  im.sendAck({ msg: 'old' })
  expect(storage.get('timeMsgStr')).toBe('new')
})

/** Until the phone has room again, nothing more can be kept. */
function fillPhone() {
  const { put } = IDBObjectStore.prototype
  const room = localStorage
  const full = () => {
    throw new DOMException('full', 'QuotaExceededError')
  }
  // Both places for keeping things refuse writes, while reading still works. The prototype is not
  // put back by `afterEach`, so a test must call the returned function or later tests find no room
  // either.
  IDBObjectStore.prototype.put = full
  vi.stubGlobal('localStorage', { getItem: (key: string) => room.getItem(key), setItem: full })
  return () => {
    IDBObjectStore.prototype.put = put
    // Stubbed back singly, because `vi.unstubAllGlobals` would take the fake socket and `fetch`
    // away as well.
    vi.stubGlobal('localStorage', room)
  }
}

test.each([30, 32, 40])(
  'a line of kind %i that finds no room is told of, and acknowledged only once it is kept',
  async kind => {
    const im = useIm()
    // Lets the store finish opening while there is still room, so that only the lines meet the
    // full phone.
    await settle()
    const empty = fillPhone()
    // Delivered twice, as the centre repeats what is not acknowledged. Neither the line `a` nor
    // the payment `c` can be kept, so only `b` is acknowledged, and only once.
    for (let time = 0; time < 2; time++) await hear([frame('a', kind), frame('b', 70), charge('c')])
    expect(im.timeMsgList).toEqual(['b'])
    expect(shownToast.value?.text).toContain('存储空间不足')

    empty()
    await hear([frame('a', kind)])
    expect(im).toMatchObject({ timeMsgList: ['b', 'a'], storageWarning: '' })
  },
)

test('a line that finds no room is not sent, and goes out at a later try', async () => {
  const socket = connect()
  await settle()
  const empty = fillPhone()
  await say('hi')
  // The line is shown as not sent and the socket got nothing, since keeping comes before sending.
  expect([states(), socket.sent]).toEqual([[0], []])
  expect(shownToast.value?.text).toContain('没有发出')

  empty()
  const [{ id, msg }] = useIm().conversation('care', 'case')!.msgList
  // With its old id and `isRefresh` the line is tried again in place of a new one, so the
  // conversation still holds a single line.
  void useIm().sendCareMsg({ phone: 'her', sid: 'case', mtype: 40, msg, id, isRefresh: true })
  await kept()
  expect([states(), socket.sent.length]).toEqual([[1], 1])
})

test('a burst is written once, and there at the next start with all that was said before', async () => {
  await hear(frame('first', 41))
  await restart()
  // Watched only after the restart, so that the writes of the first line do not count.
  const write = vi.spyOn(IDBDatabase.prototype, 'transaction')
  for (let count = 0; count < 50; count++) useIm().receive(JSON.stringify(frame(`line${count}`, 41)))
  await settle()
  // Reads open transactions too, hence the filter. Fifty lines received without a pause share a
  // single write.
  expect(write.mock.calls.filter(([, mode]) => mode === 'readwrite')).toHaveLength(1)
  const { msgList, total } = (await restart()).conversation('care', 'case')!
  expect([msgList.length, msgList[0].id, msgList[50].id, total]).toEqual([51, 'first', 'line49', 51])
})

test('what an earlier version kept is taken over, also after a first try that was cut short', async () => {
  const line = (id: string, sendType: number) => ({ id, msg: id, type: 1, sendType })
  const careList = [{ sid: 'case', total: 1, msgList: [line('z', 1), line('a', 2), line('m', 1)] }]
  const earlier = JSON.stringify({ careList, anonymous: '匿名用户-7' })
  // The second round puts the old key back, as if the app had ended before removing it. Taking it
  // over again must not double the three lines.
  for (let time = 0; time < 2; time++) {
    localStorage.setItem('mecare', earlier)
    const { msgList } = (await restart()).conversation('care', 'case')!
    // The order is that of the old list and not of the ids, and `a`, which was in doubt with 2,
    // comes back as not sent with 0.
    expect(msgList.map(({ id, sendType }) => [id, sendType])).toEqual([
      ['z', 1],
      ['a', 0],
      ['m', 1],
    ])
    await hear(frame(`new${time}`, 41, 'another'))
    expect(localStorage.getItem('mecare')).toBe(null)
  }
  const { careObj } = await restart()
  // Numbering goes on from the 7 that was kept. Both new lines are in the case `another`, so only
  // the number 8 is used up.
  expect(careObj.careList).toMatchObject([{ name: '匿名用户-8' }, { total: 1, msgList: { length: 3 } }])
})

test('a store that the phone has closed while the app rested is opened anew', async () => {
  await hear(frame('a', 40))
  // Only the next transaction fails; later ones reach the real method, so the line `b` can still
  // be written on a reopened database.
  vi.spyOn(IDBDatabase.prototype, 'transaction').mockImplementationOnce(() => {
    throw new DOMException('closing', 'InvalidStateError')
  })
  await hear(frame('b', 40))
  expect((await restart()).conversation('care', 'case')!.msgList).toHaveLength(2)
})

test('of a backlog only what is broken is dropped', async () => {
  const im = useIm()
  // Its `toString` is a number, so turning this record into a text would throw.
  const hostile = { toString: 1, valueOf: 1 }
  const broken = [null, 7, { mtype: '40' }, { ...frame('x', 40), sid: hostile }, { ...frame('y', 40), mtype: hostile }]
  // The good line stands last, where an error over any broken one before it would lose it. Its
  // missing time is filled with the present one.
  await hear([...broken, { ...frame('a', 41), sndtime: null }])
  expect(im.careObj.careList).toMatchObject([{ msgList: [{ id: 'a', sndtime: expect.stringMatching(/^\d\d:\d\d$/) }] }])
})

test('what is nested without end stays a text, and keeps nothing else from being written', async () => {
  const im = useIm()
  const deep = `{"a":${'['.repeat(50_000)}${']'.repeat(50_000)}}`
  const frames = [deep, '[1, 2]', 'null'].map((msg, at) => JSON.stringify({ ...frame(`a${at}`, 41), msg }))
  // Joined by hand, because the nested record is too deep for `JSON.stringify`. The same limit is
  // what `messageOf` catches when it reads frame `x`.
  im.receive(`[{"id":"x","msg":${deep}},${frames.join()}]`)
  await settle()
  expect((await restart()).conversation('care', 'case')!.msgList.map(({ msg }) => msg)).toEqual([
    deep,
    '[1, 2]',
    'null',
  ])
})

test('a damaged key counts as empty', async () => {
  // All three are valid JSON of the wrong shape: a list with a null and a conversation without
  // lines, a number for a list, and an object for a list.
  localStorage.setItem('mecare', '{"careList":[null,{"sid":"case"}]}')
  localStorage.setItem('melaw', '{"lawList":7}')
  localStorage.setItem('chatList', '{}')
  expect(await restart()).toMatchObject({ careObj: { careList: [] }, lawGroupObj: { lawList: [] }, chatList: [] })
})

test("a window that slept through a change of login neither hears nor speaks on the last user's connection", async () => {
  const im = useIm()
  const old = connect()
  // Once a `pong` has been heard, a line waits for its confirmation instead of counting as sent
  // straight away.
  old.hear({ type: 'pong' })
  await say('in doubt')
  // Changed behind the store's back, without `closeSocket`, as another window would do it. The
  // store has to notice by comparing users when a frame arrives or a connection is wanted.
  storage.set('userId', 'next')
  old.hear(frame('a', 40, 'secret'))
  expect(connect()).not.toBe(old)
  await settle()
  expect(Socket.all[1].sent).toEqual([])
  expect(im.careObj.careList).toEqual([])
})

test('what the user has written on another phone is their own, also where ids are numbers', async () => {
  storage.set('userId', 5 as never)
  const im = useIm()
  await hear([
    { ...frame('a', 40), fid: 5, tid: 9, sid: 44 },
    { ...frame('b', 40), fid: 9, sid: 44 },
  ])
  // The number 5 in storage and in `fid` must compare as equal, which makes the first line the
  // user's own (type 1). The other person is then its `tid`, 9, and only their line counts as
  // unread.
  expect(im.careObj.careList).toMatchObject([{ fid: '9', total: 1, msgList: [{ type: 1 }, { type: 0 }] }])
})

test("a stranger's line never carries the counsellor's name", async () => {
  const im = useIm()
  void im.sendCareMsg({ phone: 'her', sid: 'case', mtype: 40, msg: 'hi', name: '王老师', waits: true })
  // The name given when sending belongs to `her`. `eve` writes into the same case under another
  // id, so her line stays without a name.
  await hear([frame('a', 40), { ...frame('b', 40), fid: 'eve' }])
  expect(im.conversation('care', 'case')!.msgList.slice(1)).toMatchObject([{ name: '王老师' }, { name: '' }])
})

test('a line whose app ended before its confirmation is not shown as sent at the next start', async () => {
  connect().hear({ type: 'pong' })
  await say('hi')
  await restart()
  expect(states()).toEqual([0])
})

test('against a centre that never answers, lines count as sent and the connection stays', async () => {
  useIm().keepAcknowledging()
  connect()
  say('hi')
  // No `pong` has ever come, so an hour of silence proves nothing about this connection and must
  // not end it.
  await vi.advanceTimersByTimeAsync(3_600_000)
  expect(states()).toEqual([1])
  expect(Socket.all).toHaveLength(1)
})

test('a centre that stops answering for good is not called in a loop', async () => {
  useIm().keepAcknowledging()
  connect().hear({ type: 'pong' })
  for (let second = 0; second < 600; second++) {
    await vi.advanceTimersByTimeAsync(1000)
    // Every attempt succeeds in opening but stays mute. Ten minutes may bring only four
    // connections, so the waits have to outlast a successful opening.
    if (!Socket.all.at(-1)!.readyState) Socket.all.at(-1)!.open()
  }
  expect(Socket.all).toHaveLength(4)
})

// Each row names an event, causes it, and gives the time within which the silence must be noticed.
// The `pong` beforehand shows that this centre does answer.
test.each([
  ['a send', () => say('hi'), 30_000],
  ["the network's return", () => dispatchEvent(new Event('online')), 5000],
  ['coming to the foreground', () => document.dispatchEvent(new Event('visibilitychange')), 5000],
])('a silently dead connection is noticed after %s', async (_, happen, ms) => {
  useIm().keepAcknowledging()
  const dead = connect()
  dead.hear({ type: 'pong' })
  happen()
  await vi.advanceTimersByTimeAsync(ms)
  expect(dead.readyState).toBe(3)
})

test('a connection that the phone has cut is replaced as soon as the app is back, and never in a loop', async () => {
  useIm().keepAcknowledging()
  connect().hear({ type: 'pong' })
  document.dispatchEvent(new Event('visibilitychange'))
  for (let time = 0; time < 3; time++) {
    await vi.advanceTimersByTimeAsync(1000)
    const socket = Socket.all.at(-1)!
    if (!socket.readyState) socket.open()
    if (socket.readyState === 1) socket.drop()
  }
  // The first loss brings a replacement, but losing that one too brings no third within these
  // three seconds.
  expect(Socket.all).toHaveLength(2)
})

test('receipts without an id belong to the frames in their order, read marks too', () => {
  const im = useIm()
  const socket = connect()
  const seen: Record<string, number> = {}
  const post = (id: string) => im.postLine({ id, mtype: '70', tid: 'her' }, { report: state => (seen[id] = state) })
  const mark = (id: string) => im.sendReadMark({ id, mtype: '70', tid: 'her' })
  const confirm = () => socket.hear({ code: 902, tid: 'her' })
  mark('opening')
  confirm()
  mark('again')
  post('first')
  post('second')
  // This receipt goes to the mark `again`, which was sent before both lines. The next one names
  // another receiver, so both lines still wait with 2, and only the last `confirm` reaches
  // `first`.
  confirm()
  socket.hear({ code: 200, tid: 'somebody else' })
  expect(seen).toEqual({ first: 2, second: 2 })
  confirm()
  expect(seen).toEqual({ first: 1, second: 2 })
})

test("a refused line says why, and no line in doubt goes in the next user's name", async () => {
  const socket = connect()
  socket.hear({ type: 'pong' })
  await say('refused')
  await say('in doubt')
  // A receipt with an id goes to that very line, whatever the order. Its code refuses the line,
  // and its text is shown to the user.
  socket.hear({ code: 403, id: socket.sent[0].id, msg: '咨询已结束' })
  expect(states()).toEqual([0, 2])
  expect(shownToast.value?.text).toBe('咨询已结束')
  useIm().closeSocket()
  storage.set('userId', 'next')
  expect(connect().sent).toEqual([])
})

test('a line stands in its conversation at once, and the name follows', async () => {
  const im = useIm()
  im.receive(JSON.stringify(frame('a', 40)))
  await settle()
  expect(im.careObj.careList).toMatchObject([{ sid: 'case', name: '', total: 1 }])

  names.getUserInfo = [{ userName: '王老师', avatar: null }]
  im.receive(JSON.stringify(frame('b', 40)))
  // The same frame twice counts once, so the total is 2. The name found for `b` is given to the
  // earlier line `a` as well.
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
  expect((await restart()).careObj.careList).toMatchObject(filed)
})

test('a backlog asks once for all names, and never for anonymous ones', async () => {
  names.queryUserInfoByCaseIds = ['1', '2', '3'].map(caseId => ({
    caseId,
    userName: `member ${caseId}`,
    avatar: '/a.png',
  }))
  const im = useIm()
  // Case 1 occurs twice but is asked for once, and case 2 is of the anonymous kind 33, so the
  // request carries `1,3`.
  im.receive(JSON.stringify([frame('a', 32, '1'), frame('b', 33, '2'), frame('c', 32, '3'), frame('d', 32, '1')]))
  await settle()
  expect(lookups()).toEqual(['queryUserInfoByCaseIds {"caseIds":"1,3"}'])
  expect(im.lawGroupObj.lawList!.map(({ name, total }) => [name, total])).toEqual([
    ['member 1', 2],
    ['匿名用户-2', 1],
    ['member 3', 1],
  ])
})

test('anonymous members are numbered as they come', async () => {
  const im = useIm()
  // Random ids keep the third line from passing for a repetition. It belongs to case 1 again,
  // which keeps its number 0.
  for (const sid of ['1', '2', '1']) await hear(frame(`line ${Math.random()}`, 41, sid))
  expect(im.careObj.careList!.map(({ name }) => name)).toEqual(['匿名用户-0', '匿名用户-1'])
})

test('the connection comes back while somebody is logged in', async () => {
  const im = useIm()
  im.openSocket()
  // A second call during the attempt must not start another connection.
  im.openSocket()
  expect(Socket.all.map(({ url }) => new URL(url).searchParams.get('token'))).toEqual(['a token&'])
  Socket.all[0]!.drop()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(Socket.all).toHaveLength(2)

  storage.remove('token')
  Socket.all[1]!.drop()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(Socket.all).toHaveLength(2)
})

test('an hour without the server leaves one try after another', async () => {
  const im = useIm()
  // A waiting acknowledgement is a second reason to connect, besides the lost connection. Together
  // they may still make fewer than 600 attempts in 3600 seconds, more than six seconds apart on
  // average.
  storage.set('timeMsgStr', 'a')
  im.keepAcknowledging()
  const drop = () => Socket.all.filter(({ readyState }) => !readyState).forEach(socket => socket.drop())
  for (let second = 0; second < 3600; second++) {
    await vi.advanceTimersByTimeAsync(1000)
    drop()
  }
  expect(Socket.all.length).toBeLessThan(600)
})

test('logging out while it connects ends the attempt, and leaves nothing to the next user', async () => {
  const im = useIm()
  im.openSocket()
  im.receive(JSON.stringify({ ...frame('a', 10), fid: 'PUHUI', msg: '{"amount":5}' }))
  // This line is still being filed when the login ends. `file` compares the user again after its
  // wait, and so leaves it out of the emptied state.
  im.receive(JSON.stringify(frame('b', 40)))
  expect(im.xj_hx_msg).toEqual({ amount: 5 })
  for (const key of ['userId', 'token'] as const) storage.remove(key)
  im.closeSocket()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(Socket.all.map(({ readyState }) => readyState)).toEqual([3])
  expect(im).toMatchObject({ SocketTask: false, xj_hx_msg: null, timeMsgList: [], careObj: { careList: [] } })
  expect(storage.get('timeMsgStr')).toBeUndefined()
})

const charge = (id: string, amount = 5) => ({ ...frame(id, 10), fid: 'PUHUI', msg: `{"amount":${amount}}` })
const waiting = () => useIm().waitingCharges.map(({ id }) => id)

test('a payment comes up once and waits for its owner until it is signed, however often its notice comes', () => {
  // Hides the outer `restart` and waits for nothing: the whole test is synchronous, so payments
  // have to be kept and read back without the database.
  const restart = () => setActivePinia(createPinia())
  const repeat = () => {
    // The notice without an id is known by the text of its record, `{"amount":6}`, which is also
    // what settles it below.
    const notices = ['a', 'b', ''].map(id => charge(id, id ? 5 : 6))
    for (const message of [notices, ...notices]) useIm().receive(JSON.stringify(message))
  }
  repeat()
  expect([waiting(), useIm().xj_hx_msg]).toEqual([['a', 'b', '{"amount":6}'], { amount: 6 }])
  useIm().clearxj_hx_msg()
  for (const id of ['a', '{"amount":6}']) useIm().settleCharge(id)
  repeat()
  restart()
  repeat()
  // Only `b` is left unsigned. It is known already, so its repeated notices do not bring it up
  // again and `xj_hx_msg` stays null.
  expect([waiting(), useIm().xj_hx_msg]).toEqual([['b'], null])

  useIm().closeSocket()
  storage.set('userId', 'next')
  useIm().openSocket()
  expect(waiting()).toEqual([])
  storage.set('userId', 'me')
  useIm().openSocket()
  // Waiting payments are kept by user: the next one sees none, and `b` is back with its owner.
  expect(waiting()).toEqual(['b'])
})

test('a payment that came quietly stays quiet when the backlog brings it again', () => {
  const quiet = { ...charge('a'), mtype: 11 }
  useIm().receive(JSON.stringify(quiet))
  setActivePinia(createPinia())
  // `a` was heard singly and so counts as settled. `missed` comes only in the backlog, where even
  // the quiet kind has to wait for its owner.
  useIm().receive(JSON.stringify([quiet, { ...quiet, id: 'missed', msg: '{"amount":7}' }]))
  expect(waiting()).toEqual(['missed'])
})

test('a payment that an earlier version kept is known when its notice comes', () => {
  localStorage.setItem('waitingCharges', '[{"amount":5}]')
  // The kept payment has no id, so the notice `a` is matched by its record. Settling it must cover
  // later notices under that id too.
  useIm().receive(JSON.stringify([charge('a')]))
  expect(useIm().waitingCharges).toMatchObject([{ record: { amount: 5 } }])
  useIm().settleCharge(waiting()[0])
  useIm().receive(JSON.stringify(charge('a')))
  expect(waiting()).toEqual([])
})

test('a line that does not go out is marked, and goes again with its id behind the later ones', async () => {
  const im = useIm()
  const send = (msg: string, how?: object) => {
    void im.groupChatSend({ fid: 'me', gid: 'g', sid: 'case', mtype: 32, msg, ...how })
    return kept()
  }
  await send('first')
  const socket = connect()
  await send('second')
  const lines = im.conversation('law', 'case')!.msgList
  expect(lines).toMatchObject([{ sendType: 0 }, { sendType: 1 }])

  const { id } = lines[0]
  // The same id goes out again, but the line moves behind `second`, and that order must survive a
  // restart.
  await send('first', { id, isRefresh: true })
  expect(socket.sent).toMatchObject([{ msg: 'second' }, { id, msg: 'first' }])
  const inOrder = [{ msg: 'second' }, { id, sendType: 1 }]
  expect(lines).toMatchObject(inOrder)
  expect((await restart('law')).conversation('law', 'case')!.msgList).toMatchObject(inOrder)
})

test('a line whose connection dies while it is being kept goes with the next one', async () => {
  const socket = connect()
  void say('hi')
  // The connection breaks before the line has been written. It is then ready with nowhere to go,
  // and waits for the next connection.
  socket.drop()
  await kept()
  expect(socket.sent).toEqual([])
  expect(connect().sent).toMatchObject([{ msg: 'hi' }])
})

test("a group's line tells the service that its case is alive, also when it had to wait", async () => {
  const im = useIm()
  im.lawCaseId = 'case'
  im.groupChatSend({ fid: 'me', gid: 'g', sid: 'case', mtype: 32, msg: 'hello', waits: true })
  await settle()
  // Nothing has gone out yet, so the service is told nothing; the heartbeat follows the actual
  // sending.
  expect(lookups()).toEqual([])
  connect()
  await settle()
  expect(lookups()).toEqual(['heartbeat {"caseId":"case"}'])
})

test('a case that is known by a number has all its lines at the next start', async () => {
  connect()
  // IndexedDB tells the key 7 from the key `'7'`, so lines must be written and looked up under the
  // same form of the id.
  const sid = 7 as unknown as string
  for (const msg of ['first', 'second']) {
    void useIm().sendCareMsg({ phone: 'her', sid, mtype: 40, msg })
    await kept()
  }
  await restart()
  void useIm().fetchLines('care', sid)
  await settle()
  expect(useIm().conversation('care', sid)!.msgList).toMatchObject([{ msg: 'first' }, { msg: 'second' }])
})

test('an older chat keeps what arrives, once, and ends with the login', async () => {
  await hear(frame('a', 30))
  const { newMsg } = useIm()
  expect(newMsg).toMatchObject({ id: 'a', fid: 'her' })
  await hear([frame('a', 30)])
  // The very same object, so whoever watches `newMsg` is not told again of a line that came
  // before.
  expect(useIm().newMsg).toBe(newMsg)
  const chats = [{ fid: 'her', msgTotal: 1, msgList: [{ msg: 'hi', type: 0 }] }]
  expect((await restart()).chatList).toMatchObject(chats)
  useIm().closeSocket()
  expect((await restart()).chatList).toEqual([])
})
