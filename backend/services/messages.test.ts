// @vitest-environment node
import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { beforeEach, expect, test } from 'vitest'
import { WebSocket } from 'ws'
import type { HistoryPage } from '../../src/services/messages'
import { openBackend } from '../testing'
import { Town, type Person } from '../town'
import { attachMessageCentre, body, centreOf, contentOf } from './messages'

/**
 * The id doubles as phone and nickname, so the tests can name people by one word.
 */
const person = (id: string): Person => ({
  id,
  phone: id,
  password: '',
  nickName: id,
  avatar: '',
  idCard: '',
  realName: '',
})

/**
 * Replaced before each test; openCalls puts the town of a whole back-end here instead, so
 * centreOf(town) fits both kinds of test.
 */
let town: Town
beforeEach(() => {
  town = new Town()
  town.people = ['mei', 'bo', 'eve'].map(person)
  // The result is dropped on purpose: the centre has to exist before a test pushes a notice
  // through the town.
  centreOf(town)
})

/**
 * Connects a person with a fresh login, so joining twice acts like two devices. heard collects
 * every message from the connecting on, including those that were waiting, and an entry may itself
 * be a list. Frames are sent as JSON text, as over the socket.
 */
function join(id: string) {
  const heard: object[] = []
  const connection = centreOf(town).connect(town.logIn(town.find(id)!), message => heard.push(message))!
  return { heard, leave: connection.leave, say: (frame: object) => connection.receive(JSON.stringify(frame)) }
}

test('two people chat, and nobody speaks as somebody else', () => {
  const [mei, bo, tablet] = [join('mei'), join('bo'), join('bo')]
  const content = town.keepUpload(new File(['x'], 'x.png', { type: 'image/png' }))!
  // The false sender eve is sent on purpose: the line that arrives must name mei, whose connection
  // it came through.
  const picture = { tid: 'bo', fid: 'eve', mtype: '40', sid: 'case' }
  mei.say({ ...picture, id: 'a1', msg: { content, type: '2' } })
  // Same kind of message, but its content is not an address that keepUpload returned, so it is
  // refused and bo hears only a1.
  mei.say({ ...picture, id: 'a2', msg: { content: 'https://elsewhere.example/x.png', type: '2' } })
  const sndtime = expect.stringMatching(/^\d{14}$/)
  const line = {
    id: 'a1',
    fid: 'mei',
    tid: 'bo',
    sid: 'case',
    mtype: '40',
    msg: JSON.stringify({ content, type: '2' }),
    sndtime,
  }
  expect(bo.heard).toEqual([line])
  expect(tablet.heard).toEqual([line])
  expect(mei.heard).toEqual([
    { code: 200, id: 'a1', tid: 'bo' },
    { code: 403, id: 'a2', tid: 'bo', msg: '只能发送图片和语音' },
  ])
})

test('what nobody acknowledged comes again, as a list', () => {
  const mei = join('mei')
  for (const id of ['a1', 'a2']) mei.say({ id, tid: 'bo', mtype: '40', msg: 'hi' })
  const bo = join('bo')
  // The double brackets matter: both waiting lines come as one message holding a list.
  expect(bo.heard).toEqual([[expect.objectContaining({ id: 'a1' }), expect.objectContaining({ id: 'a2' })]])
  // A frame of kind 900 acknowledges the line whose id is its text, so the next login gets a2
  // alone.
  bo.say({ id: 'b1', mtype: '900', msg: 'a1' })
  expect(join('bo').heard).toEqual([[expect.objectContaining({ id: 'a2' })]])
})

test('a notice comes again until it is acknowledged, whether anybody listened or not', () => {
  // Nobody is connected yet, and the notice must still be waiting when bo joins. Its record
  // arrives as JSON text.
  town.push('bo', { id: 'n1', fid: 'PUHUI', msg: { amount: 5 } })
  const bo = join('bo')
  expect(bo.heard).toEqual([[expect.objectContaining({ id: 'n1', fid: 'PUHUI', msg: '{"amount":5}' })]])
  town.push('bo', { id: 'n2', mtype: '14', msg: 'hello' })
  expect(join('bo').heard).toMatchObject([[{ id: 'n1' }, { id: 'n2' }]])
  // One acknowledgement can cover several ids joined by a hyphen.
  bo.say({ mtype: '900', msg: 'n1-n2' })
  expect(join('bo').heard).toEqual([])
})

