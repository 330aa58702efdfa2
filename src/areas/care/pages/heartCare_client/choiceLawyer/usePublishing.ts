import { defaultAvatars } from '@/common/avatars'
import { beforehand, recordOf, rowsOf } from '@/common/http'
import { during, toast, usePage } from '@/kit'
import { addCareConsultation, addCareQuestion, queryTopicCounsellors } from '@/services/care/consultations'
import type { Concern } from '@/services/care/consultations'
import { useIm } from '@/store/im'
import { chatKindOf, counsellorOf, type Counsellor } from '../../../counsellors'

const starting = '正在发起咨询...'

/** The ways in which what a member has written reaches a counsellor. Each ends on a page that replaces the form. */
export function usePublishing(written: () => Omit<Concern, 'doctorId' | 'doctorName'>) {
  const page = usePage()
  const im = useIm()
  const concernFor = (counsellor: Counsellor | null): Concern => ({
    ...written(),
    doctorName: counsellor?.name ?? '',
    doctorId: counsellor?.id ?? '',
  })

  async function leaveMessage(counsellor: Counsellor | null) {
    const call = addCareQuestion(concernFor(counsellor))
    const { putQuestionCaseId: id } = await recordOf(call, { refusal: '发布失败，请重新发布' })
    toast('发布成功!', { success: true, ms: 1000 })
    await page.leaveFor('/pages/heartCare_client/myQuestions/questionDetails', { id })
  }

  async function consult(
    counsellor: Counsellor,
    { loading = starting, refusal }: { loading?: string; refusal?: string } = {},
  ) {
    const concern = concernFor(counsellor)
    const { consultingCaseId: sid } = await recordOf(addCareConsultation(concern, loading), { refusal })
    im.sid = sid
    toast('发布成功', { success: true, ms: 1000 })
    const { userId, name, headImg } = counsellor
    // Here and not on the chat's page, to which nobody comes who has left meanwhile. It waits for the connection. The
    // same text from a form opened anew is the same case, which has its greeting.
    if (!im.conversation('care', sid))
      im.sendCareMsg({
        phone: userId,
        sid,
        mtype: chatKindOf(concern.anonymous),
        msg: `${name}专家您好，我向您咨询了一个问题，期待您的回复`,
        name,
        headImg: headImg || defaultAvatars.other,
        waits: true,
      })
    // The store's `sid` doesn't outlive a reload; the page's query does.
    const caseObj = { type: 0, sid, userId, name, headImg, switchValue: concern.anonymous }
    await page.leaveFor('/pages/heartCare_client/chat/chat', { caseObj })
  }

  async function consultAnybody() {
    const match = beforehand(rowsOf(queryTopicCounsellors(written().caseLabelId, 1)))
    const [matched] = (await during(starting, match)).rows
    if (matched) return consult(counsellorOf(matched))
    // Who has left was told that the end would be heard.
    toast('该标签下暂无咨询师', { anywhere: true })
  }

  return { leaveMessage, consult, consultAnybody }
}
