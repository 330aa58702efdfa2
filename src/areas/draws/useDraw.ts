import { reactive, ref } from 'vue'
import { accepted, answered, orNothing, recordOf, rowsOf, wordless } from '@/common/http'
import { $fd } from '@/common/oneTap'
import { isSame } from '@/common/texts'
import { attempt, type Shortfall } from '@/components/state/attempt'
import { during, tellUser, toast, usePage } from '@/kit'
import { addLotteryChance, lotteryPrize, PrizeKind, queryLottery, queryOwnRecords, TaskKind } from '@/services/lottery'
import type { DrawResult, LotteryDetail, LotteryPrize, LotteryTask, WinningRecord } from '@/services/lottery'
import { showToast } from '@/session/access'
import { useHandover } from './useHandover'

/** What a game does around a draw. */
interface Game {
  /** The prizes as they are sent along, where the game has added to them. */
  prizes?: LotteryPrize[]
  /** Before the service is asked. */
  prepare?: () => unknown
  /** Moves towards the prize; the dialog waits for its end. */
  show?: (result: DrawResult) => unknown
}

export const tellNoChance = () => tellUser('请先获得抽奖次数', '')
const listOf = <Row>(rows?: Row[]) => (Array.isArray(rows) ? rows.filter(Boolean) : [])

/** One activity as all six games play it. The service picks the prize; a game only moves towards it. */
export function useDraw(activityId: string) {
  const page = usePage()
  const count = ref(0)
  const prizes = ref<LotteryPrize[]>([])
  const tasks = ref<LotteryTask[]>([])
  const records = ref<WinningRecord[]>()
  const isBusy = ref(false)
  const recordsFailure = ref<Shortfall>()
  const handover = useHandover({ activityId, onSaved: fetchRecords })
  /** Draws and claims so far. What the service told of the chances before the latest is no longer true. */
  let changes = 0
  /** Ends with those that are under way. */
  let rest: Promise<unknown> = Promise.resolve()

  async function fetchDetail(): Promise<LotteryDetail> {
    const before = changes
    await rest
    const detail = await recordOf(queryLottery(activityId), wordless)
    if (before !== changes) return fetchDetail()
    count.value = Number(detail.lotteryCount) || 0
    prizes.value = listOf(detail.prizeDtos)
    tasks.value = listOf(detail.obtainIotteryDtos).filter(({ type }) => Number(type) !== TaskKind.unlisted)
    return detail
  }

  let latest: Promise<unknown> | undefined
  async function fetchRecords() {
    recordsFailure.value = undefined
    const call = attempt(() => rowsOf(queryOwnRecords(activityId), wordless))
    latest = call
    const { answer, ...shortfall } = await call
    if (call !== latest) return
    if (answer) records.value = answer.rows
    else recordsFailure.value = shortfall
  }

  /** Where only the answer was lost, the chance is used, or given, all the same. Until that is known, no tap asks again. */
  async function lookAgain(reason: unknown): Promise<never> {
    void fetchRecords()
    await during(undefined, orNothing(fetchDetail()))
    throw reason
  }

  function change(call: Promise<unknown>) {
    changes++
    rest = Promise.allSettled([rest, call])
    return call.catch(lookAgain)
  }

  async function claim(task: LotteryTask) {
    await change(accepted(addLotteryChance(task)))
    task.actionStatus = 1
    count.value++
  }

  async function announce(result: DrawResult) {
    const type = Number(result.type)
    void fetchRecords()
    if (type === PrizeKind.nothing) return tellUser('很遗憾，这次您未能中奖', '')
    const isConfirmed = await tellUser(result.prizeName, '恭喜您抽中')
    if (isConfirmed && type !== PrizeKind.points && type !== PrizeKind.coupon) handover.openForResult(result)
  }

  async function run(game: Game) {
    await game.prepare?.()
    const reply = await answered(lotteryPrize(activityId, game.prizes ?? prizes.value))
    if (!page.isOpen()) {
      const { type, prizeName } = reply.data ?? {}
      if (reply.isOk && prizeName && Number(type) !== PrizeKind.nothing) toast(`恭喜您抽中${prizeName}`)
      return
    }
    if (reply.msg === '抽奖次数不够啦，请去完成任务' && !reply.isOk) {
      count.value = 0
      return tellNoChance()
    }
    if (!reply.isOk || reply.data?.type === undefined) return showToast(reply.isOk ? '' : reply.msg)
    // What the service has drawn is shown, whatever the page thought of its chances.
    count.value = Math.max(0, count.value - 1)
    await game.show?.(reply.data)
    await announce(reply.data)
  }

  /** One draw at a time, from the tap until its dialog has been read. */
  async function play(game: Game) {
    if (isBusy.value) return
    isBusy.value = true
    await change(run(game)).finally(() => (isBusy.value = false))
  }

  return reactive({
    activityId,
    count,
    prizes,
    tasks,
    records,
    recordsFailure,
    isBusy,
    handover,
    fetchDetail,
    fetchRecords,
    claim,
    play,
    /** As `play`, for a start button. */
    start: (game: Game) => $fd.start({ key: 'startDraw', time: 1000, success: () => play(game) }),
    placeOf: ({ id }: DrawResult) => prizes.value.findIndex(prize => isSame(prize.id, id)),
  })
}
export type Draw = ReturnType<typeof useDraw>
