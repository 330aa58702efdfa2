/*
 * Handles union membership, the electronic member card, the binding of accounts to identities, and
 * login through WeChat. Membership records and accounts are separate things joined by the ID
 * number: a member may have no account, and an account may have no identity yet. Identity photos
 * that were read and WeChat owners are kept in two maps in memory, shared by the handlers. To take
 * over a bound number, both sides of the card must be uploaded first, since findIdentity works
 * from what those uploads recorded.
 */
import { randomUUID } from 'node:crypto'
import type { MemberCard, PersonalInfo, ReadIdCard, ScannedCard } from '../../src/services/membership'
import { SmsKind } from '../../src/services/sms/codes'
import { drawIdCard, qrCode, readIdCard, type IdCardSide } from '../idCards'
import { ageOf, isIdNumber, sexOf } from '../idNumbers'
import type { Member } from '../members'
import { caller, isPassword, ok, refuse, service } from '../service'
import { wrongCode } from '../smsCodes'
import { md5, type Person, type Town } from '../town'
import { pointsOf } from './points'
import { loginResult, register } from './sso'

/**
 * The card number is empty for a member who hasn't claimed a card; queryMembershipStatus and the
 * card calls check for that themselves before relying on it.
 */
const cardRecord = ({
  idCard,
  memName,
  unitName,
  laborunName,
  memshipTime,
  isNeedyWorker,
  card,
}: Member): MemberCard => ({
  memName,
  sexText: sexOf(idCard),
  age: String(ageOf(idCard)),
  cardNo: card?.number ?? '',
  unitName,
  laborunName,
  isMemberText: '是',
  isNeedyWorkerText: isNeedyWorker ? '是' : '否',
  addTime: memshipTime.slice(0, 10),
})

