import { ref } from 'vue'
import { orNothing, rowsOf } from '@/common/http'
import { $M, type MemberRow } from '@/common/mappers'
import { pause } from '@/common/pause'
import type { RowsPage } from '@/components/list/usePagedList'
import { storage, toast } from '@/kit'
import {
  membersPerPage,
  queryAlike,
  queryFans,
  queryFollows,
  queryMoreAlike,
  queryRecommended,
  SearchBy,
  searchMembers,
  type SpecialQuery,
} from '@/services/dating'
import { birthOf } from '../birth'
import { ownAccount } from '../own'
import { agesNear, storedGap } from '../search/conditions'

export const Mode = { usual: 0, age: 1, interests: 2, starSign: 3, custom: 4 }
const [recommended, fans] = [0, 1]
export const followed = 2
/** Gives a first visit's registration the time to arrive. */
const headStart = 500

async function specialQueryOf(mode: number): Promise<SpecialQuery> {
  if (mode === Mode.interests) return { zhiqv: '呵呵', searchType: SearchBy.interests }
  if (mode === Mode.starSign) return { xingzuo: '呵呵', searchType: SearchBy.starSign }
  const account = await orNothing(ownAccount())
  const { beginAge, endAge } = agesNear(birthOf(account?.id_card)?.age, storedGap())
  return { beginAge: String(beginAge), endAge: String(endAge), searchType: SearchBy.age }
}

const isSpecial = (mode: number) => mode !== Mode.usual && mode !== Mode.custom

/** Which members the home lists: the recommended ones in one of five modes, the fans, or the followed. */
export function useMembers() {
  const mode = ref(Mode.usual)
  const subTab = ref(recommended)

  /** Once a search is stored, it takes the place of the usual recommendation. */
  function choose(wanted: number, wantedTab = recommended) {
    const plain = wantedTab === recommended && storage.get('searchtiaojian') ? Mode.custom : Mode.usual
    mode.value = isSpecial(wanted) ? wanted : plain
    subTab.value = wantedTab
    storage.set('active_top', mode.value)
  }

  /** The search page chooses its mode through the phone's storage. */
  function takeStoredMode() {
    const stored = storage.get('active_top')
    if (stored || subTab.value === recommended) choose(stored || mode.value)
  }

  async function fetchRecommended(page: number) {
    if (isSpecial(mode.value)) {
      const query = await specialQueryOf(mode.value)
      return page === 1 ? rowsOf(queryAlike(query)) : rowsOf(queryMoreAlike(query, page))
    }
    const record = storage.get('searchtiaojian')
    await pause(headStart)
    return rowsOf(record ? searchMembers(record, page) : queryRecommended(page))
  }

  async function fetchRows(page: number) {
    if (subTab.value !== recommended) {
      const { rows } = await rowsOf(subTab.value === fans ? queryFans(page) : queryFollows(page))
      return rows.map($M.h_wdfs_list)
    }
    const asked = mode.value
    const { rows } = await fetchRecommended(page)
    if (page === 1 && !rows.length && asked === mode.value) toast('没有数据！', { ms: 1500 })
    return rows.map($M.h_tuijian_list)
  }

  /** A short first page ends the list; after that only an empty one does. */
  async function load(page: number): Promise<RowsPage<MemberRow>> {
    const rows = await fetchRows(page)
    return { rows, isLast: page === 1 && rows.length < membersPerPage }
  }

  takeStoredMode()
  return { mode, subTab, choose, takeStoredMode, load }
}
