/*
 * Runs consultations in which a member talks with up to two lawyers, and ties them to the message
 * centre. Opening a case picks the lawyers and returns the ids for the chat, and the chat rules
 * find the group again by the case id. A case ends when the member finishes or evaluates it, or
 * when a lawyer breaks it off, which can also ban the member for a time. The cases live in the
 * desk's list, while the bans are kept here in memory.
 */
import { CaseStatus } from '../../../src/services/consulting/codes'
import type { CaseParticipant, GroupEvaluation } from '../../../src/services/law/consultations'
import { FrameKind } from '../../../src/services/messages/codes'
import { endCase, isOpen, markIn, verdictIn, workOf } from '../../consulting/cases'
import { chatRules, hasWritten, peopleOf } from '../../consulting/chats'
import { listed, type Consultation, type Desk } from '../../consulting/desk'
import { caseRecord, chatIdOf, matterIn, memberSeenBy } from '../../consulting/records'
import { bodyOf, caller, ok, refusal, refuse, service, type Call } from '../../service'
import { timeText } from '../../time'
import type { Person } from '../../town'
import { centreOf } from '../messages'
import { directCaseCalls } from './directCases'
import { levelsOf } from './trade'

/**
 * The ban adds 24 × 3,600,000 = 86,400,000 milliseconds to the current time.
 */
const banHours = 24
const levels = levelsOf('区县工会律师团', '市总工会律师团')

const script = {
  texts: [
    '您好，您的情况我看到了。请问您入职多久了，有没有签书面劳动合同？',
    '明白了。请先把劳动合同、考勤和工资流水保存好，可以拍照发给我。',
    '建议先书面向单位提出要求；协商不成，可以在一年内申请劳动仲裁，仲裁不收费。',
    '还有不清楚的可以继续问我。经济上有困难的话，也可以在首页申请工会法律援助。',
  ],
  toMedia: '收到了，我会结合这份材料一起看。原件请您保存好。',
}

/**
 * Anonymity decides the kind of message frame, and with it how the chat is marked. The template
 * turns the enum value into text, and `as const` keeps its literal type.
 */
export const groupOf = (consultation: Consultation) => ({
  members: peopleOf(consultation),
  mtype: `${consultation.isAnonymous ? FrameKind.anonymousLaw : FrameKind.law}` as const,
})

