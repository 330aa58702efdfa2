import { computed, shallowRef } from 'vue'
import { isSame } from '@/common/texts'
import { Friendship, type Candidate, type DatingActivity, type Match } from '@/services/dating'
import { useHunlian } from '@/store/hunlian'
import { atActivity, hdmc_1, online, qsdx1, qslyA, type MatchSource } from './sources'

/** Where and with whom a match was made, as the choosers hand it back. */
export function useMatch() {
  const hunlian = useHunlian()
  const source = shallowRef<MatchSource>()
  const activity = shallowRef<DatingActivity>()
  const applicant = shallowRef<Candidate>()
  const isAtActivity = computed(() => source.value?.dict_key === atActivity)
  const isOnline = computed(() => source.value?.dict_key === online)

  /** An applicant belongs to their activity, and goes with it. */
  function chooseActivity(chosen?: DatingActivity) {
    if (!isSame(chosen?.id, activity.value?.id)) applicant.value = undefined
    activity.value = chosen
  }

  qslyA.on(({ data }) => {
    source.value = data
    chooseActivity(undefined)
  })
  hdmc_1.on(({ data }) => chooseActivity(data))
  qsdx1.on(({ data }) => (applicant.value = data))

  /** What is sent; or, as a text, what is still missing. */
  function matchOrLack(): Match | string {
    if (!source.value) return '请先选择牵手来源'
    const { id: joinHandSource, dict_desc: joinHandSourceText } = source.value
    const match = { makingFriendsStatus: Friendship.matched, joinHandSource, joinHandSourceText }
    if (!isAtActivity.value) return { ...match, objectUserId: isOnline.value ? hunlian.qianshouid : '' }
    if (!activity.value) return '请先选择活动名称'
    if (!applicant.value?.userId) return '请先选择牵手对象'
    const { id: activityId, activityName } = activity.value
    return { ...match, objectUserId: applicant.value.userId, activityId, activityName }
  }

  return { source, activity, applicant, isAtActivity, isOnline, matchOrLack }
}
