/*
 * Lists the small relaxation games, a page at a time and optionally by category. The games are a
 * fixed table; each row becomes a record with a cover and a full address.
 */
import type { Game } from '../../../src/services/care/games'
import type { Desk } from '../../consulting/desk'
import { answerPage, caller, service } from '../../service'

/** Categories: 1 letting off steam, 2 lifting the mood, 3 finding calm. Each game is a page of the content site. */
const games: [id: string, category: number, name: string, intro: string | null][] = [
  ['bubbles', 1, '捏泡泡', '一颗一颗，把烦恼捏掉'],
  ['shredder', 1, '烦恼粉碎机', '写下来，然后让它消失'],
  ['garden', 2, '一片小花园', '每点一下，就长大一点'],
  ['breath', 3, '跟着圆圈呼吸', null],
]

export function gameCalls({ trade }: Desk) {
  const api = service().basePath(trade.base)

  api.post('/game/queryByPage', call => {
    caller(call, 'operator')
    // A missing, zero or non-numeric type gives a falsy number, and the filter then keeps every
    // game.
    const type = Number(call.get('fields').type)
    // The address is built on the origin of the request, so the game page opens from the host the
    // phone has already reached.
    const site = new URL(call.req.url).origin
    const found = games
      .filter(([, category]) => !type || category === type)
      .map(([id, , name, intro]): Game => ({
        id,
        name,
        intro,
        memory: 0.1,
        cover: `/u/cms/care/${id}.webp`,
        route: `${site}/app/games/${id}.html`,
      }))
    return answerPage(call, found)
  })

  return api
}
