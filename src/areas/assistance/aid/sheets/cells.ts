import type { Value } from '@/services/hardship'

interface Cell {
  text?: Value
  /** The address of a signature, which stands after the text. */
  image?: string | null
  cols?: number
  rows?: number
  isLabel?: boolean
  /** A run of text, which reads from the left. */
  isLong?: boolean
  isSmall?: boolean
}
export type Row = Cell[]

export const label = (text: string, cols = 1, rows = 1): Cell => ({ text, cols, rows, isLabel: true })
export const value = (text: Value | undefined, cols = 1): Cell => ({ text, cols })

/** The spans are columns, one unless told. */
export type Field = [label: string, value: Value | undefined, cols?: number, labelCols?: number]

/** One row: each value beside its label. */
export const beside = (...fields: Field[]): Row =>
  fields.flatMap(([name, text, cols, labelCols]) => [label(name, labelCols), value(text, cols)])

/** Two rows: the labels over their values. */
export const above = (...fields: Field[]): Row[] => [
  fields.map(([name, , cols]) => label(name, cols)),
  fields.map(([, text, cols]) => value(text, cols)),
]

/** Rows with one label at their left, which has a row of its own so that it stands even without them. */
export const block = (name: string, rows: Row[], cols = 1): Row[] => [[label(name, cols, rows.length + 1)], ...rows]
