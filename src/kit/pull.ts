import { computed, nextTick, ref, watch, type Ref } from 'vue'
import { tell } from './moments'
import { usePage } from './page'

/** Pulled this far, the page refreshes when the finger lets go. */
export const fullPull = 64
/** A finger has no direction before it has gone this far. */
const leastWay = 4
/** An indicator that ends sooner only blinks. */
const leastTurn = 400

const latestRefresh = new WeakMap<Ref<boolean>, object>()

async function turnDuring(refresh: () => Promise<unknown>, refreshing: Ref<boolean>) {
  const mine = {}
  latestRefresh.set(refreshing, mine)
  refreshing.value = true
  // A page that starts it while it loads has blocks that don't listen yet.
  await nextTick()
  try {
    await Promise.all([refresh(), new Promise(resolve => setTimeout(resolve, leastTurn))])
  } finally {
    if (latestRefresh.get(refreshing) === mine) refreshing.value = false
  }
}

/** `start` does what a pull does: the indicator turns until the `onPullDown` handlers have ended, or until `stop`. */
export function usePullDown() {
  const page = usePage()
  return {
    start: () => turnDuring(() => tell(page, 'pullDown'), page.isRefreshing),
    stop: () => void (page.isRefreshing.value = false),
  }
}

/** A drag downwards first belongs to whatever under the finger can still scroll up, or takes drags itself. */
function isTaken(touched: Element, area: HTMLElement) {
  for (let element: Element | null = touched; element; element = element.parentElement) {
    if (element.scrollTop >= 1 || element.matches('dialog, [role=dialog]')) return true
    if (element === area) break
    if (element.matches('[data-pulls]') || getComputedStyle(element).touchAction === 'none') return true
  }
  return false
}

/**
 * Pulling a scroll area down past its top: the height of its indicator, and whether a refresh is running.
 * An area inside a page is marked `data-pulls`, so that it alone is pulled.
 */
export function usePull(
  area: Readonly<Ref<HTMLElement | null>>,
  refresh: () => Promise<unknown>,
  refreshing = ref(false),
) {
  const pulled = ref(0)
  let from: Touch | undefined
  let isPulling = false

  function forget() {
    from = undefined
    isPulling = false
    pulled.value = 0
  }

  function start({ touches, target }: TouchEvent) {
    forget()
    if (touches.length > 1 || refreshing.value || isTaken(target as Element, area.value!)) return
    from = touches[0]
  }

  function move(event: TouchEvent) {
    if (!from) return
    const down = event.touches[0]!.clientY - from.clientY
    const across = Math.abs(event.touches[0]!.clientX - from.clientX)
    if (!isPulling) {
      if (Math.hypot(down, across) < leastWay) return
      // The first direction holds for the whole touch: a swipe that drifts down stays a swipe.
      if (down <= across || event.defaultPrevented) return forget()
      isPulling = true
    }
    if (event.cancelable) event.preventDefault()
    pulled.value = Math.max(0, Math.min(down / 2, fullPull * 1.5))
  }

  function end() {
    const isFull = pulled.value >= fullPull
    forget()
    if (isFull) void turnDuring(refresh, refreshing)
  }

  watch(area, element => {
    element?.addEventListener('touchstart', start, { passive: true })
    element?.addEventListener('touchmove', move, { passive: false })
    element?.addEventListener('touchend', end)
    element?.addEventListener('touchcancel', forget)
  })
  return { pulled: computed(() => (refreshing.value ? fullPull : pulled.value)), refreshing }
}
