/*
 * Adds the calls that belong to one-to-one counselling: finding a counsellor, opening a
 * consultation, ending it, and putting a question to one counsellor or to all. Handlers work on
 * the desk's shared list of consultations, and its chat lines are governed by the common chat
 * rules with one check added here. A consultation is open from the moment it is made until the
 * counsellor's evaluation ends it. Members and counsellors are told apart by person, so that
 * nobody can consult themselves.
 */
import { CaseStatus } from '../../../src/services/consulting/codes'
import { FrameKind } from '../../../src/services/messages/codes'
import { endCase, isOpen, workOf } from '../../consulting/cases'
import { chatRules } from '../../consulting/chats'
import type { Consultation, Desk } from '../../consulting/desk'
import { publish, type RecordFilter } from '../../consulting/questions'
import { caseRecord, matterIn } from '../../consulting/records'
import { answerPage, caller, ok, refuse, service, type Call } from '../../service'
import { timeText } from '../../time'
import { centreOf } from '../messages'

const script = {
  texts: [
    '你好，谢谢你愿意来聊聊。这种状态大概持续多久了？',
    '听起来这段时间你真的很不容易。最难受的时候，通常发生在什么情形下？',
    '今晚可以先试一件小事：睡前放下手机，慢慢吸气四秒、呼气六秒，做十次。',
    '我在听，你可以慢慢说。如果难受一直没有缓解，也请到医院的心理科当面看看。',
  ],
  toMedia: '我收到了，谢谢你的信任。愿意再多说一点吗？',
}

const standInAnswer =
  '谢谢你把这些写下来，有这样的感受很正常。可以先从规律作息、每天留十分钟给自己做起；如果想细聊，欢迎发起在线咨询。'

/** 1 answered, 2 unanswered, 3 answered by colleagues alone. */
export const isRecorded: RecordFilter = (status, { answers }, counsellor) => {
  const isAnswered = answers.length > 0
  // `every` is true of an empty list, so without the first condition an unanswered question would
  // count as left to others.
  const isLeftToOthers = isAnswered && answers.every(({ expert }) => expert !== counsellor)
  // The status picks its place in the list: 0 lets every question through. For one answered by a
  // colleague only, 1 and 3 are true and 2 is false.
  return [true, isAnswered, !isAnswered, isLeftToOthers][status]
}

/**
 * The chat rule below and the sample chats both take the kind from here, so lines and consultation
 * agree on it.
 */
export const kindOf = ({ isAnonymous }: Consultation) => (isAnonymous ? FrameKind.anonymousCare : FrameKind.care)

