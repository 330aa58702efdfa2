import { markRaw } from 'vue'
import { serverConfig } from '@/common/servers'
import { storage } from '@/kit'
import { connectSocket, watchReturn, type Connection } from '@/kit/socket'
import { FrameKind } from '@/services/messages'
import { loginOwner } from '@/services/whoIsHere'
import { Courier } from './courier'
import { newId } from './frames'
import type { ImState } from './state'

declare module '@/kit/storage' {
  interface Stored {
    /** An acknowledgement that has not left yet. */
    timeMsgStr: string
  }
}

const platform = () =>
  /Android/.test(navigator.userAgent) ? 'ANDROID' : /iPhone|iPad/.test(navigator.userAgent) ? 'IOS' : 'null'

function addressFor(token: string) {
  const device = storage.get('cid')
  const clientuuid = device || newId()
  storage.set('uuid', clientuuid)
  const query = { token, term: platform(), type: '1', ver: '1', ...(device && { oid: device }), clientuuid, ack: '1' }
  return `${serverConfig.socket_url}/ws?${new URLSearchParams(query)}`
}

const idsInOneAck = 500
/** So long after its return a phone may still find out that it has cut the connection. */
const returnTime = 10_000

/** The app's one connection to the message centre, kept alive while somebody is logged in. */
export function createLink(state: ImState, receive: (text: string) => void) {
  const courier = new Courier(replace)
  let nextTry: ReturnType<typeof setTimeout> | undefined
  /** Whose connection it is. Another window may have changed the login while this one slept. */
  let user: string | undefined
  let tokenInUse: string | undefined
  let returnedAt = -Infinity
  const isOfOtherUser = () => user !== loginOwner()

  function open(token = storage.get('token') ?? '') {
    if (isOfOtherUser()) close()
    user = loginOwner()
    // After a new login of the same person the centre may no longer serve the last one's connection.
    if (state.SocketTask && token !== tokenInUse) state.SocketTask.close()
    if (state.SocketTask) return
    tokenInUse = token
    clearTimeout(nextTry)
    const connection: Connection = connectSocket(addressFor(token), {
      opened() {
        state.IsOpen = true
        courier.attach(connection)
      },
      closed() {
        const wasCutByPhone = state.IsOpen && Date.now() - returnedAt < returnTime
        returnedAt = -Infinity
        state.IsOpen = false
        state.SocketTask = false
        courier.detach()
        // Spread out, so that a restarted server doesn't meet everybody at once.
        nextTry = setTimeout(replace, wasCutByPhone ? 0 : (5 + Math.floor(Math.random() * 56)) * 1000)
      },
    })
    connection.onMessage(text => isOfOtherUser() || receive(text))
    state.SocketTask = markRaw(connection)
  }

  function replace() {
    if (state.SocketTask) state.SocketTask.close()
    if (storage.get('token')) open()
  }

  function close() {
    if (state.SocketTask) state.SocketTask.close()
    courier.forget()
  }

  function sendAck({ msg }: { msg: string }) {
    const ids = msg.split('-')
    const told = new Set<string>()
    while (ids.length) {
      const some = ids.splice(0, idsInOneAck)
      if (courier.write({ id: newId(), mtype: String(FrameKind.acknowledgement), msg: some.join('-') }))
        some.forEach(id => told.add(id))
    }
    // An id of another centre may hold dashes of its own.
    state.timeMsgList = state.timeMsgList.filter(id => !id.split('-').every(part => told.has(part)))
    storage.set('timeMsgStr', state.timeMsgList.join('-') || undefined)
  }

  function acknowledge(ids: string[]) {
    if (!ids.length) return
    state.timeMsgList = [...new Set([...state.timeMsgList, ...ids])]
    sendAck({ msg: state.timeMsgList.join('-') })
  }

  /** Called once at the start. */
  function keepAlive() {
    setInterval(() => {
      const msg = storage.get('timeMsgStr')
      if (!msg || !storage.get('token')) return
      open()
      sendAck({ msg })
    }, 10_000)
    // Somebody who only waits for an answer sends nothing that would show a dead connection.
    setInterval(() => courier.answers('ping') && courier.ping(), 25_000)
    watchReturn(wasLongAway => {
      returnedAt = Date.now()
      if (state.IsOpen && courier.answers('ping')) courier.ping(4000)
      else if (!state.SocketTask || wasLongAway) replace()
    })
  }

  return { courier, open, close, sendAck, acknowledge, keepAlive }
}
