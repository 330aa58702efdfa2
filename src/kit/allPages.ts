import { shownMention } from './feedback'
import { beginEra, inTurn, newEntry, presentEra, type HistoryEntry } from './history'
import { heldLock } from './lock'
import { nobodys, openPages, present, type OpenPage } from './page'
import type { PagePath } from './routes'
import { entryPath, findOrSay, findOrStandIn } from './sources'
import { drop } from './stack'
import { arrive, putOnTop, show, showTab } from './ways'

// What happens to all pages at once. No start needs it.

/**
 * Lays a page over all that is open, and says whether it lies there. What opens from it bears its mark, `cover`, also
 * after a reload: whoever comes to a page without it has left the cover.
 */
export async function coverPages(path: PagePath) {
  const source = await findOrSay(path)
  return inTurn(() => {
    const page = present.value
    if (!source || !page || heldLock()) return false
    if (page.cover) return true
    if (page.path === path) {
      page.cover = page.depth
      history.replaceState({ ...history.state, cover: page.depth }, '')
    } else putOnTop({ ...newEntry(path, {}, page.depth + 1), cover: page.depth + 1 }, source)
    return true
  })
}

/** Where somebody may be writing, speaking or signing. A search is soon typed again. */
const desks = 'textarea, input:not([type=search], [type=checkbox], [type=radio]), .signature-pad, .hold-to-talk'

/** Whether leaving the page could cost its user anything, or what lies over it. Nobody is asked for that. */
const isInUse = ({ guards, layers, body }: OpenPage) =>
  !!guards.size || !!layers.length || !!body.value?.querySelector(desks)

/** Switches to a tab that the user has not asked for. It leaves people at their work. */
export async function callToTab(path: PagePath) {
  const page = present.value
  if (!page || page.path === path || page.cover || nobodys.layers.length || page.layers.length) return
  if (openPages.some(other => !other.route.tab && isInUse(other))) return
  await inTurn(() => (page.isOnTop() ? showTab(path) : undefined))
}

/**
 * Ends all pages, the tabs too, and the browser's history leads nobody to what they were opened with: they hold what
 * is the last user's. The page in front `stays` if it leads on by itself.
 */
export async function forgetPages(stays?: OpenPage) {
  beginEra()
  shownMention.value = undefined
  if (stays?.isOnTop()) {
    for (const other of openPages.filter(other => other !== stays)) drop(other)
    stays.under = undefined
    return history.replaceState({ ...history.state, era: presentEra() }, '')
  }
  if (!present.value) return
  const entry = restartOf(present.value)
  const source = (await findOrStandIn(entry.path))!
  for (const page of [...openPages]) drop(page)
  show(entry, source)
  await inTurn(() => (entry.isFromLink ? history.replaceState(entry, '', entry.path) : showTab(entry.path)))
}

/** Has pages begin anew: the one in front at once, the others when they are shown next. */
export function renewPages(pages: OpenPage[]) {
  const isRenewed = (page?: OpenPage) => !!page && pages.includes(page)
  pages.forEach(drop)
  for (const other of openPages) if (isRenewed(other.under)) other.under = undefined
  if (isRenewed(present.value)) present.value = undefined
  return arrive()
}
export const renewTabs = () => renewPages(openPages.filter(({ route }) => route.tab))

/** What a plain link has opened, it opens for a guest too. Any other way leads back to the tab on which it began. */
function restartOf(page: OpenPage): HistoryEntry {
  if (page.isFromLink) return { ...newEntry(page.path, page.query, page.depth), isFromLink: true }
  let bottom = page
  while (bottom.under) bottom = bottom.under
  return newEntry(bottom.route.tab ? bottom.path : entryPath, {}, 0)
}
