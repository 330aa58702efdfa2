/*
 * Leads into the one-to-one chat from a lawyer's answer, from an existing case or from a newly
 * composed one, and lets the member adopt an answer. Each way in writes the case's id to the
 * shared `im.sid` before it goes to the chat page, because the page's query carries the lawyer but
 * not the case.
 */
import { accepted, recordOf } from '@/common/http'
import { listTexts } from '@/components/consulting/wording'
import { ask, openPage, replacePage, toast } from '@/kit'
import { pickedFileAt } from '@/kit/pickedFile'
import type { Asker, ConsultingCase, LawyerRecord, LawyerReply } from '@/services/consulting'
import { addDirectCase, adoptReply, putToCon, transformationCase } from '@/services/law/directCases'
import { useIm } from '@/store/im'
import { uploadedIds } from './matters'

/** The ways into the older one-to-one chat, and the adoption of an answer. No screen offers them at present. */

const chatPage = '/pages/legalService_client/chat/chat'

/** The case that travels through the chooser. */
export interface ComposedCase {
  switchValue: Asker
  lableId: string
  content: string
  /** The addresses of pictures that are still on the phone. */
  imageData?: string[]
}

/** Whether the answer was adopted. */
export async function adopt({ id }: LawyerReply) {
  if (!(await ask({ title: '提示', text: '是否采纳此条建议？' }))) return false
  await accepted(adoptReply(id), listTexts)
  return true
}

export async function chatAboutReply(reply: LawyerReply) {
  const im = useIm()
  const { lawyerId, lawyerName, lawyerHeadImg: lawyerImg, lawyerUserId: fid } = reply
  const found = await recordOf(transformationCase(reply), listTexts)
  // A `flag` of 1, as number or text, means the first reply's case is used; otherwise a second
  // request, `putToCon`, supplies the id.
  const { caseId } = Number(found.flag) === 1 ? found : await recordOf(putToCon(reply))
  // Never the case of an earlier chat with somebody else.
  im.sid = caseId ?? im.directChat(fid)?.sid ?? ''
  await openPage(chatPage, { item: { lawyerId, lawyerName, lawyerImg, fid, goType: 2 } })
}

export function chatAboutCase({ id, lawyerUserId: fid, lawyerName, headImg: lawyerImg }: ConsultingCase) {
  // Without a lawyer's user id nothing opens, and `im.sid` keeps its earlier case.
  if (!fid) return
  const im = useIm()
  im.sid = id
  return openPage(chatPage, { item: { fid, lawyerName, lawyerImg, goType: im.chatList.length ? 2 : 3 } })
}

const picturesAt = (addresses: string[] = []) =>
  Promise.all(addresses.map(async url => ({ url, file: await pickedFileAt(url) })))

export async function consultLawyer(lawyer: LawyerRecord, { lableId, content, switchValue, imageData }: ComposedCase) {
  const im = useIm()
  // The pictures go up first because the case is created with their ids; without pictures
  // `fileIds` is an empty text.
  const fileIds = await uploadedIds(await picturesAt(imageData), '正在发布案件...')
  const call = addDirectCase({ caseLabelId: lableId, context: content, anonymous: switchValue, fileIds }, lawyer)
  im.sid = (await recordOf(call, { refusal: '与当前律师有正在咨询中案件，暂不能咨询!' })).consultingCaseId
  toast('发布成功', { success: true })
  const { userId: fid, lawyerName, headImg: lawyerImg } = lawyer
  // With three chats in the list and none with this lawyer it is 0; with an empty list, or a chat
  // with this lawyer already there, it is 2.
  const goType = im.chatList.length && !im.directChat(fid) ? 0 : 2
  await replacePage(chatPage, { item: { fid, lawyerName, lawyerImg, goType } })
}

export const composeFor = ({ id: lawyerId, userId: fid, lawyerName, headImg: lawyerImg }: LawyerRecord) =>
  replacePage('/pages/legalService_client/choiceLawyer/fastConsult', {
    datas: { type: 2, fid, lawyerId, lawyerName, lawyerImg },
  })
