import { readdirSync } from 'node:fs'

/** Every page that has a file, with its area. */
export const builtPages = readdirSync('src/areas', { recursive: true, encoding: 'utf8' })
  .sort()
  .flatMap(file => {
    const [, area, path] = /^(\w+)(\/pages\/.*)\.vue$/.exec(file.replaceAll('\\', '/')) ?? []
    return path ? [{ area, path }] : []
  })

/** The paths that a command line asks for by area or by their beginning; all of them when it names none. */
export function pathsOf(names: string[]) {
  if (!names.length) return builtPages.map(({ path }) => path)
  return names.flatMap(name => {
    const found = builtPages.filter(({ area, path }) => area === name || path.startsWith(name))
    if (!found.length) throw new Error(`${name} is neither an area with pages nor the beginning of a page's path`)
    return found.map(({ path }) => path)
  })
}
