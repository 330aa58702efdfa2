/*
 * Samples for the pages under `/pages/form` through which somebody joins a union. Entries log in
 * as a newcomer unless they say otherwise, and the pickers come from one function that types a
 * word and waits for a result with it. The page for a refused request needs no login, since its
 * query brings both the status and the reason.
 */
import type { Sample, Samples } from '.'
import { field } from '../steps'

const newcomer = { as: '13800002003' }
const form = '/pages/form'

/** A picker is empty until something is searched for. */
const searching = (word: string): Sample => ({
  ...newcomer,
  shows: word,
  // A search has to be confirmed: `fill` sets the text without pressing a key, so Enter follows as
  // a step of its own.
  async steps(page) {
    await field(page, '关键字').fill(word)
    // The key goes to whatever has the focus. That is the search field only because `fill` has
    // just focused it, so nothing may come between the two.
    await page.keyboard.press('Enter')
  },
})

export const samples: Samples = {
  [`${form}/ruhui_status/ruhui_status`]: {
    query: { status: 'two', resmsg: '单位名称与营业执照不一致，请核对后重新申请' },
  },
  [`${form}/grrhsq/grrhsq`]: { ...newcomer, query: { from: 'cxsq' } },
  [`${form}/grrhsq-form/grrhsq-form`]: { ...newcomer, query: { from: 'cxsq' } },
  [`${form}/qianming/qianming`]: newcomer,
  [`${form}/rhjdcx/rhjdcx`]: { as: '13800002046' },
  [`${form}/frsqssgh/frsqssgh`]: searching('行业'),
  [`${form}/sjgonghui/sjgonghui`]: searching('行业'),
  [`${form}/suoshugonghui/suoshugonghui`]: searching('行业'),
  [`${form}/shengqingzhuanhui/xssgh`]: searching('行业'),
  [`${form}/shengqingzhuanhui/yssgh`]: searching('行业'),
  [`${form}/rh_ssdwsearch/rh_ssdwsearch`]: searching('中心'),
  [`${form}/jhssdw/jhssdw`]: searching('中心'),
  [`${form}/shengqingzhuanhui/yssdw`]: searching('中心'),
}
