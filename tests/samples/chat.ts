import type { Samples } from './index'

/** The sample member's consultation that is still going on. */
export const careCase = { type: 1, fid: 'u2013', sid: 'care1001', mtype: 40, name: '苏静' }

export const samples: Samples = {
  '/pages/heartCare_client/chat/chat': {
    as: '13800002046',
    isOpenedInside: true,
    query: { caseObj: careCase },
    shows: '睡前把担心写在纸上',
  },
}
