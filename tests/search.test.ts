/*
 * Checks that text typed and confirmed while a page's script is still on its way is searched for
 * once the script arrives.
 */
import { test } from 'vitest'
import { field, shows, type } from './steps'
import { useApp } from './useApp'

const { phone } = useApp()

test('a search that is confirmed before its page’s code has arrived is not lost', async () => {
  // A placeholder until the next line: a promise runs its function at once, so `release` is the
  // real one before it is used.
  let release = () => {}
  const held = new Promise<void>(resolve => (release = resolve))
  const page = await phone({
    path: '/pages/puhui/searchEnding/searchEnding',
    // Set before the page opens, as a later route would miss the request. The script waits until
    // `release` is called.
    before: page => page.route('**/assets/searchEnding-*.js', route => held.then(() => route.continue())),
  })
  await type(page, '搜索', '职工')
  await field(page, '搜索').press('Enter')
  // Must come after Enter, or the test would no longer cover the early search.
  release()
  await shows(page, '职工观影季')
})
