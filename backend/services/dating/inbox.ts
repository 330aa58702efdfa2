/*
 * Connects dating with the message centre: it decides who may write to whom, lets sample people
 * answer, and lists a member's talks and notices. Permission comes from the club's `obstacle`, for
 * a member's line as well as for a sample's answer. The lines themselves stay in the centre's
 * history, from which both the answers and the list of talks are drawn.
 */
import type { Conversation, Notice } from '../../../src/services/dating'
import { PhoneLine, WxLine } from '../../../src/services/dating/codes'
import { FrameKind, LineKind } from '../../../src/services/messages/codes'
import { body, centreOf, contentOf } from '../messages'
import { areApart, shownName, type Account } from './club'
import { pageBy, type Desk } from './operations'
import { sexCodeOf } from './views'

/**
 * Chosen by how many lines the sample person has sent in this talk: none gives the first, five
 * give the second, as 5 % 4 is 1.
 */
const smallTalk = [
  '你好呀，很高兴认识你！',
  '刚下班，才看到消息。你平时休息的时候喜欢做什么？',
  '听起来不错。工会最近有联谊活动，你报名了吗？',
  '好呀，那到时候见！',
]

/** What a sample person says to a line, after having sent lines of those kinds. */
function replyOf({ person, wxNo }: Account, kind: number, said: number[]) {
  const details = [
    { ...PhoneLine, detail: `电话号：${person.phone}` },
    { ...WxLine, detail: `微信号：${wxNo}` },
  ]
  // A request is met with the sample's own detail. A consent is met with it only while a request
  // of theirs is open: after [request] the positions are 0 > -1, after [request, reply] 0 > 1
  // fails, and with no request -1 > -1 fails too.
  for (const { request, consent, reply, detail } of details) {
    if (kind === request) return body(detail, consent)
    if (kind === consent && said.lastIndexOf(request) > said.lastIndexOf(reply)) return body(detail, reply)
  }
  if (kind === LineKind.picture) return '这张拍得真好！'
  return kind === LineKind.text ? smallTalk[said.length % smallTalk.length] : undefined
}

export function inbox({ club, current }: Desk) {
  const centre = centreOf(club.town)

  centre.govern([FrameKind.dating], {
    // Whatever text is returned refuses the line, and undefined lets it pass.
    refusal({ fid, tid = '' }) {
      const sender = club.accounts.get(fid)
      return sender ? club.obstacle(sender, club.accounts.get(tid)) : '会员单身认证通过之后才能操作！'
    },
    answer(line, absent) {
      const account = club.accounts.get(absent.id)
      // Real members never answer by themselves, and a sample keeps silent towards anyone they may
      // not write to.
      if (!account?.sample || club.obstacle(account, club.accounts.get(line.fid))) return undefined
      const talk = centre.history.lines({ mtype: FrameKind.dating, between: [line.fid, absent.id] })
      const said = talk.filter(({ fid }) => fid === absent.id).map(own => contentOf(own).type)
      return replyOf(account, contentOf(line).type, said)
    },
  })

  current('msg/contactListBase', (me, fields) => {
    const conversations = centre.history.contactsOf(me.person.id, FrameKind.dating).flatMap((talk): Conversation[] => {
      const { fid, tid, created, readCountNot, lastMsg } = talk
      const other = club.accounts.get(fid === me.person.id ? tid : fid)
      // Only a block removes a talk. One with a member who is no longer listed stays readable.
      if (!other || areApart(me, other)) return []
      const { headImg } = other.statement
      const who = { id: other.person.id, showName: shownName(other), headImg, sex: sexCodeOf(other) }
      return [{ ...who, fid, tid, created, readCountNot, lastMsg }]
    })
    return pageBy(conversations, fields)
  })

  current('msg/queryPage', (me, fields) => {
    // Notices are hidden at reading and not deleted, so they return when the block is lifted.
    // Those without a known sender always show.
    const isHidden = ({ msg_from }: Notice) => {
      const sender = club.accounts.get(msg_from)
      return !!sender && areApart(me, sender)
    }
    return {
      records: pageBy(
        me.notices.filter(notice => !isHidden(notice)),
        fields,
      ),
    }
  })
}
