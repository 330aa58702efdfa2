/*
 * Declares the routes of the home area as plain data: the address of each page, its title and what
 * its title bar carries. `as const` keeps the paths as literal types, from which `areas/index.ts`
 * builds the known addresses, while `satisfies` still checks each entry against `PageRoute`. A
 * path must equal that of a `.vue` file below this area's folder, or the test of the areas fails.
 */
import type { PageRoute } from '@/kit/routes'
import IconBell from '~icons/ph/bell'
import { entryTab } from './entryTab'

/**
 * Buttons are addressed by their place in the list, as `setButton(0, ...)` in
 * `unplaced/entries.ts` does, so their order is part of what pages rely on.
 */
export const pages = [
  entryTab,
  { path: '/pages/tabbar/tabbar1', title: '家资讯', bar: 'none', tab: true },
  {
    path: '/pages/tabbar/tabbar3',
    title: '',
    buttons: [
      { text: '家普惠', side: 'left', width: 90, size: 20, bold: true },
      { icon: IconBell, label: '消息中心' },
    ],
    search: 'tap',
    tab: true,
  },
  {
    path: '/pages/tabbar/tabbar4',
    title: '',
    buttons: [{ text: '我的家', side: 'left', width: 90, size: 20, bold: true }, { width: 81 }],
    tab: true,
  },
  { path: '/pages/suoyoulanmu/suoyoulanmu', title: '所有栏目' },
  { path: '/pages/suoyoulanmubianji/suoyoulanmubianji', title: '所有栏目', buttons: [{ text: '完成' }], enter: 'fade' },
  { path: '/pages/suoyoulanmubianji/editColumn', title: '所有栏目', buttons: [{ text: '完成' }], enter: 'fade' },
  { path: '/pages/tabbar/testTab', title: '', buttons: entryTab.buttons, pullDown: true },
  { path: '/pages/jiazixungengduo/jiazixungengduo' },
  {
    path: '/pages/dept/deptMatrix/deptMatrix',
    title: '工会矩阵选择',
    buttons: [{ text: '搜索', size: 15 }],
    search: 'tap',
  },
  { path: '/pages/dept/deptList/deptList', title: '工会选择' },
  { path: '/pages/menu/menu_cate/menu_cate', title: '服务大厅' },
  { path: '/pages/cs/cs', title: '' },
  { path: '/pages/menu/new_menu/menu_cat', title: '关爱型' },
  { path: '/pages/menu/new_menu/type_list', title: '文化型', pullDown: true },
  { path: '/pages/menu/new_menu/public_edu', title: '宣传教育', pullDown: true },
  { path: '/pages/menu/new_menu/good_web', title: '好网民' },
  { path: '/pages/menu/new_menu/common_list', title: '文化型', pullDown: true },
  { path: '/pages/menu/new_menu/book_paint', title: '书画展' },
  { path: '/pages/menu/new_menu/art_img', title: '详情' },
  { path: '/pages/menu/new_menu/art_video', title: '详情' },
  { path: '/pages/menu/new_menu/new_union_online', title: 'Quenlo工会', pullDown: true },
] as const satisfies readonly PageRoute[]
