/*
 * Maps activities to cards, gives a card its badge and decides where a tap on it leads. `cardOf`
 * comes first: the other functions work on its normalised codes. `openActivity` sorts out
 * finished, expired and used-up cases, then either opens the must-read page or, from a search,
 * goes straight to `startAnswer`, which checks the time window and asks before it opens the paper.
 */
import { $fd } from '@/common/oneTap'
import { codeOf, entryFor } from '@/common/records'
import { ask, openPage, replacePage, serviceTime, tellUser } from '@/kit'
import { AnswerStatus, QuizKind, QuizStatus, type QuizActivity } from '@/services/quizzes'
import { showToast } from '@/session/access'
import { getStr, instantOf } from './texts'

const { exam, questionnaire, vote, evaluation } = QuizKind

/**
 * `satisfies` demands an entry for each kind, while `as const` keeps the paths as literals. The
 * questionnaire has no result page, so `openActivity` shows a message instead.
 */
export const kinds = {
  [exam]: {
    noun: '考试',
    verb: '作答',
    mustRead: '/pages/answerNotes/guodu/dati_y/dati_y',
    result: '/pages/answerNotes/schoolReport/schoolReport',
  },
  [questionnaire]: {
    noun: '问卷',
    verb: '作答',
    mustRead: '/pages/answerNotes/guodu/wenjuan_y/wenjuan_y',
    result: undefined,
  },
  [vote]: {
    noun: '投票',
    verb: '投票',
    mustRead: '/pages/answerNotes/guodu/toupiao_y/toupiao_y',
    result: '/pages/answerNotes/vote/vote',
  },
  [evaluation]: {
    noun: '测评',
    verb: '测评',
    mustRead: '/pages/answerNotes/guodu/ceping_y/ceping_y',
    result: '/pages/answerNotes/schoolReport/schoolReport1',
  },
} as const satisfies Record<QuizKind, object>

const pictures: Record<QuizKind, string> = {
  [exam]: 'dati_1',
  [questionnaire]: 'dati_2',
  [vote]: 'dati_3',
  [evaluation]: 'dati_4',
}

/**
 * The end is kept twice: `endTime` has gone through `getStr`, while `endtimingStop` stays as
 * received, for the window check and for the pages opened later. An unknown type gets the picture
 * of a vote.
 */
export const cardOf = (activity: QuizActivity) => ({
  id: activity.id,
  type: codeOf(activity.type),
  status: codeOf(activity.status),
  answerStatus: codeOf(activity.answerStatus),
  answerCount: activity.answerCount,
  oddAnswercount: activity.oddAnswercount,
  isRandom: activity.isRandom,
  isShow: activity.isShow,
  isStartShow: activity.isStartShow,
  laborunName: activity.laborunName,
  title: activity.name,
  time: getStr(activity.timingStart),
  endTime: getStr(activity.timingStop),
  endtimingStop: activity.timingStop ?? '',
  center: activity.description ?? '',
  img: `/static/wenjuandiaocha/${entryFor(pictures, Number(activity.type)) ?? pictures[vote]}.png`,
})
export type ActivityCard = ReturnType<typeof cardOf>

type Badge = [text: string, colour: 'grey' | 'blue' | 'orange' | 'green']
const completed: Badge = ['已完成', 'green']
const badgedStates: number[] = [QuizStatus.early, QuizStatus.open, QuizStatus.ended]
const answerStates: number[] = Object.values(AnswerStatus)
/**
 * Exams are left out because their badge comes from comparing two counts.
 */
const untouched: Record<Exclude<QuizKind, typeof exam>, string> = {
  [questionnaire]: '未作答',
  [vote]: '未投票',
  [evaluation]: '未测评',
}

/**
 * The order decides. Not yet begun beats everything, and completed beats ended, so a finished
 * activity keeps "已完成" after it closes. Unknown codes get no badge.
 */
