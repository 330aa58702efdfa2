import { pathsOf } from '../tests/pages/built'

/** The paths that a command line names. What it got wrong is said in one line. */
export function namedPaths(names: string[]) {
  try {
    return pathsOf(names)
  } catch (reason) {
    console.error((reason as Error).message)
    process.exit(1)
  }
}
