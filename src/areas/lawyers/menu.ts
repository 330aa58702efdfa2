/*
 * Supplies the lawyer menu as texts with an action each; its last entry reuses `openMemberSide`,
 * so the menu and other callers reach the same page.
 */
import { openPage } from '@/kit'

export const openMemberSide = () => openPage('/pages/legalService_client/index/index')

export const lawyerMenu = [
  { text: '咨询记录', run: () => openPage('/pages/lawyerItem/mysearchRecord/mysearchRecord') },
  { text: '援助记录', run: () => openPage('/pages/lawyerItem/myaidRecord/myaidRecord') },
  { text: '提问记录', run: () => openPage('/pages/lawyerItem/questionRecord/questionRecord') },
  { text: '个人信息', run: () => openPage('/pages/lawyerItem/myhomePage/myhomePage') },
  { text: '客户端', run: openMemberSide },
]
