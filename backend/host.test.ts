// @vitest-environment node
import { mkdtemp, open, readFile, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build } from 'vite'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'

let folder = ''
beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'served-'))
  // host.ts reads DIST once, as it is loaded, so this has to be set before the test imports it.
  vi.stubEnv('DIST', join(folder, 'dist'))
})
afterAll(async () => {
  vi.unstubAllEnvs()
  await rm(folder, { recursive: true })
})

/** A build of this one line of code, or as many at once as are asked for. */
async function buildApp(code: string, times = 1) {
  await writeFile(join(folder, 'index.html'), '<script type="module" src="/main.js"></script>')
  await writeFile(join(folder, 'main.js'), code)
  const builds = []
  for (let begun = 0; begun < times; begun++) {
    // Each round loads the plugin's module anew, so that builds running at once share no module
    // state, much like builds in separate processes.
    vi.resetModules()
    const plugins = [(await import('../tools/output')).finishOutput]
    // Otherwise Vite would empty the folder at the start of a build and take away what is still
    // being read.
    const keepsLast = { emptyOutDir: false }
    builds.push(build({ root: folder, configFile: false, logLevel: 'silent', build: keepsLast, plugins }))
  }
  await Promise.all(builds)
}

test('a build takes nothing away from who is just reading a file of the last one', async () => {
  await buildApp('console.log("first")')
  for (const name of ['index.html', 'index.html.br']) {
    const path = join(folder, 'dist', name)
    // The file is opened before the next build and read after it, so the reader must still get the
    // old bytes to the end.
    const [whole, reader] = [await readFile(path), await open(path)]
    await buildApp(`console.log("after ${name}")`)
    const read = await reader.readFile()
    await reader.close()
    expect(read.equals(whole)).toBe(true)
    // Shows that the path really holds something new by now; without this the check above would
    // also pass if nothing had been written.
    expect(whole.equals(await readFile(path))).toBe(false)
  }
})

test('a build that begins while another is under way spoils neither', async () => {
  await buildApp('console.log("both")', 4)
  const [code] = /assets\/[^"]+/.exec(await readFile(join(folder, 'dist/index.html'), 'utf8'))!
  expect(await readFile(join(folder, 'dist', code), 'utf8')).toContain('both')
})

test('a file without content is never sent as something to keep', async () => {
  await buildApp('console.log("hello")')
  const { hostApp } = await import('./host')
  const { url, close } = await hostApp({ answer: () => {}, attach: () => {} })
  const [code] = /\/assets\/[^"]+/.exec(await (await fetch(url)).text())!
  const ask = async () => {
    const answer = await fetch(url + code)
    return [answer.status, answer.headers.get('cache-control'), (await answer.text()).includes('hello')]
  }
  // The twin is the ending of a compressed copy; an empty one means the file itself.
  const empty = (twin: string) => writeFile(join(folder, 'dist', code + twin), '')
  // readWhole takes an empty file for a missing one, so the answer comes from another copy and may
  // be kept for ever.
  await empty('.br')
  expect(await ask()).toEqual([200, 'public, max-age=31536000, immutable', true])
  // Now the plain file counts as missing too. The 404 must not be kept, or a browser would hold on
  // to it under a name that is valid again a moment later.
  await Promise.all(['', '.gz'].map(empty))
  expect(await ask()).toEqual([404, 'no-cache', false])
  close()
})
