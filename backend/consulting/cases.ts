/*
 * Answers the requests about consultations that the legal and the care service have in common.
 * `caseCalls` builds the routes for one `Desk` and works directly on that desk's rows, so a change
 * shows in the next answer. A request passes through the desk first, which settles who is calling
 * and which rows they may touch; the row is then shaped for that reader. An evaluation is checked,
 * stored and only then followed by the end of the consultation. The helpers for marks, verdicts
 * and weekly counts are exported for use outside these routes.
 */
import { CaseStatus, OwnCaseFilter } from '../../src/services/consulting/codes'
import type { CaseEvaluation, DayCounts, Scores } from '../../src/services/consulting/records'
import type { CaseUserOf } from '../../src/services/law'
import { answerPage, caller, ok, refusal, refuse, service, type Call } from '../service'
import { dayText, timeText } from '../time'
import type { Person } from '../town'
import { listed, type Expert, type Consultation, type Desk, type Matter } from './desk'
import { caseRecord, evaluable, isFavourable, isSilent, marksOf, memberSeenBy } from './records'

export const isOpen = ({ status }: Consultation) => status === CaseStatus.goingOn

/**
 * A case can end twice, as when a counsellor closes it and the member evaluates it later. The
 * status follows the later call, but the first end time stays.
 */
export function endCase(consultation: Consultation, status: CaseStatus) {
  consultation.status = status
  consultation.endTime ??= timeText()
}

/** Stars and words as a member sent them; `fewest` stars is 0 where a row may stay unrated. */
export function markIn(call: Call, given: Record<string, unknown>, fewest: 0 | 1): Scores & { context: string } {
  // A missing score becomes NaN and is refused even where `fewest` is 0. An empty one becomes 0
  // and passes only there.
  const stars = [given.attitudeScore, given.qualityScore, given.reactionScore].map(Number)
  if (!stars.every(count => Number.isInteger(count) && count >= fewest && count <= 5)) throw refusal(call, '评分有误')
  const context = String(given.context ?? '')
  if (context.length > 200) throw refusal(call, '评价内容最多200个字')
  const [attitudeScore, qualityScore, reactionScore] = stars
  return { attitudeScore, qualityScore, reactionScore, context }
}

/**
 * Anything but the code for unsolved counts as solved, a missing status included.
 */
export const verdictIn = (call: Call) =>
  call.get('fields').status === String(CaseStatus.unsolved) ? CaseStatus.unsolved : CaseStatus.solved

/** The one evaluation that speaks for all experts of a matter. */
export function evaluate(call: Call, matter: Matter) {
  caller(call, 'reviewers')
  // A silent evaluation doesn't block a real one, which replaces it. All checks throw before the
  // matter is touched, so a refused evaluation leaves it as it was.
  if (matter.evaluation && !isSilent(matter.evaluation)) throw refusal(call, '已经评价过了')
  const mark = markIn(call, call.get('fields'), 1)
  // Together with the limit in `markIn` this allows 5 to 200 characters. Missing words arrive here
  // as an empty text and are refused.
  if (mark.context.length < 5) throw refusal(call, '评价内容不能少于五个字')
  // Each expert gets a separate copy of the same mark: two experts give two entries with equal
  // stars and words.
  const marks = matter.experts.map(expert => ({ ...mark, expert }))
  matter.evaluation = { status: verdictIn(call), createTime: timeText(), marks }
}

export const workOf = <Row extends Matter>(expert: Expert, rows: Row[]) =>
  rows.filter(({ experts }) => experts.includes(expert))

/** The last seven days, today last; `count` says how many of some times fall on the day. */
export const lastWeek = (countsOf: (count: (times: (string | undefined)[]) => number) => Omit<DayCounts, 'date'>) =>
  Array.from({ length: 7 }, (_, index): DayCounts => {
    // Index 0 gives -6 and index 6 gives 0, which is today. Times are matched by their beginning,
    // so they must start with the day as `dayText` writes it; a missing end time counts for no
    // day.
    const date = dayText(index - 6)
    return { date, ...countsOf(times => times.filter(time => time?.startsWith(date)).length) }
  })

