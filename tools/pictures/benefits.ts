/*
 * Builds the pictures of coupons, benefit covers and cards from a few local recipes, each fixing a
 * size and a layout and leaving colours and icons to the caller. Small tables are then spread over
 * these recipes, and the table's key or number becomes part of the file name. The app's own files
 * go straight into `pictures`, while the backend's are gathered in `media` first and get their
 * folder and ending at the very end. Marks are painted in list order, so a glow has to come before
 * the icon it lies behind.
 */
import { grey, lemon, lilac, mint, type Picture, type Pictures, red, rose, sand, sky } from './brush/picture'
import { scene, tile } from './brush/shapes'

/**
 * Pairs run from the lighter shade at the top left to the darker one at the bottom right. Being
 * arrays, they make the renderer blend; a blend needs at least two colours.
 */
const reds = ['#e8543f', '#c01f2a']
const ambers = ['#e58a2f', '#b9511b']
const greens = ['#3aa37f', '#17695c']
const blues = ['#5f8fea', '#344eb3']
const violets = ['#9370dc', '#5a3fa8']
const pinks = ['#e8679a', '#b02d66']

/**
 * The size is that of the icon's box, not of the circle in it, which is smaller by the factor 1.23
 * that `disc` in the shapes makes up for. So glow(216) shows a circle of about 176 pixels, enough
 * to hold an icon of 124.
 */
const glow = (size: number, at: [number, number], opacity = 0.12) => ({
  icon: 'ph:circle-fill',
  size,
  at,
  colour: '#ffffff',
  opacity,
})

/** The card writes its title at the top left and its lines along the foot. */
const cover = (ground: string[], icon: string, beside: string): Picture => ({
  width: 732,
  height: 344,
  ground,
  marks: [
    glow(420, [610, 110]),
    glow(180, [60, 330], 0.08),
    glow(216, [620, 108], 0.92),
    glow(108, [484, 146], 0.92),
    { icon, size: 124, at: [620, 108] },
    { icon: beside, size: 60, at: [484, 146], turn: -12 },
  ],
})

/**
 * Keys become file names: `hamper` is written to backend/media/benefits/hamper.webp. The first
 * icon is the large one on the right, the second the small tilted one beside it.
 */
const covers = {
  'new-year': cover(reds, 'red-paper-lantern', 'tangerine'),
  hamper: cover(ambers, 'wrapped-gift', 'shopping-bags'),
  cinema: cover(violets, 'popcorn', 'clapper-board'),
  drink: cover(ambers, 'hot-beverage', 'croissant'),
  phone: cover(blues, 'mobile-phone', 'coin'),
  rice: cover(greens, 'cooked-rice', 'sheaf-of-rice'),
  health: cover(blues, 'stethoscope', 'red-apple'),
  noodles: cover(reds, 'steaming-bowl', 'dumpling'),
  basketball: cover(violets, 'basketball', 'trophy'),
  books: cover(greens, 'books', 'pencil'),
  cake: cover(pinks, 'birthday-cake', 'balloon'),
  bike: cover(blues, 'bicycle', 'deciduous-tree'),
  melon: cover(greens, 'watermelon', 'sun'),
  greens: cover(greens, 'leafy-green', 'tomato'),
  gym: cover(blues, 'running-shoe', 'flexed-biceps'),
  flowers: cover(pinks, 'bouquet', 'tulip'),
}

/** The ground of a coupon's value, by kind. */
const stubs: [kind: number, ground: string, colour: string, icon: string][] = [
  [1, rose, red, 'coins'],
  [2, sand, '#e58a2f', 'seal-percent'],
  [3, mint, '#3aa37f', 'swap'],
  [4, lilac, '#9370dc', 'gift'],
  [5, lemon, '#c99700', 'tag'],
]
/**
 * The icon is meant to be cut off: 170 pixels wide around x = 44, its box begins at -41, left of
 * the picture. At an opacity of 0.12 it stays a faint pattern. Names come without `ph:` and
 * `-duotone`, which are added here.
 */
const stub = (ground: string, colour: string, icon: string): Picture => ({
  width: 240,
  height: 320,
  ground,
  marks: [{ icon: `ph:${icon}-duotone`, size: 170, at: [44, 64], colour, opacity: 0.12, turn: -18 }],
})

/**
 * Without a ground the stamp can lie over whatever is below it. The seal's box of 140 reaches 6
 * pixels past each edge of the 128 square. The text is placed by its base line, so y = 74 rather
 * than 64 brings the characters to the middle.
 */
const stamp = (text: string, colour: string): Picture => ({
  width: 128,
  height: 128,
  marks: [{ icon: 'ph:seal-thin', size: 140, colour }],
  texts: [{ text, size: 27, at: [64, 74], colour, bold: true, centred: true }],
})

