import { homeRegion } from '@/components/form/regions'
import type { Option } from '@/components/form/rows'
import { storage, type Stored } from '@/kit'
import type { LegacyConditions, SearchRecord } from '@/services/dating'

type Gap = Stored['agexj']
const any = '不限'
const usualGap = 3

/** A 0 holds for the search it was chosen for, and counts as none from then on. */
export const storedGap = () => storage.get('agexj') || undefined

/** The ages that count as near. Where the own age is unknown, all do. */
export function agesNear(age: number | undefined, gap: Gap = usualGap) {
  if (gap === any || age === undefined) return { beginAge: 10, endAge: 100 }
  return { beginAge: Math.max(age - gap, 0), endAge: age + gap }
}

/** Regions for a search, where each of the three levels may be left open. */
export function withAny(level: Option[], depth = 3): Option[] {
  const options: Option[] = [{ text: any, value: '0' }, ...level]
  const below = ({ children = [] }: Option) => (depth > 1 ? withAny(children, depth - 1) : undefined)
  return options.map(option => ({ ...option, children: below(option) }))
}

const placeOf = (...parts: (string | undefined)[]) => parts.map(part => part || any).join('-')
const workOf = (record?: SearchRecord) => placeOf(record?.workProvince, record?.workCity, record?.workArea)
const homeOf = (record?: SearchRecord) => placeOf(record?.liveProvince, record?.liveCity, record?.liveArea)
const partsOf = (place: string) => place.split('-').map(part => (part === any ? '' : part))

/** What the search form shows of a stored record, or at the first visit. */
export const choicesOf = (record?: SearchRecord, gap: Gap = usualGap) => ({
  gap: String(gap),
  sex: String(record?.sex ?? 0),
  height: record ? `${record.beginHeight}-${record.endHeight}` : '150-188',
  weight: record ? `${record.beginWeight}-${record.endWeight}` : '50-90',
  education: String(record?.education ?? 0),
  salary: '0',
  work: record ? workOf(record) : homeRegion,
  home: record ? homeOf(record) : homeRegion,
  marriage: String(record?.marriage ?? 0),
  children: String(record?.children ?? 0),
  photo: record && record.hasImg !== '' ? String(record.hasImg + 1) : '0',
  loves: record?.love ? record.love.split(',') : [],
  nature: record?.nature ?? 0,
})
export type Choices = ReturnType<typeof choicesOf>

export const gapOf = ({ gap }: Choices): Gap => (gap === any ? any : Number(gap))

export function recordOfChoices(choices: Choices, age: number | undefined): SearchRecord {
  const [beginHeight, endHeight] = choices.height.split('-')
  const [beginWeight, endWeight] = choices.weight.split('-')
  const [workProvince, workCity, workArea] = partsOf(choices.work)
  const [liveProvince, liveCity, liveArea] = partsOf(choices.home)
  return {
    sex: Number(choices.sex),
    ...agesNear(age, gapOf(choices)),
    beginHeight,
    endHeight,
    beginWeight,
    endWeight,
    education: Number(choices.education),
    marriage: Number(choices.marriage),
    workProvince,
    workCity,
    workArea,
    liveProvince,
    liveCity,
    liveArea,
    children: Number(choices.children),
    hasImg: (['', 0, 1] as const)[Number(choices.photo)],
    nature: choices.nature,
    love: choices.loves.join(','),
    current: 1,
    size: 12,
    // The service takes no condition on the salary.
    salary: 0,
  }
}

/** The same conditions in the words of the first generation; without a record, none. */
export const legacyConditionsOf = (record?: SearchRecord): LegacyConditions => ({
  gender: record?.sex ?? 0,
  age: record ? `${record.beginAge}-${record.endAge}` : '10-100',
  height: record ? `${record.beginHeight}-${record.endHeight}` : '100-240',
  weight: record ? `${record.beginWeight}-${record.endWeight}` : '30-200',
  education: record?.education ?? 0,
  marital_status: record?.marriage ?? 0,
  work_address: workOf(record),
  live_address: homeOf(record),
  children: record?.children ?? 0,
  img_status: record?.hasImg ?? '',
  nature: record?.nature ?? 0,
  love: record?.love ?? '',
})
