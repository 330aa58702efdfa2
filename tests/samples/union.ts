/*
 * Samples for union business: transfers, legal persons, new unions, letters and proposals.
 * `showing` builds them from the words to wait for and an optional query, on top of a member with
 * stored details. Progress pages need a whole record, which three functions fetch from the page's
 * own back-end just before the page opens. Two pickers depend on a union chosen earlier, so their
 * steps choose one first.
 */
import type { Ground, Sample, Samples } from '.'
import type { LegalPersonRecord, TransferRecord, UnitSetupRecord } from '../../src/services/union'
import { field, row, tap } from '../steps'

/**
 * The stored details belong to this login: 林小满 is also what a letter page is expected to show, so
 * the two change together.
 */
const member = { as: '13800002046', stored: { memName: '林小满', ishuiyuan: 1 } }
/**
 * Passes the query on as it is, a plain object or a function that will be called with the page's
 * back-end.
 */
const showing = (shows: string, query?: Sample['query']): Sample => ({ ...member, shows, query })
const laborun = '/passLaborweb/api/laborun'

/**
 * Passed to `showing` without being called, since `post` exists only once the page has its
 * back-end. If the list is empty, `msg` is undefined and the expected words do not come.
 */
const firstTransfer = async ({ post }: Ground) => ({
  msg: (await post<{ content: TransferRecord[] }>(`${laborun}/a10ApplyInfo/queryTransferHisPersonal`)).content[0],
})
/**
 * `post` has already unwrapped the answer's `data`; this call has a second `data` inside it that
 * holds the list, where the transfers have `content`.
 */
const firstLegalPerson = async ({ post }: Ground) => ({
  msg: (await post<{ data: LegalPersonRecord[] }>(`${laborun}/laborunLegal/getLegalApplyList`)).data[0],
})
/**
 * Here the answer is the list itself. The parentheses are needed because an index binds tighter
 * than `await` and would otherwise be taken from the promise.
 */
const firstSetup = async ({ post }: Ground) => ({
  msg: (await post<UnitSetupRecord[]>(`${laborun}/union/getLaborunApplyList`))[0],
})

export const samples: Samples = {
  '/pages/form/shengqingzhuanhui/shengqingzhuanhui': showing('城东物流分拨中心'),
  '/pages/form/shengqingzhuanhui/xssdw': {
    ...showing('实验小学'),
    from: '/pages/form/shengqingzhuanhui/shengqingzhuanhui',
    // The union comes before the unit, because the units to choose from are those of the chosen
    // union: 教育工会 leads to 实验小学.
    async steps(page) {
      // `row` matches the start of the name, so it still finds the row after a choice has been
      // added to it.
      await row(page, '转入工会').click()
      await field(page, '关键字').fill('教育')
      await tap(page, '教育工会')
      // Finds the form again only after the picker has closed; the click waits for that.
      await row(page, '转入单位').click()
    },
  },
  // No form opens this picker, and its union lives in memory: the browser's history leads there without a new start.
  '/pages/form/suoshudanwei/suoshudanwei': {
    ...showing('实验小学'),
    from: '/pages/form/suoshugonghui/suoshugonghui',
    // Choosing 教育工会 in the first picker leaves the union in the app's memory. A fresh start at the
    // second address would lose it, so the whole way has to stay within one document.
    async steps(page) {
      await field(page, '关键字').fill('教育')
      await page.keyboard.press('Enter')
      await tap(page, '教育工会')
      // The tap returns before the app has dealt with the choice. The entry pushed next has depth
      // 1, so the history must first be at depth 0.
      await page.waitForFunction(() => history.state.depth === 0)
      // The function runs in the browser and cannot see variables of this file, so the path is
      // handed over as an argument.
      await page.evaluate(path => {
        // The state takes the form the app keeps in its history, with a depth one above the page
        // it starts from.
        history.pushState({ key: 'units', depth: 1, path, query: {} }, '', path)
        // `pushState` changes the address without firing `popstate`, so the event is sent by hand
        // to make the app look at the new entry.
        dispatchEvent(new PopStateEvent('popstate'))
      }, '/pages/form/suoshudanwei/suoshudanwei')
    },
  },
  '/pages/form/zhjl/zhjl': showing('北港集装箱码头'),
  '/pages/form/zhjdcx/zhjdcx': showing('拒绝理由', firstTransfer),

  '/pages/form/frzgbl/frzgbl': member,
  '/pages/form/frzgbljl/frzgbljl': showing('城东物流工会委员会'),
  '/pages/form/frzgsqjdcx/frzgsqjdcx': showing('已审批通过', firstLegalPerson),

  '/pages/form/dwjhsq/dwjhsq': member,
  '/pages/form/jhjl/jhjl': showing('东站冷链仓储'),
  '/pages/form/jhjdcx/jhjdcx': showing('成功建会', firstSetup),
  '/pages/union/apply/listApplyUnion': showing('小满驿站工会'),
  '/pages/union/apply/infoUnionApply': showing('授权组织账号', { id: '8102', status: 2 }),
  '/pages/union/apply/editUnionApply': showing('民营企业', { id: '8101' }),
  '/pages/union/apply/addUnionApply': member,

  '/pages/form/woyaoxiexin/woyaoxiexin': showing('咨询'),
  '/pages/form/woyaoxiexin/woyaoxiexin1': showing('林小满'),
  '/pages/user/wodexinxiang/wodexinxiang': showing('夜班休息室'),
  '/pages/user/wodexinxiang/wodexinxiang1': showing('夜班休息室'),
  '/pages/fuwu/zhuxixinxiang/zhuxixinxiang': showing('爱心驿站'),
  '/pages/art/xinxiangarg/xinxiangarg': showing('年中入会', { id: '8204' }),

  '/pages/proposal/list/adviseList': showing('食堂增加夜班热餐'),
  '/pages/proposal/add/addAdvise': showing('城东物流分拨中心', { isCommittee: 1, isMember: 1 }),
  '/pages/proposal/look/lookInfo': showing('七处隐患', { id: '99010011', status: 2, type: 1 }),

  '/pages/jiawennuan/kunnanbangfu/kunnanbangfu': { query: { id: 187, title: '困难帮扶' } },
}