test.each([
  ['a notice', { tid: 'bo', mtype: '14' }],
  ['a line to a group of others', { gid: 'g', mtype: '32' }],
  ['a line to nobody', { tid: 'nobody', mtype: '40' }],
])('%s from a person is refused', (_, frame) => {
  // The group has the same kind as the line that eve sends, so the refusal comes from her not
  // being a member.
  centreOf(town).groups.set('g', { id: 'g', sid: 'case', mtype: '32', name: '', members: ['mei', 'bo'] })
  const [eve, bo] = [join('eve'), join('bo')]
  eve.say({ id: 'e1', msg: 'hi', ...frame })
  expect(eve.heard).toMatchObject([{ code: 403 }])
  expect(bo.heard).toEqual([])
})

test('a group hears its members, until their login ends', () => {
  centreOf(town).groups.set('g', { id: 'g', sid: 'case', mtype: '33', name: '', members: ['mei', 'bo'] })
  const [mei, bo] = [join('mei'), join('bo')]
  mei.say({ id: 'a1', gid: 'g', mtype: '33', msg: 'hi' })
  // mei sent no sid; the centre adds the one of the group.
  expect(bo.heard).toMatchObject([{ id: 'a1', gid: 'g', sid: 'case', mtype: '33' }])
  // bo's connection stays open on his side, yet the second line must not reach him, so his count
  // stays at 1.
  town.logOutEverywhere(town.find('bo')!)
  mei.say({ id: 'a2', gid: 'g', mtype: '33', msg: 'hi' })
  expect(bo.heard).toHaveLength(1)
})

test('the socket opens for a token that is known', async () => {
  // Port 0 lets the system choose a free port, which is read back when a socket is opened.
  const server = createServer().listen(0, 'localhost')
  await once(server, 'listening')
  attachMessageCentre(server, town)
  const open = (token: string) =>
    new WebSocket(`ws://localhost:${(server.address() as AddressInfo).port}/mc/ws?token=${token}`)

  // Waiting for 'error' by name makes once resolve with the error instead of rejecting.
  const [stranger] = (await once(open('x'), 'error')) as [Error]
  expect(stranger.message).toContain('401')

  const mei = open(town.logIn(town.find('mei')!))
  await once(mei, 'open')
  mei.send('{"type":"ping"}')
  expect(String((await once(mei, 'message'))[0])).toBe('{"type":"pong"}')
  mei.close()
  server.close()
})

/**
 * Both members are numbers instead of functions, so turning this record into a string throws a
 * TypeError. It survives JSON unchanged, and the centre must refuse it rather than fail.
 */
const hostile = { toString: 1, valueOf: 1 }

test.each([
  ['a kind that is a record', { mtype: hostile }],
  ['a receiver that is a record', { tid: hostile, id: hostile }],
  ['a line that would fill a phone', { msg: '长'.repeat(9000) }],
  ['a line that the service forbids', { sid: 'closed' }],
])('%s is refused, and harms nobody', (_, change) => {
  centreOf(town).govern([40], { refusal: ({ sid }) => (sid === 'closed' ? '咨询已结束' : undefined) })
  const [eve, bo] = [join('eve'), join('bo')]
  // Apart from the change this frame is an ordinary line to bo, so the refusal can only come from
  // the changed field. The change is spread last to override it.
  eve.say({ id: 'e1', tid: 'bo', mtype: '40', sid: 'case', msg: 'hi', ...change })
  expect(eve.heard).toMatchObject([{ code: 403 }])
  expect(bo.heard).toEqual([])
})

test('a line that comes again is confirmed again, and passed on once', () => {
  const [mei, bo] = [join('mei'), join('bo')]
  // Both rounds use the id a1, as when a sender repeats a line because the confirmation got lost.
  for (let time = 0; time < 2; time++) mei.say({ id: 'a1', tid: 'bo', mtype: '70', msg: body('hi') })
  expect(mei.heard).toMatchObject([{ code: 200 }, { code: 200 }])
  expect(bo.heard).toHaveLength(1)
})

