import { watch } from 'vue'
import { onForeground, onReturn, usePage } from '@/kit'

/** Marks what arrives as read while the page is before somebody's eyes, and the rest once it is again. */
export function readWhileSeen(countUnread: () => number, markRead: () => void) {
  const page = usePage()
  const read = () => void (page.isOnTop() && !document.hidden && countUnread() && markRead())
  watch(countUnread, read)
  onReturn(read)
  onForeground(read)
}
