import type { CaseUser, CaseUserOf } from '../src/services/law'
import { caller, ok, refuse, type Call, type service } from './service'
import type { Person, Town } from './town'

/** A member's case with a lawyer or a counsellor. */
export interface Consultation {
  caseId: string
  member: Person
  expert: Person
  isAnonymous?: boolean
}

export const profile = ({ nickName, avatar }: Person): CaseUser => ({
  userName: nickName || '职工',
  avatar: avatar || null,
})

/** Whom the caller talks to in a case, if it is one of theirs. An anonymous member stays one. */
function otherSide({ caseId, member, expert, isAnonymous }: Consultation, person: Person): CaseUserOf[] {
  if (person === member) return [{ caseId, ...profile(expert) }]
  if (person === expert)
    return [{ caseId, ...(isAnonymous ? { userName: '匿名用户', avatar: null } : profile(member)) }]
  return []
}

/** The name lookups of the chats: the legal and the care service answer alike. */
export function answerCaseUsers(api: ReturnType<typeof service>, base: string, consultations: Consultation[]) {
  const find = (call: Call, ids: string) => {
    const person = caller(call)
    return ids
      .split(',')
      .flatMap(id => consultations.filter(({ caseId }) => caseId === id).flatMap(one => otherSide(one, person)))
  }
  api.post(`${base}/queryUserInfoByCaseId`, call => {
    const [user] = find(call, call.get('fields').caseId ?? '')
    return user ? ok(call, user) : refuse(call, '没有找到这次咨询')
  })
  api.post(`${base}/queryUserInfoByCaseIds`, call => ok(call, find(call, call.get('fields').caseIds ?? '')))
}

/** Entry of both services: whoever isn't logged in is sent to the login by the code 10000. */
export const answerRegistration = (api: ReturnType<typeof service>, path: string) =>
  api.post(path, call => {
    if (!call.get('person')) return refuse(call, '请先登录', 10000)
    caller(call, 'operator')
    return ok(call)
  })

/** One case that has begun, so that the chats have somebody to name. */
export const sampleConsultation = (
  town: Town,
  caseId: string,
  isExpert: (person: Person) => boolean,
): Consultation[] => {
  const expert = town.people.find(isExpert)
  return expert ? [{ caseId, member: town.people[0], expert }] : []
}
