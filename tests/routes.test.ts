/*
 * Opens each page component of the app once and gathers what is wrong with it. The paths come from
 * the source tree, so a new page is covered even without a sample; a sample adds the person and
 * the query. Several workers share one list of paths, and the faults are compared together at the
 * end.
 */
import { expect, test } from 'vitest'
import { samples } from './samples'
import { useApp } from './useApp'

/**
 * Uses just the file names, without loading the components: a name ending in /pages/user/fk/fk.vue
 * becomes /pages/user/fk/fk.
 */
const built = Object.keys(import.meta.glob('../src/areas/*/pages/**/*.vue')).map(file =>
  file.replace(/^.*?(\/pages\/.*)\.vue$/, '$1'),
)
const atOnce = 6

const { app } = useApp()

/** Opens one page as its sample person on the narrowest phone, and says what is wrong with it. */
async function faultsOf(path: string) {
  const { query = {}, as } = samples[path] ?? {}
  // Objects travel as JSON text in the address, so `{ type: 1 }` becomes {"type":1} before it is
  // encoded.
  const texts = Object.entries(query).map(([name, value]) => [
    name,
    typeof value === 'object' ? JSON.stringify(value) : String(value),
  ])
  const { page, errors, context } = await app.phone({ as, width: 320, path: `${path}?${new URLSearchParams(texts)}` })
  const content = page.locator('.page:not(.hidden) .page-body > *')
  // A timeout is swallowed here, so an empty page becomes a reported fault and doesn't stop the
  // whole run.
  await content
    .first()
    .waitFor({ state: 'attached', timeout: 20_000 })
    .catch(() => undefined)
  await page.waitForLoadState('networkidle')
  const shown = await page.evaluate(() => {
    const body = document.querySelector<HTMLElement>('.page:not(.hidden) .page-body')
    return {
      path: location.pathname,
      isEmpty: !body?.childElementCount,
      hasFailed: body?.innerText.includes('没有加载出来'),
      sideways: body ? body.scrollWidth - body.clientWidth : 0,
    }
  })
  await context.close()
  return [
    ...errors,
    ...(shown.path === path ? [] : [`${shown.path} is shown instead`]),
    ...(shown.isEmpty ? ['nothing is shown'] : []),
    ...(shown.hasFailed ? ['it could not fetch what it shows'] : []),
    ...(shown.sideways > 1 ? [`it scrolls sideways by ${shown.sideways} px`] : []),
  ]
}

test(
  'every page opens with sample data, without an error and without a sideways scroll',
  { timeout: 600_000 },
  async () => {
    const faults: Record<string, string[]> = {}
    const waiting = [...built]
    await Promise.all(
      Array.from({ length: atOnce }, async () => {
        // `pop` runs without a pause, so no two workers get the same path, and undefined ends the
        // loop once the list is empty.
        for (let path = waiting.pop(); path; path = waiting.pop()) {
          const found = await faultsOf(path)
          if (found.length) faults[path] = found
        }
      }),
    )
    expect(faults).toEqual({})
  },
)
