import { ref, shallowRef, watch } from 'vue'
import { accepted, answered, orNothing, recordOf } from '@/common/http'
import { useGroupChat } from '@/components/chat'
import { storage, toast, usePage } from '@/kit'
import type { ConsultingCase } from '@/services/consulting'
import { finishCase, queryHasReply, type CaseParticipant } from '@/services/law/consultations'
import { lawService } from '@/services/law/shared'
import { createGroup, queryGroupIdBySid, type ChatGroup } from '@/services/messages'
import { useIm } from '@/store/im'
import { fetchParticipants } from './lawyers'

interface Opening {
  caseId: string
  caseName: string
  /** 1 anonymous. */
  anonymous: number
  /** The user ids of the lawyers, for a case that has just been made. */
  tids?: string | string[]
}

/** The member's side of a consultation: its group, its people, its details and its end. */
export function useConsultation({ caseId, caseName, anonymous, tids }: Opening) {
  const page = usePage()
  const im = useIm()
  const group = shallowRef<ChatGroup>()
  const details = shallowRef<ConsultingCase | null>()
  const participants = ref<CaseParticipant[]>([])
  const chat = useGroupChat(caseId, group)

  async function fetchDetails() {
    details.value = await accepted(lawService.queryCase(caseId), { refusal: '暂无咨询中的案件信息' })
  }
  async function fetchPeople() {
    participants.value = await fetchParticipants(caseId)
  }

  async function create(lawyerIds: string | string[], detailsArrival: Promise<unknown>) {
    const members = [lawyerIds, storage.get('userId')].flat().join(',')
    const reply = await answered(
      createGroup({ name: caseName, sid: caseId, tids: members, mtype: anonymous === 1 ? 33 : 32 }),
    )
    if (!reply.isOk) return page.leave(reply.msg)
    group.value = await recordOf(Promise.resolve(reply))
    toast('发起成功!', { success: true, ms: 800 })
    await detailsArrival
    chat.greet(details.value?.context || `我想咨询有关${caseName}方面的问题,希望收到大家的回复。`)
  }

  async function join() {
    const detailsArrival = orNothing(fetchDetails())
    const peopleArrival = orNothing(fetchPeople())
    if (group.value) return
    // After a reload the page is still told to begin the case, but its group must not be made twice.
    const hasGroup = !!im.conversation('law', caseId)
    if (tids && !hasGroup) return create(tids, detailsArrival)
    const reply = await answered(queryGroupIdBySid(caseId))
    if (reply.isOk) return void (group.value = await recordOf(Promise.resolve(reply)))
    if (hasGroup) return page.leave(reply.msg)
    // A case whose group was never made could neither be talked about nor ended.
    await peopleArrival
    const lawyerIds = participants.value.filter(({ userName }) => !userName).map(({ userId }) => userId)
    return lawyerIds.length ? create(lawyerIds, detailsArrival) : page.leave(reply.msg)
  }

  async function end() {
    if (Number(await accepted(queryHasReply(caseId))) === 1)
      return page.open('/pages/legalService_client/appraise/appraiseChange', { id: caseId })
    if (!(await page.ask({ title: '提示', text: '确定结束咨询吗？' }))) return
    await accepted(finishCase(caseId))
    toast('案件已结束', { success: true })
    await page.leave()
  }

  let isJoining = false
  async function joinOnce() {
    if (isJoining || (group.value && participants.value.length)) return
    isJoining = true
    await orNothing(join())
    isJoining = false
  }
  void joinOnce()
  // What a lost network has kept from the page comes with the next connection.
  watch(
    () => im.IsOpen,
    isOpen => isOpen && joinOnce(),
  )

  return { chat, group, details, participants, end }
}
