import type { LawyerRecord, LawyerReply } from '../../../src/services/consulting/records'
import type { ActionLevel } from '../../../src/services/law/shared'
import type { Trade } from '../../consultations/desk'
import { evaluable, expertFields, favourableShare, marksOf, replyFields } from '../../consultations/records'

export const trade: Trade = {
  base: '/api/law',
  role: 'lawyer',
  paths: {
    caseTypes: '/lawCaseType/app/queryAll',
    modify: '/lawyer/app/modifyLawyerInfo',
    office: '/lawOffice/query',
    adviserCases: '/consultingServiceCase/v2/app/queryListByLawyer',
  },
  noAdviser: '您还不是律师',
  unanswered: 3,
  caseTypes: ['劳动合同', '工资报酬', '工伤赔偿', '社会保险', '婚姻家庭', '其他纠纷'].map((caseName, index) => ({
    id: `lt${index + 1}`,
    caseName,
  })),
  recordOf: (adviser, desk): LawyerRecord => ({
    ...expertFields(adviser, desk),
    lawyerName: adviser.name,
    sumFavorableRate: favourableShare(marksOf(adviser, evaluable(desk))) ?? 0,
    lawyerLaborunName: '法律服务行业工会',
    lawCaseType: adviser.labels,
  }),
  replyOf: (answer, question): LawyerReply => ({
    ...replyFields(answer, question),
    lawyerId: answer.adviser.id,
    lawyerUserId: answer.adviser.person.id,
    lawyerName: answer.adviser.name,
    lawyerHeadImg: answer.adviser.headImg,
  }),
}

export const levelsOf = (...names: string[]) => names.map((name, index): ActionLevel => ({ name, value: index + 1 }))
