/*
 * Lists the same service from the counsellor's side. All entries share one login and its stored
 * `doctorId`, and the ids in the queries point at sample records.
 */
import { tap } from '../steps'
import type { Sample, Samples } from '.'

const counsellor: Sample = { as: '13800002013', stored: { doctorId: 'd401' } }
/**
 * Serves as the key of its own entry and as the starting page of the chat, so the two can't drift
 * apart.
 */
const messages = '/pages/heartCareExpert/news/news'

export const samples: Samples = {
  '/pages/heartCareExpert/index': counsellor,
  [messages]: { ...counsellor, query: { type: 1 }, shows: '匿名用户' },
  '/pages/heartCareExpert/chat/chat': {
    ...counsellor,
    from: messages,
    // The chat has no query of its own: it is reached by tapping the anonymous person's row in the
    // message list.
    steps: page => tap(page, /匿名用户/),
    shows: '匿名咨询中',
  },
  '/pages/heartCareExpert/mysearchRecord/mysearchRecord': counsellor,
  '/pages/heartCareExpert/recordDetails/recordDetails': { ...counsellor, query: { id: 'care1003' }, shows: '回复态度' },
  '/pages/heartCareExpert/questionRecord/questionRecord': counsellor,
  '/pages/heartCareExpert/myQuestions/questionDetails': { ...counsellor, query: { id: 'careq1003' }, shows: '苏静' },
  '/pages/heartCareExpert/myhomePage/myhomePage': { ...counsellor, shows: '苏静' },
  '/pages/heartCareExpert/personalInfor/personalInfor': { ...counsellor, shows: '苏静' },
  '/pages/heartCareExpert/personalProfile/personalProfile': {
    ...counsellor,
    query: { id: 'd401', text: '愿意听您慢慢说。' },
  },
  '/pages/heartCareExpert/phone/phone': { ...counsellor, query: { id: 'd401', text: '13800002013' } },
  '/pages/heartCareExpert/personalInforLabel/personalInforLabel': { ...counsellor, query: { id: 'd401' } },
}
