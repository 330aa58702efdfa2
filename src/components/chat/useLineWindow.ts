import { computed, nextTick, onMounted, ref, watch, type ShallowRef } from 'vue'
import { isSame } from '@/common/texts'
import { askedHere } from '@/kit'
import type { Chat } from './chat'

/** Pixels of the shortest line, and of the title bar and the composer together. */
const [shortestLine, bars] = [58, 100]
const step = 2
const atMost = 60
/** Pixels from an end at which further lines are drawn. */
const margin = 720
/** Pixels from the foot up to which somebody counts as being there. */
const footHeight = 60

/**
 * Draws only the lines around what is being read. The area is laid out from its foot (`scrollTop` is 0 there, and
 * negative above), so that neither older lines nor a rising keyboard move anything.
 */
export function useLineWindow(chat: Chat, area: Readonly<ShallowRef<HTMLElement | null>>) {
  // The first picture holds no more lines than can be seen.
  const size = ref(Math.max(step, Math.ceil((innerHeight - bars) / shortestLine)))
  /** How many of the newest lines are left out. */
  const skipped = ref(0)
  const end = computed(() => chat.lines.length - skipped.value)
  const start = computed(() => Math.max(0, end.value - size.value))
  const rows = computed(() => {
    const { lines } = chat
    // A short dating or local chat labels a line by the one after it.
    const neighbour = chat.history && lines.length < 9 ? 1 : -1
    return lines
      .slice(start.value, end.value)
      .map((line, at) => ({ line, pretime: lines[start.value + at + neighbour]?.create_time ?? 0 }))
  })

  /** Changes the foot of the window while a line that stays keeps its place on the screen. */
  async function holdingPlace(change: () => void) {
    const lines = area.value!.querySelectorAll('.chat-line')
    const anchor = lines[lines.length >> 1]
    const before = anchor.getBoundingClientRect().bottom
    change()
    await nextTick()
    if (area.value) area.value.scrollTop += anchor.getBoundingClientRect().bottom - before
  }

  /** False when nothing more is needed. */
  async function extend({ scrollTop, scrollHeight, clientHeight }: HTMLElement) {
    const isNearTop = scrollHeight - clientHeight + scrollTop < margin
    if (skipped.value && -scrollTop < margin)
      await holdingPlace(() => (skipped.value = Math.max(0, skipped.value - step)))
    else if (!isNearTop) return false
    else if (start.value && size.value < atMost) size.value += step
    else if (start.value) await holdingPlace(() => (skipped.value += Math.min(step, start.value)))
    else if (chat.history?.state === 'more') await chat.history.loadOlder()
    else return false
    return true
  }

  let isExtending = false
  async function fill() {
    if (isExtending) return
    isExtending = true
    // A step in each frame, so that none of them holds a moving finger up. A covered page has no height.
    do await askedHere(new Promise(requestAnimationFrame))
    while (area.value?.clientHeight && (await extend(area.value)))
    isExtending = false
  }

  function toEnd() {
    if (skipped.value || size.value > atMost / 2) size.value = atMost / 3
    skipped.value = 0
    if (area.value?.scrollTop) area.value.scrollTop = 0
  }

  /** Whoever reads older lines stays there: what has arrived is left out until they come down again. */
  function onNewLine(_: unknown, lastId?: string) {
    const place = chat.lines.findLastIndex(({ id }) => isSame(id, lastId))
    const isAtFoot = !skipped.value && (area.value?.scrollTop ?? 0) > -footHeight
    if (isAtFoot || place < 0 || chat.lines.at(-1)!.type) toEnd()
    else skipped.value += chat.lines.length - 1 - place
  }

  watch(() => chat.lines.at(-1)?.id, onNewLine)
  // Older lines have come, or may be asked for again.
  watch([() => chat.lines[0]?.id, () => chat.history?.state], fill)
  // Only behind the first picture: measuring before it would have the page laid out twice.
  onMounted(() => requestAnimationFrame(fill))
  return { rows, isAtStart: computed(() => !start.value), fill }
}
