import { PostKind, Publisher, type PostRecord } from '@/services/local'
import { CardKind } from '@/services/messages'
import { idOf, labelsOf } from '../posts'

/** The conversations that have got their card. The service learns of it only once it has arrived. */
export const introduced = new Set<string>()
/** Another window may send the card too: by the same id it is the same line. Receipts join ids by dashes. */
export const cardIdFor = (sid: string) => sid.replaceAll('-', '').padStart(32, '0')

/** The line with which a conversation about a post begins. */
export function cardOf(post: PostRecord) {
  const { title, merchantName, salaryStr, contactPhone, price, pricingMethod } = post
  const card = { id: idOf(post), title, merchantName, contactPhone, tag: labelsOf(post), price, pricingMethod }
  return Number(post.serviceType) === PostKind.job
    ? { kind: CardKind.job, content: { ...card, salaryStr, userType: Publisher.merchant } }
    : { kind: CardKind.service, content: card }
}