export function badgeOf({ answerStatus, status, type, answerCount, oddAnswercount }: ActivityCard): Badge | undefined {
  if (!answerStates.includes(answerStatus) || !badgedStates.includes(status)) return undefined
  if (status === QuizStatus.early) return ['未开始', 'grey']
  if (answerStatus === AnswerStatus.completed) return completed
  if (status === QuizStatus.ended) return ['已结束', 'grey']
  // Equal counts mean that nothing is answered yet: 10 and 10 give "未作答", 10 and 4 give "继续作答".
  if (type === exam) return Number(answerCount) === Number(oddAnswercount) ? ['未作答', 'orange'] : ['继续作答', 'blue']
  if (!untouched[type]) return undefined
  if (answerStatus === AnswerStatus.none) return [untouched[type], 'orange']
  // What is left is neither untouched nor completed. For a vote that counts as done.
  return type === vote ? completed : ['未作答', 'grey']
}

export const tellOutOfWindow = (kind: QuizKind) => showToast(`当前${kinds[kind].noun}不在范围内!`)

function openPaper(card: ActivityCard, form: 'mustRead' | 'search') {
  // Replacing takes the must-read page out of the history, so going back from the paper doesn't
  // land on it.
  const open = form === 'mustRead' ? replacePage : openPage
  const { id, type, oddAnswercount, endtimingStop: endDate } = card
  if (type === questionnaire) return open('/pages/answerNotes/dati/dati', { id })
  if (type === vote) return open('/pages/answerNotes/toupiao/toupiao', { id, oddAnswercount, endDate })
  if (type === evaluation) return open('/pages/answerNotes/ceping/ceping', { id, endDate })
  const query = { id, oddAnswercount, endDate, answerCount: form === 'mustRead' ? card.answerCount : undefined }
  return Number(card.isShow) === 1
    ? open('/pages/answerNotes/one_ti_huixian/one_ti_huixian', query)
    : open('/pages/answerNotes/one_dati_article/one_dati_article', query)
}

/** The paper takes the place of a must-read page, and opens on top of search results. */
export async function startAnswer(card: ActivityCard, form: 'mustRead' | 'search') {
  const kind = card.type
  // Both ends belong to the window.
  const isInWindow = instantOf(card.time) <= serviceTime() && serviceTime() <= instantOf(card.endtimingStop)
  if (!isInWindow) return tellOutOfWindow(kind)
  const { noun, verb } = kinds[kind]
  // The callback ends only after the question is answered and the page call has settled, so the
  // hold spans both.
  await $fd.hold('startAnswer', async () => {
    const text = `您确定要开始${verb}吗？开始之后${noun}不可中断！返回自动提交`
    if (await ask({ title: '温馨提示？', text })) await openPaper(card, form)
  })
}

/** Where a tap on a card leads. */
export function openActivity(card: ActivityCard, mode: 'main' | 'search') {
  const { id, type, status, answerStatus, oddAnswercount, isStartShow } = card
  // Must come before the destructuring, which would throw on a type without an entry.
  if (!(type in kinds)) return
  const { verb, mustRead, result } = kinds[type]
  // Tested before the end of the activity, so results stay within reach after it has closed.
  if (answerStatus === AnswerStatus.completed)
    return result ? openPage(result, { id }) : tellUser('您已完成本次问卷!', '提示')
  if (answerStatus === AnswerStatus.none && status === QuizStatus.ended)
    return tellUser(`已过期，无法继续${verb}!`, '提示')
  const isBegunExam = answerStatus === AnswerStatus.begun && type === exam
  // Only an exam can be resumed. Any other kind that is begun but not completed ignores the tap.
  if (answerStatus !== AnswerStatus.none && !isBegunExam) return
  // A begun exam with nothing left to answer goes to its own page instead of back into the paper.
  if (isBegunExam && Number(oddAnswercount) <= 0)
    return openPage('/pages/answerNotes/one_dati_oks/one_dati_oks', {
      oddAnswercount: 0,
      tbQaId: id,
      endDate: card.endtimingStop,
    })
  // The whole card travels along to the must-read page.
  return mode === 'search' ? startAnswer(card, 'search') : openPage(mustRead, { id, isStartShow, toNextPage: card })
}
