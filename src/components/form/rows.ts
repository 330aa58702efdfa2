import type { Component } from 'vue'
import type { NumberKind } from '@/common/validators'
import type { SmsKind } from '@/services/sms'
import type { PictureRules } from './pictures'

export interface Option {
  text: string
  value: string
  /** The next level, such as the cities of a province. */
  children?: Option[]
}

/** As much of "yyyy-MM-dd HH:mm" as the name says. */
export type DateKind = 'year' | 'month' | 'date' | 'datetime'

export interface SmsRules {
  type: SmsKind
  isPhone?: (text: string) => boolean
  emptyText?: string
  wrongText?: string
  /** Said as soon as the code is asked for, before the word that it was sent. */
  askedText?: string
  sentText?: string
  /** The request carries the login's token. */
  withToken?: boolean
}

/** What stands there as long as nothing else does. */
interface Hinted {
  placeholder?: string
}
interface Typed extends Hinted {
  /** Most characters. */
  max?: number
}
interface LineRow extends Typed {
  kind?: 'text' | 'number' | NumberKind | 'password'
  /** What the phone may fill in, such as "name" or "new-password". */
  autocomplete?: string
}
interface CodeRow<Values> extends Typed {
  kind: 'code'
  /** The button that sends it, and the field that holds the number. */
  sms: SmsRules & { phoneKey: keyof Values & string }
}
/** Several lines, whose characters are counted. */
interface LongRow extends Typed {
  kind: 'long'
  /** Stands behind the count. */
  unit?: string
}

interface Readable extends Hinted {
  /** How the value reads. */
  text?: (value: string) => string
}
interface Listed {
  options: Option[]
  /** Asks for the options again: they are missing when the network failed at first. */
  load?: () => Promise<unknown>
}
interface Sheet extends Readable {
  /** Over the sheet, in place of the label. */
  title?: string
}
interface OneRow extends Sheet, Listed {
  kind?: 'choice'
}
/** Keeps a list of values. */
interface SeveralRow extends Sheet, Listed {
  kind: 'several'
  /** The ticks count at 确定, and are gone at 关闭. Otherwise each counts at once. */
  waitsForConfirm?: true
  /** The last option says that none of the others holds. */
  lastIsNone?: true
}
interface Wheels extends Sheet {
  /** The value at which they stand as long as none is chosen. */
  start?: string
  /** The button over them, in place of 确认. */
  confirmText?: string
}
/** A wheel for each level. `levels` keeps their values joined by "-", `region` their texts. */
interface LevelsRow extends Wheels, Listed {
  kind: 'levels' | 'region'
}
interface DateRow extends Wheels {
  kind: DateKind
  /** The first and the last moment. */
  range?: { from?: string; to?: string }
}
/** Keeps its two numbers, joined by "-". */
interface RangeRow extends Wheels {
  kind: 'range'
  steps: Steps
}
export interface Steps {
  from: number
  to: number
  step?: number
  unit?: string
}

/** Leaves the choice to the page, for example to a picker page. */
interface PickRow extends Readable {
  kind: 'pick'
  pick: () => unknown
}
/** Options in plain sight. Keeps one value, or a list if it starts as one. */
interface ChipsRow extends Listed {
  kind: 'chips'
  /** Most of a list. */
  max?: number
}
interface PicturesRow {
  kind: 'pictures'
  max?: number
  pictures?: PictureRules
}
interface TappedRow {
  kind: 'switch' | 'stars'
}
/** Can't be changed, and reads as the kind would whose options it has. */
interface ShownRow extends Readable {
  kind: 'shown'
  options?: Option[]
  steps?: Steps
}
interface OwnRow {
  kind?: undefined
  /** Stands under the label in place of a field, with the row's value as its `v-model`. */
  component: Component
}

type KeyOf<Union> = Union extends unknown ? keyof Union : never
/** One of them, and nothing that only the others have. */
type OneOf<Union, All = Union> = Union extends unknown
  ? Union & { [Foreign in Exclude<KeyOf<All>, keyof Union>]?: undefined }
  : never

export type Choice = OneOf<OneRow | SeveralRow | LevelsRow | DateRow | RangeRow>
/** What the sheet that opens for a choice needs to know. */
export type ChoiceRow = { label: string } & Choice

interface AnyRow<Values> {
  key: keyof Values & string
  label: string
  /** Called when the user has chosen, or has left a changed text. Wheels also give the options at which they stand. */
  onChange?: (value: string, path: Option[]) => unknown
  /** Rows that the other fields call for. */
  when?: (values: Values) => boolean
  note?: string
  /** Stands at the end of the row: a unit, or a button. */
  end?: string | Component
  required?: boolean
}
/** A line of text unless its kind says otherwise, or a choice where there are options. */
export type FormRow<Values = Record<string, unknown>> = AnyRow<Values> &
  OneOf<
    | LineRow
    | CodeRow<Values>
    | LongRow
    | OneRow
    | SeveralRow
    | LevelsRow
    | DateRow
    | RangeRow
    | PickRow
    | ChipsRow
    | PicturesRow
    | TappedRow
    | ShownRow
    | OwnRow
  >

export interface FormCard<Values> {
  title?: string
  note?: string
  rows: FormRow<Values>[]
}

export const kindOf = ({ kind, options }: Pick<FormRow, 'kind' | 'options'>) => kind ?? (options ? 'choice' : 'text')

/** The options that a text such as "13-1301-130102" names, from the top down, as far as they are known. */
export function pathOf(options: Option[] | undefined, joined: string, by: 'value' | 'text' = 'value'): Option[] {
  // Not split at the dashes: an option may have one of its own, as "3000-5000" has.
  const whole = options?.find(option => option[by] === joined)
  if (whole) return [whole]
  const first = options?.find(option => joined.startsWith(`${option[by]}-`))
  return first ? [first, ...pathOf(first.children, joined.slice(first[by].length + 1), by)] : []
}

/** A value as the user reads it. */
export function textOf({ kind, options, steps }: Pick<FormRow, 'kind' | 'options' | 'steps'>, value: unknown) {
  const text = String(value ?? '')
  if (steps && text) return text.replace(/[\d.]+/g, number => number + (steps.unit ?? '')).replace('-', ' - ')
  if (!options || kind === 'region') return text
  const chosen = Array.isArray(value) ? options.filter(option => value.includes(option.value)) : pathOf(options, text)
  return chosen.map(option => option.text).join(Array.isArray(value) ? '、' : '-') || text
}
