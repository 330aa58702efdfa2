/**
 * Draws the pictures of the app from the tables in this folder.
 *
 *   npm run pictures                     what is missing, and the tables changed since their pictures were drawn
 *   npm run pictures -- home account     these tables only
 *   npm run pictures -- --all            everything anew
 */
import { readdirSync, statSync } from 'node:fs'
import { join } from 'node:path'
import type { Pictures } from './brush/picture'
import { render } from './brush/render'

const here = import.meta.dirname
const root = join(here, '../..')
const wanted = process.argv.slice(2).filter(word => word !== '--all')
const drawAll = process.argv.includes('--all')

const tables = readdirSync(here).filter(name => name.endsWith('.ts') && name !== 'draw.ts').map(name => name.slice(0, -3))
const changedAt = (file: string) => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0

for (const unknown of wanted.filter(name => !tables.includes(name))) throw new Error(`There is no table ${unknown}; there are ${tables.join(', ')}`)

for (const table of wanted.length ? wanted : tables) {
  const { pictures } = await import(`./${table}.ts`) as { pictures: Pictures }
  const due = Object.entries(pictures)
    .map(([name, picture]) => ({ file: join(root, name.startsWith('/') ? 'public' : '', name), picture }))
    .filter(({ file }) => drawAll || changedAt(file) < changedAt(join(here, `${table}.ts`)))
  await Promise.all(due.map(({ file, picture }) => render(file, picture)))
  console.log(`${table}: ${due.length} of ${Object.keys(pictures).length} drawn`)
}
