import type { Samples } from '.'

const newcomer = { as: '13800002003' }
const form = '/pages/form'

export const samples: Samples = {
  [`${form}/ruhui_status/ruhui_status`]: {
    query: { status: 'two', resmsg: '单位名称与营业执照不一致，请核对后重新申请' },
  },
  [`${form}/grrhsq/grrhsq`]: { ...newcomer, query: { from: 'cxsq' } },
  [`${form}/grrhsq-form/grrhsq-form`]: { ...newcomer, query: { from: 'cxsq' } },
  [`${form}/qianming/qianming`]: newcomer,
  [`${form}/rhjdcx/rhjdcx`]: { as: '13800002046' },
}
