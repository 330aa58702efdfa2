/** What the records of many services have in common. */

/** One page of rows, with the number of all. */
export interface Paged<Row> {
  content: Row[]
  total: number
}

/** A number that may arrive as a text: compare it through `Number`, and an id through `isSame`. */
export type Numeric = number | string

/** The type of the codes in an object: it stands beside the object, under the same name. */
export type CodeOf<Codes extends object> = Codes[keyof Codes]

/** A code that may arrive as a text: compare it through `Number`. */
export type Sent<Code extends number> = Code | `${Code}`

type NumberIn<Code> = Code extends `${infer Digits extends number}` ? Digits : Code
/** A code as the number that it is. */
export const codeOf = <Code extends Numeric>(sent: Code) => Number(sent) as NumberIn<Code> & number

/** What a table says to a code, however it was sent; nothing to one that has no name here. */
export const entryFor = <Entry>(table: Readonly<Record<number, Entry>>, code?: Numeric | null): Entry | undefined =>
  table[code as number]
