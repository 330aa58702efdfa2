/*
 * Answers the legal service calls of a town around one set of sample consultations, leaving
 * registration and case users to shared helpers.
 */
import { answerCaseUsers, answerRegistration, sampleConsultation } from '../consultations'
import { caller, ok, refuse, service } from '../service'
import type { Town } from '../town'

export function law(town: Town) {
  const api = service()
  const consultations = sampleConsultation(town, 'law1001', ({ lawyerId }) => !!lawyerId)

  answerRegistration(api, '/api/law/userServer/app/registerUser')
  answerCaseUsers(api, '/api/law/consultingServiceCase/v2', consultations)

  api.post('/api/law/lawyer/app/checkLawyer', call => {
    const { lawyerId } = caller(call, 'operator')
    // The answer depends on the caller's `lawyerId` alone; without one the refusal carries code 1.
    return lawyerId ? ok(call, { lawyerId }) : refuse(call, '您还不是律师', 1)
  })

  api.post('/api/law/consultingServiceCase/v2/app/heartbeat', call => {
    caller(call)
    return ok(call)
  })

  return api
}