/** Whom the reader talks to in a case. */
function otherSide(consultation: Consultation, reader: Person): CaseUserOf {
  // Relies on a consultation having at least one expert; an empty list would throw here.
  const [{ name, headImg }] = consultation.experts
  const isMember = consultation.member === reader
  const user = isMember ? { userName: name, avatar: headImg } : memberSeenBy(reader, consultation)
  return { caseId: consultation.id, ...user }
}

/** Consultations as both services list, show and evaluate them. `evaluateOther` takes what is no consultation. */
export function caseCalls(desk: Desk, evaluateOther?: (call: Call) => void) {
  const { consultations } = desk
  const api = service().basePath(desk.trade.base)

  /** `filters` names the status that asks for the open ones, and the one for the ended ones. */
  function answerCases(call: Call, rows: Consultation[], filters: { goingOn: number; ended: number }) {
    const { status } = call.get('fields')
    // A row is dropped only if the status asks for the opposite kind. With no status, or an
    // unknown one, open and ended rows both stay.
    const isWanted = (row: Consultation) => status !== String(isOpen(row) ? filters.ended : filters.goingOn)
    return answerPage(
      call,
      rows.filter(isWanted).map(row => caseRecord(row, caller(call), desk)),
    )
  }

  api.post('/consultingServiceCase/app/queryListByPage', call => {
    const person = caller(call, 'operator')
    const own = consultations.filter(({ member }) => member === person)
    return answerCases(call, own, OwnCaseFilter)
  })

  api.post(desk.trade.paths.expertCases, call =>
    answerCases(call, workOf(desk.callingExpert(call, 'operator'), consultations), CaseStatus),
  )

  api.post('/consultingServiceCase/detail', call =>
    ok(call, caseRecord(desk.find(call, consultations), caller(call, 'operator'), desk)),
  )

  api.post('/consultingServiceCase/v2/queryUserInfoByCaseId', call =>
    ok(call, otherSide(desk.find(call, consultations), caller(call))),
  )

  api.post('/consultingServiceCase/v2/queryUserInfoByCaseIds', call => {
    const reader = caller(call)
    const ids = listed(call.get('fields').caseIds)
    // Unknown and foreign ids are left out without failing the whole request. The answer follows
    // the order of the table, not that of the ids.
    const found = consultations.filter(row => ids.includes(row.id) && desk.mayRead(reader, row))
    return ok(
      call,
      found.map(row => otherSide(row, reader)),
    )
  })

  api.post('/caseEvaluate/app/evaluateCase', call => {
    // Where a service passes no `evaluateOther`, the field is ignored and the request is treated
    // as one about a consultation.
    if (evaluateOther && call.get('fields').assistanceCaseId) evaluateOther(call)
    else {
      const consultation = desk.findOwn(call, consultations, 'consultingCaseId')
      // Must come before `endCase`: it throws on bad marks or a second evaluation, and the
      // consultation would otherwise be closed by a refused request.
      evaluate(call, consultation)
      endCase(consultation, verdictIn(call))
    }
    return ok(call)
  })

  api.post('/caseEvaluate/app/isEvaluated', call =>
    ok(call, { result: desk.find(call, evaluable(desk)).evaluation ? 1 : 0 }),
  )

  api.post('/caseEvaluate/queryDetail', call => {
    const { evaluation } = desk.find(call, evaluable(desk))
    if (!evaluation) return refuse(call, '此案件还未评价')
    const { marks, status, createTime } = evaluation
    // An expert reads their own mark; the member matches no expert and gets the first. `expert` is
    // taken out because it holds the whole person behind it.
    const { expert: _, ...mark } = marks.find(({ expert }) => expert.person === caller(call)) ?? marks[0]
    return ok(call, { ...mark, status, createTime } satisfies CaseEvaluation)
  })

  api.post('/statistics/app/daysForConsultingCase', call => {
    const expert = desk.callingExpert(call, 'operator')
    const own = workOf(expert, consultations)
    // Only favourable marks are counted as evaluations in these statistics.
    const praise = marksOf(expert, own).filter(isFavourable)
    // The three numbers go by different times, so a case opened on one day and ended two days
    // later counts once on each of them.
    const days = lastWeek(count => ({
      countOfCase: count(own.map(row => row.createTime)),
      countOfFinished: count(own.map(row => row.endTime)),
      countOfEvaluate: count(praise.map(mark => mark.createTime)),
    }))
    return ok(call, days)
  })

  return api
}
