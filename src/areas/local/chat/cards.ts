import type { PostRecord } from '@/services/local'
import { CardKind } from '@/services/messages/codes'
import { idOf, labelsOf, postKinds } from '../posts'

const companyJob = 2

/** The line with which a conversation about a post begins. */
export function cardOf(post: PostRecord) {
  const { title, merchantName, salaryStr, contactPhone, price, pricingMethod } = post
  const card = { id: idOf(post), title, merchantName, contactPhone, tag: labelsOf(post), price, pricingMethod }
  return Number(post.serviceType) === postKinds.job
    ? { kind: CardKind.job, content: { ...card, salaryStr, userType: companyJob } }
    : { kind: CardKind.service, content: card }
}
