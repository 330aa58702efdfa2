import { onScopeDispose, ref, watch } from 'vue'
import { answered, dataOf, orNothing, recordOf } from '@/common/http'
import { appraiseShow } from '@/components/consulting/events'
import { during, toast, usePage } from '@/kit'
import { careService } from '@/services/care/consultations'
import type { CaseEvaluation, ConsultingCase } from '@/services/consulting'
import { isMe } from '@/services/whoIsHere'

/** The case behind a member's chat. Its evaluation ends it. */
export function useOwnCase(caseId: string) {
  const details = ref<ConsultingCase>()
  /** Nothing for a case that somebody else has made. */
  const isEvaluated = ref<boolean | undefined>(false)
  const evaluation = ref<Partial<CaseEvaluation>>({})
  let isLeft = false
  onScopeDispose(() => (isLeft = true))

  /** Waits until the page is in front: the form over it still says that the evaluation has arrived. */
  const isEndUntold = ref(false)
  const { isOnTop } = usePage()
  watch(
    () => isEndUntold.value && isOnTop(),
    isDue => {
      if (!isDue) return
      isEndUntold.value = false
      toast('咨询已结束')
    },
  )

  async function checkEvaluation() {
    const answer = await orNothing(dataOf(careService.queryIsEvaluated(caseId)))
    if (!answer || isLeft) return
    isEvaluated.value = Number(answer.result) === 1
    if (!isEvaluated.value) return
    isEndUntold.value = true
    const given = await orNothing(recordOf(careService.queryEvaluation(caseId), { refusal: '网络错误,请重试' }))
    evaluation.value = given ?? {}
  }

  /** False when it did not come. */
  async function fetchCase(loadingText?: string) {
    const call = orNothing(answered(recordOf(careService.queryCase(caseId), { refusal: '暂无案件信息' })))
    const found = await (loadingText ? during(loadingText, call) : call)
    if (!found) return false
    details.value = found
    if (isMe(found.createUser)) void checkEvaluation()
    else isEvaluated.value = undefined
    return true
  }

  appraiseShow.on(checkEvaluation)
  return { details, isEvaluated, evaluation, fetchCase }
}
