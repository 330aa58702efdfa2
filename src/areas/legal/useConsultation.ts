import { shallowRef } from 'vue'
import { accepted, answered, orNothing, recordOf } from '@/common/http'
import { isSame } from '@/common/texts'
import { useGroupChat } from '@/components/chat'
import { onNetworkBack } from '@/components/consulting/followCase'
import { useSpeakers } from '@/components/consulting/speakers'
import { mention, storage, toast, usePage } from '@/kit'
import type { ConsultingCase } from '@/services/consulting'
import { lawService } from '@/services/law/shared'
import { queryGroupIdBySid, type ChatGroup } from '@/services/messages'
import { useIm } from '@/store/im'
import { beginningKey, createOnce, creationOf, makeGroup, type Beginning, type NewCase } from './beginnings'
import { fetchTeam } from './lawyers'

const isStanding = ({ group }: Beginning) => group === 'made' || group === 'greeted'

/** Only of a case that has just been made the lawyers are known. */
type Opening = Omit<NewCase, 'tids'> & Partial<NewCase>

/** The member's side of a consultation: its group, its people, its details and its end. */
export function useConsultation({ caseId, caseName, anonymous, tids }: Opening) {
  const page = usePage()
  const im = useIm()
  const group = shallowRef<ChatGroup>()
  const details = shallowRef<ConsultingCase | null>()
  const key = beginningKey()
  /** The first line of a new case is its description: until it has gone, nobody writes another. */
  const address = shallowRef<ChatGroup>()
  const chat = useGroupChat(caseId, address)
  const { participants, fetchParticipants, speakerOf } = useSpeakers(chat, caseId)

  async function fetchDetails() {
    details.value = await accepted(lawService.queryCase(caseId), { refusal: '暂无咨询中的案件信息' })
  }

  function beginning(): Beginning | undefined {
    const begun = storage.get(key)
    if (isSame(begun?.caseId, caseId)) return begun
    // A phone with lines of the case has made its group, whatever the page is told after a reload.
    return tids && !im.conversation('law', caseId) ? { caseId, tids } : undefined
  }

  async function create({ tids }: Beginning) {
    const reply = await makeGroup({ caseId, caseName, anonymous, tids })
    if (!reply.isOk) return page.leave(reply.msg)
    group.value = await recordOf(Promise.resolve(reply))
    toast('发起成功!', { success: true, ms: 800 })
  }

  /** The group of a case, which a new one may not have yet. A busy centre refuses too, and would make a second group. */
  async function find(isMade: boolean) {
    const reply = await answered(queryGroupIdBySid(caseId))
    if (isMade && !reply.isOk) {
      await page.leave(reply.msg)
      // Where there is none, this is the only way on.
      return mention('可在“我的咨询记录”中结束咨询')
    }
    if (isMade || (reply.isOk && reply.data?.id)) group.value = await recordOf(Promise.resolve(reply))
  }

  /** A case that was never named to this phone. Unless it was begun elsewhere, only its lawyers can tell who is in it. */
  async function adopted(): Promise<Beginning | undefined> {
    if (storage.get(key)?.caseId !== '' || im.conversation('law', caseId)) return undefined
    await find(false)
    if (group.value) return void storage.remove(key)
    const tids = (await fetchTeam(caseId)).map(({ userId }) => userId)
    // The form may have heard of its case meanwhile.
    await creationOf(caseId)
    return beginning() ?? (tids.length ? { caseId, tids } : undefined)
  }

  async function join() {
    const detailsArrival = orNothing(fetchDetails())
    await creationOf(caseId)
    const begun = beginning() ?? (await adopted())
    const isMade = !begun || isStanding(begun)
    // The service knows a new case's people once they have their group.
    let peopleArrival = isMade ? fetchParticipants() : undefined
    if (!group.value && (isMade || begun.group)) await find(isMade)
    if (!group.value && !isMade) await createOnce(caseId, () => create(begun))
    if (!group.value) return
    peopleArrival ??= fetchParticipants()
    const isGreeted = !begun || begun.group === 'greeted'
    if (!isGreeted) await detailsArrival
    address.value = group.value
    if (!isGreeted) {
      await chat.greet(details.value?.context || `我想咨询有关${caseName}方面的问题,希望收到大家的回复。`)
      storage.set(key, { ...begun, group: 'greeted' })
    }
    await peopleArrival
  }

  let isJoining = false
  async function joinOnce() {
    if (isJoining || (group.value && participants.value.length)) return
    isJoining = true
    await orNothing(join())
    isJoining = false
  }
  void joinOnce()
  onNetworkBack(joinOnce)

  const { mayWrite } = chat
  chat.mayWrite = () => {
    const may = mayWrite()
    if (!may) void joinOnce()
    return may
  }
  const begun = beginning()
  Object.assign(chat, { isNew: !!begun && begun.group !== 'greeted' })
  return { chat, group, details, speakerOf }
}
