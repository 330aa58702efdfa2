/*
 * Declares the routes of the care area as plain data, in two families: `heartCare_client` for
 * members and `heartCareExpert` for counsellors. Other code of the area opens pages by these same
 * strings: `openCounsellor` and `openQuickConsultation` name two member pages, and
 * `counsellorSide` names the three editors of the profile. A path changed here has to change there
 * as well.
 */
import type { BarButton, PageRoute } from '@/kit/routes'
import IconChatCircleDots from '~icons/ph/chat-circle-dots'
import IconHouseSimple from '~icons/ph/house-simple'
import IconList from '~icons/ph/list'

/**
 * Shared by both home pages as it is. The member's message page spreads it and then sets `width`,
 * so its copy is 40 wide instead of 50; with the spread placed last, 50 would win.
 */
const menu: BarButton = { icon: IconList, label: '菜单', width: 50, size: 20 }

/**
 * The literal types from `as const` survive the check by `satisfies`, so a path stays an exact
 * string and not just `string`. Both chat pages have the 案件详情 button, but the member's starts with
 * an empty title and the counsellor's with 获取中....
 */
export const pages = [
  {
    path: '/pages/heartCare_client/index/index',
    title: '心理关怀',
    buttons: [menu, { icon: IconChatCircleDots, label: '消息', width: 40, size: 20 }],
  },
  { path: '/pages/heartCare_client/newsList/newsList', title: '新闻列表', pullDown: true },
  { path: '/pages/heartCare_client/newsList/newsDetails', title: '文章详情' },
  {
    path: '/pages/heartCare_client/myTest/myTest',
    title: '选择测试题',
    bar: 'float',
    buttons: [{ text: '测评记录', width: 80 }],
  },
  { path: '/pages/heartCare_client/myTest/testList', title: '测评记录', pullDown: true },
  { path: '/pages/heartCare_client/answer/answer', title: '自我测评' },
  { path: '/pages/heartCare_client/testResult/testResult', title: '测评结果', bar: 'float' },
  { path: '/pages/heartCare_client/doctorDetails/doctorDetails', title: '专家详情' },
  { path: '/pages/heartCare_client/choiceLawyer/choiceLawyer', title: '选择心理咨询师' },
  { path: '/pages/heartCare_client/choiceLawyer/fastConsult', title: '快速咨询' },
  { path: '/pages/heartCare_client/myQuestions/myQuestions', title: '留言记录' },
  { path: '/pages/heartCare_client/myQuestions/questionDetails', title: '我的留言' },
  { path: '/pages/heartCare_client/infor/infor', title: '消息', buttons: [{ ...menu, width: 40 }] },
  { path: '/pages/heartCare_client/chat/chat', title: '', buttons: [{ text: '案件详情', width: 80 }] },
  { path: '/pages/heartCare_client/searchRecord/searchRecord', title: '咨询记录' },
  { path: '/pages/heartCare_client/consultDetails/consultDetails', title: '咨询详情' },
  { path: '/pages/heartCare_client/appraise/appraise', title: '评价' },
  { path: '/pages/heartCare_client/gameList/gameList', title: '减压游戏' },
  { path: '/pages/heartCareExpert/index', title: '心理关怀', buttons: [menu] },
  {
    path: '/pages/heartCareExpert/personalInfor/personalInfor',
    title: '个人信息',
    buttons: [{ icon: IconHouseSimple, label: '我的主页', width: 40, size: 24 }],
  },
  { path: '/pages/heartCareExpert/personalProfile/personalProfile', title: '个人简介' },
  { path: '/pages/heartCareExpert/personalInforLabel/personalInforLabel', title: '擅长标签' },
  {
    path: '/pages/heartCareExpert/myhomePage/myhomePage',
    title: '我的主页',
    buttons: [{ text: '修改头像', width: 80 }],
  },
  { path: '/pages/heartCareExpert/questionRecord/questionRecord', title: '我的留言记录' },
  { path: '/pages/heartCareExpert/mysearchRecord/mysearchRecord', title: '我的咨询记录' },
  { path: '/pages/heartCareExpert/recordDetails/recordDetails', title: '咨询记录详情' },
  { path: '/pages/heartCareExpert/news/news', title: '消息' },
  { path: '/pages/heartCareExpert/phone/phone', title: '联系方式' },
  { path: '/pages/heartCareExpert/chat/chat', title: '获取中...', buttons: [{ text: '案件详情', width: 80 }] },
  { path: '/pages/heartCareExpert/myQuestions/questionDetails', title: '我的留言' },
] as const satisfies readonly PageRoute[]
