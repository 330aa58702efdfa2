/*
 * Plays short talks through `owesReply` and checks for which exchange the user still owes their
 * own detail.
 */
import { expect, test } from 'vitest'
import { owesReply, phoneExchange, wxExchange } from './exchanges'

test.for([
  ['a consent to the own request', 'me:5 peer:1 peer:15', 'phone'],
  ['the same for WeChat', 'me:8 peer:17', 'wx'],
  ['a consent to a second request', 'me:5 peer:7 me:5 peer:15', 'phone'],
  ['a consent out of nowhere', 'peer:15 peer:17', ''],
  ["a consent to the peer's own request", 'peer:5 peer:15', ''],
  ['a consent to the other exchange', 'me:8 peer:15', ''],
  ['a consent from before the request', 'peer:15 me:5', ''],
  ['a consent after a refusal', 'me:5 peer:7 peer:15', ''],
  ['a consent that is repeated', 'me:5 peer:15 me:16 peer:15', ''],
])('%s (%s) is owed "%s"', ([, talk, owed]) => {
  // "me:5" becomes { isOwn: true, kind: 5 }. Both exchanges are tried on every talk, so 'phone'
  // also states that nothing is owed for WeChat, and an empty text that neither is due.
  const steps = talk.split(' ').map(step => ({ isOwn: step.startsWith('me'), kind: Number(step.split(':')[1]) }))
  const owing = [phoneExchange, wxExchange].filter(exchange => owesReply(steps, exchange))
  expect(owing.map(({ key }) => key).join()).toBe(owed)
})
