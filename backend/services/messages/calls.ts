/*
 * Serves the message centre's calls over plain requests, while live lines travel through the
 * socket. Both work on the one centre that `centreOf` keeps for a town, so a group opened here can
 * be addressed there at once, and lines sent there show up in the history here. Chats whose kind
 * keeps no history get empty pages instead of a refusal.
 */
import type { ChatGroup, HistoryPage, UploadResult } from '../../../src/services/messages'
import { caller, ok, pageOf, refuse, service, type Call } from '../../service'
import type { Town } from '../../town'
import { centreOf } from './centre'
import { hasHistory, type Group } from './lines'

const historyPage = 20

const done = (call: Call, data: unknown) => ok(call, data, 200)
const groupRecord = ({ id, sid, mtype }: Group): ChatGroup => ({ id, sid, mtype })

/** The message centre's own calls. */
export function messages(town: Town) {
  const api = service()
  const centre = centreOf(town)

  // The chats' uploads name their token in a field only.
  api.use('/mc/openapi/*', (call, next) => {
    call.set('person', call.get('person') ?? town.personOf(call.get('fields').token))
    return next()
  })

  api.post('/mc/openapi/createGroup', call => {
    const { sid = '', name = '', mtype = '' } = call.get('fields')
    // A kind that nobody governs has empty rules, so it ends in the 403 as well. Members and kind
    // come from `allowed`, not from the request.
    const allowed = centre.rulesOf(mtype).groupFor?.(sid, caller(call))
    if (!allowed) return refuse(call, '没有找到这次咨询', 403)
    return done(call, groupRecord(centre.openGroup({ sid, name, ...allowed })))
  })

  api.post('/mc/openapi/queryGroupIdBySid', call => {
    const { id } = caller(call)
    const group = centre.groupOf(call.get('fields').sid ?? '')
    return group?.members.includes(id) ? done(call, groupRecord(group)) : refuse(call, '没有找到这次咨询的群组', 404)
  })

  api.post('/mc/openapi/fileInfo/fileUpload', call => {
    caller(call)
    const url = town.keepUpload(call.get('files').file)
    return url ? done(call, { url } satisfies UploadResult) : refuse(call, '只能发送图片和语音', 400)
  })

  api.post('/mc/openapi/recordDetail', call => {
    const { id } = caller(call)
    const { tid = '', sid, mtype, lastId1 = '' } = call.get('fields')
    // A missing `sid` becomes '', which matches only lines without a case; undefined would match
    // those of every case.
    const lines = hasHistory(mtype) ? centre.history.lines({ mtype, sid: sid ?? '', between: [id, tid] }) : []
    // The cursor names the oldest line given so far, so that new lines never shift a page.
    const end = lastId1 ? lines.findIndex(line => line.id === lastId1) : lines.length
    const records = lines.slice(Math.max(end - historyPage, 0), Math.max(end, 0)).reverse()
    // An empty page hands the cursor back unchanged.
    const oldest = records.at(-1)?.id ?? lastId1
    return done(call, {
      lastId1: oldest,
      lastId2: oldest,
      records: records.map(({ id, fid, tid = '', msg, created }) => ({ id, fid, tid, msg, created })),
    } satisfies HistoryPage)
  })

  api.post('/mc/openapi/queryNotReadMsgCount', call =>
    done(call, centre.history.unreadOf(caller(call).id, { mtype: call.get('fields').mtype }).length),
  )

  api.post('/mc/openapi/v2/contactList', call => {
    const { id } = caller(call)
    const { mtype, current, size } = call.get('fields')
    return done(call, pageOf(hasHistory(mtype) ? centre.history.contactsOf(id, mtype) : [], current, size))
  })

  return api
}
