import { onBeforeUnmount, onMounted, onUnmounted, watch, type ShallowRef } from 'vue'
import { holdBack, usePage } from '@/kit'

/**
 * Keeps a `<dialog>` open for as long as its component stands. Going back asks for it to be closed, and the page stays.
 * While another page lies over its own, it waits: from there it would take all taps.
 */
export function useModal(dialog: Readonly<ShallowRef<HTMLDialogElement | null>>, askToClose: () => void) {
  const page = usePage()
  let release = () => {}

  function follow(isOnTop: boolean) {
    release()
    release = isOnTop ? holdBack(askToClose) : () => {}
    if (isOnTop) dialog.value!.showModal()
    else dialog.value!.close()
  }
  onMounted(() => watch(page.isOnTop, follow, { immediate: true, flush: 'post' }))
  // Gives the focus back to where it was.
  onBeforeUnmount(() => dialog.value!.close())
  onUnmounted(() => release())
}
