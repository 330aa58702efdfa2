/*
 * Describes the pictures of the prize draws: the page head, the game entries, the hammers and egg,
 * and the prizes themselves. Simple ones come from `tile`, `outline` or the local `alone`; the
 * head and the egg are layered by hand. In those, the order of the list is the order of painting,
 * so moving a line changes what covers what. Coordinates are tied to the width and height given
 * beside them and do not follow if these change.
 */
import { lemon, lilac, mint, type Mark, type Picture, type Pictures, red, rose, sand, sky } from './brush/picture'
import { outline, tile } from './brush/shapes'

/**
 * A see-through square filled by its icon. A turned icon is shrunk to 0.8 to give its corners
 * room: at side 168 and turn 70 it measures 134.4, which leaves 16.8 pixels on each side. With
 * turn 0 it takes the whole side.
 */
const alone = (icon: string, side: number, turn = 0): Picture => ({
  width: side,
  height: side,
  marks: [{ icon, size: side * (turn ? 0.8 : 1), turn }],
})

/**
 * The key names the file and the value the icon, so a prize can change its icon and keep its
 * address: `rice` is drawn with cooked-rice as backend/media/prizes/rice.webp.
 */
const prizes = {
  headphone: 'headphone',
  coin: 'coin',
  rice: 'cooked-rice',
  clover: 'four-leaf-clover',
  ticket: 'admission-tickets',
  umbrella: 'umbrella',
  coffee: 'hot-beverage',
  scarf: 'scarf',
  watch: 'watch',
  gem: 'gem-stone',
  books: 'books',
  fruit: 'tangerine',
}

/**
 * Painted from back to front. The first egg is the shadow, as large as the body but 22 pixels
 * lower (268 against 246). The next ones grow smaller and lighter and move to the upper left,
 * which makes the egg look round and lit from there. Ribbon and sparkles come last to lie on top.
 * The places fit a picture of 442 by 508, whose middle is x = 221.
 */
const goldenEgg: Mark[] = [
  { icon: 'ph:egg-fill', size: 490, at: [221, 268], colour: '#8c1500', opacity: 0.3 },
  { icon: 'ph:egg-fill', size: 490, at: [221, 246], colour: '#e8960f' },
  { icon: 'ph:egg-fill', size: 440, at: [210, 236], colour: '#ffc531' },
  { icon: 'ph:egg-fill', size: 310, at: [196, 206], colour: '#ffd964' },
  { icon: 'ph:egg-fill', size: 96, at: [160, 150], colour: '#fff8d6', turn: 25 },
  { icon: 'ribbon', size: 150, at: [221, 370] },
  { icon: 'sparkles', size: 96, at: [360, 84] },
]

/**
 * The title is written twice, dark at y = 166 and then light at y = 160, so the dark copy shows as
 * an edge 6 pixels below. Both must keep the same text, size and x. Where a mark has no place, as
 * in the opened egg, it is centred: the rays fill the square and the gift lies on them.
 */
export const pictures: Pictures = {
  '/static/prize/prize_head.png': {
    width: 750,
    height: 280,
    marks: [
      { icon: 'wrapped-gift', size: 110, at: [92, 196], turn: -14 },
      { icon: 'party-popper', size: 110, at: [664, 186], turn: -80 },
      { icon: 'sparkles', size: 56, at: [596, 66] },
      { icon: 'coin', size: 38, at: [178, 64], turn: 20 },
    ],
    texts: [
      { text: '幸运大抽奖', size: 84, at: [375, 166], colour: '#a3120f', bold: true, centred: true },
      { text: '幸运大抽奖', size: 84, at: [375, 160], colour: '#fff0b8', bold: true, centred: true },
      { text: '工会送好礼 会员专享', size: 30, at: [375, 224], colour: '#ffffff', centred: true },
    ],
  },
  '/static/prize/back.png': {
    width: 64,
    height: 64,
    radius: 32,
    ground: '#a3120f',
    marks: [{ icon: 'ph:caret-left-bold', size: 36, colour: '#ffffff' }],
  },
  '/static/prize/xiaoxi.png': outline('megaphone-fill', red),
  '/static/prize/qiandao.png': tile('spiral-calendar', rose),
  '/static/prize/jifenchoujiang.png': tile('coin', sand),
  '/static/prize/fapiaochoujiang.png': tile('receipt', sky),
  '/static/prize/fenxianghuodong.png': tile('compass', mint),
  '/static/prize/dianjicjzs.png': alone('wrapped-gift', 112),
  '/static/prize/zipai.png': alone('red-envelope', 128),
  '/static/prize/egg_1.png': { width: 442, height: 508, marks: goldenEgg },
  '/static/prize/egg_open.png': {
    width: 400,
    height: 400,
    marks: [
      { icon: 'ph:sun-fill', size: 400, colour: '#ffe9a8', opacity: 0.8 },
      { icon: 'wrapped-gift', size: 190 },
    ],
  },
  '/static/prize/harmmer.png': alone('hammer', 48),
  '/static/prize/left_hammer.png': alone('hammer', 168, 70),
  '/static/prize/right_hammer.png': alone('hammer', 168, -5),
  '/static/prize/games/nineBox.png': tile('wrapped-gift', rose),
  '/static/prize/games/moreBox.png': tile('ferris-wheel', sky),
  '/static/prize/games/goldEgg.png': tile('hammer', lemon),
  '/static/prize/games/scratch.png': tile('ticket', mint),
  '/static/prize/games/gashapon.png': tile('crystal-ball', lilac),
  '/static/prize/games/flop.png': tile('red-envelope', sand),
  ...Object.fromEntries(
    Object.entries(prizes).map(([name, icon]) => [`backend/media/prizes/${name}.webp`, alone(icon, 128)]),
  ),
}
