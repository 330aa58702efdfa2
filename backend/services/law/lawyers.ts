/*
 * Answers what lawyers and their visitors ask: who is a lawyer, who suits a matter, how much each
 * has done, and which answers a question has. Most calls first find the calling lawyer through the
 * desk, then filter the questions, consultations and aid applications by that lawyer. Nothing is
 * tallied in advance, so the figures follow the current records. The second group of calls also
 * takes new questions and uploaded files.
 */
import type { WorkReport } from '../../../src/services/law/workbench'
import { lastWeek, workOf } from '../../consulting/cases'
import type { Expert, Desk } from '../../consulting/desk'
import { hasAnswered, publish, type RecordFilter } from '../../consulting/questions'
import { evaluable, favourableShare, filesOf, marksOf, matterIn } from '../../consulting/records'
import { caller, ok, refuse, service } from '../../service'
import { dayText } from '../../time'
import type { AidOffice } from './aid'

const standInAnswers = [
  '您好。请先保存好劳动合同、工资流水和沟通记录，再书面向单位提出要求；协商不成的，可以向单位所在地的劳动人事争议仲裁委员会申请仲裁。',
  '补充一点：劳动仲裁的时效一般是一年，请不要拖得太久。您也可以先请单位工会出面调解，往往更快。',
]

/** A lawyer's records are the questions they answered: 1 none adopted, 2 their own answer, 3 somebody else's. */
export const isRecorded: RecordFilter = (status, question, lawyer) => {
  // The adopted answer decides the state. Without one, stateOfAdopted also comes out as 3, but the
  // last line then uses 1 instead. A missing status lets through every question the lawyer has
  // answered.
  const adopted = question.answers.find(({ isAdopted }) => isAdopted)
  const stateOfAdopted = adopted?.expert === lawyer ? 2 : 3
  return hasAnswered(lawyer, question) && (!status || status === (adopted ? stateOfAdopted : 1))
}

/**
 * Experts are compared by identity, so the lawyer must be the desk's own object and not a copy.
 */
const answersOf = (lawyer: Expert, desk: Desk) =>
  desk.questions.flatMap(({ answers }) => answers.filter(({ expert }) => expert === lawyer))

