import {
  callsTo,
  consultingCalls,
  userId,
  type CareQuestionReply,
  type CareTopic,
  type CounsellorRecord,
  type Paged,
} from '../consulting'

const base = '/api/psy'

export const { read, write } = callsTo(base)

/** What the care service does as the legal service does. */
export const careService = consultingCalls<CounsellorRecord, CareQuestionReply>({
  base,
  expertKey: 'doctorId',
  officeKey: 'psyOfficeId',
  paths: {
    caseTypes: '/psyCaseType/app/queryAll',
    expert: '/doctor/app/query',
    modifyExpert: '/doctor/app/modifyDoctorInfo',
    office: '/psyOffice/query',
    expertCases: '/consultingServiceCase/app/queryListByDoctor',
    openQuestions: '/putQuestionCase/app/doctorTodoList',
    reply: '/putQuestionCaseReply/app/doctorReply',
  },
})

/** What a member brings to a counsellor. A question may name none: both fields are empty then. */
export interface Concern {
  caseLabelId: string
  context: string
  /** 1 anonymous, 2 named. */
  anonymous: number
  doctorName: string
  doctorId: string
}

export const queryCareBanner = () => read<{ banner: string }>('/publicityMap/enableMap', { operator: userId() })

export const queryRecommendedCounsellors = (caseLabelId: string) =>
  read<Paged<CounsellorRecord>>('/doctor/app/queryByLabel', { caseLabelId, size: 3, current: 1, operator: userId() })
export const queryTopicCounsellors = (caseLabelId: string, size?: number) =>
  read<CounsellorRecord[]>('/doctor/app/getlabelDoctors', { caseLabelId, operator: userId(), size })
export const queryCounsellorTopics = (doctorId: string) =>
  read<CareTopic[]>('/doctor/app/getExpertLabel', { operator: userId(), doctorId })

export const addCareConsultation = (concern: Concern, loading?: string) =>
  write<{ consultingCaseId: string }>(
    '/consultingServiceCase/app/addInfo',
    { initiator: userId(), ...concern },
    loading,
  )
export const addCareQuestion = (concern: Concern) =>
  write<{ putQuestionCaseId: string }>(
    '/putQuestionCase/app/putToQuestion',
    { initiator: userId(), ...concern },
    '正在发布...',
  )
