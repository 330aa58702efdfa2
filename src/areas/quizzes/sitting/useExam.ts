import { accepted, orNothing } from '@/common/http'
import { replacePage, storage } from '@/kit'
import {
  ExamStep,
  queryAttemptScore,
  queryExamPaper,
  QuizKind,
  submitExam,
  type QuizAnswerEntry,
} from '@/services/quizzes'
import { awardPoints } from '@/session/points'
import { requiredTest } from './answers'
import { examCountdown } from './clock'
import { sayAndWait, tellTimeUp, useHandIn, type HandInRules } from './useHandIn'
import { useSitting, type Way } from './useSitting'

export interface ExamQuery {
  id: string
  /** Attempts left before this one. */
  oddAnswercount?: string
  endDate?: string
  /** Attempts allowed. */
  answerCount?: string
}

function itemCodeFor(score: number) {
  if (score < 60) return 'WJCF00001'
  if (score < 80) return 'WJCF00002'
  if (score < 100) return 'WJCF00003'
  return score === 100 ? 'WJCF00004' : null
}

async function awardScore(id: string) {
  const score = await orNothing(accepted(queryAttemptScore(id), { failure: '' }))
  if (!score) return
  // The service wants to hear of each score, also where no item fits it or no name is known.
  await awardPoints(itemCodeFor(parseFloat(String(score.totalScore))), {
    wait: 2000,
    userName: storage.get('memName') ?? '',
  })
}

interface Variant {
  leaving: HandInRules['leaving']
  /** What has to be with the service before the exam is closed. */
  sendAhead?: () => Promise<unknown>
  /** The answers that the closing itself carries. */
  entries: () => QuizAnswerEntry[]
  /** In the variant's own unit. */
  timeLeft: () => number
  /** How long the button's success is shown. */
  buttonWait: number
}

/** What both kinds of exam share: the paper, the clock, the closing, the points and the way on. */
export function useExam(query: ExamQuery, { leaving, sendAhead, entries, timeLeft, buttonWait }: Variant) {
  const { id, endDate } = query
  const attemptsLeft = Number(query.oddAnswercount || 0) - 1

  const sitting = useSitting({
    kind: QuizKind.exam,
    endDate,
    countdown: examCountdown,
    async load() {
      const entity = (await accepted(queryExamPaper(id)))?.entity
      return { questions: entity?.tbQaExamQuestion, limit: entity?.answerTime }
    },
  })
  const startMinutes = () => Math.floor((sitting.allowed ?? 0) / 60)

  async function send(way: Way) {
    if (sendAhead) await sendAhead()
    const cut = sitting.limit && (startMinutes() - sitting.limit) * 60
    const submission = {
      actType: ExamStep.close,
      answerCount: attemptsLeft,
      oddTime: way === 'clock' ? cut : Math.max(timeLeft(), 0),
      tbQaExamQuestion: entries(),
    }
    return submitExam(id, submission, { isByMember: way !== 'clock' })
  }

  function openResult() {
    if (Number(query.answerCount) === 1) return replacePage('/pages/answerNotes/schoolReport/schoolReport', { id })
    const minutesLeft = Math.floor((sitting.secondsLeft ?? 0) / 60)
    return replacePage('/pages/answerNotes/one_dati_oks/one_dati_oks', {
      tim: sitting.limit ? startMinutes() - minutesLeft : Math.floor(sitting.used / 60),
      oddAnswercount: attemptsLeft,
      tbQaId: id,
      endDate,
    })
  }

  const handIn = useHandIn(sitting, {
    verb: '作答',
    leaving,
    repeated: '已经交过卷了',
    objection: () => requiredTest(sitting.problemList, sitting.answers),
    send,
    async announce(way) {
      if (way === 'clock') await tellTimeUp()
      void awardScore(id)
      if (way !== 'clock') await sayAndWait('交卷成功!', way === 'button' ? buttonWait : 1000)
    },
    openResult,
  })

  return { sitting, handIn }
}
