/*
 * Describes law to the shared consulting code: its paths, wording, case types, and how a lawyer
 * and an answer look to the client. The desk carries this object, and the law calls reach it as
 * desk.trade.
 */
import { QuestionStatus } from '../../../src/services/consulting/codes'
import type { LawyerRecord, LawyerReply } from '../../../src/services/consulting/records'
import type { ActionLevel } from '../../../src/services/law/shared'
import type { Trade } from '../../consulting/desk'
import { evaluable, expertFields, favourableShare, marksOf, replyFields } from '../../consulting/records'

/**
 * Case type ids follow the order of the names, from lt1 to lt6, so a new name belongs at the end.
 */
export const trade: Trade = {
  base: '/api/law',
  role: 'lawyer',
  paths: {
    caseTypes: '/lawCaseType/app/queryAll',
    modify: '/lawyer/app/modifyLawyerInfo',
    office: '/lawOffice/query',
    expertCases: '/consultingServiceCase/v2/app/queryListByLawyer',
  },
  noExpert: '您还不是律师',
  unanswered: QuestionStatus.unansweredInLaw,
  caseTypes: ['劳动合同', '工资报酬', '工伤赔偿', '社会保险', '婚姻家庭', '其他纠纷'].map((caseName, index) => ({
    id: `lt${index + 1}`,
    caseName,
  })),
  // The favourable share is worked out on each call; a lawyer without one shows 0.
  recordOf: (expert, desk): LawyerRecord => ({
    ...expertFields(expert, desk),
    lawyerName: expert.name,
    sumFavorableRate: favourableShare(marksOf(expert, evaluable(desk))) ?? 0,
    lawyerLaborunName: '法律服务行业工会',
    lawCaseType: expert.labels,
  }),
  // The two ids are not interchangeable: lawyerId names the expert and is what putToCon expects,
  // while lawyerUserId names the person behind it, as queryLawyerInfoByUserId expects.
  replyOf: (answer, question): LawyerReply => ({
    ...replyFields(answer, question),
    lawyerId: answer.expert.id,
    lawyerUserId: answer.expert.person.id,
    lawyerName: answer.expert.name,
    lawyerHeadImg: answer.expert.headImg,
  }),
}

/**
 * The order of the names sets the values: levelsOf('a', 'b') gives a the value 1 and b the value
 * 2.
 */
export const levelsOf = (...names: string[]) => names.map((name, index): ActionLevel => ({ name, value: index + 1 }))
