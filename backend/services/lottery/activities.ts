/*
 * Supplies the lottery's sample data: six activities with their prizes, the tasks that earn extra
 * chances, and the text of the rules. All activities draw their prizes from one catalogue, but
 * sampleActivities makes new objects on each call, so the stock counted down in one set doesn't
 * touch another. The small tests on a prize's type are shared with the draw and the tests.
 */
import dayjs from 'dayjs'
import { PrizeKind, TaskAction, TaskKind } from '../../../src/services/lottery/codes'
import type { LotteryActivity, LotteryPrize } from '../../../src/services/lottery'
import { dayText } from '../../time'

export interface Prize extends LotteryPrize {
  /** How likely it is, beside the others of its activity. */
  weight: number
  /** How many are left of a thing. */
  stock: number
  /** Where it is picked up; a thing without a place is delivered. */
  place?: string
}
export interface Activity extends LotteryActivity {
  /**
   * Narrows the prizes to those with weight and stock, which the draw needs and the phone isn't
   * sent.
   */
  prizes: Prize[]
}

const { points, coupon, thing, nothing } = PrizeKind
export const isThing = ({ type }: LotteryPrize) => type === thing
export const isCoupon = ({ type }: LotteryPrize) => type === coupon
export const isWin = ({ type }: LotteryPrize) => type !== nothing
/**
 * The amount is read from the start of the name, so 50积分 gives 50. A points prize must therefore
 * have a name that begins with its number.
 */
export const pointsIn = ({ type, prizeName }: LotteryPrize) => (type === points ? parseInt(prizeName) : 0)

const hall = '城东区工人路18号 职工服务中心一楼'
/**
 * The order matters, because an activity takes the first eight entries and only the second
 * activity takes all twelve. The first eight weights add up to 100 and all twelve to 126, so the
 * headphones come up 4 times in 100, or 4 in 126 there.
 */
const catalogue: [name: string, picture: string, type: PrizeKind, weight: number, place?: string][] = [
  ['蓝牙耳机', 'headphone', thing, 4],
  ['10积分', 'coin', points, 20],
  ['五常大米', 'rice', thing, 10, hall],
  ['谢谢参与', 'clover', nothing, 22],
  ['电影票', 'ticket', coupon, 12],
  ['晴雨伞', 'umbrella', thing, 10],
  ['咖啡券', 'coffee', coupon, 14],
  ['暖冬围巾', 'scarf', thing, 8, hall],
  ['运动手表', 'watch', thing, 2],
  ['50积分', 'gem', points, 8],
  ['购书券', 'books', coupon, 10],
  ['水果礼盒', 'fruit', thing, 6, hall],
]

/**
 * The position sets the numbers: the first title gets id 601, template 1 and prize ids from 60100,
 * the last gets id 606 and template 6. Moving a title changes its game.
 */
const titles = ['冬日暖心九宫格', '会员日幸运大转盘', '迎新春 砸金蛋', '天天刮好礼', '职工欢乐扭蛋机', '翻牌赢福利']

/** One activity for each game, numbered as the games are. */
export const sampleActivities = (): Activity[] =>
  titles.map((activityTitle, index) => ({
    id: 601 + index,
    activityTitle,
    templateType: index + 1,
    startTime: dayText(-12 + index),
    endTime: dayText(30 + index * 3),
    prizes: catalogue.slice(0, index === 1 ? 12 : 8).map(([prizeName, picture, type, weight, place], at) => ({
      id: (601 + index) * 100 + at,
      prizeName,
      prizePictiueUrl: `/u/cms/prizes/${picture}.webp`,
      type,
      weight,
      stock: type === thing ? 50 : Infinity,
      place,
    })),
  }))

/**
 * Both the count of chances and the printed rules use this number, so they stay in step.
 */
export const freeChances = 3
export const tasks = [
  { type: TaskKind.action, motionType: TaskAction.signIn, obtainIotteryName: '签到领一次机会' },
  { type: TaskKind.action, motionType: TaskAction.visitDating, obtainIotteryName: '逛一逛职工婚恋' },
  { type: TaskKind.action, motionType: TaskAction.visitLocal, obtainIotteryName: '看一看便民服务' },
]

const spoken = (day?: string) => dayjs(day).format('M月D日')

/** As the back office's editor stores them: with the tags written in entities. */
export const rulesOf = ({ startTime, endTime }: Activity) =>
  [
    `1. 活动时间：${spoken(startTime)}至${spoken(endTime)}。`,
    `2. 每位会员有${freeChances}次抽奖机会，每完成一项任务再得1次。`,
    '3. 实物奖品请在中奖记录中查看取货码或填写收货地址，活动结束后15天内有效。',
    '4. 积分即时到账；电影票等奖券放入“我的优惠券”，30天内有效。',
    '5. 奖品数量有限，抽完为止。',
  ]
    .map(line => `&lt;p&gt;${line}&lt;/p&gt;`)
    .join('')
