/*
 * Gives the lawyer's workbench its list of conversations, leaving out those the lawyer began as a
 * member. Each time the page is shown, the own cases and the members' names are fetched
 * independently, and the computed list follows the store and the own ids.
 */
import { computed, shallowRef } from 'vue'
import { orNothing, rowsOf, wordless } from '@/common/http'
import { fetchOwnCases } from '@/components/consulting/cases'
import { onShow, storage } from '@/kit'
import { lawService } from '@/services/law/shared'
import { queryCaseMembers } from '@/services/law/workbench'
import { FrameKind } from '@/services/messages'
import { useIm } from '@/store/im'

declare module '@/kit/storage' {
  interface Stored {
    /** The ids of the consultations that a lawyer has asked for as a member. */
    ownLawCases: string[]
  }
}

/** The conversations with those who consult the lawyer. */
export function useConversations() {
  const im = useIm()
  // The ids kept from last time filter the list until the answer comes.
  const ownCases = shallowRef(storage.get('ownLawCases') ?? [])
  async function fetchOwn() {
    const cases = await orNothing(fetchOwnCases(lawService))
    // Without an answer the former ids stay in force.
    if (!cases) return
    ownCases.value = cases.map(({ id }) => String(id))
    storage.set('ownLawCases', ownCases.value)
  }

  async function fetchMembers() {
    const caseIds = im.lawGroupObj.lawList?.map(({ sid }) => sid) ?? []
    // An empty list gives 0, which skips the request and ends at the next check.
    const members = caseIds.length && (await orNothing(rowsOf(queryCaseMembers(caseIds), wordless)))
    if (!members) return
    const named = members.rows.map(({ userId, userName, avatar }) => ({ userId, name: userName, headImg: avatar }))
    storage.set('userInfoLaw', named)
    im.nameMembers(members.rows)
  }

  onShow(() => {
    void fetchOwn()
    void fetchMembers()
  })

  // Chats of another kind lose their picture in a copy, so the store's own objects stay unchanged.
  return computed(() =>
    (im.lawGroupObj.lawList ?? [])
      // This phone has begun those without a sender.
      .filter(({ fid, sid }) => fid && !ownCases.value.includes(String(sid)))
      .map(chat => (Number(chat.mtype) === FrameKind.law ? chat : { ...chat, headImg: '' })),
  )
}
