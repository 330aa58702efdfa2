import { onScopeDispose, ref, watch, type Ref } from 'vue'

const full = 64

/** Pulling a scroll area down past its top: how far it is pulled, and whether a refresh is running. */
export function usePull(area: Ref<HTMLElement | null>, refresh: () => Promise<unknown>) {
  const pulled = ref(0)
  const refreshing = ref(false)
  let from: number | undefined

  const start = (event: TouchEvent) =>
    (from = !refreshing.value && area.value!.scrollTop <= 0 ? event.touches[0]!.clientY : undefined)
  const move = (event: TouchEvent) => {
    if (from === undefined) return
    const way = event.touches[0]!.clientY - from
    if (way <= 0) return (from = pulled.value ? from : undefined)
    if (event.cancelable) event.preventDefault()
    pulled.value = Math.min(way / 2, full * 1.5)
  }
  const end = async () => {
    if (from === undefined || !pulled.value) return
    from = undefined
    if (pulled.value < full) return (pulled.value = 0)
    pulled.value = full
    refreshing.value = true
    await Promise.all([refresh(), new Promise(resolve => setTimeout(resolve, 400))])
    refreshing.value = false
    pulled.value = 0
  }

  const listen = (element: HTMLElement | null, change: 'addEventListener' | 'removeEventListener') => {
    element?.[change]('touchstart', start as EventListener, { passive: true } as AddEventListenerOptions)
    element?.[change]('touchmove', move as EventListener, { passive: false } as AddEventListenerOptions)
    element?.[change]('touchend', end as EventListener)
    element?.[change]('touchcancel', end as EventListener)
  }
  watch(area, (now, before) => (listen(before ?? null, 'removeEventListener'), listen(now, 'addEventListener')))
  onScopeDispose(() => listen(area.value, 'removeEventListener'))

  return { pulled, refreshing }
}
