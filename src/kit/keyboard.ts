import { onScopeDispose, ref } from 'vue'

/** How many pixels of the page's foot the keyboard covers: 0 where the browser shortens the page by itself, as WebKit does not. */
export function useKeyboardCover() {
  const cover = ref(0)
  const seen = globalThis.visualViewport
  if (!seen) return cover
  const measure = () => {
    const isZoomed = seen.scale > 1.01
    const below = document.documentElement.clientHeight - seen.height - seen.offsetTop
    cover.value = isZoomed ? 0 : Math.max(0, Math.round(below))
  }
  for (const change of ['resize', 'scroll']) {
    seen.addEventListener(change, measure)
    onScopeDispose(() => seen.removeEventListener(change, measure))
  }
  return cover
}

/** Whether a text field has the focus, and so the keyboard is up, also where it covers nothing. */
export const isTyping = () => !!document.activeElement?.matches(':read-write')