/** Who is a lawyer, which of them suit a matter, and what each has done. */
export function lawyerCalls(desk: Desk, office: AidOffice) {
  const api = service().basePath(desk.trade.base)

  api.post('/lawyer/app/checkLawyer', call => {
    // Somebody who is no lawyer is an expected case here and gets code 1 with the trade's own
    // wording.
    if (!desk.expertOf(caller(call, 'operator'))) return refuse(call, desk.trade.noExpert, 1)
    return ok(call, { lawyerId: desk.callingExpert(call).id })
  })

  api.post('/lawyer/app/checkLawyerInfo', call => {
    caller(call, 'operator')
    const { headImg, intro } = desk.callingExpert(call)
    return headImg && intro ? ok(call) : refuse(call, '请先完善头像和个人简介，方便职工了解您', 1)
  })

  // Here `operator` is the one who is looked for: members ask for the lawyer of a chat.
  api.post('/lawyer/app/queryLawyerInfoByUserId', call => {
    caller(call)
    const lawyer = desk.experts.find(({ person }) => person.id === call.get('fields').operator)
    return lawyer ? ok(call, desk.recordOf(lawyer)) : refuse(call, '没有找到这位律师')
  })

  for (const path of ['/lawyer/app/getlabelLawyers', '/lawyer/v2/app/getlabelLawyers'])
    api.post(path, call => {
      caller(call, 'operator')
      const { caseLabelId, size } = call.get('fields')
      // A size of "3" keeps the first three. A missing, zero or non-numeric size becomes
      // undefined, and slice then returns the whole list.
      const lawyers = desk.expertsFor(caseLabelId).slice(0, Number(size) || undefined)
      return ok(call, lawyers.map(desk.recordOf))
    })

  api.post('/statistics/app/daysForAssistanceCase', call => {
    // The applications are picked once; the callback then counts the same rows twice, by creation
    // and by end.
    const own = workOf(desk.callingExpert(call, 'operator'), office.applications)
    const days = lastWeek(count => ({
      countOfCase: count(own.map(row => row.createTime)),
      countOfFinished: count(own.map(row => row.endTime)),
    }))
    return ok(call, days)
  })

  api.post('/statistics/app/daysForPutQuestionCase', call => {
    const answers = answersOf(desk.callingExpert(call, 'operator'), desk)
    // Adopted answers are counted by the time they were written, as no time of adoption is read:
    // one written on Monday and adopted on Wednesday counts for Monday.
    const days = lastWeek(count => ({
      countOfReply: count(answers.map(row => row.createTime)),
      countOfAdopt: count(answers.filter(row => row.isAdopted).map(row => row.createTime)),
    }))
    return ok(call, days)
  })

  api.post('/statistics/app/gather', call => {
    const lawyer = desk.callingExpert(call, 'operator')
    const { month, year = dayText().slice(0, 4) } = call.get('fields')
    // The period is a text prefix of createTime. Month "3" of 2024 gives "2024-03", and without a
    // month "2024" covers the whole year. The padding matters, since "2024-1" would match October
    // to December as well.
    const period = month ? `${year}-${month.padStart(2, '0')}` : year
    const within = <Row extends { createTime: string }>(rows: Row[]) =>
      rows.filter(({ createTime }) => createTime.startsWith(period))
    const answers = within(answersOf(lawyer, desk))
    // Two adopted out of three answers give an adoptRate of 67. With no answers the divisor
    // becomes 1, so the rate is 0 and not NaN; a missing favourable share also becomes 0.
    return ok(call, {
      consultingSum: within(workOf(lawyer, desk.consultations)).length,
      assistanceSum: within(workOf(lawyer, office.applications)).length,
      putQuestionReply: answers.length,
      sumFavorableRate: favourableShare(within(marksOf(lawyer, evaluable(desk)))) ?? 0,
      adoptRate: Math.round((100 * answers.filter(row => row.isAdopted).length) / (answers.length || 1)),
    } satisfies WorkReport)
  })

  return api
}

/** Questions are public: every lawyer may answer, whomever the member has chosen. */
export function lawyerQuestionCalls(desk: Desk) {
  const api = service().basePath(desk.trade.base)

  api.post('/fileInfo/bacthUpload', call => {
    caller(call)
    return ok(
      call,
      Object.values(call.get('files')).map(file => desk.keepFile(call, file)),
    )
  })

  api.get('/fileInfo/getRelationFiles/:id', call => {
    // The id arrives in the path, but desk.find looks it up among the fields under the name given
    // to it, so it is copied there first.
    call.get('fields').id = call.req.param('id')
    return ok(call, filesOf(desk.find(call, [...desk.questions, ...evaluable(desk)], 'id')))
  })

  api.post('/putQuestionCase/v2/app/addQuestion', call => {
    const question = { ...matterIn(call, desk), answers: [] }
    const chosen = desk.expert(call.get('fields').lawyerIds)
    // The chosen lawyer comes first, followed by everyone but the first expert; the Set drops the
    // chosen one's second mention. With experts l301 to l304, choosing l303 gives l303, l302,
    // l304, and choosing nobody gives l302, l303, l304.
    const standIns = new Set([chosen ?? [], desk.experts.slice(1)].flat())
    return ok(call, publish(desk, question, [...standIns], standInAnswers))
  })

  api.post('/putQuestionCaseReply/app/replyRecord', call => {
    const lawyer = desk.callingExpert(call, 'operator')
    const question = desk.find(call, desk.questions)
    const wantsOwn = call.get('fields').status === '1'
    // Status "1" keeps the caller's own answers; any other value, or none, keeps those of the
    // other lawyers.
    const answers = question.answers.filter(({ expert }) => (expert === lawyer) === wantsOwn)
    return ok(
      call,
      answers.map(answer => desk.trade.replyOf(answer, question)),
    )
  })

  return api
}
