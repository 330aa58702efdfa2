import { menuGroup } from '@/common/menu'

/** What stands behind the category buttons of the home tab. */
export const categories = [
  {
    picture: 'guanai',
    ground: 'var(--tile-1)',
    words: ['有难处，找娘家人', '维权、健康、婚恋，从这里进'],
    group: menuGroup('关爱型', [
      [6, '法律维权', '/pages/legalService_client/index/index', 'tabimg/newcat/tab1/tab1', 'members'],
      [9, '心理关怀', '/pages/heartCare_client/index/index', 'tabimg/newcat/tab1/tab2'],
      [4, '职工婚恋', '/pages/hunlian/footer-tabbar/footer-tabbar', 'tabimg/newcat/tab1/tab3', 'members'],
      [6412, '健康驿站', '/pages/HealthStation/HealthStation', 'tabimg/newcat/tab1/tab4'],
      [5, '职工医疗', '/pages/dabing/index/index', 'tabimg/newcat/tab1/tab114', 'members'],
      [7, '困难帮扶', '/pages/tekunzheng/tekunzheng', 'tabimg/tab0/13', 'members'],
      [11, '春雨助学', '/pages/autumnStudyAid/tekunzheng', 'tabimg/tab0/03', 'members'],
      [989, '幸运抽奖', '/pages/prize/draw/luckyDraw', 'tabimg/newcat/tab1/tab115', 'members'],
    ]),
  },
  {
    picture: 'mingzhu',
    ground: 'var(--tile-4)',
    words: ['家里的事，大家商量', '入会、转会、提建议，线上就能办'],
    group: menuGroup('民主型', [
      [1, '个人入会', '/pages/linshi_page/gerenruhui_desc', 'tabimg/newcat/tab2/tab1'],
      [2, '我要转会', '/pages/linshi_page/woyaozhuanhui_desc', 'tabimg/newcat/tab2/tab2'],
      [41, '提案建议', '/pages/proposal/list/adviseList', 'tabimg/newcat/tab2/tab3'],
      [3, '意见征求', '/pages/form/woyaoxiexin/woyaoxiexin1', 'tabimg/newcat/tab2/tab4', 'members'],
    ]),
  },
  {
    picture: 'puhui',
    ground: 'var(--tile-2)',
    words: ['会员才有的实惠', '领券、找服务、参加活动，都在这里'],
    group: menuGroup('普惠型', [
      [531, '优惠券', '/pages/puhui/my_youhuijuan/my_youhuijuan?froms=index', 'tabimg/newcat/tab3/tab1', 'members'],
      [54, '便民服务', '/pages/convenience/index', 'tabimg/newcat/tab3/tab2', 'members'],
      [55, '普惠服务', '/pages/puhui/index/index', 'tabimg/newcat/tab3/tab3', 'members'],
    ]),
  },
  {
    picture: 'xuexi',
    ground: 'var(--tile-3)',
    words: ['每天进步一点点', '好书、好课，随时打开就能学'],
    group: menuGroup('学习型', [
      [51, '职工书屋', '/pages/webs/shuwu/shuwu', 'tabimg/newcat/tab4/tab1'],
      [422, '职工学习', '/pages/cms/zgdjt_list/zgdjt_list', 'tabimg/newcat/tab4/tab2'],
      [4223, '问卷调查', '/pages/answerNotes/answerNotes', 'tabimg/newcat/tab4/tab2', 'members'],
    ]),
  },
  {
    picture: 'wenhua',
    ground: 'var(--tile-5)',
    words: ['工作之外，也有热爱', '看看身边职工的好作品'],
    group: menuGroup('文化型', [
      [5001, '宣传教育', '/pages/menu/new_menu/public_edu?id=2857', 'tabimg/newcat/tab5/tab1'],
      [5002, '书画展', '/pages/menu/new_menu/book_paint', 'tabimg/newcat/tab5/tab2'],
      [5003, '好网民', '/pages/menu/new_menu/good_web', 'tabimg/newcat/tab5/tab3'],
    ]),
  },
]
