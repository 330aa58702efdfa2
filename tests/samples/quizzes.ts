/*
 * Samples for quizzes, surveys, votes and ratings, mostly built by `member` from the words to wait
 * for, a query and steps. Pages on which somebody answers get a whole `paper` as their query,
 * while introductions and reports get an id. Where the words belong to a later question, the steps
 * lead to it first.
 */
import { timeText } from '../../backend/time'
import { tap } from '../steps'
import type { Sample, Samples } from '.'

/**
 * Takes the steps as its third argument, so a page with steps always states its query too.
 */
const member = (shows: string, query?: Sample['query'], steps?: Sample['steps']): Sample => ({
  as: '13800002046',
  shows,
  query,
  steps,
})
/**
 * What an earlier page would hand over with a paper: `paper(1001)` has that id and one answer in
 * `oddAnswercount`. The end date is worked out when the module is loaded, not fixed, so the paper
 * does not run out as the calendar moves on.
 */
const paper = (id: number) => ({ id, oddAnswercount: 1, endDate: timeText(5) })

/**
 * Two entries do without `member`: one needs another person, the other nobody at all. The two
 * success pages take `tim` differently: the number 7 is to appear as 7分钟, while 1分5秒 is handed
 * over as finished text.
 */
export const samples: Samples = {
  '/pages/answerNotes/answerNotes': member('劳动法律知识竞赛'),
  '/pages/answerNotes/list/list': member('安全生产随堂练'),
  '/pages/answerNotes/authentication/authentication': { as: '13800002004', shows: '请填写您的真实身份信息' },
  '/pages/answerNotes/guodu/dati_y/dati_y': member('共计6道试题，总分100分', { id: 1001 }),
  '/pages/answerNotes/guodu/wenjuan_y/wenjuan_y': member('问卷时间未到', { id: 2002, isStartShow: 1 }),
  '/pages/answerNotes/guodu/toupiao_y/toupiao_y': member('每日可投一次', { id: 3002 }),
  '/pages/answerNotes/guodu/ceping_y/ceping_y': member('10分钟', { id: 4001 }),
  '/pages/answerNotes/one_dati_article/one_dati_article': member('【多选题】', paper(1001), async page => {
    // Leaves the first question, as the one with several choices comes after it.
    await tap(page, '下一题')
    // A checkbox is not a button, so `tap` would not find it. The click waits until the next
    // question is there.
    await page.getByRole('checkbox', { name: '工伤保险' }).click()
  }),
  '/pages/answerNotes/one_ti_huixian/one_ti_huixian': member('正确答案：根部', paper(1002), async page => {
    // Picks 中部 although the words waited for give 根部 as the right answer: the page has to correct
    // a wrong choice.
    await page.getByRole('radio', { name: '中部' }).click()
    await tap(page, '下一题')
  }),
  '/pages/answerNotes/one_dati_oks/one_dati_oks': member('80', { ...paper(1003), tbQaId: 1003 }),
  '/pages/answerNotes/schoolReport/schoolReport': member('您的回答需要人工评分', { id: 1004 }),
  '/pages/answerNotes/dati/dati': member('【多项填空】', { id: 2001 }, async page => {
    // Opens the list of questions, which holds the button tapped next.
    await tap(page, '题目列表')
    // The name must match exactly, so this works only while question five has no answer.
    await tap(page, '第5题，未答')
  }),
  '/pages/answerNotes/submitSuccess/submitSuccess': member('用时：7分钟', { tim: 7 }),
  '/pages/answerNotes/ceping/ceping': member('优秀可以评选2次；', paper(4001)),
  '/pages/answerNotes/submitSuccess/submitSuccess1': member('用时：1分5秒', { tim: '1分5秒' }),
  '/pages/answerNotes/schoolReport/schoolReport1': member('测评用时: 3分26秒', { id: 4002 }),
  '/pages/answerNotes/toupiao/toupiao': member('《末班地铁》', paper(3002)),
  '/pages/answerNotes/vote/vote': member('529', { id: 3003 }),
  '/pages/answerNotes/submitErr/submitErr': { shows: '请您重新作答' },
}
