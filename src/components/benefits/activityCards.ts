import { codeOf, entryFor } from '@/common/records'
import { $test } from '@/common/validators'
import { Zone, type BenefitActivity } from '@/services/benefits'

export interface ActivityCardItem {
  activitiesId: string
  title: string
  litpic: string
  /** The union that gives the coupons, and the merchant that takes them. */
  fq: string
  sj: string
  /** The activity, on a card that bears the merchant's name. */
  name: string
  times: string
  /** The union behind an activity without coupons, and its period. */
  fbgh: string
  hdtime: string
  hxFlag: number
  unitType: Zone
}

/** A tag for texts of a record's fields: one that the service left out stays blank. */
export const words = (texts: TemplateStringsArray, ...values: unknown[]) =>
  String.raw({ raw: texts }, ...values.map(value => value ?? ''))

export const dayOf = (time?: string | null) => $test.data_time(time ?? '') ?? ''
export const daysOf = ({ beginTime, endTime }: BenefitActivity, between: string) =>
  dayOf(beginTime) + between + dayOf(endTime)

export const unionCard = (row: BenefitActivity, times = words`${row.beginTime}-${row.endTime}`): ActivityCardItem => ({
  activitiesId: row.activityId,
  title: row.activityName,
  litpic: row.wapPicAddr,
  fq: row.publishLaborun,
  sj: row.verificationMerchantName,
  name: row.activityName,
  times,
  fbgh: row.publishLaborun,
  hdtime: times,
  hxFlag: Number(row.hxFlag),
  unitType: codeOf(row.unitType),
})

export const merchantCard = (row: BenefitActivity, times?: string): ActivityCardItem => ({
  ...unionCard(row, times),
  title: row.verificationMerchantName,
})

/** What a card says under its title. */
type CardLines = (item: ActivityCardItem) => string[]

const couponLines = ({ fq, sj, times }: ActivityCardItem, namesMerchant = !!sj) => [
  words`发券单位：${fq}`,
  ...(namesMerchant ? [words`核销商家：${sj}`] : []),
  words`活动时间：${times}`,
]
const plainLines: CardLines = ({ fbgh, hdtime }) => [words`发布工会：${fbgh}`, words`活动时间：${hdtime}`]

/** In the union zone. */
export const activityList: CardLines = item => couponLines(item)
/** In the merchant zone. */
export const activity2List2: CardLines = ({ name, times }) => [words`活动名称：${name}`, words`活动时间：${times}`]
/** In the staff zone, where not every activity has coupons. */
export const activity3List3: CardLines = item => (item.hxFlag === 1 ? couponLines(item) : plainLines(item))

const zoneLines: Record<Zone, CardLines> = {
  [Zone.union]: item => couponLines(item, true),
  [Zone.merchant]: activity2List2,
  [Zone.staff]: item => (item.hxFlag === 1 ? couponLines(item, true) : plainLines(item)),
}
/** Where the zones are mixed. */
export const aList: CardLines = item => entryFor(zoneLines, item.unitType)?.(item) ?? []
