import { computed, shallowRef, watch } from 'vue'
import { orNothing } from '@/common/http'
import { fetchOwnCases } from '@/components/consulting/cases'
import { onShow, storage } from '@/kit'
import { careService } from '@/services/care/consultations'
import { FrameKind } from '@/services/messages'
import { useIm } from '@/store/im'

declare module '@/kit/storage' {
  interface Stored {
    /** Who counsels in the consultations that the user has asked for as a member, by their ids. */
    ownCareCases: Record<string, string>
  }
}

async function fetchCounsellors() {
  const cases = await fetchOwnCases(careService)
  return Object.fromEntries(cases.map(({ id, doctorName }) => [id, doctorName ?? '']))
}

/**
 * The conversations that the phone keeps, as one side of the care service lists them: a counsellor may be a member too.
 * Without the service's answer all of them are there.
 */
export function useConversations(side: 'member' | 'counsellor') {
  const im = useIm()
  const own = shallowRef(storage.get('ownCareCases'))
  const isAnonymous = ({ mtype }: { mtype: unknown }) => Number(mtype) === FrameKind.anonymousCare
  /** On a new phone the counsellor of an anonymous member is filed as somebody anonymous. */
  const hidesCounsellor = computed(() => side === 'member' && !!im.careObj.careList?.some(isAnonymous))

  async function fetchOwn() {
    if (!careService.expertId() && !hidesCounsellor.value) return
    own.value = await orNothing(fetchCounsellors())
    storage.set('ownCareCases', own.value)
  }
  onShow(fetchOwn)
  watch(hidesCounsellor, fetchOwn)

  const isOnSide = ({ sid }: { sid: string }) =>
    !own.value || !careService.expertId() || sid in own.value === (side === 'member')
  return computed(() =>
    im.careObj.careList
      ?.filter(isOnSide)
      .map(chat => (isAnonymous(chat) && own.value?.[chat.sid] ? { ...chat, name: own.value[chat.sid] } : chat)),
  )
}
