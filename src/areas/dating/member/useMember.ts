import { ref } from 'vue'
import { accepted, answered, dataOf, orNothing, rowsOf, wordless } from '@/common/http'
import { $fd } from '@/common/oneTap'
import { usePagedList } from '@/components/list/usePagedList'
import { onReachBottom, onShow, usePage } from '@/kit'
import { follow, queryMemberDetail, queryMemberMoods, unfollow, unfollowLegacy } from '@/services/dating'
import { showToast } from '@/session/access'
import { isact } from '../events'
import { mayFollow } from '../gates'
import { like, openComments } from '../moods/actions'

/** Another member's profile, and whether the user follows them. */
export function useMember(id: string) {
  const page = usePage()
  /** 0 or 1; any other value offers neither to follow nor to stop. */
  const followFlag = ref<number>()
  const changes = ref(0)
  let [questions, follows] = [0, 0]

  async function load() {
    const question = ++questions
    const { isOk, data } = await answered(queryMemberDetail(id))
    // A renewal that fails leaves what is shown.
    if (!isOk && followFlag.value === undefined) await page.leave('加载失败，请稍后重试!', { wait: 2000 })
    if (!isOk || !data?.tsUserDetailD) return undefined
    // An answer from before the last change may come after it.
    if (question === questions) followFlag.value = Number(data.tsUserDetailD.isFllowEachOther ?? NaN)
    return data
  }

  const startFollowing = () =>
    $fd.hold(`clickfollow ${id}`, async () => {
      if (!(await mayFollow())) return
      follows++
      await accepted(follow(id), { refusal: ({ msg }) => msg || '暂无信息反馈!', ms: 4000 })
      showToast('关注成功')
      followFlag.value = 1
      changes.value++
      isact.emit({ data: 1, id })
    })

  async function stopLegacy() {
    const known = follows
    await dataOf(unfollowLegacy(id))
    // Who follows again by then must not hear otherwise.
    if (known !== follows) return
    showToast('取消关注成功')
    changes.value++
  }

  const stopFollowing = (reload: () => Promise<void>) =>
    $fd.hold(`clickfollow ${id}`, async () => {
      // The first generation of the service may hold the follow, too. Nobody waits for it.
      void orNothing(stopLegacy())
      await accepted(unfollow(id))
      showToast('取消关注成功')
      isact.emit({ data: 2, id })
      // Until then the page offers to stop once more.
      await reload()
    })

  return { load, changes, followFlag, startFollowing, stopFollowing }
}

/** The member's posts. The page keeps them, and doesn't show them at present. */
export function useMemberMoods(id: string) {
  const fetchPage = (page: number) => orNothing(rowsOf(queryMemberMoods(id, page), wordless))
  const { rows, reload, loadMore } = usePagedList(fetchPage, { size: 5, endsBy: 'emptyPage' })
  onShow(reload)
  onReachBottom(loadMore)
  return { moods: rows, like, openComments }
}
