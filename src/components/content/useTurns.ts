import { onUnmounted } from 'vue'
import { usePage } from '@/kit'

/** The beat of what moves by itself. It rests under another page, and for people who have asked for less motion. */
export function useTurns(ms: number, turn: () => unknown) {
  const page = usePage()
  const lessMotion = matchMedia('(prefers-reduced-motion: reduce)')
  const timer = setInterval(() => page.isOnTop() && !lessMotion.matches && turn(), ms)
  onUnmounted(() => clearInterval(timer))
}
