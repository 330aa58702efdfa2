import { onBeforeUnmount, onMounted, watch, type ShallowRef } from 'vue'
import { usePage } from './page'

/**
 * Keeps a `<dialog>` open for as long as its component stands. While another page lies over its own, it waits: from
 * there it would take all taps.
 */
export function keepOpen(dialog: Readonly<ShallowRef<HTMLDialogElement | null>>) {
  const { isOnTop } = usePage()
  const follow = (isShown: boolean) => (isShown ? dialog.value!.showModal() : dialog.value!.close())
  onMounted(() => watch(isOnTop, follow, { immediate: true, flush: 'post' }))
  // Gives the focus back to where it was.
  onBeforeUnmount(() => dialog.value!.close())
}
