/*
 * Supplies the sample side of conversations: ready answers for whoever writes to a sample post or
 * resume, and two talks that have already taken place. Each past talk is stored in the market with
 * its post as subject, while its messages go through the messages centre and point back to it by
 * sid. A card describing the post opens the talk, and the lines follow in turns.
 */
import { PostKind } from '../../../../src/services/local/codes'
import { CardKind, FrameKind } from '../../../../src/services/messages/codes'
import { body, centreOf } from '../../messages'
import { isPost, type Market, type Post, type Resume } from '../market'
import { postRecord } from '../views'
import { personOf } from './words'

/**
 * The position in a list is the number of answers already given, so the order is that of the
 * conversation.
 */
const answers: Record<PostKind, string[]> = {
  [PostKind.offer]: ['您好，可以的。请问在哪个小区，想约什么时间？', '好的，我记下了，上门前会先给您打电话。'],
  [PostKind.request]: ['您好，还没有找到人。您什么时候方便过来？', '好的，那就这么定了，到时候电话联系。'],
  [PostKind.job]: ['您好，这个岗位还在招。方便的话请先投一份简历。', '好的，我们看过以后会在两个工作日内联系您。'],
  [PostKind.resume]: ['您好，我正在找工作，想了解一下工作时间和待遇。', '好的，谢谢您，我可以去面试。'],
}

/** The sample people answer twice while they are away; whoever wrote a post or a resume here speaks for themselves. */
export function sampleAnswer(subject: Post | Resume, answersSoFar: number): string | undefined {
  // The id tells a sample: job12 matches, an id in any other form gets no ready answer.
  const isSample = /^(offer|request|job|resume)\d+$/.test(subject.id)
  // With two answers per kind, a count of 2 or more runs off the list and gives undefined, which
  // means silence. A resume has no kind of its own to look up, so it takes PostKind.resume.
  return isSample ? answers[isPost(subject) ? subject.kind : PostKind.resume][answersSoFar] : undefined
}

function cardOf(market: Market, post: Post) {
  // The record is made as the publisher sees it, and a few of its fields are copied to the card.
  // Without a label list the tag is undefined.
  const { id, title, merchantName, salaryStr, contactPhone, price, pricingMethod, userType, servicesLabelList } =
    postRecord(market, post, post.owner)
  const tag = servicesLabelList?.map(({ labelTitle }) => labelTitle)
  const card = { id, title, merchantName, salaryStr, contactPhone, price, pricingMethod, userType, tag }
  return body(card, post.kind === PostKind.job ? CardKind.job : CardKind.service)
}

/** The member asks, the publisher answers, in turns; the last line of the later talk is still unread. */
const conversations = [
  {
    about: 'offer3',
    minutesAgo: 1500,
    lines: [
      '您好，下周六上午还有车吗？',
      '有的，八点和十点都可以。东西多吗？',
      '一室一厅，没有大件。',
      '那一车就够了，我先给您留八点的。',
    ],
  },
  {
    about: 'job12',
    minutesAgo: 95,
    lines: ['您好，我做过仓储管理，可以应聘储备店长吗？', '可以的，简历已经看过了。周三下午方便来总部聊聊吗？'],
    isUnread: true,
  },
]

export function addTalks(market: Market) {
  const centre = centreOf(market.town)
  // The same member asks in both talks.
  const member = personOf(market, 2046)
  for (const [index, { about, minutesAgo, lines, isUnread }] of conversations.entries()) {
    // The posts must have been added before, under exactly these ids.
    const post = market.posts.find(about)!
    const { id: sid } = market.talks.add({ id: `talk${index + 1}`, owner: member, subject: post })
    const topic = { sid, mtype: FrameKind.local }
    const card = { ...topic, tid: post.owner.id, msg: cardOf(market, post) }
    // The card is sent one minute before the first line, so it stands at the top of the talk.
    centre.speak(member.id, card, { minutesAgo: minutesAgo + 1, isRead: true })
    for (const [turn, msg] of lines.entries()) {
      // Even turns go from member to publisher, odd turns back.
      const [from, to] = turn % 2 ? [post.owner, member] : [member, post.owner]
      // In a talk marked isUnread just the last line is unread; in the other all are read.
      const isRead = !isUnread || turn < lines.length - 1
      // Lines are two minutes apart: the first talk runs at 1500, 1498, 1496 and 1494 minutes ago,
      // the second at 95 and 93.
      centre.speak(from.id, { ...topic, tid: to.id, msg }, { minutesAgo: minutesAgo - turn * 2, isRead })
    }
  }
}
