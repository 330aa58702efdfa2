/*
 * Lists the routes for the draw games, the draw's own page, the winning records and the upload of
 * a bill, with their titles and bar settings.
 */
import type { PageRoute } from '@/kit/routes'
import IconReceipt from '~icons/ph/receipt'

/**
 * `as const` keeps the paths as literal types, while `satisfies` checks the entries against
 * PageRoute without widening them.
 */
export const pages = [
  { path: '/pages/prize/method/nineBoxLottery', title: '九宫格抽奖', bar: 'none' },
  { path: '/pages/prize/method/moreBoxLottery', title: '多宫格抽奖', bar: 'none' },
  { path: '/pages/prize/method/scratchLottery', title: '刮卡抽奖', bar: 'none' },
  { path: '/pages/prize/method/flopLottery', title: '翻牌抽奖', bar: 'none' },
  { path: '/pages/prize/method/goldEggLottery', title: '砸金蛋抽奖', bar: 'none' },
  { path: '/pages/prize/method/gashaponLottery', title: '扭蛋抽奖', bar: 'none' },
  {
    path: '/pages/prize/draw/luckyDraw',
    title: '幸运抽奖',
    buttons: [{ text: '抽奖记录', width: 80 }],
    pullDown: true,
  },
  { path: '/pages/prize/draw/winningRecord', title: '中奖记录', pullDown: true },
  {
    path: '/pages/prize/bill/uploadBill',
    title: '上传发票',
    buttons: [{ icon: IconReceipt, label: '发票', width: 40, size: 20 }],
  },
] as const satisfies readonly PageRoute[]
