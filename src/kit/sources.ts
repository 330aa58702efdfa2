import { markRaw, type Component } from 'vue'
import { toast } from './feedback'
import type { PageRoute } from './routes'

/** Where a page comes from: its route, and its code. */
export interface PageSource {
  route: PageRoute
  load: () => Promise<{ default: Component }>
  /** Once the code has been there, the page is drawn in the frame that opens it. */
  view?: Component
}

const known = new Map<string, PageSource>()
/** The tab that lies under every other page. */
export let entryPath = ''
let fetchRest: () => Promise<PageSource[]>
let rest: Promise<void> | undefined

/** The entry page's routes are there at once; all others come in a chunk of their own. */
export function declarePages(first: PageSource[], others: () => Promise<PageSource[]>) {
  entryPath = first[0]!.route.path
  fetchRest = others
  for (const source of first) known.set(source.route.path, source)
}

const fetchRoutes = () =>
  (rest ??= fetchRest().then(
    sources => sources.forEach(source => known.has(source.route.path) || known.set(source.route.path, source)),
    reason => {
      rest = undefined
      throw reason
    },
  ))

export async function findSource(path: string) {
  if (!known.has(path)) await fetchRoutes()
  return known.get(path)
}

/** For what the user waits for: a tap must not end in silence. */
export const findOrSay = (path: string) =>
  findSource(path).catch(() => {
    toast('网络开小差了，请检查您的网络状态！')
    return undefined
  })

/** Where the browser is already, a page stands even without a network: as one whose code could not be fetched. */
export const findOrStandIn = (path: string) =>
  findSource(path).catch((): PageSource => ({ route: { path }, load: () => Promise.reject() }))

export const fetchCode = async (source: PageSource) => (source.view ??= markRaw((await source.load()).default))
