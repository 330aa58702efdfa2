/*
 * Lets a person open a conversation about someone's post or résumé, and sets the rules for the
 * lines sent in it. A talk joins its owner, who opened it, with the owner of its subject. The
 * talks live in the market and their lines in the message centre, tied together by the talk's id
 * as sid. The two handlers given to the centre look the talk up again for each line, so they judge
 * by the state at that moment.
 */
import type { ChatUser, Conversation } from '../../../src/services/local'
import { Flag, PostKind } from '../../../src/services/local/codes'
import { FrameKind } from '../../../src/services/messages/codes'
import { caller, ok, service } from '../../service'
import type { Person } from '../../town'
import { centreOf, contentOf } from '../messages'
import { partsOf, readCall } from './checks'
import { isPost, type Market, type Talk } from './market'
import { openSubject } from './marks'
import { shields, shownName } from './privacy'
import { sampleAnswer } from './samples/talks'

/**
 * Either side may be the sender, so the order of the two ids doesn't matter.
 */
const isBetween = ({ owner, subject }: Talk, one: string, other: string) =>
  (owner.id === one && subject.owner.id === other) || (owner.id === other && subject.owner.id === one)

/** Who talks with whom about what. The lines themselves are the message centre's. */
export function talks(market: Market) {
  const api = service()
  const centre = centreOf(market.town)
  const linesOf = (talk: Talk) => centre.history.lines({ sid: talk.id, mtype: FrameKind.local })
  const talkOf = (me: Person, subjectId: string) => market.talks.of(me).find(({ subject }) => subject.id === subjectId)
  // isSend is no just for a talk about a post that has no lines yet. The first line turns it to
  // yes, and a talk about a résumé has yes from the start.
  const recordOf = (talk: Talk): Conversation => ({
    id: talk.id,
    isSend: isPost(talk.subject) && !linesOf(talk).length ? Flag.no : Flag.yes,
  })

  centre.govern([FrameKind.local], {
    refusal: ({ fid, tid, sid }) => {
      const talk = market.talks.find(sid)
      if (!talk || !isBetween(talk, fid, String(tid))) return '该会话不存在'
      // The roles follow from who sends: if the talk's owner writes, the subject's owner receives,
      // and the other way round.
      const [sender, receiver] =
        talk.owner.id === fid ? [talk.owner, talk.subject.owner] : [talk.subject.owner, talk.owner]
      if (market.disabled.has(sender)) return '用户已停用，请联系管理员'
      // The company isn't told that it was shielded.
      if (!isPost(talk.subject) && shields(market, receiver, sender)) return '对方暂时无法接收消息'
      return undefined
    },
    answer: (line, absent) => {
      // Only the subject's owner is answered for, and not for a line whose type is above 2. The
      // count of lines they have already sent picks the answer, so after two answers sampleAnswer
      // gets 2.
      const talk = market.talks.find(line.sid)
      if (talk?.subject.owner !== absent || Number(contentOf(line).type) > 2) return undefined
      return sampleAnswer(talk.subject, linesOf(talk).filter(({ fid }) => fid === absent.id).length)
    },
  })

  api.post('/mcBusiness/app/mcBusiness', call => {
    const reader = readCall(call, market)
    const { me, fields, must, mustBeActive } = reader
    mustBeActive()
    const subject = openSubject(market, reader, fields.businessId, Number(fields.businessType) === PostKind.resume)
    must(subject.owner !== me, '这是您自己发布的信息')
    // Opening the same subject again gives back the existing talk instead of a second one.
    return ok(call, recordOf(talkOf(me, subject.id) ?? market.talks.add({ owner: me, subject })))
  })

  api.post('/mcBusiness/app/queryMcBusinessByServiceId', call => {
    const { me, fields, must } = readCall(call, market)
    return ok(call, recordOf(must(talkOf(me, fields.businessId), '该会话不存在')))
  })

  // Ids are easily guessed, so only those are named whom the person talks with.
  api.post('/user/queryUserListByIds', call => {
    const me = caller(call)
    const users = partsOf(call.get('fields').userId)
      .filter(id => id === me.id || market.talks.rows.some(talk => isBetween(talk, me.id, id)))
      .flatMap(id => market.town.find(id) ?? [])
      .map((person): ChatUser => ({
        userId: person.id,
        realName: shownName(market, person, me),
        avatar: person.avatar,
      }))
    return ok(call, users)
  })

  return api
}
