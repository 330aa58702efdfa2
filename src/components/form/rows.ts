import type { Component } from 'vue'
import type { SmsKind } from '@/services/sms'
import type { PictureRules } from './pictures'

export interface Option {
  text: string
  value: string
  /** The next level, such as the cities of a province. */
  children?: Option[]
}

/** `code` is a code that is sent by SMS; `long` has several lines. */
type TypedKind = 'text' | 'number' | 'phone' | 'password' | 'code' | 'long'
/** As much of "yyyy-MM-dd HH:mm" as the name says. */
export type DateKind = 'year' | 'month' | 'date' | 'datetime'
/**
 * `several` keeps a list of values. `levels` keeps the values of all its wheels joined by "-", `region` their texts,
 * `range` its two numbers. `pick` leaves the choice to the page, for example to a picker page.
 */
type ChosenKind = 'choice' | 'several' | 'levels' | 'region' | 'range' | 'pick' | DateKind
/** `chips` keeps one value, or a list if it starts as one. `shown` can't be changed. */
type OpenKind = 'switch' | 'chips' | 'stars' | 'pictures' | 'shown'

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

/** What the sheet that opens for a choice needs to know. */
export interface ChoiceRow {
  label: string
  /** A line of text unless told, or a choice where there are options. */
  kind?: TypedKind | ChosenKind | OpenKind
  /** Over the sheet, in place of the label. */
  title?: string
  /** The button over wheels, in place of 确认. */
  confirmText?: string
  options?: Option[]
  /** Asks for the options again: they are missing when the network failed at first. */
  load?: () => Promise<unknown>
  /** Gives the last option of a path its children, where levels are fetched one by one. */
  loadBelow?: (path: Option[]) => Promise<unknown> | undefined
  /** Of several options: the ticks count at 确定, and are gone at 关闭. Otherwise each counts at once. */
  waitsForConfirm?: true
  /** The last of several options says that none of the others holds. */
  lastIsNone?: true
  /** The first and last moment of a date, and the value at which any wheels stand at first. */
  range?: { from?: string; to?: string; start?: string }
  /** The numbers of a `range`. */
  steps?: { from: number; to: number; step?: number; unit?: string }
}

export interface FormRow<Values = Record<string, unknown>> extends ChoiceRow {
  key: keyof Values & string
  placeholder?: string
  /** Most characters, pictures or chips. A long text counts them. */
  max?: number
  /** Stands behind the count of a long text. */
  unit?: string
  /** What the phone may fill in, such as "name" or "new-password". */
  autocomplete?: string
  /** The button of a `code`, and the field that holds the number. */
  sms?: SmsRules & { phoneKey: keyof Values & string }
  pictures?: PictureRules
  pick?: () => unknown
  /** How a chosen or shown value reads. */
  text?: (value: string) => string
  /** Called when the user has chosen, or has left a changed text. Wheels also give the options at which they stand. */
  onChange?: (value: string, path: Option[]) => unknown
  /** Rows that the other fields call for. */
  when?: (values: Values) => boolean
  note?: string
  /** Stands under the label in place of a field, with the row's value as its `v-model`. */
  component?: Component
  /** Stands at the end of the row: a unit, or a button. */
  end?: string | Component
  required?: boolean
}

export interface FormCard<Values> {
  title?: string
  note?: string
  rows: FormRow<Values>[]
}

export const kindOf = ({ kind, options }: ChoiceRow) => kind ?? (options ? 'choice' : 'text')

/** The options that a text such as "13-1301-130102" names, from the top down, as far as they are known. */
export function pathOf(options: Option[] | undefined, joined: string, by: 'value' | 'text' = 'value'): Option[] {
  // Not split at the dashes: an option may have one of its own, as "3000-5000" has.
  const whole = options?.find(option => option[by] === joined)
  if (whole) return [whole]
  const first = options?.find(option => joined.startsWith(`${option[by]}-`))
  return first ? [first, ...pathOf(first.children, joined.slice(first[by].length + 1), by)] : []
}

/** A value as the user reads it. */
export function textOf(row: ChoiceRow, value: unknown) {
  const { kind, options, steps } = row
  const text = String(value ?? '')
  if (steps && text) return text.replace(/[\d.]+/g, number => number + (steps.unit ?? '')).replace('-', ' - ')
  if (!options || kind === 'region') return text
  const chosen = Array.isArray(value) ? options.filter(option => value.includes(option.value)) : pathOf(options, text)
  return chosen.map(option => option.text).join(Array.isArray(value) ? '、' : '-') || text
}