test('somebody who is away answers once by himself, somebody who is there never', () => {
  centreOf(town).govern([40], { answer: () => '我在听' })
  const mei = join('mei')
  const say = (id: string) => mei.say({ id, tid: 'bo', mtype: '40', sid: 'case', msg: 'hi' })
  // Confirmations have no fid, as the first chat test shows, so the filter leaves only lines from
  // people.
  const answers = () => mei.heard.filter(frame => 'fid' in frame)
  say('a1')
  say('a2')
  town.settle()
  expect(answers()).toMatchObject([{ fid: 'bo', sid: 'case', msg: '我在听' }])
  // Sent while bo is away, but he joins before the town settles, so no second answer may follow.
  say('a3')
  join('bo')
  town.settle()
  expect(answers()).toHaveLength(1)
})

/** The centre's calls on a back-end with its sample people. */
async function openCalls() {
  const backend = openBackend()
  town = backend.town
  const people = ['13900000001', '13900000002', '13900000003'].map(phone => town.addPerson(phone, ''))
  const [mei, bo, eve] = people.map(person => ({
    id: person.id,
    // The token travels in a field, as with the chats' uploads.
    call: <Data>(path: string, fields: object) =>
      backend.post<Data>(`/mc/openapi/${path}`, { ...fields, token: town.logIn(person) }),
  }))
  return { mei, bo, eve }
}

test('history comes page by page while new lines arrive, and to its two people only', async () => {
  const { mei, bo, eve } = await openCalls()
  const speak = (msg: string) => centreOf(town).speak(bo.id, { tid: mei.id, sid: 'post', mtype: 60, msg })
  for (let count = 0; count < 25; count++) speak(String(count))
  const chat = { tid: bo.id, sid: 'post', mtype: '60' }
  // Everything in the page besides the records is the cursor, sent back as it came to ask for the
  // next page.
  const { records: newest, ...cursor } = (await mei.call<HistoryPage>('recordDetail', chat)).data
  // If pages were counted from the newest line, this one would push a line already seen onto the
  // second page. The joined pages must hold 0 to 24 exactly once, without the new line.
  speak('meanwhile')
  const { records: older } = (await mei.call<HistoryPage>('recordDetail', { ...chat, ...cursor })).data
  expect([...newest, ...older].map(line => Number(contentOf(line).content)).reverse()).toEqual([...Array(25).keys()])
  expect((await eve.call<HistoryPage>('recordDetail', chat)).data.records).toEqual([])
})

test('a read mark clears its own conversation, and is no line', async () => {
  const { mei, bo } = await openCalls()
  centreOf(town).govern([60], {})
  for (const sid of ['job', 'job', 'flat']) centreOf(town).speak(bo.id, { tid: mei.id, sid, mtype: 60, msg: sid })
  // Kind 105 in the body makes this a read mark. Of three unread lines the two of 'job' remain,
  // and the last message of 'flat' is still the line, not the mark.
  join(mei.id).say({ id: 'm1', tid: bo.id, sid: 'flat', mtype: '60', msg: body('', 105) })
  expect((await mei.call('queryNotReadMsgCount', { mtype: '60' })).data).toBe(2)
  expect((await mei.call('v2/contactList', { mtype: '60' })).data).toMatchObject([
    { sid: 'flat', readCountNot: 0, lastMsg: JSON.stringify(body('flat')) },
    { sid: 'job', readCountNot: 2 },
  ])
})

test('the case says who is in its group, and nobody else makes or finds it', async () => {
  const { mei, bo, eve } = await openCalls()
  centreOf(town).govern([32], {
    groupFor: (_, maker) => (maker.id === mei.id ? { members: [mei.id, bo.id], mtype: '33' } : undefined),
  })
  // Asks for eve and kind 32, while groupFor answers with mei, bo and kind 33; the group must
  // follow groupFor.
  const wanted = { sid: 'new case', mtype: 32, tids: `${eve.id},${mei.id}` }
  expect((await eve.call('createGroup', wanted)).code).toBe(403)
  const { data: group } = await mei.call('createGroup', wanted)
  expect(group).toMatchObject({ sid: 'new case', mtype: '33' })
  expect((await bo.call('queryGroupIdBySid', wanted)).data).toEqual(group)
  // eve was named in the request but isn't in the group, so for her it doesn't exist, while bo
  // gets the same group as its maker.
  expect((await eve.call('queryGroupIdBySid', wanted)).code).toBe(404)
})
