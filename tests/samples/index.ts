/** What a page is opened with when all pages are opened in turn: without an entry it gets no query and nobody is logged in. */
export interface Sample {
  query?: Record<string, string | number | object>
  /** The phone number of the sample person who opens it. */
  as?: string
}
export type Samples = Record<string, Sample>

const tables = import.meta.glob<{ samples: Samples }>('./*.ts', { eager: true })
export const samples: Samples = Object.assign({}, ...Object.values(tables).map(table => table.samples))
