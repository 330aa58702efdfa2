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

/** What the code of a page has begun to read from the phone. It never fails, and a page stands once it is there. */
export const readings = new Set<Promise<unknown>>()

export async function fetchCode(source: PageSource) {
  if (source.view) return source.view
  const { default: view } = await source.load()
  await Promise.all(readings)
  return (source.view = markRaw(view))
}

/** Whether a new start would find the app: on a dead line, or before a closed server, there is no way back to it. */
export const isServed = () =>
  fetch('/', { cache: 'no-cache' })
    .then(async answer => (await answer.text()).includes('id="app"'))
    .catch(() => false)

/**
 * The browser keeps code as it once came, for as long as it likes: also where that was a closed server's notice, or a
 * file that was empty or cut off.
 */
export const renewCode = () =>
  Promise.allSettled(
    [...document.querySelectorAll<HTMLLinkElement>('link[href*="/assets/"]')].map(async ({ href }) =>
      (await fetch(href, { cache: 'reload' })).text(),
    ),
  )
