import type { Numeric } from '@/common/records'
import type { ActivityCardItem } from '@/components/benefits/activityCards'
import { openPage } from '@/kit'
import { Zone } from '@/services/benefits'

/** The favourites have tabs for the union's and the merchants' zone only: what is for the staff stands with the union's. */
export const favouritesTabFor = (zone: string) => String(Number(zone) === Zone.merchant ? Zone.merchant : Zone.union)

/** `types` is the zone, as the favourites want to know it. */
export function openActivity(
  { activitiesId, hxFlag }: Pick<ActivityCardItem, 'activitiesId' | 'hxFlag'>,
  types: Numeric,
) {
  const path = hxFlag === 1 ? '/pages/puhui/hdyh_article/hdyh_article' : '/pages/puhui/zg_article/zg_article'
  return openPage(path, { detailId: activitiesId, types })
}
