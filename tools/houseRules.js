/*
 * Four ESLint rules for the app's source. floors judges an import by the folders at its two ends,
 * while circles follows imports through the files on disk; both resolve paths with targetOf. ids
 * checks comparisons in scripts and Vue templates, and styles reads the text of unscoped style
 * blocks. Each rule's create runs once per linted file, but the import lists in known outlive it.
 */
import { readFileSync, statSync } from 'node:fs'
import { dirname, relative, resolve, sep } from 'node:path'

const src = resolve(import.meta.dirname, '../src')

/** Where an import leads; nowhere if it names a package. */
function targetOf(path, importer) {
  // `@/common/dates` leads to src/common/dates, whoever imports it.
  if (path.startsWith('@/')) return resolve(src, path.slice(2))
  if (path.startsWith('.')) return resolve(dirname(importer), path)
}

/** From the top floor down: what stands on a floor may import from lower ones only. */
const floorNames = ['areas', 'components', 'session', 'store', 'services', 'common', 'kit']

/** The floor and, for an area, its name. */
const placeOf = file => relative(src, file).split(sep)

export const floors = {
  meta: {
    type: 'problem',
    schema: [],
    messages: {
      up: '{{from}} may not import from {{to}}: imports run downwards',
      area: 'An area never imports another area: what two areas need moves down',
      own: 'Within an area imports are relative: @/ leads to a floor below',
    },
  },
  create(context) {
    // src/areas/home/actions.ts gives `areas` and `home`.
    const [from, fromArea] = placeOf(context.filename)
    const check = node => {
      // An export without `from` has no source, and a computed import() has no plain text for a
      // path; both are passed over.
      const path = node.source?.value
      const target = typeof path === 'string' && targetOf(path, context.filename)
      if (!target || !floorNames.includes(from)) return
      const [to, toArea] = placeOf(target)
      // A smaller index is a higher floor: from components (1) to areas (0) is reported. An
      // unknown folder has index -1 and would look highest of all, hence the second test.
      if (floorNames.indexOf(to) < floorNames.indexOf(from) && floorNames.includes(to))
        context.report({ node, messageId: 'up', data: { from, to } })
      else if (from === 'areas' && to === 'areas' && fromArea !== toArea && fromArea !== 'index.ts')
        context.report({ node, messageId: 'area' })
      else if (from === 'areas' && to === 'areas' && path.startsWith('@/')) context.report({ node, messageId: 'own' })
    }
    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportNamedDeclaration: check,
      ExportAllDeclaration: check,
    }
  },
}

const isFile = path => statSync(path, { throwIfNoEntry: false })?.isFile()

/**
 * Tries the path as written, then with .ts, then as a folder with an index.ts. A folder itself
 * fails isFile, so the search goes on to its index.
 */
function fileOf(path, importer) {
  const target = targetOf(path, importer)
  return target && [target, `${target}.ts`, resolve(target, 'index.ts')].find(isFile)
}

/**
 * Names may spread over several lines, but the class holds no quotes, so a match can't run on past
 * one import's path into the next.
 */
const importLine = /^(?:import|export) (?!type )[\w\s,{}*$]*?from '([^']+)'/gm
/**
 * Shared by all linted files and keyed by path; a changed modification time makes importsOf read
 * the file again.
 */
const known = new Map()

/** The files that run before this one. Types and what is fetched later don't. */
function importsOf(file) {
  const changed = statSync(file).mtimeMs
  if (known.get(file)?.changed !== changed) {
    const lines = [...readFileSync(file, 'utf8').matchAll(importLine)]
    known.set(file, { changed, files: lines.flatMap(([, path]) => fileOf(path, file) ?? []) })
  }
  return known.get(file).files
}

/** The imports that lead from one file to another, if any do. */
function wayBetween(from, to, visited) {
  // Depth first: if a imports b and b imports c, the way from a to c is [a, b, c]. Marking a file
  // before going deeper ends the descent in circles that don't pass through the goal.
  if (from === to) return [to]
  if (visited.has(from)) return undefined
  visited.add(from)
  for (const next of importsOf(from)) {
    const rest = wayBetween(next, to, visited)
    if (rest) return [from, ...rest]
  }
}

