/*
 * Defines an aid application and derives from it what is reported and decided. The stage is the
 * one piece of state that drives the rest: `progressOf` translates it for the client, and `review`
 * advances it after the documents are signed. `accountsOf` turns a household's monthly amounts
 * into yearly and per-head figures, and `review` takes its county decision from them.
 */
import { AidKind, Level, LevelState, RegisterStep } from '../../../src/services/hardship/codes'
import type { DocumentKind, Finding, RegisterProgress } from '../../../src/services/hardship/records'
import type { Person, Town } from '../../town'

/**
 * This list creates the upload routes, sets what must be signed before the submit, and fills the
 * signatures of older samples. A new kind also needs its two fields in the signature list answer.
 */
export const documentKinds: DocumentKind[] = ['help', 'promise', 'calculate', 'archives', 'inquire']
/**
 * A single one of these is enough to keep a survey from passing.
 */
export const findings: Finding[] = ['stateHouse', 'stateShop', 'stateSchool', 'stateHire']

export interface Relative {
  name: string
  relation: string
  idCard: string
  /** Where they work or learn. */
  place: string
  /** Yuan a month. */
  wage?: number
  /**
   * Monthly, like the wage: `accountsOf` multiplies it and `schoolFee` by twelve. A missing amount
   * counts as 0.
   */
  treatment?: number
  schoolFee?: number
}

export interface Household {
  address: string
  reason: string
  /** Yuan a month. */
  wage: number
  /**
   * Monthly too. It is added to the income once per household, and no insurance is taken from it.
   */
  allowance: number
  /**
   * A total, not a monthly amount. It stays out of the income and counts only in the city's check.
   */
  deposit: number
  /**
   * Without the applicant, who is added when heads are counted.
   */
  relatives: Relative[]
}

/**
 * Only `found` is required, so a survey can exist before the visit as `{ found: [] }`.
 */
export interface Survey {
  houseType?: string
  houseArea?: string
  result?: string
  found: Finding[]
  passes?: boolean
  /** The surveyor's: with it the survey is done. */
  signature?: string
  time?: string
}

/**
 * The way through is survey, signing, county, city, approved. A failed survey ends in 'refused',
 * and the two checks can end in 'returnedByCounty' or 'returnedByCity'.
 */
export type Stage =
  'survey' | 'signing' | 'county' | 'city' | 'approved' | 'refused' | 'returnedByCounty' | 'returnedByCity'

/** One application of one family, in one of the two programmes. */
export interface Entry {
  registerId: string
  actType: AidKind
  person: Person
  household: Household
  stage: Stage
  applyTime: string
  signatures: Partial<Record<DocumentKind, string>>
  surveyor?: Person
  survey: Survey
}

/** Yuan a month and head. */
export const subsistence = 860
/**
 * Exactly this amount still passes; only more is returned by the city.
 */
const mostSavings = 100_000

const sum = (amounts: (number | undefined)[]) => amounts.reduce<number>((all, one) => all + (one ?? 0), 0)
/**
 * Rounded per wage, before summing: 3600 gives 378. The default covers relatives without a wage.
 */
export const insuranceOn = (wage = 0) => Math.round(wage * 0.105)

/** The year's figures of a household. */
export function accountsOf({ wage, allowance, relatives }: Household) {
  const heads = relatives.length + 1
  const wages = [wage, ...relatives.map(relative => relative.wage)]
  // Worked example with a wage of 3600, an allowance of 420, two relatives without wages,
  // treatment 1800 and school fee 560: income is 12 × 4020 = 48240, disposable 48240 − 12 × 378 =
  // 43704, expenses 12 × 2360 = 28320. For three heads that is 1214 a month each, and 427 left
  // after expenses.
  const income = 12 * (sum(wages) + allowance)
  const disposable = income - 12 * sum(wages.map(insuranceOn))
  const expenses = 12 * sum(relatives.flatMap(({ treatment, schoolFee }) => [treatment, schoolFee]))
  const perHead = (amount: number) => Math.round(amount / 12 / heads)
  return { heads, income, disposable, expenses, perHead: perHead(disposable), left: perHead(disposable - expenses) }
}

type States = [base: LevelState, county: LevelState, city: LevelState, level: Level]
const { none, passed, refused, filed, returned } = LevelState
/**
 * The Record type demands a row for each stage, so a new stage does not compile without one. A
 * return also marks the levels below as returned and puts the level one down: back from the city
 * means county.
 */
const states: Record<Stage, States> = {
  survey: [none, none, none, Level.none],
  signing: [passed, none, none, Level.base],
  county: [passed, passed, none, Level.county],
  city: [passed, passed, passed, Level.city],
  approved: [filed, filed, filed, Level.city],
  refused: [refused, none, none, Level.base],
  returnedByCounty: [returned, returned, none, Level.base],
  returnedByCity: [returned, returned, returned, Level.county],
}

/**
 * The reason of failure is filled for 'refused' alone, since it quotes the surveyor's result. The
 * last fields of the answer differ by programme.
 */
export function progressOf({ registerId, actType, stage, survey }: Entry): RegisterProgress {
  const [stateBase, stateCounty, stateCity, archivesLevel] = states[stage]
  const signingStep = actType === AidKind.hardship ? RegisterStep.hardshipSigning : RegisterStep.studySigning
  const steps: Partial<Record<Stage, number>> = { signing: signingStep, refused: RegisterStep.failed + 1 }
  return {
    registerId,
    stateBase,
    stateCounty,
    stateCity,
    archivesLevel,
    registerStep: steps[stage] ?? signingStep + 1,
    reasonOfFail: stage === 'refused' ? `入户调查未通过：${survey.result}` : null,
    ...(actType === AidKind.hardship ? { isCancel: 0, cancelLevel: 0 } : { isStudentType: 1 }),
  }
}

/** Of what the family has signed: the county checks the income, the city the savings. */
export function review(town: Town, entry: Entry) {
  // Set before the timer starts, which closes the entry to further signing while the county
  // decides.
  entry.stage = 'county'
  town.later(20, () => {
    // Compares what is left per head after expenses, and only more than the limit is returned: 427
    // goes on to the city, 2618 goes back. The figures are read when the timer fires, not when the
    // documents are submitted.
    entry.stage = accountsOf(entry.household).left > subsistence ? 'returnedByCounty' : 'city'
    if (entry.stage === 'city')
      town.later(20, () => (entry.stage = entry.household.deposit > mostSavings ? 'returnedByCity' : 'approved'))
  })
}
