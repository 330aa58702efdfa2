import { readdirSync } from 'node:fs'
import type { Page } from 'playwright-core'
import type { Person, Town } from '../../backend/town'
import type { PagePath } from '../../src/kit/routes'
import type { Stored } from '../../src/kit/storage'

/** Each page gets a back-end of its own: a sample may change it as it likes. */
export interface Ground {
  town: Town
  /** Where the app and that back-end are served. */
  url: string
  /** Whom `as` names. */
  person: Person
  /** Calls the back-end as that person, and gives the answer's `data`. */
  post: <Data>(path: string, fields?: object) => Promise<Data>
}
type Prepared<Value> = Value | ((ground: Ground) => Value | Promise<Value>)

/** What a page is opened with when all pages are opened in turn: without an entry it gets no query and nobody is logged in. */
export interface Sample {
  /** The phone number of the sample person who opens it. */
  as?: string
  query?: Prepared<Record<string, string | number | boolean | object>>
  /** What earlier pages would have left on the phone. */
  stored?: Prepared<Partial<Stored>>
  /** The query comes as from another page, not in the address: for a page that trusts no link. */
  isOpenedInside?: true
  /** The page to start on, for one that needs what only that page hands over. `steps` lead from there. */
  from?: PagePath
  /** What is done on the phone before the page is judged, such as typing a search. */
  steps?: (page: Page) => Promise<unknown>
  /** Words that prove that its record has arrived. */
  shows?: string
  /** It rightly shows an empty state, as a search does before anything is typed. */
  mayBeEmpty?: true
  /** Colours (#rrggbb) that the federation has ordered: their contrast is not judged. A table's `colours` count for all its pages. */
  colours?: string[]
}
export type Samples = Partial<Record<PagePath, Sample>>

export const samples: Record<string, Sample | undefined> = {}
for (const file of readdirSync(new URL('.', import.meta.url)).filter(file => file !== 'index.ts')) {
  const table: { samples?: Samples; colours?: string[] } = await import(/* @vite-ignore */ `./${file}`)
  for (const [path, sample] of Object.entries(table.samples ?? {}))
    samples[path] = { ...sample, colours: [...(table.colours ?? []), ...(sample.colours ?? [])] }
}
