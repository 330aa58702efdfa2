/*
 * Keeps fixed catalogues of columns in a Pinia store, together with the shortcuts a user picks
 * from them. Editing moves entries between menus_big_bj and my_cate, and the isadd flag of a
 * catalogue entry has to change in step with the shortcut list. An entry can have a twin with
 * another id elsewhere, so both are matched by text. Edits stay in my_cate until Preservationmenus
 * copies them into index_menus. Nothing here is written to storage.
 */
import { defineStore } from 'pinia'
import { toast } from '@/kit'

/** An entry of a catalogue of columns. Shortcuts and catalogue entries belong together by their text. */
export interface CateItem {
  /**
   * Not unique, even within one list: all four entries of tab1_menus have 6. That is why no action
   * looks an entry up by id.
   */
  id: number
  /** Empty when a tap leads nowhere. */
  url: string
  text: string
  icon: string
  iconsize: number
  iconcolor: string
  /**
   * Not a key to the list that holds the entry: catelist4 of menus_big_bj holds an entry with 5.
   */
  cateid: number
  /** In the editor: whether the entry may be added, or is among the shortcuts already. */
  isadd: boolean
  /**
   * Set here only on the four initial index_menus, so a reader must cope with its absence.
   */
  imgurl?: string
}
/**
 * The pattern accepts any number of lists, so a further catelist needs no change of type, but a
 * lookup by key may find nothing.
 */
export type CateLists = Record<`catelist${number}`, CateItem[]>

/**
 * The order of the values matters: id and cateid are both numbers, so the compiler doesn't notice
 * when they are swapped.
 */
type Row = [
  text: string,
  id: number,
  cateid: number,
  url: string,
  icon: string,
  iconsize: number,
  iconcolor: string,
  isadd?: 'add',
]
/**
 * Builds new objects on each call, so a column named in two catalogues has two independent isadd
 * flags. A row without the final 'add' gets false: 四季送 in menus_big_bj starts as true, 工会地图 as
 * false.
 */
const entries = (...rows: Row[]): CateItem[] =>
  rows.map(([text, id, cateid, url, icon, iconsize, iconcolor, isadd]) => ({
    id,
    url,
    text,
    icon,
    iconsize,
    iconcolor,
    cateid,
    isadd: !!isadd,
  }))

/** The list of a content category. */
const list = (id: number, title: string) => `/pages/cms/list/list?id=${id}&title=${title}`

/**
 * The paths from here to seasons are each used by more than one list, so a page that moves is
 * changed in one place.
 */
const joining = '/pages/menus/gerenruhui/gerenruhui'
const moving = '/pages/fuwu/woyaozhuanhui/woyaozhuanhui'
const map = '/pages/menus/gonghuiditu/gonghuiditu'
const miniSite = '/pages/menus/news-weiguanwang/news-weiguanwang'
const seasons = '/pages/cms/sijisong/sijisong'
/**
 * Serves both the check and its message. The five initial shortcuts leave room for four more.
 */
const mostShortcuts = 9

