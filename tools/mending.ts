import type { Plugin } from 'vite'

/**
 * Runs in the start page. A browser keeps the first code and styles as they once came, also empty or cut off, and then
 * nothing else runs that could ask for them anew. It starts again only when they have come otherwise, so never for ever.
 */
const mending = `
addEventListener('DOMContentLoaded', async () => {
  const [code, styles] = [document.querySelector('script[src]'), document.querySelector('link[rel=stylesheet]')]
  const names = await import(code.src).then(Object.keys, () => [])
  if (names.length && styles.sheet?.cssRules.length) return
  const isMended = async file => {
    const kept = await (await fetch(file, { cache: 'force-cache' })).text()
    const fresh = await fetch(file, { cache: 'reload' })
    return fresh.ok && !/html/i.test(fresh.headers.get('content-type')) && (await fresh.text()) !== kept
  }
  const mended = await Promise.all([code.src, styles.href].map(isMended))
  if (mended.includes(true)) location.reload()
})
`

export const mendStart: Plugin = {
  name: 'mend-start',
  apply: 'build',
  transformIndexHtml: () => [{ tag: 'script', children: mending, injectTo: 'body' }],
}
