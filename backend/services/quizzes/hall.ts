/*
 * Keeps the quiz activities and each member's entry in them, and decides who may start, go on or
 * look back. An entry holds at most one open attempt and a list of closed ones: `begin` opens or
 * reopens, `resume` finds the open one for a hand-in, and `close` moves it to the list. Callers
 * get the live objects, so what they change in an attempt is kept without a further call.
 * Everything lives in memory.
 */
import dayjs from 'dayjs'
import { AnswerStatus, QuizKind, QuizStatus } from '../../../src/services/quizzes/codes'
import { caller, refusal, type Call } from '../../service'
import type { Person } from '../../town'
import type { Activity, Attempt, Entry } from './records'

/**
 * Both ends belong to the open time: the very millisecond of `opens` or `closes` still counts as
 * open.
 */
export function statusOf({ opens, closes }: Activity) {
  if (Date.now() < opens) return QuizStatus.early
  return Date.now() <= closes ? QuizStatus.open : QuizStatus.ended
}

export function attemptsLeft(activity: Activity, { closed, isEnded }: Entry) {
  const { type, attempts = 1 } = activity
  const left = isEnded ? 0 : attempts - closed.length
  // A vote is limited to one a day on top of its attempts: with 3 attempts and one used today,
  // this gives 0 today and 2 tomorrow.
  const hasVotedToday = type === QuizKind.vote && closed.some(({ ended }) => dayjs().isSame(ended, 'day'))
  return hasVotedToday ? 0 : Math.max(left, 0)
}

export function answerStatusOf(activity: Activity, entry: Entry) {
  if (!entry.closed.length) return AnswerStatus.none
  if (entry.isEnded || statusOf(activity) === QuizStatus.ended) return AnswerStatus.completed
  // An exam with several attempts stays begun even when all are used, until the member ends it or
  // its time runs out. An exam with a single attempt is completed by its first hand-in.
  if (activity.type === QuizKind.exam) return (activity.attempts ?? 1) > 1 ? AnswerStatus.begun : AnswerStatus.completed
  return attemptsLeft(activity, entry) ? AnswerStatus.none : AnswerStatus.completed
}

/** Only the clock of a questionnaire may run on after the end, and its paper needs a moment to arrive. */
const isTooLate = ({ type, closes, minutes = 60 }: Activity) =>
  Date.now() > closes + (type === QuizKind.questionnaire ? (minutes + 1) * 60_000 : 0)

export function close(activity: Activity, entry: Entry, attempt: Attempt) {
  // This has to be set before the attempt joins the closed ones: the daily vote limit reads it,
  // and dayjs takes undefined for the present moment.
  attempt.ended = Date.now()
  // Time beyond the limit isn't shown: 75 minutes on a 60-minute paper become 60分0秒. No limit, or
  // 0, turns into Infinity and cuts nothing.
  const seconds = Math.min(Math.round((attempt.ended - attempt.began) / 1000), (activity.minutes || Infinity) * 60)
  // A time that the attempt already carries is kept.
  attempt.useTime ??= `${Math.floor(seconds / 60)}分${seconds % 60}秒`
  entry.closed.push(attempt)
  entry.open = undefined
}

/** The activities, and what each member has done in them. */
export class Hall {
  readonly activities: Activity[] = []
  private readonly entries = new Map<Activity, Map<Person, Entry>>()

  entriesOf(activity: Activity) {
    if (!this.entries.has(activity)) this.entries.set(activity, new Map())
    return this.entries.get(activity)!
  }

  entryOf(activity: Activity, person: Person) {
    const entries = this.entriesOf(activity)
    if (!entries.has(person)) entries.set(person, { closed: [] })
    return entries.get(person)!
  }

  /** The activity that a call names, with the caller's own entry. */
  find(call: Call, type?: QuizKind) {
    const person = caller(call, 'userId')
    const { tbQaId, qaId, id } = call.get('fields')
    const activity = this.activities.find(activity => activity.id === (tbQaId ?? qaId ?? id))
    if (!activity || (type && activity.type !== type)) throw refusal(call, '没有找到这个活动')
    return { person, activity, entry: this.entryOf(activity, person) }
  }

  /** Hands out a paper. Whoever was cut off starts again, with the same questions; the answers sent by then still count. */
  begin(call: Call, type: QuizKind) {
    const { person, activity, entry } = this.find(call, type)
    if (!call.get('town').members.membershipOf(person)) throw refusal(call, '本市工会会员才能参加')
    if (statusOf(activity) !== QuizStatus.open)
      throw refusal(call, statusOf(activity) === QuizStatus.early ? '活动还没有开始' : '活动已经结束')
    if (!attemptsLeft(activity, entry)) throw refusal(call, '您的作答次数已用完')
    // The order matters: an attempt still open overrides the new paper and the empty answers, but
    // `began` comes last, so the clock restarts every time.
    entry.open = { paper: drawPaper(activity), answers: new Map(), ...entry.open, began: Date.now() }
    return { activity, attempt: entry.open }
  }

  /** The attempt that a hand-in belongs to. There is none for a second one. */
  resume(call: Call, type: QuizKind, repeatedText: string) {
    const { activity, entry } = this.find(call, type)
    // `close` empties `entry.open`, so a second hand-in ends here and cannot use up another
    // attempt.
    if (!entry.open) throw refusal(call, entry.closed.length ? repeatedText : '请先开始作答')
    if (isTooLate(activity)) throw refusal(call, '活动已经结束')
    return { activity, entry, attempt: entry.open }
  }
}

function drawPaper({ questions, drawn }: Activity) {
  // Without a draw everyone shares the activity's own array, so nobody may sort or change a paper
  // in place.
  if (!drawn) return questions
  // Each question draws one lot before sorting, which keeps the comparison consistent while the
  // order is random.
  const shuffled = questions.map(question => ({ question, lot: Math.random() })).sort((a, b) => a.lot - b.lot)
  // Drawing `{ 1: 2, 3: 1 }` gives two random questions of type 1, then one of type 3, as
  // number-like keys come in ascending order. If a type has fewer questions than asked for, all of
  // them are taken.
  return Object.entries(drawn).flatMap(([type, count]) =>
    shuffled
      .map(({ question }) => question)
      .filter(question => question.type === Number(type))
      .slice(0, count),
  )
}