/** Catalogues of columns, and the user's own shortcuts into them. They begin anew with each start of the app. */
export const useCate = defineStore('cate', {
  // The initial lists must agree: the entries of menus_big_bj without 'add' are exactly the five
  // whose texts stand in my_cate. Whoever changes one list has to change the other, or the first
  // tap does the opposite of what the user sees.
  state: () => ({
    tab1_menus: entries(
      ['宣传教育', 6, 2, list(138, '宣传教育'), 'lvshifengcai', 30, '#ef3a36'],
      ['职工文化', 6, 2, list(139, '职工文化'), 'zuanshijingpin', 30, '#febb46'],
      ['女工动态', 6, 2, list(201, '女工动态'), 'chuangxin', 30, '#fa75c0'],
      ['劳模管理', 6, 2, list(140, '劳模管理'), 'yundong', 30, '#37a4f1'],
    ),
    tab2_menus: entries(
      ['商品分类', 2, 2, '', 'shangpu', 30, '#ef3a36'],
      ['积分商城', 4, 0, '', 'jifen', 30, '#febb46'],
      ['领劵专区', 7, 3, '', 'youhuiquan', 30, '#fa75c0'],
      ['活动专区', 6, 2, '', 'miaosha', 30, '#37a4f1'],
    ),
    /** The shortcuts as they were last saved. */
    index_menus: entries(
      ['我要入会', 2, 2, '/pages/linshi_page/gerenruhui_desc', 'gonghui', 30, '#ef3a36'],
      ['我要建会', 211, 2, '/pages/linshi_page/danweijianhui_desc', 'gonghui', 30, '#ef3a36'],
      ['我要转会', 7, 2, '/pages/linshi_page/woyaozhuanhui_desc', 'falv', 28, '#597ff8'],
      ['意见征求', 4, 0, '/pages/form/woyaoxiexin/woyaoxiexin1', 'xinfeng', 28, '#febb46'],
    ).map((entry, index): CateItem => ({
      ...entry,
      imgurl: `/static/tabimg/tab0/${['16', '08', '04', '02'][index]}.png`,
    })),
    zixun_my: entries(
      ['宣传教育', 6, 2, list(138, '宣传教育'), 'xuanchuanjiaoyusvg', 30, '#37a4f1'],
      ['职工文化', 6, 2, list(139, '职工文化'), 'zhigongwenhua-mian', 30, '#37a4f1'],
      ['女工动态', 6, 2, list(201, '女工动态'), 'dongtai1', 30, '#37a4f1'],
      ['劳模管理', 6, 2, list(140, '劳模管理'), 'laomo', 30, '#37a4f1'],
    ),
    menus_big_zs: {
      catelist0: entries(
        ['个人入会', 1, 0, joining, 'diqiu', 22, '#e60012'],
        ['我要转会', 2, 0, moving, 'zhuanyishenqing', 30, '#52a9f5'],
      ),
      catelist1: entries(
        ['四季送', 1, 1, seasons, 'diqiu', 22, '#febb46', 'add'],
        ['困难帮扶', 2, 1, list(187, '困难帮扶'), 'san', 30, '#fa75c0', 'add'],
        ['心理关怀', 3, 1, list(172, '心理关怀'), 'icon-test', 30, '#ff8261', 'add'],
      ),
      catelist2: [],
      catelist3: entries(['工会地图', 6, 3, map, 'diqiu', 30, '#37a4f1']),
      catelist4: entries(['微官网', 6, 4, miniSite, 'yun', 30, '#37a4f1']),
    } as CateLists,
    menus_big_zs_zixun: {
      catelist0: entries(
        ['宣传教育', 1, 0, list(138, '宣传教育'), 'zuoyedanwei', 26, '#febb46', 'add'],
        ['职工文化', 1, 0, list(139, '职工文化'), 'taiyang1', 26, '#febb46', 'add'],
        ['女工动态', 1, 0, list(201, '女工动态'), 'zuoyedanwei', 26, '#febb46', 'add'],
        ['劳模管理', 1, 0, list(140, '劳模管理'), 'zuoyedanwei', 26, '#febb46', 'add'],
        ['五小竞赛', 4, 0, list(141, '五小竞赛'), 'icon-test', 30, '#ff8261'],
        ['创新工作室', 5, 0, list(202, '创新工作室'), 'chuangxin', 30, '#52a9f5', 'add'],
      ),
      catelist1: entries(
        ['精神文明建设', 1, 1, list(158, '精神文明建设'), 'diqiu', 22, '#e60012'],
        ['党建园地', 2, 1, list(159, '党建园地'), 'zhuanyishenqing', 30, '#52a9f5'],
      ),
      catelist2: entries(
        ['公交建通', 1, 2, list(161, '公交建通'), 'diqiu', 22, '#febb46', 'add'],
        ['文教卫生', 2, 2, list(162, '文教卫生'), 'san', 30, '#fa75c0', 'add'],
        ['财贸职工', 3, 2, list(191, '财贸职工'), 'icon-test', 30, '#ff8261', 'add'],
        ['煤炭电力', 4, 1, list(192, '煤炭电力'), 'yisheng1', 30, '#fa75c0', 'add'],
      ),
      catelist3: entries(['财务预决算', 1, 3, list(163, '财务预决算'), 'diqiu', 22, '#ef3a36', 'add']),
      catelist4: entries(
        ['党章党规', 5, 3, list(144, '党章党规'), 'chuangxin', 30, '#f69a29', 'add'],
        ['法律法规', 3, 3, list(145, '法律法规'), 'zuoyedanwei', 26, '#fdca2d', 'add'],
        ['政策文件', 6, 3, list(146, '政策文件'), 'xinfeng', 30, '#fe6946', 'add'],
        ['下载专区', 6, 3, list(193, '下载专区'), 'xinfeng', 30, '#fe6946', 'add'],
      ),
    } as CateLists,
    /** The user's shortcuts. */
    my_cate: entries(
      ['微官网', 1, 0, '/pages/menus/weiguanwang/weiguanwang?parentId=290&text=微官网', 'yun', 26, '#ef3a36'],
      ['个人入会', 2, 2, joining, 'gonghui', 30, '#ef3a36'],
      ['我要转会', 12, 2, moving, 'zhuanyishenqing', 30, '#52a9f5'],
      ['单位建会', 3, 2, '/pages/menus/danweijianhui/danweijianhui', 'zuoyedanwei', 26, '#ff8261'],
      ['工会地图', 6, 2, map, 'diqiu', 30, '#37a4f1'],
    ),
    /** What can be added to them. */
    menus_big_bj: {
      catelist0: entries(
        ['职工风采', 1, 0, list(138, '职工风采'), 'zuoyedanwei', 26, '#febb46', 'add'],
        ['劳动创新', 1, 0, list(139, '劳动创新'), 'zuoyedanwei', 26, '#febb46', 'add'],
        ['素质提升', 1, 0, list(140, '素质提升'), 'zuoyedanwei', 26, '#febb46', 'add'],
        ['职工运动会', 1, 0, list(141, '职工运动会'), 'zuoyedanwei', 26, '#febb46', 'add'],
      ),
      catelist1: entries(
        ['个人入会', 1, 1, joining, 'diqiu', 22, '#e60012'],
        ['我要转会', 2, 1, moving, 'zhuanyishenqing', 30, '#52a9f5'],
        ['单位建会', 3, 1, '/pages/menus/danweijianhui/danweijianhui', 'zuoyedanwei', 26, '#ffa161'],
        ['法人资格', 4, 1, '/pages/menus/farenzigebanli/farenzigebanli', 'tisheng', 30, '#ba61fa', 'add'],
      ),
      catelist2: entries(
        ['四季送', 1, 2, seasons, 'diqiu', 22, '#febb46', 'add'],
        ['困难帮扶', 2, 2, list(187, '困难帮扶'), 'san', 30, '#fa75c0', 'add'],
        ['心理关怀', 3, 2, list(172, '心理关怀'), 'icon-test', 30, '#fa75c0', 'add'],
      ),
      catelist3: entries(
        ['幸福女工', 1, 3, list(175, '幸福女工'), 'diqiu', 22, '#ef3a36', 'add'],
        ['普惠服务', 5, 3, list(176, '普惠服务'), 'chuangxin', 30, '#f69a29', 'add'],
        ['农民工服务', 3, 3, list(177, '农民工服务'), 'zuoyedanwei', 26, '#fdca2d', 'add'],
      ),
      catelist4: entries(['工会地图', 6, 5, map, 'diqiu', 30, '#37a4f1']),
      catelist5: entries(['微官网', 6, 6, miniSite, 'yun', 30, '#37a4f1']),
    } as CateLists,
  }),
  actions: {
    /** Adds an entry of the catalogue to the shortcuts, or takes it out again. */
    addmycate(entry: CateItem) {
      // False means that the entry is among the shortcuts, so this call takes it out. Removal
      // comes before the limit is looked at, and therefore works with a full list too.
      if (!entry.isadd) {
        entry.isadd = true
        // The shortcut may be a different object with a different id: 我要转会 has 12 in my_cate and 2
        // in menus_big_bj.
        const index = this.my_cate.findIndex(({ text }) => text === entry.text)
        // Without the check, an index of -1 would make splice remove the last shortcut.
        if (index >= 0) this.my_cate.splice(index, 1)
      } else if (this.my_cate.length >= mostShortcuts) toast(`首页最多添加${mostShortcuts}个应用`)
      else {
        // Flips only on success. An entry refused at the limit keeps true and can be tapped again
        // later.
        entry.isadd = false
        // The catalogue entry itself goes in, not a copy, so from now on a change of its flag
        // shows in both lists.
        this.my_cate.push(entry)
      }
    },
    // The text of e decides which catalogue entry can be added again, while i alone decides which
    // shortcut goes. The caller must therefore pass the current position of e in my_cate.
    delmycate({ e, i }: { e: CateItem; i: number }) {
      const entry = Object.values(this.menus_big_bj)
        .flat()
        .find(({ text }) => text === e.text)
      // A shortcut whose text is not in menus_big_bj has no flag to reset and is simply removed.
      if (entry) entry.isadd = true
      this.my_cate.splice(i, 1)
    },
    // Replaces the whole saved list, in the order of my_cate.
    Preservationmenus() {
      // Copies: later edits must not show on the home page before they are saved too.
      this.index_menus = this.my_cate.map(entry => ({ ...entry }))
    },
  },
})
