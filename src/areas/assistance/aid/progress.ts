import type { RegisterProgress } from '@/services/hardship'

type State = number | string
/** A record while the rules run. A state that has become a text equals no number any more, so their order decides. */
interface Reading {
  base: State
  county: State
  city: State
  level: number
  step: number
  isCancelled: boolean
}
/** A level without a text keeps its value. */
export type Rule = [holds: (now: Reading) => boolean, base: string, county?: string, city?: string]

const passed = '已通过'

const firstRules: Rule[] = [
  [({ base, level }) => base === 0 && level === 0, '审核中'],
  [({ step }) => step >= 200, '未通过'],
]

export const hardshipRules: Rule[] = [
  ...firstRules,
  [({ base, level, step }) => base === 10 && level === 10 && step === 69, '基层审核中'],
  [({ base, level }) => base === 10 && level === 10, passed],
  [({ base, county, level }) => base === 10 && level === 20 && county === 10, passed, '审核中', ''],
  [({ base, level }) => base === 10 && level === 30, passed, passed, '审核中'],
  [({ base, level }) => base === 40 && level === 20, passed, '已入档', ''],
  [({ base, level }) => base === 50 && level === 10, '区县已退回', '已退回', ''],
  [({ base, level }) => base === 40 && level === 10, '已入档', '', ''],
  [({ isCancelled }) => isCancelled, '不通过', '', ''],
  [({ base, level }) => base === 40 && level >= 30, passed, passed, '已入档'],
  [
    ({ base, county, city, level }) => city === 50 && level === 20 && base === 50 && county === 50,
    '',
    '市总已退回',
    '已退回',
  ],
  [({ county, level }) => county === 40 && level === 20, passed, '已入档', ''],
  [({ county, level }) => county === 50 && level === 10, '基层已退回', '已退回', ''],
  [({ base }) => base === 0, '基层未提交', '', ''],
  [({ base }) => base === 30, '未通过'],
]

export const studyRules: Rule[] = [
  ...firstRules,
  [({ base, level }) => base === 10 && level === 10, passed],
  [({ base, county, level }) => (base === 10 || county === 15) && level === 20, passed, '待审核'],
  // What the city has passed or taken up no longer waits, so these two come before the rule for waiting there.
  [({ city }) => city === 40, passed, passed, passed],
  [
    ({ base, county, city, level }) => base === 10 && county === 10 && (city === 10 || city === 20) && level >= 30,
    passed,
    passed,
    '审核中',
  ],
  [({ base, level }) => (base === 10 || base === 15) && level === 30, passed, passed, '待审核'],
  [({ base, county, city, level }) => county === 40 && level === 20 && base === 40 && city === 0, passed, '已入档', ''],
  [({ county, city, level }) => county === 50 && city === 50 && level === 10, '已退回', '已退回', '已退回'],
  [({ base, county, city }) => city === 50 && county === 50 && base === 50, '市总已退回', '市总已退回', '已退回'],
  [({ county, level }) => county === 50 && level === 10, '区县已退回', '已退回', ''],
  [({ base, level }) => base === 50 && level === 20, '市总已退回', '市总已退回', '已退回'],
]

/**
 * A state that no rule has put into words, at the review level of this number. That a level has passed the file shows
 * only once the file lies further up: until then the same state also means that it is at work.
 */
function leftOver(state: State | null, level: number, { level: present }: Reading) {
  if (state === 10 && present > level) return passed
  if (state === 40) return '已入档'
  if (state === 50) return '已退回'
  return String(state ?? '')
}

/** How the base, the county and the city level read. A state that nothing explains shows as its number. */
export function levelTexts(record: RegisterProgress, rules: Rule[]) {
  const now: Reading = {
    base: record.stateBase,
    county: record.stateCounty,
    city: record.stateCity,
    level: record.archivesLevel,
    step: record.registerStep,
    isCancelled: record.isCancel === 1 && record.cancelLevel === 10,
  }
  for (const [holds, base, county = now.county, city = now.city] of rules)
    if (holds(now)) Object.assign(now, { base, county, city })
  return [leftOver(now.base, 10, now), leftOver(now.county || '', 20, now), leftOver(now.city || '', 30, now)]
}
