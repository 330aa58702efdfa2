import { onUnmounted } from 'vue'
import { prefersStill, usePage } from '@/kit'

/** The beat of what moves by itself. It rests under another page, and for people who have asked for less motion. */
export function useTurns(ms: number, turn: () => unknown) {
  const page = usePage()
  const timer = setInterval(() => page.isOnTop() && !prefersStill() && turn(), ms)
  onUnmounted(() => clearInterval(timer))
}
