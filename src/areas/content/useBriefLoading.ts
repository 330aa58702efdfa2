import { onUnmounted } from 'vue'
import { hideLoading, showLoading } from '@/kit'

/** An overlay for the moment in which pictures arrive. It blocks no tap, and ends with its page at the latest. */
export function useBriefLoading(text: string, ms: number) {
  let timer: ReturnType<typeof setTimeout> | undefined

  function end() {
    if (!timer) return
    clearTimeout(timer)
    timer = undefined
    hideLoading()
  }
  onUnmounted(end)

  return () => {
    showLoading(text, { mask: false })
    timer ??= setTimeout(end, ms)
  }
}
