/*
 * Declares the routes of the benefits area as plain data: each entry ties a path to its title,
 * bar, buttons and gestures. The paths are the strings by which pages are opened, so `useClaims`
 * depends on two of them, the coupon list and the card list. Renaming a path here means changing
 * its callers too.
 */
import type { BarButton, PageRoute } from '@/kit/routes'
import IconBell from '~icons/ph/bell'
import IconFunnelSimple from '~icons/ph/funnel-simple'
import IconStar from '~icons/ph/star'

/**
 * One array shared by the five write-off lists, so a change to it shows on all of them. The icon
 * comes first and the word 筛选 second, as two separate buttons.
 */
const filter: BarButton[] = [{ icon: IconFunnelSimple, label: '按活动筛选', width: 30, size: 20 }, { text: '筛选' }]

/**
 * `as const` keeps each path as a literal type, and `satisfies` checks the entries against
 * `PageRoute` without widening them. The `readonly` is needed because `as const` makes the array
 * readonly, which a mutable array type would not accept. Entries with `bar: 'none'` carry no
 * title; those that use `filter` start with the title 加载中... instead of a name of their own.
 */
export const pages = [
  { path: '/pages/puhui/my_youhuijuan/my_youhuijuan', bar: 'none', pullDown: true },
  { path: '/pages/puhui/tongji/tongji', title: '核销统计' },
  { path: '/pages/puhui/youhuijuan-jilv/youhuijuan-jilv', title: '优惠券', pullDown: true },
  { path: '/pages/puhui/hdyh_article/hdyh_article', title: '活动详情页', buttons: [{ icon: IconStar, label: '收藏' }] },
  { path: '/pages/puhui/jxz_tongji/jxz_tongji', title: '进行中的活动总数' },
  { path: '/pages/puhui/dianyuan_tongji/dianyuan_tongji', title: '店员总数' },
  { path: '/pages/puhui/hexiao_success_list/hexiao_success_list', title: '加载中...', buttons: filter },
  { path: '/pages/puhui/puhui_index_gd/puhui_index_gd', title: '工会专区', pullDown: true },
  { path: '/pages/puhui/vipPower/vipPower', title: '会员权益' },
  { path: '/pages/hexiaoduan/index/index', bar: 'none' },
  { path: '/pages/hexiaoduan/tongji/tongji', title: '核销统计' },
  { path: '/pages/hexiaoduan/dianyuan_tongji/dianyuan_tongji', title: '店员总数' },
  {
    path: '/pages/hexiaoduan/hexiao_success_list/hexiao_success_list',
    title: '加载中...',
    buttons: filter,
    pullDown: true,
  },
  { path: '/pages/hexiaoduan/jxz_tongji/jxz_tongji', title: '进行中的活动总数' },
  { path: '/pages/hexiaoduan/hexiao_dianzhang/hexiao_dianzhang', title: '加载中...', buttons: filter, pullDown: true },
  { path: '/pages/puhui/myCollection/myCollection', title: '我的收藏' },
  {
    path: '/pages/puhui/searchEnding/searchEnding',
    title: '',
    buttons: [{ text: '取消', width: 56, size: 15, color: '#BBBBBB' }],
    search: 'type',
  },
  { path: '/pages/puhui/bannerDetails/bannerDetails', title: '', bar: 'clear' },
  { path: '/pages/puhui/puhui_notice/puhui_notice', title: '消息中心', pullDown: true },
  { path: '/pages/puhui/puhui_notice_details/puhui_notice_details', title: '消息详情' },
  { path: '/pages/puhui/codeCard/codeCard', title: '二维码名片' },
  { path: '/pages/puhui/fuCard/fuCard', title: '电子会员卡' },
  { path: '/pages/puhui/noticeMsg/noticeMsg', title: '通知公告', pullDown: true },
  { path: '/pages/puhui/puhui_notice_details2/puhui_notice_details2', title: '消息详情' },
  { path: '/pages/puhui/sj_gd/sj_gd', title: '商家专区', pullDown: true },
  {
    path: '/pages/hexiaoduan/hexiao_success_list2/hexiao_success_list2',
    title: '加载中...',
    buttons: filter,
    pullDown: true,
  },
  {
    path: '/pages/hexiaoduan/hexiao_success_list3/hexiao_success_list3',
    title: '加载中...',
    buttons: filter,
    pullDown: true,
  },
  { path: '/pages/puhui/zgzq/zgzq', title: '职工专区', pullDown: true },
  { path: '/pages/puhui/zg_article/zg_article', title: '活动详情页', buttons: [{ icon: IconStar, label: '收藏' }] },
  {
    path: '/pages/puhui/my_kabao_list/my_kabao_list',
    title: '我的卡包',
    buttons: [{ text: '消费记录' }],
    pullDown: true,
  },
  { path: '/pages/puhui/fukuan/fukuan', title: '付款' },
  { path: '/pages/puhui/xiaofei_ok/xiaofei_ok', title: '付款' },
  { path: '/pages/puhui/xiaofei_history/xiaofei_history', title: '消费记录' },
  { path: '/pages/puhui/xiaofei_art/xiaofei_art', title: '消费记录详情' },
  { path: '/pages/puhui/index/index', title: '', buttons: [{ icon: IconBell, label: '消息中心' }], search: 'tap' },
] as const satisfies readonly PageRoute[]