/** A consultation is a group chat of a member with a team of lawyers. */
export function consultationCalls(desk: Desk) {
  const { consultations, town } = desk
  const api = service().basePath(desk.trade.base)
  // Maps a member to the time, in milliseconds, at which the ban ends. It is held in memory only,
  // so a restart lifts all bans.
  const bannedUntil = new Map<Person, number>()

  const rules = chatRules(desk, script)
  // Direct chats take over just the refusal and the masking. The group kinds below get the full
  // rules and a way to find their group.
  centreOf(town).govern([FrameKind.directLaw], { refusal: rules.refusal, maskIn: rules.maskIn })
  centreOf(town).govern([FrameKind.law, FrameKind.anonymousLaw], {
    ...rules,
    // Matches the case id and the member together, so a group is found only for the member whose
    // case it is; otherwise the result is undefined.
    groupFor(sid, maker) {
      const consultation = consultations.find(({ id, member }) => id === sid && member === maker)
      return consultation && groupOf(consultation)
    },
  })

  // `addInfo` refuses a new case while this finds one, which keeps a member to one open
  // consultation at a time.
  const openCaseOf = (person: Person) => consultations.find(row => row.member === person && isOpen(row))
  const whoReplied = (row: Consultation) => row.experts.filter(({ person }) => hasWritten(desk, row, person))
  // Someone who was never banned counts as 0, and a past time no longer blocks, so a ban runs out
  // without being removed.
  function checkBan(call: Call) {
    if ((bannedUntil.get(caller(call)) ?? 0) > Date.now()) throw refusal(call, '您的账号已被暂时限制咨询，请明天再试')
  }

  // The direct cases receive the same check, so one ban can cover both ways of asking.
  api.route('/', directCaseCalls(desk, checkBan))

  api.post('/moduleSetting/checkModuleSetting', call => {
    checkBan(call)
    return ok(call)
  })

  api.post('/consultingServiceCase/v2/activiLevel', call => {
    caller(call, 'operator')
    return ok(call, levels)
  })

  api.post('/consultingServiceCase/v2/queryDoingCase', call => {
    const person = caller(call, 'operator')
    const open = openCaseOf(person)
    return ok(call, open ? caseRecord(open, person, desk) : null)
  })

  api.post('/consultingServiceCase/v2/app/addInfo', call => {
    checkBan(call)
    const matter = matterIn(call, desk)
    if (openCaseOf(matter.member)) return refuse(call, '您有正在咨询中的案件，请先结束它')
    // The first lawyer is on duty for every case; a colleague who knows the matter joins.
    const suitable = new Set([desk.experts[0], ...desk.expertsFor(matter.type.id)])
    // The applicant is filtered out before the cut to two. With A on duty and B and C suitable,
    // the team is A and B; if A is the applicant, it is B and C. The Set keeps the lawyer on duty
    // from appearing twice.
    const experts = [...suitable].filter(({ person }) => person !== matter.member).slice(0, 2)
    if (!experts.length) return refuse(call, '暂无律师服务')
    consultations.unshift({ ...matter, experts, status: CaseStatus.goingOn })
    // `sid` is the case id that `groupFor` looks up later. `tids` holds the user ids of the
    // lawyers, not their lawyer ids.
    return ok(call, { sid: matter.id, tids: experts.map(({ person }) => person.id) })
  })

  api.post('/consultingServiceCase/v2/app/heartbeat', call => {
    caller(call)
    return ok(call)
  })

  api.post('/consultingServiceCase/v2/app/finishCase', call => {
    caller(call, 'operator')
    const consultation = desk.findOwn(call, consultations)
    // Finishing a closed case succeeds without a change, so a repeated call does not overwrite how
    // it ended.
    if (isOpen(consultation)) endCase(consultation, CaseStatus.ended)
    return ok(call)
  })

  api.post('/consultingServiceObjectCollection/v2/queryLawyers', call => {
    const reader = caller(call, 'operator')
    const { caseId, replyStatus } = call.get('fields')
    // The older chat names no case: it means the member's open one.
    const consultation = caseId ? desk.find(call, consultations) : openCaseOf(reader)
    // No case named and none open is a normal state for the member, so it gets an empty list and
    // no refusal.
    if (!consultation) return ok(call, [])
    const { userName, avatar: headImg } = memberSeenBy(reader, consultation)
    // Members and lawyers share one row shape: the member's row has null in the lawyer fields, and
    // a lawyer's row has null as `userName`.
    const member = { id: null, lawyerId: null, lawyerName: null, officeId: null, userName, headImg }
    // '2' narrows the list to lawyers who have written in the chat; other values give the whole
    // team.
    const lawyers = (replyStatus === '2' ? whoReplied(consultation) : consultation.experts).map(lawyer => ({
      id: `${consultation.id}-${lawyer.id}`,
      lawyerId: lawyer.id,
      lawyerName: lawyer.name,
      officeId: lawyer.office.id,
      userId: lawyer.person.id,
      userName: null,
      headImg: lawyer.headImg,
    }))
    // The member sees the real user id, while other readers get the id used in the chat.
    const userId = reader === consultation.member ? reader.id : chatIdOf(consultation)
    return ok(call, [{ ...member, userId }, ...lawyers] satisfies CaseParticipant[])
  })

  api.post('/consultingServiceObjectCollection/v2/isReplay', call => {
    caller(call, 'operator')
    return ok(call, whoReplied(desk.find(call, consultations)).length ? 1 : 0)
  })

  api.post('/caseEvaluate/v2/app/evaluateCase', call => {
    caller(call, 'reviewers')
    const consultation = desk.findOwn(call, consultations, 'consultingCaseId')
    // One evaluation per case: it covers the whole team at once, so lawyers left out cannot be
    // rated later.
    if (consultation.evaluation) return refuse(call, '已经评价过了')
    const { elems } = bodyOf<{ elems: Record<string, unknown>[] }>(call)
    // Goes through the lawyers of the case and looks up the mark for each, so marks for outsiders
    // are ignored and unrated lawyers are left out. A body without a proper list gives no marks
    // and is refused below.
    const marks = consultation.experts.flatMap(expert => {
      const given = Array.isArray(elems) && elems.find(elem => elem?.lawyerId === expert.id)
      return given ? [{ ...markIn(call, given, 0), expert }] : []
    })
    if (!marks.length) return refuse(call, '请至少评价一位律师!')
    consultation.evaluation = { status: verdictIn(call), createTime: timeText(), marks }
    // Evaluating also closes the case, with the verdict as its status.
    endCase(consultation, verdictIn(call))
    return ok(call)
  })

  api.post('/caseEvaluate/v2/app/isEvaluated', call =>
    ok(call, { result: desk.find(call, consultations).evaluation ? 1 : 0 }),
  )

  api.post('/caseEvaluate/v2/queryDetail', call => {
    caller(call, 'operator', { lawyerId: 'lawyerId' })
    const { evaluation, status } = desk.find(call, consultations)
    // A case without an evaluation gives an empty list. The expert object is replaced by the few
    // fields the client needs.
    const eles = (evaluation?.marks ?? []).map(({ expert, ...mark }) => ({
      ...mark,
      lawyerId: expert.id,
      lawyerName: expert.name,
      lawyerheadImg: expert.headImg,
    }))
    return ok(call, { caseStatus: status, eles } satisfies GroupEvaluation)
  })

  api.post('/userServer/v2/acquireCaseUserInfo', call => {
    const reader = caller(call, 'operator')
    const ids = listed(call.get('fields').caseIds)
    // An anonymous case has no row: rows name no case, and one for the same member's named case would be taken for it.
    const named = consultations.filter(row => ids.includes(row.id) && !row.isAnonymous && desk.mayRead(reader, row))
    return ok(
      call,
      named.map(row => ({ userId: row.member.id, ...memberSeenBy(reader, row) })),
    )
  })

  api.post('/consultingServiceCase/queryDoingCase', call => {
    const lawyer = desk.callingExpert(call, 'operator', 'lawyerId')
    const { caseId, userId } = call.get('fields')
    // Searches the lawyer's own open cases. A case id takes precedence; without one, the chat id
    // of the member decides.
    const open = workOf(lawyer, consultations)
      .filter(isOpen)
      .find(row => (caseId ? row.id === caseId : chatIdOf(row) === userId))
    return ok(call, open ? caseRecord(open, lawyer.person, desk) : null)
  })

  api.post('/temporaryBlacklist/addInfo', call => {
    caller(call, 'operator', 'operatorId')
    // Only cases from the calling lawyer's own work are searched, so a lawyer cannot end a
    // colleague's consultation.
    const consultation = desk.find(call, workOf(desk.callingExpert(call), consultations), 'realtionId')
    const { cause, banned } = call.get('fields')
    if (!cause) return refuse(call, '请先填写结束咨询原因')
    // A closed case is refused here, so it cannot be used to ban its member afterwards or to
    // extend a ban.
    if (!isOpen(consultation)) return refuse(call, '咨询已结束')
    endCase(consultation, CaseStatus.ended)
    // The case says who is banned, whomever the request names.
    if (banned === 'true') bannedUntil.set(consultation.member, Date.now() + banHours * 3_600_000)
    return ok(call)
  })

  return api
}
