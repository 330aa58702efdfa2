import type { ActivityCardItem } from '@/components/benefits/activityCards'
import { openPage } from '@/kit'

/** `types` is the tab of the favourites that the activity would land in. */
export function openActivity(
  { activitiesId, hxFlag }: Pick<ActivityCardItem, 'activitiesId' | 'hxFlag'>,
  types: string | number,
) {
  const path = hxFlag === 1 ? '/pages/puhui/hdyh_article/hdyh_article' : '/pages/puhui/zg_article/zg_article'
  return openPage(path, { detailId: activitiesId, types })
}
