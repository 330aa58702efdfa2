import { lilac, type Pictures, rose, sand } from './brush/picture'
import { scene, tile } from './brush/shapes'

export const pictures: Pictures = {
  '/static/tabbar/tab3_icon1.png': tile('wrapped-gift', rose),
  '/static/tabbar/tab3_icon2.png': tile('convenience-store', sand),
  '/static/tabbar/tab3_icon3.png': tile('construction-worker', lilac),
  '/static/puhui/no_youhui.png': scene(750, 460, undefined, ['admission-tickets', 'potted-plant', 'balloon'], sand),
}
