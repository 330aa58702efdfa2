/*
 * Samples for the pages a lawyer works with, all opened as the same lawyer. Entries spread
 * `lawyer`, which brings the login and the stored lawyer id, and add their own query and words.
 * Pages that read older messages from the phone use `withOlderChat` instead. The two chat pages
 * under `newChat` begin on another page and are reached by a tap there.
 */
import { shown, tap } from '../steps'
import type { Sample, Samples } from '.'

/**
 * Entries spread this one level deep: an entry with a `stored` of its own replaces this `stored`
 * whole, and must repeat `lawyerId` to keep it.
 */
const lawyer: Sample = { as: '13800002012', stored: { lawyerId: 'l301' } }
const workbench = '/pages/lawyerItem/indexNew/indexNew'

/**
 * All of a message but its words. `create_time` is taken once, when this module is loaded, so the
 * message is as old as the run.
 */
const said = { id: 'older1', type: 0, sndtime: '09:30', create_time: Date.now(), isPlay: false } as const
/**
 * Spreads `lawyer.stored` a second time inside, as the new `stored` would otherwise drop
 * `lawyerId`. The `fid` u2046 ties the name in `userInfo` to the talk in `chatList`, and the `sid`
 * law1001 is the one the chat page gets in its query; change them together.
 */
const withOlderChat: Sample = {
  ...lawyer,
  stored: {
    ...lawyer.stored,
    userInfo: [{ fid: 'u2046', name: '林小满', headImg: '' }],
    chatList: [{ fid: 'u2046', sid: 'law1001', msgTotal: 1, msgList: [{ ...said, msg: '仲裁申请书要写几份？' }] }],
  },
}

/**
 * The workbench takes only the login from `lawyer` and so starts without a stored lawyer id, while
 * the chat that begins there has one.
 */
export const samples: Samples = {
  [workbench]: { as: lawyer.as, shows: '林小满' },
  '/pages/lawyerItem/index/index': withOlderChat,
  '/pages/lawyerItem/news/news': { ...lawyer, query: { type: 2 }, shows: '匿名用户' },
  '/pages/lawyerItem/chat/chat': {
    ...withOlderChat,
    query: { item: { fid: 'u2046', sid: 'law1001' } },
    shows: '申请书',
  },
  '/pages/lawyerItem/newChat/newChat': {
    ...lawyer,
    from: workbench,
    // The pattern matches part of a button's name, so the rest of the entry in the list may
    // change. With several such buttons `tap` takes the last.
    steps: page => tap(page, /匿名用户/),
    shows: '结束咨询',
  },
  '/pages/lawyerItem/newChat/newChat_1': {
    ...lawyer,
    from: '/pages/lawyerItem/mysearchRecord/mysearchRecord',
    // Finds the record by its text, not as a button. Several records may be 已解决, and Playwright
    // refuses to click when more than one element matches, hence `first()`. `shown` leaves out
    // pages that lie hidden underneath.
    steps: page => shown(page).getByText('已解决').first().click(),
    shows: '陈明远律师',
  },
  '/pages/lawyerItem/mysearchRecord/mysearchRecord': lawyer,
  '/pages/lawyerItem/appraise/appraise': { ...lawyer, query: { id: 'law1003' }, shows: '回复态度' },
  '/pages/lawyerItem/recordDetails/recordDetails': { ...lawyer, query: { id: 'law1001' }, shows: '案件图片' },
  '/pages/lawyerItem/questionRecord/questionRecord': lawyer,
  '/pages/lawyerItem/myQuestions/myQuestions': { ...lawyer, query: { id: 'lawq1003' }, shows: '陈明远' },
  '/pages/lawyerItem/myaidRecord/myaidRecord': lawyer,
  '/pages/lawyerItem/myaidRecord/myaidRecordDetail': { ...lawyer, query: { id: 'aid1001' }, shows: '回复态度' },
  '/pages/lawyerItem/dataCenter/dataCenter': { ...lawyer, shows: '采纳率' },
  '/pages/lawyerItem/myhomePage/myhomePage': { ...lawyer, shows: '陈明远' },
  '/pages/lawyerItem/personalInfor/personalInfor': { ...lawyer, shows: '陈明远' },
  '/pages/lawyerItem/personalProfile/personalProfile': { ...lawyer, query: { id: 'l301', text: '专办劳动争议。' } },
  '/pages/lawyerItem/phone/phone': { ...lawyer, query: { id: 'l301', text: '13800002012' } },
  '/pages/lawyerItem/personalInforLabel/personalInforLabel': { ...lawyer, query: { id: 'l301' } },
}
