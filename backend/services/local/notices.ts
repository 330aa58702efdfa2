/*
 * Answers banners and broadcasts, the same for everybody, and the messages kept for each person in
 * `market`. The page and the single entry read the same list, so whatever can be listed can be
 * opened.
 */
import type { AreaMessageRecord } from '../../../src/services/local'
import { answerPage, ok, refuse, service, type Call } from '../../service'
import { readCall } from './checks'
import type { Market } from './market'
import { banners, broadcasts } from './samples/notices'

function answerOne(call: Call, rows: { id: string }[]) {
  // Searches only the rows handed in. For messages these are the caller's own, so another person's
  // id is answered like a missing one.
  const row = rows.find(({ id }) => id === call.get('fields').id)
  return row ? ok(call, row) : refuse(call, '该内容不存在或已删除')
}

/** What the area tells everybody, and each person. */
export function notices(market: Market) {
  const api = service()
  // Drops `owner`, so the `Person` stays out of the answer.
  const messagesOf = (call: Call): AreaMessageRecord[] =>
    market.messages.of(readCall(call, market).me).map(({ owner: _, ...message }) => message)

  api.post('/advertisingInfo/app/queryPage', call => answerPage(call, banners))
  api.post('/advertisingInfo/app/query', call => answerOne(call, banners))
  api.post('/broadcastInfo/app/queryPage', call => answerPage(call, broadcasts))
  api.post('/broadcastInfo/app/query', call => answerOne(call, broadcasts))
  api.post('/message/app/queryPageMessage', call => answerPage(call, messagesOf(call)))
  api.post('/message/app/queryInfo', call => answerOne(call, messagesOf(call)))

  return api
}
