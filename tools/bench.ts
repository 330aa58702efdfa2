/**
 * Measures the built app on a slow phone, and prints the median of several runs.
 *
 *   npm run bench                  everything, 5 runs
 *   npm run bench -- 2 phone chat  2 runs of these: phone, chat, memory, areas
 */
import { startApp } from '../tests/app'
import { measureAreas } from './benchAreas'
import { chatNames, measureChat } from './benchChat'
import { measureMemory, memoryNames } from './benchMemory'
import { measurePhone, phoneNames } from './benchPhone'

const words = process.argv.slice(2)
/**
 * The first word that is a number other than 0 sets the runs. Words give NaN, which `find` passes
 * over like 0.
 */
const runs = words.map(Number).find(Boolean) ?? 5
const named = words.filter(word => !Number(word))
const isWanted = (name: string) => !named.length || named.includes(name)
const app = await startApp()

function print(text: string, value: number, unit: string, remark: string) {
  const figure = value.toFixed(unit === 'kB' ? 1 : 0)
  console.log(`${text.padEnd(48)} ${figure.padStart(6)} ${unit.padEnd(8)} ${remark}`)
}

/**
 * `names` decides what is printed and in which order. Its keys must be those of the measured
 * object, or there would be no figure to format.
 */
async function report(measure: (running: typeof app) => Promise<object>, names: typeof phoneNames, times = runs) {
  const results: Record<string, number>[] = []
  for (let run = 0; run < times; run++) results.push({ ...(await measure(app)) })
  for (const [key, [text, unit, wanted]] of Object.entries(names)) {
    // Without the comparison, numbers would be sorted as text, with 100 before 20.
    const values = results.map(result => result[key]).sort((a, b) => a - b)
    // The middle of 5 sorted values is at index 2. With an even number it is the upper of the
    // middle two, so 2 runs print the larger.
    print(text, values[Math.floor(values.length / 2)], unit, wanted && `(wanted: ${wanted})`)
  }
}

if (isWanted('phone')) await report(measurePhone, phoneNames)
if (isWanted('chat')) await report(measureChat, chatNames)
// Once is enough, as this measurement does its own warming round.
if (isWanted('memory')) await report(measureMemory, memoryNames, 1)
if (isWanted('areas'))
  for (const { area, bytes, files, took } of await measureAreas(app))
    print(`code of the first page: ${area}`, bytes / 1000, 'kB', `(wanted: 60) ${files} files, ${took.toFixed()} ms`)
await app.close()
// Ends the process even if something still holds it open.
process.exit()
