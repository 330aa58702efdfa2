import type { Plugin, Rolldown } from 'vite'

const general = /~icons\/|src\/(kit|common|session|components\/(state|list|page|window|content))\//
/** General blocks that bring a library along, which most pages can do without. */
const heavy = /RichText|cleanHtml|ArticlePage|ContentDetail|TabStrip|TabbedList|RecordProgress|newsCard/

/** One file for each folder's much-used modules. Imports run downwards only, so these files never import each other in a circle. */
const byFolder = (folder: RegExp, minShareCount: number): Rolldown.CodeSplittingGroup => ({
  debugName: folder.source,
  name: id => folder.exec(id)?.[1].replace('/', '-') ?? null,
  minShareCount,
  includeDependenciesRecursively: false,
})

/**
 * Left to itself, the bundler makes a file of every block that two pages share, and a page waits for thirty of them in turns.
 * What many pages use travels together instead. The first group that takes a module has it, with all that it imports.
 */
export const groups: Rolldown.CodeSplittingGroup[] = [
  { name: 'start', tags: ['$initial'] },
  { name: 'actions', test: /areas\/home\/actions\.ts/ },
  { name: 'dates', test: /dayjs\.min|common\/(dates|chatTimes)\.ts/ },
  { name: 'areas', test: /src\/areas\/index\.ts/ },
  { name: 'blocks', test: id => general.test(id) && !heavy.test(id), minShareCount: 8 },
  { name: 'tabs', test: /components\/list\/Tab/ },
  { name: 'forms', test: /components\/form\//, minShareCount: 40 },
  byFolder(/src\/(services\/\w+)\//, 3),
  byFolder(/src\/(components\/consulting)\//, 10),
  byFolder(/src\/(areas\/(dating|local))\//, 5),
]

/** Lets the browser compile the first code while it is still arriving, in place of function by function during the start. */
export const compileAhead: Plugin = {
  name: 'compile-ahead',
  generateBundle: {
    // The hint counts only as the very first line.
    order: 'post',
    handler(_, bundle) {
      for (const file of Object.values(bundle))
        if (file.type === 'chunk' && file.isEntry) file.code = `//# allFunctionsCalledOnLoad\n${file.code}`
    },
  },
}
