import { callsTo } from '@/common/http'
import { ownId } from '../whoIsHere'
import { TaskKind } from './codes'

export * from './codes'

const { read, send } = callsTo('/api/lottery', 0)

/** The service sends codes and ids as numbers or as texts. */
type Code = number | string

export interface LotteryActivity {
  id: Code
  activityTitle: string
  startTime: string
  endTime: string
  /** The game: 1 nine cells, 2 twelve cells, 3 eggs, 4 scratch card, 5 capsules, 6 cards. */
  templateType: Code
}

export interface LotteryPrize {
  id: Code
  prizeName: string
  prizePictiueUrl: string
  /** One of `PrizeKind`; any other is a thing, too. */
  type: Code
  /** Its place among the nine cells, from 1. */
  sortNo?: number
}

export interface LotteryTask {
  activityId: Code
  /** One of `TaskKind`. */
  type: Code
  /** One of `TaskAction`. */
  motionType: Code
  obtainIotteryName: string
  /** 1 when it is done. */
  actionStatus: Code
}

export interface LotteryDetail extends LotteryActivity {
  /** The rules: HTML, which may be written in entities. */
  advertisingDetails: string
  lotteryCount: number
  obtainIotteryDtos: LotteryTask[]
  prizeDtos: LotteryPrize[]
}

export interface DrawResult extends LotteryPrize {
  recordId: Code
  /** One of `PickKind`: picked up at `pickAddress`, or delivered. */
  pickType: Code
  pickAddress: string
  pickCode: string
}

interface DeliveryAddress {
  pickAddress: string
  addresseePhone: string
  addressee: string
}

export interface WinningRecord extends DeliveryAddress {
  id: Code
  activityId: Code
  prizeName: string
  /** One of `PrizeKind`. */
  prizeType: Code
  lotteryDate: string
  pickType: Code
  /** One of `AddressState`. */
  isFill: Code
  invitePickAddress: string
  pickCode: string
}

export interface Winner {
  userPhone: string
  prizeName: string
}

type Rows<Row> = { content: Row[]; total: number }

export const recordsPerPage = 10
const size = recordsPerPage

export const queryLotteries = (page: number) => read<Rows<LotteryActivity>>('/activity/app/queryPage', { page, size })
export const queryLottery = (id: string) => read<LotteryDetail>('/activity/app/queryInfo', { id, userId: ownId() })
export const lotteryPrize = (activityId: string, prizeDtos: LotteryPrize[]) =>
  send<DrawResult>('/prize/app/lotteryPrize', { activityId, prizeDtos, userId: ownId() })

const addChance = '/userLotteryChance/app/addLotteryChance'
export const addLotteryChance = ({ activityId, type, motionType }: LotteryTask) =>
  send(addChance, { activityId, type: String(type), motionType, userId: ownId() })
/** The page that a task leads to claims the chance for the visit. */
export const addVisitChance = (activityId: string, motionType?: string) =>
  read(addChance, { activityId, type: String(TaskKind.action), motionType, userId: ownId() })

export const queryWinners = (activityId: string, page: number) =>
  read<Rows<Winner>>('/lotteryRecord/app/queryPageAll', { activityId, page, size, userId: ownId() })
export const queryOwnRecords = (activityId: string) =>
  read<Rows<WinningRecord>>('/lotteryRecord/app/queryMyPage', { activityId, page: 1, size, userId: ownId() })
export const queryAllOwnRecords = (page: number) =>
  read<Rows<WinningRecord>>('/lotteryRecord/app/queryUserRecordAll', { page, size, userId: ownId() })
export const updatePickAddress = (id: Code, activityId: Code, address: DeliveryAddress) =>
  send('/lotteryRecord/app/updatePickAddress', { id, activityId, ...address, userId: ownId() })
