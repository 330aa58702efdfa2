import { accepted } from '@/common/http'
import { searchRecordReload } from '@/components/consulting/events'
import { ask, openPage, toast, usePage } from '@/kit'
import { finishCase, queryHasReply } from '@/services/law/consultations'

/** Ends the member's consultation: by its evaluation where a lawyer has answered. */
export function useEnding(caseId: string) {
  const page = usePage()
  return async () => {
    if (Number(await accepted(queryHasReply(caseId))) === 1)
      return openPage('/pages/legalService_client/appraise/appraiseChange', { id: caseId })
    if (!(await ask({ title: '提示', text: '确定结束咨询吗？' }))) return
    await accepted(finishCase(caseId))
    toast('案件已结束', { success: true })
    searchRecordReload.emit(true)
    await page.leave()
  }
}
