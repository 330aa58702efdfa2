import type { LawyerRecord, LawyerReply } from '../consulting'
import { ownId } from '../whoIsHere'
import type { Matter } from './consultations'
import { send } from './shared'

/** Turning to one lawyer: by adopting their answer, or in a one-to-one consultation. */

export const adoptReply = (recodeId: string) =>
  send('/putQuestionCaseReply/app/adopt', { operator: ownId(''), recodeId })

const fromReply = ({ lawyerId, caseId }: LawyerReply) => ({ operator: ownId(''), lawyerId, putQueCaseId: caseId })

/** `flag` is 1 while there is a consultation with the answer's lawyer. */
export const transformationCase = (reply: LawyerReply) =>
  send<{ flag: number; caseId?: string }>('/consultingServiceCase/transformationCase', fromReply(reply))
/** Makes a consultation of a question. */
export const putToCon = (reply: LawyerReply) =>
  send<{ caseId: string }>('/consultingServiceCase/putToCon', fromReply(reply))

export const addDirectCase = (matter: Matter, { id, lawyerName }: LawyerRecord) =>
  send<{ consultingCaseId: string }>(
    '/consultingServiceCase/app/addInfo',
    { initiator: ownId(''), ...matter, lawyerName, lawyerId: id },
    '正在发布案件...',
  )
