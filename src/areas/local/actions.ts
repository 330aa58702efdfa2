import { computed, ref } from 'vue'
import { accepted, answered, recordOf } from '@/common/http'
import { $fd } from '@/common/oneTap'
import { entryFor, type Numeric, type Sent } from '@/common/records'
import { isSame, maskedPhone } from '@/common/texts'
import { ask, callPhone, openPage, tellUser, type PagePath } from '@/kit'
import {
  convenientApi,
  Flag,
  MarkKind,
  MerchantStatus,
  type PostKind,
  type PostRecord,
  type Subject,
} from '@/services/local'
import { ownId } from '@/services/whoIsHere'
import { showToast } from '@/session/access'
import { defineHandover } from './handover'

type Refusing = Exclude<
  MerchantStatus,
  typeof MerchantStatus.authorised | typeof MerchantStatus.none | typeof MerchantStatus.noneEither
>

const merchantRefusals: Record<Refusing, string> = {
  [MerchantStatus.inReview]: '正在审核中，请耐心等待',
  [MerchantStatus.refused]: '审核不通过，请联系管理员',
  [MerchantStatus.disabled]: '商家已被禁用，请联系管理员',
  [MerchantStatus.userDisabled]: '用户已停用，请联系管理员',
}

/** Opens a page that is meant for authorised merchants, or says why not. */
export async function openAsMerchant(path: PagePath) {
  const status = Number((await accepted(convenientApi.queryAuthMerchant()))?.authStatus)
  if (status === MerchantStatus.authorised) return openPage(path)
  if (status === MerchantStatus.none || status === MerchantStatus.noneEither)
    await tellUser('您还未商家授权，请先进行商家授权。', '提示')
  else showToast(entryFor(merchantRefusals, status) ?? merchantRefusals[MerchantStatus.inReview])
}

/** A favourite as the record says, until the user has changed it: the record may have been on its way before. */
export function useFavourite(subject: Subject, record: () => Pick<PostRecord, 'isCollection'> | undefined) {
  const changedTo = ref<boolean>()
  const isFavourite = computed(() => changedTo.value ?? Number(record()?.isCollection) === Flag.yes)
  async function toggleFavourite() {
    const wanted = !isFavourite.value
    const collectType = 'resumeId' in subject ? MarkKind.resume : MarkKind.post
    if (wanted) await accepted(convenientApi.collectionAdd({ collectType, ...subject }))
    else await accepted(convenientApi.updaterCollection({ userId: ownId(), ...subject }))
    changedTo.value = wanted
    showToast(wanted ? '收藏成功' : '取消收藏成功')
  }
  return { isFavourite, toggleFavourite }
}

export async function callMasked(phone?: Numeric | null) {
  if (!phone || (await ask({ title: '', text: maskedPhone(String(phone)), confirmText: '立即拨打' }))) callPhone(phone)
}

/**
 * Sends the user's resume to a job. An incomplete one is opened instead, and so is one that the service refuses
 * with the words `incomplete`.
 */
async function apply(serviceId: string, incomplete: string) {
  const openResume = () => openPage('/pages/convenience/resume/editRsume')
  const check = convenientApi.checkResumeInfo()
  const hasNone = (await answered(check)).msg === '简历不存在或状态异常'
  if (hasNone || Number((await accepted(check))?.perfectStatus) !== Flag.yes) return openResume()
  const { isOk, msg } = await answered(convenientApi.addResumeSend({ serviceId }))
  return !isOk && msg === incomplete ? openResume() : showToast(msg)
}

export const sendResume = (serviceId: string, incomplete: string) =>
  $fd.hold(`resume ${serviceId}`, () => apply(serviceId, incomplete))

type HandedPost = PostRecord & { isSend: Sent<Flag> }

/** Not in the chat's query: a link or a reload must not send a card in the user's name. */
const handover = defineHandover<{ sid: string; post: HandedPost }>()

/** The post that the conversation was just opened about; it is given once. */
export function takeHandedPost(sid: string | undefined) {
  const handed = handover.take()
  return handed && isSame(handed.sid, sid) ? handed.post : undefined
}

interface Topic {
  businessId: string
  businessType: Sent<PostKind>
  publishUserId?: string
  /** The chat's title: the name as it is shown. */
  name?: string
  post?: PostRecord
}

export async function openConversation({ businessId, businessType, publishUserId, name, post }: Topic) {
  const opening = { businessId, businessType, publishUserId, consultUserId: ownId() }
  const { id, isSend } = await recordOf(convenientApi.mcBusiness(opening))
  const sid = String(id)
  handover.give(post && { sid, post: { ...post, isSend } })
  await openPage('/pages/convenience/chat/chatInformation', { rid: publishUserId, name, sid })
}
