import { caller, ok, refuse, service } from '../service'
import type { Person, Town } from '../town'

const [cancelled, signedUp, arrived] = ['0', '1', '2']

export function health(town: Town) {
  const api = service()
  const events = [
    { id: '1001', name: '新春职工健康体检', people: new Map<Person, string>([[town.people[0], signedUp]]) },
    { id: '1002', name: '一线职工颈肩腰腿专项筛查', people: new Map<Person, string>() },
  ]

  api.post('/api/health/tbHealthPer/editTbHealthPer', call => {
    const person = caller(call)
    const { idCard, healthId, status } = call.get('fields')
    const event = events.find(({ id }) => id === healthId)
    if (!person.idCard || idCard !== person.idCard) return refuse(call, '请先完成实名认证')
    if (!event) return refuse(call, '没有找到这场体检')
    if (status === cancelled) {
      event.people.delete(person)
      return ok(call, null, 0, '已取消报名')
    }
    if (status === arrived && !event.people.has(person)) return refuse(call, '您还没有报名这场体检')
    event.people.set(person, status === arrived ? arrived : signedUp)
    return ok(call, null, 0, status === arrived ? `签到成功，欢迎参加${event.name}` : '报名成功')
  })

  return api
}
