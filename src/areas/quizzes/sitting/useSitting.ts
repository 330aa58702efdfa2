import { computed, onScopeDispose, reactive, ref, toRefs } from 'vue'
import { keepDraft, onForeground, recordIn, usePage, useScroll } from '@/kit'
import type { Id, Numeric, QuizOption } from '@/services/quizzes'
import type { QuizKind } from '@/services/quizzes'
import { tellOutOfWindow } from '../activities'
import { instantOf } from '../texts'
import { valuesAt, withAnswer, type Answers, type Values } from './answers'
import type { Countdown } from './clock'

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

interface Draft<Question, Extra> {
  problemList: Question[]
  extra: Extra | undefined
  limit: number
  /** The seconds that the countdown started from. */
  allowed: number | undefined
  askedAt: number
  startedAt: number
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

/**
 * One go at a paper: its questions, the answers and the clock. All of it outlives a reload, the paper too, since
 * asking for that again would begin another attempt.
 */
export function useSitting<Question extends Asked, Extra = Id>(terms: Terms<Question, Extra>) {
  const page = usePage()
  const scroll = useScroll()
  const draft = reactive<Draft<unknown, unknown>>({
    problemList: [],
    extra: undefined,
    limit: 0,
    allowed: undefined,
    askedAt: 0,
    startedAt: 0,
    answers: [],
    selectIndex: 0,
    sentCount: 0,
    used: 0,
    isInDoubt: false,
    closedBy: undefined,
  }) as Draft<Question, Extra>
  Object.assign(draft, recordIn(keepDraft(() => JSON.stringify(draft))))

  // Browsers slow the timers of a hidden tab, so the time is read, never counted.
  const now = ref(Date.now())
  const readTime = () => (now.value = Date.now())
  const timer = setInterval(readTime, 200)
  onScopeDispose(() => clearInterval(timer))
  onForeground(readTime)
  const elapsed = computed(() =>
    draft.closedBy ? draft.used : Math.max(Math.floor((now.value - draft.startedAt) / 1000), 0),
  )

  /** Whether there is a paper to answer. */
  async function open() {
    if (draft.problemList.length) return true
    const askedAt = Date.now()
    const end = instantOf(terms.endDate)
    if (askedAt > end) {
      tellOutOfWindow(terms.kind)
      void page.leave()
      return false
    }
    const { questions, limit, extra } = await terms.load()
    if (!Array.isArray(questions) || !questions.length) return false
    draft.limit = Number(limit) || 0
    draft.allowed = draft.limit ? terms.countdown(draft.limit, askedAt, end) : undefined
    draft.askedAt = askedAt
    draft.startedAt = readTime()
    draft.extra = extra
    draft.problemList = questions.map(question => ({ ...question, tbItem: question.tbItem ?? [] }))
    return true
  }

  const sitting = reactive({
    ...toRefs(draft),
    elapsed,
    secondsLeft: computed(() => (draft.allowed === undefined ? undefined : Math.max(draft.allowed - elapsed.value, 0))),
    // 00:00 stands for a second of its own.
    isTimeUp: computed(() => draft.allowed !== undefined && elapsed.value > draft.allowed),
    open,
    valuesAt: (position: number) => valuesAt(draft.answers, position),
    answer(position: number, values: Values) {
      draft.answers = withAnswer(draft.answers, position, values)
    },
    show(position: number) {
      draft.selectIndex = position
      void scroll.toTop()
    },
  })
  return sitting as Omit<typeof sitting, keyof typeof draft> & typeof draft
}

export type Sitting<Question extends Asked = Asked> = ReturnType<typeof useSitting<Question, unknown>>
