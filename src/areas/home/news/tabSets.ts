/** The tabs that `CommonTabsContent` shows, and the name of their set. */
export interface TabSet {
  /**
   * The key that tells one set from another; no two sets in `tabSets` share one.
   */
  state: string
  viceTabs: string[]
}

/**
 * The sets hold between two and eight tabs, so a tab index that fits one set may be out of range
 * in another.
 */
export const tabSets: TabSet[] = [
  { state: 'ghzx', viceTabs: ['焦点点播', '往期点播'] },
  { state: 'xwzx', viceTabs: ['时政要闻', '全总要闻', '省总动态', '市总工会', '基层工会'] },
  {
    state: 'bmgz',
    viceTabs: [
      '组织工作部',
      '宣传教育部',
      '经济技术部',
      '保障工作部',
      '劳动保护部',
      '法律和集体合同工作部',
      '女职工部',
      '网络信息部',
    ],
  },
  { state: 'xxgk', viceTabs: ['通知公告', '财务预决算'] },
  { state: 'zlzx', viceTabs: ['党章党规', '法律法规', '政策文件', '工运史料', '下载中心', '业务办理指南'] },
  { state: 'gywm', viceTabs: ['市总简介', '市总领导', '内设机构'] },
]
