/*
 * Keeps in memory who holds which coupon, what was written off and which notices each person got.
 * `give` turns a coupon into a holding, `writeOff` records a use of it, and `askToSign` then sends
 * a card charge to its holder's phone. A holding's status and balance are not stored: the helpers
 * in `records` work them out from its uses. `writeOff` itself checks nothing, so `demandUsable`
 * has to run first wherever the coupon may be unusable.
 */
import { randomInt, randomUUID } from 'node:crypto'
import type { BenefitMessage, ConsumptionRequest } from '../../../src/services/benefits'
import { CardStatus } from '../../../src/services/benefits/codes'
import { FrameKind } from '../../../src/services/messages/codes'
import { refusal, type Call } from '../../service'
import { timeText } from '../../time'
import type { Person, Town } from '../../town'
import { figuresOf, isVirtual, statusOf } from './records'
import type { Activity, Coupon, Holding, Staff, Use } from './records'

const digits = (count: number) => Array.from({ length: count }, () => randomInt(10)).join('')
/**
 * Ampersands are replaced first. The later replacements bring in ampersands of their own, which
 * would otherwise be escaped a second time.
 */
export const escapeHtml = (text: string) =>
  text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;').replaceAll('"', '&quot;')

const hindrances: Record<CardStatus, string | undefined> = {
  [CardStatus.usable]: undefined,
  [CardStatus.used]: '该券已被核销，不能重复使用',
  [CardStatus.expired]: '该券已过期',
  [CardStatus.invalid]: '该券已失效',
  [CardStatus.early]: '未到核销时间',
}

/** Ends the call, saying why, unless the coupon can be used now. */
export function demandUsable(call: Call, holding: Holding) {
  const hindrance = hindrances[statusOf(holding)]
  if (hindrance) throw refusal(call, hindrance)
}

/** Who holds what, and what became of it. Lists of what happened have the latest first. */
export class Ledger {
  activities: Activity[] = []
  staff: Staff[] = []
  holdings: Holding[] = []
  uses: Use[] = []
  favourites: { person: Person; activity: Activity; collectType: string }[] = []
  private readonly inboxes = new Map<Person, { messages: BenefitMessage[]; hasUnread: boolean }>()

  constructor(private readonly town: Town) {}

  couponBy = (id: string) => this.activities.flatMap(({ coupons }) => coupons).find(coupon => coupon.id === id)
  bagOf = (person?: Person) => this.holdings.filter(holding => holding.person === person)
  heldIn = (activity: Activity, person?: Person) =>
    this.bagOf(person).find(({ coupon }) => coupon.activity === activity)

  give(person: Person, coupon: Coupon) {
    const virtualCode = isVirtual(coupon) ? `VM${digits(10)}` : undefined
    const holding: Holding = {
      id: this.town.newId(),
      person,
      coupon,
      code: digits(19),
      key: randomUUID(),
      virtualCode,
      uses: [],
    }
    this.holdings.unshift(holding)
    return holding
  }

  writeOff(holding: Holding, details: Partial<Use> = {}) {
    // The details are spread last, so they win over the defaults: sample data sets its own time,
    // while a live write-off gets the current one.
    const use: Use = { id: randomUUID(), holding, time: timeText(), cents: 0, ...details }
    // This list runs oldest first, unlike the ledger's own. `figuresOf` adds up everything to the
    // charge's position, so another order would give wrong balances.
    holding.uses.push(use)
    this.uses.unshift(use)
    return use
  }

  askToSign(charge: Use) {
    charge.askedAt = Date.now()
    const msg = { ...(figuresOf(charge) satisfies ConsumptionRequest), transId: charge.id }
    // Its own id, so that a phone on which it waits already knows it again.
    this.town.push(charge.holding.person.id, { id: charge.id, fid: 'PUHUI', mtype: String(FrameKind.charge), msg })
  }

  inboxOf(person: Person) {
    // Made at the first look and then kept, so what callers change on the returned object lasts.
    const inbox = this.inboxes.get(person) ?? { messages: [], hasUnread: false }
    this.inboxes.set(person, inbox)
    return inbox
  }

  tell(person: Person, noticesTitle: string, text: string, createTime = timeText()) {
    const inbox = this.inboxOf(person)
    inbox.messages.unshift({
      id: this.town.newId(),
      noticesTitle,
      noticesContent: `<p>${escapeHtml(text)}</p>`,
      createTime,
    })
    inbox.hasUnread = true
  }
}
