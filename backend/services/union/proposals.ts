/*
 * Keeps committee members' proposals and staff opinions in one list in memory. A call to
 * proposals() fills that list with samples for each union and registers handlers that share it:
 * the store routes put new records in front, while the list and detail routes read through
 * filedIn, which narrows it to the caller's union. A stored record starts as pending, and a job
 * handed to town.later then writes the outcome into the same object, so later reads show it as
 * handled.
 */
import type { MemberFlags, ProposalDetail, ProposalRecord, StaffInfo, UnionLevel } from '../../../src/services/union'
import { ProposalKind, ProposalStatus } from '../../../src/services/union/codes'
import type { Member } from '../../members'
import { answerPage, caller, ok, refuse, service } from '../../service'
import { dayText } from '../../time'
import { isMobile, type Town } from '../../town'
import { temporaryUnions, unions } from '../../unions'
import { callingMember, filledFields, reviewTime } from './office'
import { sampleProposals } from './samples'

const { pending, handled } = ProposalStatus
const { proposal, opinion } = ProposalKind

/** Who sits on a union's committee. A seat doesn't move along to another union. */
const seats = [
  { memName: '林小满', phone: '13800002046', laborunName: '城东物流工会委员会', dutyName: '' },
  { memName: '赵铁军', phone: '13800002007', laborunName: '重型机械厂工会', dutyName: '工会副主席' },
]
/**
 * The union is compared as well as the person, because an approved transfer writes a new
 * laborunName into the member. From then on the seat no longer matches, and the right to file
 * proposals goes with it.
 */
const seatOf = ({ phone, memName, laborunName }: Member) =>
  seats.find(seat => seat.phone === phone && seat.memName === memName && seat.laborunName === laborunName)

type Filed = ProposalRecord & ProposalDetail & { laborunName: string }

/** The two kinds name their text and their outcome differently. */
const textAs = (type: unknown, text: string) => (type === proposal ? { contentCause: text } : { opinionContent: text })
/**
 * Sets the status together with the text, so it must be applied after handlingStatus: pending, or
 * the record would stay pending with an outcome in it. A sample without an outcome skips this and
 * remains pending.
 */
const outcomeAs = (type: unknown, text: string) => ({
  handlingStatus: handled,
  ...(type === proposal ? { situation: text } : { opinionHandling: text }),
})

/** Committee members' proposals and staff opinions: each union's members read their own union's. */
export function proposals(town: Town) {
  const api = service()
  /** Newest first. */
  const filed = unions.flatMap(({ name, code, units }) =>
    sampleProposals.map(([proposalName, position, proposalTopic, text, outcome], index): Filed => {
      // A sample with a position counts as a committee proposal, one with an empty position as a
      // staff opinion.
      const proposalType = position ? proposal : opinion
      // The code is a string, so the index is appended and not added: 9901001 with index 0 gives
      // 99010010. Dates go back nine days a step (2, 11, 20 days ago), which keeps each union's
      // samples newest first. In a union without units, index % 0 is NaN, so the lookup finds
      // nothing and the union's own name is used.
      return {
        id: code + index,
        laborunName: name,
        proposalType,
        proposalTopic,
        proposalName,
        position,
        unit: units[index % units.length]?.name ?? name,
        contactPhone: String(13800002150 + index),
        launchDateStr: dayText(-2 - index * 9),
        handlingStatus: pending,
        ...textAs(proposalType, text),
        ...(outcome && outcomeAs(proposalType, outcome)),
      }
    }),
  )
  // Filters anew on each call by the union the member belongs to at that moment, so after a
  // transfer the member reads the new union's records and no longer the old one's.
  const filedIn = (member: Member) => filed.filter(({ laborunName }) => laborunName === member.laborunName)

  api.post('/login/getUserLevelByApp', call => {
    const { member } = callingMember(call, 'idCard')
    const own = [...unions, ...temporaryUnions].find(({ name }) => name === member.laborunName)
    return ok(call, { laborunCode: own?.code ?? '', laborunLevel: '3' } satisfies UnionLevel)
  })
  api.post('/qvCommitteeMember/frontIndexTwo', call => {
    const { proposalTopic: word = '' } = call.get('fields')
    // Without a search word, or with blanks only, word.trim() is empty, and as includes('') is
    // true, the member's whole union list comes back.
    const rows = filedIn(callingMember(call, 'userId').member)
      .filter(({ proposalTopic }) => proposalTopic.includes(word.trim()))
      .map(({ id, proposalTopic, handlingStatus, launchDateStr, proposalType }): ProposalRecord => {
        return { id, proposalTopic, handlingStatus, launchDateStr, proposalType }
      })
    return answerPage(call, rows)
  })
  api.post('/qvForOther/checkMemberByCard', call => {
    const member = town.members.membershipOf(caller(call, 'userId'))
    // Someone who isn't a member gets a message of their own here, so the membership is looked up
    // directly and not through callingMember.
    if (!member) return refuse(call, '工会会员才能提交提案建议，请先入会')
    return ok(call, { isCommittee: seatOf(member) ? 1 : 0, isMember: 1 } satisfies MemberFlags)
  })
  api.post('/qvForOther/getStaffInfo', call => {
    const { person, member } = callingMember(call, 'userId')
    const { memName, unitName } = member
    // An empty duty can mean no seat or a seat without a title; only isCommittee from
    // checkMemberByCard tells the two apart.
    const dutyName = seatOf(member)?.dutyName ?? ''
    return ok(call, { memName, unitName, contactPhone: person.phone, dutyName } satisfies StaffInfo)
  })

  // Both kinds get the same pair of routes. The kind comes from the path and not from the fields
  // sent, so a caller can't file an opinion as a proposal.
  for (const [entity, proposalType] of Object.entries({ qvCommitteeMember: proposal, qvStaffOpinions: opinion })) {
    api.post(`/${entity}/store`, call => {
      const { member } = callingMember(call, 'createId')
      if (proposalType === proposal && !seatOf(member)) return refuse(call, '只有工会委员才能提交委员提案')
      // The text is split from the sheet because the record keeps it under contentCause or
      // opinionContent, depending on the kind.
      const { content, ...sheet } = filledFields(call, {
        proposalTopic: ['题目', 15],
        contactPhone: ['联系电话', 11],
        content: ['主要内容', 500],
      })
      if (!isMobile(sheet.contactPhone)) return refuse(call, '请正确输入联系电话')
      const record: Filed = {
        ...sheet,
        ...textAs(proposalType, content),
        id: town.newId(),
        laborunName: member.laborunName,
        proposalType,
        proposalName: member.memName,
        unit: member.unitName,
        position: call.get('fields').position ?? '',
        launchDateStr: dayText(),
        handlingStatus: pending,
      }
      filed.unshift(record)
      const outcome = '工会委员会已研究并予以采纳，将会同有关部门落实，进展会在职工代表大会上通报。'
      // Changes the very object that is in the list, so nothing has to be looked up again when the
      // time comes.
      town.later(reviewTime, () => Object.assign(record, outcomeAs(proposalType, outcome)))
      return ok(call)
    })

    api.post(`/${entity}/queryDetail`, call => {
      const found = filedIn(callingMember(call).member).find(({ id }) => id === call.get('fields').id)
      // An unknown id, a record of another union and a record of the other kind all get the same
      // refusal.
      return found?.proposalType === proposalType ? ok(call, found) : refuse(call, '没有找到这条记录')
    })
  }

  return api
}
