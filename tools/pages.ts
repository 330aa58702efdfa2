/*
 * Prints for each area how many declared pages have a view, and which lack one. Vite loads the
 * area index, so that its imports resolve as in the app, and closes before the counting starts.
 */
import { createServer } from 'vite'

/** Lists which of the declared pages are built. */
const vite = await createServer({ server: { middlewareMode: true }, appType: 'custom', logLevel: 'error' })
const { areas, views } = (await vite.ssrLoadModule('/src/areas/index.ts')) as typeof import('../src/areas')
await vite.close()

let declared = 0
let built = 0
for (const [area, pages] of Object.entries(areas)) {
  const missing = pages.filter(({ path }) => !views[path]).map(({ path }) => path)
  declared += pages.length
  built += pages.length - missing.length
  console.log(`${area}: ${pages.length - missing.length} of ${pages.length} built`)
  for (const path of missing) console.log(`  ${path}`)
}
/**
 * The opposite check: views whose path no area declares.
 */
const known = new Set<string>(Object.values(areas).flatMap(pages => pages.map(({ path }) => path)))
for (const path of Object.keys(views)) if (!known.has(path)) console.log(`no route leads to ${path}`)
console.log(`${declared} pages are declared, ${built} of them built`)
process.exit()
