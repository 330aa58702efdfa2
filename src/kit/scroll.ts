import { nextTick, watch } from 'vue'
import { prefersStill } from './motion'
import { usePage } from './page'

/** Scrolls the page, once what has just changed in it is drawn. It glides unless told `{ smooth: false }`. */
export function useScroll() {
  const { body } = usePage()

  async function scroll(placeIn: (area: HTMLElement) => number, { smooth = true } = {}) {
    await nextTick()
    const area = body.value
    area?.scrollTo({ top: placeIn(area), behavior: smooth && !prefersStill() ? 'smooth' : 'instant' })
  }
  type Manner = Parameters<typeof scroll>[1]

  return {
    /** Pixels from the page's top. */
    position: () => body.value?.scrollTop ?? 0,
    to: (top: number, manner?: Manner) => scroll(() => top, manner),
    toTop: (manner?: Manner) => scroll(() => 0, manner),
    toEnd: (manner?: Manner) => scroll(area => area.scrollHeight, manner),
  }
}

function listen(handler: (area: HTMLElement) => void) {
  watch(
    usePage().body,
    (area, _, onCleanup) => {
      if (!area) return
      const hear = () => handler(area)
      area.addEventListener('scroll', hear, { passive: true })
      onCleanup(() => area.removeEventListener('scroll', hear))
    },
    { immediate: true },
  )
}

/** Once each time the page is scrolled to within `distance` pixels of its end; again when it has grown since. */
export function onReachBottom(handler: () => unknown, distance = 50) {
  let toldAtHeight: number | undefined
  listen(({ scrollHeight, scrollTop, clientHeight }) => {
    const isAtEnd = scrollTop > 0 && scrollHeight - scrollTop - clientHeight <= distance
    const isNews = isAtEnd && toldAtHeight !== scrollHeight
    toldAtHeight = isAtEnd ? scrollHeight : undefined
    if (isNews) void handler()
  })
}
