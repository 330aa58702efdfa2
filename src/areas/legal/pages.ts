/*
 * Declares the routes of the legal pages: each entry ties a path to its title and, where needed,
 * to bar buttons, a bar style or pull-down. Other modules here open these pages by writing the
 * same path as a literal, as the chat, the lawyer's details and the evaluation do, so a path
 * changed here has to change there too.
 */
import type { BarButton, PageRoute } from '@/kit/routes'
import IconChatCircleDots from '~icons/ph/chat-circle-dots'
import IconList from '~icons/ph/list'

/**
 * Shared by several entries; the index page spreads it into a new object and puts `width: 50`
 * after the spread, so that its width wins over 40 and the others keep theirs.
 */
const menu: BarButton = { icon: IconList, label: '菜单', width: 40, size: 20 }

/**
 * `as const` keeps each path as a literal type, while `satisfies` checks the entries against
 * `PageRoute` without widening them to it; a plain annotation would lose the literals. Titles are
 * no key: two news pages share one, as do two pages about the member's questions, so an entry is
 * told apart by its path alone.
 */
export const pages = [
  {
    path: '/pages/legalService_client/index/index',
    title: '法律服务',
    buttons: [
      { ...menu, width: 50 },
      { icon: IconChatCircleDots, label: '消息', width: 40, size: 20 },
    ],
  },
  { path: '/pages/legalService_client/service/service', title: '申请援助', buttons: [{ text: '援助记录' }] },
  { path: '/pages/legalService_client/hotNews/hotNews', title: '热点资讯', pullDown: true },
  { path: '/pages/legalService_client/choiceLawyer/choiceLawyer', title: '选择律师' },
  { path: '/pages/legalService_client/hotNews/newsDetails', title: '新闻详情' },
  { path: '/pages/legalService_client/hotNews/newsDetails_1', title: '新闻详情' },
  { path: '/pages/legalService_client/infor/infor', title: '消息', buttons: [menu] },
  { path: '/pages/legalService_client/searchRecord/searchRecord', title: '我的咨询记录' },
  { path: '/pages/legalService_client/aidRecord/aidRecord', title: '申请援助记录' },
  {
    path: '/pages/legalService_client/choiceLawyer/fastConsult',
    title: '提问咨询',
    buttons: [{ text: '我的提问', width: 80 }],
  },
  { path: '/pages/legalService_client/service/legalAid', title: '法律援助', buttons: [{ text: '援助记录' }] },
  { path: '/pages/legalService_client/aidRecord/aidProgress', title: '进度查询', bar: 'clear' },
  { path: '/pages/legalService_client/appraise/appraise', title: '评价' },
  { path: '/pages/legalService_client/myQuestions/questionDetails', title: '我的提问' },
  { path: '/pages/legalService_client/myQuestions/myQuestions', title: '我的提问' },
  { path: '/pages/legalService_client/lawyerDetails/lawyerDetails', title: '律师详情' },
  { path: '/pages/legalService_client/chat/chat', title: '', buttons: [{ text: '案件详情', width: 80 }] },
  { path: '/pages/legalService_client/consultDetails/consultDetails', title: '案件详情' },
  { path: '/pages/legalService_client/choiceLawyer/lawyerList', title: '律师列表' },
  { path: '/pages/legalService_client/appraise/appraiseDetails/appraiseDetails', title: '评价内容' },
  {
    path: '/pages/legalService_client/chat/chatValue/chatValue',
    title: '咨询记录',
    buttons: [{ text: '评价内容', width: 80 }],
  },
  { path: '/pages/legalService_client/lawClassroom/lawClassroom', title: '法律讲堂' },
  { path: '/pages/legalService_client/lawClassroom/lawClassroomList', title: '法律讲堂' },
  { path: '/pages/legalService_client/infor/infoChange', title: '消息中心', buttons: [menu] },
  { path: '/pages/legalService_client/chat/chatChange', title: '在线咨询', buttons: [{ text: '案件详情', width: 80 }] },
  { path: '/pages/legalService_client/appraise/appraiseChange', title: '评价' },
  { path: '/pages/legalService_client/infor/infoChange1', title: '消息中心', buttons: [menu], pullDown: true },
] as const satisfies readonly PageRoute[]
