import { computed, onScopeDispose, reactive, ref, toRefs } from 'vue'
import type { Numeric } from '@/common/records'
import { keepDraft, onForeground, recordIn, serviceTime, usePage, useScroll } from '@/kit'
import type { QuizKind, QuizOption } from '@/services/quizzes'
import { tellOutOfWindow } from '../activities'
import { instantOf } from '../texts'
import { valuesAt, withAnswer, type Answers, type Values } from './answers'
import { inTime, type Countdown } from './clock'

/** What sets a hand-in off. */
export type Way = 'button' | 'leaving' | 'clock'

interface Asked {
  tbItem: QuizOption[]
  isMust?: Numeric
}

interface Terms<Question, Extra> {
  kind: QuizKind
  endDate?: string
  countdown: Countdown
  /** `limit` is in minutes. `extra` is whatever else the page needs of the paper. */
  load: () => Promise<{ questions?: Question[]; limit?: Numeric; extra?: Extra }>
}

interface Paper<Question, Extra> {
  problemList: Question[]
  extra: Extra | undefined
  limit: number
  /** The seconds after which it is handed in by itself. */
  allowed: number | undefined
  askedAt: number
  startedAt: number
}

interface Progress {
  answers: Answers
  selectIndex: number
  /** How many questions were sent by themselves. */
  sentCount: number
  /** The seconds that the latest hand-in reported. */
  used: number
  /** A hand-in has gone out, and nobody knows what became of it. */
  isInDoubt: boolean
  closedBy: Way | undefined
}

/** Outlives a reload. */
function kept<Draft extends object>(name: string, fresh: Draft) {
  const draft = reactive(fresh)
  Object.assign(draft, recordIn(keepDraft(() => JSON.stringify(draft), name)))
  return draft as Draft
}

/**
 * One go at a paper: its questions, the answers and the clock. All of it outlives a reload, the paper too, since
 * asking for that again would begin another attempt.
 */
export function useSitting<Question extends Asked, Extra = Numeric>(terms: Terms<Question, Extra>) {
  const page = usePage()
  const scroll = useScroll()
  const paper = kept<Paper<Question, Extra>>('paper', {
    problemList: [],
    extra: undefined,
    limit: 0,
    allowed: undefined,
    askedAt: 0,
    startedAt: 0,
  })
  // Apart from the paper, which is long and stays as it is.
  const progress = kept<Progress>('progress', {
    answers: [],
    selectIndex: 0,
    sentCount: 0,
    used: 0,
    isInDoubt: false,
    closedBy: undefined,
  })

  // Browsers slow the timers of a hidden tab, so the time is read, never counted.
  const now = ref(Date.now())
  const readTime = () => (now.value = Date.now())
  const timer = setInterval(readTime, 200)
  onScopeDispose(() => clearInterval(timer))
  onForeground(readTime)
  const elapsed = computed(() =>
    progress.closedBy ? progress.used : Math.max(Math.floor((now.value - paper.startedAt) / 1000), 0),
  )

  /** Whether there is a paper to answer. */
  async function open() {
    if (paper.problemList.length) return true
    const askedAt = Date.now()
    const end = instantOf(terms.endDate)
    if (serviceTime(askedAt) > end) {
      tellOutOfWindow(terms.kind)
      void page.leave()
      return false
    }
    const { questions, limit, extra } = await terms.load()
    if (!Array.isArray(questions) || !questions.length) return false
    paper.limit = Number(limit) || 0
    paper.askedAt = askedAt
    paper.startedAt = readTime()
    // The answer itself may be the first to tell how wrong the phone's clock is.
    const [asked, arrived] = [serviceTime(askedAt), serviceTime(paper.startedAt)]
    paper.allowed = inTime(terms.countdown(paper.limit, asked, end), asked, end, arrived)
    paper.extra = extra
    paper.problemList = questions.map(question => ({ ...question, tbItem: question.tbItem ?? [] }))
    return true
  }

  const sitting = reactive({
    ...toRefs(paper),
    ...toRefs(progress),
    elapsed,
    /** Shown where the paper itself has a limit. */
    secondsLeft: computed(() =>
      paper.limit && paper.allowed !== undefined ? Math.max(paper.allowed - elapsed.value, 0) : undefined,
    ),
    // 00:00 stands for a second of its own.
    isTimeUp: computed(() => paper.allowed !== undefined && elapsed.value > paper.allowed),
    open,
    valuesAt: (position: number) => valuesAt(progress.answers, position),
    answer(position: number, values: Values) {
      progress.answers = withAnswer(progress.answers, position, values)
    },
    show(position: number) {
      progress.selectIndex = position
      void scroll.toTop()
    },
  })
  return sitting as Omit<typeof sitting, keyof typeof paper | keyof typeof progress> & typeof paper & typeof progress
}

export type Sitting<Question extends Asked = Asked> = ReturnType<typeof useSitting<Question, unknown>>
