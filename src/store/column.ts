import { defineStore } from 'pinia'
import { menuGroup, type MenuGroup, type MenuItem } from '@/common/menu'
import { isSame } from '@/common/texts'
import { storage } from '@/kit'

declare module '@/kit/storage' {
  interface Stored {
    'my-current-cat': MenuGroup[]
  }
}

const savedKey = 'my-current-cat'
/** A group's way into the editor: it stays last, and the editor doesn't show it. */
export const moreId = 0

const editor = '/pages/suoyoulanmubianji/editColumn'

const union = (more: string) =>
  menuGroup('民主型职工之家', [
    [1, '我要入会', '/pages/linshi_page/gerenruhui_desc', 'tabimg/menu/01'],
    [2, '我要转会', '/pages/linshi_page/woyaozhuanhui_desc', 'tabimg/menu/02'],
    [2112, '我要建会', '/pages/linshi_page/danweijianhui_desc', 'tabimg/menu/03'],
    [41, '提案建议', '/pages/linshi_page/tianjianyi_desc', 'tabimg/menu/04'],
    [8, '问卷调查', '/pages/answerNotes/authentication/authentication', 'tabimg/menu/05'],
    [21134, '法人资格', '/pages/linshi_page/farenzige_desc', 'tabimg/menu/06'],
    [3, '意见征求', '/pages/form/woyaoxiexin/woyaoxiexin1', 'tabimg/menu/07', 'members'],
    [moreId, '更多', more, 'img/menu9'],
  ])
const care = menuGroup('关爱型职工之家', [
  [6, '法律服务', '/pages/legalService_client/index/index', 'tabimg/menu/08', 'members'],
  [7, '困难帮扶', '/pages/tekunzheng/tekunzheng', 'tabimg/menu/09', 'members'],
  [11, '春雨助学', '/pages/autumnStudyAid/tekunzheng', 'tabimg/menu/10', 'members'],
  [9, '心理关怀', '/pages/heartCare_client/index/index', 'tabimg/menu/11', 'members'],
  [4, '婚恋交友', '/pages/hunlian/footer-tabbar/footer-tabbar', 'tabimg/menu/12', 'members'],
  [111, '春送岗位', '/pages/linshi_page/chunsonggangwei_desc', 'tabimg/menu/13'],
  [5, '职工医疗', '/pages/dabing/index/index', 'tabimg/menu/14', 'members'],
  [moreId, '更多', `${editor}?type=1`, 'img/menu9'],
])
const benefits = menuGroup('普惠型职工之家', [
  [531, '普惠服务', '/pages/puhui/my_youhuijuan/my_youhuijuan?froms=index', 'tabimg/menu/15', 'members'],
  [53, '积分管理', '/pages/linshi_page/jifenguanli_desc', 'tabimg/menu/16'],
  [54, '便民服务', '/pages/linshi_page/bianminfuwu_desc', 'tabimg/menu/17'],
  [534, '抽奖管理', '/pages/linshi_page/choujiangguanli_desc', 'tabimg/menu/18'],
])
const learning = menuGroup('学习型职工之家', [
  [51, '职工书屋', '/pages/linshi_page/zhigongshuwu_desc', 'tabimg/menu/19'],
  [422, '职工学习', '/pages/cms/zgdjt_list/zgdjt_list', 'tabimg/menu/20'],
  [42, '干部培训', '/pages/linshi_page/wangluopeixun_desc', 'tabimg/menu/21'],
])
/** The entry that can be added to any group, as a second way into the editor. */
const secondMore = menuGroup('', [[999, '更多', editor, 'img/menu9']]).menuarr

/** Groups whose lists can change without touching the given ones. */
const copy = (groups: MenuGroup[]): MenuGroup[] =>
  groups.map(({ title, menuarr }) => ({ title, menuarr: [...menuarr] }))

/** The menu groups of the early home, which the user may rearrange. */
export const useColumn = defineStore('column', {
  state: () => ({
    /** The groups as they are before anyone has changed them. */
    myCat: [union(`${editor}?type=0`), care, benefits, learning],
    /** The group that is being edited. */
    current: 0,
    /** The working copy: empty while no editor is open. */
    tempCat: [] as MenuGroup[],
    /** What can be put into a group. */
    totalCat: [
      { title: '类型1', menuarr: [...union(editor).menuarr, ...secondMore] },
      { title: '类型2', menuarr: care.menuarr.filter(({ id }) => !isSame(id, moreId)) },
      { title: '类型3', menuarr: benefits.menuarr },
      { title: '类型4', menuarr: learning.menuarr },
    ] as MenuGroup[],
    saved: storage.get(savedKey),
  }),
  getters: {
    /** The groups to show: they follow every edit while the editor is open. */
    getMyCat: (state): MenuGroup[] => (state.tempCat.length ? state.tempCat : (state.saved ?? state.myCat)),
    getAddCat: (state): MenuGroup[] => {
      const held = new Set(state.tempCat[state.current]?.menuarr.map(({ id }) => id))
      return state.totalCat.map(({ title, menuarr }) => ({ title, menuarr: menuarr.filter(({ id }) => !held.has(id)) }))
    },
  },
  actions: {
    /** What isn't saved changes nothing: the editor works on a copy. */
    getTempCat() {
      if (!this.tempCat.length) this.tempCat = copy(this.getMyCat)
      return this.tempCat
    },
    setTempCat(entries: MenuItem[]) {
      this.tempCat[this.current]!.menuarr = entries
    },
    setMyCat(groups: MenuGroup[]) {
      this.saved = copy(groups)
      storage.set(savedKey, groups)
    },
    setEmpty() {
      this.tempCat = []
    },
  },
})
