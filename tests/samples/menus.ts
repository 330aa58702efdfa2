/*
 * Samples for the tab pages, which open with a person logged in, and for menu and column pages,
 * which open with a query and nobody logged in. None names words to wait for.
 */
import type { Samples } from '.'

const as = '13800002046'

export const samples: Samples = {
  '/pages/tabbar/tabbar0': { as },
  '/pages/tabbar/tabbar3': { as },
  '/pages/tabbar/tabbar4': { as },
  '/pages/tabbar/testTab': { as },
  '/pages/menu/new_menu/menu_cat': { query: { name: '民主型' } },
  '/pages/menu/new_menu/type_list': { query: { name: '资料中心' } },
  '/pages/menu/new_menu/public_edu': { query: { id: 2857 } },
  '/pages/menu/new_menu/common_list': { query: { id: 3123, title: '获奖视频', isVideo: 1 } },
  '/pages/menu/new_menu/art_img': { query: { id: 531270001 } },
  '/pages/menu/new_menu/art_video': { query: { id: 531230001 } },
  '/pages/suoyoulanmubianji/editColumn': { query: { type: 1 } },
}
