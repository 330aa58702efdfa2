import { shallowRef } from 'vue'
import { isSame } from '@/common/texts'
import { recordIn } from '@/kit'
import type { HistoryRecord } from '@/services/messages'
import { textOf } from '@/store/im'
import { saidIn, type ChatLine } from './chat'

const keyOf = ({ id, fid, created, msg }: HistoryRecord) => JSON.stringify([id, fid, created, msg])
const wordsOf = (line: ChatLine) => JSON.stringify([line.fid, saidIn(line)])

/**
 * The lines of a chat that the centre keeps: its records, and behind them what was heard or said since they were asked
 * for. A line may come both ways, and a record need not name its frame.
 */
export function createTimeline(ownId: string) {
  const lines = shallowRef<ChatLine[]>([])
  let recorded: ChatLine[] = []
  let live: ChatLine[] = []
  const recordKeys = new Set<string>()
  const frameIds = new Set<string>()
  const show = () => (lines.value = [...recorded, ...live])

  /** The lines of the records that are not known yet, the oldest first. */
  function linesOf(records: HistoryRecord[]) {
    const fresh: ChatLine[] = []
    for (const record of [...records].reverse()) {
      const msg = recordIn(record.msg)
      if (!msg || recordKeys.has(keyOf(record))) continue
      recordKeys.add(keyOf(record))
      const [id, fid] = [textOf(record.id) || keyOf(record), textOf(record.fid)]
      frameIds.add(id)
      fresh.push({ id, fid, type: isSame(fid, ownId) ? 1 : 0, msg, create_time: Number(record.created) })
    }
    return fresh.sort((one, other) => one.create_time - other.create_time)
  }

  return {
    lines,
    knows: (record: HistoryRecord) => recordKeys.has(keyOf(record)),

    addOlder(records: HistoryRecord[]) {
      recorded = [...linesOf(records), ...recorded]
      show()
    },

    /** Gives the lines that were missed. */
    addNewer(records: HistoryRecord[]) {
      const missed: ChatLine[] = []
      for (const line of linesOf(records)) {
        const twin = live.find(({ id }) => isSame(id, line.id)) ?? live.find(other => wordsOf(other) === wordsOf(line))
        if (twin) live = live.filter(other => other !== twin)
        else missed.push(line)
        recorded.push({ ...line, id: twin?.id ?? line.id })
      }
      show()
      return missed
    },

    /** False when the line came before. */
    addLive(line: ChatLine) {
      if (frameIds.has(line.id)) return false
      frameIds.add(line.id)
      live.push(line)
      show()
      return true
    },

    moveToEnd(line: ChatLine) {
      live = [...live.filter(({ id }) => !isSame(id, line.id)), line]
      show()
    },
  }
}
