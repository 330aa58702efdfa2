import { onUnmounted } from 'vue'
import { storage, usePage } from '@/kit'
import { awardPoints } from '@/session/points'

/** Staying on the page for 16 s earns points, whether or not its content arrives. */
export function useReadingAward() {
  if (!storage.get('token')) return
  const page = usePage()
  let secondsLeft = 15
  const timer = setInterval(() => {
    // Another page above this one is what is being read now.
    if (!page.isOnTop()) return
    if (secondsLeft--) return
    clearInterval(timer)
    void awardPoints('DLCF00003')
  }, 1000)
  onUnmounted(() => clearInterval(timer))
}
