import { createHash } from 'node:crypto'
import type { Plugin } from 'vite'

const hashOf = (script: string) => `'sha256-${createHash('sha256').update(script).digest('base64')}'`

/**
 * Token and ID number lie in the phone's storage: should foreign HTML ever pass the sanitiser, its code still won't run.
 * Pictures, recordings, map tiles and framed pages lie wherever records and settings say, so their hosts stay open.
 */
const policy = (hashes: string[]) => [
  `script-src 'self' ${hashes.join(' ')}`,
  "worker-src 'self' blob:",
  "style-src 'self' 'unsafe-inline'",
  'frame-src http: https: blob:',
  "object-src 'none'",
  "base-uri 'none'",
  "form-action 'self'",
]

/** The policy stands in the page itself, so that it also holds for the copy that the phone keeps. */
export const contentPolicy: Plugin = {
  name: 'content-policy',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler(html) {
      const hashes = [...html.matchAll(/<script>(.*?)<\/script>/gs)].map(([, script]) => hashOf(script))
      const tag = `<meta http-equiv="Content-Security-Policy" content="${policy(hashes).join('; ')}" />`
      return html.replace(/<meta charset[^>]*>/, charset => `${charset}\n    ${tag}`)
    },
  },
}
