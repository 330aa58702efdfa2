/*
 * Builds the calls that serve people data: sign-in checks, names, expert records, offices, uploads
 * and reviews. Handlers identify the caller first where one is needed, then read or alter the
 * records held by the shared desk. An expert's edit passes through changeIn, which refuses the
 * whole request on a bad value. Paths and the role come from desk.trade, so the same calls can
 * serve different trades.
 */
import { answerPage, caller, ok, refusal, refuse, service, type Call } from '../service'
import { isMobile, type Person } from '../town'
import { listed, type Expert, type Desk } from './desk'
import { evaluable, marksOf, memberSeenBy, profile } from './records'
import type { Review } from '../../src/services/consulting/records'

/** The fields of a change that an expert may make, each checked. A whole record may come back: the rest is ignored. */
function changeIn(call: Call, desk: Desk, expert: Expert) {
  const { headImg, gender, workYear, phone, intro, caseLabelIds } = call.get('fields')
  const change: Partial<Expert> = {}
  // An unchanged picture that comes back with the whole record is skipped, so only a new one is
  // looked up.
  if (headImg && headImg !== expert.headImg) [change.headImg] = desk.picturesOf(call, headImg)
  if (gender === '1' || gender === '2') change.gender = Number(gender)
  if (workYear) {
    if (!desk.dictionaries.workYear.some(({ sequence }) => String(sequence) === workYear))
      throw refusal(call, '请选择执业年限')
    change.workYear = Number(workYear)
  }
  if (phone) {
    if (!isMobile(phone)) throw refusal(call, '手机号码有误，请重填')
    change.phone = phone
  }
  if (intro) {
    if (intro.length > 140) throw refusal(call, '个人简介最多140个字')
    change.intro = intro
  }
  if (caseLabelIds !== undefined) {
    // Repeated and unknown ids vanish here, before the count below: ids a, a, b with b unknown
    // leave one label, which passes.
    change.labels = [...new Set(listed(caseLabelIds))].flatMap(id =>
      desk.trade.caseTypes.filter(type => type.id === id),
    )
    if (!change.labels.length || change.labels.length > 3) throw refusal(call, '请选择一到三项擅长标签')
  }
  return change
}

/** Who the people are: users, experts, their offices and what members say of them. */
export function expertCalls(desk: Desk) {
  const { base, role, paths, caseTypes } = desk.trade
  const api = service().basePath(base)

  api.post('/userServer/app/registerUser', call => {
    if (!call.get('person')) return refuse(call, '请先登录', 10000)
    caller(call, 'operator')
    return ok(call)
  })

  // Ids are easily guessed, so an id alone must not buy a name.
  api.post('/userServer/getUserInfo', call => {
    const reader = caller(call, 'operator')
    // The order matters: readers get their own full profile, experts appear under their working
    // name, and other members are named only through a consultation that the reader may read and
    // that is not anonymous. One such case is enough.
    const userOf = (person: Person) => {
      const expert = desk.expertOf(person)
      if (person === reader) return [profile(person)]
      if (expert) return [{ userName: expert.name, avatar: expert.headImg }]
      const shared = desk.consultations.filter(one => one.member === person && desk.mayRead(reader, one))
      return shared.some(({ isAnonymous }) => !isAnonymous) ? [profile(person)] : []
    }
    // Unknown ids are dropped silently, just like people the reader may not see named, so the
    // answer does not tell the two apart.
    const people = listed(call.get('fields').ids).flatMap(id => desk.town.find(id) ?? [])
    return ok(call, people.flatMap(userOf))
  })

  api.post(paths.caseTypes, call => ok(call, caseTypes))

  api.post('/dictionaryItem/getElemsBySn', call => {
    caller(call, 'operator')
    const { sn = '', sequence } = call.get('fields')
    // The own-property test keeps a name such as "constructor" from reaching an inherited member;
    // an unknown name gives an empty list.
    const items = Object.hasOwn(desk.dictionaries, sn) ? desk.dictionaries[sn] : []
    return ok(call, sequence ? items.filter(item => String(item.sequence) === sequence) : items)
  })

  api.post('/fileInfo/fileUpload', call => ok(call, desk.keepFile(call, call.get('files').file)))

  api.post(`/${role}/app/query`, call => {
    const reader = caller(call)
    const expert = desk.expert(call.get('fields').id)
    if (!expert) return refuse(call, '没有找到这位专家', 404)
    return ok(call, { ...desk.recordOf(expert), idCard: expert.person === reader ? reader.idCard : undefined })
  })

  api.post(paths.modify, call => {
    caller(call, 'userId')
    const expert = desk.callingExpert(call, 'id', 'operator')
    // changeIn finishes before anything is assigned, so a refusal leaves the expert untouched.
    Object.assign(expert, changeIn(call, desk, expert))
    return ok(call)
  })

  api.post(paths.office, call => {
    caller(call)
    const office = desk.experts.find(({ office }) => office.id === call.get('fields').id)?.office
    return office ? ok(call, office) : refuse(call, '没有找到这家机构', 404)
  })

  api.post('/caseEvaluate/app/queryByPage', call => {
    caller(call)
    const expert = desk.expert(call.get('fields')[`${role}Id`])
    // Marks with stars but no words are filtered out.
    const reviews = (expert ? marksOf(expert, evaluable(desk)) : [])
      .filter(({ context }) => context)
      .sort((one, other) => other.createTime.localeCompare(one.createTime))
      .map(({ matter, context, createTime }): Review => {
        // With no reader given, an anonymous member stays hidden even when reading their own
        // review.
        const { userName, avatar } = memberSeenBy(undefined, matter)
        return { reviewersName: userName, reviewersAvatar: avatar, context, createTime }
      })
    return answerPage(call, reviews)
  })

  return api
}
