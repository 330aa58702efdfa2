/*
 * Turns a stored standard for a spouse into slider ranges and chosen options, and turns those back
 * into the body to be sent. Both directions work from one table of scales, so a range written with
 * its unit and factor can be read in again.
 */
import type { SpouseBody, SpouseStandard } from '@/services/dating'

/** The income slider counts hundreds of yuan. */
export const scales = {
  age: { label: '年龄', min: 10, max: 100, unit: '岁', factor: 1 },
  height: { label: '身高', min: 100, max: 240, unit: 'cm', factor: 1 },
  weight: { label: '体重', min: 30, max: 200, unit: 'kg', factor: 1 },
  income: { label: '月薪', min: 30, max: 200, unit: '元', factor: 100 },
}
type Scale = keyof typeof scales
type Range = { min: number; max: number }

/** As "25-100岁+": the plus says that the range is open at the top. */
export function rangeText(scale: Scale, { min, max }: Range) {
  const { unit, factor, max: top } = scales[scale]
  return `${min * factor}-${max * factor}${unit}${max === top ? '+' : ''}`
}

/**
 * Units and the plus fall away because parseInt stops at them: for income, "3000-20000元+" gives
 * 3000 / 100 = 30 and 20000 / 100 = 200. Where a half is missing, unreadable or 0, that end of the
 * scale takes its place.
 */
function rangeIn(scale: Scale, text?: string | null): Range {
  const { min, max, factor } = scales[scale]
  const [lower, upper] = String(text ?? '')
    .split('-')
    .map(part => Math.round(parseInt(part) / factor))
  return { min: lower || min, max: upper || max }
}

export const requirementsOf = (stored?: SpouseStandard | null) => ({
  age: rangeIn('age', stored?.age_scope),
  height: rangeIn('height', stored?.height_scope),
  weight: rangeIn('weight', stored?.weight_scope),
  income: rangeIn('income', stored?.income_scope),
  sex: /^[12]$/.test(String(stored?.sex)) ? String(stored?.sex) : '0',
  education: String(stored?.education ?? 0),
  maritalStatus: /^[134]$/.test(String(stored?.marital_status)) ? String(stored?.marital_status) : '0',
})
export type Requirements = ReturnType<typeof requirementsOf>

export const spouseBodyOf = (wanted: Requirements): SpouseBody => ({
  ageScope: rangeText('age', wanted.age),
  heightScope: rangeText('height', wanted.height),
  weightScope: rangeText('weight', wanted.weight),
  incomeScope: rangeText('income', wanted.income),
  sex: Number(wanted.sex),
  education: Number(wanted.education),
  maritalStatus: Number(wanted.maritalStatus),
})