/**
 * The icon hangs from the lower edge, so it keeps its place at any height: at 320 its centre is at
 * y = 260 and its box ends at 390, cut off by the foot of the card.
 */
const plate = (height: number, ground: string[], icon: string): Picture => ({
  width: 732,
  height,
  ground,
  marks: [
    glow(520, [680, 40], 0.1),
    { icon: `ph:${icon}-duotone`, size: 260, at: [110, height - 60], colour: '#ffffff', opacity: 0.1, turn: -14 },
  ],
})

/**
 * Each row is icon, name, explanation, and its position sets its height in the poster below. `as
 * const` keeps the rows as tuples, so the parts can be taken out by place.
 */
const rights = [
  ['balance-scale', '法律援助', '劳动争议免费咨询、代理'],
  ['stethoscope', '医疗互助', '大病、住院可申请补助'],
  ['wrapped-gift', '普惠福利', '优惠券、慰问品按期发放'],
  ['graduation-cap', '学习成长', '技能培训、职工书屋免费'],
  ['sunflower', '心理关怀', '专业咨询师一对一倾听'],
] as const

/**
 * The poster steps 190 pixels a row: disc and icon of row 2 are centred at y = 680, its name
 * stands at 670 and its text at 722. The fifth row is centred at 1060 of 1200; a sixth would fall
 * at 1250, outside the picture, and the title also speaks of five.
 */
const media: Record<string, Picture> = {
  ...covers,
  card: plate(320, ['#d2372f', '#9c1a2a'], 'gift'),
  signature: {
    width: 300,
    height: 120,
    ground: '#ffffff',
    marks: [{ icon: 'ph:signature', size: 110, colour: '#000000' }],
  },
  rights: {
    width: 750,
    height: 1200,
    ground: [rose, sand],
    down: true,
    marks: rights.flatMap(([icon], row) => [
      glow(180, [140, 300 + row * 190], 1),
      { icon, size: 96, at: [140, 300 + row * 190] },
    ]),
    texts: [
      { text: '工会会员五项权益', size: 56, at: [375, 140], colour: red, bold: true, centred: true },
      ...rights.flatMap(([, name, text], row): NonNullable<Picture['texts']> => [
        { text: name, size: 40, at: [250, 290 + row * 190], bold: true },
        { text, size: 30, at: [250, 342 + row * 190], colour: grey },
      ]),
    ],
  },
}

/**
 * One row of `stubs` gives two files: kind 1 makes coupon_1 and direct_1, with the same icon, but
 * the direct ones share one blue. Mind the stamps: the numbers of the white set run one ahead, so
 * s_1 and xjk_s_2 carry the same words.
 */
export const pictures: Pictures = {
  '/static/tabbar/tab3_icon1.png': tile('wrapped-gift', rose),
  '/static/tabbar/tab3_icon2.png': tile('convenience-store', sand),
  '/static/tabbar/tab3_icon3.png': tile('construction-worker', lilac),
  '/static/puhui/no_youhui.png': scene(750, 460, undefined, ['admission-tickets', 'potted-plant', 'balloon'], sand),

  '/static/puhui/s_1.png': stamp('已使用', red),
  '/static/puhui/s_2.png': stamp('已过期', grey),
  '/static/puhui/s_3.png': stamp('已失效', grey),
  '/static/puhui/xjk_s_2.png': stamp('已使用', '#ffffff'),
  '/static/puhui/xjk_s_3.png': stamp('已过期', '#ffffff'),
  '/static/puhui/xjk_s_4.png': stamp('已失效', '#ffffff'),

  ...Object.fromEntries(
    stubs.flatMap(([kind, ground, colour, icon]) => [
      [`/static/puhui/coupon_${kind}.png`, stub(ground, colour, icon)],
      [`/static/puhui/direct_${kind}.png`, stub(sky, '#4262d2', icon)],
    ]),
  ),
  '/static/puhui/coupon_8.png': stub('#ffeef6', '#e8679a', 'device-mobile'),

  '/static/puhui/money_bg.png': plate(280, ['#d2372f', '#9c1a2a'], 'wallet'),
  '/static/puhui/member_card.png': plate(400, ['#d2372f', '#9c1a2a'], 'handshake'),
  '/static/puhui/scan.png': {
    width: 320,
    height: 320,
    marks: [{ icon: 'ph:qr-code-duotone', size: 320, colour: red }],
  },
  '/static/puhui/done.png': scene(240, 240, undefined, ['party-popper'], mint),
  '/static/puhui/refused.png': scene(240, 240, undefined, ['warning'], rose),

  ...Object.fromEntries(
    Object.entries(media).map(([name, picture]) => [`backend/media/benefits/${name}.webp`, picture]),
  ),
}
