/*
 * Sets up the calls to the care service under one base path. `read` and `send` are shared with the
 * other care modules, and `careService` fills the common consulting calls with this service's
 * paths and field names. The remaining functions follow a member from the topics and counsellors
 * to a consultation or a question.
 */
import { callsTo, whateverCode } from '@/common/http'
import type { Paged } from '@/common/records'
import {
  consultingCalls,
  type Asker,
  type CareQuestionReply,
  type CareTopic,
  type CounsellorRecord,
} from '../consulting'
import { ownId } from '../whoIsHere'

const base = '/api/psy'

export const { read, send } = callsTo(base, 0)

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
  anonymous: Asker
  doctorName: string
  doctorId: string
}

export const queryCareBanner = () => read<{ banner: string }>('/publicityMap/enableMap', { operator: ownId('') })

/**
 * Asks for the first page of three only, and the result is paged; `queryTopicCounsellors` gets a
 * plain array for the same kind of label.
 */
export const queryRecommendedCounsellors = (caseLabelId: string) =>
  read<Paged<CounsellorRecord>>('/doctor/app/queryByLabel', { caseLabelId, size: 3, current: 1, operator: ownId('') })
export const queryTopicCounsellors = (caseLabelId: string, size?: number) =>
  read<CounsellorRecord[]>('/doctor/app/getlabelDoctors', { caseLabelId, operator: ownId(''), size })
/**
 * Goes through `whateverCode`, so the reply's code does not decide whether the topics are used.
 */
export const queryCounsellorTopics = (doctorId: string) =>
  whateverCode(read<CareTopic[]>('/doctor/app/getExpertLabel', { operator: ownId(''), doctorId }))

/**
 * `concern` is spread after `initiator`, so an object that brought an `initiator` of its own would
 * replace the member's id.
 */
export const addCareConsultation = (concern: Concern, loading?: string) =>
  send<{ consultingCaseId: string }>(
    '/consultingServiceCase/app/addInfo',
    { initiator: ownId(''), ...concern },
    loading,
  )
/**
 * Takes the same `Concern` as a consultation, but the new id comes back as `putQuestionCaseId`
 * instead of `consultingCaseId`.
 */
export const addCareQuestion = (concern: Concern) =>
  send<{ putQuestionCaseId: string }>(
    '/putQuestionCase/app/putToQuestion',
    { initiator: ownId(''), ...concern },
    '正在发布...',
  )
