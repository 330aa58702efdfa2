// @vitest-environment node
import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { beforeEach, expect, test } from 'vitest'
import { WebSocket } from 'ws'
import { Town, type Person } from '../town'
import { attachMessageCentre, centreOf } from './messages'

const person = (id: string): Person => ({
  id,
  phone: id,
  password: '',
  nickName: id,
  avatar: '',
  idCard: '',
  realName: '',
})

let town: Town
beforeEach(() => {
  town = new Town()
  town.people = ['mei', 'bo', 'eve'].map(person)
  centreOf(town)
})

function join(id: string) {
  const heard: object[] = []
  const connection = centreOf(town).connect(town.logIn(town.find(id)!), message => heard.push(message))!
  return { heard, leave: connection.leave, say: (frame: object) => connection.receive(JSON.stringify(frame)) }
}

test('two people chat, and nobody speaks as somebody else', () => {
  const [mei, bo, tablet] = [join('mei'), join('bo'), join('bo')]
  mei.say({ id: 'a1', tid: 'bo', fid: 'eve', mtype: '40', sid: 'case', msg: { content: 'x.png', type: '2' } })
  const sndtime = expect.stringMatching(/^\d{14}$/)
  const line = {
    id: 'a1',
    fid: 'mei',
    tid: 'bo',
    sid: 'case',
    mtype: '40',
    msg: '{"content":"x.png","type":"2"}',
    sndtime,
  }
  expect(bo.heard).toEqual([line])
  expect(tablet.heard).toEqual([line])
  expect(mei.heard).toEqual([{ code: 200, id: 'a1', tid: 'bo' }])
})

test('what nobody acknowledged comes again, as a list', () => {
  const mei = join('mei')
  for (const id of ['a1', 'a2']) mei.say({ id, tid: 'bo', mtype: '40', msg: 'hi' })
  const bo = join('bo')
  expect(bo.heard).toEqual([[expect.objectContaining({ id: 'a1' }), expect.objectContaining({ id: 'a2' })]])
  bo.say({ id: 'b1', mtype: '900', msg: 'a1' })
  expect(join('bo').heard).toEqual([[expect.objectContaining({ id: 'a2' })]])
})

test('a notice waits only while nobody listens', () => {
  town.push('bo', { fid: 'PUHUI', msg: { amount: 5 } })
  const bo = join('bo')
  expect(bo.heard).toEqual([[expect.objectContaining({ fid: 'PUHUI', msg: '{"amount":5}' })]])
  bo.say({ mtype: '900', msg: (bo.heard[0] as { id: string }[])[0]!.id })
  town.push('bo', { mtype: '14', msg: 'hello' })
  expect(bo.heard).toHaveLength(2)
  expect(join('bo').heard).toEqual([])
})

test.each([
  ['a notice', { tid: 'bo', mtype: '14' }],
  ['a line to a group of others', { gid: 'g', mtype: '32' }],
  ['a line to nobody', { tid: 'nobody', mtype: '40' }],
])('%s from a person is refused', (_, frame) => {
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
  expect(bo.heard).toMatchObject([{ id: 'a1', gid: 'g', sid: 'case', mtype: '33' }])
  town.logOutEverywhere(town.find('bo')!)
  mei.say({ id: 'a2', gid: 'g', mtype: '33', msg: 'hi' })
  expect(bo.heard).toHaveLength(1)
})

test('the socket opens for a token that is known', async () => {
  const server = createServer().listen(0, 'localhost')
  await once(server, 'listening')
  attachMessageCentre(server, town)
  const open = (token: string) =>
    new WebSocket(`ws://localhost:${(server.address() as AddressInfo).port}/mc/ws?token=${token}`)

  const [stranger] = (await once(open('x'), 'error')) as [Error]
  expect(stranger.message).toContain('401')

  const mei = open(town.logIn(town.find('mei')!))
  await once(mei, 'open')
  mei.send('{"type":"ping"}')
  expect(String((await once(mei, 'message'))[0])).toBe('{"type":"pong"}')
  mei.close()
  server.close()
})
