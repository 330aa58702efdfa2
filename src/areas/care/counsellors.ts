import { defineEvent, openPage } from '@/kit'
import { Asker, type CounsellorRecord } from '@/services/consulting'
import { FrameKind } from '@/services/messages'

/** A counsellor as the form for a consultation keeps one. */
export interface Counsellor {
  id: string
  name: string
  userId: string
  headImg?: string | null
}

export const counsellorOf = ({ id, doctorName, userId, headImg }: CounsellorRecord): Counsellor => ({
  id,
  name: doctorName,
  userId,
  headImg,
})

/** The service keeps a counsellor's ending as an evaluation, to which nobody has given stars. */
export const endedText = '咨询师已结束本次咨询'

export const chatKindOf = (anonymous?: Asker) =>
  Number(anonymous) === Asker.anonymous ? FrameKind.anonymousCare : FrameKind.care

/** The member has chosen one, for the form that lies below. */
export const doctorMsg = defineEvent<Counsellor>()

/** `type` tells from where: 1 the choice for a form, 2 the care home, 3 a consultation's record. */
export const openCounsellor = (id: string, type: 1 | 2 | 3) =>
  openPage('/pages/heartCare_client/doctorDetails/doctorDetails', { caseObj: { id, type } })

export const openQuickConsultation = () =>
  openPage('/pages/heartCare_client/choiceLawyer/fastConsult', { datas: { type: 1 } })
