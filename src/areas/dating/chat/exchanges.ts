import { PhoneLine, WxLine } from '@/services/dating'

/** The kinds of line by which two members swap one of their contact details, and what is said on the way. */
export interface Exchange {
  /** The storage key of the own detail. */
  key: 'phone' | 'wx'
  request: number
  refusal: number
  consent: number
  reply: number
  prefix: string
  subject: string
  question: string
  plea: string
}

export const phoneExchange: Exchange = {
  key: 'phone',
  ...PhoneLine,
  prefix: '电话号：',
  subject: '电话',
  question: '您确定要与对方互相交换手机号码吗?',
  plea: '我想要和您交换联系电话，您是否同意',
}
export const wxExchange: Exchange = {
  key: 'wx',
  ...WxLine,
  prefix: '微信号：',
  subject: '微信号',
  question: '您确定要与对方互相交换微信号吗?',
  plea: '我想要和您交换微信号，您是否同意',
}
export const exchanges = [phoneExchange, wxExchange]

/** The kinds that carry a phone number or a WeChat id. */
export const detailKinds = exchanges.flatMap(({ consent, reply }) => [consent, reply])

/** The exchange that a line of this kind asks for, or refuses. */
export const exchangeOf = (kind: number) => exchanges.find(({ request, refusal }) => [request, refusal].includes(kind))

interface Step {
  isOwn: boolean
  kind: number
}

/**
 * Whether the user owes their detail in return: they asked, the first answer was a consent, and they haven't replied.
 * Anybody can send a consent, so it alone must never be enough.
 */
export function owesReply(steps: Step[], { request, refusal, consent, reply }: Exchange) {
  const asked = steps.findLastIndex(({ isOwn, kind }) => isOwn && kind === request)
  if (asked < 0) return false
  const since = steps.slice(asked + 1)
  const answer = since.find(({ isOwn, kind }) => !isOwn && [consent, refusal].includes(kind))
  return answer?.kind === consent && !since.some(({ isOwn, kind }) => isOwn && kind === reply)
}
