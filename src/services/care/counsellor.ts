import { CaseStatus, type CareConsultingCase } from '../consulting'
import { ownId } from '../whoIsHere'
import { careService, read, send } from './consultations'

const doctorId = careService.expertId

/** Code 1 without a picture; `msg` asks for one. */
export const checkDoctorPhoto = () => read('/doctor/app/checkDoctorPhoto', { operator: ownId('') })

/** Null or empty when the service no longer tells of the case. */
export const queryCounsellorCase = (caseId: string) =>
  read<CareConsultingCase | null | ''>('/consultingServiceCase/queryDoingCase', { operator: doctorId(), caseId })

/** The service takes the ending as an evaluation without stars. */
export const endCareConsultation = (consultingCaseId: string) =>
  send('/caseEvaluate/app/doctorEvaluateCase', {
    consultingCaseId,
    reviewers: doctorId(),
    status: CaseStatus.solved,
    attitudeScore: 0,
    qualityScore: 0,
    reactionScore: 0,
  })
