import { faultsAfterMishap } from '../tests/pages/faults'
import { allMishaps } from '../tests/pages/mishaps'
import { visit } from '../tests/pages/visit'
import { launchBrowser } from './browser'
import { inTurns } from './inTurns'
import { namedPaths } from './namedPaths'

/**
 * Opens pages while their server answers HTTP 500, HTML, `data` null and `data` {}, and names those that don't end in
 * a clear state: npm run faults -- [area or path…]. An invented "0" takes eyes: npm run shots -- union --mishap hollow
 */
const paths = namedPaths(process.argv.slice(2))
const browser = await launchBrowser()

async function isSound(path: string) {
  let isClear = true
  for (const mishap of allMishaps) {
    const { faults, hasCalled } = await visit(browser, path, { mishap, patience: 10_000 }, opened => ({
      faults: faultsAfterMishap(opened),
      hasCalled: opened.hasCalled,
    }))
    for (const fault of new Set(faults)) console.log(`${path} (${mishap}): ${fault.split('\n', 2).join(' ')}`)
    isClear &&= !faults.length
    if (!hasCalled) break
  }
  return isClear
}

const sound = (await inTurns(paths, isSound)).filter(Boolean).length
console.log(`${sound} of ${paths.length} pages end in a clear state`)
await browser.close()
process.exit(sound === paths.length ? 0 : 1)
