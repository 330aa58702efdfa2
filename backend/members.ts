import { randomUUID } from 'node:crypto'
import type { MembershipStatus } from '../src/services/membership'
import { MemberStatus } from '../src/services/membership/codes'
import type { Person } from './person'
import { timeText } from './time'

/** One person in the federation's member database, whether or not an account is bound to the ID number. */
export interface Member {
  idCard: string
  memName: string
  phone: string
  laborunName: string
  unitName: string
  memshipTime: string
  isNeedyWorker?: boolean
  /** Left the union, or moved to another city: only a new application leads back. */
  ended?: 'left' | 'moved'
  /** The electronic member card, once claimed, with what its QR picture says. */
  card?: { number: string; code: string }
}

export interface Application {
  id: string
  person: Person
  cardNo: string
  memName: string
  laborunName: string
  unitName: string
  applyTime: string
  /** Empty while the union reviews it. */
  outcome?: 'accepted' | 'refused'
  reason?: string
  decisionTime?: string
}

/** Who belongs to a union: every service that asks for members asks here. */
export class Members {
  records: Member[] = []
  applications: Application[] = []
  private nextCard = 186

  /** The membership of the identity that is bound to the account. */
  membershipOf = (person: Person) => this.records.find(({ idCard, ended }) => idCard === person.idCard && !ended)
  applicationOf = (person: Person) => this.applications.findLast(application => application.person === person)

  statusOf(person: Person): MembershipStatus {
    const member = this.membershipOf(person)
    const application = this.applicationOf(person)
    if (member) {
      const { idCard: cardNo, memName, laborunName, memshipTime } = member
      const joined = application?.outcome === 'accepted' && application.cardNo === cardNo
      return {
        status: joined ? MemberStatus.joined : MemberStatus.found,
        cardNo,
        memName,
        laborunName,
        memshipTime,
        ...(joined && { applyId: application.id, applyTime: application.applyTime }),
      }
    }
    if (application && application.outcome !== 'accepted') {
      const { id: applyId, cardNo, memName, laborunName, applyTime, reason: applyResultInfo } = application
      return {
        status: application.outcome ? MemberStatus.refused : MemberStatus.inReview,
        applyId,
        cardNo,
        memName,
        laborunName,
        applyTime,
        applyResultInfo,
      }
    }
    const known = this.records.find(({ phone }) => phone === person.phone)
    if (!known) return { status: MemberStatus.stranger }
    return { status: known.ended ? MemberStatus[known.ended] : MemberStatus.unbound }
  }

  /** From now on the account speaks for that member. */
  bind(person: Person, { idCard, memName }: Pick<Member, 'idCard' | 'memName'>) {
    person.idCard = idCard
    person.realName = memName
  }

  unbind(person: Person) {
    person.idCard = person.realName = ''
  }

  apply(
    person: Person,
    data: Pick<Application, 'cardNo' | 'memName' | 'laborunName' | 'unitName'>,
    applyTime = timeText(),
  ) {
    const application: Application = { id: randomUUID(), person, applyTime, ...data }
    this.applications.push(application)
    return application
  }

  /** An accepted applicant is a member everywhere at once. */
  accept(application: Application, time = timeText()) {
    const { person, cardNo: idCard, memName, laborunName, unitName } = application
    Object.assign(application, { outcome: 'accepted', decisionTime: time })
    this.records = this.records.filter(record => record.idCard !== idCard)
    this.records.push({ idCard, memName, phone: person.phone, laborunName, unitName, memshipTime: time })
    this.bind(person, { idCard, memName })
  }

  refuse(application: Application, reason: string, time = timeText()) {
    Object.assign(application, { outcome: 'refused', reason, decisionTime: time })
  }

  claimCard(member: Member) {
    const number = `1234${new Date().getFullYear()}${String(this.nextCard++).padStart(8, '0')}`
    // The app's scanner knows a member card by the last four letters.
    member.card = { number, code: `${randomUUID()}vexo` }
  }
}
