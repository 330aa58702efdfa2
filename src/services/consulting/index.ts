import { callsTo, clientsFor, whateverCode } from '@/common/http'
import type { Numeric, Paged } from '@/common/records'
import { storage } from '@/kit'
import type { CaseUser } from '../law'
import { ownId } from '../whoIsHere'
import type { CaseStatus, OwnCaseFilter } from './codes'
import type {
  CaseEvaluation,
  CaseType,
  ConsultingCase,
  DayCounts,
  DictionaryItem,
  Expert,
  ExpertChange,
  QuestionCase,
  QuestionReply,
  Review,
} from './records'

export * from './codes'
export type * from './records'

declare module '@/kit/storage' {
  interface Stored {
    lawyerId: string
  }
}

const { $http } = clientsFor(0)

/** What the two services name differently. */
interface Wording {
  base: string
  /** The storage key of the expert's own id, and its name in bodies. */
  expertKey: 'lawyerId' | 'doctorId'
  officeKey: 'lawOfficeId' | 'psyOfficeId'
  paths: Record<'caseTypes' | 'expert' | 'modifyExpert' | 'office' | 'expertCases' | 'openQuestions' | 'reply', string>
}

/** The operations that the legal service and the care service share. */
export function consultingCalls<Who extends Expert, Answer extends QuestionReply>(wording: Wording) {
  const { base, expertKey, officeKey, paths } = wording
  const { read, send } = callsTo(base, 0)
  const expertId = () => storage.get(expertKey) ?? ''
  const listFor =
    <Row, Status extends number = number>(operator: () => string | undefined, path: string) =>
    (status: Status, current: number) =>
      read<Paged<Row>>(path, { operator: operator(), status, current, size: 10 })

  return {
    /** The id under which the logged-in expert works; empty for everybody else. */
    expertId,
    queryUser: (id = ownId('')) => read<CaseUser[]>('/userServer/getUserInfo', { operator: ownId(''), ids: id }),
    /** 0 all; the legal service also knows 1 for consultations and 2 for aid. */
    queryCaseTypes: (range: 0 | 1 | 2) => whateverCode(read<CaseType[]>(paths.caseTypes, { range })),
    queryDictionary: (sn: string, sequence?: Numeric) =>
      read<DictionaryItem[]>('/dictionaryItem/getElemsBySn', { operator: ownId(''), sn, sequence }),
    uploadFile: (file: Blob) => $http.upload<{ fileId: string }>(`${base}/fileInfo/fileUpload`, { file, name: 'file' }),

    queryExpert: (id: string) => read<Who>(paths.expert, { id }),
    /** `change` joins the stored expert's `id`; most editors also name the `operator`. */
    modifyExpert: (change: ExpertChange) => send(paths.modifyExpert, { id: expertId(), ...change }),
    queryOffice: (id: string) => read<{ intro: string }>(paths.office, { id }),
    queryReviews: ({ id, officeId }: Pick<Expert, 'id' | 'officeId'>, paging: object = {}) =>
      read<Paged<Review>>('/caseEvaluate/app/queryByPage', {
        [expertKey]: id,
        [officeKey]: officeId,
        caseType: '',
        ...paging,
      }),

    /** The member's. */
    queryMyCases: listFor<ConsultingCase, OwnCaseFilter>(() => ownId(''), '/consultingServiceCase/app/queryListByPage'),
    /** The expert's. */
    queryExpertCases: listFor<ConsultingCase, CaseStatus | 0>(expertId, paths.expertCases),
    queryCase: (caseId: string) =>
      read<ConsultingCase | null>('/consultingServiceCase/detail', { operator: ownId(''), caseId }),
    queryCaseDays: () => read<DayCounts[]>('/statistics/app/daysForConsultingCase', { operator: expertId() }),

    /** `result` is 1, or true, once there is an evaluation. */
    queryIsEvaluated: (caseId: string) =>
      read<{ result: number | boolean }>('/caseEvaluate/app/isEvaluated', { caseId }),
    queryEvaluation: (caseId: string) => read<CaseEvaluation>('/caseEvaluate/queryDetail', { caseId }),
    evaluateCase: (caseId: string, evaluation: CaseEvaluation, isAid = false) =>
      send(
        '/caseEvaluate/app/evaluateCase',
        {
          [isAid ? 'assistanceCaseId' : 'consultingCaseId']: caseId,
          ...evaluation,
          reviewers: ownId(''),
          // The service wants the case once more under this name.
          lawyer_id: caseId,
        },
        '提交中...',
      ),

    /** The member's: 0 all, 1 answered, 2 unanswered. */
    queryMyQuestions: listFor<QuestionCase>(() => ownId(''), '/putQuestionCase/app/queryListByPage'),
    /** What waits for the expert's answer. */
    queryOpenQuestions: (current: number) => listFor<QuestionCase>(expertId, paths.openQuestions)(1, current),
    /** The expert's records, by the tab's position. */
    queryQuestionRecords: listFor<QuestionCase>(expertId, '/putQuestionCase/app/queryQuestionRecord'),
    /** A lawyer asks under the lawyer's id, everybody else as the user. */
    queryQuestion: (caseId: string, operator = ownId('')) =>
      read<QuestionCase>('/putQuestionCase/queryDetail', { operator, caseId }),
    queryReplies: (caseId: string, current: number) =>
      read<Paged<Answer>>('/putQuestionCaseReply/app/queryByCaseId', {
        operator: ownId(''),
        caseId,
        replyStatus: 0,
        current,
        size: 5,
      }),
    /** The answers to all of the member's questions. */
    queryMyReplies: (current: number) =>
      read<Paged<Answer>>('/putQuestionCaseReply/app/queryAllReply', { operator: ownId(''), current, size: 10 }),
    replyToQuestion: (caseId: string, context: string) => send(paths.reply, { operator: expertId(), caseId, context }),
  }
}

export type ConsultingService = ReturnType<typeof consultingCalls<Expert, QuestionReply>>
