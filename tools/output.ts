import { readdir, readFile, rm, stat, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress, gzip } from 'node:zlib'
import type { Plugin } from 'vite'

/** `DIST` names another folder, so that two builds of one checkout don't meet. */
export const distFolder = process.env.DIST || 'dist'

const writtenAt = (path: string) =>
  stat(path).then(
    ({ mtimeMs }) => mtimeMs,
    () => 0,
  )

/** Small files travel faster: each text of the build gets its compressed twins, which the server picks from. */
async function compress(path: string) {
  const text = await readFile(path)
  if (text.length < 400 || (await writtenAt(`${path}.gz`)) > (await writtenAt(path))) return
  await writeFile(`${path}.br`, await promisify(brotliCompress)(text))
  await writeFile(`${path}.gz`, await promisify(gzip)(text, { level: 9 }))
}

let lastBuild = 0
/**
 * Puts a build beside the last one, whose code open windows still ask for, and at a rolling update the phones of other
 * servers, too. A server may go on serving the folder meanwhile. Code that is older than the last build goes.
 */
export const finishOutput: Plugin = {
  name: 'finish-output',
  apply: 'build',
  async buildStart() {
    lastBuild = await writtenAt(join(distFolder, 'index.html'))
  },
  async closeBundle() {
    const files = (await readdir(distFolder, { recursive: true })).map(file => join(distFolder, file))
    await Promise.all(files.filter(path => /\.(js|css|html|svg|webmanifest)$/.test(path)).map(compress))
    const isCode = (path: string) => path.startsWith(join(distFolder, 'assets', '/'))
    // The start page is not the first file that a build writes.
    const oldest = lastBuild - 60_000
    for (const path of files.filter(isCode)) if ((await writtenAt(path)) < oldest) await rm(path)
  },
}
