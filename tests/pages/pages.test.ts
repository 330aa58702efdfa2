/*
 * Each built page is visited with its sample and must show neither faults nor barriers; a few
 * representatives are also visited under every mishap. The tests run concurrently in one shared
 * browser, while each visit has a back-end and a phone of its own.
 */
import type { Browser } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { launchBrowser } from '../../tools/browser'
import { builtPages } from './built'
import { barriersOf, faultsAfterMishap, faultsOf } from './faults'
import { allMishaps } from './mishaps'
import { visit } from './visit'

let browser: Browser
beforeAll(async () => void (browser = await launchBrowser()))
afterAll(() => browser.close())

// One area alone: npx vitest run tests/pages -t union:
for (const { area, path } of builtPages)
  test.concurrent(`${area}: ${path} opens filled, without an error or a barrier`, async () => {
    // Both kinds of findings go into one list, so a failing page reports them all at once.
    const faults = await visit(browser, path, {}, async opened => [...faultsOf(opened), ...(await barriersOf(opened))])
    expect(faults).toEqual([])
  })

/** One page for each way of loading: `npm run faults` tries them all. */
const representatives = [
  '/pages/tabbar/tabbar0',
  '/pages/tabbar/tabbar3',
  '/pages/care/index',
  '/pages/business/detailsContent/detailsContent',
  '/pages/user/fk/fk',
]
for (const path of representatives)
  for (const mishap of allMishaps)
    test.concurrent(`${path} ends in a clear state after the mishap "${mishap}"`, async () => {
      expect(await visit(browser, path, { mishap }, faultsAfterMishap)).toEqual([])
    })
