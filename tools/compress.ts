import { readdir, readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress, gzip } from 'node:zlib'
import type { Plugin } from 'vite'

/** `DIST` names another folder, so that two builds of one checkout don't meet. */
export const distFolder = process.env.DIST ?? 'dist'

/** Small files travel faster: each text of the build gets its compressed twins, which the server picks from. */
export const compressBuild: Plugin = {
  name: 'compress-build',
  apply: 'build',
  async closeBundle() {
    const files = (await readdir(distFolder, { recursive: true })).filter(file =>
      /\.(js|css|html|svg|webmanifest)$/.test(file),
    )
    await Promise.all(
      files.map(async file => {
        const path = join(distFolder, file)
        const text = await readFile(path)
        if (text.length < 400) return
        await writeFile(`${path}.br`, await promisify(brotliCompress)(text))
        await writeFile(`${path}.gz`, await promisify(gzip)(text, { level: 9 }))
      }),
    )
  },
}
