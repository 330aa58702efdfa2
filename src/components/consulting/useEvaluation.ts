import { computed, ref, shallowRef } from 'vue'
import { accepted, orNothing, recordOf, wordless, type CallTexts } from '@/common/http'
import { onShow } from '@/kit'
import type { CaseEvaluation, ConsultingService } from '@/services/consulting'
import { appraiseShow, caseReload } from './events'
import { isStarless } from './wording'

/**
 * A case's evaluation: asked for at once, or whenever the page shows, and again when one is saved. `isEvaluated` is undefined
 * until it is known.
 */
export function useEvaluation(
  service: ConsultingService,
  caseId: string,
  { texts = wordless, onEachShow = false }: { texts?: CallTexts; onEachShow?: boolean } = {},
) {
  const isEvaluated = ref<boolean>()
  const evaluation = shallowRef<CaseEvaluation>()

  async function check() {
    const answer = await orNothing(accepted(service.queryIsEvaluated(caseId), texts))
    if (answer?.result === undefined) return
    isEvaluated.value = Number(answer.result) === 1
    if (isEvaluated.value)
      evaluation.value = (await orNothing(recordOf(service.queryEvaluation(caseId), texts))) ?? evaluation.value
  }

  if (onEachShow) onShow(check)
  else void check()
  appraiseShow.on(check)
  caseReload.on(check)
  /** A counsellor's ending is kept as an evaluation without stars. The member's own may still follow. */
  const mayEvaluate = computed(
    () => isEvaluated.value === false || (!!evaluation.value && isStarless(evaluation.value)),
  )
  return { isEvaluated, evaluation, mayEvaluate }
}
