/*
 * Serves a person's own side of the area: greeting, card, picture uploads and certifications.
 * Every route starts from readCall, which yields the caller and the checked fields. An upload is
 * stored by the town and noted in market.files with its owner. The pictures of an ID card are then
 * taken out of the public uploads into idCards, a map private to this service, and come back only
 * as short loans when the certification is viewed. The order matters: lockAway must have run for
 * an address before lend can find its file.
 */
import type { AuthenticationRecord, AuthenticationRow, UploadResult, UserCard } from '../../../src/services/local'
import { CertificationStatus, MerchantStatus } from '../../../src/services/local/codes'
import { ok, pageOf, service } from '../../service'
import { timeText } from '../../time'
import { titleOf } from './catalogue'
import { readCall, type Reader } from './checks'
import type { Certification, Market } from './market'
import { asPictures } from './views'

const largestPicture = 10 * 1024 * 1024
/** Seconds for which the address of an ID card's picture holds. */
const loan = 300
/**
 * Owner, name and the addresses of the pictures are left out, so the list doesn't carry them.
 */
const rowOf = ({ id, industry, time }: Certification): AuthenticationRow => ({ id, industry, createTime: time })

/** Who a person is to the area: their card, their pictures, and what they are certified for. */
export function users(market: Market) {
  const { town, certifications } = market
  const api = service()
  // Viewing and removing both go through this lookup, which takes the caller along with the id and
  // refuses in the same words for both.
  const named = ({ me, fields, must }: Reader) => must(certifications.own(me, fields.id), '该资质不存在或已解除绑定')

  // A picture is fetched without a token, by whoever has its address. So an ID card has no lasting one.
  const idCards = new Map<string, File>()
  // The file is fetched before its public address is deleted, since afterwards the map would be
  // its only holder. The old address stays on as the key to it.
  function lockAway(address: string) {
    const file = town.uploads.get(address)
    if (file) idCards.set(address, file)
    town.uploads.delete(address)
  }
  // Each viewing stores the file anew under a fresh address and plans that address's removal after
  // 300 seconds. The locked file itself stays, so it can be lent again. Where nothing could be
  // lent, the old address is returned as it is.
  function lend(address: string) {
    const lent = town.keepUpload(idCards.get(address))
    if (lent) town.later(loan, () => town.uploads.delete(lent))
    return lent ?? address
  }

  api.post('/user/app/registerUser', call => {
    const { me } = readCall(call, market)
    // Registering may be called repeatedly; whoever has a message already isn't greeted again.
    if (!market.messages.of(me).length)
      market.tell(me, '欢迎使用便民服务', '在这里可以找服务、找工作，也可以发布自己的手艺。审核结果会在这里通知您。')
    return ok(call)
  })

  api.post('/user/queryUserInfo', call => {
    const { me } = readCall(call, market)
    // An empty real name counts as missing, hence || here: the name on the résumé steps in, and
    // without a résumé the field is empty text.
    const realName = me.realName || (market.resumeOf(me)?.name ?? '')
    const laborUnionName = town.members.membershipOf(me)?.laborunName ?? ''
    return ok(call, { avatar: me.avatar, realName, laborUnionName } satisfies UserCard)
  })

  api.post('/fileInfo/fileUpload', call => {
    const { me, must } = readCall(call, market)
    const { file } = call.get('files')
    // The first check also catches a missing file, because file?.type is then undefined. The size
    // may be read only after it. Exactly 10,485,760 bytes still pass.
    must(file?.type.startsWith('image/'), '请上传图片')
    must(file.size <= largestPicture, '图片大小不能超过10M')
    const address = must(town.keepUpload(file), '请上传图片')
    // This entry records whose picture the address is. Removing a certification later deletes the
    // entries of its ID card by address.
    const fileId = market.files.add({ owner: me, address }).id
    return ok(call, { newFileName: address, fileId } satisfies UploadResult)
  })

  api.post('/user/queryAuthMerchant', call => {
    const { me } = readCall(call, market)
    return ok(call, {
      authStatus: market.disabled.has(me)
        ? MerchantStatus.userDisabled
        : (market.merchantOf(me)?.authStatus ?? MerchantStatus.none),
    })
  })

  api.post('/authentication/queryAuthIsOrNo', call => {
    const { me, fields } = readCall(call, market)
    const certification = market.certificationOf(me, Number(fields.industry))
    return ok(call, {
      authStatus: market.disabled.has(me)
        ? CertificationStatus.userDisabled
        : (certification?.status ?? CertificationStatus.none),
    })
  })

  api.post('/authentication/app/authenticationAdd', call => {
    const { me, must, code, text, pictures, mustBeActive } = readCall(call, market)
    mustBeActive()
    const industry = code('industry', 'service_live_category', '行业类别')
    // One certification for each industry and person, in whatever state it is. To hand in another
    // for the same industry, the old one has to be removed first.
    must(!market.certificationOf(me, industry), '该行业已提交过认证，请勿重复提交')
    const certification = certifications.add({
      owner: me,
      industry,
      name: text('qualificationName', '资质名称', 30),
      papers: pictures('industryQualification', 2),
      idCard: [
        must(pictures('idCardFront', 1)[0], '请上传身份证正面'),
        must(pictures('idCardBack', 1)[0], '请上传身份证反面'),
      ],
      status: CertificationStatus.inReview,
      time: timeText(),
    })
    // The pictures are locked away only after the certification is stored, so a form refused for a
    // missing side leaves its uploads where they were.
    certification.idCard.forEach(lockAway)
    town.later(6, () => {
      // The person may have removed the certification during the six seconds. Without this second
      // look they would be told that something they had withdrawn has passed.
      if (!certifications.find(certification.id)) return
      certification.status = CertificationStatus.passed
      market.tell(
        me,
        '个人认证已通过',
        `您的${titleOf('service_live_category', industry)}资质已通过审核，现在可以发布服务了。`,
      )
    })
    return ok(call)
  })

  api.post('/authentication/app/queryUserAuthentication', call => {
    const { me, fields } = readCall(call, market)
    return ok(call, pageOf(certifications.of(me), fields.current, fields.size).map(rowOf))
  })

  api.post('/authentication/queryAuthenticationInfo', call => {
    const certification = named(readCall(call, market))
    const { industry, name, papers, idCard } = certification
    return ok(call, {
      ...rowOf(certification),
      industryStr: titleOf('service_live_category', industry),
      qualificationName: name,
      qualificationList: asPictures(papers),
      idCardFrontUrl: lend(idCard[0]),
      idCardBackUrl: lend(idCard[1]),
    } satisfies AuthenticationRecord)
  })

  api.post('/authentication/app/removeAuthentication', call => {
    const { id, idCard } = named(readCall(call, market))
    // The id and the picture addresses were read out beforehand, as the clearing below still needs
    // the addresses once the entry is gone.
    certifications.remove(certification => certification.id === id)
    // An ID card is kept no longer than what it was shown for.
    for (const address of idCard) idCards.delete(address)
    market.files.remove(({ address }) => idCard.includes(address))
    return ok(call, null, 0, '解除绑定成功')
  })

  return api
}
