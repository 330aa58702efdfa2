import { watch } from 'vue'
import { during, onReturn, usePage } from '@/kit'
import { followsDeed } from '@/kit/page'

/** When a block asks again, beside the pull-down. What it shows stays until the new answer is there. */
export interface Reloads<Payload = unknown> {
  /** At each new value. */
  reloadKey?: unknown
  /** Each time its page comes back to the front. */
  reloadOnShow?: boolean
  /** At each message of a `defineEvent`. */
  reloadOn?: { on: (listener: (payload: Payload) => void) => void }
}

/**
 * For what a page loads anew by itself. After a deed that belongs to it: until then the page shows what was before, and a
 * tap would do it again.
 */
export const renewal =
  <Details extends unknown[]>(reload: (...details: Details) => Promise<void>) =>
  (...details: Details) =>
    followsDeed() ? during(undefined, reload(...details)) : reload(...details)

export function useReloads<Payload>(
  when: Reloads<Payload>,
  reload: (payload?: Payload) => unknown,
  hearNews: () => unknown = reload,
) {
  watch(
    () => when.reloadKey,
    () => reload(),
  )
  const page = usePage()
  let news = page.news.value
  onReturn(() => {
    const isNews = news !== page.news.value
    news = page.news.value
    // Until then a tap would do once more what has just been done.
    if (isNews && news.isOwn) void during(undefined, async () => hearNews())
    else if (isNews || when.reloadOnShow) reload()
  })
  when.reloadOn?.on(reload)
}
