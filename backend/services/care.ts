/*
 * Answers calls about counselling for one town: registration, the people in a case, whether the
 * caller is a counsellor, and profiles by id. The consultations are samples made when `care` is
 * called.
 */
import { answerCaseUsers, answerRegistration, profile, sampleConsultation } from '../consultations'
import { caller, ok, refuse, service } from '../service'
import type { Town } from '../town'

export function care(town: Town) {
  const api = service()
  const consultations = sampleConsultation(town, 'care1001', ({ doctorId }) => !!doctorId)

  answerRegistration(api, '/api/psy/userServer/app/registerUser')
  answerCaseUsers(api, '/api/psy/consultingServiceCase/v2', consultations)

  api.post('/api/psy/doctor/app/checkDoctor', call => {
    const { doctorId } = caller(call, 'operator')
    return doctorId ? ok(call, { doctorId }) : refuse(call, '您还不是心理咨询专家', 1)
  })

  api.post('/api/psy/userServer/getUserInfo', call => {
    caller(call, 'operator')
    const ids = (call.get('fields').ids ?? '').split(',')
    // Ids that belong to nobody are dropped, so the answer can be shorter than the list asked for.
    return ok(call, ids.flatMap(id => town.find(id) ?? []).map(profile))
  })

  return api
}