/** A consultation is a chat of a member with one counsellor. */
export function consultationCalls(desk: Desk) {
  const { consultations } = desk
  const api = service().basePath(desk.trade.base)

  const rules = chatRules(desk, script)
  centreOf(desk.town).govern([FrameKind.care, FrameKind.anonymousCare], {
    ...rules,
    // Replaces the common rule but still asks it first. A line whose `sid` matches no consultation
    // is left to that rule alone.
    refusal(line) {
      const consultation = consultations.find(({ id }) => id === line.sid)
      // The receiver's phone looks a sender up by the kind of the line.
      const isOfOtherKind = consultation && kindOf(consultation) !== Number(line.mtype)
      return rules.refusal(line) ?? (isOfOtherKind ? '消息无法发送' : undefined)
    },
  })

  /** Nobody is offered to themselves. */
  function counsellorsFor(call: Call) {
    const person = caller(call, 'operator')
    return desk.expertsFor(call.get('fields').caseLabelId).filter(counsellor => counsellor.person !== person)
  }

  api.post('/publicityMap/enableMap', call => {
    caller(call, 'operator')
    return ok(call, { banner: '/u/cms/banners/care-hotline.webp' })
  })

  api.post('/doctor/app/checkDoctor', call => {
    if (!desk.expertOf(caller(call, 'operator'))) return refuse(call, desk.trade.noExpert, 1)
    return ok(call, { doctorId: desk.callingExpert(call).id })
  })

  api.post('/doctor/app/checkDoctorPhoto', call => {
    caller(call, 'operator')
    return desk.callingExpert(call).headImg ? ok(call) : refuse(call, '您还没有头像，请先上传', 1)
  })

  api.post('/doctor/app/queryByLabel', call => answerPage(call, counsellorsFor(call).map(desk.recordOf)))

  api.post('/doctor/app/getlabelDoctors', call => {
    // Without a size, or with 0, the whole list goes out, even an empty one. With a size, an empty
    // list is refused.
    const size = Number(call.get('fields').size)
    const offered = counsellorsFor(call)
    if (!size) return ok(call, offered.map(desk.recordOf))
    // A size asks for a match: those with whom the member is talking already come last.
    const busy = consultations.filter(row => row.member === caller(call) && isOpen(row)).map(row => row.experts[0])
    // The sort is stable, so counsellors keep the desk's order within the free and the busy group.
    // It works on the copy that `filter` made and leaves the desk's own list as it was. With size
    // 1, a busy counsellor is offered only when nobody is free.
    offered.sort((one, other) => Number(busy.includes(one)) - Number(busy.includes(other)))
    return offered.length ? ok(call, offered.slice(0, size).map(desk.recordOf)) : refuse(call, '该标签下暂无咨询师')
  })

  api.post('/doctor/app/getExpertLabel', call => {
    caller(call, 'operator')
    // An unknown counsellor has no labels, which is answered with an empty list and not a refusal.
    return ok(call, desk.expert(call.get('fields').doctorId)?.labels ?? [])
  })

  api.post('/consultingServiceCase/app/addInfo', call => {
    const matter = matterIn(call, desk)
    const counsellor = desk.expert(call.get('fields').doctorId)
    if (!counsellor || counsellor.person === matter.member) return refuse(call, '请选择一位心理咨询师')
    // One member and one counsellor can have only one open consultation at a time. Ended ones do
    // not count, and other counsellors stay available.
    if (workOf(counsellor, consultations).some(row => row.member === matter.member && isOpen(row)))
      return refuse(call, '与当前咨询师有正在咨询中案件，暂不能咨询!')
    // It is going on at once, with no step in which the counsellor accepts it, and goes in front
    // as the latest.
    consultations.unshift({ ...matter, experts: [counsellor], status: CaseStatus.goingOn })
    return ok(call, { consultingCaseId: matter.id })
  })

  // An ended case is told too, so that its chat can name it.
  api.post('/consultingServiceCase/queryDoingCase', call => {
    const counsellor = desk.callingExpert(call, 'operator')
    // Looks only through the calling counsellor's own work, so a colleague's case is answered with
    // null just like an unknown id.
    const consultation = workOf(counsellor, consultations).find(({ id }) => id === call.get('fields').caseId)
    return ok(call, consultation ? caseRecord(consultation, counsellor.person, desk) : null)
  })

  api.post('/caseEvaluate/app/doctorEvaluateCase', call => {
    const expert = desk.callingExpert(call, 'reviewers')
    const consultation = desk.find(call, workOf(expert, consultations), 'consultingCaseId')
    // Once a case has ended, a repeated call stops here and cannot overwrite the evaluation it
    // has.
    if (!isOpen(consultation)) return refuse(call, '咨询已结束')
    // The member's chat learns of the end by this evaluation. Whatever stars come with it, nobody rates themselves.
    const mark = { expert, attitudeScore: 0, qualityScore: 0, reactionScore: 0, context: '' }
    consultation.evaluation = { status: CaseStatus.solved, createTime: timeText(), marks: [mark] }
    endCase(consultation, CaseStatus.ended)
    return ok(call)
  })

  api.post('/putQuestionCase/app/putToQuestion', call => {
    const matter = matterIn(call, desk)
    const { doctorId } = call.get('fields')
    // An empty `doctorId` means the question is open to all and is stored with no experts. An id
    // that finds nobody is refused below and does not fall back to that.
    const chosen = desk.expert(doctorId)
    // What was meant for one counsellor must not go to all of them.
    if (doctorId && (!chosen || chosen.person === matter.member)) return refuse(call, '请选择一位心理咨询师')
    const question = { ...matter, experts: chosen ? [chosen] : [], answers: [] }
    // `publish` is given the chosen counsellor alone or, for an open question, the desk's experts
    // without the first.
    return ok(call, publish(desk, question, chosen ? [chosen] : desk.experts.slice(1), [standInAnswer]))
  })

  return api
}
