import { callsTo, clientsFor, quietly } from '@/common/http'
import type { Numeric } from '@/common/records'
import { consultingCalls, type CaseFile, type LawyerRecord, type LawyerReply } from '../consulting'
import type { NoticeStatus } from './codes'

const base = '/api/law'
const { $http, $http2 } = clientsFor(0)

export const { read, find, send } = callsTo(base, 0)

/** What the legal service does as the care service does. */
export const lawService = consultingCalls<LawyerRecord, LawyerReply>({
  base,
  expertKey: 'lawyerId',
  officeKey: 'lawOfficeId',
  paths: {
    caseTypes: '/lawCaseType/app/queryAll',
    expert: '/lawyer/app/query',
    modifyExpert: '/lawyer/app/modifyLawyerInfo',
    office: '/lawOffice/query',
    expertCases: '/consultingServiceCase/v2/app/queryListByLawyer',
    openQuestions: '/putQuestionCase/app/lawyerTodoList',
    reply: '/putQuestionCaseReply/app/lawyerReply',
  },
})

/** To whom a member turns: the district's union or the city's. */
export interface ActionLevel {
  name: string
  value: Numeric
}

export interface LegalNotice {
  id: string
  title: string
  content: string
  createTime: string
  updateTime: string | null
  status: NoticeStatus
  /** The aid case. */
  relationId: string
}

/** The pictures of a question or an aid case. */
export const queryRelationFiles = (id: string) =>
  $http2.get<CaseFile[]>(`${base}/fileInfo/getRelationFiles/${encodeURIComponent(id)}`, quietly)

export const uploadCasePictures = (pictures: Blob[]) =>
  $http.upload<{ fileId: string }[]>(`${base}/fileInfo/bacthUpload`, {
    files: pictures.map((file, index) => ({ name: `file${index}`, file })),
    formData: { relationType: '1' },
    ...quietly,
  })
