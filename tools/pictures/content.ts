/*
 * Lists the pictures for news, maps and union pages: scenes, tiles and a banner from the shared
 * shapes, plus a round map badge made here. The entries are plain data keyed by the app's
 * addresses, which the drawing script places under public. An icon name is looked up only when its
 * picture is drawn, so a misspelt one stops that run, not the import of this table.
 */
import { lemon, lilac, mint, type Picture, type Pictures, red, rose, sand, sky } from './brush/picture'
import { banner, outline, scene, tile } from './brush/shapes'

/**
 * The radius is half the side, which rounds the square into a full circle and leaves the corners
 * see-through. The icon has no place of its own and so falls in the middle; `ph:` and `-fill` are
 * added here.
 */
const badge = (icon: string, ground: string[]): Picture => ({
  width: 104,
  height: 104,
  radius: 52,
  ground,
  marks: [{ icon: `ph:${icon}-fill`, size: 56, colour: '#ffffff' }],
})

/**
 * A .jpg cannot hold transparency, so its scene needs a ground. The name's ending alone picks the
 * format. The repeated blueberries are one large icon in the middle and a small one at the lower
 * left.
 */
export const pictures: Pictures = {
  '/static/img/wn1.png': scene(480, 360, mint, ['briefcase', 'seedling', 'cherry-blossom']),
  '/static/img/wn2.png': scene(480, 360, sky, ['watermelon', 'tropical-drink', 'sun']),
  '/static/img/wn3.png': scene(480, 360, sand, ['graduation-cap', 'books', 'maple-leaf']),
  '/static/img/wn4.png': scene(480, 360, rose, ['scarf', 'hot-beverage', 'snowflake']),
  '/static/location.png': outline('map-pin-fill', red, 64),
  '/static/images/location.png': outline('map-pin-fill', red, 64),
  '/static/loading/logo.png': scene(400, 200, rose, ['office-building', 'deciduous-tree', 'sun']),
  '/static/images/tupian.png': scene(400, 200, sky, ['classical-building', 'deciduous-tree', 'cloud']),
  '/static/map/gonghui.png': badge('bank', ['#ff7a59', red]),
  '/static/map/zuoyedanwei.png': badge('books', ['#5cb8ff', '#2f7bf0']),
  '/static/map/tubiaozhizuomoban_fuzhi.png': badge('basketball', ['#ffc043', '#f58a0b']),
  '/static/map/chuangxin.png': badge('baby-carriage', ['#ff9ec4', '#f0568f']),
  '/static/map/icon-test.png': badge('hammer', ['#b08cff', '#7a4df0']),
  '/static/map/jieduibangfu.png': badge('hand-heart', ['#4fd6a0', '#16a56f']),
  '/static/iconFont/qxgh.png': tile('classical-building', rose),
  '/static/iconFont/cygh.png': tile('factory', sky),
  '/static/iconFont/mygas.png': tile('baby-bottle', lilac),
  '/static/iconFont/cxgzs.png': tile('light-bulb', lemon),
  '/static/iconFont/axyz.png': tile('hot-beverage', sand),
  '/static/iconFont/bfgzz.png': tile('handshake', mint),
  '/static/dept/banner.png': banner(702, 240, rose, 'newspaper', ['家里的新鲜事', '政策、活动和身边的人']),
  '/static/zxsp.jpg': scene(686, 386, sky, ['clapper-board', 'popcorn', 'microphone']),
  '/static/img/shop_banner0.png': scene(750, 460, lilac, ['blueberries', 'blueberries', 'leaf-fluttering-in-wind']),
}
