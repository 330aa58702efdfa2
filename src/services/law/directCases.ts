import { userId, type LawyerRecord, type LawyerReply } from '../consulting'
import type { Matter } from './consultations'
import { write } from './shared'

/** Turning to one lawyer: by adopting their answer, or in a one-to-one consultation. */

export const adoptReply = (recodeId: string) =>
  write('/putQuestionCaseReply/app/adopt', { operator: userId(), recodeId })

const fromReply = ({ lawyerId, caseId }: LawyerReply) => ({ operator: userId(), lawyerId, putQueCaseId: caseId })

/** `flag` is 1 while there is a consultation with the answer's lawyer. */
export const transformationCase = (reply: LawyerReply) =>
  write<{ flag: number; caseId?: string }>('/consultingServiceCase/transformationCase', fromReply(reply))
/** Makes a consultation of a question. */
export const putToCon = (reply: LawyerReply) =>
  write<{ caseId: string }>('/consultingServiceCase/putToCon', fromReply(reply))

export const addDirectCase = (matter: Matter, { id, lawyerName }: LawyerRecord) =>
  write<{ consultingCaseId: string }>(
    '/consultingServiceCase/app/addInfo',
    { initiator: userId(), ...matter, lawyerName, lawyerId: id },
    '正在发布案件...',
  )