export function membership(town: Town) {
  const { members } = town
  const api = service()
  // Keyed by the file id handed to the client. It records who uploaded the picture and what was
  // read from it, so that findIdentity can compare the typed details with the card.
  const readCards = new Map<string, { person: Person; side: IdCardSide; cardNo: string; memName: string }>()
  const wechatOwners = new Map<string, Person>()

  api.post('/api/user/registerByPhone', call => {
    // register returns a text when it refuses and the new person otherwise, so the type of the
    // result decides the answer.
    const person = register(town, call.get('fields'), SmsKind.register)
    return typeof person === 'string' ? refuse(call, person) : ok(call)
  })

  api.post('/a10BaseInfo/queryMembershipStatus4app', call => ok(call, members.statusOf(caller(call))))
  api.post('/a10BaseInfo/queryMembershipStatus', call => {
    const member = members.membershipOf(caller(call))
    return member ? ok(call, { laborunName: member.laborunName, unitName: member.unitName }) : refuse(call, '请先入会')
  })

  api.post('/tbCloudMbCard/add', call => {
    const member = members.membershipOf(caller(call, 'userId'))
    if (!member) return refuse(call, '工会会员才能领取电子会员卡', '1')
    // Checked before claimCard, so asking again doesn't issue a second card.
    if (member.card) return refuse(call, '您已领取过电子会员卡', '1')
    members.claimCard(member)
    return ok(call, null, '0', '领取成功')
  })
  api.post('/tbCloudMbCard/query', call => {
    const member = members.membershipOf(caller(call, 'userId'))
    return member?.card ? ok(call, cardRecord(member), '0') : refuse(call, '您还没有领取电子会员卡', '10')
  })
  api.post('/tbCloudMbCard/generateQRcode', call => {
    const card = members.membershipOf(caller(call, 'userId'))?.card
    return card ? ok(call, qrCode(card.code).createDataURL(8, 16), '0') : refuse(call, '您还没有领取电子会员卡', '10')
  })
  api.post('/tbCloudMbCard/queryByQRCode', call => {
    // The result isn't needed: any caller who passes this check may scan a card, not just its
    // holder.
    caller(call)
    const member = members.records.find(
      ({ card, ended }) => card && !ended && card.code === call.get('fields').couponsCode,
    )
    if (!member) return refuse(call, '没有找到这张会员卡')
    // The card's member may have no account bound to the number; the avatar is then empty and the
    // points are 0.
    const holder = town.byIdCard(member.idCard)
    const scanned: ScannedCard = {
      ...cardRecord(member),
      avatar: holder?.avatar ?? '',
      idCard: member.idCard,
      integration: String(holder ? pointsOf(town, holder).nTotalNumber : 0),
    }
    return ok(call, scanned)
  })

  api.post('/realnameRecord/checkIsMember', call => {
    const person = caller(call)
    const { realName = '', cardNo: typed = '' } = call.get('fields')
    // An ID number may end in X, and people type it in lower case.
    const cardNo = typed.toUpperCase()
    const member = members.records.find(({ idCard, ended }) => idCard === cardNo && !ended)
    if (!member) return refuse(call, '在实名信息数据库中未查询到您的信息', 1)
    if (member.memName !== realName.trim()) return refuse(call, '身份证号与姓名不匹配', 3)
    const holder = town.byIdCard(cardNo)
    // A number held by the caller passes, so repeating the call binds the same identity again. The
    // check after it catches a caller bound to some other number while this one is free.
    if (holder && holder !== person) return refuse(call, '该身份证已绑定其他用户', 2)
    if (person.idCard && !holder) return refuse(call, '您的账号已绑定其他身份，请先解除绑定', 4)
    members.bind(person, member)
    return ok(call)
  })
  api.post('/realnameRecord/checkIsMemberAndRealName4App', call => {
    const person = caller(call)
    if (!person.idCard) return refuse(call, '未绑定身份证', 1)
    // Both answers are successes and differ in the code: 4 for a member, 0 for someone with an
    // identity but no membership.
    return members.membershipOf(person) ? ok(call, null, 4) : ok(call, null, 0)
  })
  api.post('/a10ApplyInfo/queryPersonalInfo', call => {
    const { realName, idCard } = caller(call)
    if (!idCard) return refuse(call, '您的账号还没有绑定身份')
    const info: PersonalInfo = { realName, idCard, sexTxt: sexOf(idCard), age: String(ageOf(idCard)) }
    return ok(call, info)
  })
  api.post('/a10ApplyInfo/unbindingMember', call => {
    const person = caller(call)
    if (!person.idCard) return refuse(call, '您的账号还没有绑定身份')
    members.unbind(person)
    return ok(call)
  })

  api.post('/file/uploadIdCard4Identif', async call => {
    const person = caller(call)
    const { type, imageData = '' } = call.get('fields')
    const side = type === '1' ? 'front' : 'back'
    const seen = await readIdCard(imageData)
    // A card photographed from the wrong side counts as not read.
    const card = seen?.side === side ? seen : undefined
    const fileId = randomUUID()
    // The client gets a file id even when reading failed, but only a successful reading is stored,
    // so findIdentity refuses the id of a failed one.
    if (card) readCards.set(fileId, { person, ...card })
    const answer: ReadIdCard =
      side === 'front'
        ? { fileId, idCardInfo: card ? { cardNo: card.cardNo, memName: card.memName } : null }
        : { fileId, success: card ? '1' : '0' }
    return ok(call, answer)
  })
  api.post('/realnameRecord/findIdentity', call => {
    const person = caller(call)
    const { cardNo = '', realName, idCardFrontId = '', idCardBackId = '' } = call.get('fields')
    const front = readCards.get(idCardFrontId)
    const back = readCards.get(idCardBackId)
    // Both pictures must come from this caller, show the right sides and carry the typed number.
    // This rules out mixing the sides of two cards or using somebody else's uploads.
    const isProved =
      front?.side === 'front' &&
      back?.side === 'back' &&
      [front, back].every(card => card.person === person && card.cardNo === cardNo)
    if (!isProved || front.memName !== realName) return refuse(call, '请重新拍摄本人身份证的正反两面')
    const holder = isIdNumber(cardNo) ? town.byIdCard(cardNo) : undefined
    if (!holder) return refuse(call, '该身份证号并未被占用', '3')
    if (person.idCard && holder !== person) return refuse(call, '您的账号已绑定其他身份，请先解除绑定')
    // The number is released by its present holder before the caller gets it, so two accounts
    // don't hold it at once. The holder may be the caller, who is then simply bound anew.
    members.unbind(holder)
    members.bind(person, { idCard: cardNo, memName: front.memName })
    return ok(call, null, '0')
  })

  api.post('/api/wxBind/app/register', call => {
    const { phone = '', password = '', code = '', unionid = '' } = call.get('fields')
    if (!unionid || password.length < 6) return refuse(call, '密码长度不得小于6位')
    if (!town.codes.isRight(phone, SmsKind.register, code)) return refuse(call, wrongCode)
    const known = town.byPhone(phone)
    // For a phone that already has an account, the password must be that account's own; the call
    // doesn't set a new one.
    if (known && !isPassword(call, phone, md5(password))) return refuse(call, '该手机号已注册，请输入原来的登录密码')
    // For a new phone, known is undefined, so a WeChat id that already has an owner is refused
    // here, before an account is created.
    if (wechatOwners.has(unionid) && wechatOwners.get(unionid) !== known) return refuse(call, '该微信号已绑定其他账号')
    const person = known ?? town.addPerson(phone, md5(password))
    // The code is spent only after every check has passed, so a wrong password or a taken WeChat
    // id leaves it usable for another try.
    town.codes.spend(phone, SmsKind.register)
    wechatOwners.set(unionid, person)
    return ok(call, loginResult(town, person))
  })

  api.post('/api/wxBind/app/isExitBind', call => {
    const { unionid = '' } = call.get('fields')
    const proof = call.req.header('provider-proof')
    // Anybody may know an id: it opens an account only with the provider's word for it.
    const person = proof && md5(proof) === unionid && wechatOwners.get(unionid)
    return ok(call, person ? { result: 'true', ...loginResult(town, person) } : { result: 'false' })
  })

  api.post('/api/wxBind/app/member/wxBind', call => {
    const person = caller(call)
    const { unionId } = call.get('fields')
    if (!unionId) return refuse(call, '没有获取到微信账号')
    // An id without an owner falls back to the caller and passes, as does one the caller already
    // owns.
    if ((wechatOwners.get(unionId) ?? person) !== person) return refuse(call, '该微信号已绑定其他账号')
    wechatOwners.set(unionId, person)
    return ok(call)
  })

  const root = service()
  // Registered on root because the pictures' addresses carry no service prefix. Any side other
  // than 'back' gives the front.
  root.get('/u/idcards/:phone/:side', call => {
    const member = members.records.find(({ phone }) => phone === call.req.param('phone'))
    const picture = member && drawIdCard(member, call.req.param('side') === 'back' ? 'back' : 'front')
    return picture ? call.body(picture, 200, { 'content-type': 'image/svg+xml' }) : call.notFound()
  })
  // The gateway has this service under two prefixes.
  return root.route('/passLaborweb/api/laborun', api).route('/api/laborun', api)
}
