/*
 * Samples for the pages on which a member looks for legal help, all opened as the same person
 * through `member`. Each names words that have to appear, so a page that opens without its record
 * does not pass unnoticed. Records come in three ways: by an id in the query, as a whole object
 * that an earlier page would hand over, or from messages stored on the phone. Two pages are
 * reached by a tap on the page before them.
 */
import { tap } from '../steps'
import type { Sample, Samples } from '.'

/**
 * `rest` is spread last, so it adds fields such as `from` and `stored` and would also win over the
 * person, words and query set above it. Left out, it adds nothing: `member('查看更多')` is just the
 * login and the words. An entry that needs `rest` but no query passes `undefined` between them.
 */
const member = (shows: string, query?: Sample['query'], rest?: Sample): Sample => ({
  as: '13800002046',
  shows,
  query,
  ...rest,
})
/**
 * Without `as const` the value would widen to `boolean`, which the sample's field, either `true`
 * or absent, does not accept.
 */
const isInside = { isOpenedInside: true } as const
/**
 * Only what the file itself has; the entry that uses it adds `currentType`.
 */
const attachment = { id: '1', name: '法律援助申请表.pdf', size: 348_000, path: '/u/cms/files/legal-aid-form.pdf' }

/**
 * Builds one stored chat message. In the chat below, the member's question has type 1 and the
 * lawyer's reply type 0. The time is that of loading this module, so both lines are practically
 * equally old and their order is that of the list.
 */
const line = (id: string, type: 0 | 1, msg: string) => ({
  id,
  type,
  msg,
  sndtime: '',
  create_time: Date.now(),
  isPlay: false,
})
/**
 * One talk as the phone would have kept it. `fid` must be the same in both lists, as it links the
 * talk to the lawyer's name and picture. `msgTotal` is given by hand and is not the length of
 * `msgList`: it is 1 beside two lines. The words 带上工资流水 that two samples wait for come from the
 * second line.
 */
const olderChat = {
  userInfo: [{ fid: 'u2012', name: '陈明远', headImg: '/u/cms/people/lawyer.webp' }],
  chatList: [
    {
      fid: 'u2012',
      sid: 'law1001',
      msgTotal: 1,
      msgList: [line('a', 1, '陈律师，周三去仲裁委要带什么？'), line('b', 0, '请带上工资流水和身份证。')],
    },
  ],
}

/**
 * The query of `newsDetails_1` is a function because its record is fetched from the page's own
 * back-end: it takes the first entry of the first answer. The `!` only quiets the type checker, so
 * with an empty list `item` would be undefined.
 */
export const samples: Samples = {
  '/pages/legalService_client/index/index': member('查看更多'),
  '/pages/legalService_client/hotNews/hotNews': member('劳动', { id: 4102, name: '法律讲堂' }),
  '/pages/legalService_client/hotNews/newsDetails': member(
    '附件内容',
    { item: { f_id: 4101, s_id: '41010001', files: [{ ...attachment, currentType: 'pdf' }] } },
    isInside,
  ),
  '/pages/legalService_client/hotNews/newsDetails_1': member(
    '在线值班',
    async ({ post }) => ({
      item: (await post<{ content: object[] }>('/api/law/publicityMap/queryByPage')).content[0]!,
    }),
    isInside,
  ),
  '/pages/legalService_client/lawClassroom/lawClassroomList': member('工会微课堂-桥牌'),
  '/pages/legalService_client/lawClassroom/lawClassroom': member('【5课时】', { id: 0, sontitle: '书法' }),
  '/pages/legalService_client/choiceLawyer/fastConsult': member('方文静', { datas: { type: 1 } }),
  '/pages/legalService_client/choiceLawyer/choiceLawyer': member('韩立诚', { obj: { lableId: 'lt2' } }),
  '/pages/legalService_client/choiceLawyer/lawyerList': member('韩立诚', { caseId: 'law1001' }),
  '/pages/legalService_client/lawyerDetails/lawyerDetails': member('第二天就去交了材料', {
    caseObj: { id: 'l301', type: 2 },
  }),
  '/pages/legalService_client/chat/chatChange': member('韩立诚律师', {
    datas: { value: 1, caseId: 'law1001', caseName: '工资报酬', switchValue: 2 },
  }),
  '/pages/legalService_client/chat/chatValue/chatValue': member('陈明远律师', { id: 'law1003' }),
  '/pages/legalService_client/chat/chat': member('带上工资流水', undefined, {
    from: '/pages/legalService_client/infor/infor',
    stored: olderChat,
    // The talk is in the list only because `olderChat` is stored before the start page opens;
    // without it there would be no 陈明远 to tap.
    steps: page => tap(page, /陈明远/),
  }),
  '/pages/legalService_client/searchRecord/searchRecord': member('未解决'),
  '/pages/legalService_client/consultDetails/consultDetails': member('第二天就去交了材料', { id: 'law1003' }),
  '/pages/legalService_client/appraise/appraise': member('是否解决', { id: 'aid1004', type: 0 }),
  '/pages/legalService_client/appraise/appraiseChange': member('韩立诚', { id: 'law1001' }),
  '/pages/legalService_client/appraise/appraiseDetails/appraiseDetails': member('已解决', { id: 'law1003' }),
  '/pages/legalService_client/myQuestions/myQuestions': member('医保年限'),
  '/pages/legalService_client/myQuestions/questionDetails': member('全部回答（2）', { id: 'lawq1003' }),
  '/pages/legalService_client/infor/infoChange1': member('已为您指派律师'),
  '/pages/legalService_client/infor/infoChange': member('已为您指派律师'),
  '/pages/legalService_client/infor/infor': member('带上工资流水', undefined, { stored: olderChat }),
  '/pages/legalService_client/service/service': member('法律服务援助形式'),
  '/pages/legalService_client/service/legalAid': member('工伤赔偿', { id: '', type: -1 }),
  '/pages/legalService_client/aidRecord/aidRecord': member('旺季连续加班'),
  '/pages/legalService_client/aidRecord/aidProgress': member('评价律师', undefined, {
    from: '/pages/legalService_client/aidRecord/aidRecord',
    // The request is picked by a word of its text, and the tap hands over what the next page
    // needs, so this entry has no query.
    steps: page => tap(page, /传送带/),
  }),
}
