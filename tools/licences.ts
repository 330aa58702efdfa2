import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'

const textOf = (name: string) => readFileSync(new URL(`licences/${name}.txt`, import.meta.url), 'utf8')

/** The packages bring most notices themselves. What they leave out has to travel with the app all the same. */
export const completeLicences: Plugin = {
  name: 'complete-licences',
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      const list = bundle['licences.txt']
      if (list?.type !== 'asset') return this.error('There is no list of licences to complete')
      const ofEncoder = '## The licence of the MP3 encoder, and the one that it refers to\n'
      list.source = [list.source, textOf('icons'), ofEncoder, textOf('LGPL-3.0'), textOf('GPL-3.0')].join('\n')
    },
  },
}
