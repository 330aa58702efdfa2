/*
 * Makes the pictures of the dating pages, most of them from lists of icon names rather than
 * written out one by one. `portraits` and `scenes` turn such a list into pictures, taking grounds
 * in rotation, and `numbered` then names them by position. Order is therefore part of the data: a
 * name put in the middle shifts the number and ground of those after it, while files already drawn
 * keep the old picture until the table is drawn whole.
 */
import { lemon, lilac, mint, type Picture, type Pictures, rose, sand, sky } from './brush/picture'
import { bust, outline, scene, tile } from './brush/shapes'

/**
 * Colours the filled tab icons.
 */
const pink = '#f48785'
/**
 * The lists below step through these and start again after the seventh, so adding or moving a
 * colour changes the ground of many pictures.
 */
const grounds = ['#dcebff', '#ffe9c9', '#d9f3e5', '#e9e0ff', '#ffe0e0', '#fff5bd', '#d8f1f6']

/**
 * Numbers start at 1: the first row of 'man' is backend/media/dating/man-1.webp.
 */
const numbered = (name: string, rows: Picture[]): Pictures =>
  Object.fromEntries(rows.map((picture, index) => [`backend/media/dating/${name}-${index + 1}.webp`, picture]))

/** Sample singles differ by their trade and their ground. */
const portraits = (who: string, looks: string) =>
  looks.split(' ').map((look, index) => {
    // A lone '-' stands for no trade and is dropped: 'man' with 'cook' gives man-cook-light, with
    // '-' just man-light.
    const icon = [who, look, 'light'].filter(part => part !== '-').join('-')
    // The eighth portrait has index 7, and 7 % 7 is 0, so it shares the ground of the first.
    return bust(icon, grounds[index % grounds.length])
  })

/**
 * Starting four colours further on, the first scene gets the fifth ground and the fourth scene the
 * first. A row holds one to three names parted by spaces: the main icon, then the lower left, then
 * the upper right.
 */
const scenes = (width: number, height: number, rows: string[]) =>
  rows.map((icons, index) => scene(width, height, grounds[(index + 4) % grounds.length], icons.split(' ')))

/** A sky with a few things on its horizon; the member page writes over its lower part. */
const cover = (ground: string[], ...icons: string[]): Picture => ({
  width: 704,
  height: 480,
  ground,
  down: true,
  marks: icons.map((icon, index) => ({
    icon,
    size: [210, 110, 90][index],
    at: [[520, 130, 310][index], [250, 190, 130][index]],
  })),
})

/**
 * Each entry gives two files: tab1.png with the grey outline `heart`, and tab1_cur.png with
 * `heart-fill` in pink.
 */
const tabs = { tab1: 'heart', tab2: 'chat-circle-dots', tab3: 'confetti', tab5: 'user' }

/**
 * The arc is the top of a huge circle. A box of 3200 holds a radius of about 1300, so around y =
 * 1302 it peaks near y = 2 in the middle and has dropped to about 57 at the sides, just within the
 * height of 60. In the long lists of trades, the space before the closing quote keeps the last
 * name apart from the first one of the next string.
 */
export const pictures: Pictures = {
  ...Object.fromEntries(
    Object.entries(tabs).flatMap(([key, icon]) => [
      [`/static/hl/tabbar/${key}.png`, outline(icon)],
      [`/static/hl/tabbar/${key}_cur.png`, outline(`${icon}-fill`, pink)],
    ]),
  ),
  '/static/hl/xq/xq1.png': tile('birthday-cake', sand),
  '/static/hl/xq/xq2.png': tile('artist-palette', mint),
  '/static/hl/xq/xq3.png': tile('crystal-ball', lilac),
  '/static/hl/xq/xq4.png': tile('magnifying-glass-tilted-left', sky),

  '/static/hlimg/boy.png': bust('boy', sky),
  '/static/hlimg/girl.png': bust('girl', rose),
  '/static/hlimg/tuzi2.png': scene(750, 460, undefined, ['rabbit-face', 'memo', 'cloud-with-rain'], '#eef0f3'),
  '/static/hlimg/tuzi3.png': scene(750, 460, undefined, ['rabbit-face', 'bouquet', 'sparkling-heart'], '#ffe6e5'),
  '/static/hlimg/tab2lst2.jpg': scene(702, 360, rose, ['two-hearts', 'rose', 'balloon']),
  '/static/hlimg/jhz.png': scene(480, 320, rose, ['ph:camera-plus-duotone', 'ring', 'two-hearts']),
  '/static/hlimg/xiangqin_art1.png': cover(['#f48785', '#fbc9b9'], 'two-hearts', 'balloon', 'cloud'),
  // The white arc that ends a cover.
  '/static/hlimg/xiangqin_ar12.png': {
    width: 750,
    height: 60,
    marks: [{ icon: 'ph:circle-fill', size: 3200, at: [375, 1302], colour: '#ffffff' }],
  },

  ...numbered(
    'man',
    portraits(
      'man',
      '- office-worker cook pilot curly-hair mechanic health-worker singer construction-worker raising-hand teacher ' +
        'factory-worker scientist beard artist in-tuxedo technologist farmer student tipping-hand firefighter gesturing-ok',
    ),
  ),
  ...numbered(
    'woman',
    portraits(
      'woman',
      'office-worker teacher artist curly-hair technologist student raising-hand health-worker cook scientist ' +
        'farmer singer tipping-hand pilot gesturing-ok with-veil -',
    ),
  ),
  ...numbered('cover', [
    cover(['#f59f7d', '#fde3b0'], 'sun', 'cloud', 'dove'),
    cover(['#6aa9e9', '#cfe8fb'], 'sailboat', 'cloud', 'sun'),
    cover(['#5fb99a', '#d6f2df'], 'snow-capped-mountain', 'evergreen-tree', 'cloud'),
    cover(['#9a86dc', '#f3d6ea'], 'ferris-wheel', 'balloon', 'sparkles'),
  ]),
  ...numbered(
    'hobby',
    scenes(360, 360, [
      'badminton',
      'luggage',
      'books',
      'clapper-board',
      'guitar',
      'steaming-bowl',
      'camera',
      'camping',
      'cat',
      'artist-palette',
      'game-die',
      'sunflower',
    ]),
  ),
  ...numbered(
    'activity',
    scenes(702, 360, [
      'two-hearts rose love-letter',
      'mountain hiking-boot sun',
      'shortcake strawberry cupcake',
      'books hot-beverage glasses',
      'clapper-board popcorn admission-tickets',
      'badminton running-shoe trophy',
      'sunflower seedling red-heart',
      'guitar musical-notes balloon',
      'game-die puzzle-piece chess-pawn',
    ]),
  ),
  'backend/media/dating/certificate.webp': scene(480, 320, lemon, ['closed-book', 'ring', 'red-heart']),
}
