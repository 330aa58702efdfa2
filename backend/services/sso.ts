import type { LoginResult, UserRecord } from '../../src/services/sso'
import { caller, ok, refuse, service } from '../service'
import type { Person, Town } from '../town'

export const userRecord = ({ id, phone, idCard, nickName, avatar }: Person): UserRecord => ({ id, phone, idCard, nickName, avatar })

export function sso(town: Town) {
  const api = service()
  const logIn = (person: Person): LoginResult => ({ token: town.logIn(person), user: userRecord(person) })

  api.post('/sso/ssoUser/login/phone', call => {
    const { ab, ac } = call.get('fields')
    const person = town.byPhone(ab ?? '')
    return person && person.password === ac ? ok(call, logIn(person)) : refuse(call, '手机号或密码不正确')
  })

  api.post('/sso/ssoUser/query', call => ok(call, { nickName: caller(call).nickName }))

  return api
}
