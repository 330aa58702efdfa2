import type { CareQuestionReply, CounsellorRecord } from '../../../src/services/consulting/records'
import type { Trade } from '../../consultations/desk'
import { expertFields, favourableShare, marksOf, replyFields } from '../../consultations/records'

export const trade: Trade = {
  base: '/api/psy',
  role: 'doctor',
  paths: {
    caseTypes: '/psyCaseType/app/queryAll',
    modify: '/doctor/app/modifyDoctorInfo',
    office: '/psyOffice/query',
    adviserCases: '/consultingServiceCase/app/queryListByDoctor',
  },
  noAdviser: '您还不是心理咨询专家',
  unanswered: 2,
  caseTypes: ['职场压力', '情绪调节', '睡眠困扰', '婚恋情感', '亲子关系', '人际交往'].map((caseName, index) => ({
    id: `pt${index + 1}`,
    caseName,
  })),
  recordOf(adviser, desk): CounsellorRecord {
    const share = favourableShare(marksOf(adviser, desk.consultations))
    return {
      ...expertFields(adviser, desk),
      doctorName: adviser.name,
      sumFavorableRateText: share === undefined ? null : `${Math.round(share * 100)}%`,
    }
  },
  replyOf: (answer, question): CareQuestionReply => ({
    ...replyFields(answer, question),
    doctorId: answer.adviser.id,
    doctorUserId: answer.adviser.person.id,
    doctorName: answer.adviser.name,
    doctorHeadImg: answer.adviser.headImg,
  }),
}
