/*
 * Supplies sample conditions for the assistance, medical aid and health station pages. Two
 * programmes share the same set of subpages, so one function builds the entries for both, and the
 * remaining pages are written out.
 */
import type { Sample, Samples } from '.'
import { tap } from '../steps'

const member = { as: '13800002046' }
const surveyor = { as: '13800002014' }

/**
 * Builds nine entries under one folder. The applicant opens the papers of `registerId`, while the
 * surveyor opens the list and the separate registration `surveyed`, which must still be waiting
 * for a signature to show 立即签字.
 */
function programme(folder: string, as: string, registerId: string, surveyed: string): Record<string, Sample> {
  const paper = (shows: string) => ({ as, query: { registerId }, shows })
  return {
    [`${folder}/tekunzheng`]: { as, steps: page => tap(page, '进度查询'), shows: '签字' },
    [`${folder}/sign/sign`]: paper('档案表'),
    [`${folder}/t_one/t_one`]: paper('考上大学'),
    [`${folder}/t_two/t_two`]: paper('123400'),
    [`${folder}/t_three/t_three`]: paper('低保户'),
    [`${folder}/t_four/t_four`]: paper('城镇职工医保'),
    [`${folder}/t_five/t_five`]: paper('母亲'),
    [`${folder}/diaochayuan/diaochayuan`]: { ...surveyor, shows: '已签字' },
    [`${folder}/diaochayuanDetail/diaochayuanDetail`]: {
      ...surveyor,
      query: { registerId: surveyed, state: 0 },
      shows: '立即签字',
    },
  }
}

/**
 * The folders differ, so the two spreads can't overwrite each other. Where a query is a function,
 * it takes the identity number from the given person, which keeps the two in step if the person
 * changes.
 */
export const samples: Samples = {
  ...programme('/pages/tekunzheng', member.as, '6001', '6005'),
  ...programme('/pages/autumnStudyAid', '13800002015', '6004', '6011'),
  '/pages/autumnStudyAid/grant/grant': { ...member, shows: '5000元' },
  '/pages/tekunzheng/diaochabiao/diaochabiao': { ...member, query: { id: 5, registerId: '6001' } },

  '/pages/dabing/index/index': member,
  '/pages/dabing/record/record': { ...member, shows: '审核通过' },
  '/pages/dabing/detail/detail': { ...member, query: { id: '8002' }, shows: '80 %' },
  '/pages/dabing/pdf/pdf': { query: { url: '/app/fw.html' }, isOpenedInside: true },
  '/pages/dabing/form/form': { ...member, query: ({ person }) => ({ SFZH: person.idCard }), shows: '急性胆囊炎' },
  '/pages/dabing/mxb_sq/mxb_sq': { ...member, query: ({ person }) => ({ id: person.idCard }), shows: '林小满' },
  '/pages/dabing/mxb_spjl/mxb_spjl': { ...member, query: { id: '8101' }, shows: '未通过原因' },
  '/pages/dabing/bz_search/bz_search': { ...member, shows: '冠心病' },
  '/pages/dabing/yljg_search/yljg_search': { ...member, shows: '市中医院' },

  '/pages/HealthStation/stationList': { ...member, shows: '87/120人' },
  '/pages/HealthStation/mySignUp': { ...member, shows: '新春职工健康体检' },
  '/pages/HealthStation/stationDetail': { ...member, query: { id: '1002', type: 0 }, shows: '快递行业工会' },
}
