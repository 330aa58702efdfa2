/*
 * Samples for the prize pages, all opened as one person; the six games go through one helper and
 * differ only in the draw they ask for.
 */
import type { Samples } from '.'

const as = '13800002046'
/**
 * `game(601)` gives the shared person, the query `{ id: 601 }` and the words 次机会, so a game whose
 * draw has not arrived is noticed.
 */
const game = (id: number) => ({ as, query: { id }, shows: '次机会' })

export const samples: Samples = {
  '/pages/prize/draw/luckyDraw': { as },
  '/pages/prize/draw/winningRecord': { as },
  '/pages/prize/method/nineBoxLottery': game(601),
  '/pages/prize/method/moreBoxLottery': game(602),
  '/pages/prize/method/goldEggLottery': game(603),
  '/pages/prize/method/scratchLottery': game(604),
  '/pages/prize/method/gashaponLottery': game(605),
  '/pages/prize/method/flopLottery': game(606),
}
