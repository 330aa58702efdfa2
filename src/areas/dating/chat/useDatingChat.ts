import { accepted, orNothing } from '@/common/http'
import { saidIn, useCentreChat, type ChatLine } from '@/components/chat'
import { ask, openPage, storage } from '@/kit'
import { checkBlack } from '@/services/dating'
import { isMe, ownId } from '@/services/whoIsHere'
import { wdxx } from '../events'
import { ownAccount } from '../own'
import { detailKinds, exchangeOf, exchanges, owesReply, type Exchange } from './exchanges'

/** A job and a service, as the local services send them. */
const postKinds = [201, 202]
const replyDelay = 600

/** The chat with one member. The user's phone number and WeChat id leave the phone through `give`, and nowhere else. */
export function useDatingChat(tid: string) {
  const writer = ownId()
  const tellHome = () => wdxx.emit({ data: 2 })

  const chat = useCentreChat({
    style: 'dating',
    tid,
    mayWrite: async () => !!(await orNothing(accepted(checkBlack(tid), { ms: 3000 }).then(() => true))),
    shows: ({ kind }, line) =>
      !!exchangeOf(kind) || postKinds.includes(kind) || (!line.type && detailKinds.includes(kind)),
    onHeard({ kind }) {
      const agreed = exchanges.find(({ consent }) => consent === kind)
      if (agreed) setTimeout(() => replyIfAsked(agreed), replyDelay)
      tellHome()
    },
    onRead: tellHome,
  })

  function give(kind: number, { prefix, key }: Exchange) {
    // Somebody else may have logged in meanwhile.
    if (isMe(writer)) chat.send(kind, prefix + (storage.get(key) ?? ''))
  }

  function replyIfAsked(exchange: Exchange) {
    const steps = chat.allLines.value.map(line => ({ isOwn: line.type === 1, kind: saidIn(line).kind }))
    if (owesReply(steps, exchange)) give(exchange.reply, exchange)
  }

  /** Without a WeChat id the user is shown where to set one. */
  async function hasDetail({ key }: Exchange) {
    if (key === 'phone') return true
    if (!storage.get(key)) await ownAccount()
    if (storage.get(key)) return true
    const wantsTo = await ask({ title: '提示', text: '您还未设置微信号，是否前往设置微信号?' })
    if (wantsTo) await openPage('/pages/hunlian/wxh/wxh')
    return false
  }

  return {
    chat,
    async request(exchange: Exchange) {
      const isMeant = await ask({ title: '提示', text: exchange.question })
      if (isMeant && (await hasDetail(exchange))) chat.send(exchange.request, '请求已发送')
    },
    async agree(exchange: Exchange) {
      if (await hasDetail(exchange)) give(exchange.consent, exchange)
    },
    refuse: ({ refusal, subject }: Exchange) => chat.send(refusal, `您已拒绝交换${subject}`),
    /** Whether a consent has reached the centre since that request. */
    hasAgreed(request: ChatLine, { consent }: Exchange) {
      const lines = chat.allLines.value
      const since = lines.slice(lines.indexOf(request))
      return since.some(line => line.type === 1 && saidIn(line).kind === consent && (line.sendType ?? 1) === 1)
    },
  }
}
