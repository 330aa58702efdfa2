import { rowsOf, wordless } from '@/common/http'
import { openPage } from '@/kit'
import { queryParticipants } from '@/services/law/consultations'

/** `type` tells from where: 1 the chooser, 2 a case's team, 3 a record or the older chat. */
export const openLawyer = (caseObj: { id: string | null; type: 1 | 2 | 3 }) =>
  openPage('/pages/legalService_client/lawyerDetails/lawyerDetails', { caseObj })

/** A case's lawyers, without its member. */
export const fetchTeam = async (caseId?: string, replyStatus?: 2) =>
  (await rowsOf(queryParticipants(caseId, replyStatus), wordless)).rows.filter(({ id }) => id != null)
