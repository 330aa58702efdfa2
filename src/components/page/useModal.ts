import { onUnmounted, type ShallowRef } from 'vue'
import { holdBack, keepOpen, usePage } from '@/kit'

/** A `<dialog>` that stands as long as its component. Going back asks for it to be closed, and the page stays. */
export function useModal(dialog: Readonly<ShallowRef<HTMLDialogElement | null>>, askToClose: () => void) {
  keepOpen(dialog)
  onUnmounted(holdBack(askToClose, usePage()))
}
