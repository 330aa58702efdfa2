import { randomUUID } from 'node:crypto'
import { mkdir, readdir, readFile, rename, rm, stat, writeFile } from 'node:fs/promises'
import { dirname, join, relative } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress, gzip } from 'node:zlib'
import type { Plugin } from 'vite'

/** `DIST` names another folder, so that two builds of one checkout don't meet. */
const distFolder = process.env.DIST || 'dist'
/** Builds are written here. It lies within the folder that is served, so that their files can be moved there in one step. */
const unfinished = join(distFolder, '.unfinished')
/** Another build may begin before this one has ended. */
const buildFolder = join(unfinished, randomUUID())

const writtenAt = (path: string) =>
  stat(path).then(
    ({ mtimeMs }) => mtimeMs,
    () => 0,
  )

const within = async (folder: string) => (await readdir(folder)).map(name => join(folder, name))

async function builtFiles() {
  const entries = await readdir(buildFolder, { recursive: true, withFileTypes: true })
  return entries.filter(entry => entry.isFile()).map(({ parentPath, name }) => join(parentPath, name))
}

/** Small files travel faster: each text of the build gets its compressed twins, which the server picks from. */
async function compress(path: string) {
  const text = await readFile(path)
  await writeFile(`${path}.br`, await promisify(brotliCompress)(text))
  await writeFile(`${path}.gz`, await promisify(gzip)(text, { level: 9 }))
}

async function publish(path: string) {
  const place = join(distFolder, relative(buildFolder, path))
  await mkdir(dirname(place), { recursive: true })
  await rename(path, place)
}

let lastBuild = 0
/**
 * Puts a build beside the last one, whose code open windows still ask for, and at a rolling update the phones of other
 * servers, too. A server may go on serving the folder meanwhile: each file appears there whole, as a phone would keep
 * half of one for a year. Code that is older than the last build goes.
 */
export const finishOutput: Plugin = {
  name: 'finish-output',
  apply: 'build',
  config: () => ({ build: { outDir: buildFolder, emptyOutDir: true } }),
  async buildStart() {
    lastBuild = await writtenAt(join(distFolder, 'index.html'))
  },
  async writeBundle() {
    const texts = (await builtFiles()).filter(path => /\.(js|css|html|svg|webmanifest)$/.test(path))
    await Promise.all(texts.map(compress))
    const files = await builtFiles()
    const isPage = (path: string) => dirname(path) === buildFolder
    // The start page comes after all that it names.
    for (const path of [...files.filter(path => !isPage(path)), ...files.filter(isPage)]) await publish(path)

    // Builds that were cut off have left theirs.
    const parts = [...(await within(join(distFolder, 'assets'))), ...(await within(unfinished))]
    // The start page is not the first file that a build writes.
    const oldest = lastBuild - 60_000
    for (const path of parts) if ((await writtenAt(path)) < oldest) await rm(path, { recursive: true, force: true })
  },
  // Also after a build that has failed.
  closeBundle: () => rm(buildFolder, { recursive: true, force: true }),
}
