/*
 * Lets a member adopt an answer to their question, or open a consultation with exactly one lawyer.
 * A consultation starts either from an answered question, checked by answeredIn, or from a new
 * matter sent in the call. Both ways end in begin, which refuses a second open case between the
 * same two people and puts the new one at the front of the desk's consultations. Adopting only
 * marks the answer and opens no case.
 */
import { CaseStatus } from '../../../src/services/consulting/codes'
import { isOpen } from '../../consulting/cases'
import type { Expert, Desk, Matter } from '../../consulting/desk'
import { matterIn } from '../../consulting/records'
import { caller, ok, refusal, refuse, service, type Call } from '../../service'
import { timeText } from '../../time'

/** A member turns to one lawyer: adopts their answer, or consults them alone. `checkBan` refuses a banned member. */
export function directCaseCalls(desk: Desk, checkBan: (call: Call) => void) {
  const { consultations, questions, town } = desk
  const api = service()

  // An anonymous matter never goes on in a named case: that would tell who has asked.
  const openCaseWith = (lawyer: Expert, { member, isAnonymous }: Matter) =>
    consultations
      .filter(row => isOpen(row) && row.member === member && row.isAnonymous === isAnonymous)
      .find(({ experts }) => experts.length === 1 && experts[0] === lawyer)

  // Both checks run before the list changes, so a refused call leaves no half-made case. The
  // single-element experts list is what openCaseWith looks for the next time.
  function begin(call: Call, matter: Matter, lawyer: Expert) {
    checkBan(call)
    if (openCaseWith(lawyer, matter)) throw refusal(call, '与当前律师有正在咨询中案件，暂不能咨询!')
    consultations.unshift({ ...matter, experts: [lawyer], status: CaseStatus.goingOn })
    return matter.id
  }

  /** The caller's own question, and one of those who have answered it. */
  function answeredIn(call: Call) {
    caller(call, 'operator')
    // The answers are split off so that a consultation copied from the question does not carry
    // them along.
    const { answers, ...question } = desk.findOwn(call, questions, 'putQueCaseId')
    const answer = answers.find(({ expert }) => expert.id === call.get('fields').lawyerId)
    if (!answer) throw refusal(call, '这位律师没有回答这个问题')
    return { question, lawyer: answer.expert }
  }

  api.post('/putQuestionCaseReply/app/adopt', call => {
    const person = caller(call, 'operator')
    const isNamed = ({ id }: { id: string }) => id === call.get('fields').recodeId
    // The question must belong to the caller, so an answer under somebody else's question gets the
    // same 404 as an unknown id.
    const answers = questions.find(row => row.member === person && row.answers.some(isNamed))?.answers
    if (!answers) return refuse(call, '没有找到这条记录', 404)
    // This looks at all answers to the question, not just the named one, so a question keeps at
    // most one adopted answer.
    if (answers.some(({ isAdopted }) => isAdopted)) return refuse(call, '这个问题已有采纳的回答')
    answers.find(isNamed)!.isAdopted = true
    return ok(call)
  })

  api.post('/consultingServiceCase/transformationCase', call => {
    const { question, lawyer } = answeredIn(call)
    const open = openCaseWith(lawyer, question)
    return ok(call, { flag: open ? 1 : 0, caseId: open?.id })
  })

  api.post('/consultingServiceCase/putToCon', call => {
    const { question, lawyer } = answeredIn(call)
    // The new id and time come after the spread and so replace the question's own; the case and
    // the question stay separate records.
    return ok(call, { caseId: begin(call, { ...question, id: town.newId(), createTime: timeText() }, lawyer) })
  })

  api.post('/consultingServiceCase/app/addInfo', call => {
    const matter = matterIn(call, desk)
    const lawyer = desk.expert(call.get('fields').lawyerId)
    // A lawyer may also be the asking member, and cannot consult themselves.
    if (!lawyer || lawyer.person === matter.member) return refuse(call, '请选择律师')
    return ok(call, { consultingCaseId: begin(call, matter, lawyer) })
  })

  return api
}
