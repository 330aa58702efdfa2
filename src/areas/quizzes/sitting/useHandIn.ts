import { computed, onMounted, onScopeDispose, reactive, ref, shallowRef, watch } from 'vue'
import { CallError, dataOf, isInDoubt, tellFailure, unlessArrived, type Reply } from '@/common/http'
import { pause } from '@/common/pause'
import { ask, onBack, onReturn, replacePage, runFor, toast, topPage, usePage } from '@/kit'
import { warnBeforeClosing, watchNetwork, withdrawQuestions } from '@/kit'
import { showToast } from '@/session/access'
import { refreshListsSoon } from '../events'
import type { Sitting, Way } from './useSitting'

export interface HandInRules {
  /** What can't be gone on with afterwards. */
  verb: '作答' | '测评' | '投票'
  /** Why the button may not hand in yet. */
  objection: () => string | undefined
  send: (way: Way) => Promise<Reply>
  /** The service's words for a paper that it has already. */
  repeated?: string
  /** Where it has no words of its own for that: whether it has this one, though its answer was lost. */
  hasArrived?: () => Promise<boolean>
  /** Finds the service's reason in its words. */
  reasonIn?: (msg: string) => string
  /** Said when the member's own hand-in got no answer. After the clock's, the page itself offers to send again. */
  failure?: string
  /** Tells of the success, and resolves when it has been read. */
  announce: (way: Way) => Promise<unknown>
  openResult: (way: Way) => unknown
  /** Exams are left by handing in only. The others offer to quit. */
  leaving?: 'handsIn' | 'confirmsHandIn'
}

const never = () => Promise.resolve(false)

export function sayAndWait(text: string, ms = 1000) {
  toast(text)
  return pause(ms)
}

export const tellTimeUp = (text = '答题时间已到!系统已自动为您提交试卷') =>
  ask({ title: '提示', text, confirmText: '确定', cancelText: '' })

