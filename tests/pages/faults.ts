import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import type Axe from 'axe-core'
import type { Visit } from './visit'

const axeSource = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8')
/** The bars of dating and of hardship aid. */
const orderedEverywhere = ['#f48785', '#ef3a36']

const those = (...faults: (string | false | undefined)[]) => faults.filter(fault => typeof fault === 'string')

/** What no page may do, whatever its server answers. */
function unclearState({ seen, stumbles }: Visit) {
  const slip = /.{0,12}(undefined|\bnull\b|NaN|\[object \w+\]|Invalid Date).{0,12}/.exec(seen.text)?.[0]
  return those(
    ...stumbles,
    seen.isLoading && 'it never stops loading',
    seen.isBlank && !seen.isLoading && !seen.isAsking && 'nothing is shown',
    slip && `it says "${slip}"`,
    seen.sideways > 1 && `it scrolls sideways by ${seen.sideways} px`,
  )
}

/** What is wrong with a page whose server is well. */
export function faultsOf(visit: Visit) {
  const { seen, sample, path, errors } = visit
  const hasFailed = /没有加载出来|页面没有打开/.test(seen.text)
  return those(
    ...errors,
    ...unclearState(visit),
    ...seen.brokenPictures.map(address => `the picture ${address} is missing`),
    seen.path !== path && `${seen.path} is shown instead`,
    hasFailed && 'it could not fetch what it shows',
    !hasFailed && seen.isEmpty && !sample.mayBeEmpty && 'it shows an empty state: its sample should fill it',
    !seen.text.includes(sample.shows ?? '') && `it doesn't show "${sample.shows}"`,
  )
}

/** What is wrong with a page whose server is not. It may say so, or lead elsewhere. */
export const faultsAfterMishap = (visit: Visit) => [
  ...visit.errors.filter(error => !error.includes('responded with a status of 500')),
  ...unclearState(visit),
]

/** What keeps somebody from using the page: serious and critical breaches of WCAG 2.1 A and AA. */
export async function barriersOf({ page, sample }: Visit) {
  await page.evaluate(`${axeSource};0`)
  const violations = await page.evaluate(async () => {
    // Halfway through a fade no colour is its own.
    for (const animation of document.getAnimations())
      if (animation.effect?.getComputedTiming().endTime !== Infinity) animation.finish()
    const { axe } = globalThis as unknown as { axe: typeof Axe }
    const results = await axe.run(
      { exclude: ['.page.hidden', '.toast'] },
      {
        runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa'],
        resultTypes: ['violations'],
        iframes: false,
        preload: false,
      },
    )
    return results.violations
  })
  const ordered = [...orderedEverywhere, ...(sample.colours ?? [])].map(colour => colour.toLowerCase())
  const isOrdered = ({ any }: Axe.NodeResult) =>
    any.some(({ data }) => ordered.includes(data?.fgColor) || ordered.includes(data?.bgColor))

  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, help, nodes }) =>
      nodes
        .filter(node => !isOrdered(node))
        .slice(0, 3)
        .map(({ html, any }) => `${id}: ${any[0]?.message ?? help} ${html.slice(0, 120)}`),
    )
}
