import type { Numeric } from '@/common/records'
import { Level, LevelState, RegisterStep, type RegisterProgress } from '@/services/hardship'

/** A record while the rules run. A state that has become a text equals no number any more, so their order decides. */
interface Reading {
  base: Numeric
  county: Numeric
  city: Numeric
  level: number
  step: number
  isCancelled: boolean
}
/** A level without a text keeps its value. */
export type Rule = [holds: (now: Reading) => boolean, base: string, county?: string, city?: string]

const { none, passed, waiting, underWay, refused, filed, returned } = LevelState
const { none: nowhere, base: atBase, county: atCounty, city: atCity } = Level
const passedText = '已通过'

const firstRules: Rule[] = [
  [({ base, level }) => base === none && level === nowhere, '审核中'],
  [({ step }) => step >= RegisterStep.failed, '未通过'],
]

export const hardshipRules: Rule[] = [
  ...firstRules,
  [
    ({ base, level, step }) => base === passed && level === atBase && step === RegisterStep.hardshipSigning,
    '基层审核中',
  ],
  [({ base, level }) => base === passed && level === atBase, passedText],
  [({ base, county, level }) => base === passed && level === atCounty && county === passed, passedText, '审核中', ''],
  [({ base, level }) => base === passed && level === atCity, passedText, passedText, '审核中'],
  [({ base, level }) => base === filed && level === atCounty, passedText, '已入档', ''],
  [({ base, level }) => base === returned && level === atBase, '区县已退回', '已退回', ''],
  [({ base, level }) => base === filed && level === atBase, '已入档', '', ''],
  [({ isCancelled }) => isCancelled, '不通过', '', ''],
  [({ base, level }) => base === filed && level >= atCity, passedText, passedText, '已入档'],
  [
    ({ base, county, city, level }) =>
      city === returned && level === atCounty && base === returned && county === returned,
    '',
    '市总已退回',
    '已退回',
  ],
  [({ county, level }) => county === filed && level === atCounty, passedText, '已入档', ''],
  [({ county, level }) => county === returned && level === atBase, '基层已退回', '已退回', ''],
  [({ base }) => base === none, '基层未提交', '', ''],
  [({ base }) => base === refused, '未通过'],
]

export const studyRules: Rule[] = [
  ...firstRules,
  [({ base, level }) => base === passed && level === atBase, passedText],
  [({ base, county, level }) => (base === passed || county === waiting) && level === atCounty, passedText, '待审核'],
  // What the city has passed or taken up no longer waits, so these two come before the rule for waiting there.
  [({ city }) => city === filed, passedText, passedText, passedText],
  [
    ({ base, county, city, level }) =>
      base === passed && county === passed && (city === passed || city === underWay) && level >= atCity,
    passedText,
    passedText,
    '审核中',
  ],
  [({ base, level }) => (base === passed || base === waiting) && level === atCity, passedText, passedText, '待审核'],
  [
    ({ base, county, city, level }) => county === filed && level === atCounty && base === filed && city === none,
    passedText,
    '已入档',
    '',
  ],
  [
    ({ county, city, level }) => county === returned && city === returned && level === atBase,
    '已退回',
    '已退回',
    '已退回',
  ],
  [
    ({ base, county, city }) => city === returned && county === returned && base === returned,
    '市总已退回',
    '市总已退回',
    '已退回',
  ],
  [({ county, level }) => county === returned && level === atBase, '区县已退回', '已退回', ''],
  [({ base, level }) => base === returned && level === atCounty, '市总已退回', '市总已退回', '已退回'],
]

/**
 * A state that no rule has put into words, at the review level of this number. That a level has passed the file shows
 * only once the file lies further up: until then the same state also means that it is at work.
 */
function leftOver(state: Numeric | null, level: number, { level: present }: Reading) {
  if (state === passed && present > level) return passedText
  if (state === filed) return '已入档'
  if (state === returned) return '已退回'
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
    isCancelled: record.isCancel === 1 && record.cancelLevel === atBase,
  }
  for (const [holds, base, county = now.county, city = now.city] of rules)
    if (holds(now)) Object.assign(now, { base, county, city })
  return [
    leftOver(now.base, atBase, now),
    leftOver(now.county || '', atCounty, now),
    leftOver(now.city || '', atCity, now),
  ]
}
