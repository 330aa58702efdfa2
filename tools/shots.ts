/*
 * Opens pages in a browser, prints the faults found on them and saves a screenshot of each, then
 * joins the screenshots into contact sheets. The arguments are sorted into areas, which get sheets
 * of their own, and single paths, which share the sheets called chosen. For each group layOut runs
 * shoot on every address and hands the results on in portions. shoot uses the browser that is only
 * launched near the end, so nothing may call it earlier.
 */
import { mkdirSync } from 'node:fs'
import { parseArgs } from 'node:util'
import type { Page } from 'playwright-core'
import { builtPages } from '../tests/pages/built'
import { faultsAfterMishap, faultsOf } from '../tests/pages/faults'
import { look } from '../tests/pages/look'
import { allMishaps } from '../tests/pages/mishaps'
import { visit } from '../tests/pages/visit'
import type { Sample } from '../tests/samples'
import { launchBrowser } from './browser'
import { inTurns } from './inTurns'
import { namedPaths } from './namedPaths'
import { writeSheet, type Shot } from './sheets'

/**
 * Takes phone-size pictures of pages, opened with their samples, and lays them on contact sheets in shots/:
 * npm run shots -- [area, path or path?query…] [--as 13800002046] [--width 390] [--full] [--mishap error|html|null|hollow]
 */
const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    as: { type: 'string' },
    width: { type: 'string', default: '390' },
    full: { type: 'boolean' },
    mishap: { type: 'string' },
  },
})
const width = Number(values.width)
/**
 * Looking the word up in the list also gives it the narrower type that visit expects.
 */
const mishap = allMishaps.find(name => name === values.mishap)
if (values.mishap && !mishap) throw new Error(`The mishaps are: ${allMishaps.join(', ')}`)
/**
 * Keeps runs with other options from overwriting each other's files: --mishap html alone gives
 * -html, no option gives nothing.
 */
const suffix = [values.as, mishap].map(word => (word ? `-${word}` : '')).join('')
const longest = 2400

async function unfold(page: Page) {
  // The body scrolls within itself, so its hidden part is added to the window: 844 high with 1000
  // of content in a body of 600 makes 1244. A page without such a body keeps its height.
  const height = await page.evaluate(() => {
    const body = document.querySelector('.page:not(.hidden) .page-body')
    return innerHeight + (body ? body.scrollHeight - body.clientHeight : 0)
  })
  await page.setViewportSize({ width, height: Math.min(height, longest) })
  // For the pictures that come into sight.
  await page.waitForTimeout(300)
}

/** Numbers that count up are let come to their end; a clock never would. */
async function letTextRest(page: Page) {
  let last = ''
  // Stops as soon as two looks in a row read the same, and after eight looks at the latest, about
  // 1.6 seconds of waiting.
  for (let looks = 0; looks < 8; looks++) {
    const { text } = await page.evaluate(look)
    if (text === last) return
    last = text
    await page.waitForTimeout(200)
  }
}

function shoot(address: string): Promise<Shot> {
  const [path, query] = address.split('?')
  const sample: Sample = {}
  if (values.as !== undefined) sample.as = values.as
  if (query) sample.query = Object.fromEntries(new URLSearchParams(query))
  return visit(browser, path, { sample, mishap, width, density: 2, patience: 10_000 }, async opened => {
    for (const fault of mishap ? faultsAfterMishap(opened) : faultsOf(opened)) console.log(`${path}: ${fault}`)
    await letTextRest(opened.page)
    if (values.full) await unfold(opened.page)
    const label = path.replace('/pages/', '')
    // Slashes become hyphens, so that all pictures lie in one folder.
    const file = `shots/pages/${label.replaceAll('/', '-')}${suffix}.png`
    return { label, picture: await opened.page.screenshot({ path: file, animations: 'disabled' }) }
  })
}

async function layOut(name: string, addresses: string[]) {
  const shots = await inTurns(addresses, shoot)
  // Unfolded pages are tall, so a sheet takes one row of them instead of two.
  const toASheet = values.full ? 5 : 10
  for (let sheet = 0; sheet * toASheet < shots.length; sheet++) {
    const file = `shots/${name}${suffix}-${sheet + 1}.png`
    await writeSheet(file, shots.slice(sheet * toASheet, (sheet + 1) * toASheet), width)
    console.log(file)
  }
}

const names = positionals.length ? positionals : [...new Set(builtPages.map(({ area }) => area))]
const isPath = (name: string) => name.startsWith('/')
/** A path may bring a query of its own. */
const addressesOf = (name: string) => {
  const [path, query] = name.split('?')
  const paths = namedPaths([path])
  // A name with a query stays whole, as shoot splits it again.
  return query ? [name] : paths
}
const sheets = names.filter(name => !isPath(name)).map(area => ({ name: area, addresses: namedPaths([area]) }))
const chosen = names.filter(isPath).flatMap(addressesOf)
if (chosen.length) sheets.push({ name: 'chosen', addresses: chosen })

// Makes shots as well as shots/pages, before anything is written to either.
mkdirSync('shots/pages', { recursive: true })
const browser = await launchBrowser()
for (const { name, addresses } of sheets) await layOut(name, addresses)
await browser.close()
process.exit()
