/*
 * Describes the psychological counselling side to the shared consulting desk: its paths, messages,
 * case types and the shape of its records. The two functions start from the common fields and add
 * the names this side's app reads.
 */
import { QuestionStatus } from '../../../src/services/consulting/codes'
import type { CareQuestionReply, CounsellorRecord } from '../../../src/services/consulting/records'
import type { Trade } from '../../consulting/desk'
import { expertFields, favourableShare, marksOf, replyFields } from '../../consulting/records'

/**
 * The self-test calls also hang below this base path.
 */
export const trade: Trade = {
  base: '/api/psy',
  role: 'doctor',
  paths: {
    caseTypes: '/psyCaseType/app/queryAll',
    modify: '/doctor/app/modifyDoctorInfo',
    office: '/psyOffice/query',
    expertCases: '/consultingServiceCase/app/queryListByDoctor',
  },
  noExpert: '您还不是心理咨询专家',
  unanswered: QuestionStatus.unansweredInCare,
  caseTypes: ['职场压力', '情绪调节', '睡眠困扰', '婚恋情感', '亲子关系', '人际交往'].map((caseName, index) => ({
    id: `pt${index + 1}`,
    caseName,
  })),
  recordOf(expert, desk): CounsellorRecord {
    // The share is undefined when there is nothing to reckon it from, and the app then gets null
    // instead of a percentage. A share of 0.956 reads 96%.
    const share = favourableShare(marksOf(expert, desk.consultations))
    return {
      ...expertFields(expert, desk),
      doctorName: expert.name,
      sumFavorableRateText: share === undefined ? null : `${Math.round(share * 100)}%`,
    }
  },
  replyOf: (answer, question): CareQuestionReply => ({
    ...replyFields(answer, question),
    doctorId: answer.expert.id,
    doctorUserId: answer.expert.person.id,
    doctorName: answer.expert.name,
    doctorHeadImg: answer.expert.headImg,
  }),
}
