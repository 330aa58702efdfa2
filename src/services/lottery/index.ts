/*
 * Talks to the lottery service about activities, draws, chances and winnings. `queryLottery`
 * brings the prizes that `lotteryPrize` sends back for a draw and the tasks that
 * `addLotteryChance` claims; a winning record then supplies the ids for `updatePickAddress`. Apart
 * from the list of activities, the requests carry `ownId()`, read anew at each call.
 */
import { callsTo, clientsFor } from '@/common/http'
import type { Numeric, Paged, Sent } from '@/common/records'
import { ownId } from '../whoIsHere'
import { TaskKind, type AddressState, type PickKind, type PrizeKind, type TaskAction } from './codes'

export * from './codes'

const base = '/api/lottery'
const { read, send } = callsTo(base, 0)

export interface LotteryActivity {
  id: Numeric
  activityTitle: string
  startTime: string
  endTime: string
  /** The game: 1 nine cells, 2 twelve cells, 3 eggs, 4 scratch card, 5 capsules, 6 cards. */
  templateType: Numeric
}

export interface LotteryPrize {
  id: Numeric
  prizeName: string
  prizePictiueUrl: string
  /** Any other than these is a thing, too. */
  type: Sent<PrizeKind>
  /** Its place among the nine cells, from 1. */
  sortNo?: number
}

export interface LotteryTask {
  activityId: Numeric
  type: Sent<TaskKind>
  motionType: Sent<TaskAction>
  obtainIotteryName: string
  /** 1 when it is done. */
  actionStatus: Numeric
}

export interface LotteryDetail extends LotteryActivity {
  /** The rules: HTML, which may be written in entities. */
  advertisingDetails: string
  lotteryCount: number
  obtainIotteryDtos: LotteryTask[]
  prizeDtos: LotteryPrize[]
}

export interface DrawResult extends LotteryPrize {
  recordId: Numeric
  /** Picked up at `pickAddress`, or delivered. */
  pickType: Sent<PickKind>
  pickAddress: string
  pickCode: string
}

/**
 * Here `pickAddress` is where the winner wants the prize sent; in `DrawResult` the same name holds
 * the place of collection.
 */
interface DeliveryAddress {
  pickAddress: string
  addresseePhone: string
  addressee: string
}

export interface WinningRecord extends DeliveryAddress {
  id: Numeric
  activityId: Numeric
  prizeName: string
  prizeType: Sent<PrizeKind>
  lotteryDate: string
  pickType: Sent<PickKind>
  isFill: Sent<AddressState>
  invitePickAddress: string
  pickCode: string
}

export interface Winner {
  userPhone: string
  prizeName: string
}

export const recordsPerPage = 10
const size = recordsPerPage

export const queryLotteries = (page: number) => read<Paged<LotteryActivity>>('/activity/app/queryPage', { page, size })
export const queryLottery = (id: string) => read<LotteryDetail>('/activity/app/queryInfo', { id, userId: ownId() })
export const lotteryPrize = (activityId: string, prizeDtos: LotteryPrize[]) =>
  send<DrawResult>('/prize/app/lotteryPrize', { activityId, prizeDtos, userId: ownId() })

const addChance = '/userLotteryChance/app/addLotteryChance'
/**
 * Picks three fields, so the task's name and status stay behind. `type` goes out as text whether
 * it came as 3 or '3'; `motionType` goes as it came.
 */
export const addLotteryChance = ({ activityId, type, motionType }: LotteryTask) =>
  send(addChance, { activityId, type: String(type), motionType, userId: ownId() })
/** The page that a task leads to claims the chance for the visit. */
export const addVisitChance = (activityId: string, motionType?: string) =>
  clientsFor(0).$http2.post(
    base + addChance,
    { activityId, type: String(TaskKind.action), motionType, userId: ownId() },
    { custom: { hidloading: true, isDeed: true } },
  )

export const queryWinners = (activityId: string, page: number) =>
  read<Paged<Winner>>('/lotteryRecord/app/queryPageAll', { activityId, page, size, userId: ownId() })
/**
 * Asks for page 1 only, so at most ten records of the activity are requested; `queryAllOwnRecords`
 * takes a page number.
 */
export const queryOwnRecords = (activityId: string) =>
  read<Paged<WinningRecord>>('/lotteryRecord/app/queryMyPage', { activityId, page: 1, size, userId: ownId() })
export const queryAllOwnRecords = (page: number) =>
  read<Paged<WinningRecord>>('/lotteryRecord/app/queryUserRecordAll', { page, size, userId: ownId() })
/**
 * `address` is spread after the ids, so its fields win. A whole `WinningRecord` also fits the
 * type, but would send all its fields and replace `id` and `activityId` by its own. `userId` comes
 * last and cannot be replaced.
 */
export const updatePickAddress = (id: Numeric, activityId: Numeric, address: DeliveryAddress) =>
  send('/lotteryRecord/app/updatePickAddress', { id, activityId, ...address, userId: ownId() })
