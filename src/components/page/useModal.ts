import { onMounted, onUnmounted, type ShallowRef } from 'vue'
import { holdBack } from '@/kit'

/** Keeps a `<dialog>` open for as long as its component stands. Going back asks for it to be closed, and the page stays. */
export function useModal(dialog: Readonly<ShallowRef<HTMLDialogElement | null>>, askToClose: () => void) {
  onMounted(() => dialog.value!.showModal())
  onUnmounted(holdBack(askToClose))
}
