/*
 * Declares the routes of the lawyers' area: addresses, titles and title bar buttons. The literal
 * paths feed the type of known addresses and must match the `.vue` files below this area. Several
 * of them are written out again in `menu.ts`, `lawyerSide.ts` and `identity.ts`, so a renamed page
 * has to be followed there.
 */
import type { BarButton, PageRoute } from '@/kit/routes'
import IconList from '~icons/ph/list'

/**
 * One object shared by four routes, so a change of icon or size shows on all of them.
 */
const menu: BarButton = { icon: IconList, label: '菜单', width: 40, size: 20 }

/**
 * The title '获取中...' of the chat only says that something is being fetched; the page's address,
 * not its title, identifies it.
 */
export const pages = [
  { path: '/pages/lawyerItem/index/index', title: '法律服务', buttons: [menu] },
  { path: '/pages/lawyerItem/indexNew/indexNew', title: '法律服务', buttons: [menu] },
  { path: '/pages/lawyerItem/personalProfile/personalProfile', title: '个人简介' },
  { path: '/pages/lawyerItem/personalInforLabel/personalInforLabel', title: '个人信息' },
  { path: '/pages/lawyerItem/questionRecord/questionRecord', title: '提问记录' },
  { path: '/pages/lawyerItem/mysearchRecord/mysearchRecord', title: '我的咨询记录' },
  { path: '/pages/lawyerItem/myaidRecord/myaidRecord', title: '援助记录', buttons: [menu], pullDown: true },
  { path: '/pages/lawyerItem/myaidRecord/myaidRecordDetail', title: '援助记录详情' },
  { path: '/pages/lawyerItem/news/news', title: '消息', buttons: [menu] },
  { path: '/pages/lawyerItem/myQuestions/myQuestions', title: '我的提问' },
  { path: '/pages/lawyerItem/sendDynamic/sendDynamic', bar: 'none' },
  { path: '/pages/lawyerItem/myhomePage/myhomePage', title: '我的主页', buttons: [{ text: '编辑', width: 80 }] },
  { path: '/pages/lawyerItem/personalInfor/personalInfor', title: '个人信息' },
  { path: '/pages/lawyerItem/chat/chat', title: '获取中...', buttons: [{ text: '案件详情', width: 80 }] },
  { path: '/pages/lawyerItem/newChat/newChat', title: '在线咨询', buttons: [{ text: '案件详情', width: 80 }] },
  { path: '/pages/lawyerItem/newChat/newChat_1', title: '在线咨询', buttons: [{ text: '评价详情', width: 80 }] },
  { path: '/pages/lawyerItem/appraise/appraise', title: '评价内容' },
  { path: '/pages/lawyerItem/phone/phone', title: '联系方式' },
  { path: '/pages/lawyerItem/dataCenter/dataCenter', title: '数据中心' },
  { path: '/pages/lawyerItem/recordDetails/recordDetails', title: '案件详情' },
] as const satisfies readonly PageRoute[]
