import { computed, shallowRef } from 'vue'
import { orNothing, rowsOf, wordless } from '@/common/http'
import { isSame } from '@/common/texts'
import { onShow, storage } from '@/kit'
import { careService } from '@/services/care/consultations'
import { OwnCaseFilter } from '@/services/consulting'
import { useIm } from '@/store/im'

declare module '@/kit/storage' {
  interface Stored {
    /** The consultations that a counsellor has asked for as a member, by their ids. */
    ownCareCases: string[]
  }
}

async function fetchOwnCases() {
  const ids: string[] = []
  for (let page = 1; ; page++) {
    const { rows, total = 0 } = await rowsOf(careService.queryMyCases(OwnCaseFilter.all, page), wordless)
    ids.push(...rows.map(({ id }) => String(id)))
    if (!rows.length || ids.length >= total) return ids
  }
}

/**
 * The conversations that the phone keeps, as one side of the care service lists them: a counsellor may be a member too.
 * Only the service tells the two apart; without its answer all of them are there.
 */
export function useConversations(side: 'member' | 'counsellor') {
  const im = useIm()
  const own = shallowRef(storage.get('ownCareCases'))

  onShow(async () => {
    if (!careService.expertId()) return
    own.value = await orNothing(fetchOwnCases())
    storage.set('ownCareCases', own.value)
  })

  const isOwn = (sid: string) => own.value?.some(id => isSame(id, sid))
  return computed(() => im.careObj.careList?.filter(({ sid }) => !own.value || isOwn(sid) === (side === 'member')))
}
