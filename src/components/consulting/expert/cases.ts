import { orNothing, type Reply } from '@/common/http'
import { during, toast } from '@/kit'
import { whose } from '@/kit/page'
import { CaseStatus, type ConsultingCase } from '@/services/consulting'

/** The tabs of an expert's consultation records. */
export const caseTabs: { label: string; status: CaseStatus | 0 }[] = [
  { label: '全部', status: 0 },
  { label: '咨询中', status: CaseStatus.goingOn },
  { label: '已完结', status: CaseStatus.ended },
]

/** The case of a chat. Where the service knows none, the expert is told so. */
export async function fetchChatCase(query: Promise<Reply<ConsultingCase | null | ''>>, { covers = false } = {}) {
  const page = whose()
  const reply = await orNothing(covers ? during(undefined, query) : query)
  if (reply?.isOk && reply.data && Object.keys(reply.data).length) return reply.data
  // Nobody has asked for it, so it is told on no other page.
  if (reply && page?.isOnTop()) toast('暂无咨询中的案件信息', { ms: 1000 })
}
