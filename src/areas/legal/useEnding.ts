import { accepted, answered, dataOf, unlessArrived } from '@/common/http'
import { searchRecordReload } from '@/components/consulting/events'
import { ask, openPage, toast, usePage } from '@/kit'
import { CaseStatus } from '@/services/consulting'
import { finishCase, queryHasReply } from '@/services/law/consultations'
import { lawService } from '@/services/law/shared'

const endings: number[] = [CaseStatus.solved, CaseStatus.unsolved, CaseStatus.ended]

/** Ends the member's consultation: by its evaluation where a lawyer has answered. */
export function useEnding(caseId: string) {
  const page = usePage()
  // A lawyer may have ended it first, or the answer was lost.
  const isEnded = async () => endings.includes(Number((await dataOf(lawService.queryCase(caseId)))?.status))
  return async () => {
    if (Number(await accepted(queryHasReply(caseId))) === 1)
      return openPage('/pages/legalService_client/appraise/appraiseChange', { id: caseId })
    if (!(await ask({ title: '提示', text: '确定结束咨询吗？' }))) return
    await answered(unlessArrived(dataOf(finishCase(caseId)), isEnded, { once: true }))
    toast('案件已结束', { success: true })
    searchRecordReload.emit(true)
    await page.leave()
  }
}
