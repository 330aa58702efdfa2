/*
 * Lists the counselling pages as one member sees them, each with a text that proves its content
 * has arrived. The helper fills in the login, so an entry names just the text and, where needed,
 * the query. Several queries hold a whole object under one name, as `caseObj` does, which the
 * route test turns into JSON.
 */
import type { Sample, Samples } from '.'

/**
 * Without a second argument `query` is undefined, and the route test then falls back to an empty
 * query.
 */
const member = (shows: string, query?: Sample['query']): Sample => ({ as: '13800002046', shows, query })

export const samples: Samples = {
  '/pages/heartCare_client/index/index': member('顾清和'),
  '/pages/heartCare_client/infor/infor': member('睡前把担心写在纸上'),
  '/pages/heartCare_client/newsList/newsList': member('青春期', { id: 4203, name: '家庭关系' }),
  '/pages/heartCare_client/newsList/newsDetails': member('吸气四秒', { f_id: 4201, s_id: '42010006' }),
  '/pages/heartCare_client/gameList/gameList': member('快来玩一局游戏放松一下吧!'),
  '/pages/heartCare_client/myTest/myTest': member('SAS焦虑自评量表'),
  '/pages/heartCare_client/myTest/testList': member('SDS抑郁自评量表', { delta: 2 }),
  '/pages/heartCare_client/answer/answer': member('手机一响', { type: 2 }),
  '/pages/heartCare_client/testResult/testResult': member('轻度焦虑倾向', {
    data: { type: 2, roughScore: 44, sumScore: 55, result: 2, delta: 2 },
  }),
  '/pages/heartCare_client/choiceLawyer/fastConsult': member('人际交往', { datas: { type: 1 } }),
  '/pages/heartCare_client/choiceLawyer/choiceLawyer': member('执业十年以上', { obj: { lableId: 'pt1' } }),
  '/pages/heartCare_client/doctorDetails/doctorDetails': member('呼吸练习很管用', { caseObj: { id: 'd401', type: 2 } }),
  '/pages/heartCare_client/searchRecord/searchRecord': member('心理导师 : 顾清和'),
  '/pages/heartCare_client/consultDetails/consultDetails': member('呼吸练习很管用', { id: 'care1003' }),
  '/pages/heartCare_client/appraise/appraise': member('您对此次服务满意吗？', { id: 'care1001', type: -1 }),
  '/pages/heartCare_client/myQuestions/myQuestions': member('催婚'),
  '/pages/heartCare_client/myQuestions/questionDetails': member('叶知秋', { id: 'careq1003', index: 0 }),
}