/** Hands a paper in once, whoever asks first: the button, the way out or the clock. A failure keeps every answer. */
export function useHandIn(sitting: Sitting, rules: HandInRules) {
  const page = usePage()
  const state = ref<'answering' | 'sending' | 'over'>(sitting.closedBy ? 'over' : 'answering')
  /** The last hand-in that came to nothing, with the service's reason if it gave one. It stands while the next is sent. */
  const failed = shallowRef<{ way: Way; refusal: string }>()
  /** The time is up, and the paper is still here. */
  const isStranded = computed(() => failed.value?.way === 'clock')
  const isLeaveAsked = ref(false)
  const isAtStake = () => sitting.problemList.length > 0 && state.value !== 'over'
  const isIdle = computed(() => isAtStake() && state.value !== 'sending')

  function end() {
    state.value = 'over'
    failed.value = undefined
    isLeaveAsked.value = false
  }

  let isAnnounced = false
  const goOn = () => isAnnounced && sitting.closedBy && rules.openResult(sitting.closedBy)
  // Another page may have come over this one just then, such as that of a new login.
  onReturn(() => (isStranded.value && !failed.value?.refusal ? strike() : goOn()))

  async function finish(way: Way) {
    await runFor(page, () => rules.announce(way))
    isAnnounced = true
    if (page.isOpen()) goOn()
    else refreshListsSoon()
  }

  const isRepeated = ({ code, msg }: Pick<Reply, 'code' | 'msg'>) => code === '1' && msg === rules.repeated

  function succeed(way: Way) {
    end()
    sitting.closedBy = way
    void finish(way)
  }

  /** After a hand-in whose answer was lost, the paper that the service has is this very one. Else another phone's was first. */
  function endRepeated(way: Way = 'button') {
    if (sitting.isInDoubt) return succeed(way)
    end()
    refreshListsSoon()
    void page.leave(rules.repeated)
  }

  async function deliver(way: Way) {
    const wasInDoubt = sitting.isInDoubt
    sitting.used = Math.min(sitting.elapsed, sitting.allowed ?? Infinity)
    sitting.isInDoubt = true
    try {
      await unlessArrived(dataOf(rules.send(way)), rules.hasArrived ?? never, { once: wasInDoubt })
    } catch (reason) {
      sitting.isInDoubt = wasInDoubt || isInDoubt(reason)
      if (reason instanceof CallError && isRepeated(reason)) return endRepeated(way)
      throw reason
    }
    succeed(way)
  }

  function refusalIn(reason: unknown) {
    if (!(reason instanceof CallError) || reason.outcome !== 'refused') return ''
    return rules.reasonIn?.(reason.msg) ?? reason.msg
  }

  async function handIn(way: Way) {
    if (!isIdle.value) return
    state.value = 'sending'
    try {
      await deliver(way)
    } catch (reason) {
      // The answer to a single question may have ended the paper meanwhile.
      if (isAtStake()) state.value = 'answering'
      const refusal = refusalIn(reason)
      // After a new login the member goes on as if the paper had not been handed in.
      const isOutdated = reason instanceof CallError && reason.outcome === 'outdated'
      if (way === 'clock' || !isOutdated) failed.value = { way, refusal }
      const failure = way === 'clock' ? undefined : rules.failure
      tellFailure(reason, { ms: 4000, refusal: refusal || failure, failure })
    }
  }

  async function confirmHandIn(way: Way) {
    const text = `交卷后，您将不可再继续${rules.verb}。`
    if (await ask({ title: '是否确认交卷？', text, cancelText: '继续答题', confirmText: '确定交卷' })) await handIn(way)
  }

  async function jiaojuan() {
    if (!isIdle.value) return
    const objection = rules.objection()
    if (objection) showToast(objection)
    else await confirmHandIn('button')
  }

  async function askToLeave() {
    if (!rules.leaving) isLeaveAsked.value = true
    else if (await ask({ title: '是否要退出答题？', text: '退出后，默认您提交本次考试。', prefersCancel: true }))
      await (rules.leaving === 'handsIn' ? handIn : confirmHandIn)('leaving')
  }

  async function askToGiveUp() {
    const state = sitting.isInDoubt ? '答卷可能已经提交成功，但没有收到回复' : '答卷还没有提交成功'
    const isLeaving = await ask({ text: `${state}，离开后答案不会保留。确定离开？`, prefersCancel: true })
    if (isLeaving && sitting.isInDoubt) refreshListsSoon()
    return isLeaving
  }

  onBack(() => {
    if (!isAtStake()) return true
    // Under the page of an ended login nothing can be handed in.
    if (!page.isOnTop()) return askToGiveUp()
    // Exams have no other way out, so a hand-in that failed must not hold anybody.
    if (isStranded.value || (failed.value && rules.leaving && isIdle.value)) return askToGiveUp()
    if (isIdle.value) void askToLeave()
    return false
  })
  warnBeforeClosing(isAtStake)

  function strike() {
    withdrawQuestions(page)
    isLeaveAsked.value = false
    void runFor(page, () => handIn('clock'))
  }
  /** The login has ended, and its page lies over the paper: what was sent now would be nobody's. */
  const isWithoutLogin = () => !!topPage.value?.cover
  // The clock waits for the answer to a hand-in that is on its way.
  const isDue = () => sitting.isTimeUp && isIdle.value && !isStranded.value && !isWithoutLogin()
  watch(isDue, isDue => isDue && strike())
  onScopeDispose(watchNetwork(isOnline => isOnline && isStranded.value && !isWithoutLogin() && strike()))

  // A reload may have come after the time ran out, or between the hand-in and its result.
  onMounted(() => {
    if (isDue()) strike()
    else if (sitting.closedBy === 'clock') void finish('clock')
    else if (sitting.closedBy) {
      isAnnounced = true
      goOn()
    }
  })

  function signOuts() {
    if (!isIdle.value) return
    end()
    void replacePage('/pages/answerNotes/answerNotes')
  }

  const stay = () => (isLeaveAsked.value = false)
  const isLocked = computed(() => !isIdle.value || sitting.isTimeUp)
  return reactive({
    state,
    failed,
    isStranded,
    isLocked,
    isLeaveAsked,
    jiaojuan,
    handIn,
    stay,
    signOuts,
    isRepeated,
    endRepeated,
  })
}

export type HandIn = ReturnType<typeof useHandIn>
