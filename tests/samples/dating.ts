/*
 * Gives the pages under `/pages/hunlian` that deal with profiles, approval and search the person,
 * query and words they are opened with. Where a page needs a record in another state, its entry
 * names another person instead of the shared `as`. The two pages that crop a picture share one
 * entry and have no words to wait for.
 */
import { type } from '../steps'
import type { Samples } from '.'

const as = '13800002046'
/**
 * `as const` keeps `isOpenedInside` at the literal `true`; widened to `boolean` it would no longer
 * fit the type of a sample.
 */
const cropped = { as, isOpenedInside: true, query: { imageSrc: '/u/cms/dating/cover-2.webp' } } as const

export const samples: Samples = {
  '/pages/hunlian/footer-tabbar/footer-tabbar': { as, shows: '子昂爱爬山' },
  '/pages/hunlian/dsrz/dsrz': { as: '13800002007', shows: '重型机械厂工会' },
  '/pages/hunlian/dsrz/dsrzList': { as: '13800002722', shows: '撤销' },
  '/pages/hunlian/dsrz_see/dsrz_see': { as, shows: '城东物流工会委员会' },
  '/pages/hunlian/wdzl/wdzl': { as: '13800002726', shows: '资料变更申请审核未通过' },
  '/pages/hunlian/shenghe/shenghe': { as, query: { status: 1 }, shows: '审核通过' },
  '/pages/hunlian/shenghe2/shenghe2': { as: '13800002721', query: { status: 3 }, shows: '头像不够清晰' },
  '/pages/hunlian/zoyq/zoyq': { as: '13800002701', shows: '26-35岁' },
  '/pages/hunlian/avatar/avatar': cropped,
  '/pages/hunlian/fenmiantu/fenmiantu': cropped,
  '/pages/hunlian/mingzu/mingzu': { as, shows: '阿昌族' },
  '/pages/hunlian/suoshugonghuisearch/suoshugonghuisearch': {
    as,
    // Only fills the field and presses no Enter, so the list has to follow the typing itself. The
    // words waited for, 快递行业工会, contain the 行业 typed here.
    steps: page => type(page, '关键字', '行业'),
    shows: '快递行业工会',
  },
  '/pages/hunlian/searchtiaojian/searchtiaojian': { as, shows: '户外徒步' },
  '/pages/hunlian/searchlist/searchlist': { as, shows: '子昂爱爬山' },
}