export const circles = {
  meta: { type: 'problem', schema: [], messages: { circle: 'This import comes back here: {{way}}' } },
  create(context) {
    // One set serves all imports of the linted file, so no file is searched twice for it.
    const visited = new Set()
    const check = node => {
      if (!node.source || (node.importKind ?? node.exportKind) === 'type') return
      const file = fileOf(node.source.value, context.filename)
      // The search starts at the imported file and ends at the linted one, so two files that
      // import each other show as `b → a`.
      const way = file && wayBetween(file, context.filename, visited)
      if (!way) return
      const names = way.map(step => relative(context.cwd, step))
      context.report({ node, messageId: 'circle', data: { way: names.join(' → ') } })
    }
    return { ImportDeclaration: check, ExportNamedDeclaration: check, ExportAllDeclaration: check }
  },
}

/** An id is named so, or asked for by such a name: `row.userId`, `ownId()`, `storage.get('userId')`. The browser's own are numbers. */
const idName = /^(?!pointerId)([a-z]?id|.*(_id|Id|ID))$/

/**
 * Looks through wrappers for the name that counts: `String(row.userId)` and
 * `storage.get('userId')` are judged by their argument, `ownId()` by its callee. `row[userId]`
 * doesn't count, as the key says nothing about the value.
 */
function namesId(node) {
  switch (node.type) {
    case 'Identifier':
      return idName.test(node.name)
    case 'Literal':
      return typeof node.value === 'string' && idName.test(node.value)
    case 'MemberExpression':
      return !node.computed && namesId(node.property)
    case 'CallExpression':
      return node.arguments.length === 1 && /^(String|Number|get)$/.test((node.callee.property ?? node.callee).name)
        ? namesId(node.arguments[0])
        : namesId(node.callee)
    case 'ChainExpression':
    case 'TSNonNullExpression':
    case 'TSAsExpression':
      return namesId(node.expression)
    default:
      return false
  }
}

/** Neither nothing nor a word can be mistaken for a number. */
const hasNoTwin = node =>
  node.type === 'Literal' ? !/^\d+$/.test(String(node.value)) : node.type === 'Identifier' && node.name === 'undefined'

export const ids = {
  meta: {
    type: 'problem',
    schema: [],
    messages: { id: 'One service gives an id as a number, another as a text: compare with isSame or isMe' },
  },
  create(context) {
    const check = node => {
      if (!['===', '!=='].includes(node.operator)) return
      const sides = [node.left, node.right]
      // `row.id === other.id` and `row.id === '12'` are reported; `row.id === undefined` and `key
      // === 'userId'` pass, since one side can't be a number.
      if (sides.some(namesId) && !sides.some(hasNoTwin)) context.report({ node, messageId: 'id' })
    }
    const visitor = { BinaryExpression: check }
    // Vue's parser offers this function: the first visitor walks the template, the second the
    // script. Other files get the plain visitor.
    const { defineTemplateBodyVisitor } = context.sourceCode.parserServices
    return defineTemplateBodyVisitor ? defineTemplateBodyVisitor(visitor, visitor) : visitor
  },
}

/** The lines of selectors, as the formatter lays them out; neither a step of an animation nor a list of values. */
const selectors = /^ {0,2}(?!from|to|\d)([^\s@/}].*?) ?[,{]$/gm

export const styles = {
  meta: {
    type: 'problem',
    schema: [],
    messages: { bare: "{{selector}} would reach all pages: let it stand under the block's class, or scope the style" },
  },
  create(context) {
    const { sourceCode } = context
    const isPlain = ({ name, startTag }) =>
      name === 'style' && !startTag.attributes.some(({ key }) => key.name === 'scoped')
    // Files whose parser knows no document fragment yield no blocks, and the rule stays silent.
    const blocks = sourceCode.parserServices.getDocumentFragment?.()?.children.filter(isPlain) ?? []
    return {
      // Style text isn't part of the script's tree, so the check hangs on its root and runs once.
      // `.card p` passes, a bare `p` is reported; the match's index plus the text's own start
      // gives the place in the file.
      Program() {
        for (const text of blocks.flatMap(({ children }) => children))
          for (const { 1: selector, index } of text.value.matchAll(selectors))
            if (!/\.[a-z]/.test(selector))
              context.report({
                loc: sourceCode.getLocFromIndex(text.range[0] + index),
                messageId: 'bare',
                data: { selector },
              })
      },
    }
  },
}
