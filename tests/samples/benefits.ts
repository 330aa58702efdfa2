/*
 * Describes how the benefit pages and the shop clerk's pages are opened, by path. Most entries are
 * fixed values; where a page needs the id of an existing record, the query is a function that asks
 * the service for it first. The clerk's pages all share one login and its stored shop details.
 */
import type { Ground, Samples } from '.'
import { field } from '../steps'

const as = '13800002046'
/**
 * The pages under hexiaoduan need these stored values besides the login, so an entry there should
 * spread or reuse this object.
 */
const clerk = { as: '13800002011', stored: { admi_id: 'm501', ext3: '家家超市 孙丽华', isshop: true } }

/**
 * Posts to a listing under /api/inclusive and gives its first row. An empty listing gives
 * undefined, and the callers below then fail on reading the id.
 */
async function firstOf<Row>({ post }: Ground, path: string) {
  return (await post<{ content: Row[] }>(`/api/inclusive/${path}`)).content[0]
}

/**
 * The amounts agree with each other: 200 less the total of 128.8 leaves the balance of 71.2. The
 * payment result page gets this same record twice, in its query and in the stored waiting charges,
 * so both places match.
 */
const charge = { transAmount: 36.5, transTotalAmount: 128.8, cardBalance: 71.2, couponsAmount: 200 }

export const samples: Samples = {
  '/pages/puhui/index/index': { as: '13800002007', shows: '年货购物节' },
  '/pages/puhui/puhui_index_gd/puhui_index_gd': { as, query: { content: 'xqph', types: 10 } },
  '/pages/puhui/sj_gd/sj_gd': { as, query: { content: 'sjph', types: 20 } },
  '/pages/puhui/zgzq/zgzq': { as, query: { content: 'zgzq', types: 30 }, shows: '发布工会：' },
  '/pages/puhui/searchEnding/searchEnding': {
    // The result appears after a search, so the word has to be typed and sent with Enter before
    // 职工观影季 can be expected.
    async steps(page) {
      await field(page, '搜索').fill('职工')
      await field(page, '搜索').press('Enter')
    },
    shows: '职工观影季',
    colours: ['#bbbbbb'],
  },
  '/pages/puhui/myCollection/myCollection': { as },
  '/pages/puhui/puhui_notice/puhui_notice': { as },
  '/pages/puhui/puhui_notice_details/puhui_notice_details': {
    as,
    // Asked for when the sample is used, so no notice id is fixed here.
    query: async ground => ({ id: (await firstOf<{ id: string }>(ground, 'notices/queryPageNotices')).id }),
  },
  '/pages/puhui/puhui_notice_details2/puhui_notice_details2': { query: { id: 2 } },
  '/pages/puhui/bannerDetails/bannerDetails': { query: { id: 1 } },
  '/pages/puhui/hdyh_article/hdyh_article': { as, query: { detailId: 'a103', types: 10 }, shows: '满199元可用' },
  '/pages/puhui/zg_article/zg_article': { as, query: { detailId: 'c301', types: 30 }, shows: '滨河公园' },
  '/pages/puhui/my_youhuijuan/my_youhuijuan': { as, query: { froms: 'my' } },
  '/pages/puhui/youhuijuan-jilv/youhuijuan-jilv': { as },
  '/pages/puhui/my_kabao_list/my_kabao_list': { as },
  '/pages/puhui/xiaofei_history/xiaofei_history': { as },
  '/pages/puhui/xiaofei_art/xiaofei_art': {
    as,
    isOpenedInside: true,
    // The card's id comes from the service, while its title, period, amount and picture are passed
    // along as fixed text.
    query: async ground => ({
      id: (await firstOf<{ cardbagId: string }>(ground, 'cardbag/app/cardQueryPage')).cardbagId,
      title: '职工生日关怀卡',
      times: '2026-11-16 00:00至2027-06-24 23:59',
      money: 200,
      imgu: '/u/cms/benefits/card.webp',
    }),
    shows: '累计支出 ￥92.3',
  },
  '/pages/puhui/xiaofei_ok/xiaofei_ok': {
    as,
    isOpenedInside: true,
    query: { item: charge },
    stored: { u2046waitingCharges: [{ id: 'charge', record: charge }] },
  },
  '/pages/puhui/fuCard/fuCard': { as: '13800002007' },
  '/pages/puhui/codeCard/codeCard': { as, query: { vip_num: '1234202600000186' } },
  '/pages/puhui/jxz_tongji/jxz_tongji': { mayBeEmpty: true },
  '/pages/puhui/hexiao_success_list/hexiao_success_list': { query: { from: 'zong' } },

  '/pages/hexiaoduan/index/index': clerk,
  '/pages/hexiaoduan/tongji/tongji': { ...clerk, shows: '店长钱国栋' },
  '/pages/hexiaoduan/jxz_tongji/jxz_tongji': clerk,
  '/pages/hexiaoduan/dianyuan_tongji/dianyuan_tongji': clerk,
  '/pages/hexiaoduan/hexiao_success_list/hexiao_success_list': { ...clerk, query: { u_id: 'u2011' } },
  '/pages/hexiaoduan/hexiao_dianzhang/hexiao_dianzhang': { ...clerk, query: { u_id: 'u2201' } },
  '/pages/hexiaoduan/hexiao_success_list2/hexiao_success_list2': clerk,
  '/pages/hexiaoduan/hexiao_success_list3/hexiao_success_list3': clerk,
}
