import { lilac, type Pictures, rose, sky } from './brush/picture'
import { banner, scene } from './brush/shapes'

export const pictures: Pictures = {
  '/static/dept/banner.png': banner(702, 240, rose, 'newspaper', ['家里的新鲜事', '政策、活动和身边的人']),
  '/static/zxsp.jpg': scene(686, 386, sky, ['clapper-board', 'popcorn', 'microphone']),
  '/static/img/shop_banner0.png': scene(750, 460, lilac, ['blueberries', 'blueberries', 'leaf-fluttering-in-wind']),
}
