/**
 * Draws the pictures of the app from the tables in this folder.
 *
 *   npm run pictures                     what is missing
 *   npm run pictures -- home account     these tables, whole
 *   npm run pictures -- --all            everything
 */
import { existsSync, readdirSync } from 'node:fs'
import { join } from 'node:path'
import type { Pictures } from './brush/picture'
import { render } from './brush/render'

const here = import.meta.dirname
const root = join(here, '../..')
const wanted = process.argv.slice(2)

const tables = readdirSync(here)
  .filter(name => name.endsWith('.ts') && name !== 'draw.ts')
  .map(name => name.slice(0, -3))
for (const unknown of wanted.filter(name => name !== '--all' && !tables.includes(name)))
  throw new Error(`There is no table ${unknown}; there are ${tables.join(', ')}`)

for (const table of tables) {
  const { pictures } = (await import(`./${table}.ts`)) as { pictures: Pictures }
  const isWanted = wanted.includes('--all') || wanted.includes(table)
  const due = Object.entries(pictures)
    .map(([name, picture]) => ({ file: join(root, name.startsWith('/') ? 'public' : '', name), picture }))
    .filter(({ file }) => isWanted || !existsSync(file))
  await Promise.all(due.map(({ file, picture }) => render(file, picture)))
  console.log(`${table}: ${due.length} of ${Object.keys(pictures).length} drawn`)
}
